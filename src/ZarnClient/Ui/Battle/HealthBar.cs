using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The pool that a bar comes from.</summary>
public enum HealthBarType { Hero, Friendly, Enemy }

/// <summary>The player wants to see how everybody is.</summary>
public sealed class ShowHealthBarsEvent : StaticBaseEvent<ShowHealthBarsEvent>;

/// <summary>
/// Floats over a combatant and shows how much health is left: for two seconds after each change, and all the time for a friend near death. A friend's
/// level stays.
/// </summary>
public sealed class HealthBar : Component
{
    enum HealthBarState { Hidden, Visible, FullHidden }

    const float VisibleSeconds = 2;

    static readonly int ShowParameter = NameHasher.Of("Show"), CriticalParameter = NameHasher.Of("Critical"), LevelParameter = NameHasher.Of("AlwaysShowLevel");

    Transform? owner;
    HealthBarState state;
    float visibleTimer;
    bool show, critical, alwaysShowLevel;

    public required FluidText levelText;
    public required FluidImage healthBar, levelBadge;
    public required Sprite? attackersFill, defendersFill;
    public SceneObject? secondaryHealthRoot;
    public FluidImage? secondaryHealthBar;

    /// <summary>For things that send others out.</summary>
    public Timer? SpawnTimer { get; init; }

    public HealthBarType Type { get; private set; }

    /// <summary>Whom it follows, and how far above.</summary>
    public Transform? Owner => owner;

    public int Offset { get; private set; }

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

    /// <summary>The share of health at which it gets serious.</summary>
    public float CriticalHealthValue { get; private set; }

    static readonly Color Attackers = "#E4572E", Defenders = "#2BB3A3";

    float Fill => MaxHealth <= 0 ? 0 : CurrentHealth / MaxHealth;
    Animator? Anim => SceneObject.Get<Animator>();

    /// <summary>Once, for its pool.</summary>
    public void OnCreate(HealthBarType type)
    {
        Type = type;
        CriticalHealthValue = GameTuningDataFacade.Instance.GetIntValue("healthWarningPercentage") / 100f;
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

    public void Follow(Combatant combatant, Transform newOwner, int maxHealth, int offset, float scale)
    {
        (owner, Offset, MaxHealth) = (newOwner, offset, maxHealth);
        Friendly = combatant.TeamId == Constants.AttackerTeamID;
        levelText.Text = combatant.DisplayLevel.ToString(CultureInfo.InvariantCulture);
        healthBar.Sprite = Friendly ? attackersFill : defendersFill;
        levelBadge.Color = Friendly ? Attackers : Defenders;
        Transform.LocalScale = new(scale);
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

    /// <summary>The animator has forgotten everything while it was away.</summary>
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
        if (state == HealthBarState.Visible && Friendly)
        {
            Set(ref critical, Fill <= CriticalHealthValue, CriticalParameter);
            if (critical) return;
        }
        else if (state != HealthBarState.Visible && (Friendly || state != HealthBarState.Hidden)) return;
        if ((visibleTimer -= GameTime.Delta) > 0) return;
        Hide(full: !Friendly && GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(GameModeAttackState)) == true);
    }

    /// <summary>False when there is nobody to follow, or nothing to see him with.</summary>
    bool Place()
    {
        if (owner is not { SceneObject.IsDestroyed: false } || World.Camera is not { } camera) return false;
        var at = camera.ToPicture(owner.Position + new Vector3(0, Offset, 0));
        Transform.Position = new(at.X * Screen.Width, at.Y * Screen.Height, 0);
        return true;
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
