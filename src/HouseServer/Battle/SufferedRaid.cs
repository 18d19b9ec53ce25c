using System.Text.Json;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// A raid on the player's hold, fought turn by turn. The fight has a world of its own, so it doesn't matter what the player is doing
/// meanwhile.
/// </summary>
sealed record SufferedRaid(int Seed, CombatResults Results, string Recording)
{
    /// <summary>The raider's skill: he looks at his cards every fifteen seconds.</summary>
    const int TurnsBetweenCards = 60;

    public bool IsHeld => Results.DefenderStars > Results.AttackerStars;

    /// <summary>The rules by which it was fought, for its replay.</summary>
    public static Dictionary<string, JsonElement> Rules =>
        JsonElement.Parse(ZarnRulesDataKeysRegistry.Instance.GenerateSimVersions()).GetProperty("rulesDataVersions")
            .Deserialize<Dictionary<string, JsonElement>>()!;

    public static BattleType TypeOf(PlayerProfile raider) => raider.KingdomMap is null ? BattleType.Raid : BattleType.Fortress;

    public static SufferedRaid Fight(PlayerProfile raider, PlayerProfile defender, Dice dice, ICardPlayer? cards = null)
    {
        var (seed, door) = (dice.Next(int.MaxValue), dice.Next(int.MaxValue));
        if (raider.KingdomMap is { } map)
        {
            raider.KingdomRaidParty = raider.RaidParties;
            map.CardHealth = Weakened(raider.RaidParties[0], Forecast.HealthReduction(defender));
        }
        var target = raider.KingdomMap is null ? null : new KingdomBattleInfo { AttackType = KingdomBattleInfo.KingdomAttackType.Fortress };
        var battle = new HeadlessBattle(defender.Fortress!.RawData!, defender, raider, seed, target: target);
        battle.Enter(battle.OpenPortals[door % battle.OpenPortals.Count]);
        battle.FightToTheEnd(cards ?? new CardPlayer(TurnsBetweenCards));
        return new(seed, battle.Results, Convert.ToBase64String(battle.TakeRecording()));
    }

    /// <summary>What the player's buildings on the map take from every hero before he arrives.</summary>
    static List<CardHealth> Weakened(RaidParty party, int taken) =>
    [
        .. from hero in party.Cards.OfType<Card>()
           where hero.CardType == CardType.Hero
           select new CardHealth { CardId = hero.CardId, Health = Math.Max(1, HealHeroes.FullHealth(hero) - taken) },
    ];
}
