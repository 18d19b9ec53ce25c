/*
 * Supplies the knock-back curves for a combatant from a template that Init looks up and keeps in a
 * static field until Deinit. GetKnockBackCurves first chooses by the combatant's type and then
 * looks for an override for its id.
 */
using Engine;
using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient;

/// <summary>How combatants react to hits. Especially heavy and light ones can have other curves.</summary>
public sealed class CombatRendererAssetReferences : Component
{
    public const string BundleID = nameof(CombatRendererAssetReferences);

    static CombatRendererAssetReferences? instance;

    public KnockBack.Curves DefaultCurves { get; init; } = new();
    public KnockBack.Curves StationaryCombatantDefaultCurves { get; init; } = new();
    public KnockBack.Curves CharacterCombatantDefaultCurves { get; init; } = new();
    public OverrideCurves[] StationaryCombatantOverrideCurves { get; init; } = [];
    public OverrideCurves[] CharacterCombatantOverrideCurves { get; init; } = [];

    public static void Init() => instance = Templates.Find(BundleID)?.Get<CombatRendererAssetReferences>();

    public static void Deinit() => instance = null;

    public static KnockBack.Curves GetKnockBackCurves(Combatant combatant)
    {
        // Without the template, or outside Init and Deinit, callers still get usable curves with
        // their built-in values, not null.
        if (instance is not { } all) return new();
        var (special, usual) = combatant.Type switch
        {
            CombatantType.Character => (all.CharacterCombatantOverrideCurves, all.CharacterCombatantDefaultCurves),
            CombatantType.Stationary => (all.StationaryCombatantOverrideCurves, all.StationaryCombatantDefaultCurves),
            _ => ([], all.DefaultCurves),
        };
        // The first entry that lists the id wins, so the order of the array matters if an id
        // occurs twice. Types other than characters and stationary combatants have no overrides.
        return Array.Find(special, curves => curves.CombatantIds.Contains(combatant.Rules.Id)) ?? usual;
    }
}

/// <summary>The curves for the listed combatants.</summary>
[Offered]
public sealed class OverrideCurves(params int[] combatantIds) : KnockBack.Curves
{
    public int[] CombatantIds => combatantIds;
}
