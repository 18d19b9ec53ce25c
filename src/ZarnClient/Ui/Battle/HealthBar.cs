using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Each type has its own pool of bars.</summary>
public enum HealthBarType { Hero, Friendly, Enemy }

/// <summary>The player wants to see all health bars.</summary>
public sealed class ShowHealthBarsEvent : StaticBaseEvent<ShowHealthBarsEvent>;

/// <summary>
/// Floats above a combatant and shows his health for two seconds after each change. For attackers with little health it stays visible. The
/// level of attackers is always shown. While a raid is planned, only those the pointer is at have one.
/// </summary>
public sealed class HealthBar : Component
{
    enum HealthBarState { Hidden, Visible, FullHidden }

    const float VisibleSeconds = 2, LiftsPerSecond = 12;

    /// <summary>Farther away than that a bar becomes smaller, though never smaller than can be read.</summary>
    const float FullSizeTo = 100, LeastScale = 0.7f;

    /// <summary>From there nobody is told from others, and their signs would only cover the house.</summary>
    const float TooFar = 280;

    /// <summary>The badge floats over the hat instead of sitting on it.</summary>
    const float OverHat = 0.8f;

    /// <summary>How far from its sign a figure can be pointed at: to both sides, and down to its feet.</summary>
    static readonly Vector2 Body = new(5, 12);

    static readonly Vector2 HalfBar = new(50, 16), HalfLevel = new(18, 16);

    static readonly int ShowParameter = NameHasher.Of("Show"),
        CriticalParameter = NameHasher.Of("Critical"),
        LevelParameter = NameHasher.Of("AlwaysShowLevel");

    Transform? owner;
    HealthBarState state;
    float visibleTimer, scale = 1, lift;
    bool show, critical, alwaysShowLevel;

    public required FluidText levelText;
    public required FluidImage healthBar, levelBadge, typeIcon;
    public required Sprite? friendlyFill, enemyFill;
    public SceneObject? secondaryHealthRoot;
    public FluidImage? secondaryHealthBar;

    /// <summary>Only for objects that spawn others: shows the time until the next one appears.</summary>
    public Timer? SpawnTimer { get; init; }

    public HealthBarType Type { get; private set; }

    /// <summary>The object that the bar follows.</summary>
    public Transform? Owner => owner;

    public int Offset { get; private set; }

    /// <summary>Where its middle would be in the picture with nothing else around.</summary>
    public Vector2 Wanted { get; private set; }

    /// <summary>Half its size, in pixels.</summary>
    public Vector2 Reach => (state == HealthBarState.Visible ? HalfBar : HalfLevel) * Transform.VectorToWorld(Vector3.UnitX).Length();

    public PictureArea Area => new(new(Transform.Position.X, Transform.Position.Y), Reach);

    /// <summary>How much higher it gives way to others.</summary>
    public float Lift { get; set; }

    public bool IsSeen => owner is not null && (show || alwaysShowLevel);

    /// <summary>On the raiders' side.</summary>
    public bool Friendly { get; private set; }

    public float MaxHealth { get; set; }

    public float CurrentHealth
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>The share of health below which the bar stays visible.</summary>
    public float CriticalHealthValue { get; private set; }

    static readonly Color FriendlyColor = "#E4572E", EnemyColor = "#2BB3A3";

