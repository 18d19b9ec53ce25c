/*
 * Builds gallery scenes of the guild screens from one made-up guild. People is the source for its
 * ranks, member details and donations, and for the member list, all tied together by the ids from
 * IdOf. Own makes that guild, Other makes the strangers found in a search, and Wall makes the
 * messages. Each scene goes through Open, which takes a function that makes the screen and an
 * action that Resident receives to change the player's profile. Join is the action that puts the
 * player into the guild; scenes for outsiders pass an empty one.
 */
using Engine;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Content.Gallery;

/// <summary>The guild screens, for a player without a guild and for an officer of one.</summary>
static class Guilds
{
    /// <summary>
    /// The order matters: IdOf builds ids from the index, and Wall writes "n-0" and "n-3" out by
    /// hand for Stormy Pell and Wickwillow. Add new people at the end, or change those ids too.
    /// </summary>
    static readonly (string Name, string Face, MemberRank Rank, int Level, int Medals)[] People =
    [
        ("Stormy Pell", "owl", MemberRank.leader, 11, 3120),
        ("Saltmarsh", "plumed-knight", MemberRank.coLeader, 8, 2480),
        ("Lampwright", "lampwright", MemberRank.officer, 7, 2130),
        ("Wickwillow", "beekeeper", MemberRank.officer, 9, 2655),
        ("Millhand Rook", "ram", MemberRank.veteran, 7, 1904),
        ("Fennimore", "frog", MemberRank.member, 5, 1240),
        ("Emberly", "fox", MemberRank.member, 6, 1390),
        ("Corporal Dray of the Upper Stairs", "badger", MemberRank.member, 4, 860),
        ("Nan Ropewalk", "baker", MemberRank.member, 3, 410),
    ];

    [Template]
    public static SceneObject GalleryGuildEntry(Ui ui) =>
        Open(ui, () => Screens.Guilds.GuildScreen(ui).With(new Shown<GuildScreen>(_ => { })), _ => { });
    /// <summary>
    /// The same screen as the plain entry, but with only 10 gold, so that it can be seen for a
    /// player who is short of money.
    /// </summary>
    [Template]
    public static SceneObject GalleryGuildEntryPoor(Ui ui) =>
        Open(ui, () => Screens.Guilds.GuildScreen(ui).With(new Shown<GuildScreen>(_ => { })), player => player.Gold = 10);

    [Template]
    public static SceneObject GalleryGuildWall(Ui ui) =>
        Open(ui, () => Screens.Guilds.GuildScreen(ui).With(new Shown<GuildScreen>(guild => guild.myGuild.DisplayPage(Wall(), 0))), Join);

    [Template]
    public static SceneObject GalleryGuildWallNews(Ui ui) => Open(
        ui,
        () => Screens.Guilds.GuildScreen(ui).With(new Shown<GuildScreen>(guild =>
        {
            // Keeps the three newest messages: the join request, the replay and one text. This
            // must come before the loop, which goes through the request rows allocated for them.
            guild.myGuild.DisplayPage(Wall()[..3], null);
            // Switches on both answer buttons of each request directly, whatever the screen itself
            // decided about them.
            foreach (var request in guild.myGuild.requests.Allocated)
                foreach (var answer in (FluidButton[])[request.approveButton, request.denyButton]) answer.SceneObject.SetActive(true);
        })),
        Join);

    [Template] public static SceneObject GalleryGuildChest(Ui ui) => Chest(ui, _ => { });
    /// <summary>
    /// Opens the popup for the first card in the pool, so the pool must already be filled when the
    /// callback runs; an empty one would throw.
    /// </summary>
    [Template]
    public static SceneObject GalleryGuildChestChosen(Ui ui) =>
        Chest(ui, screen => screen.popup.SetData(screen.cardPool.Allocated[0].Card));

