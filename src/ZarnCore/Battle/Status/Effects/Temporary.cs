namespace ZarnCore.StatusEffects;

/// <summary>Whoever was summoned for a time goes when it is over, or when anything else ends the effect.</summary>
public sealed class Temporary() : BaseStatusBehavior(StatusBehaviorID.Temporary, StatusTraits.Undispellable)
{
    public override void Attach(Combatant combatant, StatusEffectData data) =>
        CombatEventCombatantDeathCountdown.SendMessage(combatant, data.RemainingDuration);

    public override void Detach(Combatant combatant, StatusEffectData data) => combatant.IsActive = false;
}