    static bool IsPlanning =>
        GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(GameModeAttackPlanningState)) == true;

    float Fill => MaxHealth <= 0 ? 0 : CurrentHealth / MaxHealth;
    Animator? Anim => SceneObject.Get<Animator>();

    /// <summary>Called once, when the pool creates the bar.</summary>
    public void OnCreate(HealthBarType type)
    {
        Type = type;
        CriticalHealthValue = Tuning.Game.LowHealthPercent / 100f;
        SceneObject.SetActive(false);
    }

    public void OnAttach()
    {
        SceneObject.SetActive(true);
        SetSecondaryBar(1, false);
        SpawnTimer?.SceneObject.SetActive(false);
        Set(ref alwaysShowLevel, true, LevelParameter);
        Transform.LocalScale = Vector3.One;
        Show();
        ShowHealthBarsEvent.AddListener(Show);
    }

    public void OnDetach()
    {
        ShowHealthBarsEvent.RemoveListener(Show);
        owner = null;
        SetSecondaryBar(1, false);
        SceneObject.SetActive(false);
    }

    public void Follow(Combatant combatant, Transform newOwner, int maxHealth, int offset, float size)
    {
        (owner, Offset, MaxHealth, scale) = (newOwner, offset, maxHealth, size);
        Friendly = combatant.TeamId == Constants.AttackerTeamID;
        levelText.Text = combatant.DisplayLevel.ToString(CultureInfo.InvariantCulture);
        var isOwn = Type != HealthBarType.Enemy;
        healthBar.Sprite = isOwn ? friendlyFill : enemyFill;
        typeIcon.Sprite = CardLooks.SignOf(combatant.DamageType);
        typeIcon.SceneObject.SetActive(combatant.DamageType != DamageType.None);
        levelBadge.Color = isOwn ? FriendlyColor : EnemyColor;
        Place();
    }

    public void SetSecondaryBar(float fill, bool enabled)
    {
        secondaryHealthRoot?.SetActive(enabled);
        secondaryHealthBar?.FillAmount = fill;
    }

    public void Show()
    {
        Set(ref show, true, ShowParameter);
        (state, visibleTimer) = (HealthBarState.Visible, VisibleSeconds);
    }

    /// <summary>The animator loses its parameters while the object is disabled.</summary>
    protected override void OnEnable()
    {
        Anim?.SetBool(ShowParameter, show);
        Anim?.SetBool(CriticalParameter, critical);
        Anim?.SetBool(LevelParameter, alwaysShowLevel);
    }

    protected override void OnLateUpdate()
    {
        if (!Place()) return;
        healthBar.FillAmount = Fill;
        if (!Friendly && IsPlanning)
        {
            if (IsPointedAt()) Show();
            else Hide(full: true);
            return;
        }
        if (state == HealthBarState.Visible && Friendly)
        {
            Set(ref critical, Fill <= CriticalHealthValue, CriticalParameter);
            if (critical) return;
        }
        else if (state != HealthBarState.Visible && (Friendly || state != HealthBarState.Hidden)) return;
        if ((visibleTimer -= GameTime.Delta) > 0) return;
        Hide(full: !Friendly && GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(GameModeAttackState)) == true);
    }

    /// <summary>Returns false if there is no combatant to follow, or no camera.</summary>
    bool Place()
    {
        if (owner is not { SceneObject.IsDestroyed: false } || World.Camera is not { } camera) return false;
        var at = camera.ToPicture(owner.Position + new Vector3(0, Offset + OverHat, 0));
        Transform.LocalScale = new(at.Z > TooFar && !IsPlanning ? 0 : scale * Math.Clamp(FullSizeTo / at.Z, LeastScale, 1));
        Wanted = new Vector2(at.X, at.Y) * Screen.Size;
        lift = Maths.Lerp(lift, Lift, Math.Min(1, GameTime.Delta * LiftsPerSecond));
        Transform.Position = new(Wanted.X, Wanted.Y + lift, 0);
        return true;
    }

    bool IsPointedAt()
    {
        var at = ScreenInputTransform.GetTouchWorldPosition(Pointers.Of(0).Position);
        var from = owner!.Position + new Vector3(0, Offset, 0);
        return Math.Abs(at.X - from.X) < Body.X && at.Y < from.Y + 2 && at.Y > from.Y - Body.Y;
    }

    void Hide(bool full)
    {
        Set(ref show, false, ShowParameter);
        if (full) Set(ref alwaysShowLevel, false, LevelParameter);
        state = full ? HealthBarState.FullHidden : HealthBarState.Hidden;
    }

    void Set(ref bool remembered, bool value, int parameter)
    {
        if (remembered == value) return;
        remembered = value;
        Anim?.SetBool(parameter, value);
    }
}
