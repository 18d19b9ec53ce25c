using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnCore;

public static partial class CoreUtilities
{
    /// <summary>The loot of the battle or the target that the player is looking at.</summary>
    public static void GetTotalRaidableCurrencyAmountBeforeLimits(
        PlayerProfile attacker, PlayerProfile defender, CurrencyType currency, out int attackerAmount, out int defenderAmount) =>
        GetTotalRaidableCurrencyAmountBeforeLimits(
            attacker, defender, currency, IsLootFromKingdomMap, out attackerAmount, out defenderAmount);

    /// <summary>The loot before limits. A stronger attacker gets less from a weaker defender.</summary>
    public static void GetTotalRaidableCurrencyAmountBeforeLimits(
        PlayerProfile attacker, PlayerProfile defender, CurrencyType currency, bool isOnKingdomMap, out int attackerAmount,
        out int defenderAmount)
    {
        var harvested = Tuning.Game.LootPercentOfHarvesters / 100f * GetKingdomHarvesterAmount(defender, currency);
        var raidable = (int)(RewardMultiplier(currency, isOnKingdomMap) * defender.GetCurrencyAmount(currency) + harvested);
        var scale = attacker.Level * Tuning.Game.LootPerPlayerLevel;
        defenderAmount = raidable < 1 ? 0 : (int)(Math.Log(raidable) * scale);
        var levelFactor = Math.Max(0, 1 - 0.1f * (attacker.Level - defender.Level));
        attackerAmount = Math.Max((int)(levelFactor * defenderAmount), 0);
    }

    /// <summary>Holds on the map that are further below the player's level than this have neither loot nor a vault for him.</summary>
    public static int MostLevelsBelow(PlayerProfile attacker) => Tables.PlayerLevels[attacker.Level].MaxLevelDifference;

    public static bool IsWorthARaid(PlayerProfile attacker, int defenderLevel) =>
        attacker.Level - defenderLevel <= MostLevelsBelow(attacker);

    /// <summary>How much of a currency the raid that the player is looking at brings; 1 outside the kingdom map.</summary>
    [Offered]
    public static float GetKingdomRaidRewardMultiplier(CurrencyType currency) => RewardMultiplier(currency, IsLootFromKingdomMap);

    static bool IsLootFromKingdomMap =>
        KingdomBattleInfo.Current is not null
        || GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(GameModeKingdoms)) == true;

    static float RewardMultiplier(CurrencyType currency, bool isOnKingdomMap) =>
        isOnKingdomMap ? Tuning.Game.KingdomRaidPercent(currency) / 100f : 1;

    /// <summary>Applies the daily limit, the free storage, and what the campaign has already paid today.</summary>
    public static int LimitRaidAmount(PlayerProfile attacker, CurrencyType currency, int amount) =>
        LimitRaidAmount(attacker, currency, amount, KingdomsStateContainer.IsInKingdoms || KingdomBattleInfo.Current is not null);

    /// <summary>Raids on the kingdom map aren't limited by the day.</summary>
    public static int LimitRaidAmount(PlayerProfile attacker, CurrencyType currency, int amount, bool isOnKingdomMap)
    {
        if (!isOnKingdomMap && HasDailyLimit(attacker))
            amount = Math.Min(amount, GetAmountToDailyLimit(attacker, currency));
        return LimitCampaignRaidAmount(attacker, Math.Min(amount, GetFreeCapacity(attacker, currency)));
    }

    /// <summary>Nobody is held back before he has reached his first league.</summary>
    public static bool HasDailyLimit(PlayerProfile player) => player.LeagueLevel != 0;

    public static int GetAmountToDailyLimit(PlayerProfile profile, CurrencyType currency)
    {
        if (Tables.PlayerLevels.Find(profile.Level) is not { } row) return 0;
        var today = profile.DailyAccumulators ?? new();
        return Math.Max(0, currency switch
        {
            CurrencyType.Gold => row.MaxBattleGoldPerDay - today.RaidGold,
            CurrencyType.Crystals => row.MaxBattleCrystalsPerDay - today.RaidCrystals,
            CurrencyType.Stone => row.MaxBattleStonePerDay - today.RaidStone,
            CurrencyType.PEP => row.MaxBattlePEPPerDay - today.RaidPEP,
            _ => Unknown(currency),
        });
    }

    public static int LimitCampaignRaidAmount(PlayerProfile profile, int amount) =>
        CombatMetadataComponent.Instance?.CampaignLevel is { } level
        && BackendManager.UtcNowServerAdjustedTs < CampaignUtilities.PaysFrom(level, profile)
            ? 0
            : amount;

    static int Unknown(CurrencyType currency)
    {
        Log.Error($"Failed to get amount to daily limit for {currency}.");
        return 0;
    }
}
