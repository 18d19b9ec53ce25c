using ZarnClient.Kingdoms;
using ZarnCore;
using Int2 = XnaGeometry.Int2;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>What a lesson looks for among the buildings that stand in view on the kingdom map.</summary>
/// <param name="Id">The type of an outpost, or the card of a building.</param>
/// <param name="Lowest">How far its level may be below the player's; a negative number.</param>
/// <param name="Highest">How far its level may be above the player's.</param>
public sealed record WantedBuilding(KingdomMapBuildingType Type, int Id, int Lowest, int Highest)
{
    public bool IsOwn { get; init; }
    public bool IsDestroyed { get; init; }

    /// <summary>Matters only for holds. Null for both.</summary>
    public bool? IsShielded { get; init; }

    /// <summary>The nearest one to the player's hold.</summary>
    public bool TryFind(out Int2 hex, out KingdomMapBuilding? building)
    {
        (hex, building) = (default, null);
        return KingdomMapHelper.MapHexObjects?.TryGetBuilding(Fits, out hex, out building) == true;
    }

    public bool Fits(Int2 hex, KingdomMapBuilding building)
    {
        if (building.BuildingType != Type || building.IsBurning != IsDestroyed
            || KingdomMapHelper.MapDataHandler?.GetHexData(hex) is not { } known) return false;
        if (Type == KingdomMapBuildingType.Outpost)
            return known.Outpost is { } outpost && (int)outpost.Type == Id && HasLevel(outpost.Lvl);
        return known.Building is { } built
            && built.CardId == (Type == KingdomMapBuildingType.Card ? Id : 0)
            && (built.OwnerId == LocalPlayer.LocalProfile.PlayerId) == IsOwn
            && (Type == KingdomMapBuildingType.Card || IsShielded is null || building.IsShielded == IsShielded)
            && HasLevel(built.Lvl);
    }

    bool HasLevel(int level) => level - LocalPlayer.LocalProfile.Level is var above && above >= Lowest && above <= Highest;
}
