using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The campaign: the chapters, their maps, and the details of a level.</summary>
static class Campaign
{
    const int MostChapters = 4;

    [Template] public static SceneObject BattleHUBScreen(Ui ui)
    {
        var close = ui.Close();
        SceneObject[] chapters = [.. Enumerable.Range(0, MostChapters).Select(i => Chapter(ui).Named($"chapter-{i + 1}"))];
        foreach (var chapter in chapters) chapter.Add(new LayoutElement { Minimum = chapter.RectTransform.SizeDelta });
        SceneObject[] heroes = [.. Enumerable.Range(0, 3).Select(i => Cards.Place(ui, 118).At(24 + i * 136, 66))];
        SceneObject[] spells = [.. Enumerable.Range(0, 3).Select(i => Cards.Place(ui, 118).At(464 + i * 136, 66))];
        // not where the player has just pressed to open this screen: a second tap must not begin a raid
        var neighbour = ui.Button("blue", "$BTN_RAID_NEIGHBOUR", "raid", 30, 50).Named("neighbour").At(896, 40, 350, 78);
        var change = ui.Button("night", "$BTN_EDIT_RAID_PARTY", "edit", 32, 48).Named("change").At(896, 126, 350, 78);
        Home.Calls(ui, change, CTACategory.BattleHubHeroesPreviewButton, 350);
        var pays = ui.Icon("vault", 50).At(316, -30).Named("pays");
        var ring = ui.Picture("parts/ring").Filling(-12, -12, -12, -12);
        neighbour.Add(pays.Hidden(), ring.Hidden())
            .With(new CTADisplayCategory { category = CTACategory.BattleHubPvpButton, flags = -1, sign = pays });
        var ahead = ui.Square("vault", size: 70).Named("ahead").At(Hang.TR, 1698, 39);
        var boosts = Boosts.Slots(ui).At(1270, 0);
        var pieces = Ui.New("pieces").Sized(1680, 262)
            .Add([
                ui.Word("$TEXT_RAID_PARTY_TITLE", 32, TextAlignment.Left).At(24, 8, 600, 46),
                .. heroes,
                .. spells,
                change,
                neighbour,
                boosts,
            ])
            .ShrinkingToTheLeft(0);
        var party = ui.Inset(1800, 262, pieces).Filling(60, 770, 60, 48);
        return ui.Page(
                ui.Icon("raid"),
                "$CAMPAIGN_MAP_TITLE",
                close,
                ui.Row(13, chapters).At(Hang.C, 60, 150, 1800, 590),
                party,
                ahead)
            .With(new BattleHUBScreen
            {
                close = close.Button,
                editRaidParty = change.Button,
                raidNeighbour = neighbour.Button,
                raidRing = ring,
                comingVaults = ahead.Button,
                chapters = [.. chapters.Select(chapter => chapter.Part<CampaignChapterSelector>())],
                heroes = [.. heroes.Select(hero => hero.Part<DisplayCard>())],
                spells = [.. spells.Select(spell => spell.Part<DisplayCard>())],
                boosts = boosts.Part<PlayBoostSlotGroup>(),
            });
    }

