using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>The components of the battle that is being prepared, fought or watched.</summary>
public sealed class CombatStateContainer() : ModeCategoryContainer(GameModeStateCategory.Combat)
{
    public enum Category { Attack, Replay, Defense }

    /// <summary>Set before the first mode of a battle begins.</summary>
    public static Category CategoryType { get => categoryTypeHere.Value; set => categoryTypeHere.Value = value; }
    static readonly PerWorld<Category> categoryTypeHere = new();

    /// <summary>The seed for the next battle's random numbers, from the game service or the recording.</summary>
    public static int RandomSeed { get => randomSeedHere.Value; set => randomSeedHere.Value = value; }
    static readonly PerWorld<int> randomSeedHere = new();

    protected override void Activate()
    {
        if (CategoryType == Category.Replay) CreateTypes(typeof(DefendingPlayer), typeof(ReplayStateComponent));
        else CreateTypes(typeof(DefendingPlayer));
        AttackingPlayer.SetInstance(CategoryType switch
        {
            Category.Attack => LocalPlayer.Instance,
            Category.Replay => ReplayStateComponent.Instance,
            _ => null,
        });
        FortressJSONSerialization.SerializeToMemoryBuffer();
    }

    protected override void Deactivate()
    {
        AttackingPlayer.SetInstance(LocalPlayer.Instance);
        if (KingdomsStateContainer.IsInKingdoms && CombatMetadataComponent.Instance is not { RevengeBattleId: not "" })
            CombatDependencyBuilder.Instance?.Clear();
        base.Deactivate();
    }
}
