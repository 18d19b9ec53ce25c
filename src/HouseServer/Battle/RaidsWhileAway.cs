using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// Other players raid the fortress while its owner is away. Their raids are fought when he comes back, for the hours that have passed.
/// </summary>
static class RaidsWhileAway
{
    const int FromLevel = 3;
    const long Hours = 4 * 3_600_000;
    const long LongestMemory = 7 * 86_400_000;
    const long Grace = 86_400_000;
    const int PercentAWatch = 35;
    const int Most = 3;

    /// <summary>The raids since the player was last here, newest last.</summary>
    public static List<BattleSummary> CatchUp(Visit visit)
    {
        var (profile, raids) = (visit.Profile, new List<BattleSummary>());
        if (profile.Level < FromLevel) return raids;
        var before = profile.KingdomMap?.FortressInfo is { } hold ? (hold.FortressHealth, hold.Position) : default;
        if (InboundRaid.Due(visit) is { } party
            && InboundRaid.Settle(visit, party, InboundRaid.Arrive(visit, party).Fight()) is { } arrived)
        {
            raids.Add(arrived);
        }
        // the player waits, so they are fought side by side, each as soon as it is known who comes
        foreach (var fights in Coming(visit).Select(raid => Task.Run(() => raid.Fight())).Chunk(Most))
        {
            foreach (var fight in fights)
            {
                if (fight.Result is not { } raid || raids.Count == Most || raid.Raid.At < profile.ShieldedUntilTs) continue;
                raids.Add(raid.Settle(visit));
            }
            if (raids.Count == Most) break;
        }
        if (profile.KingdomMap?.FortressInfo is { } now && (now.FortressHealth, now.Position) != before)
        {
            visit.Away.Add(new()
            {
                Name = WYWAEventType.fortressHealthChange,
                OldValue = before.FortressHealth,
                NewValue = now.Position == before.Position ? now.FortressHealth : 0,
            });
        }
        return raids;
    }

    /// <summary>All who would have come, if none of them had been so successful that the hold is shielded after him.</summary>
    static IEnumerable<ComingRaid> Coming(Visit visit)
    {
        var from = Math.Max(Math.Max(visit.Notes.LastSeen, visit.Profile.CreatedTs + Grace), visit.Now - LongestMemory);
        for (var watch = from / Hours + 1; watch <= visit.Now / Hours; watch++)
        {
            var dice = visit.Chance.For("night", visit.Player.Id, watch);
            if (watch * Hours >= visit.Profile.ShieldedUntilTs && dice.Next(100) < PercentAWatch)
                yield return Raiders.Next(visit, dice, watch * Hours);
        }
    }
}
