namespace ZarnCore.Backend.Model;

public enum MissionType { Daily, Activity }

public enum MissionCategory { Pvp, Kingdom, Campaign }

public enum MissionRequirementType
{
    Stars,
    Raids,
    Destroy,
    UseHeroWithRange,
    UseHeroWithCategory,
    DestroyWithCategory,
    UpgradeCard,
    ChangeFortress,
    SaveFortressWithDoubleRoom,
    CollectFromHarvester,
    OpenVault,
    DefeatMinions,
    AdvanceRankInSeason,
    WatchReplay,
    CollectBattleStars,
    CollectMedals,
    KillTroopsInAttack,
    DoBattle,
    FortressChallenge,
    OutpostRaid,
    FinishAllActivities,
}

/// <summary>A daily mission.</summary>
public sealed class Mission : BaseModel
{
    public MissionType Type { get; set; }
    public int Slot { get; set; }
    public MissionRequirementType RequiredType { get; set; }
    public int MissionId { get; set; }

    /// <summary>The id of the room, card or other thing that the mission requires.</summary>
    public int RequiredTypeId { get; set; }

    public int RequiredCount { get; set; }
    public int RequiredComplete { get; set; }
    public int TrackedProgressSinceReset { get; set; }
    public int UsingCardId { get; set; }
    public CardType RewardCardType { get; set; }
    public long ExpirationTs { get; set; }
    public long CreationTs { get; set; }
    public int VaultTier { get; set; }
    public bool Complete { get; set; }
    public List<Reward> Rewards { get; set; } = [];
    public MissionCategory Category { get; set; }
}

/// <summary>A mission whose requirement and reward are in the table of missions.</summary>
public sealed class PlusMission : BaseModel
{
    public int MissionId { get; set; }

    /// <summary>Identifies this mission of the player, because he may get the same one again.</summary>
    public int InternalId { get; set; }

    public long CreatedTs { get; set; }
    public bool Completed { get; set; }
    public bool Collected { get; set; }
    public int Progress { get; set; }

    /// <summary>The progress that the mission screen hasn't shown yet.</summary>
    public int TrackedProgressSinceReset { get; set; }

    public RewardType RewardType { get; set; }
    public int VaultTier { get; set; }
}
