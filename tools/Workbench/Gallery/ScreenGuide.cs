using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnClient.UI;
using ZarnCore;
using Home = ZarnCore.GameModes.GameModeYourFortressState;

namespace Workbench.Gallery;

/// <summary>Opens screens of the running game: those of a mode by entering it, others over the player's hold.</summary>
sealed class ScreenGuide(IReadOnlyList<string> names) : Guide(names)
{
    bool isAtHome;

    protected override bool IsReady => isAtHome |= GameRun.IsIn<Home>() && GameMenu.Instance is { IsInView: true };

    /// <summary>Screens of a battle have nothing to show without one.</summary>
    public static bool CanOpen(string name) =>
        Templates.Find(name)?.Get<FluidLayout>() is not null
        && Modes.Showing(name)?.Categories.HasFlag(GameModeStateCategory.Combat) != true;

    protected override async void Show(string name)
    {
        var menu = GameMenu.Instance!;
        CloseAll(menu);
        GameModeStateMachineContainer.Instance.StateMachine.SetNextState(typeof(Home));
        await Wait.Until(() => Menu.Screen is YourFortressScreen { IsInShownState: true });
        if (Modes.Showing(name) is { } mode) GameModeStateMachineContainer.SetNextState(mode.Name);
        else menu.Open(menu.GetLayoutByName(name));
    }

    /// <summary>Nothing stays loaded, so that all is made anew.</summary>
    static void CloseAll(GameMenu menu)
    {
        menu.Dialogs.PopAllLayouts();
        menu.Screens.PopAllLayouts();
        foreach (var layout in menu.LoadedLayouts) layout.FinishHideLayout();
        menu.UnloadLayoutsImmediate(layout => layout.IsUnloadable);
    }
}
