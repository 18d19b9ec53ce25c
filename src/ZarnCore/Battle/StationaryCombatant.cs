using XnaGeometry;

namespace ZarnCore;

/// <summary>What stands in the way: of everybody, or only of attackers. The vertical kinds are hatches in a floor.</summary>
public enum ObstacleType { None, Horizontal, Vertical, FriendlyHorizontal, FriendlyVertical }

/// <summary>A combatant that stays where it was put: turrets, hearts, gates and hatches.</summary>
public sealed class StationaryCombatant : Combatant
{
    public Int3 MinFootprint { get; private set; }
    public Int3 MaxFootprint { get; private set; }
    public ObstacleType ObstacleType { get; private set; }

    /// <summary>Width along the floor and depth, in navigation nodes.</summary>
    public void SetFootprint(int[] footprint)
    {
        var covers = footprint[0] != 0 || footprint[1] != 0;
        if (covers) CalculateFootprint(footprint, Position);
        else MinFootprint = MaxFootprint = Position;
        OccupiesNavigationNode = covers && !IsFlying;
    }

    public void SetObstacleType(ObstacleType obstacleType)
    {
        ObstacleType = obstacleType;
        IsObstacle = obstacleType != ObstacleType.None;
    }

    /// <summary>An even size puts the extra node on the high side.</summary>
    public void CalculateFootprint(int[] footprint, Int3 position)
    {
        MinFootprint = position - new Int3((footprint[0] - 1) / 2, 0, (footprint[1] - 1) / 2) * 4;
        MaxFootprint = MinFootprint + new Int3(footprint[0] - 1, 0, footprint[1] - 1) * 4;
    }
}
