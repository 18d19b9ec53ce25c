using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>The components that all modes around the kingdom map share.</summary>
public sealed class KingdomsStateContainer() : ModeCategoryContainer(GameModeStateCategory.InKingdoms)
{
    /// <summary>Also true during battles that were started from the kingdom map.</summary>
    public static bool IsInKingdoms { get => isInKingdomsHere.Value; set => isInKingdomsHere.Value = value; }
    static readonly PerWorld<bool> isInKingdomsHere = new();

    /// <summary>The target that is being prepared. A battle gets a record of its own when it begins.</summary>
    public static KingdomBattleInfo KingdomBattleInfo { get; } = new();

    protected override bool IsWanted => IsInKingdoms;

    public override void Destroy()
    {
        base.Destroy();
        IsInKingdoms = false;
    }

    protected override void Activate()
    {
        FortressJSONSerialization.SerializeToMemoryBuffer();
        base.Activate();
    }
}
