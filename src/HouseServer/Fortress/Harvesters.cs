/*
 * Works out what harvester rooms have produced and pays it to the player. Nothing runs in between:
 * BankHarvester computes the amount from the time since StartTime, puts it into LocalStorage and
 * restarts the clock. Collect banks first and then moves the stored amount into the player's
 * currency.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Rooms that produce currencies over time. All rooms of one type share a record.</summary>
static class Harvesters
{
    [Answers("CollectFromHarvester", ProfileShape.Core)]
    public static void Collect(Visit visit, Fields request)
    {
        var roomId = request.NumberInText("roomId");
        var harvester = visit.Profile.Harvesters.Find(harvester => harvester.RoomId == roomId)
            ?? throw Refusal.TooLate("no such harvester");
        visit.BankHarvester(roomId);

        var currency = CoreUtilities.HarvesterRules(visit.Profile, roomId)!.Currency;
        // What doesn't fit stays in the harvester: with 500 stored and space for 300, he earns 300
        // and 200 remain.
        var taken = Math.Min(harvester.LocalStorage, CoreUtilities.GetFreeCapacity(visit.Profile, currency));
        visit.Earn(currency, taken, $"harvester {roomId}");
        harvester.LocalStorage -= taken;
        if (taken > 0)
            visit.Count(MissionPlusRequirementType.CollectFromHarvester, target: Tables.Cards[roomId, CardType.Room].Id);
    }

    /// <summary>Stores what was produced so far, before the room's level changes and with it the rate.</summary>
    public static void BankHarvester(this Visit visit, int roomId)
    {
        // A room without a record is passed over, so callers needn't check whether it is a
        // harvester.
        if (visit.Profile.Harvesters.Find(harvester => harvester.RoomId == roomId) is not { } harvester) return;
        var running = BackendManager.ServerTimestampToDateTime(visit.Now) - BackendManager.ServerTimestampToDateTime(harvester.StartTime);
        harvester.LocalStorage = CoreUtilities.GetCurrencyCountInHarvester(
            harvester, CoreUtilities.HarvesterRules(visit.Profile, roomId)!, running);
        // The time up to now is already in LocalStorage and would be counted twice if the clock
        // ran on.
        harvester.StartTime = visit.Now;
    }
}
