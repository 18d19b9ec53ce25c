using XnaGeometry;

namespace ZarnCore;

/// <summary>
/// Tells where raiders will go, by fighting their raid in advance. Whoever would fall gets up again, so that all of the way is seen.
/// </summary>
public static class RaidForecast
{
    /// <param name="battle">A battle that hasn't begun.</param>
    /// <param name="cards">Whoever plays the raiders' cards.</param>
    /// <returns>Where each raider comes by, in order.</returns>
    public static IEnumerable<IReadOnlyList<Int3>> WaysThrough(HeadlessBattle battle, int portal, ICardPlayer? cards)
    {
        Dictionary<int, List<Int3>> ways = [];
        using var inside = battle.World.Enter();
        CombatEventsCombatantMoved.AddListener((who, to, _, _) =>
        {
            if (who.TeamId != Constants.AttackerTeamID || who.OwnerId != 0) return;
            if (!ways.TryGetValue(who.Id, out var way)) ways.Add(who.Id, way = []);
            way.Add(to);
        });
        battle.Enter(portal);
        while (battle.Outcome == CombatOutcome.InProgress)
        {
            battle.AdvanceTurn(cards);
            foreach (var raider in battle.Sim.State.Attackers) raider.CombatStats.Health = raider.CombatStats.MaxHealth;
        }
        return ways.Values;
    }
}