    static SceneObject Chapter(Ui ui)
    {
        const float width = 432, height = 590;
        var ground = ui.Picture("parts/chapter-shelf").At(5, 5, width - 10, 330);
        var hero = ui.Picture("parts/bust-gorrim").At(180, 60, 260, 275);
        hero.Image.KeepsShape = true;
        var name = ui.Word("", 38).At(16, 338, width - 32, 50);
        var levels = ui.Amount("", 25).At(16, 386, width - 32, 32);
        var bar = ui.Bar("amber", 0, " ", 25).At(96, 422, width - 204, 34);
        var vault = Vault(ui).At(width - 100, 402, 84, 76);
        var progress = ui.Group(levels, ui.Icon("star-full", 56).At(30, 410), bar, vault);
        var level = Line(394);
        var before = Line(430);
        var closed = ui.Group(ui.Icon("lock", 120).At(width / 2 - 60, 110), level, before);
        var enter = ui.Button("night", "$BTN_ENTER_CAMPAIGN_MAP", size: 36).Named("enter").At(24, height - 106, width - 48, 84);
        var ring = ui.Picture("parts/ring").Filling(-11, -11, -11, -11);
        var (news, pays) = (ui.Badge("!").At(width - 30, -14, 44, 40), ui.Icon("gold", 60).At(width - 42, -20));
        var sign = ui.Group(news, pays).With(new CTADisplayBattleHubButton { news = news, rewards = pays });
        return ui.Panel(width, height, children: [ground, hero, name, progress, closed, enter, ring, sign]).With(new CampaignChapterSelector
        {
            ctaDisplay = sign.Part<CTADisplayBattleHubButton>(),
            backgroundImage = ground.Image,
            foregroundImage = hero.Image,
            enterButton = enter.Button,
            progressRoot = progress,
            lockedOverlay = closed,
            ring = ring,
            levelRequirement = level.Text,
            campaignRequirement = before.Text,
            chapterProgress = progress.Add(Progress(name, levels, bar, vault)),
        });

        SceneObject Line(float y)
        {
            var line = ui.Sentence("", 26).At(16, y, width - 32, 36);
            line.Text.Color = Ui.Quiet;
            return line;
        }
    }

    /// <summary>A press opens it, or tells what is in it.</summary>
    static SceneObject Vault(Ui ui) =>
        ui.Picture("vaults/campaign-closed").Named("chapter-vault").Touchable()
            .With(new FluidButton(), new Animator(new AnimatorState("Rest"), new AnimatorState("Waits", new Clip(1.6f) { Loops = true }
                .Scale("", Curve.Through((0, 1), (0.15f, 1.16f), (0.3f, 0.96f), (0.42f, 1.06f), (0.55f, 1), (1.6f, 1)))))
            {
                Anytime = [new("Waits") { If = vault => vault.GetBool("Waits") }, new("Rest") { If = vault => !vault.GetBool("Waits") }],
            });

    /// <summary>A mark under the bar of stars shows how many the vault needs.</summary>
    static CampaignChapterProgress Progress(SceneObject name, SceneObject levels, SceneObject bar, SceneObject vault)
    {
        var line = Ui.New("needed").With(new RoundedBox { Radius = 2, Color = Ui.Cream, CatchesTouches = false });
        bar.Add(line);
        line.RectTransform.SizeDelta = new(6, 0);
        return new()
        {
            chapterTitleText = name.Text,
            levelProgressText = levels.Text,
            starProgressText = bar.Part<FluidText>(),
            starProgressFill = Ui.FillOf(bar),
            starsNeeded = line.RectTransform,
            vaultImage = vault.Image,
            vaultButton = vault.Button,
        };
    }

    [Template] public static SceneObject CampaignMapScreen(Ui ui)
    {
        var back = ui.Square("back", "blue").Named("back").At(Hang.TL, 24, 20);
        var close = ui.Square("close", "red").Named("close").At(Hang.TR, 1824, 20);
        var signs = ui.Group().Named("levels");
        var hero = ui.Picture("parts/bust-yewl").At(Hang.BR, 1396, 560, 480, 520);
        hero.Image.KeepsShape = true;
        var name = ui.Word("", 36, TextAlignment.Left).At(36, 10, 280, 50);
        var levels = ui.Amount("", 25, TextAlignment.Left).At(36, 58, 280, 32);
        var bar = ui.Bar("amber", 0, " ", 26).At(386, 32, 176, 36);
        var vault = Vault(ui).At(574, 8, 96, 86);
        var progress = ui.Panel(680, 104, children: [name, levels, ui.Icon("star-full", 52).At(326, 22), bar, vault])
            .At(Hang.T, 620, 14);
        var pips = ui.Row(8).At(Hang.B, 560, 984, 800, 78);
        var clouds = Clouds(ui);
        return ui.Group([signs, hero, clouds, back, close, progress, pips]).With(new CampaignMapScreen
        {
            musicSnapshot = AudioSnapshot.CampaignMap,
            ambience = AmbienceType.CampaignMapAmbience,
            cloudsAnimator = clouds.Part<Animator>(),
            levelOverlaysContainer = signs.RectTransform,
            levelOverlayPool = new(Templates.Make("level", () => Level(ui)).Part<CampaignMapLevelOverlay>()),
            pipsContainer = pips.RectTransform,
            pipsPool = new(Templates.Make("pip", () => Pip(ui)).Part<CampaignMapPip>()),
            characterImage = hero.Image,
            back = back.Button,
            close = close.Button,
            chapterProgress = progress.Add(Progress(name, levels, bar, vault)),
        });
    }

