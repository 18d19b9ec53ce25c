using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>A harvester on the kingdom map at the level of its owner's card, and its content.</summary>
/// <param name="Rate">The seconds for one amount.</param>
public readonly record struct KingdomHarvesterInfo(
    CurrencyType Currency, int Rate, float Amount, int Capacity, int CurrentCount, TimeSpan RunningTime);

public static partial class CoreUtilities
{
    public static TimeSpan HarvesterRunningTime(Harvester harvester) => HarvesterRunningTime(harvester.StartTime);
    public static TimeSpan HarvesterRunningTime(KingdomHarvester harvester) => HarvesterRunningTime(harvester.StartTime);

    /// <summary>
    /// During a replay, harvesters have the content of the time when the battle began. If the start time is in the future, because the
    /// clock was turned back, the running time is 0.
    /// </summary>
    public static TimeSpan HarvesterRunningTime(long startTimestamp)
    {
        var now = ReplayStateComponent.Instance?.Battle is { } watched
            ? BackendManager.ServerTimestampToDateTime(watched.StartedTs)
            : BackendManager.UtcNowServerAdjusted;
        var running = now - BackendManager.ServerTimestampToDateTime(startTimestamp);
        return running > TimeSpan.Zero ? running : TimeSpan.Zero;
    }

    /// <summary>What a harvester room produces at the level of its owner's card; null if he doesn't have it.</summary>
    public static HarvesterRow? HarvesterRules(PlayerProfile profile, int roomId) =>
        Tables.Cards.Find(roomId, CardType.Room) is { } card && profile.GetPlayerCard(card.Id) is { } owned
            ? Tables.Harvesters.Find(roomId, owned.Level)
            : null;

    public static int GetCurrencyCountInHarvester(Harvester harvester, HarvesterRow rules, TimeSpan runningTime)
    {
        var broughtIn = (long)(runningTime.TotalSeconds * rules.Rate);
        return (int)Math.Min(harvester.LocalStorage + broughtIn, rules.Capacity);
    }

    /// <summary>The harvesters that are at least half full, with what they produce and contain.</summary>
    public static IEnumerable<(Harvester Harvester, CurrencyType Currency, int Amount)> FilledHarvesters(PlayerProfile profile)
    {
        foreach (var harvester in profile.Harvesters)
        {
            if (HarvesterRules(profile, harvester.RoomId) is not { } row) continue;
            var amount = GetCurrencyCountInHarvester(harvester, row, HarvesterRunningTime(harvester));
            if (amount > 0 && amount >= row.Capacity / 2) yield return (harvester, row.Currency, amount);
        }
    }

    /// <summary>The time until a harvester that was empty at the start has its first unit, in whole seconds.</summary>
    public static TimeSpan GetTimeUntilNextHarvest(HarvesterRow rules, TimeSpan runningTime)
    {
        var period = rules.Rate > 0 ? 1 / rules.Rate : 0;
        return TimeSpan.FromSeconds(Math.Ceiling(Math.Max(0, period - runningTime.TotalSeconds)));
    }

    /// <summary>What all harvesters in the fortress and on the kingdom map hold of a currency.</summary>
    [Offered]
    public static int GetHarvesterAmount(PlayerProfile profile, CurrencyType currency)
    {
        var amount = GetKingdomHarvesterAmount(profile, currency);
        foreach (var harvester in profile.Harvesters)
        {
            if (profile.FortressDeck?.Exists(card => card.CardType == CardType.Room && card.TargetId == harvester.RoomId) != true) continue;
            if (HarvesterRules(profile, harvester.RoomId) is { } rules && rules.Currency == currency)
                amount += GetCurrencyCountInHarvester(harvester, rules, HarvesterRunningTime(harvester));
        }
        return amount;
    }

    /// <summary>Returns an empty value if the player doesn't have the card.</summary>
    /// <param name="runningTime">Null for the time that has passed for the client.</param>
    public static KingdomHarvesterInfo GetKingdomHarvesterInfo(
        PlayerProfile profile, KingdomHarvester harvester, TimeSpan? runningTime = null)
    {
        var running = runningTime ?? HarvesterRunningTime(harvester);
        if (profile.GetPlayerCard(harvester.CardId) is not { } card || Tables.MapBuildings.Find(harvester.CardId) is not { } building)
            return new() { RunningTime = running };
        var amount = CombatUtilities.GetPercentageGrowth((float)building.HarvestAmount, building.PercentPerLevel, card.Level);
        var capacity = (int)CombatUtilities.GetPercentageGrowth((float)building.HarvestCapacity, building.PercentPerLevel, card.Level);
        return new(
            building.HarvestCurrency, building.HarvestSeconds, amount, capacity,
            GetCurrencyCountInKingdomHarvester(harvester.LocalStorage, building.HarvestSeconds, amount, capacity, running),
            running);
    }

    public static int GetCurrencyCountInKingdomHarvester(int localStorage, int rate, float amount, int capacity, TimeSpan runningTime) =>
        rate < 1 ? 0 : (int)MathF.Floor(MathF.Min((float)runningTime.TotalSeconds * amount / rate + localStorage, capacity));

    /// <summary>0 if the player doesn't have the card.</summary>
    /// <inheritdoc cref="GetKingdomHarvesterInfo"/>
    public static int GetCurrencyCountInKingdomHarvester(
        PlayerProfile profile, KingdomHarvester harvester, TimeSpan? runningTime = null) =>
        GetKingdomHarvesterInfo(profile, harvester, runningTime).CurrentCount;

    public static TimeSpan GetTimeUntilNextKingdomHarvest(int rate, TimeSpan runningTime) =>
        rate < 1 ? TimeSpan.Zero : TimeSpan.FromSeconds(rate - (long)runningTime.TotalSeconds % rate);

    public static int GetKingdomHarvesterAmount(PlayerProfile profile, CurrencyType currency)
    {
        var amount = 0;
        foreach (var placed in GetKingdomCardsPlaced(profile) ?? [])
        {
            if (placed.Harvester is null) continue;
            var harvester = GetKingdomHarvesterInfo(profile, placed.Harvester);
            if (harvester.Currency == currency) amount += harvester.CurrentCount;
        }
        return amount;
    }
}
