/*
 * Turns the fall of a storage room's heart into loot. RaidStorage finds the currencies that the
 * room stores at the heart's level, and Raid books loss and gain for each in
 * CombatResults.CurrencyRecovered and then announces them. FloorCurrency keeps the amounts whole;
 * the fractions it cuts off wait in two dictionaries, one for each side, until a throne room
 * falls.
 */
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>The loot for the heart of a storage room.</summary>
public sealed partial class CombatVictoryConditions
{
    const int ThroneRoom = 9;
    const int OtherThroneRoom = -1984903980;

    readonly Dictionary<CurrencyType, float> trimmedCurrencyLosts = new(8);
    readonly Dictionary<CurrencyType, float> trimmedCurrencyGains = new(8);

    void RaidStorage(Combatant heart, int roomId)
    {
        if (AttackingPlayer.Instance?.Profile is not { } attacker || DefendingPlayer.Instance?.Profile is not { } defender) return;
        foreach (var storage in Tables.Storages.Rows)
        {
            if (storage.RoomId != roomId || storage.Level != heart.Level) continue;
            var capacity = CoreUtilities.CalculateFortressCapacity(defender, storage.Currency);
            if (!CoreUtilities.RaidableCurrencies.Contains(storage.Currency) || capacity <= 0) continue;
            // If this room makes up the defender's whole capacity, no later room could yield the
            // rest, so it pays 100 percent.
            var holdsAll = capacity == storage.Capacity;
            Raid(
                heart, storage.Currency,
                holdsAll ? 100 : combatConfig.RaidCurrencyRecoveryPctStorage,
                attacker, defender,
                roomId is ThroneRoom or OtherThroneRoom);
        }
    }

    void Raid(Combatant heart, CurrencyType currency, int percentage, PlayerProfile attacker, PlayerProfile defender, bool throneRoom)
    {
        CoreUtilities.GetTotalRaidableCurrencyAmountBeforeLimits(
            attacker, defender, currency, out var attackerAmount, out var defenderAmount);
        // Only the attacker's side is limited, and before the share is taken, so the percentage
        // applies to the limited amount.
        attackerAmount = CoreUtilities.LimitRaidAmount(attacker, currency, attackerAmount);
        var part = percentage / 100f;
        var loss = FloorCurrency(trimmedCurrencyLosts, currency, part * defenderAmount, throneRoom);
        var gain = FloorCurrency(trimmedCurrencyGains, currency, part * attackerAmount, throneRoom);
        // of three halves only two are there
        var (taken, reward) = (CombatResults.CurrencyRecovered, (RewardType)currency);
        // Keeps the sum over several rooms within the total: with 100 in all and 80 booked, a
        // share of 50 pays 20.
        loss = Math.Min(loss, Math.Max(0, defenderAmount - taken.GetDefenderCurrency(reward)));
        gain = Math.Min(gain, Math.Max(0, attackerAmount - taken.GetAttackerCurrency(reward)));
        taken.OffsetDefenderCurrency(reward, loss);
        taken.OffsetAttackerCurrency(reward, gain);
        taken.SetLeft(reward, Math.Max(0, attackerAmount - taken.GetAttackerCurrency(reward)));
        StorageRaidedEvent.SendMessage(heart, currency, gain, loss);
    }

    /// <summary>Fractions are added up and paid when the throne room falls.</summary>
    public static int FloorCurrency(Dictionary<CurrencyType, float> carriedFractions, CurrencyType currency, float amount, bool throneRoom)
    {
        var whole = (int)amount;
        var carried = amount - whole + carriedFractions.GetValueOrDefault(currency);
        if (throneRoom)
        {
            // 10.25 pays 10 and carries 0.25; a throne room's 5.5 then pays 5 plus 0.75 rounded to
            // 1, thus 6. An exact half goes to the even number.
            whole += (int)Math.Round((double)carried, MidpointRounding.ToEven);
            carried = 0;
        }
        carriedFractions[currency] = carried;
        return whole;
    }
}
