/*
 * Shows health with two bars: the main one jumps to the new value, while the second stays at the
 * old one and fades out. Fills are fractions of heroMaxHealth, so Follow or SetStartingHealth has
 * to set the maximum before UpdateHealthBar applies changes. Tell passes the result on to the
 * animator, if there is one.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Shows a combatant's health at the edge of the screen: a hero of the party, or the fortress's throne.</summary>
public sealed class SquadHeroHUDItem : Component
{
    public const string Hit = "Hit", Dead = "Dead", HealthCritical = "HealthCritical";
    const float DeltaHealthFadeTime = 0.25f;

    public required FluidImage healthbar, deltaHealthbar;
    public FluidImage? portrait, typeIcon;
    public Animator? animator;

    float heroMaxHealth = 1, fading;

    public int HeroCardId { get; set; }
    public int HeroCombatantId { get; private set; }

    public void SetPortrait(int cardId)
    {
        HeroCardId = cardId;
        portrait?.Sprite = CardLooks.PortraitOf(cardId);
        typeIcon?.Sprite = CardLooks.SignOf(Utility.GetDamageType(new ZarnCore.Backend.Model.Card { CardId = cardId, Level = 1 }));
    }

    /// <summary>Shows full health.</summary>
    public void Reset(int combatantId)
    {
        HeroCombatantId = combatantId;
        healthbar.FillAmount = deltaHealthbar.FillAmount = 1;
        animator?.Rebind();
    }

    public void Follow(Combatant? combatant)
    {
        // Reset comes first, because it fills the bars and rebinds the animator. Without a
        // combatant the id is 0 and the bar is empty, which the animator sees as dead.
        Reset(combatant?.Id ?? 0);
        SetStartingHealth(combatant?.CombatStats.MaxHealth ?? 1, combatant?.CombatStats.Health ?? 0);
    }

    public void SetStartingHealth(float maximum, float current)
    {
        // At least 1, so that the divisions by it hold. A maximum of 200 and a current health of
        // 50 give 0.25.
        heroMaxHealth = Math.Max(1, maximum);
        healthbar.FillAmount = deltaHealthbar.FillAmount = current / heroMaxHealth;
        Tell(0, null);
    }

    public void UpdateHealthBar(int delta, bool dead)
    {
        // Must be copied before the main bar changes. With a maximum of 200 and a fill of 0.5, a
        // delta of -30 leaves 0.5 here and 0.35 there.
        deltaHealthbar.FillAmount = healthbar.FillAmount;
        fading = DeltaHealthFadeTime;
        healthbar.FillAmount = dead ? 0 : healthbar.FillAmount + delta / heroMaxHealth;
        Tell(delta, dead);
    }

    protected override void OnUpdate()
    {
        fading = Math.Max(0, fading - GameTime.Delta);
        deltaHealthbar.Color = Color.White.WithAlpha(fading / DeltaHealthFadeTime);
    }

    void Tell(int delta, bool? dead)
    {
        if (animator is null) return;
        var percent = healthbar.FillAmount * 100;
        if (delta < 0) animator.SetTrigger(Hit);
        // Without an explicit answer, an empty bar counts as dead. An empty bar is also never
        // critical.
        animator.SetBool(Dead, dead ?? percent < float.Epsilon);
        animator.SetBool(HealthCritical, percent > float.Epsilon && percent <= Tuning.Game.LowHealthPercent);
    }
}
