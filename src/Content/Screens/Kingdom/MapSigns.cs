/*
 * Puts together the kingdom map object and the templates for what stands on it. KingdomMap hangs
 * the map's components on one object and hands them factories: models and effects from
 * MapBuildings and Effects, and signs built here for players, outposts, harvesters and raid
 * parties, besides the menu of an empty hex. Each sign starts from the bare root that Sign makes,
 * has its parts hung on it, and ends with an info component that keeps references to them.
 */
using Content.Stage;
using Content.World.Map;
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.Audio;
using ZarnClient.Kingdoms;

namespace Content.Screens;

/// <summary>What the game shows on the kingdom map, with the signs over it.</summary>
static class MapSigns
{
    /// <summary>
    /// Shared by raids, borders and hex objects, so that the three work with the same
    /// HexBufferSize.
    /// </summary>
    const int Around = 2;

    /// <summary>
    /// Templates that need the Ui are built in lambdas, which carry it along; the others are passed
    /// as bare methods. The borders differ in strength as well as colour: the player's own has no
    /// alpha pair, the guild's AA is 170 of 255, about two thirds, and the others' 6B is 107, about
    /// 42 percent.
    /// </summary>
    [Template]
    public static SceneObject KingdomMap(Ui ui) => new SceneObject("").With(
        new MapDataHandler(),
        new KingdomMap { pieMenuTemplate = Templates.Make("hex", () => Hex(ui)), uiMapItemClick = UIAudioClipID.CardTap },
        new MapCardPlacement(),
        new MapHexLayout(),
        new RaidManager { HexBufferSize = Around, partyInfo = new(Templates.Make("party", () => Party(ui)).Part<RaidPartyInfo>()) },
        new MapBoundaries
        {
            HexBufferSize = Around,
            localPlayerBoundaryColor = "#FFD680",
            guildPlayerBoundaryColor = "#8FE0A8AA",
            otherPlayerBoundaryColor = "#BFE0FF6B",
        },
        new MapHexObjects
        {
            HexBufferSize = Around,
            building = Templates.Make("building", MapBuildings.Building),
            awake = Templates.Make("awake", Effects.Awake),
            shot = Templates.Make("shot", Effects.Spark),
            burst = Templates.Make("burst", MapBuildings.Burst),
            playerInfo = new(Templates.Make("player", () => Player(ui)).Part<PlayerBasicInfo>()),
            outpostInfo = new(Templates.Make("outpost", () => Outpost(ui)).Part<OutpostInfo>()),
            harvesterInfo = new(Templates.Make("harvester", () => Harvester(ui)).Part<HarvesterInfo>()),
        });

    /// <summary>Between the currencies above and the buttons below.</summary>
    static Yielding Yielding => new() { Above = 100, Below = 176 };

    /// <summary>The name below a neighbour's hold; over the player's own stands an arrow.</summary>
    static SceneObject Player(Ui ui)
    {
        var level = ui.Badge("", "blue");
        var name = ui.NameTag(24);
        var words = name.Text;
        // Two forms of the same plate, both centred on one spot: the tag with name and level, and
        // a badge with the level alone. PlayerBasicInfo gets both, and a level text for each.
        var (whole, brief) = (name.Add(level).Centered(), ui.Badge("", "blue"));
        var plate = ui.Group(whole, brief.Centered());
        // Makes the badge the second child; the lock is added after this and so comes last in the
        // tag.
        level.Transform.SiblingIndex = 1;
        var locked = ui.Icon("lock", 34);
        name.Add(locked);
        var own = ui.Icon("down", 64).Centered();
        var care = ui.Square("build", "blue", 60).Centered(0, -66);
        // Touches on the name and the arrow go through to the map. The care button is left out,
        // since it has to be pressed.
        foreach (var sign in (SceneObject[])[plate, own]) sign.With(new CanvasGroup { CatchesTouches = false });
        // Yielding makes a new component each time it is read, so signs do not share one. There
        // are two padlocks because the tag and the brief badge each hold their own.
        return Sign(plate, own, care).With(new CanvasGroup(), Yielding).With(new PlayerBasicInfo
        {
            plateOffset = new(0, 0, -2.4f),
            ownOffset = new(0, 6.5f, 0),
            nameText = words,
            playerLevelText = level.Text,
            briefLevelText = brief.Text,
            whole = whole,
            brief = brief,
            locks = [locked, Padlock(ui, brief)],
            plate = plate,
            own = own,
            care = care.Button,
            shieldVFXTemplate = Templates.Make("shield", MapBuildings.Shield),
        });
    }