    /// <summary>They hide how one chapter takes the place of another.</summary>
    static SceneObject Clouds(Ui ui)
    {
        const float away = 1700, seconds = 0.45f;
        var clouds = ui.Group(Overlays.Bank(ui, -1).Named("left"), Overlays.Bank(ui, 1).Named("right")).Named("clouds");
        return clouds.With(new Animator(
            State("Covered", _ => Curve.Constant(0)),
            State("Gather", side => Motions.Out(side * away, 0, seconds)),
            State("Part", side => Curve.EaseInOut(0, 0, seconds, side * away)),
            State("Clear", side => Curve.Constant(side * away)))
        {
            InRealTime = true,
            Anytime =
            [
                Way("Covered", show: true, immediate: true), Way("Gather", show: true, immediate: false),
                Way("Clear", show: false, immediate: true), Way("Part", show: false, immediate: false),
            ],
        });

        static AnimatorState State(string name, Func<int, Curve> away) =>
            new(name, new Clip().Move("left", away(-1)).Move("right", away(1)));

        static Transition Way(string to, bool show, bool immediate) =>
            new(to) { If = clouds => clouds.GetBool("Show") == show && clouds.GetBool("Immediate") == immediate };
    }

    static SceneObject Pip(Ui ui)
    {
        var number = ui.Word("", 34).Filling();
        var locked = ui.Icon("lock", 42).Centered();
        var pip = ui.Block("night", ui.Group(number, locked)).Sized(72, 78);
        return pip.With(
            new LayoutElement { Minimum = new(72, 78) },
            new CampaignMapPip { button = pip.Button, number = number.Text, locked = locked });
    }

    /// <summary>What is shown over a level's house, and before its door.</summary>
    static SceneObject Level(Ui ui)
    {
        var stars = Stars(ui, 38).At(6, 2);
        var starsRoot = ui.Tray(132, 46, stars).Centered(0, 134);
        var play = ui.Button("amber", "$BTN_PLAY", size: 38).Named("play").Sized(190, 74).Centered(0, 156);
        var locked = ui.Picture("parts/disc").Sized(56, 56).Add(ui.Icon("lock", 42).Centered()).Centered(0, 128);
        locked.Image.Color = Ui.Ink;
        var vault = ui.Picture("vaults/campaign-closed").Sized(110, 99).Centered(84, 20);
        var (attack, defense) = (ui.Icon("attack", 44).At(62, 54), ui.Icon("protection", 44).At(62, 54));
        var daily = Bubble(Pieces.SmallReward(ui).Centered(), attack, defense).Centered(110, -90);
        var first = FirstReward(ui).Centered(0, -170);
        var level = Ui.New("level").Add(starsRoot, locked, vault, daily, first, play).With(
            new FluidImage { Color = Color.Clear, HidesWorld = false },
            new CampaignMapLevelOverlay
            {
                play = play.Button,
                stars = stars.Part<CampaignStars>(),
                starsRoot = starsRoot,
                lockedOverlay = locked,
                dailyRewardRoot = daily,
                dailyReward = daily.Part<DisplayReward>(),
                attackSign = attack,
                defenseSign = defense,
                firstReward = first.Part<CampaignRewardTooltip>(),
                vaultImage = vault.Image,
            });
        level.RectTransform.SizeDelta = default;
        return level;
    }

