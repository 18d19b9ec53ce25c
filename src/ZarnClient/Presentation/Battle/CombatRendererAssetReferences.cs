using Engine;
using ZarnCore;

namespace ZarnClient;

/// <summary>How combatants react to hits. Especially heavy and light ones have other curves.</summary>
public sealed class CombatRendererAssetReferences : Component
{
    public const string BundleID = nameof(CombatRendererAssetReferences);

    static readonly Dictionary<int, KnockBack.Curves> StationaryCombatantIdToCurvesMap = [], CharacterCombatantIdToCurvesMap = [];
    static CombatRendererAssetReferences? instance;

    public KnockBack.Curves DefaultCurves { get; init; } = new();
    public KnockBack.Curves StationaryCombatantDefaultCurves { get; init; } = new();
    public KnockBack.Curves CharacterCombatantDefaultCurves { get; init; } = new();
    public IReadOnlyList<OverrideCurves> StationaryCombatantOverrideCurves { get; init; } = [];
    public IReadOnlyList<OverrideCurves> CharacterCombatantOverrideCurves { get; init; } = [];

    public static void Init() => instance = Templates.Find(BundleID)?.Get<CombatRendererAssetReferences>();

    public static void Deinit()
    {
        instance = null;
        StationaryCombatantIdToCurvesMap.Clear();
        CharacterCombatantIdToCurvesMap.Clear();
    }

    public static KnockBack.Curves GetKnockBackCurves(Combatant combatant) => (instance, combatant.Type) switch
    {
        (null, _) => new(),
        (_, CombatantType.Character) => Resolve(
            CharacterCombatantIdToCurvesMap, combatant.Rules.Id,
            instance.CharacterCombatantOverrideCurves, instance.CharacterCombatantDefaultCurves),
        (_, CombatantType.Stationary) => Resolve(
            StationaryCombatantIdToCurvesMap, combatant.Rules.Id,
            instance.StationaryCombatantOverrideCurves, instance.StationaryCombatantDefaultCurves),
        _ => instance.DefaultCurves,
    };

    static KnockBack.Curves Resolve(
        Dictionary<int, KnockBack.Curves> known, int id, IReadOnlyList<OverrideCurves> overrides, KnockBack.Curves otherwise)
    {
        if (known.TryGetValue(id, out var curves)) return curves;
        return known[id] = overrides.FirstOrDefault(one => one.CombatantIds.Contains(id)) ?? otherwise;
    }
}

/// <summary>The curves for the listed combatants.</summary>
public sealed class OverrideCurves(params int[] combatantIds) : KnockBack.Curves
{
    public IReadOnlyList<int> CombatantIds => combatantIds;
}
