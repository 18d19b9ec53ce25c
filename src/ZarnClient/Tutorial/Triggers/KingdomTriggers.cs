using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>The player is at home or on the kingdom map, and no more windows will open on their own.</summary>
public sealed class FTUETriggerWhenYourFortressIsIdle : FTUETrigger
{
    public enum IdleTriggerType { FortressIdle, KingdomIdle, Either }

    public IdleTriggerType TriggerType { get; set; }

    public bool MeansHome => TriggerType != IdleTriggerType.KingdomIdle;
    bool MeansKingdom => TriggerType != IdleTriggerType.FortressIdle;

    public override void Init()
    {
        if (MeansHome) YourFortressScreenEnteredIdleState.AddListener(this, Report);
        if (MeansKingdom) KingdomScreenEnteredIdleState.AddListener(this, Report);
        CheckTriggerCompletion();
    }

    public override bool IsTriggered() =>
        MeansHome && YourFortressScreenFlow.Instance is { IsIdle: true } || MeansKingdom && KingdomScreenFlow.Instance is { IsIdle: true };
}

/// <summary>The player sees on the kingdom map that his walls are broken.</summary>
public sealed class FTUETriggerIsFortressDamaged : FTUETrigger
{
    public override void Init() => CheckTriggerCompletion();

    public override bool IsTriggered() => KingdomMapHelper.KingdomMap is not null
        && LocalPlayer.Instance?.Profile?.KingdomMap?.FortressInfo is { } fortress
        && fortress.FortressHealth != Tables.Walls[fortress.FortressLevel].Health;
}

/// <summary>Something of a kind stands on the kingdom map, as far as it is in view.</summary>
public sealed class FTUETriggerWhenKingdomBuildingInstanceExists : FTUETrigger
{
    public KingdomMapBuildingType BuildingType { get; set; }
    public OutpostEncounter OutpostType { get; set; }
    public int CardId { get; set; }
    public bool OwnedByLocalPlayer { get; set; }
    public bool IsShielded { get; set; }
    public bool Destroyed { get; set; }

    /// <summary>How far its level may be from the player's.</summary>
    public int LevelMinOffset { get; set; }

    public int LevelMaxOffset { get; set; }

    public override void Init()
    {
        KingdomMapBuildingInstanceCreated.AddListener(this, (hex, building) =>
        {
            if (IsWanted(hex, building)) Report();
        });
        CheckTriggerCompletion();
    }

    public override bool IsTriggered() => KingdomMapHelper.MapHexObjects?.TryGetBuilding(IsWanted, out _, out _) == true;

    bool IsWanted(Int2 hex, KingdomMapBuilding building)
    {
        if (building.BuildingType != BuildingType || building.IsBurning != Destroyed
            || KingdomMapHelper.MapDataHandler?.GetHexData(hex) is not { } known) return false;
        return BuildingType switch
        {
            KingdomMapBuildingType.Outpost => known.Outpost is { } outpost && outpost.Type == OutpostType && IsNearLevel(outpost.Lvl),
            KingdomMapBuildingType.Fortress => known.Building is { CardId: 0 } fortress
                && building.IsShielded == IsShielded && IsOwner(fortress) && IsNearLevel(fortress.Lvl),
            _ => known.Building is { } card && card.CardId == CardId && IsOwner(card) && IsNearLevel(card.Lvl),
        };
    }

    bool IsOwner(Building building) => (building.OwnerId == LocalPlayer.LocalProfile.PlayerId) == OwnedByLocalPlayer;

    bool IsNearLevel(int level) =>
        level - LocalPlayer.LocalProfile.Level is var above && above >= LevelMinOffset && above <= LevelMaxOffset;
}
