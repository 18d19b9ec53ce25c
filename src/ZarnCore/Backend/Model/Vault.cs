namespace ZarnCore.Backend.Model;

public enum VaultState { None, Locked, Unlocking, Unlocked, Opened, Awarded }

/// <summary>The actions on a vault that are reported.</summary>
public enum VaultAction { Collect, Unlock, Open }

/// <summary>A vault of the player.</summary>
public sealed class Vault : BaseModel
{
    public VaultType Type { get; set; }
    public int Tier { get; set; }
    public VaultState State { get; set; }
    public int Slot { get; set; }

    /// <summary>In seconds from the start of the unlocking.</summary>
    public int UnlockDuration { get; set; }

    public long ExpirationTimestamp { get; set; }

    /// <summary>When the vault was won.</summary>
    public int PlayerLeagueLevel { get; set; }

    /// <summary>What this id refers to depends on the type; for a campaign vault it is the reward, for a raid its number.</summary>
    public int ContextualData { get; set; }

    public AdditionalData? AdditionalData { get; set; }
}

/// <summary>The season in which the vault was won, and the player's result.</summary>
public sealed class AdditionalData
{
    public int SeasonId { get; set; }
    public EventType EventType { get; set; }
    public int Title { get; set; }
    public int LeagueLevel { get; set; }
    public int Rank { get; set; }
    public string? PrizeDataKey { get; set; }
}

/// <summary>The row of the sequence in use, and the player's position in it.</summary>
public sealed class RaidVaultSequence
{
    public int Selected { get; set; }
    public int Progress { get; set; }
    public int MaxLeagueSequence { get; set; }

    /// <summary>The tiers of the vaults in this sequence.</summary>
    public int[] Tiers => Tables.RaidVaults.Rows[Selected].Tiers;

    public int Tier => Tiers[Progress];

    /// <summary>
    /// The place of the vault that the next raid brings. The progress points to the one that was won last. At the end of a sequence, the
    /// one for the player's league begins.
    /// </summary>
    public RaidVaultSequence Next(int leagueLevel) => Progress + 1 < Tiers.Length
        ? new() { Selected = Selected, Progress = Progress + 1, MaxLeagueSequence = MaxLeagueSequence }
        : new() { Selected = Tables.RaidVaults[leagueLevel].Index, MaxLeagueSequence = MaxLeagueSequence };
}

public sealed class BonusVault : BaseModel
{
    public BonusItem? Mission { get; set; }
    public BonusItem? GoddessChallenge { get; set; }
}

public sealed class BonusItem
{
    public int Points { get; set; }
}
