/*
 * Shows what lies over the game, such as toasts, tips, clouds and highlights, and the screens of
 * starting up. In Overlays, Over puts the widgets on top of the drawn home screen, so that their
 * effect on what lies below can be seen. StartUp shows its screens without that backdrop. Text and
 * state are mostly set in Shown actions, after the widget has been built.
 */
using System.Numerics;
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;

namespace Content.Gallery;

static class Overlays
{
    [Template]
    public static SceneObject GalleryToast(Ui ui) =>
        Over(ui, Screens.Overlays.ToastWidget(ui).With(new Shown<ToastWidget>(toast => toast.SetData("$HARVESTER_FULL_HARVEST_GOLD"))));

    /// <summary>
    /// One tip in the middle near the bottom and the others towards the sides and corners, where a
    /// long text could run off the screen.
    /// </summary>
    [Template]
    public static SceneObject GalleryTips(Ui ui) => Over(
        ui,
        Tip(ui, 960, 1000, "Rooms"),
        Tip(ui, 300, 500, "$LOADING_HINT_0"),
        Tip(ui, 1600, 560, "$LOADING_HINT_7"),
        Tip(ui, 140, 60, "$TEXT_TOOLTIP_BUILDMODE_FPPOINTS"),
        Tip(ui, 1780, 980, "Donaudampfschifffahrtsgesellschaftskapitäne heuern wieder an"));

    [Template]
    public static SceneObject GalleryConnection(Ui ui) => Over(
        ui,
        Screens.Overlays.ConnectivityWidget(ui).With(new Shown<ConnectivityWidget>(signs =>
        {
            signs.activitySign.SetActive(true);
            signs.waitingText.Text = "$DLG_WAIT_MSG_SERVER_CALL";
        })));

    [Template] public static SceneObject GalleryClouds(Ui ui) => Over(ui, Cover(ui, ScreenTransitionType.CloudsWithText));
    [Template]
    public static SceneObject GalleryLetterbox(Ui ui) =>
        Over(ui, Screens.Overlays.LetterboxWidget(ui).With(new Shown<LetterboxWidget>(_ => { })));

    [Template]
    public static SceneObject GalleryHighlight(Ui ui) => Over(ui, Screens.Overlays.RectTransformHighlighterWidget(ui).With(
        new Shown<RectTransformHighlighterWidget>(highlighter =>
        {
            highlighter.HighlightScreenRect(new(1512, 24, 384, 148), 10, 4);
            highlighter.SetTargetRect(new(24, 24, 336, 116), 2, 1);
        })));

    /// <summary>
    /// The home screen comes first and the overlays follow in a group of their own, so they are
    /// drawn above it.
    /// </summary>
    static SceneObject Over(Ui ui, params ReadOnlySpan<SceneObject> overlays) => ui.Group(
        Home.GalleryHome(ui),
        ui.Group(overlays));

    static SceneObject Cover(Ui ui, ScreenTransitionType transition)
    {
        // set before the widget is shown, as the menu does
        var cover = Screens.Overlays.TransitionOverlayWidget(ui);
        // Runs while the widget is being built, unlike the text below, which waits for the Shown
        // action.
        cover.Part<TransitionOverlayWidget>().StartTransition(transition);
        return cover.With(new Shown<TransitionOverlayWidget>(shown => shown.KingdomsFortressSwapText.Text = "$SWITCH_TO_FORTRESS"));
    }

    static SceneObject Tip(Ui ui, float x, float y, string text) => Screens.Overlays.TooltipWidget(ui).With(new Shown<TooltipWidget>(tip =>
    {
        // Turns a place in the 1920 by 1080 drawing into one on the real screen: on a screen 2560
        // wide, an x of 960 becomes 1280. The position is set before the tip is shown.
        tip.SetPosition(new Vector3(x / 1920 * Screen.Width, y / 1080 * Screen.Height, 0));
        tip.Show(text, 0, 0);
    }));
}

/// <summary>
/// The screens seen before the game is entered: loading, a notice of closure, and a sign-in that
/// failed.
/// </summary>
static class StartUp
{
    [Template]
    public static SceneObject GalleryLoading(Ui ui) => Screens.Shell.LoadingScreen(ui).With(new Shown<LoadingScreen>(loading =>
    {
        loading.versionText.Text = "0.1.0";
        // The stage of loading is given by an event and not by a call on the screen. It goes
        // through the shared EventManager, so other listeners get it too.
        EventManager.Instance.SendEvent(new ZarnCore.GameModeStateEnteredEvent(
            typeof(ZarnCore.GameModes.GameModePlayerAuthenticationCompletion), ""));
    }));

    [Template]
    public static SceneObject GalleryNews(Ui ui) => Screens.Shell.LoadingScreen(ui).With(new Shown<LoadingScreen>(loading =>
    {
        loading.errorText.Text =
            "The house will be closed on Tuesday night, from ten to midnight: the chimneys are swept. "
            + "Raids under way are fought to their end.";
        // The text alone isn't enough: the bulletin has to be switched on as well.
        loading.bulletin.SetActive(true);
    }));

    /// <summary>
    /// The refusal is laid over the boot screen, which is listed first for that reason.
    /// </summary>
    [Template]
    public static SceneObject GallerySignInRefused(Ui ui) => ui.Group(
        Screens.Shell.BootScreen(ui),
        Screens.Shell.GenericAuthScreen(ui)
            .With(
                new Shown<GenericAuthScreen>(door =>
                    door.ShowError("$AUTH_ERR_MSG_UNABLE_TO_CONNECT", "$AUTH_ERR_BTN_RESTART_GAME", null))));
}
