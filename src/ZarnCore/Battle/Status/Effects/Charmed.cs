namespace ZarnCore.StatusEffects;

/// <summary>Fights for the other side until it ends.</summary>
public sealed class Charmed() : Modifier(StatusBehaviorID.Charmed, StatusTraits.DebuffFromEnemies | StatusTraits.Order)
{
    protected override void Apply(Combatant combatant, StatusEffectData data, int sign) => Accessors.Sim!.AddToPendingTeamSwitch(combatant);
}
