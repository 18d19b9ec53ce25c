using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The health of heroes who have fought on the map.</summary>
static class HealHeroes
{
    /// <summary>Free for beginners. A healed hero stays in the list, because the client keeps the entries that are missing.</summary>
    [Answers("HealHeroesToFull", ProfileShape.Core)]
    public static void HealToFull(Visit visit, Fields request)
    {
        var heroes = request.Numbers("heroCardIds").Distinct().Select(visit.Profile.GetPlayerCard).OfType<Card>().ToList();
        if (visit.Profile.Level > Tuning.Kingdom.HeroHealFreeUntilLevel)
        {
            var price = heroes.Sum(hero => KingdomsCoreHelper.GetHeroHealCrownCost(hero, visit.Profile, visit.Now));
            visit.Pay(CurrencyType.Crowns, price, "heal heroes");
        }
        foreach (var hero in heroes)
            if (KingdomsCoreHelper.GetCardHealth(hero, visit.Profile) is not null)
                Set(visit, hero, HealthOf(visit, hero).MaxHealth);
    }

    public static KingdomsCoreHelper.CardHealthRegenerationInfo HealthOf(Visit visit, Card hero) =>
        KingdomsCoreHelper.GetHeroHealth(hero, visit.Profile, visit.Now);

    public static int FullHealth(Card hero) => Tables.Characters[hero.TargetId].MaxHealth(hero.Level);

    /// <summary>Whoever has rested goes to battle with the health of now, which the client has to know before it begins.</summary>
    public static void GoToBattle(Visit visit, KingdomRaidParty party)
    {
        var tired = HeroesOf(visit, party)
            .Where(hero => KingdomsCoreHelper.GetCardHealth(hero, visit.Profile) is { LastUpdateTs: not null }).ToList();
        if (tired.Count == 0) return;
        foreach (var hero in tired) Set(visit, hero, HealthOf(visit, hero).CurrentHealth);
        var map = visit.Profile.KingdomMap!;
        visit.Push("KingdomMapSync", new { map.FortressInfo, cardHealth = map.CardHealth });
    }

    /// <summary>Without any health left he is knocked out.</summary>
    public static void ComeHome(Visit visit, Card hero, int health)
    {
        if (health < FullHealth(hero) || KingdomsCoreHelper.GetCardHealth(hero, visit.Profile) is not null)
            Set(visit, hero, Math.Clamp(health, 0, FullHealth(hero)));
    }

    public static IEnumerable<Card> HeroesOf(Visit visit, KingdomRaidParty party) =>
        (party.HeroCards ?? []).Select(visit.Profile.GetPlayerCard).OfType<Card>();

    /// <summary>He has rested for so much longer.</summary>
    public static void Hurry(Visit visit, int heroCardId, long time)
    {
        var health = visit.Profile.KingdomMap?.CardHealth?.Find(known => known.CardId == heroCardId);
        if (health?.LastUpdateTs is null || HealthOf(visit, visit.Profile.GetPlayerCard(heroCardId)!).IsFull)
            throw Refusal.TooLate($"hero {heroCardId} isn't tired");
        health.LastUpdateTs -= time;
    }

    /// <summary>He recovers from now on.</summary>
    static void Set(Visit visit, Card hero, int health)
    {
        var list = visit.Profile.KingdomMap!.CardHealth ??= [];
        list.RemoveAll(known => known.CardId == hero.CardId);
        list.Add(new() { CardId = hero.CardId, Health = health, LastUpdateTs = visit.Now, WasKOed = health == 0 });
    }
}
