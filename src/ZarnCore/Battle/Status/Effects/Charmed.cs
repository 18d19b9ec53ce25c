namespace ZarnCore.StatusEffects;

/// <summary>The bearer fights for the other team.</summary>
public sealed class Charmed() : Modifier(StatusBehaviorID.Charmed, StatusTraits.DebuffFromEnemies | StatusTraits.Order)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) => Accessors.Sim!.AddToPendingTeamSwitch(combatant);
}
