using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.StatusEffects;

namespace ZarnClient;

/// <summary>Shows what belongs to a stance for as long as its owner takes it.</summary>
public sealed class StanceRendering : RendererAddOn
{
    public required EnumArray<SceneObject[], Stance.Type> stanceGroup;

    protected override void OnEnable() => CombatEventsCombatantStanceChanged.AddListener(this, OnStanceChanged);

    /// <summary>The model may stand for somebody else next time.</summary>
    protected override void OnDisable()
    {
        foreach (var stance in Enum.GetValues<Stance.Type>()) Show(stance, false);
    }

    void OnStanceChanged(Combatant combatant, int stance, bool active)
    {
        if (combatant.Id == CombatantID) Show((Stance.Type)stance, active);
    }

    void Show(Stance.Type stance, bool active)
    {
        foreach (var thing in stanceGroup[stance]) thing.SetActive(active);
    }
}
