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
        if (visit.Profile.Level > KingdomMapTuningDataFacade.Instance.GetIntValue("heroHealFreeUntilLevel"))
            visit.Pay(CurrencyType.Crowns, heroes.Sum(hero => KingdomsCoreHelper.GetHeroHealCrownCost(hero, visit.Profile)), "heal heroes");
        foreach (var hero in heroes)
            if (KingdomsCoreHelper.GetCardHealth(hero, visit.Profile) is not null)
                Set(visit, hero, KingdomsCoreHelper.GetHeroHealth(hero, visit.Profile).MaxHealth);
    }

    public static int FullHealth(Card hero) =>
        CharacterSimDataFacade.Instance is var characters ? characters.GetMaxHealth(characters.IndexFromID(hero.TargetId), hero.Level) : 0;

    /// <summary>Without any health left he is knocked out.</summary>
    public static void Hurt(Visit visit, Card hero, int damage)
    {
        var before = KingdomsCoreHelper.GetHeroHealth(hero, visit.Profile);
        if (damage > 0) Set(visit, hero, Math.Max(0, (before.IsFull ? FullHealth(hero) : before.CurrentHealth) - damage));
    }

    /// <summary>He has rested for so much longer.</summary>
    public static void Hurry(Visit visit, int heroCardId, long time)
    {
        var health = visit.Profile.KingdomMap?.CardHealth?.Find(known => known.CardId == heroCardId);
        if (health?.LastUpdateTs is null
            || KingdomsCoreHelper.GetHeroHealth(visit.Profile.GetPlayerCard(heroCardId)!, visit.Profile).IsFull)
            throw Refusal.BadData($"hero {heroCardId} isn't tired");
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
