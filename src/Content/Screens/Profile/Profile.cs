/*
 * Builds a player's profile and the window for editing it. Content makes the whole profile once
 * for two hosts: a page of the player's own window, wrapped by Battles.OfProfile, and a separate
 * window with its own close button. It sets a person panel beside the doings, both placed by
 * Between, and collects the changing pieces in PlayerProfileContent. League, GuildInfo,
 * GuildAdminTools and VaultPass each bring a component of their own, which Content looks up by
 * type. The editing window draws its avatars from a pool made by Choice.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>A player's profile, either as a page of the player's own window or in a window of its own.</summary>
static class Profile
{
    /// <summary>
    /// SideWide is the width of the slot at the right of the raid party, which the guild tools and
    /// the vault pass both use.
    /// </summary>
    const float Right = 1920, PartyCard = 132, SideWide = 288;

    [Template]
    public static SceneObject PlayerProfileContentScreen(Ui ui)
    {
        // Content already carries its component, and the screen only refers to it.
        var content = Content(ui);
        return Battles.OfProfile(ui, ui.Group(content).With(new WidthFitter()), new PlayerProfileContentScreen
        {
            content = content.Part<PlayerProfileContent>(),
        });
    }

    [Template]
    public static SceneObject PlayerProfileModalWindow(Ui ui)
    {
        var close = ui.Close();
        // Raises the profile by 51 without changing its height, since the lower inset grows by
        // what the upper one loses.
        var content = Content(ui).Filling(0, -51, 0, 51);
        var page = ui.Page(
            ui.Icon("hero"),
            "$SCREEN_PROFILE_SCREEN",
            close,
            ui.Well(140),
            content);
        return Pieces.LargeWindow(
            ui, page, new PlayerProfileModalWindow { content = content.Part<PlayerProfileContent>(), exitButton = close.Button });
    }

    static SceneObject Content(Ui ui)
    {
        var face = ui.Face("avatars/fox", 196).Named("avatar");
        var edit = ui.Square("edit", size: 76).Named("edit");
        var name = ui.Word("", 42);
        var tag = Quiet(ui, "", 25);
        // Quiet aligns to the left, so the tag is centred afterwards.
        tag.Text.Alignment = TextAlignment.Center;
        var league = League(ui);
        var level = ui.Word("", 34).Filling();
        var experience = ui.Bar("blue", 0, " ", 25);
        var guild = GuildInfo(ui);
        var disc = ui.Picture("parts/disc").Sized(64, 64).Add(level);
        disc.Image.Color = "#3F77CC";
        // The clear image lets the whole line, disc and bar together, be pressed as one button.
        var progress = Ui.New("level")
            .Add(disc.At(12, 4), experience.Filling(88, 16, 20, 16))
            .With(new FluidImage { Color = Color.Clear }, new FluidButton());
        var land = Pieces.Hold();
        // Pivot and anchors share one point, so the land keeps that point fixed at 42 percent of
        // the view's height when either changes size.
        land.RectTransform.Pivot = land.RectTransform.AnchorMin = land.RectTransform.AnchorMax = new(0.5f, 0.42f);
        var view = Ui.New("view").At(0, 5, 0, 330).AlongTop(5).With(new Mask())
            .Add(land, Ui.Nightfall("#1F2C50").Filling(0, 130, 0, 0));
        // The panel is given no size because Between stretches it below. The children come in
        // order of layers, so the view lies behind the face and the edit button.
        var person = ui.Panel(0, 0, children:
        [
            view,
            face.At(Hang.T, 960 - 98, 27),
            edit.At(Hang.TR, Right - 94, 17),
            name.At(0, 234, 0, 56).AlongTop(20),
            tag.At(0, 284, 0, 36).AlongTop(20),
            progress.At(0, 334, 0, 74).AlongTop(20),
            league.At(0, 424, 0, 126).AlongTop(29),
            guild.At(0, 568, 0, 126).AlongTop(29),
        ]);
        // At a width of 1920 the panel runs from 84 to 320 + 284 = 604. The doings begin at 320 +
        // 308 = 628. Both edges use the same share, so the gap stays 24 at any width.
        Between(person, (0, 84), (1 / 6f, 284)).Named("person");

        // The order counts: the first three form the upper row, the rest the lower one, and the
        // values are handed on below by index. An entry put in between would move the numbers into
        // the wrong fields.
        var stats = new (string Icon, string Text, SceneObject Value)[]
        {
            ("raid", "$TEXT_PROFILE_RAIDS_WON", Value()),
            ("protection", "$TEXT_PROFILE_RAIDS_HELD", Value()),
            ("hero", "$TEXT_PROFILE_HEROES_FELLED", Value()),
            ("cards", "$TEXT_PROFILE_CARDS", Value()),
            ("medals", "$TEXT_PROFILE_MOST_MEDALS", Value()),
            ("season", "$TEXT_PROFILE_TOUR", Value()),
        };
        // The cells share the row equally through their flexible width. At 1920 the doings are
        // 1208 wide, and three cells of 392 with two gaps of 16 fill that exactly. The array is
        // needed because the cells are read several times, and a lazy query would build new ones
        // each time.
        var cells = stats.Select(one => ui.Inset(
                    392, 92,
                    ui.Icon(one.Icon, 60).At(10, 16),
                    Quiet(ui, one.Text, 24).Filling(78, 8, 4, 46),
                    one.Value.Filling(78, 42, 4, 8))
                .With(new LayoutElement { Preferred = new(100, 92), Flexible = new(1, 0) }))
            .ToArray();
        // Label and value may shrink to 15 before they run out of their cell. The bonus is added
        // later and keeps its own limit of 16.
        foreach (var text in cells.SelectMany(cell => cell.GetAllBelow<FluidText>())) text.SmallestSize = 15;

        var bonus = Quiet(ui, "", 22).Filling(170, 8, 16, 46);
        (bonus.Text.Alignment, bonus.Text.SmallestSize) = (TextAlignment.Right, 16);
        // Belongs to the sixth cell, the tour, and sits at the right of the line that holds its
        // value.
        cells[5].Add(bonus);

        var cost = ui.Amount("", 27).At(54, 6, 60, 36);
        var pill = ui.Tray(124, 48, ui.Picture("parts/cost").Sized(44, 44).At(6, 2), cost).Named("average").At(184, 222);
        var party = ui.Scroll(vertical: false, spacing: 18).At(0, 288, 0, 204).AlongTop(0).Named("party");
        var hold = ui.Scroll(vertical: false, spacing: 20).At(0, 552, 0, 204).AlongTop(0).Named("hold");
        // Tools and pass take the same slot, and PlayerProfileContent receives both. They lie over
        // the right end of the party's strip.
        var tools = GuildAdminTools(ui).At(Hang.TR, Right - SideWide, 222, SideWide, 268);
        var pass = VaultPass(ui).At(Hang.TR, Right - SideWide, 222, SideWide, 268);
        foreach (var cards in (SceneObject[])[party, hold])
            cards.Find("content")!.Part<HorizontalLayoutGroup>().Padding = new(6, 10, 6, 18);
        // The shelves come first so that cards and titles stand in front of them.
        var doings = Between(
                ui.Group(
                    Shelf(212, 290, 20),
                    Shelf(502, 254, 16),
                    ui.Row(16, cells[..3]).At(0, 0, 0, 92).AlongTop(0),
                    ui.Row(16, cells[3..]).At(0, 108, 0, 92).AlongTop(0),
                    Plain(ui, "$TEXT_RAID_PARTY_TITLE", 32).At(2, 222, 176, 48),
                    pill,
                    party,
                    tools,
                    pass,
                    Plain(ui, "$TEXT_PROFILE_HOLD", 32).At(2, 502, 600, 48),
                    hold),
                (1 / 6f, 308),
                (1, -84))
            .Named("doings");

        // Two things are called hold here: the field takes the picture of the land, while the
        // scrolled list of that name goes to fortressDeck.
        return ui.Group(person, doings).Named("profile").With(new PlayerProfileContent
        {
            playerName = name.Text,
            playerTag = tag.Text,
            level = level.Text,
            league = league.Part<LeagueSummary>(),
            vaultPass = pass.Part<VaultPassWidget>(),
            guildInfo = guild.Part<ProfileScreenGuildInfoWidget>(),
            guildAdminTools = tools.Part<ProfileScreenGuildAdminToolsWidget>(),
            avatar = face.Find("picture")!.Image,
            hold = land.Part<HoldPicture>(),
            experienceFill = Ui.FillOf(experience),
            experience = experience.Part<FluidText>(),
            experienceBar = experience,
            raidsWon = stats[0].Value.Text,
            defenseWon = stats[1].Value.Text,
            heroesKilled = stats[2].Value.Text,
            cardCount = stats[3].Value.Text,
            highestMedals = stats[4].Value.Text,
            weeklyTour = stats[5].Value.Text,
            tourBonus = bonus.Text,
            editButton = edit.Button,
            levelInfoButton = progress.Button,
            raidPartyCost = cost.Text,
            party = party.RectTransform,
            raidParty = party.Find("content")!.Transform,
            fortressDeck = hold.Find("content")!.Transform,
            cardPool = new(Templates.Make("profile-card", () => Cards.Face(ui, PartyCard)).Part<DisplayCard>()),
        });

        // A new object for each call, as each cell needs a value of its own.
        SceneObject Value() => ui.Amount("", 31, TextAlignment.Left);

        // the cards stand in a cabinet
        static SceneObject Shelf(float top, float high, float board) => Ui.New("shelf").At(0, top, 0, high).AlongTop(-6)
            .With(new Shelving { Foot = high - board, Thick = board, CatchesTouches = false });
    }

    /// <summary>The player's guild. The whole of it is a button if there is something to do.</summary>
    static SceneObject GuildInfo(Ui ui)
    {
        // Banner and guild icon stand in nearly the same place. The widget receives both, along
        // with the texts beside them.
        var banner = Guilds.Banner(ui, 86).At(24, 10);
        var none = ui.Icon("guild", 88).At(22, 19);
        var name = Plain(ui, "", 29).Filling(136, 18, 56, 62);
        var rank = Quiet(ui, "", 26).Filling(136, 64, 56, 16);
        // The button fills the inset and comes first among its children, so banner and texts lie
        // on top of it. The arrow is 34 high, and 540 - 17 centres it at the right edge.
        var action = ui.Block("night", Ui.New("content").Add(ui.Icon("arrow", 34).At(Hang.R, Right - 50, 540 - 17)))
            .Named("guild-action").Filling();
        return ui.Inset(0, 126, action, banner, none, name, rank).With(new ProfileScreenGuildInfoWidget
        {
            nameText = name.Text,
            memberRankText = rank.Text,
            multiActionButton = action.Button,
            bannerItem = banner.Part<GuildBannerItem>(),
            joinGuildImage = none,
        });
    }

    static SceneObject GuildAdminTools(Ui ui)
    {
        var promote = ui.Button("blue", "$BTN_GUILD_PROMOTE", "upgrade", 28, 44).Named("promote").Sized(SideWide, 80);
        var demote = ui.Button("night", "$BTN_GUILD_DEMOTE", "down", 28, 40).Named("demote").Sized(SideWide, 80);
        var kick = ui.Button("red", "$BTN_GUILD_KICK", "leave", 28, 40).Named("kick").Sized(SideWide, 80);
        // Three buttons of 80 with two gaps of 14 are 268 high, exactly the slot that Content
        // gives them.
        var column = ui.Column(14, promote, demote, kick);
        // A column with fewer buttons starts at the top of the slot instead of floating in its
        // middle.
        column.Part<VerticalLayoutGroup>().Alignment = TextAlignment.Upper;
        return column.With(new ProfileScreenGuildAdminToolsWidget
        {
            promoteButton = promote.Button,
            demoteButton = demote.Button,
            kickButton = kick.Button,
        });
    }

    static SceneObject VaultPass(Ui ui)
    {
        // The time left and the button to get a pass overlap, and the widget holds both.
        var left = ui.Word("", 30).At(0, 190, SideWide, 56);
        var get = ui.Button("blue", "$BTN_GET_VAULT_PASS", size: 28).Named("get-pass").At(14, 182, SideWide - 28, 72);
        var info = ui.Square("info", size: 56).Named("pass-info").At(SideWide - 68, 12);
        return ui.Inset(
                SideWide, 268,
                ui.Picture("art/vault-pass").Sized(144, 120).At((SideWide - 144) / 2f, 10),
                ui.Word("$TEXT_SUBSCRIPTION_INFO_HEADER", 30).At(12, 130, SideWide - 24, 44),
                left, get, info)
            .With(new VaultPassWidget { timeLeft = left.Text, getButton = get.Button, infoButton = info.Button });
    }

    /// <summary>The player's league with a bar that fills towards the next one.</summary>
    static SceneObject League(Ui ui)
    {
        var badge = ui.Icon("league-rope", 88).At(22, 19);
        var name = Plain(ui, "", 29).Filling(136, 14, 12, 70);
        var bar = ui.Bar("amber", 0, " ", 24).Filling(180, 68, 76, 24);
        var next = ui.Icon("league-bronze", 52).At(Hang.TR, Right - 66, 60);
        // Lies over the same lines as the medals and the bar.
        var top = Quiet(ui, "", 22).Filling(136, 58, 12, 8);
        top.Text.Wraps = true;
        // Icon, bar and next badge are grouped so that they can be hidden together, leaving the
        // place to the text above.
        var way = ui.Group(ui.Icon("medals", 40).At(132, 65), bar, next);
        var league = ui.Inset(0, 126, badge, name, way, top).Named("league")
            .With(new FluidImage { Color = Color.Clear }, new FluidButton());
        return league.With(new LeagueSummary
        {
            leagueName = name.Text,
            medals = bar.Part<FluidText>(),
            highest = top.Text,
            badge = badge.Image,
            nextLeagueBadge = next.Image,
            medalProgress = Ui.FillOf(bar),
            way = way,
            leagueButton = league.Button,
        });
    }

    /// <summary>
    /// Places the piece at heights from 266 to 1008, between two positions across the window. Each is a share of its width plus an offset.
    /// </summary>
    static SceneObject Between(SceneObject piece, (float Share, float More) from, (float Share, float More) to)
    {
        var rect = piece.RectTransform;
        // The anchors take the shares and the offsets the rest. With from (0, 84) and to (1/6,
        // 284), a window 2400 wide gives 84 to 684.
        rect.AnchorMin = new(from.Share, 0);
        rect.AnchorMax = new(to.Share, 1);
        // The heights are fixed to the edges: 72 from the bottom and 266 from the top, so a height
        // of 1080 gives 266 to 1008.
        rect.OffsetMin = new(from.More, 72);
        rect.OffsetMax = new(to.More, -266);
        return piece;
    }

    static SceneObject Plain(Ui ui, string text, float size)
    {
        var word = ui.Word(text, size, TextAlignment.Left);
        word.Text.OutlineWidth = 0;
        return word;
    }

    /// <summary>
    /// For labels and side notes: one line, aligned left, in the subdued colour. Callers that need
    /// it otherwise change the text afterwards, as the tag and the highest league do.
    /// </summary>
    static SceneObject Quiet(Ui ui, string text, float size)
    {
        var words = ui.Sentence(text, size, TextAlignment.Left);
        words.Text.Color = Ui.Quiet;
        words.Text.Wraps = false;
        return words;
    }

    [Template]
    public static SceneObject EditPlayerProfileModalWindow(Ui ui)
    {
        // The left column is side - 40 = 430 wide and begins at 50. The avatars begin at 520 and
        // are 680 wide, so they end 40 before the window's edge.
        const float width = 1240, height = 760, side = 470;
        // Centred in the left column: 50 + (430 - 240) / 2 = 145.
        var face = ui.Face("avatars/fox", 240).At(50 + (side - 40 - 240) / 2, 150);
        var input = ui.Input("$TEXT_WRITE_HERE", 32).At(50, 440, side - 40, 80);
        var save = ui.Button("amber", "$BTN_SAVE", "check", 40, 60);
        var group = new ToggleGroup();
        var close = ui.Square("close", "red", 66).Named("cancel").At(width - 82, 13);
        // Four cells of 142 with three gaps of 18 and the padding need 670, and the grid has 680
        // less 4 on both sides, 672. A larger cell or gap would drop it to three columns.
        var grid = ui.Scroll(new GridLayoutGroup { CellSize = new(142, 142), Spacing = new(18, 18), Padding = new(24, 24, 24, 24) })
            .Filling(4, 4, 4, 4);
        var window = ui.Window(
                width,
                height,
                ui.Title("$PLAYER_PROFILE_AVATAR_TITLE"),
                face,
                input,
                save.Named("save").At(50, 590, side - 40, 110),
                ui.Inset(width - side - 90, height - 150, grid).At(side + 50, 114),
                close)
            .With(group);
        // The group sits on the window and is handed on as avatars. Choice builds its toggles
        // without a group.
        return Dialogs.Modal(ui, window, new EditPlayerProfileModalWindow
        {
            exitButton = close.Button,
            saveButton = save.Button,
            nameInputField = input.Part<FluidInputField>(),
            playerAvatarInEditWindow = face.Find("picture")!.Image,
            editAvatarScrollRect = grid.Part<FluidScrollRect>(),
            avatars = group,
            avatarItemPool = new(Templates.Make("avatar", () => Choice(ui)).Part<AvatarChoice>()),
        });
    }

    static SceneObject Choice(Ui ui)
    {
        var face = ui.Face("avatars/fox", 130).Centered();
        // Mark and ring are 142 wide and the face 130, so they show as a rim of 6 around it. The
        // mark starts hidden and the ring fully transparent.
        var mark = ui.Picture("parts/disc").Sized(142, 142).Centered().Hidden();
        mark.Image.Color = "#FFE3A0";
        // One toggle is shared by the object, its look and the choice, so the three cannot
        // disagree about its state.
        var toggle = new FluidToggle { Mark = mark };
        var ring = ui.Picture("parts/disc").Sized(142, 142).Centered().With(new CanvasGroup { Alpha = 0 });
        ring.Image.Color = "#6FA8EE";
        // The face comes last to cover the middle of both discs, and the clear image makes the
        // whole square respond to touch.
        var choice = Ui.New("avatar").Sized(142, 142).With(new FluidImage { Color = Color.Clear }).Add(ring, mark, face);
        return choice.With(
            toggle,
            new ControlLook { Control = toggle, Ring = ring.Part<CanvasGroup>(), Body = face.RectTransform },
            new AvatarChoice { toggle = toggle, picture = face.Find("picture")!.Image });
    }
}
