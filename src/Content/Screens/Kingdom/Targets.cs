/*
 * Builds three windows for the kingdom map: one for a chosen hold, outpost or party, one for a
 * building card in need of repair, and one for moving the hold. All go through Window, which pins
 * a panel to the right edge and stacks rows under a head. Small methods build the rows, most with
 * the component that fills them. KingdomObjectQuery makes its rows first, gathers them in one
 * TargetPanels, and gives that to the queries for own hold, fortress, outpost and party, which
 * therefore share the same rows.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The window beside what the player has chosen on the kingdom map.</summary>
static class Targets
{
    /// <summary>
    /// Room is what the rows may take: 560 less the padding of 24 on both sides that Window sets,
    /// so 512. Change the padding and this has to follow.
    /// </summary>
    const float Width = 560, Room = Width - 48;

    [Template]
    public static SceneObject KingdomObjectQuery(Ui ui)
    {
        var face = ui.Face("avatars/fox", 72).At(26, 15);
        // The title ends 16 before the close button: it starts at 112 and is 560 - 94 - 16 - 112 =
        // 338 wide, which takes it to 450, and the button stands at 466.
        var title = ui.Word("", 40, TextAlignment.Left).At(112, 24, Width - 94 - 16 - 112, 56);
        var close = ui.Square("close", "red", 70).Named("close").At(Width - 94, 11);
        var place = ui.Amount("", 25, TextAlignment.Left).At(52, 4, 130, 38);
        var where = ui.Tray(178, 46, ui.Icon("range", 40).At(8, 3), place).At(Hang.BL, 24, 1010);

        // Who can fill only what lies in its own row. Face and title lie in the head and the
        // coordinates in the tray at the bottom left, so they are set here, on components already
        // attached.
        var who = Who(ui, out var header, out var travel);
        (header.face, header.title) = (face.Find("picture")!.Image, title.Text);
        travel.coordsText = place.Text;
        var (health, loot, towers, others) = (Walls(ui), Loot(ui), Towers(ui), Others(ui));
        var (repair, upgrade, heroes) = (Repair(ui), Upgrade(ui), Heroes(ui));
        // One instance serves all four queries, so each of them works on the same rows. The rows
        // must be built before it, and it before Party, which passes it on.
        var panels = new TargetPanels
        {
            Header = header,
            Travel = travel,
            Health = health.Part<BuildingHealthMeter>(),
            Loot = loot.Part<BuildingLootInfo>(),
            Towers = towers.Part<BuildingHealthMod>(),
            Others = others.Part<IncomingAttackers>(),
            Repair = repair.Part<BuildingRepairPanel>(),
            Upgrade = upgrade.Part<BuildingUpgradePanel>(),
            Heroes = heroes.Part<CardPictureRow>(),
        };

        var party = Party(ui, panels);
        var info = ui.Square("info", size: 64).Named("info").At(Room - 64, 62);
        var ways = Ways(ui).Add(info);
        var own = Ui.New("own").Sized(Room, 132).Add(ways)
            .With(new RepairQuery { panels = panels, infoButton = info.Button, fortressButtonsGroup = ways });
        var fortress = Attack(ui, out var raid, out var why);
        // The variables raid and why are used again for the outpost below, so the fortress query
        // must take them before the second call to Attack replaces them. Otherwise both queries
        // would hold the outpost's button.
        fortress.Add(new FortressQuery { panels = panels, attackButton = raid, reasonText = why });
        var outpost = Attack(ui, out raid, out why);
        outpost.Add(new OutpostQuery { panels = panels, attackButton = raid, reasonText = why });

        var previous = ui.Square("back", "blue").Named("previous").At(0, 0);
        var next = ui.Square("back", "blue").Named("next").At(Room - 72, 0);
        // The same arrow serves both ways; a scale of -1 across turns it round. The body alone is
        // mirrored, not the button's place.
        next.Part<ButtonLook>().Body.LocalScale = new(-1, 1, 1);
        var count = ui.Word("", 34).At(100, 12, Room - 200, 50);
        var targets = Ui.New("targets").Sized(Room, 80).Add(previous, count, next);
        var searching = ui.Sentence("$TEXT_SEARCHING_OPPONENTS", 26).Sized(Room, 44);
        searching.Text.Color = Ui.Quiet;

        // The order here is the order from top to bottom, since Window stacks the rows as they
        // come.
        var panel = Window(
            ui, [face, title, close],
            who, health, upgrade, repair, heroes, loot, towers, others, targets, searching, own, fortress, outpost, party);
        return ui.Group(where, panel).With(new KingdomObjectQuery
        {
            exitButton = close.Button,
            window = panel.RectTransform,
            panels = panels,
            fortQuery = fortress.Part<FortressQuery>(),
            outpostQuery = outpost.Part<OutpostQuery>(),
            repairQuery = own.Part<RepairQuery>(),
            raidPartyQuery = party.Part<RaidPartyQuery>(),
            findTargetGroup = targets,
            findTargetCount = count.Text,
            searchingForOpponentText = searching.Text,
            nextTargetButton = next.Button,
            previousTargetButton = previous.Button,
        });
    }

    /// <summary>A window at the right edge, so that the map stays in view. It is as high as its rows need.</summary>
    static SceneObject Window(Ui ui, SceneObject[] head, params ReadOnlySpan<SceneObject> rows)
    {
        var panel = ui.Panel(Width, 400, nails: true).Add(ui.Picture("parts/band").At(5, 5, Width - 10, 92)).Add(head).Named("window");
        // Runs while the panel holds only its own pieces, the band and the head, which thus keep
        // their fixed places. Rows are added afterwards and get stacked; added earlier, they would
        // be left out of the layout as well.
        foreach (var piece in panel.Transform.Children) piece.SceneObject.Add(new LayoutElement { IgnoresLayout = true });
        // The second number is the space above: the band ends at 5 + 92 = 97, so the first row at
        // 112 clears it by 15. The fitter takes the height from the rows, and 400 is only what the
        // panel starts from.
        panel.Add(rows).With(
            new VerticalLayoutGroup { Padding = new(24, 112, 24, 24), Spacing = 16, Alignment = TextAlignment.Upper }, new ContentFitter());
        // With the pivot on the top edge the window grows downwards and its head stays put.
        panel.RectTransform.Pivot = new(0.5f, 1);
        return panel.At(Hang.TR, 1336, 20, Width, 400);
    }

    /// <summary>His level and guild, and how far away he is.</summary>
    static SceneObject Who(Ui ui, out BuildingHeaderInfo header, out BuildingTravelInfo travel)
    {
        var level = ui.Badge("", "blue").At(2, 12);
        var banner = Guilds.Banner(ui, 46).At(0, 2);
        var name = ui.Sentence("", 27, TextAlignment.Left).At(60, 12, 220, 42);
        var guild = Ui.New("guild").Add(banner, name).At(66, 0, 280, 64);
        var shield = ui.Sentence("", 24, TextAlignment.Left).At(66, 58, Room - 66, 36);
        shield.Text.Color = "#8FD3FF";
        var time = ui.Amount("", 29, TextAlignment.Left).At(58, 14, 110, 40);
        var journey = Ui.New("journey").Add(ui.Icon("kite", 52).At(0, 4), time).At(Room - 168, 0, 168, 64);
        (name.Text.Wraps, shield.Text.Wraps) = (false, false);
        header = new()
        {
            face = null!, title = null!,
            level = level.Text, guild = guild, guildName = name.Text, banner = banner.Part<GuildBannerItem>(),
            shieldedText = shield.Text,
        };
        travel = new() { travelTimeText = time.Text, coordsText = null! };
        journey.Add(travel);
        return Ui.New("who").Sized(Room, 64).Add(level, guild, shield.Hidden(), journey).With(header);
    }

    static SceneObject Walls(Ui ui)
    {
        var amount = ui.Word("", 27).Filling();
        var bar = ui.Bar("teal").At(72, 10, Room - 76, 38);
        var lost = Ui.New("lost").Filling().With(new RoundedBox { Color = "#FF9A86D9", Radius = 14, CatchesTouches = false });
        // The lost part goes in before the number, which so lies over it and can be read. The
        // filling of 3 keeps it that far inside the bar's edge.
        bar.Add(Ui.New("inside").Filling(3, 3, 3, 3).Add(lost), amount);
        var about = ui.Sentence("$TEXT_KINGDOMS_RAID_DAMAGE", 24, TextAlignment.Left).At(0, 0, 300, 36);
        about.Text.Color = Ui.Quiet;
        var damage = ui.Amount("", 26, TextAlignment.Right).At(Room - 236, 0, 150, 36);
        damage.Text.Color = "#FF9A86";
        var line = Ui.New("damage").Add(about, damage).At(76, 50, Room - 76, 36);
        return Ui.New("walls").Sized(Room, 88).Add(ui.Icon("tower", 60).At(0, -2), bar, line).With(new BuildingHealthMeter
        {
            amountText = amount.Text,
            healthDamage = damage.Text,
            fill = Ui.FillOf(bar),
            lost = lost.RectTransform,
            damageLine = line,
        });
    }

    static SceneObject Loot(Ui ui)
    {
        // Room for six entries: two of 158 and a gap of 10 make 326 across, three of 78 and two
        // gaps make 254 down. With the 46 above for the heading that is 300, the height of the
        // whole row.
        var entries = Ui.New("entries").At(0, 46, 326, 254)
            .With(new GridLayoutGroup { CellSize = new(158, 78), Spacing = new(10, 10) });
        var picture = ui.Picture("vaults/wooden-closed").Sized(140, 126).At(18, 4);
        var name = ui.Sentence("", 23).At(4, 126, 168, 34);
        name.Text.SmallestSize = 16;
        var full = ui.Sentence("$TEXT_VAULTS_FULL", 22).At(4, 2, 168, 32);
        full.Text.Color = "#FFB454";
        name.Text.Wraps = full.Text.Wraps = false;
        var ahead = new FluidButton();
        var vault = ui.Inset(176, 166, picture, name, full).At(Room - 176, 46).With(ahead);
        var room = new LayoutElement();
        var loot = Ui.New("loot").Sized(Room, 300).With(room).Add(Heading(ui, "$TEXT_KINGDOMS_TO_WIN"), entries, vault);
        return loot.With(new BuildingLootInfo
        {
            lootGroup = entries.Transform,
            room = room,
            lootInfoPool = new(Templates.Make("loot", () => Entry(ui)).Part<LootInfo>()),
            vaultGroup = vault,
            vaultButton = ahead,
            vaultImage = picture.Image,
            vaultTitleText = name.Text,
            vaultSlotsFull = full,
        });
    }

    /// <summary>
    /// Its size of 158 by 78 has to match CellSize in Loot, since a grid gives its children the
    /// size of a cell.
    /// </summary>
    static SceneObject Entry(Ui ui)
    {
        var icon = ui.Icon("gold", 50).At(8, 14);
        var amount = ui.Amount("", 27, TextAlignment.Left).At(64, 20, 92, 38);
        return ui.Inset(158, 78, icon, amount).With(new LootInfo
        {
            lootIcon = icon.Image, lootAmount = amount.Text, defaultColor = Ui.Cream, fullColor = "#FFB454",
        });
    }

    static SceneObject Towers(Ui ui)
    {
        var damage = ui.Amount("", 30, TextAlignment.Right).At(Room - 140, 18, 120, 40);
        damage.Text.Color = "#FF9A86";
        var about = ui.Sentence("$TEXT_KINGDOMS_TOWERS", 26, TextAlignment.Left).At(76, 18, 310, 42);
        return ui.Inset(Room, 76, ui.Icon("health", 48).At(16, 14), about, damage)
            .With(new BuildingHealthMod { damageText = damage.Text });
    }

    /// <summary>
    /// KingdomObjectQuery and MoveScreen each call this, so each window has a row and a pool of its
    /// own. The row starts empty; its entries are to come from the pool, made after Attacker.
    /// </summary>
    static SceneObject Others(Ui ui)
    {
        var row = ui.Row(14).At(206, 0, Room - 226, 82);
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Right;
        var about = ui.Sentence("$TEXT_KINGDOMS_OTHERS", 26, TextAlignment.Left).At(20, 22, 190, 42);
        return ui.Inset(Room, 82, about, row).With(new IncomingAttackers
        {
            row = row.Transform,
            pool = new(Templates.Make("attacker", () => Attacker(ui)).Part<AttackerInfo>()),
        });
    }

    static SceneObject Attacker(Ui ui)
    {
        var face = ui.Face("avatars/fox", 52).At(0, 0);
        var time = ui.Amount("", 25, TextAlignment.Left).At(58, 8, 80, 36);
        return Ui.New("attacker").Sized(138, 52).Add(face, time)
            .With(new AttackerInfo { avatar = face.Find("picture")!.Image, timeText = time.Text });
    }

    static SceneObject Repair(Ui ui)
    {
        var part = Pieces.CostButton(ui, "blue").Named("repair").Sized(248, 116);
        var all = Pieces.CostButton(ui, "amber").Named("repair-all").Sized(248, 116);
        // Two buttons of 248 and the gap of 16 fill the 512 exactly.
        return ui.Row(16, part, all).Sized(Room, 116)
            .With(new BuildingRepairPanel { repairButton = part.Part<UpgradeButton>(), repairFullButton = all.Part<UpgradeButton>() });
    }

    static SceneObject Upgrade(Ui ui)
    {
        var level = ui.Word("", 32, TextAlignment.Left).At(20, 22, 220, 46);
        var gain = ui.Sentence("", 26, TextAlignment.Left).At(20, 70, 220, 40);
        gain.Text.Color = "#7BD65A";
        // Takes the same space as the button: 244 to 494 against 248 to 496. Shown together, one
        // would cover the other.
        var reason = ui.Sentence("", 24).At(244, 22, 250, 96);
        reason.Text.Color = Ui.Quiet;
        var button = Pieces.CostButton(ui, "blue").Named("upgrade").At(Room - 264, 12, 248, 116);
        var sparks = Pieces.Coins("upgrade").Centered();
        return ui.Inset(Room, 140, level, gain, reason, button, sparks).With(new BuildingUpgradePanel
        {
            upgradeLevelText = level.Text,
            upgradeHealthText = gain.Text,
            maxUpgradeTooltip = reason.Text,
            upgradeButton = button.Part<UpgradeButton>(),
            upgradeVFX = sparks.Part<Engine.Graphics.ParticleSystem>(),
        });
    }

    /// <summary>
    /// Three tiles in steps of 148. The caller adds the info button to this group too, but hands
    /// that one to RepairQuery and not to PlayerFortressButtons.
    /// </summary>
    static SceneObject Ways(Ui ui)
    {
        var build = ui.Tile("build", "$BTN_EDIT_FORTRESS").Named("build-mode").At(0, 0);
        var around = ui.Tile("tower", "$BTN_KINGDOM_BUILDINGS").Named("edit-buildings").At(148, 0);
        var party = ui.Tile("raid", "$BTN_MAP_PARTY").Named("edit-party").At(296, 0);
        return Ui.New("ways").Filling().Add(build, around, party).With(new PlayerFortressButtons
        {
            buildModeButton = build.Button, editFortButton = around.Button, editRaidPartyButton = party.Button,
        });
    }

    static SceneObject Heroes(Ui ui)
    {
        // Made into an array at once, so that the row and the pictures name the same three cards.
        // They need 3 * 150 + 2 * 16 = 482 of the 512.
        SceneObject[] cards = [.. Enumerable.Range(0, 3).Select(_ => ui.Card(150, "hero-marda-quill"))];
        return ui.Row(16, cards).Sized(Room, 216)
            .With(new CardPictureRow { pictures = [.. cards.Select(card => card.Part<CardPicture>())] });
    }

    static SceneObject Party(Ui ui, TargetPanels panels)
    {
        var state = ui.Sentence("", 28).At(0, 0, Room, 44);
        var back = ui.Button("night", "$BTN_CALL_BACK", size: 28).Named("call-back").At(0, 60, 248, 116);
        var now = Pieces.CostButton(ui, "blue").Named("arrive-now").At(264, 60, 248, 116);
        // Stands exactly where the speed-up button does and is added after it, so it would cover
        // that one if both were shown.
        var start = ui.Button("amber", "$BTN_START_ATTACK", "raid", 34, 60).Named("start").At(264, 60, 248, 116);
        var room = new LayoutElement();
        return Ui.New("party").Sized(Room, 176).Add(state, back, now, start).With(room, new RaidPartyQuery
        {
            panels = panels,
            room = room,
            stateText = state.Text,
            cancelRaidButton = back.Button,
            speedUpButton = now.Part<UpgradeButton>(),
            startRaidButton = start.Button,
        });
    }

    /// <summary>
    /// Gives out its button and its reason, so that fortress and outpost can have the same look
    /// with different queries. The caller adds the query, which needs both values.
    /// </summary>
    static SceneObject Attack(Ui ui, out FluidButton raid, out FluidText reason)
    {
        var why = ui.Sentence("", 25).At(0, -8, Room, 36);
        why.Text.Color = "#FFB454";
        var button = ui.Button("amber", "$BTN_RAID", "raid", 56, 94).Named("raid").At(0, 40, Room, 132);
        (raid, reason) = (button.Button, why.Text);
        return Ui.New("attack").Sized(Room, 172).Add(why, button);
    }

    static SceneObject Heading(Ui ui, string text) => ui.Word(text, 30, TextAlignment.Left).At(4, 0, 300, 42);

    /// <summary>
    /// Uses the same Window with two rows only: the card with its text beside it, and the repair
    /// button. The component sits on the group around the window.
    /// </summary>
    [Template]
    public static SceneObject KingdomCardQuery(Ui ui)
    {
        var close = ui.Square("close", "red", 70).Named("close").At(Width - 94, 11);
        var name = ui.Word("", 40, TextAlignment.Left).At(112, 24, 338, 56);
        var card = ui.Card(190, "map-terrace-quarry").At(0, 0);
        var reason = ui.Sentence("", 27, TextAlignment.Left).At(214, 0, Room - 214, 266);
        var broken = Ui.New("broken").Sized(Room, 266).Add(card, reason);
        var repair = Pieces.CostButton(ui, "amber").Named("repair").Sized(Room, 132);
        return ui.Group(Window(ui, [ui.Icon("build", 72).At(26, 12), name, close], broken, repair)).With(new KingdomCardQuery
        {
            exitButton = close.Button,
            kingdomCard = card.Part<CardPicture>(),
            cardNameText = name.Text,
            repairTimeText = reason.Text,
            repairButton = repair.Part<UpgradeButton>(),
        });
    }

    [Template]
    public static SceneObject MoveScreen(Ui ui)
    {
        var close = ui.Square("close", "red", 70).Named("close").At(Width - 94, 11);
        var coordinates = ui.Word("", 40, TextAlignment.Left).At(112, 24, 350, 56);
        // The preferred height of 84 holds however short or long the reason is, so the rows below
        // do not move when the text changes.
        var reason = ui.Sentence("", 27).With(new LayoutElement { Preferred = new(Room, 84) });
        var others = Others(ui);
        var move = Pieces.CostButton(ui, "amber").Named("move").Sized(Room, 132);
        return ui.Group(Window(ui, [ui.Icon("tower", 72).At(26, 12), coordinates, close], reason, others, move)).With(new MoveScreen
        {
            exitButton = close.Button,
            coordsText = coordinates.Text,
            reasonText = reason.Text,
            moveButton = move.Part<UpgradeButton>(),
            others = others.Part<IncomingAttackers>(),
            landColor = "#FFD680",
        });
    }
}
