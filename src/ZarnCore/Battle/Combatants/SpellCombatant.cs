namespace ZarnCore;

/// <summary>A spell of the attacker, which has its effect where it was cast, or a trap in the fortress, which waits for an enemy.</summary>
public sealed class SpellCombatant : Combatant
{
    bool fireOnNextCheck;

    bool IsTrap => TeamId != Constants.AttackerTeamID;

    public override void Init(in CombatantInfo info)
    {
        fireOnNextCheck = false;
        base.Init(info);
        if (IsTrap) CombatEventsCombatantCreated.AddListener(OnCombatantCreated);
    }

    public override void Deinit()
    {
        if (IsTrap) CombatEventsCombatantCreated.RemoveListener(OnCombatantCreated);
        fireOnNextCheck = false;
        base.Deinit();
    }

    public override bool AbilityIsReady(CombatAbility ability) => fireOnNextCheck || base.AbilityIsReady(ability);

    /// <summary>Some spells and objects of the enemy trigger the traps around them.</summary>
    void OnCombatantCreated(Combatant combatant)
    {
        if (combatant.TeamId == TeamId) return;
        fireOnNextCheck |= combatant.Rules switch
        {
            SpellRow { CanTriggerTraps: true } => CombatantAI.InAbilityRange(this, combatant, CurrentAbility.TuningData),
            ObjectRow { CanTriggerTraps: true } => CombatantAI.InAbilityRange(combatant, this, combatant.CurrentAbility.TuningData),
            _ => false,
        };
    }
}
