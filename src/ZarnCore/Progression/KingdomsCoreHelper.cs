using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>What a promotion takes off the price of time on the kingdom map.</summary>
public enum KingdomsTimersSpeedUpPromotionLevel { Free, PercentOff50, None }

/// <summary>
/// How heroes recover after raids on the kingdom map, and what it costs to heal them at once. Without a player the local one is used.
/// </summary>
public static class KingdomsCoreHelper
{
    const int FullHealth = 100;

    /// <summary>The health of a hero who recovers evenly between two times.</summary>
    /// <param name="At">Null for the client, to whom each call returns the value for the current time.</param>
    public sealed record CardHealthRegenerationInfo(int StartHealth, int MaxHealth, DateTime StartTime, DateTime EndTime, long? At = null)
    {
        public int CurrentHealth => IsFull ? MaxHealth : (int)((MaxHealth - StartHealth) * Progress + StartHealth);
        public float CurrentHealthPercentage => (float)CurrentHealth / MaxHealth;
        public float StartHealthPercentage => (float)StartHealth / MaxHealth;
        public bool IsFull => Now >= EndTime;
        public TimeSpan TimeUntilFull => IsFull ? TimeSpan.Zero : EndTime - Now;
        public int HealthPointsUntilFull => Math.Max(0, MaxHealth - CurrentHealth);

        /// <summary>Falls while the hero recovers.</summary>
        public int CrownsForFullHeal => (int)Math.Ceiling(TimeUntilFull.TotalSeconds / Math.Max(1, Tuning.Kingdom.SecondsOfHealPerCrown));

        float Progress => (float)((Now - StartTime).TotalSeconds / (EndTime - StartTime).TotalSeconds);

        /// <summary>Never before the start, in case the clock was turned back.</summary>
        DateTime Now => BackendManager.ServerTimestampToDateTime(At ?? BackendManager.UtcNowServerAdjustedTs) is var now && now > StartTime
            ? now
            : StartTime;
    }

    /// <summary>A hero who isn't in the list has full health.</summary>
    /// <param name="at">The moment that the game service asks about; null for the client, whose time goes on.</param>
    public static CardHealthRegenerationInfo GetHeroHealth(Card hero, PlayerProfile? player = null, long? at = null)
    {
        player ??= LocalPlayer.LocalProfile;
        var now = at ?? BackendManager.UtcNowServerAdjustedTs;
        if (GetCardHealth(hero, player) is not { LastUpdateTs: { } updated } record)
        {
            var healthy = BackendManager.ServerTimestampToDateTime(now);
            return new(FullHealth, FullHealth, healthy, healthy);
        }
        var maxHealth = Tables.Characters[hero.TargetId].MaxHealth(hero.Level);
        var start = BackendManager.ServerTimestampToDateTime(updated);
        var rate = record.WasKOed ? Tuning.Kingdom.HealthPerSecondWhenKOed : Tuning.Kingdom.HealthPerSecond;
        if (player.PlayerSubscriptions.GetValueOrDefault(SubscriptionType.VaultSpeedUp) is { } pass && now < pass.ExpirationTs)
            rate *= Tuning.Game.VaultPassSpeed;
        var seconds = (float)(maxHealth - record.Health) / Math.Max(1, rate);
        seconds -= GetHeroHealthRegenRateBonusMultiplier(player, now) * seconds / 100;
        return new(record.Health, maxHealth, start, start.AddSeconds(seconds), at);
    }

    /// <summary>The share of his health that a hero has now.</summary>
    public static float GetHeroHealth(Card hero, out float secondsUntilFull)
    {
        var health = GetHeroHealth(hero);
        secondsUntilFull = (float)health.TimeUntilFull.TotalSeconds;
        return health.CurrentHealthPercentage;
    }

    /// <inheritdoc cref="GetHeroHealth(Card, PlayerProfile?, long?)"/>
    public static int GetHeroHealCrownCost(Card hero, PlayerProfile? player = null, long? at = null) =>
        GetHeroHealth(hero, player, at).CrownsForFullHeal;

    public static CardHealth? GetCardHealth(Card hero, PlayerProfile? player = null) =>
        (player ?? LocalPlayer.LocalProfile).KingdomMap?.CardHealth?.Find(health => health.CardId == hero.CardId);

    /// <summary>The percentage by which buildings around the fortress shorten the recovery.</summary>
    public static float GetHeroHealthRegenRateBonusMultiplier(PlayerProfile? player = null, long? at = null)
    {
        player ??= LocalPlayer.LocalProfile;
        var bonus = 0f;
        foreach (var placed in CoreUtilities.GetKingdomCardsStanding(player, at ?? BackendManager.UtcNowServerAdjustedTs))
        {
            if (Tables.MapBuildings.Find(placed.CardId) is not { } building) continue;
            if (player.GetPlayerCard(placed.CardId) is { } card)
            {
                bonus += CombatUtilities.GetPercentageGrowth((float)building.HealingPercent, building.PercentPerLevel, card.Level);
            }
            else
                ReportUnmatched(placed.CardId);
        }
        return MathF.Floor(bonus);
    }

    /// <summary>By which the price is multiplied.</summary>
    [Offered]
    public static float PromoLevelDiscountMultiplier(KingdomsTimersSpeedUpPromotionLevel level) => level switch
    {
        KingdomsTimersSpeedUpPromotionLevel.Free => 0,
        KingdomsTimersSpeedUpPromotionLevel.PercentOff50 => 0.5f,
        _ => 1,
    };

    /// <summary>Logged only once, because the health is read every frame.</summary>
    static void ReportUnmatched(int cardId)
    {
        const string step = "GHHRRBM: localPlayer cards unmatched";
        if (BreadcrumbStore.Instance.TakeLast().EndsWith(step, StringComparison.Ordinal)) return;
        Breadcrumbs.Add(step, alwaysLog: true);
        Log.Error($"GHHRRBM: kingdom card not in localPlayer.PlayerCards: {cardId}");
    }
}
