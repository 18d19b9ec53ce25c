using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The kinds of vaults. A vault's tier is the id of its row.</summary>
public sealed class VaultSimDataFacade : RulesDataFacade<VaultSimDataFacade, VaultSimDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.vaultId);

    public override bool Sim => true;

    public int GetIndex(int vaultId) => Find(byId, vaultId);
    public int GetVaultID(int index) => Rows[index].vaultId;
    public string GetInternalName(int index) => Rows[index].internalName;

    /// <summary>Whether it is won in raids and needs one of the player's slots.</summary>
    public bool IsRaidVault(int index) => Rows[index].isRaidVault != 0;
    public bool IsPurchasable(int index) => Rows[index].purchasable != 0;
    public string UnlockSequenceName(int index) => Rows[index].unlockSequenceName;
    public string ImageName(int index) => Rows[index].imageName;

    /// <summary>In seconds. The last time is used for all higher leagues.</summary>
    public int GetUnlockTime(int index, int leagueLevel) =>
        Rows[index].unlockTimes[Math.Max(0, Math.Min(leagueLevel, Rows[index].unlockTimes.Length - 1))];

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int vaultId;
        [Slot(1)] public string internalName = "";
        [Slot(2)] public int isRaidVault;
        [Slot(3)] public int[] unlockTimes = [];
        [Slot(4)] public int purchasable;
        [Slot(5)] public string unlockSequenceName = "";
        [Slot(6)] public string imageName = "";
    }
}
