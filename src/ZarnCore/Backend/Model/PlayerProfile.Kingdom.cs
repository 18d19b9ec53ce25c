using XnaGeometry;

namespace ZarnCore.Backend.Model;

public sealed partial class PlayerProfile
{
    /// <summary>The party that left last among those in this state.</summary>
    public KingdomRaidParty? MostRecentKingdomRaidPartyInState(RaidPartyStatus status) =>
        KingdomMap?.RaidParties?.Where(party => party.Status == status).MaxBy(party => party.DepartTs);

    public KingdomRaidParty? GetKingdomRaidParty(string? raidPartyId) => KingdomMap?.RaidParties?.Find(party => party.Id == raidPartyId);

    /// <summary>Takes the place of the party with the same id; one that is home leaves the list.</summary>
    public void UpdateKingdomRaidParty(KingdomRaidParty party)
    {
        if (KingdomMap is null) return;
        if (KingdomMap.RaidParties?.FindIndex(known => known.Id == party.Id) is >= 0 and var known) KingdomMap.RaidParties.RemoveAt(known);
        if (party.Status != RaidPartyStatus.home) (KingdomMap.RaidParties ??= []).Add(party);
    }

    public bool IsRaidPartyGoingToAttackLocation(int x, int y) =>
        KingdomMap?.RaidParties?.Exists(party =>
            party.Status == RaidPartyStatus.attacking && (party.Destination?.X, party.Destination?.Y) == (x, y)) == true;

    public bool IsRaidPartyAtttackingSpecialOutpost(OutpostEncounter encounter)
    {
        if (KingdomMap?.RaidParties is not { } parties) return false;
        var outposts = new List<Int2>();
        KingdomSpecialOutpostDataFacade.Instance.GetOutpostsOfType(encounter.ToString(), outposts);
        return parties.Exists(party => party.Status is not (RaidPartyStatus.returning or RaidPartyStatus.home)
            && party.Destination is { } target && outposts.Contains(new(target.X, target.Y)));
    }
}
