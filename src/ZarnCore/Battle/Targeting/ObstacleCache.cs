using XnaGeometry;

namespace ZarnCore;

/// <summary>Which object occupies a navigation position.</summary>
public sealed class ObstacleCache
{
    readonly Dictionary<Int3, StationaryCombatant> stationaryCombatantMap = new(1024);

    /// <summary>If two objects touch, the first one keeps the position.</summary>
    public void Add(Int3 position, StationaryCombatant combatant) => stationaryCombatantMap.TryAdd(position, combatant);

    public void Remove(Int3 position, StationaryCombatant combatant)
    {
        if (GetStationaryCombatant(position) == combatant) stationaryCombatantMap.Remove(position);
    }

    public StationaryCombatant? GetStationaryCombatant(Int3 position) => stationaryCombatantMap.GetValueOrDefault(position);
}
