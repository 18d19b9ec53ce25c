/*
 * Builds two screens in code: the one where a vault's rewards come one after another, and the one
 * that greets a newly won hero. Each template method makes its scene objects, places them, and
 * hands references to them to a client component, which then drives them. Gift is the template
 * behind the reward screen's pool, and Reveals and Alone make clips for its animator. The clips
 * find their targets by the names given here, with a slash for nested ones such as stage/card, so
 * a name and its clips must change together. The reveal takes its times from WorldVaultReward,
 * because the words must follow a card that turns in the world.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient;
using ZarnClient.Audio;
using ZarnClient.UI;
using static ZarnClient.UI.VaultReward.AnimationState;

namespace Content.Screens;

/// <summary>The opening of a vault and of its rewards, one after another.</summary>
static class VaultOpening
{
    /// <summary>
    /// The dots made for the counter. Each takes 36 of height, 26 for itself and 10 for the gap
    /// after it, so the column gets 16 * 36 = 576.
    /// </summary>
    const int Dots = 16;
    /// <summary>
    /// The height follows from the width: 268 * 1.4 = 375.2. The glow, the panel over the card and
    /// the place of the words below it are all reckoned from these two.
    /// </summary>
    const float CardWide = 268, CardHigh = CardWide * 1.4f;

    /// <summary>Where the words stand beside a reward's card in the world.</summary>
    const float WordsAt = 272, NewAt = -318;

    static readonly Color Gold = "#FFD98A";

    [Template]
    public static SceneObject VaultRewardsScreen(Ui ui)
    {
        // A clear button over the whole screen, so that a tap anywhere reaches the component. It
        // comes first in the group, behind the gifts and the other buttons.
        var anywhere = ui.Cover(Color.Clear).Named("anywhere").With(new FluidButton());
        var name = ui.Title("").At(Hang.TL, 24, 24, 520, 70);
        name.Text.Alignment = TextAlignment.Left;
        var counter = Counter(ui).At(Hang.TL, 32, 108, 26, Dots * 36);
        // Empty here: the component receives it as the container for the gifts that it takes from
        // the pool.
        var gifts = ui.Group().Named("gifts");
        var next = ui.Button("amber", "$BTN_VAULT_NEXT", size: 50).Named("next").At(Hang.B, 790, 950, 340, 108);
        var skip = ui.Button("blue", "$BTN_JUICE_VAULT_SKIP", size: 40).Named("no-more").At(Hang.B, 524, 836, 400, 124);
        var more = Pieces.CostButton(ui, "amber").Named("more-cards").At(Hang.B, 996, 836, 400, 124);
        var title = ui.Title("$VAULT_JUICE_TITLE", 60).At(Hang.T, 460, 84, 1000, 90);
        var why = ui.Sentence("$VAULT_JUICE_TEXT", 30).At(Hang.T, 460, 172, 1000, 46);
        var purse = Pieces.Purse(ui).At(Hang.TR, 510, 28, 1260, 56);
        why.Text.Color = Ui.Quiet;
        // One group for all that belongs to the offer of more cards, so that the component can
        // show or hide it through a single reference.
        var offer = ui.Group(title, why, purse, skip, more).Named("offer");
        // The pool gets a template whose builder runs Gift, and hands out its VaultReward part. So
        // whatever Gift sets up holds for each pooled reward, and a reward that is used again must
        // get its texts and pictures anew from the client.
        return ui.Group(anywhere, gifts, name, counter, offer, next)
            .With(new CanvasGroup(), Motions.Transitions(Motions.FadeIn, Motions.FadeOut), new VaultRewardsScreen
            {
                transitionType = FluidLayoutTransitionType.Animation,
                vaultName = name.Text,
                rewardCounter = counter.Part<RewardCounter>(),
                rewardsContainer = gifts,
                vaultRewardPool = new(Templates.Make("gift", () => Gift(ui)).Part<VaultReward>()),
                anywhere = anywhere.Button,
                nextButton = next.Button,
                juicingOffer = offer,
                skipButton = skip.Button,
                skipButtonText = skip.Text,
                juiceItButton = more.Part<UpgradeButton>(),
                topLevelCurrency = purse.Part<TopLevelCurrencyWidget>(),
            });
    }

    /// <summary>The dots hang below each other at the edge, where no card comes.</summary>
    static SceneObject Counter(Ui ui)
    {
        // A dot is an ink-coloured disc with a second disc, the lamp, inset by 4 on each side. Of
        // the 26 across, 18 are lamp, and the rest stays as a dark rim.
        SceneObject[] dots = [.. Enumerable.Range(0, Dots).Select(_ =>
        {
            var dot = ui.Picture("parts/disc").Sized(26, 26);
            dot.Image.Color = Ui.Ink;
            return dot.Add(ui.Picture("parts/disc").Filling(4, 4, 4, 4).Named("lamp"));
        })];
        var words = ui.Amount("", 30, TextAlignment.Left).At(0, 0);
        var column = ui.Column(10, dots).Filling();
        column.Part<VerticalLayoutGroup>().Alignment = TextAlignment.Upper;
        // The counter gets the lamps and not the rims, so only the inner discs are its to change.
        // They are found by name, and the lookup counts on each dot having its lamp.
        return ui.Group(column, words)
            .With(new RewardCounter { dots = [.. dots.Select(dot => dot.Find("lamp")!.Image)], countText = words.Text });
    }

    /// <summary>A reward: a card, or an icon on a card. Its back is shown first.</summary>
    public static SceneObject Gift(Ui ui)
    {
        // Larger than the card, about 616 x 713 against 268 x 375, so that it shows all round it.
        // It starts unseen and has a CanvasGroup of its own, so that a clip can fade it apart from
        // the card.
        var glow = ui.Picture("parts/halo").Named("glow")
            .Sized(CardWide * 2.3f, CardHigh * 1.9f).Centered()
            .With(new CanvasGroup { Alpha = 0 });
        var card = ui.Card(CardWide, "room-guardroom").Centered();
        var thing = ui.Picture("icons/gold").Sized(190, 190).Centered(0, -6);
        var shine = ui.Picture("parts/halo").Sized(300, 300).Centered(0, -6);
        shine.Image.Color = "#FFC86070";
        // The icon and its shine lie on a panel of the card's own size, above the card, so that
        // one front serves both for rewards that are cards and for those that are things.
        var front = ui.Group(card, ui.Panel(CardWide, CardHigh, children: [shine, thing]).Centered()).Named("front");
        var sparks = Sparks("sparks", "effects/spark", 22, (250, 820), 180, 300, (18, 52), "#FFFFFF").Centered();

        var name = ui.Word("", 58, TextAlignment.Left).At(0, 0, 490, 80);
        var rarity = ui.Word("", 36, TextAlignment.Left).At(0, 72, 490, 48);
        var count = ui.Word("", 76, TextAlignment.Left).At(0, 108, 490, 100);
        var bonus = ui.Word("$VAULT_REWARD_TOP_SCORE", 30, TextAlignment.Left).At(0, 306, 490, 44);
        bonus.Text.Color = "#FFD23F";
        var copies = Cards.Won(ui).At(0, 206);
        // The words have one CanvasGroup, so that name, rarity, count, bonus and copies fade and
        // slide together.
        var words = Ui.New("words").Sized(490, 270)
            .Add(name, rarity, count, bonus, copies)
            .Centered(WordsAt, -80)
            .With(new CanvasGroup { Alpha = 0 });
        var isNew = ui.Tag("$LEVEL_UP_NEW", "red");
        isNew.Transform.LocalScale = new(1.7f);
        // The sign keeps its fixed scale of 1.7 inside an empty holder, and the clips scale only
        // the holder. The two multiply: at the peak of the reveal the sign stands at 1.7 * 1.25 =
        // 2.125. If the clips scaled the sign itself, they would overwrite the 1.7.
        var tag = Ui.New("new").Sized(0, 0).Add(isNew.Centered()).Centered(NewAt, -150).With(new CanvasGroup { Alpha = 0 });
        var sum = ui.Word("", 56).Sized(240, 74);
        var extra = ui.Word("", 44).Sized(140, 60);
        extra.Text.Color = "#7BD65A";
        var fills = Cards.WonBelow(ui, CardWide);
        // The centre lies 187.6 + 46 = 233.6 below the card's centre. With a height of 80 this
        // group begins 6 under the card's edge, while the sum, 58 higher, sits across that edge.
        var below = Ui.New("below").Sized(CardWide, 80)
            .Add(fills.Centered(0, 4), sum.Centered(0, -58), extra.Centered(104, -94))
            .Centered(0, CardHigh / 2 + 46)
            .With(new CanvasGroup { Alpha = 0 });

        // Unseen at first. During a reveal the card in the world is what one sees, and this flat
        // one takes over in the Present and Juiced states.
        var body = Ui.New("body").Sized(CardWide, CardHigh).Add(glow, front, sparks).Centered().With(new CanvasGroup { Alpha = 0 });
        // The two reveals differ only in how long the card is held back. Present and Juiced start
        // from Alone, which puts out the words and the sign, and then bring the body up. Shake
        // loops every 0.24 and tilts the body by 2.4 to either side; it can be left at any moment
        // of its swing, so Present, Juiced and Unjuiced set the turn to 0, or the card would stay
        // crooked. Juiced calls UpdateBaseCountWithJuicingCount at 0.1, just before the body is
        // largest at 0.12, so that the number changes under cover of the jump.
        var motion = new Animator(
            new(nameof(Reveal), Reveals(0)),
            new(ZarnClient.UI.VaultReward.SlowReveal, Reveals(WorldVaultReward.HeldBack)),
            new(nameof(Dismiss), new Clip().Fade("words", Curve.Linear(0, 1, 0.12f, 0)).Fade("new", Curve.Linear(0, 1, 0.12f, 0))),
            new(
                nameof(Present),
                Alone()
                    .Fade("body", Curve.Linear(0, 0, 0.2f, 1))
                    .Scale("body", Curve.Through((0, 0.5f), (0.25f, 1.06f), (0.35f, 1)))
                    .Fade("below", Curve.Linear(0.2f, 0, 0.4f, 1))
                    .Turn("body", z: Curve.Constant(0))),
            new(
                nameof(Shake),
                new Clip(0.24f) { Loops = true }.Turn("body", z: Curve.Through((0, 0), (0.06f, -2.4f), (0.18f, 2.4f), (0.24f, 0)))),
            new(
                nameof(Juiced),
                Alone()
                    .Turn("body", z: Curve.Constant(0))
                    .Scale("body", Curve.Through((0, 1), (0.12f, 1.22f), (0.4f, 1)))
                    .Scale("below", Curve.Through((0, 1), (0.14f, 1.5f), (0.4f, 1)))
                    .Fade("body", Curve.Constant(1))
                    .Fade("glow", Curve.Through((0, 0), (0.12f, 1), (0.6f, 0.35f)))
                    .At(0.1f, nameof(ZarnClient.UI.VaultReward.UpdateBaseCountWithJuicingCount))),
            new(nameof(Unjuiced), new Clip().Turn("body", z: Curve.Constant(0))))
        { InRealTime = true };
        // The whole gift lets touches through, so that a tap on a reward still reaches the button
        // behind it. The card sounds are VaultCard1 to VaultCard4, and these names must exist
        // among the sounds.
        return Ui.New("gift").Sized(CardWide, CardHigh).Add(body, words, tag, below).Centered()
            .With(new CanvasGroup { CatchesTouches = false }, motion, new VaultReward
            {
                card = card.Part<CardPicture>(),
                thing = thing.Image,
                nameText = name.Text,
                rarityText = rarity.Text,
                countText = count.Text,
                countBelow = sum.Text,
                juicedCountText = extra.Text,
                newIndicator = isNew,
                topScoreBonusText = bonus,
                wonCopies = copies.Part<WonCopies>(),
                copiesBelow = fills.Part<WonCopies>(),
                glow = glow.Image,
                sparks = sparks.Part<ParticleSystem>(),
                animator = motion,
                cardClipData = [.. Enumerable.Range(1, 4).Select(number => Sound($"VaultCard{number}"))],
                moneyClipData = Sound("VaultCoins"),
                juicedClipData = Sound("VaultMore"),
            });
    }

    /// <summary>The name appears when the card in the world has turned over.</summary>
    static Clip Reveals(float heldBack)
    {
        // The moment when the card stands on its edge: it has come forward, has waited for
        // heldBack, and has done the first half of its turn. The front is in full view one more
        // HalfTurn later, at end.
        var turned = WorldVaultReward.ComesForward + heldBack + WorldVaultReward.HalfTurn;
        var end = turned + WorldVaultReward.HalfTurn;
        // The body and what is below stay unseen throughout. The words begin to fade in at turned,
        // are full at end, and stop sliding 0.06 later. The sign waits until 0.1 after end,
        // overshoots and settles. Were turned 0.5 and HalfTurn 0.2, the words would be full at
        // 0.7, and the sign would come at 0.8, peak at 0.94 and rest from 1.06.
        return new Clip()
            .Fade("body", Curve.Constant(0))
            .Fade("below", Curve.Constant(0))
            .Fade("words", Curve.Through((0, 0), (turned, 0), (end, 1)))
            .Move("words", x: Curve.Through((0, -60), (turned, -60), (end + 0.06f, 0)))
            .Fade("new", Step(0, 1, end + 0.1f))
            .Scale("new", Curve.Through((0, 0), (end + 0.1f, 0), (end + 0.24f, 1.25f), (end + 0.36f, 1)))
            .At(turned, nameof(ZarnClient.UI.VaultReward.PlayRevealClip));
    }

    /// <summary>The reward among the others, without name and signs.</summary>
    static Clip Alone() => new Clip()
        .Fade("words", Curve.Constant(0))
        .Fade("new", Curve.Constant(0))
        .Fade("body/glow", Curve.Constant(0));

    /// <summary>
    /// A jump made of two keys 0.01 apart, since a curve cannot hold two values at one time.
    /// Step(0, 1, 1) keeps 0 until 0.995 and has 1 from 1.005. The time must be greater than 0.005,
    /// or the keys would be out of order.
    /// </summary>
    static Curve Step(float before, float after, float at) => Curve.Through((0, before), (at - 0.005f, before), (at + 0.005f, after));

    /// <summary>
    /// A single burst that waits until the component plays it. MaxCount is twice the burst, so a
    /// second one fits while the first is still in the air: 22 sparks give room for 44. The colour
    /// holds for 60 % of a spark's life and then fades to clear, while the size shoots up early and
    /// shrinks to half.
    /// </summary>
    static SceneObject Sparks(
        string name, string picture, int count, (float, float) speed, float spread, float gravity, (float, float) size, Color color) =>
        Ui.New(name).Sized(0, 0).With(
            new ParticleSystem
            {
                PlaysAtOnce = false,
                Duration = 0.4f,
                Burst = count,
                MaxCount = count * 2,
                Lifetime = (0.5f, 1.3f),
                Speed = speed,
                Spread = spread,
                Gravity = gravity,
                Keeps = 0.5f,
                Size = size,
                Angle = (0, 360),
                Spin = (-220, 220),
                Sprite = Sprites.Find(picture),
                ColorOverLife = new((0, color), (0.6f, color), (1, color.WithAlpha(0))),
                SizeOverLife = Curve.Through((0, 0.3f), (0.15f, 1), (1, 0.5f)),
            },
            new ParticleImage());

    /// <summary>
    /// The sounds of both screens go through the same mixer group and have the same volume, so
    /// their balance is changed here for all of them.
    /// </summary>
    static ClipData Sound(string name) => new(name, MixerType.VaultReward) { Volume = 0.8f };

    /// <summary>
    /// Lays out the champion, its card and two abilities on a stage, and puts the whole entrance
    /// into one clip, so that the order of arrival can be read from the times in it.
    /// </summary>
    [Template]
    public static SceneObject PostVaultHeroUnlockScreen(Ui ui)
    {
        // The rays and the halo go to the component together as tinted, so that it can colour
        // both; gold is only what the rays begin with.
        var rays = new Rays { Color = Gold, CatchesTouches = false };
        var halo = ui.Picture("parts/halo").Sized(1100, 1100).Centered(-330, 20);
        halo.Image.Color = "#FFFFFF66";
        var caption = ui.Word("$VAULT_NEW_HERO", 40).At(Hang.T, 460, 40, 1000, 56);
        var name = ui.Title("", 76).At(Hang.T, 460, 92, 1000, 104);
        var rarity = ui.Word("", 36).At(Hang.T, 460, 190, 1000, 50);
        var figure = ui.Model(towards: 165).Named("champion").At(Hang.C, 260, 210, 740, 740);
        var sparks = Sparks("sparks", "effects/star", 50, (300, 1000), 170, 500, (24, 64), "#FFE58A").At(Hang.C, 630, 560, 0, 0);
        var card = Cards.Face(ui, 300).Named("card").At(Hang.C, 1060, 300);
        // The first ability stands at 300 and the second 270 lower, at 570. Each name stands at
        // 395 or 665, 20 to the right of its card, since 1420 + 170 = 1590. The object names count
        // from 1 and are used again as paths in the entrance.
        SceneObject[] abilities = [.. Enumerable.Range(0, 2)
            .Select(i => Cards.Face(ui, 170).Named($"ability-{i + 1}").At(Hang.C, 1420, 300 + i * 270))];
        SceneObject[] names = [.. Enumerable.Range(0, 2)
            .Select(i => ui.Word("", 32, TextAlignment.Left).At(Hang.C, 1610, 395 + i * 270, 280, 48))];
        var next = ui.Button("amber", "$BTN_CONTINUE", size: 50).Named("continue").At(Hang.B, 760, 910, 400, 124);
        var stage = ui.Group([figure, card, .. abilities, .. names]).Named("stage").With(new CanvasGroup());
        // The stage fades in first, and the champion reaches its full size at 0.4. The card waits
        // until 0.3, when the champion has passed its peak, and is at rest at 0.6.
        var enter = new Clip()
            .Fade("stage", Curve.Linear(0, 0, 0.2f, 1))
            .Scale("stage/champion", Curve.Through((0, 0.4f), (0.25f, 1.08f), (0.4f, 1)))
            .Scale("stage/card", Curve.Through((0, 0), (0.3f, 0), (0.5f, 1.1f), (0.6f, 1)));
        // Adds its tracks to the clip it is given, so it must run before that clip is used. With
        // these times the card grows from 0.45, is largest at 0.62 and rests at 0.72, still grey.
        // From 1.2 it swells again, and at 1.28, the peak of that swelling, it gets its colour.
        // The second ability does the same later, and wakes only when the first is at rest again
        // at 1.45.
        AbilityJoins(enter, "stage/ability-1", comes: 0.45f, wakes: 1.2f);
        AbilityJoins(enter, "stage/ability-2", comes: 0.6f, wakes: 1.6f);
        // Still has no clip, so there is a state in which nothing moves until the entrance is
        // wanted.
        var motion = new Animator(new AnimatorState("Still"), new(ZarnClient.UI.PostVaultHeroUnlockScreen.Enter, enter))
        {
            InRealTime = true,
        };
        // The animator sits on this inner group, so the paths in its clip begin with the group's
        // children. The outer group has the CanvasGroup for the screen's own fade, which thus does
        // not meddle with the clip. The sparks and the titles are beside the stage and not in it,
        // so its fade leaves them alone.
        var scene = ui.Group(
                ui.Cover("#0E1530B0"),
                Ui.New("rays").Filling().With(rays),
                halo,
                stage,
                sparks,
                caption,
                name,
                rarity,
                next)
            .Named("scene").With(motion);
        return ui.Group(scene).With(new CanvasGroup(), Motions.Transitions(Motions.FadeIn, Motions.FadeOut), new PostVaultHeroUnlockScreen
        {
            transitionType = FluidLayoutTransitionType.Animation,
            backgroundType = FluidLayoutBackgroundType.WorldBlur,
            champion = figure.Part<Fluid3DObject>(),
            championName = name.Text,
            rarityText = rarity.Text,
            heroCard = card.Part<DisplayCard>(),
            abilityCards = [.. abilities.Select(ability => ability.Part<DisplayCard>())],
            abilityNames = [.. names.Select(one => one.Text)],
            closeScreenButton = next.Button,
            tinted = [rays, halo.Image],
            vfx = sparks.Part<ParticleSystem>(),
            animator = motion,
            fanfare = Sound("HeroJoins"),
        });
    }

    /// <summary>It sleeps until its hero has been greeted.</summary>
    static void AbilityJoins(Clip enter, string ability, float comes, float wakes) => enter
        .Scale(ability, Curve.Through(
            (0, 0), (comes, 0), (comes + 0.17f, 1.1f), (comes + 0.27f, 1), (wakes, 1), (wakes + 0.08f, 1.15f), (wakes + 0.25f, 1)))
        .Set<CardPicture>(ability, static (card, awake) => card.Greyed = awake < 1, Curve.Through((wakes, 0), (wakes + 0.08f, 1)));
}
