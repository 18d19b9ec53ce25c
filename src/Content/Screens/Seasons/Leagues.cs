/*
 * Builds two views of the leagues: a window that leafs from one league to the next, and the
 * announcement of a promotion. Both leave their texts and badges to the component attached at the
 * end, and both show cards in a scrolling grid whose cells and pooled faces share one width. The
 * clips find what they move by object name, so the names given to the pieces must match those in
 * the clips.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The leagues with the cards that they unlock, and the promotion to a higher one.</summary>
static class Leagues
{
    const float CardWidth = 150;

    [Template]
    public static SceneObject LeagueInfoModalWindow(Ui ui)
    {
        const float width = 1240, height = 860;
        var close = ui.Square("close", "red", 66).Named("close").At(width - 82, 13);
        var badge = ui.Icon("league-rope", 150).At((width - 150) / 2, 112);
        var name = ui.Word("", 44).At((width - 500) / 2, 262, 500, 62);
        var about = ui.Sentence("$TEXT_LEAGUE_CARDS", 26).At(120, 322, width - 240, 40);
        about.Text.Color = Ui.Quiet;
        var list = ui.Scroll(Cards()).At(120, 374, width - 240, height - 404);
        // The clips made by Coming address "league" by this name, and their fade acts on the
        // CanvasGroup.
        var content = ui.Group(badge, name, about, list).Named("league").With(new CanvasGroup());
        var back = ui.Square("back", "blue", 84).Named("previous").At(24, 180);
        var next = ui.Square("back", "blue", 84).Named("next").At(width - 108, 180);
        // The negative scale mirrors the picture of the back button, so that it points the other
        // way.
        next.Transform.LocalScale = new(-1, 1, 1);
        var lower = ui.Icon("league-rope", 72).At(122, 186);
        var higher = ui.Icon("league-rope", 72).At(width - 194, 186);
        var least = ui.Amount("", 26, TextAlignment.Left).At(206, 200, 200, 44);
        var most = ui.Amount("", 26, TextAlignment.Right).At(width - 406, 200, 200, 44);
        // Each trigger leads into the state of the same name. The next league slides in from 160
        // on the right, the previous one from 160 on the left, and Idle comes first so that the
        // window opens at rest.
        var motion = new Animator(new AnimatorState("Idle"), Coming("GoNext", 160), Coming("GoPrevious", -160))
        {
            InRealTime = true,
            Anytime = [new("GoNext") { On = "GoNext" }, new("GoPrevious") { On = "GoPrevious" }],
        };
        var window = ui.Window(width, height, ui.Title("$BTN_LEAGUE_INFO"), content, back, next, lower, higher, least, most, close)
            .With(motion);
        return Dialogs.Modal(ui, window, new LeagueInfoModalWindow
        {
            displayCardPool = Faces(ui),
            displayCardRect = list.Find("content")!.Transform,
            title = name.Text,
            badge = badge.Image,
            prevBadge = lower.Image,
            nextBadge = higher.Image,
            prevBound = least.Text,
            nextBound = most.Text,
            prevButton = back.Button,
            nextButton = next.Button,
            exitButton = close.Button,
            content = motion,
        });

        // Moves just the arriving content, from the given offset to 0 while it fades in over 0.25
        // seconds. There is a single content group, so nothing slides out in return.
        static AnimatorState Coming(string name, float from) =>
            new(name, new Clip().Move("league", x: Motions.Out(from, 0, 0.25f)).Fade("league", Motions.Out(0, 1, 0.25f)));
    }

    [Template]
    public static SceneObject LeaguePromotionWidget(Ui ui)
    {
        var halo = ui.Picture("parts/halo").Sized(900, 900).Centered(0, -290);
        halo.Image.Color = "#FFB45466";
        var old = ui.Icon("league-rope", 120).Centered(-280, -320);
        var now = ui.Icon("league-bronze", 240).Named("badge").Centered(0, -320);
        var before = ui.Word("", 30).Sized(280, 44).Centered(-280, -232);
        var ribbon = ui.Ribbon("", 64).Named("ribbon").Centered(0, -130);
        var what = ui.Sentence("", 34).Sized(1200, 60).Centered(0, -20);
        var list = ui.Scroll(Cards()).Sized(1400, 250).Centered(0, 180);
        var next = ui.Button("amber", "$BTN_CONTINUE", size: 50).Named("continue").At(Hang.B, 760, 916, 400, 124);
        // The steps overlap: the badge grows from 0.2 to 1.25 and settles at 0.45 seconds, while
        // the ribbon stays at 0 until 0.2, swells to 1.08 at 0.4 and rests at 0.5.
        var show = new Clip()
            .Fade("", Motions.Out(0, 1, 0.2f))
            .Scale("badge", Curve.Through((0, 0.2f), (0.25f, 1.25f), (0.45f, 1)))
            .Scale("ribbon", Curve.Through((0, 0), (0.2f, 0), (0.4f, 1.08f), (0.5f, 1)));
        return ui.Group(
                ui.Cover("#0E1530E6"),
                halo,
                old,
                before,
                ui.Icon("arrow", 72).Centered(-175, -320),
                now,
                ribbon,
                what,
                list,
                next)
            .With(new CanvasGroup(), Motions.Transitions(show, Motions.FadeOut), new LeaguePromotionWidget
            {
                transitionType = FluidLayoutTransitionType.Animation,
                ignoreSafeArea = true,
                depth = Depths.Opened,
                displayCardPool = Faces(ui),
                displayCardRect = list.Find("content")!.Transform,
                leagueDeltaText = what.Text,
                oldLeagueText = before.Text,
                newLeagueText = ribbon.Text,
                oldLeagueBadge = old.Image,
                newLeagueBadge = now.Image,
                continueButton = next.Button,
                cards = list,
            });
    }

    /// <summary>
    /// Cells are 150 by 210. The 1000 wide list of the window holds five columns, as 5 * 150 + 4 *
    /// 22 = 838, while six would need 1010.
    /// </summary>
    static GridLayoutGroup Cards() => new()
    {
        CellSize = new(CardWidth, CardWidth * 1.4f),
        Spacing = new(22, 24),
        Padding = new(10, 16, 10, 16),
        Alignment = TextAlignment.Upper,
    };

    /// <summary>
    /// The class has to be written as Screens.Cards, because Cards alone means the method above in
    /// here.
    /// </summary>
    static FluidViewPool<DisplayCard> Faces(Ui ui) =>
        new(Templates.Make("card", () => Screens.Cards.Face(ui, CardWidth)).Part<DisplayCard>());
}
