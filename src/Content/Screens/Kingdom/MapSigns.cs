using System.Numerics;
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
    const int Around = 2;

    [Template] public static SceneObject KingdomMap(Ui ui) => new SceneObject("").With(
        new MapDataHandler(),
        new KingdomMap { pieMenuTemplate = Templates.Make("hex", () => Hex(ui)), uiMapItemClick = UIAudioClipID.CardTap },
        new MapCardPlacement(),
        new MapHexLayout(),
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
            playerInfo = new(Templates.Make("player", () => Player(ui)).Part<PlayerBasicInfo>()),
            outpostInfo = new(Templates.Make("outpost", () => Outpost(ui)).Part<OutpostInfo>()),
            harvesterInfo = new(Templates.Make("harvester", () => Harvester(ui)).Part<HarvesterInfo>()),
        });

    /// <summary>The name below a neighbour's hold; over the player's own stands an arrow.</summary>
    static SceneObject Player(Ui ui)
    {
        var (level, name) = (ui.Badge("", "blue"), ui.Word("", 24, TextAlignment.Left));
        var plate = Plate(ui, level, name);
        var own = ui.Icon("down", 64).Centered();
        return Sign(plate, own).With(new PlayerBasicInfo
        {
            plateOffset = new(0, 0, -2.4f),
            ownOffset = new(0, 6.5f, 0),
            nameText = name.Text,
            playerLevelText = level.Text,
            plate = plate,
            own = own,
            shieldVFXTemplate = Templates.Make("shield", MapBuildings.Shield),
        });
    }

    static SceneObject Outpost(Ui ui)
    {
        var level = ui.Badge("", "red");
        return Sign(level.Centered())
            .With(new OutpostInfo { nameOffset = new(0, 0, -2.2f), levelText = level.Text, offset = new(1.4f, 0, -0.8f) });
    }

    static SceneObject Harvester(Ui ui)
    {
        var amount = ui.Amount("", 28).Filling(48, 0, 14, 0);
        var icon = ui.Icon("stone", 56).At(-12, -4);
        var edge = new SceneObject("edge", new RectTransform()).Filling(-3, -3, -3, -3)
            .With(new RoundedBox { Color = "#FFB454", Radius = 28, CatchesTouches = false });
        var sign = ui.Tray(136, 52, icon, amount).Add(edge).Centered();
        edge.Transform.SetAsFirstSibling();
        var left = ui.Amount("", 22).Filling();
        var timer = ui.Tray(110, 40, left).Centered();
        return Sign(sign, timer).With(new HarvesterInfo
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

    /// <summary>The menu of an empty hex.</summary>
    static SceneObject Hex(Ui ui)
    {
        var (where, reason) = (ui.Amount("", 26), ui.Sentence("", 24));
        var move = ui.Button("blue", "$TEXT_KINGDOMS_MOVE_FORTRESS", size: 28).Named("move-hold");
        var panel = ui.Panel(360, 190, children: [where.At(20, 12, 320, 40), reason.At(20, 50, 320, 60), move.At(20, 112, 320, 62)])
            .Centered(0, 130);
        var menu = Sign(panel).With(new HexInfo
        {
            panel = panel, moveButton = move.Button, hexCoordText = where.Text, invalidText = reason.Text,
        });
        menu.SetActive(false);
        return menu;
    }

    static SceneObject Plate(Ui ui, SceneObject level, SceneObject name)
    {
        var row = ui.Row(8, level, name).Filling(0, 0, 16, 0);
        row.Part<HorizontalLayoutGroup>().Alignment = TextAlignment.Left;
        return ui.Tray(190, 40, row).Centered();
    }

    /// <summary>Nothing on a sign keeps taps from the map, but buttons do.</summary>
    static SceneObject Sign(params ReadOnlySpan<SceneObject> parts) => new SceneObject("sign", new RectTransform()).Add(parts);
}
