/*
 * Finds a layout that a player can build with the rooms, items and points he has. Plan tries the
 * drawn plans and then the holds of neighbours, and takes the first that Adapt can fit to him.
 * Adapt keeps the rooms he owns, puts his own defenders in place of the others, and adds traps
 * last, as far as his might points reach. Rooms and traps have separate budgets, both counted by
 * Points.
 */
using Workbench.Packing.Rules;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace Workbench.Pace;

/// <summary>
/// Builds as an attentive player does: after a plan for his level, but with his own rooms. At first he copies his neighbours.
/// </summary>
static class CarefulBuilder
{
    public static string PlansFile => Repository.PathOf("tools/Workbench/Pace/Plans.txt");

    /// <summary>Null if no plan suits him.</summary>
    public static string? Plan(PlayerProfile owner)
    {
        // The key breaks ties between holds of one level, so the same player gets the same plan
        // each time.
        var neighbours =
            from hold in StoredHolds.Owners
            where !hold.Key.StartsWith("campaign-", StringComparison.Ordinal)
            orderby hold.Value.Level descending, hold.Key
            select (hold.Key, hold.Value.Level, Plan: FortressLayout.Parse(StoredHolds.Layout(hold.Key)));
        // Evaluated lazily: neighbours' layouts are parsed only when no drawn plan up to his level
        // could be adapted. Within each group the highest level is tried first.
        return HoldPacker.Drawn(PlansFile).OrderByDescending(hold => hold.Level).Concat(neighbours)
            .Where(hold => hold.Level <= owner.Level)
            .Select(hold => Adapt(hold.Plan, owner))
            .FirstOrDefault(plan => plan is not null)?.ToString();
    }

    static FortressLayout? Adapt(FortressLayout plan, PlayerProfile owner)
    {
        // Keyed by the room's id, so he must have at most one card for each room.
        var own = owner.PlayerCards.Where(card => card.CardType == CardType.Room).ToDictionary(card => card.TargetId);
        var defenders = own.Values.Where(IsDefender).OrderByDescending(card => card.DisplayLevel).ToList();
        var (rooms, missing) = (new List<StoredRoom>(), new List<StoredRoom>());
        // MayStand looks at the rooms accepted so far, so this has to go one by one: of two copies
        // of a room that stands only once, the first stays and the second becomes missing.
        foreach (var room in plan.Rooms) (MayStand(room) ? rooms : missing).Add(room);
        // A replacement must fill the same 2 by 1 space, so one missing room of another size rules
        // out the whole plan.
        if (missing.Exists(room => !HasDefendersSize(room.TypeHashId))) return null;

        var row = Tables.PlayerLevels[owner.Level];
        var items = plan.Items.Where(item => item.BuildItemType != BuildItemType.Spell && own.ContainsKey(item.TypeHashId)).ToList();
        foreach (var room in missing)
        {
            // Takes the defender that stands least often, and of equals the one with the highest
            // level, as the list is sorted. With A twice and B once in the hold, the next is B,
            // and then A again.
            var instead = defenders.MinBy(defender => rooms.Count(standing => standing.TypeHashId == defender.TargetId))!;
            rooms.Add(room with { TypeHashId = instead.TargetId });
        }
        // Items other than spells share the budget of the rooms.
        if (Points(rooms.Select(room => room.TypeHashId).Concat(items.Select(item => item.TypeHashId)), CardType.Room)
            > row.MaxFortressPoints)
        {
            return null;
        }
        // In the order of the plan, a trap that would exceed the might points is left out, but a
        // cheaper one after it may still fit.
        foreach (var trap in plan.Items.Where(item => item.BuildItemType == BuildItemType.Spell && OwnsSpell(owner, item.TypeHashId)))
        {
            var traps = items.Where(item => item.BuildItemType == BuildItemType.Spell).Append(trap).Select(item => item.TypeHashId);
            if (Points(traps, CardType.Spell) <= row.MaxMightPoints) items.Add(trap);
        }
        return plan with { Rooms = [.. rooms], Items = [.. items], Title = owner.PlayerName, FortressName = "" };

        bool MayStand(StoredRoom room) =>
            own.TryGetValue(room.TypeHashId, out var card)
            && !(CardUtilities.StandsOnlyOnce(card) && rooms.Exists(standing => standing.TypeHashId == room.TypeHashId));
    }

    static bool OwnsSpell(PlayerProfile owner, int spell) =>
        owner.PlayerCards.Exists(card => card.CardType == CardType.Spell && card.TargetId == spell);

    static bool IsDefender(Card card) =>
        HasDefendersSize(card.TargetId)
        && Tables.Rooms[card.TargetId] is { IsRemovable: true, IsHarvester: false, Placement: RoomRulesDataFacade.Placement.Any }
        && !Tables.Storages.IsStorageRoom(card.TargetId);

    static bool HasDefendersSize(int room) => Tables.Rooms[room] is { Width: 2, Height: 1 };

    /// <summary>
    /// The price of a copy depends on how many equal ones came before: three of a kind are priced
    /// with 0, 1 and 2 earlier copies.
    /// </summary>
    static int Points(IEnumerable<int> things, CardType type) =>
        things.GroupBy(thing => thing).Sum(copies =>
            Enumerable.Range(0, copies.Count()).Sum(earlier =>
                CardUtilities.GetDynamicBuildModeCost(
                    CardUtilities.GetBaseBuildModeCost(type, copies.Key), earlier, type, copies.Key)));
}
