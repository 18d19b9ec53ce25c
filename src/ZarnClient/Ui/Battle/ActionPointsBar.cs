/*
 * Draws the action points of the running battle as ten pips, a fill bar and a number, whatever the
 * real maximum is. Events from the battle set the exact count, and OnUpdate lets the fill creep on
 * between them. A card that is being cast sends its cost, which UpdatePips turns into a preview on
 * the same pips. The cached values, counted in pips and not in points, tie these paths together;
 * OnEnable resets them before it reads the current state.
 */
using System.Globalization;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>
/// The values index ActionPointsPip.sprites, so the order here must match the order of the sprites.
/// </summary>
public enum ActionPointsPipState { Empty, Full, Cast, CastFail }

/// <summary>One action point: available, missing, or used by the dragged card.</summary>
public sealed class ActionPointsPip : Component
{
    public required FluidImage image;

    /// <summary>One sprite for each state.</summary>
    public required Sprite?[] sprites;

    public ActionPointsPipState State
    {
        get;
        set
        {
            field = value;
            image.Sprite = sprites[(int)value];
        }
    }
}

/// <summary>The player's action points, and those that would be left after the dragged card.</summary>
public sealed class ActionPointsBar : Component
{
    public const string Boosted = "Boosted";

    const int ActionPointDisplayCount = 10, TurnsPerSecond = 4;

    public required SceneObject pipTemplate, pipContainer, doubleMultiplierDisplay;
    public required FluidText text;
    public required FluidImage barFill;
    public required Animator animator;
    public float transitionTime = 0.4f, pulseRate = 5, pulseAmplitude = 0.08f;

    readonly ActionPointsPip[] pips = new ActionPointsPip[ActionPointDisplayCount];
    readonly FloatTween tweener = new();
    /// <summary>
    /// Both in pips; -1 means nothing known yet. A casting value of -1 makes UpdatePips show no pip
    /// as used.
    /// </summary>
    float cachedPointValue, cachedCastingValue;
    int cachedTextValue, currentAPBonus;

    static CombatSim? Sim => ZarnCore.Accessors.CombatSim;

    protected override void OnWake()
    {
        for (var i = 0; i < pips.Length; i++)
        {
            var pip = Templates.Copy(pipTemplate, pipContainer.Transform);
            // Spreads the pips evenly by their centres: the first sits at 0.05 of the width, the
            // last at 0.95.
            pip.RectTransform.AnchorMin = pip.RectTransform.AnchorMax = new((i + 0.5f) / pips.Length, 0.5f);
            pip.RectTransform.AnchoredPosition = default;
            pips[i] = pip.Get<ActionPointsPip>()!;
        }
    }

    protected override void OnEnable()
    {
        CombatEventsActionPointCountChanged.AddListener(this, ActionPointCountChanged);
        EventManager.Instance.AddListener<UICardCastingEvent>(this, SetConsumePreview);
        ActionPointBonusStarted.AddListener(this, ToggleDoubleMightDisplay);
        ActionPointAddBaseBonusPercent.AddListener(this, BoostPercetageChanged);
        // -1 is never a real count, so the next SetText writes its text even for 0.
        cachedPointValue = cachedTextValue = -1;
        cachedCastingValue = -1;
        doubleMultiplierDisplay.SetActive(false);
        if (Sim?.ActionPointManager is not { } points) return;
        ActionPointCountChanged(points.ActionPoints, points.ActionPointsMax);
        // BoostPercetageChanged adds to the sum, so the sum has to be zero before the current
        // total goes in.
        currentAPBonus = 0;
        BoostPercetageChanged(points.CurrentAPBonus);
    }

    protected override void OnUpdate()
    {
        if (Sim is not { } sim) return;
        var points = sim.ActionPointManager;
        var rate = points.GetCollectionRate(sim.Turn + 1);
        // The fill may run ahead only as far as the points expected after the next turn; the next
        // count event puts it back on the exact value.
        if (cachedPointValue < InPips(points.ActionPoints + rate))
        {
            cachedPointValue += InPips(rate) * TurnsPerSecond * GameTime.Delta;
            barFill.FillAmount = cachedPointValue / ActionPointDisplayCount;
        }
        tweener.Advance(GameTime.Delta);
        if (tweener.Value <= 0) return;
        // The sine term runs from 0 to 1.6, so at full strength and an amplitude of 0.08 the pips
        // swell from 1 to 1.128 and never shrink below their normal size.
        var size = 1 + tweener.Value * pulseAmplitude * (MathF.Sin(pulseRate * (float)GameTime.Now) * 0.8f + 0.8f);
        foreach (var pip in pips) pip.Transform.LocalScale = new(size);
    }

    /// <summary>
    /// Scales points to the ten pips: 5 of 20 points are 2.5 pips. Needs a running battle, which
    /// the callers check first.
    /// </summary>
    static float InPips(int points) => (float)points / Sim!.ActionPointManager.ActionPointsMax * ActionPointDisplayCount;

    void ActionPointCountChanged(int points, int limit)
    {
        cachedPointValue = (float)points / limit * ActionPointDisplayCount;
        UpdatePips(cachedPointValue, cachedCastingValue);
        SetText(cachedPointValue);
        var target = points == limit ? 1 : 0;
        // The pips pulse only at the limit. The time is scaled by the way left, so turning back
        // halfway, from 0.5 to 0, takes 0.2 seconds and not 0.4.
        if (tweener.EndValue != target) tweener.Start(tweener.Value, target, MathF.Abs(target - tweener.Value) * transitionTime);
    }

    void SetConsumePreview(UICardCastingEvent casting)
    {
        if (Sim is null) return;
        cachedCastingValue = InPips(casting.CastingCost);
        UpdatePips(cachedPointValue, cachedCastingValue);
    }

    void UpdatePips(float filled, float consumed)
    {
        barFill.FillAmount = filled / ActionPointDisplayCount;
        var have = (int)MathF.Floor(filled);
        var left = have - (int)MathF.Floor(consumed);
        // With 6.5 filled and a cost of 2, pips 0 to 3 are full, 4 and 5 cast, the rest empty.
        // With 3 filled and a cost of 5, left is -2 and the three filled pips show the failure.
        for (var i = 0; i < pips.Length; i++)
            pips[i].State = i >= have ? ActionPointsPipState.Empty
                : i < left ? ActionPointsPipState.Full
                : left < 0 ? ActionPointsPipState.CastFail
                : ActionPointsPipState.Cast;
    }

    void SetText(float value)
    {
        var whole = (int)MathF.Floor(value);
        if (whole == cachedTextValue) return;
        cachedTextValue = whole;
        text.Text = whole.ToString(CultureInfo.InvariantCulture);
    }

    void ToggleDoubleMightDisplay() => doubleMultiplierDisplay.SetActive(true);

    void BoostPercetageChanged(int percent)
    {
        // The event brings a change and not a total: 50 and later -50 end at 0 and switch the
        // boost off.
        currentAPBonus += percent;
        animator.SetBool(Boosted, currentAPBonus > 0);
    }
}
