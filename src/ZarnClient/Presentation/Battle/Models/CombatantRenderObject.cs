using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnCore;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>
/// The scene objects of a combatant that fights. It flashes when hit, pulses when its health is low, glows as a target, and blinks before
/// it disappears.
/// </summary>
public abstract class CombatantRenderObject : BaseRenderObject
{
    const float TimeLeftForBlink = 4, BlinkingSpeed = 8, DamageHighlightTime = 0.5f, CardMarkSeconds = 1.2f;
    const float MarkedOutlineWidth = 1.8f, HitOutlineWidth = 1.6f;

    static readonly Vector3 CriticalColor = new(1, 0, 0), DefaultOutlineColor = default, CastingOutlineColor = Light.Of("#FFEB04");

    /// <summary>What the player's own people wear in battle, whether they attack or defend.</summary>
    static readonly Vector3 OwnLivery = Light.Of("#F0501E");

    bool wearsOwnLivery;
    (float Speed, float Limit, Vector3 Color)? targetHighlight;
    float highlightTimer, criticalHealthFlashTimer, damageHightlightTimer, deathhighlightTimer, deathCountdownTime, cardMarkTimer;
    bool deathCountdown;
    Vector3 highlightColor;

    /// <summary>Pulses per second; 0 for none.</summary>
    public float CriticalHealthFlashSpeed
    {
        get;
        set
        {
            if (value == 0 && field != 0)
            {
                criticalHealthFlashTimer = 0;
                Render?.SetEmissionColor(default, 0);
            }
            field = value;
        }
    }

    /// <summary>The seconds until a summoned combatant disappears.</summary>
    public float DeathCountdownTime
    {
        set => (deathCountdown, deathhighlightTimer, deathCountdownTime) = (true, 0, value);
    }

    /// <summary>The player is about to play a card with it.</summary>
    protected virtual bool IsCasting => false;

    public override void Show(Combatant combatant)
    {
        deathCountdown = false;
        wearsOwnLivery = combatant.TeamId == Constants.DefenderTeamID && Accessors.CombatRenderer is { Defensive: true };
        base.Show(combatant);
    }

    public override void Hide()
    {
        ResetHighlights();
        base.Hide();
    }

    /// <summary>Shows that an ability would hit, and whether it hits especially hard.</summary>
    public void Highlight(bool useBonus)
    {
        targetHighlight = useBonus
            ? (TargetHighlightBonusSpeed, TargetHighlightBonusLimit, TargetHighlightBonusColor)
            : (TargetHighlightSpeed, TargetHighlightLimit, TargetHighlightColor);
        ShowOutline();
    }

    public void Unhighlight()
    {
        Render?.SetEmissionColor(default, 0);
        (targetHighlight, highlightTimer) = (null, 0);
        ShowOutline();
    }

    /// <summary>Shows for a moment that it has played the last card, or was reached by it.</summary>
    public void MarkByCard()
    {
        cardMarkTimer = CardMarkSeconds;
        ShowOutline();
    }

    public virtual void SetDamageHighlightTime(Vector3 color) => (highlightColor, damageHightlightTimer) = (color, DamageHighlightTime);

    public void ResetHighlights()
    {
        CriticalHealthFlashSpeed = damageHightlightTimer = cardMarkTimer = 0;
        if (deathCountdown) Render?.SetVisibility(true);
        deathCountdown = false;
        Unhighlight();
    }

    public override void Update(float deltaTime)
    {
        UpdateGlow(GameTime.RealDelta);
        if (cardMarkTimer > 0 && (cardMarkTimer -= deltaTime) <= 0) ShowOutline();
        if (deathCountdown) UpdateDeathCountdown(deltaTime);
        base.Update(deltaTime);
    }

    protected override void CreateRender(string model)
    {
        base.CreateRender(model);
        Render!.SetLivery(wearsOwnLivery ? OwnLivery : null);
        ShowOutline();
    }

    protected void ShowOutline()
    {
        if (targetHighlight is { } target) Render?.SetOutlineColor(target.Color, MarkedOutlineWidth);
        else if (IsCasting || cardMarkTimer > 0) Render?.SetOutlineColor(CastingOutlineColor, MarkedOutlineWidth);
        else if (damageHightlightTimer > 0)
        {
            var glow = damageHightlightTimer / DamageHighlightTime;
            Render?.SetOutlineColor(highlightColor * glow, 1 + (HitOutlineWidth - 1) * glow);
        }
        else Render?.SetOutlineColor(DefaultOutlineColor, 1);
    }

    /// <summary>One glow at a time; they go on while the battle is slowed.</summary>
    void UpdateGlow(float seconds)
    {
        var isHit = damageHightlightTimer > 0;
        if (isHit)
        {
            damageHightlightTimer = Math.Max(0, damageHightlightTimer - seconds);
            ShowOutline();
        }
        if (targetHighlight is var (speed, limit, color))
        {
            highlightTimer += seconds * speed;
            Render?.SetEmissionColor(color, Maths.PingPong(highlightTimer, limit));
        }
        else if (CriticalHealthFlashSpeed > 0)
        {
            criticalHealthFlashTimer += seconds * CriticalHealthFlashSpeed;
            Render?.SetEmissionColor(CriticalColor, Maths.PingPong(criticalHealthFlashTimer, 1));
        }
        else if (isHit) Render?.SetEmissionColor(highlightColor, damageHightlightTimer / DamageHighlightTime);
    }

    void UpdateDeathCountdown(float deltaTime)
    {
        deathCountdownTime -= deltaTime;
        if (deathCountdownTime <= TimeLeftForBlink)
        {
            deathhighlightTimer += (deathCountdownTime <= TimeLeftForBlink / 2 ? 2 * BlinkingSpeed : BlinkingSpeed) * deltaTime;
            Render?.SetVisibility(Maths.PingPong(deathhighlightTimer, 1) <= 0.5f);
        }
        if (deathCountdownTime > 0) return;
        deathCountdown = false;
        Render?.SetVisibility(true);
    }
}