    [Template]
    public static SceneObject GalleryGuildChestWon(Ui ui) => Open(
        ui,
        () => Screens.Guilds.GuildScreen(ui).With(new Shown<GuildScreen>(guild => guild.myGuild.DisplayPage(Wall(), 0))),
        player =>
        {
            // The player joins first and then gets an unlocked guild vault, so the guild screen
            // has a won chest to show besides the wall.
            Join(player);
            player.Vaults.Add(new() { Type = VaultType.Guild, State = VaultState.Unlocked, Tier = 8, PlayerLeagueLevel = 2 });
        });

    /// <summary>
    /// The shared base of the two chest scenes. The player is in the guild in both, and state does
    /// what sets them apart.
    /// </summary>
    static SceneObject Chest(Ui ui, Action<GuildVaultScreen> state) => Open(
        ui,
        () => Screens.GuildChest.GuildVaultScreen(ui).With(new Shown<GuildVaultScreen>(state)),
        Join);

    [Template]
    public static SceneObject GalleryGuildMembers(Ui ui) => Open(
        ui,
        () => Screens.Guilds.GuildScreen(ui).With(new Shown<GuildScreen>(guild =>
        {
            // The tab is opened before it is filled with members.
            guild.ShowTab(GuildTab.MemberList);
            // Makes a full profile for each of People. Division is on whole numbers: Stormy Pell,
            // level 11 with 3120 medals, gets league 5, 346 raids won and 104 defences won. The
            // league is capped at 8, which level 16 would reach. Indexes 0, 3 and 6 are online.
            guild.members.ShowMembers(
                [.. People.Select((person, i) => new PlayerProfile
                {
                    PlayerId = IdOf(i),
                    PlayerName = person.Name,
                    Avatar = person.Face,
                    Level = person.Level,
                    Medals = person.Medals,
                    LeagueLevel = Math.Min(8, person.Level / 2),
                    Online = i % 3 == 0,
                    Stats = new() { RaidsWon = person.Medals / 9, DefenseWon = person.Medals / 30 },
                })]);
        })),
        Join);

    [Template]
    public static SceneObject GalleryGuildSearch(Ui ui) => Open(
        ui,
        () => Screens.Guilds.GuildModalWindow(ui).With(new Shown<GuildModalWindow>(window =>
        {
            // The search screen is opened before the results are handed to it.
            window.ShowSearchScreen();
            // The first result carries an invitation and its sender, the other eight are plain
            // finds. Number 11 lies outside 1 to 8, so its hash CO11 is not repeated.
            window.search.Show(
            [
                new() { Guild = Other(11), Invite = new(), Sender = "Old Threadneedle" },
                .. Enumerable.Range(1, 8).Select(number => new FoundGuild { Guild = Other(number) }),
            ]);
        })),
        _ => { });

    [Template]
    public static SceneObject GalleryGuildSearchFilters(Ui ui) => Open(
        ui,
        () => Screens.Guilds.GuildModalWindow(ui).With(new Shown<GuildModalWindow>(window =>
        {
            window.ShowSearchScreen();
            // An empty result list leaves the filters as the thing to look at; they are then
            // switched on directly.
            window.search.ShowGuilds([]);
            window.search.advancedOptions.SetActive(true);
        })),
        _ => { });

    /// <summary>
    /// The guild is passed straight to the window and the player does not join it, so this is the
    /// view from outside.
    /// </summary>
    [Template]
    public static SceneObject GalleryGuildInfo(Ui ui) =>
        Open(
            ui,
            () => Screens.Guilds.GuildInfoModalWindow(ui).With(new Shown<GuildInfoModalWindow>(window => window.SetData(Own()))),
            _ => { });
    [Template]
    public static SceneObject GalleryGuildFound(Ui ui) =>
        Open(
            ui, () => Screens.Guilds.GuildModalWindow(ui).With(new Shown<GuildModalWindow>(window => window.ShowCreateScreen())), _ => { });
    /// <summary>
    /// Joins first, unlike the scene for founding a guild, since there has to be a guild to edit.
    /// </summary>
    [Template]
    public static SceneObject GalleryGuildEdit(Ui ui) =>
        Open(ui, () => Screens.Guilds.GuildModalWindow(ui).With(new Shown<GuildModalWindow>(window => window.ShowEditScreen())), Join);

