using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>What fortresses can hold, and what a battle may take from one.</summary>
public static class CoreUtilities
{
    public static readonly CurrencyType[] RaidableCurrencies = [CurrencyType.Gold, CurrencyType.Crystals, CurrencyType.PEP, CurrencyType.Stone];

    public static int CalculateFortressCapacity(PlayerProfile profile, CurrencyType currency)
    {
        var capacity = 0;
        foreach (var card in profile.FortressDeck ?? []) capacity += Capacity(card.CardId, card.Level, currency);
        if (currency != CurrencyType.Stone) return capacity;
        foreach (var placed in profile.KingdomMap?.FortressInfo?.KingdomCardsPlaced ?? [])
            capacity += Capacity(placed.CardId, profile.GetPlayerCard(placed.CardId)?.Level ?? 0, currency);
        return capacity;
    }

    static int Capacity(int cardId, int level, CurrencyType currency)
    {
        var (cards, storage) = (CardSimDataFacade.Instance, StorageProgressionDataFacade.Instance);
        if (cards.GetIndex(cardId) is not (>= 0 and var card)) return 0;
        return storage.GetTableIndex(cards.GetTargetID(card), level, currency) is >= 0 and var row ? storage.GetCapacity(row) : 0;
    }

    /// <summary>Stronger attackers take less from weaker defenders.</summary>
    public static void GetTotalRaidableCurrencyAmountBeforeLimits(
        PlayerProfile attacker, PlayerProfile defender, CurrencyType currency, out int attackerAmount, out int defenderAmount)
    {
        var raidable = (int)(GetKingdomRaidRewardMultiplier(currency) * defender.GetCurrencyAmount(currency));
        var scale = attacker.Level * GameTuningDataFacade.Instance.GetIntValue("raidableCurrencyPlayerLevelMultiplier");
        defenderAmount = raidable < 1 ? 0 : (int)(Math.Log(raidable) * scale);
        var levelFactor = Math.Max(0, 1 - 0.1f * (attacker.Level - defender.Level));
        attackerAmount = Math.Max((int)(levelFactor * defenderAmount), 0);
    }

    public static float GetKingdomRaidRewardMultiplier(CurrencyType currency) =>
        KingdomBattleInfo.Current is null ? 1 : GameTuningDataFacade.Instance.GetIntValue($"kingdomRaid{currency}Percent") / 100f;

    /// <summary>By what a day may bring, and by the room there is at home.</summary>
    public static int LimitRaidAmount(PlayerProfile attacker, CurrencyType currency, int amount)
    {
        if (!KingdomsStateContainer.IsInKingdoms && KingdomBattleInfo.Current is null && attacker.LeagueLevel != 0)
            amount = Math.Min(amount, GetAmountToDailyLimit(attacker, currency));
        return Math.Min(amount, Math.Max(CalculateFortressCapacity(attacker, currency) - attacker.GetCurrencyAmount(currency), 0));
    }

    public static int GetAmountToDailyLimit(PlayerProfile profile, CurrencyType currency)
    {
        var levels = PlayerLevelProgressionDataFacade.Instance;
        var row = levels.GetIndex(profile.Level, nameof(GetAmountToDailyLimit));
        var today = profile.DailyAccumulators ?? new();
        return Math.Max(0, currency switch
        {
            CurrencyType.Gold => levels.GetMaxBattleGoldPerDay(row) - today.RaidGold,
            CurrencyType.Crystals => levels.GetMaxBattleCrystalsPerDay(row) - today.RaidCrystals,
            CurrencyType.Stone => levels.GetMaxBattleStonePerDay(row) - today.RaidStone,
            CurrencyType.PEP => levels.GetMaxBattlePEPPerDay(row) - today.RaidPEP,
            _ => 0,
        });
    }

    /// <summary>While a battle is watched again, harvesters stand as they did then.</summary>
    public static TimeSpan HarvesterRunningTime(Harvester harvester) => HarvesterRunningTime(harvester.StartTime);

    public static TimeSpan HarvesterRunningTime(long startTimestamp) =>
        BackendManager.UtcNowServerAdjusted - BackendManager.ServerTimestampToDateTime(startTimestamp);

    /// <summary>The index is the harvester's row for its level.</summary>
    public static int GetCurrencyCountInHarvester(Harvester harvester, int tableIndex, TimeSpan runningTime)
    {
        var rules = HarvesterProgressionDataFacade.Instance;
        var broughtIn = Math.Min(runningTime.TotalSeconds * rules.GetRate(tableIndex), int.MaxValue / 2);
        return Math.Min(harvester.LocalStorage + (int)broughtIn, rules.GetCapacity(tableIndex));
    }
}
