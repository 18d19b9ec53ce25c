using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The loot for the heart of a storage room.</summary>
public sealed partial class CombatVictoryConditions
{
    const int ThroneRoom = 9;
    const int OtherThroneRoom = -1984903980;

    readonly List<int> raidedStorage = new(8);
    readonly Dictionary<CurrencyType, float> trimmedCurrencyLosts = new(8);
    readonly Dictionary<CurrencyType, float> trimmedCurrencyGains = new(8);

    void RaidStorage(Combatant heart, int roomId)
    {
        if (AttackingPlayer.Instance?.Profile is not { } attacker || DefendingPlayer.Instance?.Profile is not { } defender) return;
        var storage = StorageProgressionDataFacade.Instance;
        storage.GetTableIndexes(roomId, heart.Level, raidedStorage);
        foreach (var row in raidedStorage)
        {
            var currency = storage.GetCurrency(row);
            var capacity = CoreUtilities.CalculateFortressCapacity(defender, currency);
            if (!CoreUtilities.RaidableCurrencies.Contains(currency) || capacity <= 0) continue;
            var holdsAll = capacity == storage.GetCapacity(row);
            Raid(
                heart, currency,
                holdsAll ? 100 : combatConfig.RaidCurrencyRecoveryPctStorage,
                attacker, defender,
                roomId is ThroneRoom or OtherThroneRoom);
        }
    }

    void Raid(Combatant heart, CurrencyType currency, int percentage, PlayerProfile attacker, PlayerProfile defender, bool throneRoom)
    {
        CoreUtilities.GetTotalRaidableCurrencyAmountBeforeLimits(
            attacker, defender, currency, out var attackerAmount, out var defenderAmount);
        attackerAmount = CoreUtilities.LimitRaidAmount(attacker, currency, attackerAmount);
        var part = percentage / 100f;
        var loss = FloorCurrency(trimmedCurrencyLosts, currency, part * defenderAmount, throneRoom);
        var gain = FloorCurrency(trimmedCurrencyGains, currency, part * attackerAmount, throneRoom);
        CombatResults.CurrencyRecovered.OffsetDefenderCurrency((RewardType)currency, loss);
        CombatResults.CurrencyRecovered.OffsetAttackerCurrency((RewardType)currency, gain);
        StorageRaidedEvent.SendMessage(heart, currency, gain, loss);
    }

    /// <summary>Fractions are added up and paid when the throne room falls.</summary>
    public static int FloorCurrency(Dictionary<CurrencyType, float> carriedFractions, CurrencyType currency, float amount, bool throneRoom)
    {
        var whole = (int)amount;
        var carried = amount - whole + carriedFractions.GetValueOrDefault(currency);
        if (throneRoom)
        {
            whole += (int)Math.Round((double)carried, MidpointRounding.ToEven);
            carried = 0;
        }
        carriedFractions[currency] = carried;
        return whole;
    }
}