    [Template] public static SceneObject GalleryGuildBanner(Ui ui) => Banner(ui, ZarnCore.BannerFacadeEntryType.Frame);
    [Template] public static SceneObject GalleryGuildBannerEmblem(Ui ui) => Banner(ui, ZarnCore.BannerFacadeEntryType.Icon);
    [Template] public static SceneObject GalleryGuildBannerCloth(Ui ui) => Banner(ui, ZarnCore.BannerFacadeEntryType.Background);

    static SceneObject Banner(Ui ui, ZarnCore.BannerFacadeEntryType tab) => Open(
        ui,
        () => Screens.GuildPapers.GuildBannerEditorScreen(ui).With(new Shown<GuildBannerEditorScreen>(editor =>
        {
            // The editor gets its banner before a tab is chosen, so the tab opens on the guild's
            // own pieces.
            editor.SetBannerData(Own().Banner);
            editor.ShowTab(tab);
        })),
        _ => { });

    /// <summary>
    /// Each call makes a new guild, so what one scene changes in it does not reach another.
    /// </summary>
    static void Join(PlayerProfile player) => player.Guild = Own();

    /// <summary>
    /// Lampwright gets "p-1" in place of "n-2", the same id that signs Lampwright's message in
    /// Wall. Both must stay equal for the message to match its member. An index outside People
    /// throws.
    /// </summary>
    static string IdOf(int person) => People[person].Name == "Lampwright" ? "p-1" : $"n-{person}";

    /// <summary>
    /// Ranks, member details and donations are all keyed by IdOf, so a person added to People turns
    /// up in each of them. The vault ends 79.5 hours after the call, that is 3 days and 7.5 hours.
    /// Donated points follow the index in steps of 60 and start again after 180: 0, 60, 120, 180, 0
    /// and so on.
    /// </summary>
    static Guild Own() => new()
    {
        Name = "Lamp Keepers",
        Hash = "LK204",
        Description = "We leave a light on. Donate on Mondays, be kind on the wall.",
        JoinMethod = "open",
        RegionId = 1,
        MedalRequirement = 250,
        GuildMedals = 38410,
        MemberCount = 24,
        Banner = Sewn("frame-swallowtail", "emblem-lantern", "background-halves", "3F78C8FF", "2C4F96FF"),
        MemberRanks = People.Index().ToDictionary(person => IdOf(person.Index), person => person.Item.Rank),
        MemberInfo = [.. People.Select((person, i) => new MemberInfo
        {
            PlayerId = IdOf(i),
            Name = person.Name,
            Avatar = person.Face,
            Rank = person.Rank,
            Level = person.Level,
            Medals = person.Medals,
            LeagueLevel = Math.Min(8, person.Level / 2),
        })],
        GuildVault = new()
        {
            CreatedTs = 1,
            EndTs = BackendManager.ToServerTimestamp(TolmCommon.Core.Clock.UtcNow.AddHours(79.5)),
            Tier = 1,
            DonatedPoints = 930,
            DonationHistory = People.Index()
                .ToDictionary(person => IdOf(person.Index), person => new[] { new DonationInfo { PointsDonated = person.Index % 4 * 60 } }),
        },
    };

    /// <summary>
    /// Varies a guild by its number. Number 3 gets the long name, the "auto" way of joining, a
    /// shield frame and a key; number 4 has 8400 medals, 16 members, "open", a kite frame and an
    /// owl. Frame and emblem together repeat after six. A negative number could give a negative
    /// index and throw.
    /// </summary>
    static Guild Other(int number) => new()
    {
        Name = number == 3 ? "The Honourable Company of Bellringers" : $"Copper Owls {number}",
        Hash = $"CO{number}",
        Description = "A calm guild for people with busy days.",
        GuildMedals = 12000 - 900 * number,
        MemberCount = 12 + number,
        JoinMethod = new[] { "auto", "open", "private" }[number % 3],
        Banner = Sewn(
            new[] { "frame-shield", "frame-kite", "frame-round" }[number % 3],
            new[] { "emblem-owl", "emblem-key" }[number % 2],
            "background-checks",
            "C8503FFF",
            "8F2F2AFF"),
    };

