using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// The player's parties on the map. Only the times of a journey are stored. What has come due since is done in the right order, whenever
/// somebody asks.
/// </summary>
static class RaidParties
{
    /// <summary>How long a party waits before its target.</summary>
    const long Patience = 8 * 3_600_000;

    /// <summary>Long.MaxValue while nobody is on the way.</summary>
    public static long NextDue(PlayerProfile profile) =>
        (profile.KingdomMap?.RaidParties ?? []).Select(DueAt).DefaultIfEmpty(long.MaxValue).Min();

    /// <summary>Parties arrive, lose patience and come home, each at its own time.</summary>
    public static void GoOn(Visit visit)
    {
        if (NextDue(visit.Profile) > visit.Now) return;
        while (visit.Parties().MinBy(DueAt) is { } party && DueAt(party) <= visit.Now)
        {
            if (party.Status == RaidPartyStatus.attacking) party.Status = RaidPartyStatus.sieging;
            else if (party.Status == RaidPartyStatus.sieging) TurnRound(party, DueAt(party));
            else party.Status = RaidPartyStatus.home;
            visit.Tell(party);
        }
    }

    /// <summary>After the game was ended in the middle of an assault, the party waits before its target again.</summary>
    public static void LeaveAssaults(Visit visit)
    {
        foreach (var party in visit.Profile.KingdomMap?.RaidParties ?? [])
            if (party.Status == RaidPartyStatus.assaulting) party.Status = RaidPartyStatus.sieging;
    }

    public static void TurnRound(KingdomRaidParty party, long at) => (party.Status, party.DepartTs) = (RaidPartyStatus.returning, at);

    /// <summary>The client changes its list in the same way, so that both keep the same order.</summary>
    public static void Tell(this Visit visit, KingdomRaidParty party)
    {
        visit.Profile.UpdateKingdomRaidParty(party);
        visit.Push("KingdomMapRaidPartySync", new { raidParty = party });
    }

    /// <inheritdoc cref="Tell"/>
    public static void AnswerWith(this Visit visit, KingdomRaidParty party)
    {
        visit.Profile.UpdateKingdomRaidParty(party);
        visit.Answer["raidParty"] = party;
    }

    public static long ArrivalOf(KingdomRaidParty party) => party.DepartTs + party.TravelTime * 1000;

    static long DueAt(KingdomRaidParty party) => party.Status switch
    {
        RaidPartyStatus.sieging => ArrivalOf(party) + Patience,
        RaidPartyStatus.assaulting => long.MaxValue,
        _ => ArrivalOf(party),
    };
}
