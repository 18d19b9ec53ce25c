using TolmCommon.Core;

namespace ZarnCore;

/// <summary>
/// Describes the battle that is being prepared, fought or watched. It stores nothing, but asks the component that has started the battle.
/// </summary>
public sealed class CombatMetadataComponent : WorldComponent<CombatMetadataComponent>
{
    public interface IDataProvider
    {
        bool IsAttackMode { get; }
        bool IsReplay { get; }
        bool SkipMulligan { get; set; }

        /// <summary>Null outside the campaign.</summary>
        CampaignLevel? CampaignLevel { get; }

        /// <summary>The attackers in a defence.</summary>
        ChallengeRow? Challenge { get; }

        int SelectedPortal { get; }

        /// <summary>The id of the battle that is avenged, or empty.</summary>
        string RevengeBattleId { get; }

        KingdomBattleInfo? KingdomBattleInfo { get; }
        bool UseIntro { get; }
    }

    IDataProvider dataProvider = null!;

    public bool IsAttackMode => dataProvider.IsAttackMode;
    public bool IsDefenseMode => !IsAttackMode;
    public bool IsReplay => dataProvider.IsReplay;
    public bool SkipMulligan { get => dataProvider.SkipMulligan; set => dataProvider.SkipMulligan = value; }
    public CampaignLevel? CampaignLevel => dataProvider.CampaignLevel;
    public bool IsCampaign => CampaignLevel is not null;
    public ChallengeRow? Challenge => dataProvider.Challenge;
    public int SelectedPortal => dataProvider.SelectedPortal;
    public string RevengeBattleId => dataProvider.RevengeBattleId;
    public KingdomBattleInfo? KingdomBattleInfo => dataProvider.KingdomBattleInfo;
    public bool UseIntro => dataProvider.UseIntro;

    /// <summary>A defence outside the campaign.</summary>
    public bool IsGoddessChallenge => IsDefenseMode && !IsCampaign;

    public void SetDataProvider(IDataProvider provider) => dataProvider = provider;
}
