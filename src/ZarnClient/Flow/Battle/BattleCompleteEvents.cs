using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.GameModes;

/// <summary>The attacker has more stars than the defender.</summary>
[Offered]
public sealed class BattleWon : StaticBaseEvent<BattleWon>;

public sealed class CombatRewardsReceived : StaticBaseEvent<CombatRewardsReceived, List<Reward>, List<CombatStat>?>;

/// <summary>An attack outside the kingdom map has ended, and the service has answered.</summary>
public sealed class BattleComplete : StaticBaseEvent<BattleComplete, BattleComplete.EventParams>
{
    public sealed record EventParams(
        IBackendCombatResults CombatResults, PlayerProfile AttackerProfile, PlayerProfile DefenderProfile, CombatCompleteResponse Response)
    {
        /// <summary>Null outside the campaign.</summary>
        public CampaignLevel? CampaignLevel { get; init; }

        public int EmojiCount { get; init; }
        public int Portal { get; init; }

        /// <summary>The player has no free slot for another vault.</summary>
        public bool RaidVaultsFull { get; init; }

        public bool IsRevengeBattle { get; init; }

        /// <summary>Whether the player had already won a reward on this campaign level.</summary>
        public bool FlagRepeat { get; init; }
    }
}

/// <summary>A defence of the player's own fortress has ended, won or lost.</summary>
public sealed class DefenseBattleComplete : StaticBaseEvent<DefenseBattleComplete, DefenseBattleComplete.EventParams>
{
    /// <param name="CampaignLevel">Null outside the campaign.</param>
    public sealed record EventParams(CombatResults CombatResults, PlayerProfile DefenderProfile, CampaignLevel? CampaignLevel);
}

/// <summary>An attack on the kingdom map has ended, and the service has answered.</summary>
public sealed class KingdomBattleComplete : StaticBaseEvent<KingdomBattleComplete, KingdomBattleComplete.EventParams>
{
    public sealed record EventParams(
        IBackendCombatResults CombatResults, PlayerProfile AttackerProfile, PlayerProfile DefenderProfile,
        KingdomBattleInfo KingdomBattleInfo, CombatCompleteResponse Response);
}

/// <summary>A gatekeeper was fought; sent before the service has answered.</summary>
public sealed class KingdomGKBattleComplete
    : StaticBaseEvent<KingdomGKBattleComplete, IBackendCombatResults, PlayerProfile, KingdomBattleInfo>;
