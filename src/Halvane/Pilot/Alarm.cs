/*
 * Watches for states that hold a player up, and throws a PilotException when one lasts more than
 * 25 seconds. Each call of Look compares what Fault finds now with what it found last, and starts
 * the time anew when that differs. Faults are told apart by their text, so a second layout that
 * hangs gets a wait of its own, and null ends the wait.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Halvane.Pilot;

/// <summary>Sounds when something lasts from which a player can't free himself.</summary>
sealed class Alarm
{
    const float Patience = 25;

    string? fault;
    double since;

    public void Look()
    {
        if (Fault() is var found && found != fault) (fault, since) = (found, GameTime.RealNow);
        if (fault is not null && GameTime.RealNow - since > Patience) throw new PilotException($"{fault} for {Patience} s");
    }

    static string? Fault()
    {
        if (GameMenu.Instance is not { } menu) return null;
        // TrueForAll also holds for an empty list, so a screen without controls counts, unless a
        // lesson shows where to press.
        if (Guidance.Next() is null && Elements.Pressable().TrueForAll(Wandering.IsSkip)) return "nothing could be pressed";
        if (menu.LoadedLayouts.FirstOrDefault(layout => layout.IsRunning && (layout.IsTransitioning || !IsOpen(layout))) is { } stray)
            return $"{stray.SceneObject.Name} neither opened nor closed";
        return menu is { IsInView: true, Screens.TopLayout: { IsInShownState: true } top }
            && UserInterfaceAssetReferences.GetOverlayType(top.backgroundType) == FluidLayoutOverlayType.Transparent
            && IsWorldEmpty()
            ? $"the world behind {top.SceneObject.Name} was empty"
            : null;

        bool IsOpen(FluidLayout layout) =>
            layout.LayoutStack is not null
            || menu.GetGroup(GameMenuLayoutCollectionID.Misc).IsLayoutInGroup(layout)
            || menu.GetGroup(GameMenuLayoutCollectionID.Screen).IsLayoutInGroup(layout);
    }

    static bool IsWorldEmpty()
    {
        const int fewest = 8;
        // Without a camera the world counts as empty.
        return World.Camera is not { } camera
            || World.Stage.Renderers.Count(thing => camera.Sees(thing.Bounds.Centre, thing.Bounds.Extents.Length())) < fewest;
    }
}
