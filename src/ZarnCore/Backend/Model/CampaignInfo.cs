/*
 * Holds campaign progress as plain data: stars by chapter and level, and a count and last time for
 * each awarded reward. Both lists start empty, so they can be searched before anything is
 * recorded.
 */
namespace ZarnCore.Backend.Model;

/// <summary>The player's progress in the campaign.</summary>
public sealed class CampaignInfo
{
    [Survives]
    public List<CampaignResult> Results { get; set; } = [];
    [Survives]
    public List<CampaignAwardedReward> AwardedRewards { get; set; } = [];
}

public sealed class CampaignResult
{
    public int ChapterId { get; set; }
    public int LevelId { get; set; }
    public int Stars { get; set; }
}

public sealed class CampaignAwardedReward
{
    public int RewardId { get; set; }
    public int AwardedCount { get; set; }
    public long LastAwardedTs { get; set; }
}