    static SceneObject Outpost(Ui ui)
    {
        var level = ui.Badge("", "red");
        return Sign(level.Centered()).With(new CanvasGroup { CatchesTouches = false }, Yielding)
            .With(new OutpostInfo
            {
                nameOffset = new(0, 0, -2.2f),
                levelText = level.Text,
                offset = new(1.2f, 0, -1.6f),
                rotation = 180,
                locks = [Padlock(ui, level)],
            });
    }

    /// <summary>Beside a badge, which stays as it is.</summary>
    static SceneObject Padlock(Ui ui, SceneObject badge)
    {
        // Places are counted on a screen of 1920 by 1080, here from the right edge and the middle.
        // The icon of 34 thus covers the last 14 of the badge and sticks out by 20, and 540 - 17
        // centres it in height. IgnoresLayout keeps it from counting in the badge's own layout.
        var padlock = ui.Icon("lock", 34).At(Hang.R, 1920 - 14, 540 - 17).With(new LayoutElement { IgnoresLayout = true });
        badge.Add(padlock);
        return padlock;
    }

    static SceneObject Harvester(Ui ui)
    {
        // The icon begins at -12 and is 56 wide, so it ends at 44; the number starts at 48 and
        // clears it.
        var amount = ui.Amount("", 28).Filling(48, 0, 14, 0);
        var icon = ui.Icon("stone", 56).At(-12, -4);
        var edge = new SceneObject("edge", new RectTransform()).Filling(-3, -3, -3, -3)
            .With(new RoundedBox { Color = "#FFB454", Radius = 28, CatchesTouches = false });
        var sign = ui.Tray(136, 52, icon, amount).Add(edge).Centered();
        // As the first child the edge lies behind the icon and the number. It is 3 larger on each
        // side, so it shows as a rim around the tray.
        edge.Transform.SetAsFirstSibling();
        var left = ui.Amount("", 22).Filling();
        var timer = ui.Tray(110, 40, left).Centered();
        return Sign(sign, timer).With(new CanvasGroup { CatchesTouches = false }, Yielding).With(new HarvesterInfo
        {
            nameOffset = new(0, 3.6f, 0),
            countContainer = sign,
            timerContainer = timer,
            fullEdge = edge,
            countText = amount.Text,
            timerText = left.Text,
            icon = icon.Image,
        });
    }

    /// <summary>The first hero of a party in the air, its leader's name, and the time until it arrives.</summary>
    static SceneObject Party(Ui ui)
    {
        var hero = ui.Card(52, "hero-marda-quill").At(-16, -6);
        var name = ui.Word("", 20, TextAlignment.Left).Sized(162, 26);
        name.Text.SmallestSize = 16;
        var time = ui.Amount("", 22, TextAlignment.Left).Sized(162, 28);
        // who has arrived shows only his name
        var lines = Ui.New("lines").At(44, 0, 162, 66).Add(name, time)
            .With(new VerticalLayoutGroup { StretchesAcross = true, Alignment = TextAlignment.Left });
        var plate = ui.Tray(216, 66, hero, lines).Centered();
        // Gives the tray a button, which queryButton reads below, so this has to come first.
        plate.With(new FluidButton());
        return Sign(plate).With(new CanvasGroup(), Yielding).With(new RaidPartyInfo
        {
            nameOffset = new(0, -1.6f, 0),
            plate = plate,
            flight = Templates.Make("flight", MapBuildings.Flight),
            heroCard = hero.Part<CardPicture>(),
            playerNameText = name.Text,
            timeText = time.Text,
            queryButton = plate.Button,
            pathFriendlyColor = "#FFD98A",
            pathGuildColor = "#8FE0A8A0",
            pathEnemyColor = "#BFE0FF70",
        });
    }

    /// <summary>The menu of an empty hex.</summary>
    static SceneObject Hex(Ui ui)
    {
        var where = ui.Amount("", 26);
        var reason = ui.Sentence("", 24);
        var move = ui.Button("blue", "$TEXT_KINGDOMS_MOVE_FORTRESS", size: 28).Named("move-hold");
        var panel = ui.Panel(360, 190, children: [where.At(20, 12, 320, 40), reason.At(20, 50, 320, 60), move.At(20, 112, 320, 62)])
            .Centered();
        var menu = Sign(panel).With(new HexInfo
        {
            panel = panel,
            moveButton = move.Button,
            hexCoordText = where.Text,
            noteText = reason.Text,
        });
        // Handed over inactive, so the menu stays out of sight until something switches it on.
        menu.SetActive(false);
        return menu;
    }

    /// <summary>Hangs from the middle of its place on the screen.</summary>
    static SceneObject Sign(params ReadOnlySpan<SceneObject> parts) => new SceneObject("sign", new RectTransform()).Add(parts);
}
