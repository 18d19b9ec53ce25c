namespace ZarnCore;

/// <summary>The battle that is being prepared, fought or watched, and who takes part in it.</summary>
public sealed class CombatStateContainer() : ModeCategoryContainer(GameModeStateCategory.Combat)
{
    public enum Category { Attack, Replay, Defense }

    /// <summary>Set before the first mode of a battle begins.</summary>
    public static Category CategoryType { get; set; }

    /// <summary>What the game service or the recording gave for the next battle's random generator.</summary>
    public static int RandomSeed { get; set; }

    protected override void Activate()
    {
        // A recording brings its own attacker, and nobody leads a defence.
        AttackingPlayer.SetInstance(CategoryType == Category.Attack ? LocalPlayer.Instance : null);
        Populate([new("ZarnCore.DefendingPlayer"), new("ZarnCore.ReplayStateComponent", CategoryType == Category.Replay)]);
        CreateTypes();
    }

    protected override void Deactivate()
    {
        AttackingPlayer.SetInstance(LocalPlayer.Instance);
        base.Deactivate();
    }
}
