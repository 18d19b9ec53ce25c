/*
 * Lets the player review and order the move of his fortress. InitFortress may run again while the
 * screen is open, for another hex or with new findings about the same one; it marks the land where
 * needed, then works out cost, explanation and button. MarkLand also sets buildingsLeft, which the
 * explanation reads, so it comes first. Move closes the screen before it asks the service, and
 * reports the move only if the service agrees.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>
/// Moves the player's fortress to the chosen hex, and marks the land that it would have there. While it is open, a tap on the map chooses
/// another hex.
/// </summary>
public sealed class MoveScreen : KingdomWindow
{
    static readonly Dictionary<ErrorCode, string> Explained = new()
    {
        [ErrorCode.KingdommapNotValidSpotForFortress] = "$ERROR_MSG_FORTRESS_SPOT_NO_LONGER_VALID",
        [ErrorCode.HandledCostMismatch] = "$TEXT_TOOLTIP_MOVE_NOT_ENOUGH_STONE",
    };

    public required FluidText coordsText, reasonText;
    public required UpgradeButton moveButton;
    public required IncomingAttackers others;
    public required Color landColor;

    Int2 hexPos;
    int moveCost, buildingsLeft;
    SceneObject? land;

    static PlayerProfile Player => LocalPlayer.LocalProfile;

    /// <param name="inboundRaids">Parties on their way to where the fortress stands now.</param>
    /// <param name="biome">The land of the hex; -1 for water.</param>
    /// <param name="reason">Why the fortress can't stand there; empty while nobody knows yet.</param>
    public void InitFortress(List<KingdomRaidParty>? inboundRaids, Int2 hex, int biome, bool valid, string reason)
    {
        // A repeated call for the same hex keeps the border. The check for null covers the first
        // call, when hexPos is still (0, 0) and could equal the hex.
        if (hex != hexPos || land is null) MarkLand(hex);
        hexPos = hex;
        moveCost = Tuning.Kingdom.StoneToMoveInto(Math.Max(1, biome));
        coordsText.Text = KingdomMapHelper.NameOf(hex);
        reasonText.Text = !Player.StoneUnlocked
                ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_STONE_LOCKED_TOOLTIP", Tuning.Unlocks.Stone)
            : valid && buildingsLeft > 0
                ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_KINGDOMS_MOVE_MOST", buildingsLeft)
            : valid ? "$TEXT_KINGDOMS_MOVE_ALL"
            : reason;
        others.Show(inboundRaids);
        moveButton.CanUpgrade = valid && moveCost > 0 && Player.StoneUnlocked;
        moveButton.SetData(moveCost, Player.Stone >= moveCost, RewardType.Stone);
    }

    protected override void InitViews()
    {
        base.InitViews();
        (moveButton.Title, moveButton.SpriteNumber) =
            ("$TEXT_KINGDOMS_MOVE_FORTRESS", SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Stone));
        moveButton.Clicked.Add(Move);
    }

    protected override void OnPop()
    {
        Scene.Destroy(land);
        land = null;
        GameMenuEventShowKingdomMapMoveScreen.SendMessage(false);
    }

    void MarkLand(Int2 hex)
    {
        Scene.Destroy(land);
        // The close surroundings and the land for the player's level may overlap; the set keeps
        // each hex once. Water and hexes beyond the map are left out.
        var hexes = HexGrid.Within(hex, 1).Concat(Tables.Land.Of(hex, Player.Level))
            .Where(one => HexGrid.Contains(one) && !MapHexBinaryData.Instance.IsHexWater(one)).ToHashSet();
        land = new SceneObject("NewLand").With(new MeshRenderer
        {
            Mesh = BorderMesh.Around(hexes, landColor), SharedMaterial = FlatMaterial.Of(null),
        });
        var own = Player.KingdomMap!.FortressInfo!;
        // Placed cards hold their hex relative to the fortress. Each is shifted along with it and
        // counted if its new hex isn't in the land: with 5 placed and 2 of them ending up in
        // water, buildingsLeft is 2.
        buildingsLeft = own.KingdomCardsPlaced.Count(placed =>
            !hexes.Contains(HexGrid.Moved(own.Position + new Int2(placed.Hex!.X, placed.Hex.Y), own.Position, hex)));
    }

    /// <summary>The map follows the fortress when the profile changes.</summary>
    async void Move()
    {
        // Read before the request, because the profile may hold the new position once the service
        // has answered, and the distance would then be zero.
        var (from, to, cost) = (Player.KingdomMap!.FortressInfo!.Position, hexPos, moveCost);
        Close();
        var answer = await House.WhileHandsAreTied(service =>
            service.MoveFortress(to.x, to.y, Player.CalculateExpectedCosts(RewardType.Stone, cost)));
        // After a refusal neither message below goes out, so nobody hears of a move that didn't
        // happen.
        if (!House.Agrees(answer, Explained)) return;
        var giant = Tables.SpecialOutposts.Nearest(OutpostEncounter.gateKeeper, to)!.Hex;
        KingdomMoveFortress.SendMessage(cost, HexGrid.Distance(from, to), HexGrid.Distance(to, giant), "null");
        CenterOnFortressEvent.SendMessage();
    }
}
