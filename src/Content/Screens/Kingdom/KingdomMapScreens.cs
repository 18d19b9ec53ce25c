/*
 * Builds the two screens that lie over the kingdom map: the usual overlay and the one for placing
 * buildings. Each template first makes its buttons, words and tiles, then groups them by place,
 * and last attaches the screen components, which get references to those same objects. The event
 * tiles take one more step: Contest builds a tile with children of fixed names, and Shows finds
 * these by name and fills in the widget, for bosses by way of Boss. So a tile must be built before
 * its widget.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.UI;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace Content.Screens;

/// <summary>What lies over the kingdom map. Its corners are those of home.</summary>
static class KingdomMapScreens
{
    [Template]
    public static SceneObject KingdomMapScreen(Ui ui)
    {
        var raid = ui.Button("amber", "$BTN_RAID", "raid", 56, 100).Named("raid");
        raid.Add(new FindKingdomOpponentWidget { findOpponentButton = raid.Button });
        // Plays two parts: KingdomMapWidget takes it as the button that centres on the player's
        // own fortress, and its mark calls for wall and repair work, for which two flags are
        // joined into one mask below.
        var repair = ui.Button("blue", "$BTN_REPAIR", "build", 38, 74).Named("own-hold");
        var coordinates = ui.Amount("", 28, TextAlignment.Left).At(68, 7, 140, 38);
        var place = ui.Tray(214, 52, ui.Icon("kingdom", 56).At(2, -3), coordinates);
        var guild = Guilds.Way(ui);
        var store = Store.Way(ui);
        var buildings = ui.Tile("tower", "$BTN_KINGDOM_BUILDINGS").Named("buildings");
        var home = ui.Tile("seat", "$BTN_HOME").Named("home");
        var below = ui.Row(16, buildings, store, home);
        below.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Right;
        Home.Calls(ui, buildings, CTACategory.KingdomRootButton, 138, (int)CTATypeKingdom.CanSpendKingdomBuildPoints);
        Home.Calls(
            ui, repair, CTACategory.KingdomRootButton, 336, (int)(CTATypeKingdom.CanRaiseWalls | CTATypeKingdom.RepairNeededPrimary));
        var games = Contest(ui, "season", "$BTN_GAMES").Named("games");
        var first = Contest(ui, "gatekeeper", "$BTN_GATEKEEPER");
        var second = Contest(ui, "ninepin", "$BTN_GATEKEEPER2");
        // Arguments run in order, so Shows and Boss have filled in their widgets before With
        // attaches them. The widgets go on the column and not on their tiles, which begin hidden.
        var side = ui.Column(16, games, first, second, guild).With(
            Shows(games, new KingdomGamesWidget { button = null!, timer = null!, prize = null!, news = null!, over = null! }),
            Boss(ui, first, EventType.GateKeeper1),
            Boss(ui, second, EventType.GateKeeper2));
        side.Part<VerticalLayoutGroup>().Alignment = TextAlignment.UpperLeft;
        var purse = Home.Purse(ui);
        var log = KingdomChat.Log(ui);
        // The spread into an array runs the query once. A bare query would build three new parties
        // each time it was read, and the row and RaidPartiesWidget would then hold different
        // objects.
        SceneObject[] parties = [.. Enumerable.Range(0, 3).Select(_ => Party(ui))];
        // Three parties of 312 and two gaps of 12 make 960, the width given here; 936 + 960 = 1896
        // leaves 24 to the right edge of 1920. Change them together.
        var away = ui.Row(12, parties).At(Hang.TR, 936, 124, 960, 142)
            .With(new RaidPartiesWidget { parties = [.. parties.Select(party => party.Part<RaidPartyStatusView>())] });
        away.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Right;
        return ui.Group(
                Dusk(0, 0.24f, below: true),
                Dusk(0.86f, 1, below: false),
                Home.Corners(ui, new() { [typeof(GameModeGuildState)] = guild.Button, [typeof(GameModeStoreState)] = store.Button }),
                purse,
                side.At(Hang.TL, 24, 236, 136, 640),
                away,
                place.At(Hang.BL, 24, 858),
                log.At(Hang.BL, 252, 858, 740, 52),
                repair.At(Hang.BL, 24, 940, 336, 116),
                Vaults.Tray(ui).At(Hang.TR, 1760, 328),
                below.At(Hang.BR, 1000, 924, 480, 132),
                raid.At(Hang.BR, 1512, 908, 384, 148))
            .With(
                new KingdomMapWidget
                {
                    centerOnYourFortressButton = repair.Button, coordText = coordinates.Text, centerText = repair.GetBelow<FluidText>()!,
                },
                new KingdomMapScreen
                {
                    setMusic = true,
                    screenMusic = MusicTypeID.Kingdoms,
                    loadingCategory = FluidLayoutLoadCategory.Kingdoms,
                    showInventory = buildings.Button,
                    home = home.Button,
                    topLevelCurrency = purse.Part<TopLevelCurrencyWidget>(),
                    log = log.Part<KingdomsLogWidget>(),
                });
    }

    /// <summary>The land gets darker towards the edges, so that one reads what lies over it.</summary>
    static SceneObject Dusk(float from, float to, bool below)
    {
        // The anchors span the full width and, in height, the share between the two arguments,
        // counted from the bottom: 0 to 0.24 is the lowest quarter or so, 0.86 to 1 the top 14
        // percent. The sides then reach 2000 further out, so that a wide screen does not show
        // where the strip ends.
        const float beyond = 2000;
        var dusk = Ui.Nightfall("#0B1226C8", below ? Hang.B : Hang.T).Filling(-beyond, 0, -beyond, 0);
        (dusk.RectTransform.AnchorMin, dusk.RectTransform.AnchorMax) = (new(0, from), new(1, to));
        return dusk;
    }

    /// <summary>
    /// The names over, time, prize and news are what Shows looks up; rename one here and its Find
    /// no longer meets it. The tile and the stroke across it both start hidden.
    /// </summary>
    static SceneObject Contest(Ui ui, string icon, string text)
    {
        // Named after its icon at first; KingdomMapScreen renames the season tile to games
        // afterwards.
        var tile = ui.Tile(icon, text).Named(icon);
        var over = Ui.New("over").Sized(112, 10).Centered(0, -17)
            .With(new RoundedBox { Color = "#FF9A86", Radius = 5, CatchesTouches = false });
        over.Transform.LocalEulerAngles = new(0, 0, 40);
        return tile.Add(
                over.Hidden(),
                ui.Badge("", "blue").Touchable().Named("time").At(100, -16),
                ui.Badge("1").Touchable().Named("prize").At(108, -16).With(Missions.Beating()),
                ui.Badge("!").Touchable().Named("news").At(108, -14, 44, 40))
            .Hidden();
    }

    /// <summary>
    /// Gives the tile a health bar, then has Shows fill in the five members left null here. The
    /// widget gets the bar twice: its fill alone, and the whole.
    /// </summary>
    static BossWidget Boss(Ui ui, SceneObject tile, EventType type)
    {
        var bar = ui.Bar("red").At(10, 112, 116, 18);
        tile.Add(bar);
        return Shows(tile, new BossWidget
        {
            button = null!, timer = null!, prize = null!, news = null!, over = null!,
            bossType = type, health = Ui.FillOf(bar), healthBar = bar,
        });
    }

    /// <summary>
    /// Needs a tile from Contest. It returns the widget it was given, in that widget's own type, so
    /// that the call can stand right inside With.
    /// </summary>
    static T Shows<T>(SceneObject tile, T widget) where T : EventWidget
    {
        var time = tile.Find("time")!;
        (widget.button, widget.prize, widget.news, widget.over) =
            (tile.Button, tile.Find("prize")!, tile.Find("news")!, tile.Find("over")!);
        widget.timer = time.Add(new EventTimerView { timerText = time.Text });
        return widget;
    }

    /// <summary>One of the player's parties, where home shows the next step.</summary>
    static SceneObject Party(Ui ui)
    {
        var time = ui.Word("", 32, TextAlignment.Left).At(86, 12, 214, 44);
        var target = ui.Sentence("", 23, TextAlignment.Left).At(86, 56, 214, 34);
        (target.Text.Color, target.Text.Wraps) = (Ui.Quiet, false);
        var bar = ui.Bar("red").At(18, 102, 276, 24);
        var party = ui.Panel(312, 142, children: [ui.Icon("kite", 62).At(14, 18), time, target, bar]).Named("own-party");
        // The whole panel is to be pressed, so it gets a FluidButton of its own.
        var button = party.Add(new FluidButton());
        var state = new RaidPartyStatusView { button = button, timeText = time.Text, targetText = target.Text, fill = Ui.FillOf(bar) };
        return party.With(state).Hidden();
    }

    /// <summary>Laid out like build mode, since it does the same outside.</summary>
    [Template]
    public static SceneObject KingdomMapInventoryScreen(Ui ui)
    {
        var points = ui.Word("0", 36, TextAlignment.Left);
        var purse = ui.Row(8, ui.Icon("points-room", 46), points).At(60, 118, 200, 50);
        var tray = Building.Tray(ui, out var cards, ui.Word("$BTN_KINGDOM_BUILDINGS", 32).At(20, 70, 280, 46), purse);
        var undo = ui.Button("night", "$BTN_UNDO_ALL", "undo", 32, 52).Named("undo").At(Hang.TR, 1320, 20, 270, 96);
        var done = ui.Button("amber", "$BTN_DONE", "check", 42, 60).Named("done").At(Hang.TR, 1610, 20, 286, 96);
        var remove = Building.Remove(ui);
        var back = ui.Button("blue", "$BTN_CANCEL", size: 28).Named("put-back").At(Hang.B, 850, 700, 220, 70);
        // The remove button is missing from this list because it is handed to Building.Info
        // instead.
        return ui.Group(undo, done, Building.Info(ui, remove), back, tray).With(new KingdomMapInventoryScreen
        {
            musicSnapshot = AudioSnapshot.Build,
            kingdomCardScrollList = cards.Part<FluidScrollList>(),
            kingdomCardPointsText = points.Text,
            cancelButton = undo.Button,
            cancelMoveButton = back.Button,
            removeButton = remove.Part<RemoveFortressButton>(),
            saveButton = done.Button,
            tray = tray,
        });
    }
}
