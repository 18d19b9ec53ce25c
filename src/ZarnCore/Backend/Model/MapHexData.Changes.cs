/*
 * Finds out what has changed between two copies of a hex, so that views redraw only that.
 * CompareData is called on the new copy with the old one and sets three flags, for buildings, raid
 * parties and borders. The flags are local state and stay out of the JSON.
 */
using System.Text.Json.Serialization;

namespace ZarnCore.Backend.Model;

public sealed partial class MapHexData
{
    [JsonIgnore] public bool BuildingChanged { get; set; }
    [JsonIgnore] public bool RaidPartiesChanged { get; set; }
    [JsonIgnore] public bool BoundariesChanged { get; set; }

    public void SetAllChanged() => BuildingChanged = RaidPartiesChanged = BoundariesChanged = true;

    /// <summary>Clears the hex.</summary>
    public void ResetAll() => (BordIds, Building, Outpost, Orp, Irp) = (null, null, null, null, null);

    public void RemovedRaid(string raidId)
    {
        // A party may be in either list or in both, so both are searched. A null list or an index
        // of -1 fails the pattern, and nothing is removed.
        foreach (var parties in new[] { Irp, Orp })
            if (parties?.FindIndex(party => party.Id == raidId) is >= 0 and var index) parties.RemoveAt(index);
    }

    /// <summary>Marks the differences to the previous copy. Marks that no view has handled yet are kept.</summary>
    public void CompareData(MapHexData previous)
    {
        // A mark still set on the old copy carries over even if the data is equal, and the
        // comparison is then skipped.
        BuildingChanged = previous.BuildingChanged || !CompareBuildings(previous);
        RaidPartiesChanged = previous.RaidPartiesChanged || !CompareRaidParties(previous);
        BoundariesChanged = previous.BoundariesChanged || !CompareBoundaries(previous);
    }

    /// <summary>
    /// If this hex has no building, the two match only if the other has none either; the same goes
    /// for outposts.
    /// </summary>
    bool CompareBuildings(MapHexData other) =>
        Valid == other.Valid
        && LastDefeatedTs == other.LastDefeatedTs
        && (Building?.Compare(other.Building) ?? other.Building is null)
        && (Outpost?.Compare(other.Outpost) ?? other.Outpost is null);

    bool CompareRaidParties(MapHexData other) =>
        Alike(Orp, other.Orp, (one, two) => one.Compare(two)) && Alike(Irp, other.Irp, (one, two) => one.Compare(two));

    bool CompareBoundaries(MapHexData other) => Alike(BordIds, other.BordIds, (one, two) => one == two);

    /// <summary>
    /// Items are compared by position, so the same items in another order count as a change, as
    /// does null against an empty list. The counts are checked first because Zip stops at the
    /// shorter list: [a] and [a, b] would otherwise seem alike.
    /// </summary>
    static bool Alike<T>(List<T>? one, List<T>? two, Func<T, T, bool> alike) =>
        one is null || two is null ? one is null && two is null : one.Count == two.Count && one.Zip(two, alike).All(same => same);
}
