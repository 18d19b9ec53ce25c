/*
 * Shows the menu of a chosen hex and finds out whether the fortress can move there. SetCoords
 * opens it and takes one of two ways: while the cooldown runs, OnLateUpdate keeps the remaining
 * time current, and without one Check tests the land and then asks the service. Both end in Show,
 * which sets button and note and passes the verdict to the move screen if that is open. They share
 * hexCoords, which CloseInfo resets, so that late answers can be told from current ones.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>Tells about the empty hex that the player has chosen, and whether his fortress could move there.</summary>
public sealed class HexInfo : Component
{
    /// <summary>The panel hangs below its hex, and stands above one that is lower on the screen than this share of its height.</summary>
    const float Lowest = 0.4f;

    const float Distance = 130;

    /// <summary>
    /// Held while the menu is closed, so that choosing the hex that was just closed opens it again
    /// instead of counting as the same hex twice.
    /// </summary>
    static readonly Int2 Nowhere = new(-1, -1);

    public required SceneObject panel;
    public required FluidButton moveButton;
    /// <summary>Below the coordinates stands what the move costs, or why there can't be one.</summary>
    public required FluidText hexCoordText, noteText;

    Int2 hexCoords = Nowhere;
    SceneObject? mark;
    /// <summary>
    /// While it is set, OnLateUpdate counts down; when the time is up it turns false and Check runs
    /// once.
    /// </summary>
    bool isCoolingDown;

    /// <summary>How long the player's fortress has to stay where it is; not at all from zero down.</summary>
    public static TimeSpan NextMoveTime
    {
        get
        {
            if (Fortress is not { } fortress) return TimeSpan.Zero;
            var minutes = Tuning.Kingdom.FortressMoveCooldownMinutes;
            var placed = BackendManager.ServerTimestampToDateTime(fortress.PlacementDate);
            // With a cooldown of 60 minutes, a fortress placed 45 minutes ago gives 15 minutes,
            // and one placed 90 minutes ago gives minus 30, which counts as free to move.
            return placed.AddMinutes(minutes) - BackendManager.UtcNowServerAdjusted;
        }
    }

    static FortressInfo? Fortress => LocalPlayer.LocalProfile.KingdomMap?.FortressInfo;
    static List<KingdomRaidParty>? RaidsOnFortress =>
        Fortress is { } fortress ? KingdomMapHelper.MapDataHandler?.GetHexData(fortress.Position)?.Irp : null;

    static StringTableComponent Texts => StringTableComponent.Instance!;
    static MoveScreen? Moving => Menu.Screen as MoveScreen;
    int Biome => MapHexBinaryData.Instance.GetBiome(hexCoords);

    /// <summary>The same hex again closes the menu.</summary>
    public void SetCoords(Int2 hex)
    {
        if (hex == hexCoords || !HexGrid.Contains(hex))
        {
            CloseInfo();
            return;
        }
        // Has to come before the new values are set: it resets hexCoords, and it removes the mark
        // of the previous hex, which would otherwise be left on the map once the field is
        // overwritten.
        CloseInfo();
        hexCoords = hex;
        hexCoordText.Text = KingdomMapHelper.NameOf(hex);
        SceneObject.SetActive(true);
        Transform.SetAsLastSibling();
        // The move screen gets the same facts through Show, so the panel stays hidden while it is
        // open.
        panel.SetActive(Moving is null);
        mark = BorderMesh.Mark(hex);
        isCoolingDown = NextMoveTime > TimeSpan.Zero;
        if (isCoolingDown) TellNextMove();
        else Check();
    }

    /// <returns>Whether there was anything to close.</returns>
    public bool CloseInfo()
    {
        // Read before the object is switched off, or the answer would be false each time.
        var wasOpen = SceneObject.ActiveSelf;
        Scene.Destroy(mark);
        (hexCoords, mark) = (Nowhere, null);
        SceneObject.SetActive(false);
        return wasOpen;
    }

    protected override void OnWake() => moveButton.Clicked.Add(Move);

    protected override void OnEnable()
    {
        GameMenuEventShowKingdomMapMoveScreen.AddListener(this, show =>
        {
            if (!show) CloseInfo();
        });
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, () => CloseInfo());
    }

    protected override void OnDestroy() => Scene.Destroy(mark);

    protected override void OnLateUpdate()
    {
        MapLabel.Follow(Transform, KingdomMapHelper.GetHexWorldPos(hexCoords));
        // Follow has just set the position that is compared here. On a screen 1000 high, a hex at
        // 300 is below the limit of 400 and gets the panel 130 above it; one at 600 gets it 130
        // below.
        panel.RectTransform.AnchoredPosition = new(0, Transform.Position.Y < Lowest * Screen.Size.Y ? Distance : -Distance);
        if (!isCoolingDown) return;
        isCoolingDown = NextMoveTime > TimeSpan.Zero;
        if (isCoolingDown) TellNextMove();
        else Check();
    }

    void TellNextMove() => Show(false, Texts.Localize("$TEXT_MOVE_FORTRESS_TIME") + Utility.FormatTimerText(NextMoveTime, true));

    /// <summary>The land has to be open and free; then the service has the last word.</summary>
    async void Check()
    {
        // A copy, because hexCoords can change during the await. The first test that fails gives
        // the reason: in biome 3 with level 2 unlocked, a guild member reads
        // $NOMOVE_FORTRESS_BIOME3.
        var hex = hexCoords;
        if (hex == Fortress?.Position) Show(false, "$TEXT_KINGDOMS_SAME_PLACE");
        else if (Biome < 0) Show(false, "$NOMOVE_FORTRESS_WATER");
        else if (Biome > KingdomMap.GetCurrentBiomeRestrictionLevel())
            Show(false, LocalPlayer.LocalProfile.Guild is null ? "$TEXT_KINGDOMS_LAND_OF_GUILDS" : $"$NOMOVE_FORTRESS_BIOME{Biome}");
        else if (!MapHexBinaryData.Instance.IsValidTileForFortressMove(hex, IsBuilt))
            Show(false, "$TEXT_KINGDOMS_INVALID_MOVE_LOCATION");
        else
        {
            // Keeps the button locked, with no reason given, until the service has answered.
            Show(false, "");
            var answer = await House.Service.ValidFortressLocation(hex.x, hex.y);
            // Another hex may have been chosen, or the menu closed, in the meantime; the answer is
            // then dropped.
            if (!this.IsAlive() || hex != hexCoords) return;
            Show(answer.ValidHex, answer.ValidHex ? "" : "$TEXT_KINGDOMS_INVALID_MOVE_LOCATION");
        }
    }

    /// <summary>
    /// As long as there are no map objects, a hex counts as not built on.
    /// </summary>
    static bool IsBuilt(Int2 hex) => KingdomMapHelper.MapHexObjects?.GetBuildingAtHex(hex) is not null;

    void Show(bool isValid, string reason)
    {
        moveButton.SetInteractable(isValid);
        noteText.Text = isValid
            ? $"<sprite={SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Stone)}>{Tuning.Kingdom.StoneToMoveInto(Biome)}"
            : reason;
        Moving?.InitFortress(RaidsOnFortress, hexCoords, Biome, isValid, reason);
    }

    void Move()
    {
        // Copied before the message is sent: should anything it sets off call CloseInfo, hexCoords
        // would be reset, and Biome is read from it.
        var (hex, biome) = (hexCoords, Biome);
        GameMenuEventShowKingdomMapMoveScreen.SendMessage(true);
        // Moving is looked up only after the message that asks for the move screen. This method
        // hands over the hex and requests no move itself.
        Moving?.InitFortress(RaidsOnFortress, hex, biome, valid: true, reason: "");
        CenterOnHexEvent.SendMessage(hex);
        panel.SetActive(false);
    }
}
