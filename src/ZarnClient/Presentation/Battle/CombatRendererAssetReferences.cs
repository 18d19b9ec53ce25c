using Engine;
using ZarnCore;

namespace ZarnClient;

/// <summary>How combatants react to hits.</summary>
public sealed class CombatRendererAssetReferences : Component
{
    public const string BundleID = nameof(CombatRendererAssetReferences);

    static CombatRendererAssetReferences? instance;

    public KnockBack.Curves DefaultCurves { get; init; } = new();
    public KnockBack.Curves StationaryCombatantDefaultCurves { get; init; } = new();
    public KnockBack.Curves CharacterCombatantDefaultCurves { get; init; } = new();

    public static void Init() => instance = Templates.Find(BundleID)?.Get<CombatRendererAssetReferences>();

    public static void Deinit() => instance = null;

    public static KnockBack.Curves GetKnockBackCurves(Combatant combatant) => (instance, combatant.Type) switch
    {
        (null, _) => new(),
        (_, CombatantType.Character) => instance.CharacterCombatantDefaultCurves,
        (_, CombatantType.Stationary) => instance.StationaryCombatantDefaultCurves,
        _ => instance.DefaultCurves,
    };
}