    /// <summary>As wide as what the first victory brings.</summary>
    static SceneObject FirstReward(Ui ui)
    {
        var bubble = Bubble().Named("first-reward");
        return bubble.With(
            new HorizontalLayoutGroup { Padding = new(10, 4, 10, 4), Alignment = TextAlignment.Center },
            new ContentFitter { FitsWidth = true, FitsHeight = false },
            new CampaignRewardTooltip
            {
                rewardRoot = bubble,
                tooltipRewardPool = new(Templates.Make("reward", () => Pieces.SmallReward(ui)).Part<DisplayReward>()),
            });
    }

    /// <summary>What a house tells: a light bubble over it, 92 high.</summary>
    static SceneObject Bubble(params ReadOnlySpan<SceneObject> children)
    {
        var tip = Box(Ui.Cream, 5).Sized(26, 26).Centered(0, 42);
        tip.Transform.LocalEulerAngles = new(0, 0, 45);
        return Ui.New("bubble").Sized(92, 92).Add(Box(Ui.Ink, 26).Filling(-4, -4, -4, -4), tip, Box(Ui.Cream, 22)).Add(children);

        static SceneObject Box(Color color, float radius) => Ui.New("box").Filling().With(
            new RoundedBox { Color = color, Radius = radius, CatchesTouches = false }, new LayoutElement { IgnoresLayout = true });
    }

    static SceneObject Stars(Ui ui, float size)
    {
        var row = Ui.New("stars").Sized(size * 3 + 4, size);
        var full = new SceneObject[3];
        for (var i = 0; i < 3; i++)
            row.Add(ui.Icon("star-empty", size).At(i * (size + 2), 0), full[i] = ui.Icon("star-full", size).At(i * (size + 2), 0));
        return row.With(new CampaignStars { starObjects = full });
    }

    [Template] public static SceneObject CampaignLevelInfoDialog(Ui ui)
    {
        const float width = 880, height = 660;
        var title = ui.Title("");
        var face = ui.Face("parts/bust-yewl", 132).At(62, 124);
        var stars = Stars(ui, 100).At(244, 142);
        var attack = Kind(ui, "attack", "$CAMPAIGN_BTN_START_ATTACK");
        var defend = Kind(ui, "protection", "$CAMPAIGN_BTN_START_DEFENSE");
        var info = ui.Word("", 30, TextAlignment.Left).At(48, 288, 780, 44);
        var certain = ui.Inset(508, 182);
        certain.RectTransform.Pivot = new(0, 0.5f);
        certain.At(36, 338).With(
            new HorizontalLayoutGroup { Padding = new(12, 8, 12, 8), Spacing = 12, Alignment = TextAlignment.Left },
            new ContentFitter { FitsWidth = true, FitsHeight = false });
        certain.Transform.Children[0].SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        var chance = ui.Row(12).At(560, 338, 300, 182);
        var cancel = ui.Button("blue", "$BTN_CANCEL").Named("cancel").At(48, height - 114, 376, 90);
        var go = ui.Button("amber", " ", "raid", 38, 62).Named("begin").At(width - 424, height - 114, 376, 90);
        return Dialogs.Modal(
            ui,
            ui.Window(width, height, title, face, stars, attack, defend, info, certain, chance, cancel, go),
            new CampaignLevelInfoDialog
            {
                titleText = title.Text,
                infoText = info.Text,
                stars = stars.Part<CampaignStars>(),
                characterImage = face.Find("picture")!.Image,
                cancelButton = cancel.Button,
                continueButton = go.Button,
                guaranteedGroup = certain,
                chanceGroup = chance,
                attackIcons = attack,
                defenseIcons = defend,
                rewardTemplate = Templates.Make("reward", () => Pieces.Reward(ui).With(new LayoutElement { Minimum = new(148, 146) })),
            });
    }

    static SceneObject Kind(Ui ui, string icon, string word) =>
        ui.Tray(
                230, 68,
                ui.Icon(icon, 52).At(12, 8),
                ui.Word(word, 30, TextAlignment.Left).At(74, 12, 146, 44))
            .At(602, 156);
}
