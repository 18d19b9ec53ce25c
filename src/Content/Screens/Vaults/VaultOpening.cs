using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;
using static ZarnClient.UI.VaultReward.AnimationState;

namespace Content.Screens;

/// <summary>The opening of a vault and of its rewards, one after another.</summary>
static class VaultOpening
{
    const float CardWide = 268, CardHigh = CardWide * 1.4f;

    /// <summary>How far below a reward's place the vault's opening is.</summary>
    const float Mouth = -330;

    static readonly Color Gold = "#FFD98A";

    [Template] public static SceneObject VaultRewardsScreen(Ui ui)
    {
        var anywhere = ui.Cover("#0E1530A0").Named("anywhere").With(new FluidButton());
        var vault = Vault(ui);
        var name = ui.Title("").At(Hang.T, 560, 24, 800, 70);
        var counter = Counter(ui).At(Hang.T, 660, 92, 600, 40);
        var gifts = ui.Group().Named("gifts");
        var next = ui.Button("amber", "$BTN_VAULT_NEXT", size: 50).Named("next").At(Hang.B, 760, 890, 400, 124);
        var skip = ui.Button("blue", "$BTN_JUICE_VAULT_SKIP", size: 40).Named("no-more").At(Hang.B, 524, 836, 400, 124);
        var more = Pieces.CostButton(ui, "amber").Named("more-cards").At(Hang.B, 996, 836, 400, 124);
        var title = ui.Title("$VAULT_JUICE_TITLE", 60).At(Hang.T, 460, 84, 1000, 90);
        var why = ui.Sentence("$VAULT_JUICE_TEXT", 30).At(Hang.T, 460, 172, 1000, 46);
        var purse = Pieces.Purse(ui).At(Hang.TR, 510, 28, 1260, 56);
        why.Text.Color = Ui.Quiet;
        var offer = ui.Group(title, why, purse, skip, more).Named("offer");
        return ui.Group(anywhere, vault, gifts, name, counter, offer, next)
            .With(new CanvasGroup(), Motions.Transitions(Motions.FadeIn, Motions.FadeOut), new VaultRewardsScreen
            {
                transitionType = FluidLayoutTransitionType.Animation,
                backgroundType = FluidLayoutBackgroundType.WorldBlur,
                worldVault = vault.Part<WorldVault>(),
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

    static SceneObject Counter(Ui ui)
    {
        SceneObject[] dots = [.. Enumerable.Range(0, 14).Select(_ =>
        {
            var dot = ui.Picture("parts/disc").Sized(30, 30);
            dot.Image.Color = Ui.Ink;
            return dot.Add(ui.Picture("parts/disc").Filling(4, 4, 4, 4).Named("lamp"));
        })];
        var words = ui.Amount("", 30).Filling();
        return ui.Group(ui.Row(14, dots).Filling(), words)
            .With(new RewardCounter { dots = [.. dots.Select(dot => dot.Find("lamp")!.Image)], countText = words.Text });
    }

    /// <summary>The vault, in the lower half of the screen, with rays of light once it is open.</summary>
    static SceneObject Vault(Ui ui)
    {
        var rays = Ui.New("rays").Filling().With(new Rays { Color = Gold, CatchesTouches = false });
        var halo = ui.Picture("parts/halo").Sized(1120, 1120).Centered(0, 80);
        halo.Image.Color = "#FFC86080";
        var shaft = Ui.New("shaft").Sized(460, 430).Centered(0, -35)
            .With(new LightShaft { Color = "#FFF0B0B0", CatchesTouches = false }, new CanvasGroup());
        var light = ui.Group(rays, halo, shaft).Named("light").With(new CanvasGroup { Alpha = 0 });
        var flash = ui.Picture("parts/halo").Named("flash").Sized(1500, 1500).Centered(0, 120).With(new CanvasGroup { Alpha = 0 });
        var shadow = ui.Picture("parts/disc").Named("shadow").Sized(330, 44).Centered(0, 300);
        shadow.Add(new CanvasGroup());
        shadow.Image.Color = "#0B102480";
        // drawn for 400 x 360, with its foot at 330
        var closed = ui.Picture("vaults/wooden-closed").Filling().Named("closed").With(new CanvasGroup());
        var open = ui.Picture("vaults/wooden-open").Filling().Named("open").With(new CanvasGroup { Alpha = 0 });
        var box = Ui.New("box").Sized(400, 360).Add(closed, open);
        box.RectTransform.Pivot = new(0.5f, 30 / 360f);
        box.Centered(0, 148);

        var fountain = Sparks("fountain", "effects/star", 46, (500, 1300), 42, 1500, (22, 58), "#FFE58A");
        var stars = Sparks("stars", "effects/spark", 30, (200, 900), 170, 200, (20, 60), "#FFFFFF");
        var twinkle = Sparks("twinkle", "effects/spark", 12, (300, 760), 34, 700, (16, 40), "#FFF0B0");
        var puff = Sparks("puff", "effects/dot", 8, (200, 520), 30, 300, (40, 90), "#FFD27A90");
        SceneObject[] effects = [.. ((SceneObject[])[fountain, stars, twinkle, puff]).Select(effect => effect.Centered(0, 160))];

        const float lid = 0.62f;
        var arrive = new Clip()
            .Fade("light", Curve.Constant(0))
            .Fade("light/shaft", Curve.Constant(1))
            .Fade("flash", Curve.Constant(0))
            .Fade("box/closed", Curve.Constant(1))
            .Fade("box/open", Curve.Constant(0))
            .Fade("shadow", Curve.Through((0, 0), (0.3f, 1)))
            .Turn("box", z: Curve.Constant(0))
            .Move(
                "box",
                x: Curve.Constant(0),
                y: new Curve(new(0, 900, 0, -1200), new(0.3f, 0, -5200, 700), new(0.42f, 34), new(0.54f, 0, -500)))
            .Scale(
                "box",
                Curve.Through((0, 0.94f), (0.3f, 1), (0.36f, 1.12f), (0.46f, 0.97f), (0.6f, 1)),
                Curve.Through((0, 1.08f), (0.3f, 1), (0.36f, 0.84f), (0.46f, 1.05f), (0.6f, 1)))
            .At(0.3f, nameof(WorldVault.PlayLanding));
        var opening = new Clip()
            .Turn(
                "box",
                z: Curve.Through(
                    (0, 0), (0.06f, -2), (0.12f, 2), (0.18f, -3), (0.24f, 3), (0.3f, -4), (0.36f, 4), (0.42f, -5), (0.48f, 5), (0.54f, 0)))
            .Scale(
                "box",
                Curve.Through((0, 1), (0.5f, 1.1f), (lid, 0.9f), (lid + 0.12f, 1.06f), (lid + 0.3f, 1)),
                Curve.Through((0, 1), (0.5f, 0.8f), (lid, 1.24f), (lid + 0.12f, 0.94f), (lid + 0.3f, 1)))
            .Fade("box/closed", Step(1, 0, lid - 0.04f))
            .Fade("box/open", Step(0, 1, lid - 0.04f))
            .Fade("flash", Curve.Through((0, 0), (lid - 0.1f, 0), (lid, 0.95f), (lid + 0.4f, 0)))
            .Scale("flash", Curve.Through((0, 0.2f), (lid - 0.1f, 0.2f), (lid + 0.4f, 1.3f)))
            .Fade("light", Curve.Through((0, 0), (lid - 0.1f, 0.1f), (lid + 0.3f, 1)))
            .At(lid - 0.04f, nameof(WorldVault.PlayOpen));
        var throwing = new Clip()
            .Scale(
                "box",
                Curve.Through((0, 1), (0.08f, 1.1f), (0.2f, 0.95f), (0.34f, 1)),
                Curve.Through((0, 1), (0.08f, 0.84f), (0.2f, 1.1f), (0.34f, 1)))
            .Fade("flash", Curve.Through((0, 0), (0.1f, 0.35f), (0.34f, 0)))
            .Fade("light", Curve.Constant(1))
            .Fade("box/closed", Curve.Constant(0))
            .Fade("box/open", Curve.Constant(1));
        var hide = new Clip()
            .Move("box", y: Curve.EaseInOut(0, 0, 0.3f, -620))
            .Fade("shadow", Curve.Linear(0, 1, 0.2f, 0))
            .Fade("flash", Curve.Constant(0))
            .Fade("light", Curve.Through((0, 1), (0.3f, 0.45f)))
            .Fade("light/shaft", Curve.Linear(0, 1, 0.2f, 0));
        var motion = new Animator(
            new(WorldVault.Arriving, arrive)
            {
                Ways = [new(WorldVault.Opening) { AtEnd = true, If = static vault => vault.GetBool(WorldVault.Opened) }],
            },
            new(WorldVault.Opening, opening) { Ways = [new(WorldVault.Opened) { AtEnd = true }] },
            new(WorldVault.Opened),
            new(WorldVault.Throwing, throwing) { Ways = [new(WorldVault.Opened) { AtEnd = true }] },
            new(WorldVault.Hiding, hide)) { InRealTime = true };
        return ui.Group([light, shadow, box, flash, .. effects]).Named("vault")
            .With(new CanvasGroup { CatchesTouches = false }, motion, new WorldVault
            {
                closed = closed.Image,
                open = open.Image,
                animator = motion,
                onOpenVFX = [fountain.Part<ParticleSystem>(), stars.Part<ParticleSystem>()],
                onSpitOutVFX = [twinkle.Part<ParticleSystem>(), puff.Part<ParticleSystem>()],
                landClipData = Sound("VaultLands"),
                openClipData = Sound("VaultOpens"),
                spitOutClipData = Sound("VaultGives"),
            });
    }

    /// <summary>A reward: a card, or an icon on a card. Its back is shown first.</summary>
    public static SceneObject Gift(Ui ui)
    {
        var glow = ui.Picture("parts/halo").Named("glow")
            .Sized(CardWide * 2.3f, CardHigh * 1.9f).Centered()
            .With(new CanvasGroup { Alpha = 0 });
        var card = ui.Card(CardWide, "room-guardroom").Centered();
        var thing = ui.Picture("icons/gold").Sized(190, 190).Centered(0, -6);
        var shine = ui.Picture("parts/halo").Sized(300, 300).Centered(0, -6);
        shine.Image.Color = "#FFC86070";
        var front = ui.Group(card, ui.Panel(CardWide, CardHigh, children: [shine, thing]).Centered()).Named("front")
            .With(new CanvasGroup { Alpha = 0 });
        // the picture is 216 x 320 with the card at 8, 32
        var back = ui.Picture("parts/card-back").Named("back")
            .Sized(CardWide * 1.08f, CardWide * 1.6f)
            .Centered(0, -CardWide * 0.02f).With(new CanvasGroup());
        var face = Ui.New("face").Sized(CardWide, CardHigh).Add(back, front).Centered();
        var sparks = Sparks("sparks", "effects/spark", 22, (250, 820), 180, 300, (18, 52), "#FFFFFF").Centered();

        var name = ui.Word("", 58, TextAlignment.Left).At(0, 0, 490, 80);
        var rarity = ui.Word("", 36, TextAlignment.Left).At(0, 78, 490, 48);
        var count = ui.Word("", 76, TextAlignment.Left).At(0, 124, 490, 100);
        var bonus = ui.Word("$VAULT_REWARD_TOP_SCORE", 30, TextAlignment.Left).At(0, 226, 490, 44);
        bonus.Text.Color = "#FFD23F";
        var copies = Cards.Won(ui).At(0, 276);
        var words = Ui.New("words").Sized(490, 270)
            .Add(name, rarity, count, bonus, copies)
            .Centered(CardWide / 2 + 82 + 245, 30)
            .With(new CanvasGroup { Alpha = 0 });
        var isNew = ui.Tag("$LEVEL_UP_NEW", "red");
        isNew.Transform.LocalScale = new(1.7f);
        var tag = Ui.New("new").Sized(0, 0).Add(isNew.Centered()).Centered(-CardWide / 2 - 130, -20).With(new CanvasGroup { Alpha = 0 });
        var sum = ui.Word("", 56).Sized(240, 74);
        var extra = ui.Word("", 44).Sized(140, 60);
        extra.Text.Color = "#7BD65A";
        var below = Ui.New("below").Sized(CardWide, 80)
            .Add(sum.Centered(), extra.Centered(104, -44))
            .Centered(0, CardHigh / 2 + 46)
            .With(new CanvasGroup { Alpha = 0 });

        var body = Ui.New("body").Sized(CardWide, CardHigh).Add(glow, face, sparks, tag).Centered().With(new CanvasGroup());
        var motion = new Animator(
            new(nameof(Reveal), Reveals(0)),
            new(ZarnClient.UI.VaultReward.SlowReveal, Reveals(0.7f)),
            new(
                nameof(Dismiss),
                new Clip()
                    .Move("body", y: Curve.EaseInOut(0, 0, 0.25f, 260))
                    .Scale("body", Curve.Linear(0, 1, 0.25f, 0.6f))
                    .Fade("body", Curve.Linear(0.05f, 1, 0.22f, 0))
                    .Fade("words", Curve.Linear(0, 1, 0.12f, 0))),
            new(
                nameof(Present),
                Turned()
                    .Fade("body", Curve.Linear(0, 0, 0.2f, 1))
                    .Scale("body", Curve.Through((0, 0.5f), (0.25f, 1.06f), (0.35f, 1)))
                    .Fade("below", Curve.Linear(0.2f, 0, 0.4f, 1))
                    .Turn("body", z: Curve.Constant(0))),
            new(
                nameof(Shake),
                new Clip(0.24f) { Loops = true }.Turn("body", z: Curve.Through((0, 0), (0.06f, -2.4f), (0.18f, 2.4f), (0.24f, 0)))),
            new(
                nameof(Juiced),
                Turned()
                    .Turn("body", z: Curve.Constant(0))
                    .Scale("body", Curve.Through((0, 1), (0.12f, 1.22f), (0.4f, 1)))
                    .Scale("below", Curve.Through((0, 1), (0.14f, 1.5f), (0.4f, 1)))
                    .Fade("body", Curve.Constant(1))
                    .Fade("glow", Curve.Through((0, 0), (0.12f, 1), (0.6f, 0.35f)))
                    .At(0.1f, nameof(ZarnClient.UI.VaultReward.UpdateBaseCountWithJuicingCount))),
            new(nameof(Unjuiced), new Clip().Turn("body", z: Curve.Constant(0)))) { InRealTime = true };
        return Ui.New("gift").Sized(CardWide, CardHigh).Add(body, words, below).Centered()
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
                glow = glow.Image,
                sparks = sparks.Part<ParticleSystem>(),
                animator = motion,
                cardClipData = [.. Enumerable.Range(1, 4).Select(number => Sound($"VaultCard{number}"))],
                moneyClipData = Sound("VaultCoins"),
                juicedClipData = Sound("VaultMore"),
            });
    }

    /// <summary>
    /// The reward flies out of the vault, turns over and shows its name. Valuable ones stop before they turn, and glow in the colour of
    /// their rarity.
    /// </summary>
    static Clip Reveals(float pause)
    {
        const float up = 0.42f, half = 0.12f;
        var (begin, edge) = (up + pause, up + pause + half);
        var end = edge + half;
        var glow = pause == 0
            ? Curve.Through((0, 0), (edge, 0), (end, 0.95f), (end + 0.5f, 0.6f))
            : Curve.Through((0, 0), (up, 0.2f), (begin, 0.9f), (edge, 0.7f), (end, 1), (end + 0.5f, 0.7f));
        return new Clip()
            .Move("body", y: new Curve(new(0, Mouth, 0, 1900), new(up * 0.75f, 26), new(up, 0)))
            .Scale(
                "body",
                Curve.Through((0, 0.16f), (up * 0.75f, 1.05f), (up, 1), (begin, pause > 0 ? 1.07f : 1), (end, 1.1f), (end + 0.18f, 1)))
            .Turn(
                "body",
                z: pause > 0
                    ? Curve.Through(
                        (0, 26), (up, 0), (up + 0.2f, -2), (up + 0.3f, 2), (up + 0.4f, -3), (up + 0.5f, 3), (up + 0.6f, -3), (begin, 0))
                    : Curve.Through((0, 26), (up, 0)))
            .Scale("body/face", Curve.Through((0, 1), (begin, 1), (edge, 0.02f), (end, 1)), Curve.Constant(1))
            .Fade("body/back", Curve.Constant(1))
            .Fade("body", Curve.Constant(1))
            .Fade("below", Curve.Constant(0))
            .Fade("body/face/back", Step(1, 0, edge))
            .Fade("body/face/front", Step(0, 1, edge))
            .Fade("body/glow", glow)
            .Fade("words", Curve.Through((0, 0), (end, 0), (end + 0.18f, 1)))
            .Move("words", x: Curve.Through((0, -60), (end, -60), (end + 0.22f, 0)))
            .Fade("body/new", Step(0, 1, end + 0.1f))
            .Scale("body/new", Curve.Through((0, 0), (end + 0.1f, 0), (end + 0.24f, 1.25f), (end + 0.36f, 1)))
            .At(edge, nameof(ZarnClient.UI.VaultReward.PlayRevealClip));
    }

    /// <summary>The reward turned to its front, without name and signs.</summary>
    static Clip Turned() => new Clip()
        .Move("body", y: Curve.Constant(0))
        .Scale("body/face", Curve.Constant(1))
        .Fade("body/face/back", Curve.Constant(0))
        .Fade("body/face/front", Curve.Constant(1))
        .Fade("words", Curve.Constant(0))
        .Fade("body/new", Curve.Constant(0))
        .Fade("body/glow", Curve.Constant(0));

    static Curve Step(float before, float after, float at) => Curve.Through((0, before), (at - 0.005f, before), (at + 0.005f, after));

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

    static ClipData Sound(string name) => new(name, MixerType.VaultReward) { Volume = 0.8f };

    [Template] public static SceneObject PostVaultHeroUnlockScreen(Ui ui)
    {
        var rays = new Rays { Color = Gold, CatchesTouches = false };
        var halo = ui.Picture("parts/halo").Sized(1100, 1100).Centered(-330, 20);
        halo.Image.Color = "#FFFFFF66";
        var caption = ui.Word("$VAULT_NEW_HERO", 40).At(Hang.T, 460, 40, 1000, 56);
        var name = ui.Title("", 76).At(Hang.T, 460, 92, 1000, 104);
        var rarity = ui.Word("", 36).At(Hang.T, 460, 190, 1000, 50);
        var figure = ui.Model(towards: 165).Named("champion").At(Hang.C, 260, 210, 740, 740);
        var sparks = Sparks("sparks", "effects/star", 50, (300, 1000), 170, 500, (24, 64), "#FFE58A").At(Hang.C, 630, 560, 0, 0);
        var card = Cards.Face(ui, 300).Named("card").At(Hang.C, 1060, 300);
        SceneObject[] abilities = [.. Enumerable.Range(0, 2)
            .Select(i => Cards.Face(ui, 170).Named($"ability-{i + 1}").At(Hang.C, 1420, 300 + i * 270))];
        SceneObject[] names = [.. Enumerable.Range(0, 2)
            .Select(i => ui.Word("", 32, TextAlignment.Left).At(Hang.C, 1610, 395 + i * 270, 280, 48))];
        var next = ui.Button("amber", "$BTN_CONTINUE", size: 50).Named("continue").At(Hang.B, 760, 910, 400, 124);
        var stage = ui.Group([figure, card, .. abilities, .. names]).Named("stage").With(new CanvasGroup());
        var enter = new Clip()
            .Fade("stage", Curve.Linear(0, 0, 0.2f, 1))
            .Scale("stage/champion", Curve.Through((0, 0.4f), (0.25f, 1.08f), (0.4f, 1)))
            .Scale("stage/card", Curve.Through((0, 0), (0.3f, 0), (0.5f, 1.1f), (0.6f, 1)))
            .Scale("stage/ability-1", Curve.Through((0, 0), (0.45f, 0), (0.62f, 1.1f), (0.72f, 1)))
            .Scale("stage/ability-2", Curve.Through((0, 0), (0.6f, 0), (0.77f, 1.1f), (0.87f, 1)));
        var motion = new Animator(new AnimatorState("Still"), new(ZarnClient.UI.PostVaultHeroUnlockScreen.Enter, enter))
        {
            InRealTime = true,
        };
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
}
