/*
 * Builds the guild button of the home screen, the guild screen, and the windows for finding or
 * founding a guild and for looking at one. GuildScreen gathers its tabs from GuildWall.MyGuild,
 * Members and Search and adds Entry for a player without a guild. GuildModalWindow uses Search
 * again, and GuildInfoModalWindow uses Member for its list. Banner, Count, Fact, Hall and
 * HallBelow supply pieces that several screens share. The methods keep no state: they make
 * objects, mostly with empty texts, and pass references to components that fill them in. Whoever
 * moves or removes a piece must also look at where its component is set up.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The screens of the player's guild and of all others, and the search for one.</summary>
static class Guilds
{
    /// <summary>
    /// Heights of a row in the member list and in the search results. Each is used for the row's
    /// size, its backgrounds and its layout element, which have to agree.
    /// </summary>
    const float MemberHigh = 86, GuildHigh = 122;

    /// <summary>The button on the home screen that leads to guilds, with the number of invitations.</summary>
    public static SceneObject Way(Ui ui)
    {
        var tile = ui.Tile("guild", "$BTN_GUILD").Named("guild");
        // The number of invitations, the chat icon and the unlock level share one corner of the
        // tile and would cover each other. The first two start hidden; the widget gets all three.
        var badge = ui.Badge("").Touchable().At(108, -16).With(Missions.Beating());
        var chat = ui.Icon("chat", 60).At(94, -22).Named("messages");
        var opens = ui.Badge("", "blue").Touchable().At(108, -16);
        return tile.Add(badge.Hidden(), chat.Hidden(), opens).With(new GuildHUDWidget
        {
            unlockLevel = opens.With(new EventTimerView { timerText = opens.Text }).Part<EventTimerView>(),
            messages = chat,
            button = tile.Button,
            invitations = badge,
            invitationCount = badge.Text,
        });
    }

    [Template]
    public static SceneObject GuildScreen(Ui ui)
    {
        var close = ui.Close();
        // One group joins the three tabs, so that choosing one releases the others. It has to be
        // attached to the page below, as the tabs only refer to it.
        var group = new ToggleGroup();
        // The row shows the tabs in the order in which they are entered here. The first is the
        // chosen one, and its page is the only one of the three that is not built hidden. To open
        // on another tab, change both.
        var tabs = new Dictionary<GuildTab, SceneObject>
        {
            [GuildTab.MyGuild] = ui.Tab("guild", "$TEXT_GUILD_MINE", group, chosen: true).Named("tab-guild"),
            [GuildTab.MemberList] = ui.Tab("hero", "$TEXT_GUILD_MEMBERS", group).Named("tab-members"),
            [GuildTab.Search] = ui.Tab("spyglass", "$TEXT_GUILD_SEARCH", group).Named("tab-search"),
        };
        var row = ui.Row(18, [.. tabs.Values]).At(Hang.TL, 76, 146, 900, 74);
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        var mine = GuildWall.MyGuild(ui);
        // Members hands its sorting button and count out separately, because they stand level with
        // the tabs, at 146, while the list itself starts at 258. They are thus not children of the
        // list's page and are not hidden along with it.
        var members = Members(ui, out var sorting);
        var tools = sorting;
        var search = Search(ui);
        var main = ui.Group(
            row, tools, ui.Well(), mine.Filling(84, 266, 76, 72), members.Filling(76, 258, 76, 62), search.Filling(76, 262, 76, 62));
        // Entry creates the GuildScreen component but knows only the parts for players without a
        // guild. It leaves six fields null, and the lines below fill exactly those. A new field
        // that Entry cannot set must be added here as well.
        var none = Entry(ui, out var screen);
        screen.mainGuildScreen = main;
        screen.exitButton = close.Button;
        screen.tabButtons = tabs.ToDictionary(tab => tab.Key, tab => tab.Value.Part<FluidToggle>());
        screen.myGuild = mine.Part<GuildMyGuildContentScreen>();
        screen.members = members.Part<GuildMemberListContentScreen>();
        screen.search = search.Part<GuildSearchContentScreen>();
        return Pieces.LargeWindow(
            ui,
            ui.Page(ui.Icon("guild"), "$GUILD_ENTERGUILD", close, main, none).With(group),
            screen);
    }

    [Template]
    public static SceneObject GuildModalWindow(Ui ui)
    {
        var close = ui.Close();
        // Ends at 460 + 1260 = 1720, which leaves 200 units on the right for the close button.
        var purse = Pieces.Purse(ui).At(Hang.TR, 460, 50, 1260, 56).Hidden();
        // Search and create fill the same area, so only one of them may be visible at a time.
        // Search comes hidden from its method.
        var search = Search(ui).Filling(76, 162, 76, 62);
        var create = GuildPapers.Papers(ui).Filling(76, 162, 76, 62);
        var page = ui.Page(
            ui.Icon("guild"),
            "$GUILD_SEARCH",
            close,
            purse,
            ui.Well(146),
            search,
            create);
        // The title is looked up in the finished page, so this must come after ui.Page. The
        // component needs it to change the heading.
        return Pieces.LargeWindow(ui, page, new GuildModalWindow
        {
            create = create.Part<GuildCreateContentScreen>(),
            search = search.Part<GuildSearchContentScreen>(),
            title = page.Find("title")!.Text,
            exitButton = close.Button,
            purse = purse.Part<TopLevelCurrencyWidget>(),
        });
    }

    [Template]
    public static SceneObject GuildInfoModalWindow(Ui ui)
    {
        var close = ui.Close();
        var (card, name, hash, banner, words) = GuildCard(ui, 560);
        // ToArray matters here: without it each pass over the facts would build new lines, and the
        // values given to the window would not be those on the card. The order counts too, since
        // the window takes region, way in and medals by index.
        var facts = new[] { "$TEXT_GUILD_REGION", "$TEXT_GUILD_WAY_IN", "$TEXT_GUILD_MEDALS_NEEDED" }
            .Select(about => Fact(ui, about)).ToArray();
        var members = Count(ui, "hero");
        var medals = Count(ui, "medals");
        card.Add(members.At(190, 128), medals.At(352, 128));
        // The lines start at 350, 418 and 486, with 10 between them, and end at 544. The hall
        // below starts at 838 - 276 = 562, where 838 is the height of the content, 1080 - 170 -
        // 72.
        for (var i = 0; i < facts.Length; i++) card.Add(facts[i].Line.At(24, 350 + i * 68, 512, 58));
        card.Add(HallBelow(ui, 276, 5, "#1E2A4E", 0.52f));
        var action = ui.Button("amber", "$BTN_JOIN_GUILD", "guild", 38, 66).Named("join").At(Hang.BR, 1920 - 512, 1080 - 98, 512, 98);
        // Starts 20 to the right of the card, which is 560 wide, and runs to the bottom, also
        // behind the action button in the corner. The window gets the list's RectTransform as well
        // and can change its edges.
        var list = ui.LongList(spacing: 10).Filling(580, 0, 0, 0);
        // GuildCard makes a panel of a fixed height of 740. These four lines stretch it over the
        // full height of the content instead and keep its width of 560, the same number as passed
        // to GuildCard.
        card.RectTransform.AnchorMin = Vector(0, 0);
        card.RectTransform.AnchorMax = Vector(0, 1);
        card.RectTransform.OffsetMin = Vector(0, 0);
        card.RectTransform.OffsetMax = Vector(560, 0);
        var content = ui.Group(card, list, action).Filling(84, 170, 76, 72);
        return Pieces.LargeWindow(
            ui,
            ui.Page(
                ui.Icon("guild"),
                "$BTN_GUILD",
                close,
                ui.Well(146),
                content),
            new GuildInfoModalWindow
            {
                container = content,
                guildName = name.Text,
                description = words.Text,
                hashText = hash.Text,
                medals = medals.Text,
                members = members.Text,
                region = facts[0].Value.Text,
                inviteType = facts[1].Value.Text,
                medalRequirement = facts[2].Value.Text,
                bannerItem = banner.Part<GuildBannerItem>(),
                exitButton = close.Button,
                multiActionButton = action.Button,
                descriptionButton = words.Button,
                list = list.RectTransform,
                rows = new(list, Templates.Make("member", () => Member(ui, withDeeds: false)).Part<GuildMemberListItem>()),
            });

        static System.Numerics.Vector2 Vector(float x, float y) => new(x, y);
    }

    /// <summary>A panel with a guild's banner, name and description. The caller adds what differs from screen to screen.</summary>
    public static (SceneObject Card, SceneObject Name, SceneObject Hash, SceneObject Banner, SceneObject Words) GuildCard(
        Ui ui, float width)
    {
        var banner = Banner(ui, 150).At(22, 22);
        // Name and hash start at 190, beside the banner, which ends at 22 + 150 = 172. On a card
        // 560 wide they get 284 and leave 86 free on the right.
        var name = ui.Word("", 34, TextAlignment.Left).At(190, 28, width - 276, 46);
        var hash = ui.Sentence("", 25, TextAlignment.Left).At(190, 76, width - 276, 36);
        hash.Text.Color = Ui.Quiet;
        hash.Text.Wraps = false;
        var words = ui.Sentence("", 26, TextAlignment.UpperLeft).Named("about").At(28, 218, width - 56, 112);
        // The text must catch touches, or the button attached to it would get none.
        words.With(new FluidButton()).Text.CatchesTouches = true;
        return (ui.Panel(width, 740, children: [banner, name, hash, words]), name, hash, banner, words);
    }

    /// <summary>The hall in which guilds meet. Where there is little room, one sees this part of it.</summary>
    public static SceneObject Hall(Ui ui, float part = 1)
    {
        // The picture is a child of a masked view, which cuts off what goes beyond the size that
        // the caller gives the view.
        var picture = ui.Landscape("scenes/guild-hall", new(part, 0.3f));
        return Ui.New("view").With(new Mask()).Add(picture);
    }

    /// <summary>The hall at the lower edge of its parent, out of whose colour it rises.</summary>
    static SceneObject HallBelow(Ui ui, float high, float margin, Color above, float part = 1)
    {
        // The colour above covers the top 42 percent of the height and fades downwards, for
        // example 116 of 276, so that the picture has no hard upper edge.
        var hall = Hall(ui, part).Filling().Add(Ui.Nightfall(above, Hang.T).At(0, 0, 0, high * 0.42f).AlongTop(0));
        // Filling has set both anchors to the corners of the parent. With the upper one moved to
        // the bottom edge, the offsets count from there: high 276 and margin 5 give a strip 271
        // high. A negative margin lets the hall reach beyond its parent.
        var rect = hall.RectTransform;
        (rect.AnchorMax, rect.OffsetMin, rect.OffsetMax) = (new(1, 0), new(margin, margin), new(-margin, high));
        return hall;
    }

    /// <summary>
    /// The object returned has one amount in it, and callers reach that through its Text. A second
    /// text in here could lead them to the wrong one.
    /// </summary>
    public static SceneObject Count(Ui ui, string icon)
    {
        var amount = ui.Amount("", 28, TextAlignment.Left).At(50, 4, 110, 38);
        return Ui.New("count-" + icon).Sized(160, 46).Add(ui.Icon(icon, 44).At(0, 1), amount);
    }

    /// <summary>A guild's banner, as wide as asked and 1.2 times as high.</summary>
    public static SceneObject Banner(Ui ui, float width)
    {
        // The order is both the order of drawing, from back to front, and the meaning of the
        // indexes below. The array also makes sure that each picture is built once.
        SceneObject[] layers = [.. new[] { "cloth", "background-halves", "emblem-lantern", "frame-shield" }
            .Select(name => ui.Picture("banners/" + name).Filling())];
        // The first three layers are cut to the shape of the shield. The frame stays outside the
        // mask, so its edge is drawn whole and covers the cut.
        var cut = ui.Group(layers[..3]).With(new Mask { Shape = Sprites.Find("banners/frame-shield-mask") });
        // A width of 164 gives a height of 196.8. The component gets every layer and the mask, so
        // that it can dress the banner for any guild.
        return Ui.New("banner").Sized(width, width * 1.2f).Add(cut, layers[3]).With(new GuildBannerItem
        {
            bgSecondaryImage = layers[0].Image,
            bgPrimaryImage = layers[1].Image,
            iconImage = layers[2].Image,
            frameImage = layers[3].Image,
            frameMask = cut.Part<Mask>(),
        });
    }

    /// <summary>A line with a label on the left and its value on the right.</summary>
    public static (SceneObject Line, SceneObject Value) Fact(Ui ui, string about)
    {
        // Label and value fill the same area and are kept apart only by their alignment, so a long
        // label and a long value can meet in the middle.
        var name = ui.Sentence(about, 26, TextAlignment.Left).Filling(18, 0, 18, 0);
        var value = ui.Word("", 27, TextAlignment.Right).Filling(18, 0, 18, 0);
        name.Text.Color = Ui.Quiet;
        name.Text.Wraps = false;
        return (ui.Inset(500, 58, name, value), value);
    }

    /// <summary>What a player without a guild sees: he can search for one or create one.</summary>
    static SceneObject Entry(Ui ui, out GuildScreen screen)
    {
        // Both buttons have the same position, but each goes on a panel of its own, so they stand
        // level side by side.
        var find = ui.Button("amber", "$GUILD_JOIN", "spyglass", 42, 76).Named("find-guild").At(60, 560, 640, 112);
        var found = ui.Button("blue", "$GUILD_CREATE", "plus", 42, 56).Named("found-guild").At(60, 560, 640, 112);
        // The demand and the cost take the same place on the right panel, so only one should be
        // seen at a time. The screen gets both, as goldRequirement and creationRequirementMet.
        var need = ui.Sentence("", 28).At(40, 486, 680, 60);
        need.Text.Color = "#FF8A7A";
        // The price is written once, while the screen is built, with separators for thousands and
        // no decimals.
        var cost = ui.Row(
                10,
                ui.Icon("gold", 52),
                ui.Amount($"{ZarnCore.Tuning.Game.GuildCreateCost:N0}", 34))
            .At(40, 486, 680, 60);
        // With no guild to show, this banner gets two fixed colours. They are set on its images
        // directly, so nothing else has to fill it in.
        var banner = Banner(ui, 210).At(275, 56);
        banner.Part<GuildBannerItem>().bgPrimaryImage.Color = "#C8503F";
        banner.Part<GuildBannerItem>().bgSecondaryImage.Color = "#8F2F2A";
        var left = Choice("$GUILD_ENTRY_FIND", Hall(ui, 0.52f).At(5, 5, 750, 320), find);
        var right = Choice("$GUILD_ENTRY_FOUND", banner, need, cost, found);
        // The fields set to null are those that GuildScreen knows and fills in afterwards. The
        // object must exist before the last line of this method, which sets noGuildScreen on it.
        screen = new()
        {
            mainGuildScreen = null!,
            exitButton = null!,
            tabButtons = null!,
            myGuild = null!,
            members = null!,
            search = null!,
            noGuildScreen = null!,
            goldRequirement = need.Text,
            creationRequirementMet = cost,
            joinGuildButton = find.Button,
            createGuildButton = found.Button,
        };
        // Two panels of 760 and the gap of 60 make 1580, which fits the 1720 between the margins
        // on a page 1920 wide. Shrinking is there for narrower ones.
        var row = ui.Group(ui.Row(60, left, right).Sized(1580, 730).Centered().With(new Shrinking { Taken = 0, Sharers = 1 }))
            .Filling(100, 146, 100, 48);
        // Stores the group in the component and returns it in one step. It starts hidden, while
        // the main part of the screen starts visible.
        return screen.noGuildScreen = ui.Group(ui.Well(146), row).Hidden();

        SceneObject Choice(string words, params ReadOnlySpan<SceneObject> pieces) =>
            ui.Panel(760, 730, children: [ui.Sentence(words, 32).At(60, 350, 640, 130), .. pieces]);
    }

    static SceneObject Members(Ui ui, out SceneObject tools)
    {
        var sorting = ui.Button("night", " ", "sort", 28, 46).Named("sorting").At(Hang.TR, 1500, 146, 344, 74);
        // Ends at 1330 + 150 = 1480, which is 20 before the sorting button.
        var count = ui.Amount("", 30, TextAlignment.Right).At(Hang.TR, 1330, 160, 150, 46);
        count.Text.Color = Ui.Quiet;
        // Starts hidden like the list, and goes to the list's component too, so that it can appear
        // and disappear with the tab.
        tools = ui.Group(sorting, count).Hidden();
        var list = ui.LongList(spacing: 10).Filling();
        // small guilds see their hall below the list
        var hall = HallBelow(ui, 258, -13, "#141D3A");
        // HallBelow has used the margin of -13 on all lower sides. This draws the bottom in to 11
        // beyond the page and leaves the left as it was.
        hall.RectTransform.OffsetMin = new(-13, -11);
        return ui.Group(hall.Hidden(), list).Hidden().With(new GuildMemberListContentScreen
        {
            hall = hall,
            sortingButton = sorting.Button,
            memberCount = count.Text,
            tools = tools,
            rows = new(list, Templates.Make("member", () => Member(ui, withDeeds: true)).Part<GuildMemberListItem>()),
        });
    }

    /// <summary>
    /// Makes a row for both lists. With deeds it suits the wide list of the own guild, which also
    /// shows raids, defences, gifts and who is online; without them it suits the narrower list
    /// beside a guild's card.
    /// </summary>
    static SceneObject Member(Ui ui, bool withDeeds)
    {
        var place = ui.Word("", 28).Sized(54, 40);
        place.Text.Color = Ui.Quiet;
        var face = ui.Face("avatars/fox", 72);
        var level = ui.Badge("", "blue");
        var name = ui.Word("", 30, TextAlignment.Left);
        var title = ui.Sentence("", 26, TextAlignment.Left);
        var league = ui.Icon("league-rope", 50);
        title.Text.Wraps = false;
        // The name alone is flexible, so it takes the space left over and gives way first, down to
        // 160.
        name.Add(new LayoutElement { Minimum = new(160, 40), Preferred = new(withDeeds ? 320 : 300, 40), Flexible = new(1, 0) });
        title.Add(new LayoutElement { Preferred = new(150, 40) });
        var medals = Deed("medals");
        var raids = Deed("raid");
        var defences = Deed("protection");
        var gifts = Deed("vault");
        // A dark disc of 22 with a green one of 16 on it, 3 in from each side; each radius is half
        // the width, which makes them round. It sits at the lower right of the face, which is 72
        // wide.
        var here = Ui.New("here").At(52, 50, 22, 22).With(new RoundedBox { Color = Ui.Ink, Radius = 11, CatchesTouches = false })
            .Add(Ui.New("dot").Filling(3, 3, 3, 3).With(new RoundedBox { Color = "#7BD65A", Radius = 8, CatchesTouches = false }));
        var profile = ui.Square("info", size: 62).Named("look");
        var plain = ui.Entry(100, MemberHigh).Filling();
        // Added after the plain background and just as large, so it covers that one wherever it is
        // shown. The item therefore needs to know only this one.
        var own = ui.Entry(100, MemberHigh, EntryLook.Own).Filling();
        // With deeds the preferred widths are 1260 and nine gaps of 16, in all 1404 of the 1736
        // inside a row of 1768. Without them they are 838 and six gaps, in all 934.
        SceneObject[] columns = withDeeds
            ? [place, face, name, title, league, medals, raids, defences, gifts, profile]
            : [place, face, name, title, league, medals, profile];
        var item = new GuildMemberListItem
        {
            rank = place.Text,
            playerName = name.Text,
            title = title.Text,
            level = level.Text,
            medals = medals.Text,
            avatar = face.Find("picture")!.Image,
            leagueBadge = league.Image,
            profileButton = profile.Button,
            row = new(),
            own = own,
        };
        // Without deeds these four fields stay unset, so the item must not count on them.
        if (withDeeds)
        {
            item.attackWins = raids.Text;
            item.defenseWins = defences.Text;
            item.donationValue = gifts.Text;
            item.online = here;
        }
        var row = ui.Row(16, columns).Filling(14, 0, 18, 0);
        face.Add(level.At(-14, 38));
        if (withDeeds) face.Add(here);
        // The clear image shows nothing but gives the whole row a surface to touch. The item only
        // refers to its row part, so that has to be attached here as well.
        return Ui.New("member").Sized(1768, MemberHigh).Add(plain, own, row)
            .With(
                new FluidImage { Color = Color.Clear },
                item.row,
                new LayoutElement { Preferred = new(-1, MemberHigh) },
                new Sparing { Pieces = withDeeds ? [(league, 1400)] : [(title, 840), (league, 840)] },
                item);

        // Narrower with deeds, where four of these columns stand in one row instead of one.
        SceneObject Deed(string icon) => Count(ui, icon).With(new LayoutElement { Preferred = new(withDeeds ? 138 : 150, 46) });
    }

    /// <summary>
    /// Used by the guild screen and by the search window, each with its own copy. The page, the
    /// message for no results and the filters all start hidden; the caller gives the page its
    /// margins.
    /// </summary>
    static SceneObject Search(Ui ui)
    {
        const float line = 76;
        var query = ui.Input("$GUILD_SEARCH_HINT").Named("query");
        var options = ui.Square("settings", size: line - 6).Named("options");
        var go = ui.Button("amber", "$TEXT_GUILD_SEARCH", "spyglass", 30, 52).Named("search");
        // The 390 on the right hold the two buttons: options starts 374 from the edge, is 70 wide
        // and leaves 18 before the search button of 286.
        query.Filling(0, 0, 390, 0);
        // Turns the stretched input into a strip along the top: with both anchors on the upper
        // edge, the lower side lies 76 below it. This has to follow Filling, which sets the same
        // values.
        query.RectTransform.AnchorMin = new(0, 1);
        query.RectTransform.OffsetMin = new(0, -line);
        var list = ui.LongList(spacing: 12).Filling(0, line + 14, 0, 0);
        var nothing = ui.Sentence("$GUILD_SEARCH_NOTHING", 32).Centered();

        var region = ui.Choice(340);
        var medals = ui.Choice(340);
        var method = ui.Button("night", " ", size: 30).Named("join-method").Sized(340, 76);
        var most = ZarnCore.Tuning.Game.GuildMaxMembers;
        // The slider runs from 1 to the largest size of a guild, and both ends start at these
        // limits, so at first no size is left out.
        var range = ui.RangeSlider(1, most, 1, most, 360);
        var panel = ui.Panel(1500, 190, children:
        [
            Under("$TEXT_GUILD_REGION", region, 24),
            Under("$TEXT_GUILD_MEDALS_NEEDED", medals, 392),
            Under("$TEXT_GUILD_WAY_IN", method, 760),
            Under("$TEXT_GUILD_MEMBERS", range, 1116, 20),
        ]).Named("filters").With(new Shrinking { Taken = 0, Sharers = 1 });
        // With the pivot in the upper right corner, a panel that shrinks stays under the options
        // button. It must be set before At places the panel.
        panel.RectTransform.Pivot = new(1, 1);
        // The filters come last, because they open over the list, which starts at 90, just below
        // their upper edge at 86.
        return ui.Group(
                list,
                nothing.Hidden(),
                query,
                options.At(Hang.TR, 1920 - 374, 0),
                go.At(Hang.TR, 1920 - 286, 0, 286, line),
                panel.At(Hang.TR, 420, line + 10, 1500, 190).Hidden()).Hidden()
            .With(new GuildSearchContentScreen
            {
                maxGuildMemberSearch = 30,
                queryInputField = query.Part<FluidInputField>(),
                advancedButton = options.Button,
                searchButton = go.Button,
                inviteOptionButton = method.Button,
                advancedOptions = panel,
                nothingFound = nothing,
                regionPopup = region.Part<FluidPopupList>(),
                medalsPopup = medals.Part<FluidPopupList>(),
                memberRangeSlider = range.Part<FluidTwoPointSlider>(),
                rows = new(list, Templates.Make("guild", () => Found(ui)).Part<GuildSearchItem>()),
            });

        // Puts a label over a control in a column of 350. The control starts at 46, and down
        // lowers it alone: the slider, with 20, starts at 66.
        SceneObject Under(string about, SceneObject control, float x, float down = 0) =>
            ui.Group(ui.Sentence(about, 24, TextAlignment.Left).At(4, 0, 340, 36), control.At(0, 46 + down)).At(x, 30, 350, 140);
    }

    static SceneObject Found(Ui ui)
    {
        var banner = Banner(ui, 84);
        var name = ui.Word("", 32, TextAlignment.Left).Filling(0, 14, 0, 64);
        var words = ui.Sentence("", 24, TextAlignment.Left).Filling(0, 60, 0, 10);
        // In the same place as the description, so a row should show only one of them: the guild's
        // words, or the text of an invitation.
        var invitation = ui.Sentence("", 26, TextAlignment.Left).Filling(0, 60, 0, 10);
        words.Text.Color = Ui.Quiet;
        words.Text.SmallestSize = 20;
        invitation.Text.Color = "#FFB454";
        // The only flexible column. When the answers are hidden, the 274 they took and a gap of 24
        // fall to these texts.
        var texts = ui.Group(name, words, invitation).With(new LayoutElement
        {
            Minimum = new(240, GuildHigh),
            Preferred = new(560, GuildHigh),
            Flexible = new(1, 0),
        });
        var members = Count(ui, "hero");
        var medals = Count(ui, "medals");
        var way = ui.Sentence("", 26).With(new LayoutElement { Preferred = new(190, 40) });
        // Count gives its object a size but no layout element. This one lets the two numbers
        // shrink from 160 to 140 when the row is tight.
        foreach (var count in (SceneObject[])[members, medals])
            count.Add(new LayoutElement { Minimum = new(140, 46), Preferred = new(160, 46) });
        var yes = ui.Button("amber", "$BTN_JOIN_GUILD", size: 28).Named("accept").Sized(190, 76);
        var no = ui.Square("close").Named("decline");
        // 274 is the accept button's 190, the gap of 12 and 72 for declining. The minimum is the
        // same, so the answers are never squeezed.
        var answers = ui.Row(12, no, yes).Named("answers").With(new LayoutElement { Minimum = new(274, 80), Preferred = new(274, 80) });
        var look = ui.Square("info", "blue", 70).Named("look").With(new LayoutElement { Minimum = new(70, 76), Preferred = new(70, 76) });
        var plain = ui.Entry(100, GuildHigh).Filling();
        // Lies over the plain background and marks a guild that has sent an invitation. The item
        // gets it together with the answers.
        var inviting = ui.Entry(100, GuildHigh, EntryLook.Ready).Filling();
        // One button for the whole row, beside the small ones in it. It is kept in a variable
        // because it is both attached to the row and passed to the item.
        var whole = new FluidButton();
        // The preferred widths add up to 1498, with six gaps of 24 to 1642. A row of 1768 has 1728
        // inside its margins, so 86 are left for the texts.
        var row = ui.Row(24, banner, texts, members, medals, way, answers, look).Filling(20, 0, 20, 0);
        return Ui.New("guild").Sized(1768, GuildHigh).Add(plain, inviting, row)
            .With(new FluidImage { Color = Color.Clear }, whole, new LayoutElement { Preferred = new(-1, GuildHigh) }, new GuildSearchItem
            {
                guildName = name.Text,
                description = words.Text,
                members = members.Text,
                medals = medals.Text,
                joinMethod = way.Text,
                invitationText = invitation.Text,
                bannerItem = banner.Part<GuildBannerItem>(),
                invitationContainer = answers,
                known = row,
                inviting = inviting,
                acceptInvitationButton = yes.Button,
                declineInvitationButton = no.Button,
                infoButton = look.Button,
                row = whole,
            });
    }
}
