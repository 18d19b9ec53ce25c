/*
 * Builds the hub where a raid is chosen, the map of a chapter and the dialog about one level.
 * BattleHUBScreen puts the Neighbour card and a pool of Chapter cards in one scrolling row, with
 * the party and its boosts below. Both kinds of card come from Card, View and FromBelow, and their
 * pieces are placed as on a card 590 high, then tied to its lower edge. CampaignMapScreen pools a
 * Level for each house and a Pip for each step, and hides changes behind Clouds. Progress, Vault
 * and Stars are shared between these screens, and many pieces are found again by name.
 */
using System.Numerics;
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
    /// <summary>
    /// Cards are drawn for this height, and FromBelow turns distances from the top into distances
    /// from the bottom with it. The scrolling area and the place of the buttons are derived from it
    /// too.
    /// </summary>
    const float CardHigh = 590, PartyHigh = 262;

    /// <summary>What stands out of a card that can be scrolled.</summary>
    const float Around = 24;

    /// <summary>
    /// Where a raid can go, side by side: to another hold, or along the road. Below stands who goes, and what is taken along.
    /// </summary>
    [Template]
    public static SceneObject BattleHUBScreen(Ui ui)
    {
        // The cards are 14 apart, and the spells start after three heroes and a further 28: 372 +
        // 420 + 28 = 820. The party's width drops the gap after the last card: 820 + 420 - 14 =
        // 1226.
        const float cardWide = 126, cardStep = 140, firstHero = 372, firstSpell = firstHero + 3 * cardStep + 28;
        var close = ui.Close();
        var neighbour = Neighbour(ui);
        // The padding gives back what the scrolling area takes on each side, so the first card
        // still starts at 76. Rings that reach 11 outside a card and signs that rise 20 above it
        // then stay within the area and are not cut off.
        var row = new HorizontalLayoutGroup { Spacing = 16, Padding = Around, Alignment = TextAlignment.Left, StretchesAcross = true };
        var ways = ui.ScrollIfNeeded(row, vertical: false)
            .Filling(76 - Around, 150 - Around, 76 - Around, 1080 - 150 - CardHigh - Around);
        // Added before any chapter comes from the pool, so the neighbour is the first card in the
        // row.
        ways.Find("content")!.Add(neighbour);

        SceneObject[] heroes = [.. Enumerable.Range(0, 3).Select(i => Cards.Place(ui, cardWide).At(firstHero + i * cardStep, 42))];
        SceneObject[] spells = [.. Enumerable.Range(0, 3).Select(i => Cards.Place(ui, cardWide).At(firstSpell + i * cardStep, 42))];
        var change = ui.Button("night", "$BTN_EDIT_RAID_PARTY", "edit", 32, 48).Named("change").At(0, 109, 330, 84);
        Home.Calls(ui, change, CTACategory.BattleHubHeroesPreviewButton, 330);
        var party = Ui.New("party").Sized(firstSpell + 3 * cardStep - 14, PartyHigh)
            .Add([ui.Word("$TEXT_RAID_PARTY_TITLE", 36).At(0, 26, 330, 50), change, .. heroes, .. spells]);
        // the cards stand where the player has just pressed to open this screen: a second tap must not do anything
        var boosts = Boosts.Slots(ui);
        var pieces = ui.Row(76, boosts, party).Sized(1768, PartyHigh).ShrinkingToTheLeft(0);
        // Starts at 770 and ends at 1032, which leaves 48 to the lower edge. FromBelow with 1080
        // keeps those 48 when the window is higher.
        var below = ui.Inset(1800, PartyHigh, pieces).At(0, 770).AlongTop(60);
        // At a height of 1080 the anchors lie at 270 and 810, and the offsets of -270 widen the
        // board to the full 0 to 1080. At 1400 they lie at 350 and 1050, so the board runs from 80
        // to 1320: it gains 160 of the extra 320.
        var board = Ui.New("board").Add(ways, FromBelow(below, 1080)).Filling(0, -270, 0, -270);
        // half of a high window's room goes to the cards
        (board.RectTransform.AnchorMin, board.RectTransform.AnchorMax) = (new(0, 0.25f), new(1, 0.75f));
        // The names looked up here are given in Neighbour. Renaming a piece there makes Find
        // return nothing, and the screen cannot be built.
        return ui.Page(ui.Icon("raid"), "$CAMPAIGN_MAP_TITLE", close, board).With(new BattleHUBScreen
        {
            close = close.Button,
            editRaidParty = change.Button,
            neighbour = neighbour.Part<RaidWay>(),
            comingVaults = neighbour.Find("ahead")!.Button,
            nextVault = neighbour.Find("next-vault")!.Image,
            noRoom = neighbour.Find("no-room")!,
            ways = ways.Part<FluidScrollRect>(),
            chapters = new(Templates.Make("chapter", () => Chapter(ui)).Part<CampaignChapterSelector>()),
            heroes = [.. heroes.Select(hero => hero.Part<DisplayCard>())],
            spells = [.. spells.Select(spell => spell.Part<DisplayCard>())],
            boosts = boosts.Part<PlayBoostSlotGroup>(),
        });
    }

    /// <summary>A raid on another player, with the vault that the next victory brings.</summary>
    static SceneObject Neighbour(Ui ui)
    {
        var (view, land) = View(ui, "visit-neighbour");
        var vault = ui.Picture("vaults/wooden-closed").Named("next-vault")
            .With(new LayoutElement { Minimum = new(60, 80), Preferred = new(96, 80) });
        vault.Image.KeepsShape = true;
        var noRoom = ui.Sentence("$TEXT_VAULTS_FULL", 24, TextAlignment.Left).Named("no-room")
            .With(new LayoutElement { Minimum = new(60, 72), Preferred = new(96, 72) });
        // Vault and notice share a button 124 wide. Even at their least widths they need 60 + 8 +
        // 60 = 128, so only one of them can be shown at a time.
        var ahead = ui.Block("night", ui.Row(8, vault, noRoom)).Named("ahead").Sized(124, 84)
            .With(new LayoutElement { Minimum = new(124, 84) });
        var words = ui.Sentence("$TEXT_KINGDOMS_TO_WIN", 28);
        (words.Text.Wraps, words.Text.Color) = (false, Ui.Quiet);
        SceneObject[] prizes = [.. new[] { "gold", "crystals", "medals" }.Select(prize => ui.Icon(prize, 54))];
        var row = ui.Row(12, [words, .. prizes, ahead]).At(0, 386, 0, 84).AlongTop(16)
            .With(new Sparing { Pieces = [(words, 560), (prizes[^1], 330)] });
        // Places from the right are written as on a page 1920 wide: 1920 - 42 puts the left edge
        // 42 inside the card's right edge, whatever the card's width. The icon is 60 wide and so
        // stands out by 18.
        var pays = ui.Icon("vault", 60).At(Hang.TR, 1920 - 42, -20, 60, 60).Named("pays");
        // Open and closed fill the same part of the card, and RaidWay gets both to exchange them.
        // The sign belongs to open, so a closed way cannot show it.
        var open = ui.Group(FromBelow(row), pays.Hidden());
        var opensAt = ui.Sentence("", 28).At(0, 392, 0, 76).AlongTop(16);
        opensAt.Text.Color = Ui.Quiet;
        var closed = ui.Group(Lock(ui), FromBelow(opensAt));
        var go = ui.Button("blue", "$BTN_RAID_NEIGHBOUR", "raid", 36, 56).Named("neighbour").At(0, CardHigh - 106, 0, 84).AlongTop(20);
        // The icon is found by the name of its picture, as passed to the button above; another
        // picture needs another name here.
        go.With(new Sparing { Pieces = [(go.Find("raid")!, 280)] });
        var ring = ui.Picture("parts/ring").Filling(-11, -11, -11, -11);
        var name = ui.Word("$KINGDOM_QUERY_TITLE_MATCHMAKING", 40).At(0, 330, 0, 52).AlongTop(16);
        return Card(ui, 250, 440, view, FromBelow(name), FromBelow(go), ring, open, closed)
            .With(
                new RaidWay
                {
                    button = go.Button, picture = land, open = open, closed = closed, opensAt = opensAt.Text, ring = ring,
                },
                new CTADisplayCategory { category = CTACategory.BattleHubPvpButton, flags = -1, sign = pays });
    }

    /// <summary>A chapter of the campaign. Where there is room, its hero stands in front of the land.</summary>
    static SceneObject Chapter(Ui ui)
    {
        const float wide = 320;
        var hero = ui.Picture("parts/bust-gorrim").At(Hang.TR, 1920 - 296, 60, 280, 290);
        hero.Image.KeepsShape = true;
        // The hero is handed to View and not added later, so that the dusk is drawn over his lower
        // part and the words stay readable.
        var (view, land) = View(ui, "chapter-shelf", hero);
        var name = ui.Word("", 40).At(0, 306, 0, 98).AlongTop(14);
        name.Text.Wraps = true;
        // The count and the check mark share one tray, since a chapter walked to its end can show
        // the mark instead of the numbers.
        var levels = ui.Amount("", 26).Filling(8, 0, 8, 0);
        var walked = ui.Icon("check", 40).Centered();
        // The bar is stretched over the card, and then its ends are drawn in by 58 on the left and
        // 88 on the right, to leave room for the star and the vault. Only X is replaced, because Y
        // holds the height set just before. On a card 320 wide the bar is 174 long.
        var bar = ui.Bar("amber", 0, " ", 25).At(0, 424, 0, 36).AlongTop(0);
        (bar.RectTransform.OffsetMin, bar.RectTransform.OffsetMax) =
            (bar.RectTransform.OffsetMin with { X = 58 }, bar.RectTransform.OffsetMax with { X = -88 });
        var vault = Vault(ui).At(Hang.TR, 1920 - 86, 402, 80, 72);
        var star = ui.Icon("star-full", 50).At(12, 415);
        // The star is added after the bar and so covers its left end: it reaches to 62, while the
        // bar begins at 58.
        var progress = ui.Group(ui.Tray(110, 46, levels, walked).At(18, 18), FromBelow(bar), FromBelow(star), FromBelow(vault));
        var ends = ui.Word("", 24, TextAlignment.Left).At(26, 70, 230, 32);
        // Three separate texts, one for each requirement, so that any of them can be left out; the
        // column then closes the gap.
        var (level, league, before) = (Reason(), Reason(), Reason());
        var reasons = ui.Column(12, level, league, before).At(0, 414, 0, 160).AlongTop(12);
        reasons.Part<VerticalLayoutGroup>().StretchesAcross = true;
        var closed = ui.Group(Lock(ui), FromBelow(reasons));
        var enter = ui.Button("blue", "$BTN_ENTER_CAMPAIGN_MAP", size: 36).Named("enter").At(0, CardHigh - 106, 0, 84).AlongTop(16);
        var ring = ui.Picture("parts/ring").Filling(-11, -11, -11, -11);
        var (news, pays) = (ui.Badge("!").At(Hang.TR, 1920 - 30, -14, 44, 40), ui.Icon("gold", 60).At(Hang.TR, 1920 - 42, -20, 60, 60));
        // Both signs stand in the same corner, and the component on their group decides about
        // them. They are added last to the card and so lie over the ring.
        var sign = ui.Group(news, pays).With(new CTADisplayBattleHubButton { news = news, rewards = pays });
        // A locked card may be as narrow as 210, which is also the least width given to Card. The
        // two numbers belong together: a smaller lockedWidth would have no effect below the
        // minimum.
        return Card(ui, 210, wide, view, ends, FromBelow(name), progress, closed, FromBelow(enter), ring, sign).With(
            new Sparing { Pieces = [(hero, 400)] },
            new CampaignChapterSelector
            {
                width = wide,
                lockedWidth = 210,
                ctaDisplay = sign.Part<CTADisplayBattleHubButton>(),
                backgroundImage = land,
                foregroundImage = hero.Image,
                enterButton = enter.Button,
                progressRoot = progress,
                levels = levels,
                walkedToTheEnd = walked,
                lockedOverlay = closed,
                ring = ring,
                endsIn = ends.Text,
                levelRequirement = level.Text,
                leagueRequirement = league.Text,
                campaignRequirement = before.Text,
                chapterProgress = progress.Add(Progress(name, levels, bar, vault)),
            });

        SceneObject Reason()
        {
            var reason = ui.Sentence("", 28);
            reason.Text.Color = Ui.Quiet;
            return reason;
        }
    }

    /// <summary>The cards share the width of the page.</summary>
    static SceneObject Card(Ui ui, float least, float wide, params ReadOnlySpan<SceneObject> pieces) => ui.Panel(0, 0, children: pieces)
        .With(new LayoutElement { Minimum = new(least, CardHigh), Preferred = new(wide, CardHigh), Flexible = new(1, 0) });

    /// <summary>Keeps the piece's distance from the lower edge when the card is higher than it was drawn.</summary>
    static SceneObject FromBelow(SceneObject piece, float drawn = CardHigh)
    {
        // Expects a piece already placed from the top, and may be called only once for it, since
        // every call adds the height again. The X anchors are kept, so a piece that stretches
        // across still does.
        var rect = piece.RectTransform;
        (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin with { Y = 0 }, rect.AnchorMax with { Y = 0 });
        // With the anchors moved down by a card's height, the same height is added to the position
        // to keep the piece where it was. A button drawn at 484 on a card of 590 now has its top
        // 106 above the lower edge, and on a card of 700 it is still 106 above it.
        rect.AnchoredPosition += new Vector2(0, drawn);
        return piece;
    }

    /// <summary>The land itself. All that is written about it stands in the dusk below.</summary>
    static (SceneObject View, FluidImage Land) View(Ui ui, string name, params ReadOnlySpan<SceneObject> inFront)
    {
        var (view, land) = ui.View(name);
        // The dusk deepens from 190 to 400 and is even from there on, behind the title, progress
        // and buttons.
        const float falls = 190, isDark = 400;
        var night = new RoundedBox { Radius = 0, Color = "#121B38F0", CatchesTouches = false };
        // The order matters: the land, then what stands before it, then the dusk over both. The
        // view is 5 smaller than the card at each edge, which is why its pieces are counted from
        // CardHigh - 5.
        view.Filling(5, 5, 5, 5).Add(inFront).Add(
            FromBelow(Ui.Nightfall("#121B38F0").At(0, falls, 0, isDark - falls).AlongTop(0), CardHigh - 5),
            FromBelow(Ui.New("night").At(0, isDark, 0, CardHigh - isDark).AlongTop(0).With(night), CardHigh - 5));
        return (view, land);
    }

    /// <summary>
    /// Centred on the card: 900 and half of 120 make 960, the middle of a page 1920 wide.
    /// </summary>
    static SceneObject Lock(Ui ui) => ui.Icon("lock", 120).At(Hang.T, 900, 130, 120, 120);

    /// <summary>A press opens it, or tells what is in it.</summary>
    static SceneObject Vault(Ui ui) =>
        ui.Picture("vaults/campaign-closed").Named("chapter-vault").Touchable()
            .With(new FluidButton(), new Animator(new AnimatorState("Rest"), new AnimatorState("Waits", new Clip(1.6f) { Loops = true }
                .Scale("", Curve.Through((0, 1), (0.15f, 1.16f), (0.3f, 0.96f), (0.42f, 1.06f), (0.55f, 1), (1.6f, 1)))))
            {
                // One flag drives both ways, and the conditions are opposites, so exactly one
                // holds at any time. In Waits the vault bounces for 0.55 s and then rests until
                // the loop of 1.6 s begins again.
                Anytime = [new("Waits") { If = vault => vault.GetBool("Waits") }, new("Rest") { If = vault => !vault.GetBool("Waits") }],
            });

    /// <summary>A notch in the bar of stars shows how many the vault needs.</summary>
    static CampaignChapterProgress Progress(SceneObject name, SceneObject levels, SceneObject bar, SceneObject vault)
    {
        // Used by the chapter card and by the map. The component is only created here; the caller
        // has to add it to the piece that holds the progress.
        var line = Ui.New("needed").With(new RoundedBox { Radius = 2, Color = "#FFF6E566", CatchesTouches = false });
        bar.Add(line);
        // Moved to the text's place among the bar's children, so the notch lies over the fill but
        // under the numbers. This works only after the notch has been added to the bar, as an
        // index counts among siblings.
        line.Transform.SiblingIndex = bar.Part<FluidText>().Transform.SiblingIndex;
        line.RectTransform.SizeDelta = new(5, 0);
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

    [Template]
    public static SceneObject CampaignMapScreen(Ui ui)
    {
        var back = ui.Square("back", "blue").Named("back").At(Hang.TL, 24, 20);
        var close = ui.Square("close", "red").Named("close").At(Hang.TR, 1824, 20);
        var signs = ui.Group().Named("levels");
        // The pivot is the lower right corner, so when the picture gets smaller it stays on the
        // ground: 560 + 520 = 1080, the lower edge, and 1396 + 480 = 1876, 44 from the right.
        var hero = ui.Picture("parts/bust-yewl").With(new Shrinking { Taken = 1100, Sharers = 1 });
        (hero.Image.KeepsShape, hero.RectTransform.Pivot) = (true, new(1, 0));
        hero.At(Hang.BR, 1396, 560, 480, 520);
        var name = ui.Word("", 36, TextAlignment.Left).At(36, 10, 280, 50);
        var levels = ui.Amount("", 25, TextAlignment.Left).At(36, 58, 280, 32);
        var bar = ui.Bar("amber", 0, " ", 26).At(386, 32, 176, 36);
        var vault = Vault(ui).At(574, 8, 96, 86);
        var progress = ui.Panel(680, 104, children: [name, levels, ui.Icon("star-full", 52).At(326, 22), bar, vault])
            .At(Hang.T, 620, 14);
        var pips = ui.Row(8).At(Hang.B, 560, 1004, 800, 68);
        var clouds = Clouds(ui);
        // Clouds come after the hero and the signs and hide them, but before the buttons, progress
        // and pips, which can be seen and pressed even while the map is covered.
        return ui.Group([hero, signs, clouds, back, close, progress, pips]).With(new CampaignMapScreen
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
        // The names "left" and "right" are what the clips move. The side is -1 or 1 and becomes
        // the sign of the distance, so the banks go to -1700 and 1700.
        var clouds = ui.Group(Overlays.Bank(ui, -1).Named("left"), Overlays.Bank(ui, 1).Named("right")).Named("clouds");
        return clouds.With(new Animator(
            State("Covered", _ => Curve.Constant(0)),
            State("Gather", side => Motions.Out(side * away, 0, seconds)),
            State("Part", side => Curve.EaseInOut(0, 0, seconds, side * away)),
            State("Clear", side => Curve.Constant(side * away)))
        {
            // Show says where the clouds end and Immediate whether they jump there. The four pairs
            // of values each fit one state: both true is Covered, Show alone is Gather, Immediate
            // alone is Clear, and neither is Part.
            InRealTime = true,
            Anytime =
            [
                Way("Covered", show: true, immediate: true), Way("Gather", show: true, immediate: false),
                Way("Clear", show: false, immediate: true), Way("Part", show: false, immediate: false),
            ],
        });

        // Asks the given function for a curve twice, once for each side, so that every state is
        // written once and the banks mirror each other.
        static AnimatorState State(string name, Func<int, Curve> away) =>
            new(name, new Clip().Move("left", away(-1)).Move("right", away(1)));

        static Transition Way(string to, bool show, bool immediate) =>
            new(to) { If = clouds => clouds.GetBool("Show") == show && clouds.GetBool("Immediate") == immediate };
    }

    static SceneObject Pip(Ui ui)
    {
        var number = ui.Word("", 34).Filling();
        var locked = ui.Icon("lock", 42).Centered();
        // Number and lock are centred on the same spot, so a locked pip has to hide its number.
        var pip = ui.Block("night", ui.Group(number, locked)).Sized(72, 68);
        return pip.With(
            new LayoutElement { Minimum = new(72, 68) },
            new CampaignMapPip { button = pip.Button, number = number.Text, locked = locked });
    }

    /// <summary>What is shown over a level's house, and before its door.</summary>
    static SceneObject Level(Ui ui)
    {
        var stars = Stars(ui, 38).At(6, 2);
        // Three stars of 38 with two gaps of 2 take 118, which leaves about 7 at either end of the
        // tray.
        var starsRoot = ui.Tray(132, 46, stars).Centered(0, 134);
        var play = ui.Button("amber", "$BTN_PLAY", size: 38).Named("play").Sized(190, 74).Centered(0, 156);
        var locked = ui.Picture("parts/disc").Sized(56, 56).Add(ui.Icon("lock", 42).Centered()).Centered(0, 128);
        locked.Image.Color = Ui.Ink;
        var vault = ui.Picture("vaults/campaign-closed").Sized(110, 99).Centered(84, 20);
        // Both signs have the same place at the bubble's lower right corner and stand out by 14;
        // the overlay gets them apart, to show the one that fits the level.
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
        // The level has no size of its own: it is a point on the map, and its pieces are all
        // centred around that point with their offsets.
        level.RectTransform.SizeDelta = default;
        return level;
    }

    /// <summary>As wide as what the first victory brings.</summary>
    static SceneObject FirstReward(Ui ui)
    {
        // The layout and the fitter sit on the bubble itself, so it grows sideways with its
        // rewards and stays 92 high. Its own boxes ignore the layout, otherwise they would be
        // lined up as if they were rewards.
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
        // A square turned by 45 degrees makes the point of the bubble. Half its diagonal is about
        // 18, so from 42 it reaches to 60 below the middle, 14 beyond the bubble's edge at 46.
        var tip = Box(Ui.Cream, 5).Sized(26, 26).Centered(0, 42);
        tip.Transform.LocalEulerAngles = new(0, 0, 45);
        // The dark box is 4 larger on each side and shows as a rim; its radius of 26 is 22 + 4, so
        // the rim is even at the corners. The light box comes after the tip and hides its upper
        // half.
        return Ui.New("bubble").Sized(92, 92).Add(Box(Ui.Ink, 26).Filling(-4, -4, -4, -4), tip, Box(Ui.Cream, 22)).Add(children);

        static SceneObject Box(Color color, float radius) => Ui.New("box").Filling().With(
            new RoundedBox { Color = color, Radius = radius, CatchesTouches = false }, new LayoutElement { IgnoresLayout = true });
    }

    static SceneObject Stars(Ui ui, float size)
    {
        // Three stars and two gaps of 2: at a size of 84 the row is 256 wide.
        var row = Ui.New("stars").Sized(size * 3 + 4, size);
        // Collects the full stars from left to right as they are made. Each is added after its
        // empty star at the same place, so hiding it uncovers the empty one.
        var full = new SceneObject[3];
        for (var i = 0; i < 3; i++)
            row.Add(ui.Icon("star-empty", size).At(i * (size + 2), 0), full[i] = ui.Icon("star-full", size).At(i * (size + 2), 0));
        return row.With(new CampaignStars { starObjects = full });
    }

    [Template]
    public static SceneObject CampaignLevelInfoDialog(Ui ui)
    {
        const float width = 880, height = 868, shown = 380;
        var title = ui.Title("");
        var house = ui.Landscape("scenes/house-1-1");
        // The mask cuts the landscape to the frame, and its lowest 150 fade into dusk, where face
        // and stars overlap the picture.
        var view = Ui.New("house").At(5, 92, width - 10, shown).With(new Mask())
            .Add(house, Ui.Nightfall("#222F54").At(0, shown - 150, width - 10, 150));
        var face = ui.Face("parts/bust-yewl", 120).At(48, 378);
        var stars = Stars(ui, 84).At(196, 398);
        // Both kinds are built at the same place, so only one may be seen; they end at 602 + 230 =
        // 832, in line with the button below.
        var attack = Kind(ui, "attack", "$CAMPAIGN_VISIT");
        var defend = Kind(ui, "protection", "$BTN_CHALLENGE");
        var info = ui.Word("", 30, TextAlignment.Left).At(48, 506, 780, 44);
        var certain = ui.Inset(508, 182);
        // The fitter changes the width with the number of rewards. With the pivot at the left edge
        // the box grows to the right and stays at 36.
        certain.RectTransform.Pivot = new(0, 0.5f);
        certain.At(36, 554).With(
            new HorizontalLayoutGroup { Padding = new(12, 8, 12, 8), Spacing = 12, Alignment = TextAlignment.Left },
            new ContentFitter { FitsWidth = true, FitsHeight = false });
        // No children were passed to the inset, so the first one is its own. It must not take part
        // in the layout, or it would push the rewards aside and be counted in the width.
        certain.Transform.Children[0].SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        var chance = ui.Row(12).At(560, 554, 300, 182);
        // Two buttons of 376 with 48 outside and 32 between them fill the 880 of the window.
        var cancel = ui.Button("blue", "$BTN_CANCEL").Named("cancel").At(48, height - 114, 376, 90);
        var go = ui.Button("amber", " ", "raid", 38, 62).Named("begin").At(width - 424, height - 114, 376, 90);
        return Dialogs.Modal(
            ui,
            ui.Window(width, height, title, view, face, stars, attack, defend, info, certain, chance, cancel, go),
            new CampaignLevelInfoDialog
            {
                titleText = title.Text,
                infoText = info.Text,
                stars = stars.Part<CampaignStars>(),
                characterImage = face.Find("picture")!.Image,
                house = house.Image,
                cancelButton = cancel.Button,
                continueButton = go.Button,
                startSign = go.Find("raid")!.Image,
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
            .At(602, 404);
}
