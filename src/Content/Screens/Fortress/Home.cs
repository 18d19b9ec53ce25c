/*
 * Lays out the player's home screen and wires its buttons, signs and pools to the
 * YourFortressScreen component. YourFortressScreen builds the pieces first, then attaches the
 * signs that call for attention, and last places everything in one group whose order decides what
 * is drawn on top. Corners, Purse, Calls and Profile are public so that other screens can use the
 * same pieces. Signs start hidden, each with a component that holds a reference to it and the
 * category or state it stands for.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.HelpMission;
using ZarnClient.UI;
using ZarnCore.GameModes;

namespace Content.Screens;

static class Home
{
    [Template]
    public static SceneObject YourFortressScreen(Ui ui)
    {
        var raid = ui.Button("amber", "$BTN_RAID", "raid", 56, 100).Named("raid");
        var build = Ui.Receding(ui.Button("blue", "$BTN_EDIT_FORTRESS", "build", 38, 74)).Named("build");
        var missions = Missions.Way(ui);
        var guild = Guilds.Way(ui);
        var cards = ui.Tile("cards", "$BTN_COLLECTIONS").Named("cards");
        var store = Store.WayWithSign(ui);
        var kingdom = ui.Tile("kingdom", "$BTN_KINGDOM").Named("kingdom");
        // The keys are the game modes that the buttons lead to. PlayerCorners receives this
        // dictionary as it is, so a way that is missing here is unknown to it.
        var corners = Corners(ui, new()
        {
            [typeof(GameModeGuildState)] = guild.Button,
            [typeof(GameModeCollectionsState)] = cards.Button,
            [typeof(GameModeStoreState)] = store.Button,
        });
        Collection.Calls(ui, cards, CTACategory.CollectionsRootButton);
        // The number is the width of the button, from which Calls works out the place of the sign.
        // It repeats the 336 given to build further down, so the two have to change together; the
        // same holds for the profile's 424.
        Calls(ui, build, CTACategory.BuildModeRootButton, 336);
        // Finds the plate by the name that Profile gives it. Under another name there would be no
        // object to hang the sign on.
        Calls(ui, corners.Find("profile")!, CTACategory.PlayerProfileWidgetButton, 424);
        // The kingdom tile carries two signs of one category, told apart by their flags: this one
        // on the right for what is to do, and the one from Arrived on the left.
        Calls(ui, kingdom, CTACategory.KingdomRootButton, 138, (int)CTATypeKingdom.AllToDo);
        kingdom.Add(Arrived(ui));
        // Same place as a sign from Calls, 384 - 30 = 354 for the raid button's width of 384, but
        // placed by hand because a different component drives it.
        var battles = ui.Badge("!").At(354, -14, 44, 40).Named("news");
        raid.Add(battles.Hidden()).With(new CTADisplayBattleHubRootButton { sign = battles });
        var side = ui.Column(16, missions, Seasons.Way(ui), guild);
        var below = ui.Row(16, cards, store, kingdom);
        side.Part<VerticalLayoutGroup>().Alignment = TextAlignment.UpperLeft;
        // Aligned to the right, the tiles stay next to the raid button even when the row is not
        // full: the row ends at 880 + 600 = 1480, and the raid button starts at 1512.
        below.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Right;
        var harvesters = ui.Group().Named("harvesters");
        var purse = Purse(ui);
        var vaults = Vaults.Tray(ui);
        // Later children are drawn over earlier ones, so harvester signs lie lowest, then the
        // selection, then the controls, with the next step added last. Places are counted on a
        // screen of 1920 x 1080 and hung from a corner: the raid button ends at 1512 + 384 = 1896
        // and 908 + 148 = 1056, which leaves 24 to both edges. The row of tiles and the build
        // button end at 1056 as well.
        return ui.Group(
                harvesters,
                FortressPieces.NamedSelection(ui),
                corners,
                purse,
                vaults.At(Hang.TR, 1760, 328),
                side.At(Hang.TL, 24, 236, 136, 640),
                below.At(Hang.BR, 880, 924, 600, 132),
                build.At(Hang.BL, 24, 940, 336, 116),
                raid.At(Hang.BR, 1512, 908, 384, 148))
            .With(new YourFortressScreen
            {
                groupedLayouts = [BeforeBattle.Grouped("FortressProgressionUI"), BeforeBattle.Grouped("ChallengeWidget")],
                setMusic = true,
                screenMusic = MusicTypeID.Fortress,
                ambience = AmbienceType.FortressViewAmbience,
                raid = raid.Button,
                kingdom = kingdom.Button,
                kingdomLevel = OpensAt(ui, kingdom, 56),
                editFortressButton = build.Button,
                buildLevel = OpensAt(ui, build, 256),
                roomOverlayPool = FortressPieces.Overlays(ui),
                displayHarvesterContainer = harvesters,
                displayHarvesterPool = new(Templates.Make("harvester", () => FortressPieces.Harvester(ui)).Part<DisplayHarvester>()),
                topLevelCurrency = purse.Part<TopLevelCurrencyWidget>(),
                vaults = vaults.Part<VaultTray>(),
            })
            .Add(NextStep(ui).At(Hang.TR, 1592, 124, 304, 184));
    }

    /// <summary>
    /// What stands in the upper corners at home and on the kingdom map, and the ways from there by the mode that each leads to.
    /// </summary>
    public static SceneObject Corners(Ui ui, Dictionary<Type, FluidButton> places)
    {
        var profile = Profile(ui);
        var settings = ui.Square("settings").Named("settings");
        var left = ui.Amount("", 28, TextAlignment.Left).At(72, 7, 136, 38);
        var shield = ui.Tray(214, 52, ui.Icon("protection", 58).At(2, -4), left).Named("shield");
        // The profile plate is handed over twice, as the HomeProfile that fills it and as the
        // button that opens it, so it must carry both components, as Profile sees to.
        return ui.Group(profile.At(Hang.TL, 24, 20, 424, 116), settings.At(Hang.TR, 1824, 20), shield.At(Hang.TL, 24, 152))
            .With(new PlayerCorners
            {
                profilePlate = profile.Part<HomeProfile>(),
                profile = profile.Button,
                settings = settings.Button,
                shieldContainer = shield,
                shieldTimerText = left.Text,
                places = places,
            });
    }

    /// <summary>Between the two corners.</summary>
    public static SceneObject Purse(Ui ui) => Pieces.Purse(ui, 28, 470, 150);

    /// <summary>
    /// Hangs a hidden sign on the upper right of a button, 30 in from its right edge: a width of
    /// 138 gives x = 108. The component sits on the button, which stays active while the sign is
    /// hidden. The default for flags, -1, has every bit set, so a caller names flags just to narrow
    /// the category.
    /// </summary>
    public static void Calls(Ui ui, SceneObject button, CTACategory category, float width, int flags = -1)
    {
        var sign = ui.Badge("!").At(width - 30, -14, 44, 40).Named("news");
        button.Add(sign.Hidden()).With(new CTADisplayCategory { category = category, flags = flags, sign = sign });
    }

    /// <summary>On a way that is still closed, the level that opens it.</summary>
    static EventTimerView OpensAt(Ui ui, SceneObject way, float x)
    {
        // Here the EventTimerView sits on the hidden badge itself and is returned, so the screen
        // gets the view and not the scene object. The caller picks x by hand; it is not worked out
        // from a width.
        var sign = ui.Badge("", "blue").At(x, -16);
        way.Add(sign.Hidden());
        return sign.With(new EventTimerView { timerText = sign.Text }).Part<EventTimerView>();
    }

    /// <summary>A raid party circles over its target and waits for the player.</summary>
    static SceneObject Arrived(Ui ui)
    {
        var sign = ui.Badge("", "blue").At(8, -18, 58, 50).Add(ui.Icon("kite", 44).Centered());
        // The kingdom tile already has a CTADisplayCategory from Calls, so this second one gets a
        // small object of its own. The sign is placed from that object's corner, which is the
        // tile's upper left.
        return Ui.New("arrived").At(0, 0, 1, 1).Add(sign.Hidden()).With(new CTADisplayCategory
        {
            category = CTACategory.KingdomRootButton,
            flags = (int)CTATypeKingdom.RaidPartyHasReachedDestination,
            sign = sign,
        });
    }

    static SceneObject NextStep(Ui ui)
    {
        var icon = ui.Icon("hint", 72);
        var message = ui.Sentence("", 24, TextAlignment.Left);
        var go = ui.Button("blue", "$BTN_GO", size: 28).Named("next-step");
        var panel = ui.Panel(304, 184, children: [icon.At(18, 16), message.At(104, 10, 188, 92), go.At(18, 108, 268, 62)]).Filling();
        // The widget sits on the outer group and hides or shows the panel within, so it stays
        // active while no step is shown. The table gives the icon's name for a type of mission,
        // and several types may share one, as the gold mine and the gold storage do. A new type
        // needs its own entry to have an icon.
        return ui.Group(panel.Hidden()).With(new HelpMissionWidget
        {
            icon = icon.Image,
            message = message.Text,
            startButton = go.Button,
            view = panel,
            missionResources = new Dictionary<HelpMissionType, string>
            {
                [HelpMissionType.LevelUp] = "upgrade", [HelpMissionType.UpgradeAbility] = "spirit",
                [HelpMissionType.UpgradeGoldStorage] = "gold", [HelpMissionType.UpgradeGoldMine] = "gold",
                [HelpMissionType.UpgradeCrystalStorage] = "crystals", [HelpMissionType.UpgradeCrystalMine] = "crystals",
                [HelpMissionType.UpgradeThrone] = "seat", [HelpMissionType.EarnVault] = "vault", [HelpMissionType.AddMoreRooms] = "room",
                [HelpMissionType.AddMoreSpells] = "trap", [HelpMissionType.CampaignMission] = "raid",
                [HelpMissionType.ReplayCampaign] = "replay", [HelpMissionType.GoddessChallenge] = "protection",
                [HelpMissionType.DailyMissionPlus] = "missions", [HelpMissionType.ChangePlayBoost] = "boost-fair-wind",
                [HelpMissionType.UpgradeFortressDefense] = "kingdom", [HelpMissionType.RepairFortress] = "build",
                [HelpMissionType.AddKingdomBuildings] = "tower",
            },
        });
    }

    public static SceneObject Profile(Ui ui)
    {
        var face = ui.Face("avatars/fox");
        var name = ui.Word("", 32, TextAlignment.Left);
        var league = ui.Icon("league-rope");
        var experience = ui.Bar("blue", 0, " ");
        var medals = ui.Amount("", 24);
        var level = ui.Badge("", "blue");
        // Both names matter here: "profile" is what the home screen looks for to hang its sign,
        // and "picture" is the part inside the face that shows the avatar. The FluidButton is what
        // Corners later reads as profile.Button.
        return ui.Panel(424, 116, children:
            [
                face.At(13, 9),
                name.At(124, 16, 200, 42),
                experience.At(123, 61, 196, 34),
                league.At(332, 14),
                medals.At(324, 74, 80, 34),
                level.At(16, 70),
            ])
            .Named("profile")
            .With(new FluidButton(), new HomeProfile
            {
                playerName = name.Text,
                level = level.Text,
                experience = experience.Text,
                medals = medals.Text,
                avatar = face.Find("picture")!.Image,
                experienceFill = Ui.FillOf(experience),
                league = league.Image,
            });
    }
}
