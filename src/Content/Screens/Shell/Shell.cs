/*
 * Builds the screens for boot, loading, signing in and the two notices that can stand in their
 * place. Most put Evening behind Logo and attach a screen component with its depth; the loading
 * and sign-in screens also hand over texts, buttons and a hidden panel to be shown on demand.
 * Lantern makes the swinging lantern that serves both in the logo and on the progress bar.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The screens before the game has started: boot, loading and signing in.</summary>
static class Shell
{
    [Template]
    public static SceneObject Screen3DCanvas() =>
        new SceneObject("canvas", new RectTransform()).With(new Canvas(), new FluidCanvasScaler(), new FluidDragThresholdAdjuster());

    [Template] public static SceneObject LoadBattleHUBScreen(Ui ui) => ui.Group().With(new LoadBattleHUBScreen());

    [Template]
    public static SceneObject BootScreen(Ui ui) =>
        ui.Group(
                Evening(ui),
                Logo(ui))
            .With(new BootScreen { depth = Depths.Screen, ignoreSafeArea = true });

    [Template]
    public static SceneObject LoadingScreen(Ui ui)
    {
        // The lantern is added to this bar as a child, so it is placed relative to the bar, and
        // the screen gets its transform along with the fill.
        var bar = ui.Bar("amber", 0.1f);
        var loading = ui.Word("", 34);
        var tip = Pieces.Tip(ui, out var tipText);
        var version = ui.Sentence("", 22, TextAlignment.Left);
        version.Text.Color = Ui.Quiet;
        var lantern = Lantern(ui, 1.15f);
        lantern.RectTransform.AnchoredPosition = new(0, 52);
        bar.Add(lantern);

        var news = ui.Sentence("", 30);
        var close = ui.Button("amber", "$AUTH_ERR_BTN_CLOSE").Named("close-news");
        // Starts hidden. The veil comes before the window and so lies behind it, over the rest of
        // the screen.
        var board = ui.Group(
                ui.Cover(Ui.Veil),
                ui.Window(880, 470, ui.Title("$TEXT_NEWS_OF_THE_DAY"), news.At(80, 120, 720, 210), close.At(252, 350)))
            .Named("news").Hidden();
        // The board is last, so it covers bar, tip and logo when shown. An empty clip for showing
        // makes the screen appear at once; only hiding fades, over half a second, and that needs
        // the CanvasGroup.
        return ui.Group(
                Evening(ui),
                Logo(ui),
                bar.At(Hang.B, 560, 932, 800, 36),
                loading.At(Hang.B, 560, 866, 800, 44),
                tip.At(Hang.B, 760, 996, 400, 56),
                version.At(Hang.BL, 32, 1024, 600, 34),
                board)
            .With(new CanvasGroup(), Motions.Transitions(new Clip(), new Clip().Fade("", Curve.EaseInOut(0, 1, 0.5f, 0))), new LoadingScreen
            {
                depth = Depths.Loading,
                ignoreSafeArea = true,
                transitionType = FluidLayoutTransitionType.Animation,
                loadingPriority = FluidLayoutLoadPriority.UnloadAlways,
                progressFill = Ui.FillOf(bar),
                lantern = lantern.RectTransform,
                loadingText = loading.Text,
                tipText = tipText,
                versionText = version.Text,
                errorText = news.Text,
                bulletin = board,
                button = close.Button,
            });
    }

    [Template]
    public static SceneObject GenericAuthScreen(Ui ui)
    {
        var waiting = ui.Word("", 46);
        var error = ui.Sentence("", 30);
        var button = ui.Button("amber", " ").Named("answer-0");
        // The contents are centred by their offsets in a window 880 wide: the icon by 388 + 104 +
        // 388, the error text by 80 + 720 + 80. A new width means new offsets.
        var panel = ui.Group(
                ui.Cover(Ui.Veil),
                ui.Window(
                    880, 470,
                    ui.Title("$ERROR_DLG_TITLE"),
                    ui.Icon("key", 104).At(388, 112),
                    error.At(80, 222, 720, 118),
                    button.At(252, 350)))
            .Named("error").Hidden();
        return ui.Group(waiting.At(Hang.B, 860, 810, 200, 60), panel).With(new GenericAuthScreen
        {
            depth = Depths.SignIn,
            ignoreSafeArea = true,
            loadingPriority = FluidLayoutLoadPriority.UnloadAlways,
            connectingText = waiting.Text,
            errorText = error.Text,
            button = button.Button,
            errorPanel = panel,
        });
    }

    [Template]
    public static SceneObject UnsupportedDeviceScreen(Ui ui) =>
        ui.Group(
                Evening(ui),
                Logo(ui))
            .With(new UnsupportedDeviceScreen { depth = Depths.SignIn, ignoreSafeArea = true });

    [Template]
    public static SceneObject AppStoreRedirectScreen(Ui ui) =>
        ui.Group(
                Evening(ui),
                Logo(ui))
            .With(new AppStoreRedirectScreen { depth = Depths.SignIn, ignoreSafeArea = true });

    /// <summary>The painted background over the whole screen. On wide screens it is cut at the top, not at the bottom.</summary>
    static SceneObject Evening(Ui ui) => ui.Landscape("scenes/evening", new(0.5f, 0.3f)).Touchable();

    static SceneObject Logo(Ui ui)
    {
        // Rope and lantern share an axis: 961 + 4 / 2 = 963, and 867 + 192 / 2 = 963. This holds
        // for a lantern at scale 1, and being drawn first, the rope passes behind it.
        var rope = ui.Cover("#C4924A").At(Hang.T, 961, 250, 4, 56);
        // Leaves touches to the background, which is made touchable in Evening.
        rope.Image.CatchesTouches = false;
        return ui.Group(
                ui.Picture("parts/logo").At(Hang.T, 460, 58),
                rope,
                Lantern(ui, 1).At(Hang.T, 867, 224))
            .Named("logo");
    }

    /// <summary>A lantern that swings a little and flickers.</summary>
    static SceneObject Lantern(Ui ui, float scale)
    {
        // The scale goes into the size and not into the transform, because the clip below drives
        // the transform's scale around 1 and would overwrite it. At 1.15 the picture is 220.8
        // wide.
        var lantern = ui.Picture("parts/lantern").Sized(192 * scale, 192 * scale);
        // turns about the ring that it hangs from
        lantern.RectTransform.Pivot = new(0.5f, 0.7f);
        // Both curves end at 2.4 seconds on the value they start with, -4 degrees and a scale of
        // 1, so the loop has no visible seam. Their inner keys fall at different times, so swing
        // and flicker do not move in step.
        var swing = new Clip { Loops = true }
            .Turn("", z: new Curve(new(0, -4), new(1.2f, 4), new(2.4f, -4)))
            .Scale("", new Curve(new(0, 1), new(0.9f, 1.04f), new(1.6f, 0.98f), new(2.4f, 1)));
        return lantern.With(new Animator(new AnimatorState("Swing", swing)) { InRealTime = true });
    }
}
