/*
 * Keeps vault contents that are fixed in advance, found by league, vault type, tier and progress
 * together. All four parts must match for a row to be found.
 */
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Vaults with a fixed content.</summary>
public sealed class VaultRewardScriptedProgressionDataFacade()
    : JsonRulesDataFacade<VaultRewardScriptedProgressionDataFacade, (int, VaultType, int, int), ScriptedVaultRow>(
        new(row => (row.League, row.Type, row.Tier, row.Progress)))
{
    public override bool Sim => true;
}

public sealed record ScriptedVaultRow : RulesRow
{
    public int League { get; init; }
    public VaultType Type { get; init; }
    [Refers<VaultSimDataFacade>] public int Tier { get; init; }
    public int Progress { get; init; }
    public int Weight { get; init; }
    /// <summary>
    /// Runs in step with CardCounts: ids 7 and 9 with counts 3 and 1 mean three of card 7 and one
    /// of card 9.
    /// </summary>
    [Refers<CardSimDataFacade>] public int[] CardIds { get; init; } = [];

    /// <summary>How many there are of each of these cards.</summary>
    public int[] CardCounts { get; init; } = [];
}
