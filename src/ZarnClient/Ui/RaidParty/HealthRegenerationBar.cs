using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using static ZarnCore.KingdomsCoreHelper;

namespace ZarnClient.UI;

/// <summary>The health of a hero after a raid on the kingdom map, and how long it takes him to recover.</summary>
public sealed class HealthRegenerationBar : Component
{
    const float Low = 0.5f;

    public required FluidText text;
    public required FluidImage fill;
    public required Sprite? high, low;

    /// <summary>Makes room for a button while the hero is tired.</summary>
    public required RectTransform bar;

    public required float wide, narrow;

    int fullHealth;

    /// <summary>He is too weak to fight.</summary>
    public bool IsKnockedOut => RegenerationInfo?.CurrentHealthPercentage <= Tuning.Kingdom.HealthPercentToRaid / 100f;

    /// <summary>Null without a hero.</summary>
    public CardHealthRegenerationInfo? RegenerationInfo { get; private set; }

    /// <summary>Hides itself for spells, and where health doesn't count.</summary>
    public void Show(Card card, bool counts)
    {
        SceneObject.SetActive(counts && card.CardType == CardType.Hero);
        if (SceneObject.ActiveSelf) SetData(card);
    }

    public void SetData(Card hero)
    {
        fullHealth = Tables.Characters[hero.TargetId].MaxHealth(hero.Level);
        RegenerationInfo = GetHeroHealth(hero);
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (RegenerationInfo is not { } health) return;
        fill.FillAmount = health.CurrentHealthPercentage;
        fill.Sprite = health.CurrentHealthPercentage < Low ? low : high;
        bar.SizeDelta = bar.SizeDelta with { X = health.IsFull ? wide : narrow };
        text.Text = health.IsFull
            ? fullHealth.ToString("N0", StringTableComponent.CultureInfo)
            : Utility.FormatTimerText(health.TimeUntilFull, animating: true);
    }
}
