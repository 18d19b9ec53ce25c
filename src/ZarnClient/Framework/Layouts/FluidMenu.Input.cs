using Engine.Input;
using Engine.Interface;
using TolmCommon.Client.FirstTimeUserExperience;

namespace TolmCommon.Client;

public abstract partial class FluidMenu<TCanvasKey, TLayoutKey>
{
    readonly List<FluidLayout> asked = [];

    /// <summary>
    /// The visible layouts receive the back key from front to back, until one has handled it. One that is closing already was meant by
    /// whoever presses twice, and nothing behind it. Nobody is asked behind an alert, or while the player's hands are tied.
    /// </summary>
    void CheckBackKey()
    {
        if (!Keys.WentDown(Key.Escape) || Alerts.IsShown) return;
        if (Hands.Instance is { AreTied: true } || FTUEComponent.Instance is { HasActiveTutorial: true }) return;
        GetActiveLayouts(asked);
        asked.Sort(static (a, b) => b.Transform.SiblingIndex.CompareTo(a.Transform.SiblingIndex));
        foreach (var layout in asked)
            if (layout.IsInHidingTransition || layout.HandleBackButtonPressed()) return;
    }
}
