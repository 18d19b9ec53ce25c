using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The kinds of vaults. A vault's tier is the id of its row.</summary>
public sealed class VaultSimDataFacade() : RulesDataFacade<VaultSimDataFacade, int, VaultRow>(new(vault => vault.Id))
{
    public override bool Sim => true;
}

public sealed record VaultRow : RulesRow
{
    [Slot(0), Key("vaultId"), RowKey] public int Id { get; init; }
    [Slot(1), Key("internalName")] public string Name { get; init; } = "";

    /// <summary>Not 0 if it is won in raids and needs one of the player's slots.</summary>
    [Slot(2)] public int IsRaidVault { get; init; }

    /// <summary>In seconds, by league.</summary>
    [Slot(3)] public int[] UnlockTimes { get; init; } = [];

    [Slot(4)] public int Purchasable { get; init; }
    [Slot(5), Key("unlockSequenceName")] public string UnlockSequence { get; init; } = "";
    [Slot(6), Key("imageName")] public string Image { get; init; } = "";

    /// <summary>The last time is used for all higher leagues.</summary>
    public int UnlockTimeIn(int league) => UnlockTimes[Math.Max(0, Math.Min(league, UnlockTimes.Length - 1))];
}