    /// <summary>
    /// The icon's color is the same for each banner; only the cloth's two colors are chosen by the
    /// caller.
    /// </summary>
    static Banner Sewn(string frame, string icon, string cloth, string primary, string secondary) => new()
    {
        Frame = frame,
        Icon = icon,
        BackgroundPrimaryImage = cloth,
        BackgroundPrimaryColor = new(primary),
        BackgroundSecondaryColor = new(secondary),
        IconColor = new("FFE3A0FF"),
    };

    /// <summary>The messages on the wall, newest first.</summary>
    static List<GuildWallMessage> Wall()
    {
        // Read once, so that the messages keep exact distances from each other. The offsets must
        // keep falling down the list to hold the order.
        var now = TolmCommon.Core.Clock.UtcNow;
        return
        [
            Said(now, WallMessageType.JoinRequest, new GuildWallMessageRequestInvite { PlayerName = "Oskar Tallow" }),
            Said(now.AddMinutes(-20), WallMessageType.ShareReplay, new GuildWallMessageShareReplay
            {
                Message = "See how the hound sleeps through it!", PlayerNameAttacker = "Saltmarsh", AvatarAttacker = "plumed-knight",
                StarsAttacker = 3, LevelAttacker = 8, LeagueLevelAttacker = 4, GuildNameAttacker = "Lamp Keepers",
                PlayerNameDefender = "Old Threadneedle", AvatarDefender = "owl", StarsDefender = 1, LevelDefender = 9,
                LeagueLevelDefender = 3, RulesDataVersionsHashAttacker = ZarnCore.ZarnRulesDataKeysRegistry.Instance.VersionsHash,
                RulesDataVersionsHashDefender = ZarnCore.ZarnRulesDataKeysRegistry.Instance.VersionsHash,
            }),
            Said(
                now.AddMinutes(-50),
                WallMessageType.Message,
                new GuildWallMessageText { AuthorName = "Lampwright" },
                "I need powder kegs, I have poppies to spare.",
                "p-1"),
            Said(now.AddDays(-1), WallMessageType.PlayerJoined, new GuildWallMessagePlayerJoined { PlayerName = "Fennimore" }),
            Said(
                now.AddDays(-1).AddMinutes(-9),
                WallMessageType.Message,
                new GuildWallMessageText { AuthorName = "Wickwillow" },
                "I have been thinking about where to put the oven, and whether anybody ever goes past the second landing at all, "
                + "and what would become of them there if they did.",
                "n-3"),
            Said(
                now.AddDays(-1).AddMinutes(-30),
                WallMessageType.Message,
                new GuildWallMessageText { AuthorName = "Stormy Pell" },
                "Threshing Gate opens tomorrow. Rest your heroes!",
                "n-0"),
        ];

        // Writes the message as JSON and reads it back with the game's own parser, so the samples
        // take the form that ParseGuildMessage understands. The property names in the anonymous
        // object are therefore part of that form and cannot be renamed freely. Text and author
        // stay null for messages that report an event. The result must not be null, as the callers
        // use it unchecked.
        static GuildWallMessage Said(DateTime at, WallMessageType type, object about, string? text = null, string? author = null) =>
            GuildWallMessage.ParseGuildMessage(ModelJson.Write(new
            {
                type,
                message = text,
                authorId = author,
                createdTs = BackendManager.ToServerTimestamp(at),
                data = about,
            }))!;
    }

    /// <summary>
    /// The screen is made here, before Resident is created with the change to the profile. What
    /// depends on the changed player therefore belongs in the Shown callback and not in the
    /// function itself.
    /// </summary>
    static SceneObject Open(Ui ui, Func<SceneObject> screen, Action<PlayerProfile> lived) =>
        ui.Group(ui.Cover("#5F8AA0"), screen()).With(new Resident(lived));
}
