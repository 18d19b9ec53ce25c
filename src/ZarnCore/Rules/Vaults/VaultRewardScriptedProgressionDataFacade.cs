using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>Vaults with a fixed content.</summary>
public sealed class VaultRewardScriptedProgressionDataFacade
    : JsonRulesDataFacade<VaultRewardScriptedProgressionDataFacade, VaultRewardScriptedProgressionDataFacade.MappedRows>
{
    public const int Invalid = 0;

    public override bool Sim => true;

    public int[] GetIndexes(int league, VaultType vaultType, int tier, int progress) =>
        [.. Enumerable.Range(0, Count).Where(index =>
            Rows[index].league == league && Rows[index].type == vaultType && Rows[index].tier == tier && Rows[index].progress == progress)];

    public int[]? GetCardIDs(int league, VaultType vaultType, int tier, int progress) =>
        GetIndexes(league, vaultType, tier, progress) is [var first, ..] ? Rows[first].cardIds : null;

    /// <summary>How many there are of each of these cards.</summary>
    public int[]? GetCardCounts(int league, VaultType vaultType, int tier, int progress) =>
        GetIndexes(league, vaultType, tier, progress) is [var first, ..] ? Rows[first].cardCounts : null;

    public sealed record MappedRows
    {
        public int league;
        public VaultType type;
        [Refers<VaultSimDataFacade>] public int tier;
        public int progress;
        public int weight;
        [Refers<CardSimDataFacade>] public int[] cardIds = [];
        public int[] cardCounts = [];
    }
}
