/*
 * Changes what the player sees and what he may touch: layouts, bars, input blocks, screen
 * transitions and the mode of the game. The commands finish at once, except that a transition can
 * be waited for. Whatever would outlast a skipped tutorial, such as the letterbox or an input
 * block, registers an action that undoes it on skipping. The command that undoes it regularly
 * unregisters that action first, so it isn't undone a second time.
 */
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>Opens a layout, or closes it if it is in front.</summary>
public sealed class FTUECommandPushPopLayout : FTUEImmediateCommand
{
    public enum ActionType { Push, Pop }

    /// <summary>The name of the template. Everything up to the last dot is ignored.</summary>
    public string LayoutName { get; set; } = "";

    public ActionType Action { get; set; }

    protected override void Do()
    {
        // "Game.UI.ShopScreen" becomes "ShopScreen". Without a dot LastIndexOf gives -1, the slice
        // starts at 0 and the name stays whole.
        var name = LayoutName[(LayoutName.LastIndexOf('.') + 1)..];
        // The template is checked before the menu is asked for the layout, so an unknown name ends
        // the command quietly.
        if (GameMenu.Instance is not { } menu || Engine.Templates.Find(name) is null) return;
        var layout = menu.GetLayoutByName(name);
        if (Action == ActionType.Push)
        {
            Breadcrumbs.Add($"FTUE lo+: {LayoutName}", alwaysLog: true);
            menu.Open(layout);
        }
        else if (layout.LayoutStack?.TopLayout == layout)
        {
            Breadcrumbs.Add($"FTUE lo-: {LayoutName}", alwaysLog: true);
            layout.Close();
        }
    }
}

public sealed class FTUECommandSetCollectionsTab : FTUEImmediateCommand
{
    public CardType Tab { get; set; }

    /// <summary>
    /// Needs an existing GameMenu, unlike the commands here that test for it.
    /// </summary>
    protected override void Do() => GameMenu.Instance!.GetLayout<CollectionsScreen>().SetActiveTab(Tab);
}

/// <summary>Shows black bars above and below, as in a film. Skipping the tutorial removes them.</summary>
public sealed class FTUECommandSetLetterboxed : FTUEImmediateCommand
{
    public bool Enabled { get; set; }
    public bool HideTopScreen { get; set; }

    protected override void Do()
    {
        // Done for both values of Enabled, so switching the bars on twice doesn't leave two
        // registrations behind.
        FTUETutorialUnregisterSkipCleanupAction.SendMessage(Close);
        if (Enabled)
        {
            GameMenu.Instance!.OpenLetterboxWidget(HideTopScreen);
            FTUETutorialRegisterSkipCleanupAction.SendMessage(Close);
        }
        else Close();
    }

    /// <summary>
    /// Static, so the delegate registered by one command equals the one that another command
    /// unregisters. It may run on skipping, when the menu may be gone, hence the null test.
    /// </summary>
    static void Close() => GameMenu.Instance?.CloseLetterboxWidget();
}

/// <summary>
/// Blocks all input except what the tutorial highlights. Each block is removed once, at the latest when the tutorial is skipped.
/// </summary>
public sealed class FTUECommandSetNonTutorialInputBlock : FTUEImmediateCommand
{
    public bool Enabled { get; set; }

    protected override void Do()
    {
        if (Enabled)
        {
            // Each enabling command takes the hands and registers its own GiveBack, so two of them
            // need two disabling commands.
            LessonHands.Take();
            FTUETutorialRegisterSkipCleanupAction.SendMessage(LessonHands.GiveBack);
        }
        else
        {
            // Takes out the registration that belongs to this block; otherwise skipping later
            // would give the hands back once more.
            FTUETutorialUnregisterSkipCleanupAction.SendMessage(LessonHands.GiveBack);
            LessonHands.GiveBack();
        }
    }
}

public sealed class FTUECommandSetCameraInput : FTUEImmediateCommand
{
    public bool DraggingDisabled { get; set; }
    public bool ZoomingDisabled { get; set; }

    /// <summary>
    /// Both values go out together, so a command that sets only one of them sends false for the
    /// other.
    /// </summary>
    protected override void Do() => CameraEventForceInputDisabled.SendMessage(DraggingDisabled, ZoomingDisabled);
}

public sealed class FTUECommandSendTelemetry : FTUEImmediateCommand
{
    public string TelemetryKey { get; set; } = "";

    protected override void Do()
    {
        // An empty key sends nothing.
        if (TelemetryKey.Length > 0) TelemetrySendTutorialStageFinished.SendMessage(TelemetryKey, false, false);
    }
}

/// <summary>Changes to a mode of the game, unless it is the current one.</summary>
public sealed class FTUECommandSetState : FTUEImmediateCommand
{
    public string StateName { get; set; } = "";

    protected override void Do()
    {
        // A name that ProgramTypes can't find leaves the mode as it is.
        if (ProgramTypes.Find(StateName) is { } mode) GameModeStateMachineContainer.SetNextState(mode);
    }
}

public sealed class FTUECommandUpdateFortressProgression : FTUEImmediateCommand
{
    public int UnlockLevel { get; set; }

    protected override void Do() => UpdateFortressProgression.SendMessage(UnlockLevel);
}

/// <summary>Covers or uncovers the screen, and can wait until that is done. Also ends the loading screen.</summary>
public sealed class FTUECommandSetTransition : FTUELastingCommand
{
    /// <summary>
    /// Kept from Run so that Update can watch the same widget.
    /// </summary>
    TransitionOverlayWidget? overlay;

    public bool Enabled { get; set; }
    /// <summary>
    /// Only compared with LoadingScreen, and only when uncovering. The kind of any other transition
    /// comes from Fade.
    /// </summary>
    public int TransitionID { get; set; }
    public bool Wait { get; set; }
    public bool Fade { get; set; }
    public string? StringValue { get; set; }

    public override void Run()
    {
        // The loading screen has its own way of closing. The command completes immediately here,
        // even if Wait is set.
        if (!Enabled && TransitionID == (int)ScreenTransitionType.LoadingScreen)
        {
            GameMenu.Instance?.CloseLoadingScreen();
            Complete();
            return;
        }
        var transition = Fade ? ScreenTransitionType.Fade : ScreenTransitionType.CloudsWithText;
        Breadcrumbs.Add(Enabled ? "FTUE trsn+" : "FTUE trsn-", alwaysLog: true);
        overlay = Enabled
            ? GameMenu.Instance!.OpenTransitionOverlayWidget(transition)
            : GameMenu.Instance!.CloseTransitionOverlayWidget(transition);
        // The text is set only when covering with the clouds; a fade ignores StringValue.
        if (Enabled && !Fade && StringValue is not null) overlay.KingdomsFortressSwapText.Text = StringValue;
        // If the widget isn't in transition there is nothing to wait for, and the command
        // completes in the same call.
        if (Wait && overlay.IsTransitioning) StartUpdating();
        else Complete();
    }

    protected override void Update()
    {
        // The pattern fails for a missing or destroyed overlay as well as for a finished
        // transition, so closing the widget early can't leave the tutorial waiting.
        if (overlay is not { IsDestroyed: false, IsTransitioning: true }) Finish();
    }
}

public sealed class FTUECommandSetHelpMission : FTUEImmediateCommand
{
    public HelpMission.HelpMissionType MissionType { get; set; }

    /// <summary>
    /// Does nothing while there is no HelpMissionManager.
    /// </summary>
    protected override void Do() => HelpMission.HelpMissionManager.Instance?.ForceStartMission(MissionType);
}
