namespace ZarnCore.StatusEffects;

/// <summary>The bearer was summoned for a limited time and is removed when the effect ends for any reason.</summary>
public sealed class Temporary() : BaseStatusBehavior(StatusBehaviorID.Temporary, StatusTraits.Undispellable)
{
    public override void Attach(Combatant combatant, StatusEffectData data) =>
        CombatEventCombatantDeathCountdown.SendMessage(combatant, data.RemainingDuration);

    public override void Detach(Combatant combatant, StatusEffectData data) => combatant.IsActive = false;
}
