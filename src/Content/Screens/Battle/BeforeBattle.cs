/*
 * Builds the two screens that come before a battle and hands their controls to
 * AttackPlanningScreen and MulliganScreen. Both take the clock from BattleFrame and find its text
 * by name. Everything is built in advance: four ways in, goals for a fortress as well as for an
 * outpost, and four cards with their replacements. The components get these and are left to fill
 * them and to choose what is seen. Way and FirstCard build the repeated parts, each with its own
 * component.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The planning of an attack: the choice of the way in, and the first hand of cards.</summary>
static class BeforeBattle
{
    /// <summary>
    /// Four ways of 132 at steps of 148 take 3 * 148 + 132 = 576, exactly the width of their row
    /// below, so a higher number needs a wider row.
    /// </summary>
    const int MostPortals = 4;

    [Template]
    public static SceneObject AttackPlanningScreen(Ui ui)
    {
        var clock = BattleFrame.Clock(ui);
        var surrender = ui.Square("flag").Named("surrender").At(Hang.BL, 24, 984);
        var edit = ui.Square("edit", size: 98).Named("change").At(Hang.TL, 363, 123, 98, 116);
        var start = ui.Button("amber", "$BTN_START_ATTACK", "raid", 56, 100).Named("start").At(Hang.BR, 1512, 908, 384, 148);
        // small enough to stand below the lowest door
        var boosts = Boosts.Row(ui);
        // The scaling by 0.58 then works towards the lower right corner: the row keeps that corner
        // at 1896, 888, which is 20 above the start button.
        boosts.RectTransform.Pivot = new(1, 0);
        boosts.At(Hang.BR, 1896 - 368, 888 - 118, 368, 118).Transform.LocalScale = new(0.58f);
        var ways = ui.Group().Named("ways").At(Hang.B, 672, 936, 576, 112);
        // The ways are all built with this one group, which ties their toggles together so that
        // choosing one clears the others.
        var group = ways.Add(new ToggleGroup());
        SceneObject[] portals = [.. Enumerable.Range(0, MostPortals)
            .Select(i => Way(ui, group).Named($"way-{i + 1}").At(i * 148, 0, 132, 112))];
        // The texts are made apart from their tray because the screen component needs them too.
        // The 16 + i * 50 must match that of the stars below, or text and star no longer stand in
        // one line.
        FluidText[] goals = [.. Enumerable.Range(0, 3)
            .Select(i => ui.Sentence("", 25, TextAlignment.Left).At(66, 16 + i * 50, 230, 38).Text)];
        var fortress = Goals(
            ui, 172, [.. goals.SelectMany((goal, i) => (SceneObject[])[ui.Icon("star-full", 38).At(16, 16 + i * 50), goal.SceneObject])]);
        var outpostGoal = ui.Sentence("", 25, TextAlignment.Left).At(66, 16, 230, 38);
        var outpost = Goals(ui, 72, [ui.Icon("star-full", 38).At(16, 16), outpostGoal]);
        return ui.Group(
                FortressPieces.Selection(ui),
                clock,
                edit,
                fortress,
                outpost,
                surrender,
                ui.Word("$TEXT_WHICH_WAY", 34).At(Hang.B, 660, 872, 600, 46),
                ways.Add(portals),
                boosts,
                Building.Info(ui, remove: null).At(Hang.TR, 1604, 208, 292, 340),
                start)
            .With(new AttackPlanningScreen
            {
                setMusic = true,
                screenMusic = MusicTypeID.Planning,
                groupedLayouts = [Grouped("CombatPlayerInfo")],
                roomOverlayPool = FortressPieces.Overlays(ui),
                portals = [.. portals.Select(portal => portal.Part<PortalButton>())],
                startAttack = start.Button,
                surrender = surrender.Button,
                editRaidParty = edit.Button,
                boosts = boosts.Part<PlayBoostSlotGroup>(),
                preAttackTimer = clock.Find("countdown")!.Text,
                fortressGoals = fortress,
                outpostGoals = outpost,
                starGoalTexts = goals,
                outpostGoalsText = outpostGoal.Text,
            });
    }

    /// <summary>
    /// Looks the template up by name at run time, so the compiler does not notice when the name
    /// changes elsewhere. The template must carry a FluidLayout.
    /// </summary>
    public static FluidLayout Grouped(string template) => Templates.Find(template)!.Get<FluidLayout>()!;

    /// <summary>They stand where the earth is, and never cover the hold.</summary>
    static SceneObject Goals(Ui ui, float height, params ReadOnlySpan<SceneObject> goals) =>
        ui.Tray(300, height, goals).Named("goals").At(Hang.BL, 116, 1062 - height);

    /// <summary>One way into the fortress: a small house with an arrow at the door that this way leads through.</summary>
    public static SceneObject Way(Ui ui, ToggleGroup group)
    {
        var number = ui.Word("", 50).At(4, 22, 56, 66);
        var locked = ui.Icon("lock", 44).At(10, 28);
        // The upper and the lower storey have a CanvasGroup each, so they can be faded separately;
        // the floor between them belongs to neither.
        var upper = ui.Group(Wall(66, 30, 46, 28), Wall(60, 20, 58, 10)).With(new CanvasGroup());
        var lower = ui.Group(Wall(66, 66, 46, 20)).With(new CanvasGroup());
        // The order is upper left, upper right, lower left, lower right, and PortalButton gets the
        // arrows in that order.
        SceneObject[] arrows = [Arrow(48, 34, false), Arrow(106, 34, true), Arrow(48, 64, false), Arrow(106, 64, true)];
        var way = ui.Choice(ui.Group([upper, lower, Wall(54, 60, 70, 4), .. arrows, number, locked]), group);
        return way.With(new PortalButton
        {
            toggle = way.Part<FluidToggle>(),
            number = number.Text,
            locked = locked.Image,
            arrows = arrows,
            house = new(upper.Part<CanvasGroup>(), lower.Part<CanvasGroup>()),
        });

        SceneObject Arrow(float x, float y, bool mirrored)
        {
            var arrow = ui.Icon("arrow", 28).At(x, y);
            arrow.Image.Color = "#FF9A5C";
            if (mirrored) arrow.Transform.LocalScale = new(-1, 1, 1);
            return arrow;
        }
    }

    static SceneObject Wall(float x, float y, float width, float height) => BattleFrame.Box("wall", width, height, 3, Ui.Cream).At(x, y);

    [Template]
    public static SceneObject MulliganScreen(Ui ui)
    {
        var clock = BattleFrame.Clock(ui);
        var surrender = ui.Square("flag").Named("surrender").At(Hang.BL, 24, 984);
        var ready = ui.Button("amber", "$BTN_READY", "check", 50, 70).Named("ready").At(Hang.C, 760, 890, 400, 124);
        // The four cards take 3 * 336 + 296 = 1304, which leaves 308 free on each side of 1920.
        SceneObject[] cards = [.. Enumerable.Range(0, 4)
            .Select(i => FirstCard(ui).Named($"card-{i + 1}").At(Hang.C, 308 + i * 336, 262, 296, 590))];
        return ui.Group(
            [
                ui.Shade(),
                clock,
                ui.Word("$TEXT_SWAP_CARDS", 54).At(Hang.C, 360, 134, 1200, 70),
                ui.Sentence("$TEXT_SWAP_CARDS_TIP", 30).At(Hang.C, 360, 200, 1200, 40),
                .. cards,
                surrender,
                ready,
            ])
            .With(new MulliganScreen
            {
                startButton = ready.Button,
                surrenderButton = surrender.Button,
                mulliganTimer = clock.Find("countdown")!.Text,
                handCardContainers = [.. cards.Select(card => card.Part<MulliganCard>())],
            });
    }

    /// <summary>A card of the first hand, the card that may replace it, and below, what it is called and does.</summary>
    static SceneObject FirstCard(Ui ui)
    {
        var face = Cards.Face(ui, 296);
        var next = Cards.Face(ui, 296);
        var swap = ui.Picture("parts/disc").Sized(152, 152)
            .Add(ui.Icon("replay", 100).Centered()).At(72, 110).Named("swap")
            .With(new CanvasGroup { Alpha = 0 });
        swap.Image.Color = "#E0566A";
        var name = ui.Word("", 28).Filling(16, 0, 16, 0);
        var about = ui.Sentence("", 24).At(-14, 502, 324, 104);
        // Marked tilts the card by 3 degrees and shows the swap sign; Drawn hides the old face and
        // shows the new one.
        var motion = new Animator(new("Kept", Pose(0, 0, 1, 0)), new("Marked", Pose(-3, 1, 1, 0)), new("Drawn", Pose(0, 0, 0, 1)))
        {
            // Drawn is final: a trigger starts it, and both flag conditions exclude it, so a later
            // change of the mark cannot bring the old card back.
            Anytime =
            [
                new("Drawn") { On = MulliganCard.Drawn, Blend = 0.25f },
                new("Marked") { If = card => card.GetBool(MulliganCard.Marked) && !card.IsIn("Drawn"), Blend = 0.15f },
                new("Kept") { If = card => !card.GetBool(MulliganCard.Marked) && !card.IsIn("Drawn"), Blend = 0.15f },
            ],
        };
        var card = new MulliganCard
        {
            displayCard = face.Part<DisplayCard>(),
            replacement = next.Part<DisplayCard>(),
            cardName = name.Text,
            description = about.Text,
            animator = motion,
        };
        // The replacement lies exactly on the old card, invisible and deaf to touches, so one can
        // fade into the other without anything moving.
        return new SceneObject("first", new RectTransform()).Sized(296, 590)
            .Add(
                face.At(0, 0).Named("face").With(new CanvasGroup()),
                next.At(0, 0).Named("next").With(new CanvasGroup { Alpha = 0, CatchesTouches = false }),
                swap,
                ui.Tray(260, 50, name).At(18, 446),
                about)
            .With(motion, card);

        // The swap value is used twice, so the card is grey in just the poses that show the sign.
        // Drawn passes 0 and thereby also sets the colours back.
        static Clip Pose(float turned, float swap, float face, float next) => new Clip()
            .Turn("face", z: Curve.Constant(turned))
            .Fade("swap", Curve.Constant(swap))
            .Fade("face", Curve.Constant(face))
            .Fade("next", Curve.Constant(next))
            .Set<DisplayCard>(
                "face",
                (card, value) => card.DisplayCardImageMode = value > 0 ? DisplayCardImageMode.Greyscale : DisplayCardImageMode.Color,
                Curve.Constant(swap));
    }
}
