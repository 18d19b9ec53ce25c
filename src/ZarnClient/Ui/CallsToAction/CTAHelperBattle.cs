using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnClient.UI.CTATypeBattle;

namespace ZarnClient.UI;

/// <summary>Sets the markers for battles with rewards, and for new chapters of the campaign.</summary>
public sealed class CTAHelperBattle : IGameComponent
{
    static readonly CTAKey Pvp = new(CTACategory.BattleHubPvpButton);
    static CampaignStructureSharedDataFacade Chapters => CampaignStructureSharedDataFacade.Instance;
    static CampaignRewardsSharedDataFacade Rewards => CampaignRewardsSharedDataFacade.Instance;

    /// <summary>The reward for the next victory on a level. Each level gives a reward once a day.</summary>
    public static CampaignRewardsSharedDataFacade.ScriptedRewards? GetScriptedReward(int chapterId, int levelId)
    {
        var award = CampaignUtilities.GetLevelAward(LocalPlayer.LocalProfile, chapterId, levelId);
        if (award is not null && BackendManager.UtcTimeToLocal(award.LastAwardedTs).Date == Clock.Now.Date) return null;
        return Rewards.GetRewardIndexForCampaignLevel(chapterId, levelId) is >= 0 and var row
            && Rewards.GetScriptedReward(row, award?.AwardedCount ?? 0) is { } reward
            && reward.predetermined.Length + reward.randomizedCards.Length > 0
            ? reward
            : null;
    }

    public static bool WillGetVaultOnNextCompletion(int chapterId, int levelId) => GetScriptedReward(chapterId, levelId) is not null;

    public void Create()
    {
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, OnPlayerChanged);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerChanged);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
        GameMenu.Instance?.GetStack(GameMenuLayoutCollectionID.Screen).OnPrePushLayout.AddListener(this, OnScreen);
    }

    static void OnPlayerChanged(object? sender, EventArgs arguments)
    {
        if (CTAComponent.Instance is not { } store || LocalPlayer.Instance?.Profile is not { } player) return;
        var paid = player.Vaults.Where(vault => vault.Type == (int)VaultType.Campaign)
            .Select(vault => Rewards.GetIndex(vault.ContextualData))
            .Where(row => row >= 0).ToArray();
        for (var chapter = 0; chapter < Chapters.Count; chapter++)
        {
            var id = Chapters.GetChapterID(chapter);
            var key = new CTAKey(CTACategory.BattleHubCampaignChapterButton, id);
            var isOpen = Chapters.IsAvailable(chapter) && !CampaignUtilities.GetChapterOverview(chapter, player).IsLocked;
            Toggle(key, UnopenedCampaignChapterVaults, Has(id, CampaignRewardAwardCondition.StarsInChapter));
            Toggle(key, UnopenedCampaignLevelVaults, Has(id, CampaignRewardAwardCondition.LevelComplete));
            Toggle(
                key, CampaignBattleRewardsAvailable,
                isOpen
                && Enumerable.Range(0, Chapters.GetLevelCount(chapter))
                    .Any(level => WillGetVaultOnNextCompletion(id, Chapters.GetLevelID(chapter, level))));
        }
        Toggle(Pvp, PvpBattleRewardsAvailable, player.OccupiedVaultSlotCount < player.VaultSlotCount);

        bool Has(int chapterId, CampaignRewardAwardCondition condition) =>
            Array.Exists(paid, row => Rewards.GetChapterId(row) == chapterId && Rewards.GetAwardCondition(row) == condition);

        void Toggle(CTAKey key, CTATypeBattle flag, bool on) => store.Toggle(key, (int)flag, on, sessionOnly: true);
    }

    static void OnModeEntered(object? sender, EventArgs arguments)
    {
        if (((GameModeStateEnteredEvent)sender!).StateType != typeof(ZarnCore.GameModes.GameModeBattleSetupState)) return;
        foreach (var chapter in CampaignUtilities.GetAvailableChapterOverviews())
            if (!chapter.IsLocked)
            {
                CTAComponent.Instance?.Set(
                    new(CTACategory.BattleHubRootButton, Chapters.GetChapterID(chapter.ChapterIndex)),
                    (int)UnlockedCampaignChapter, sessionOnly: false);
            }
    }

    static void OnScreen(TolmCommon.Client.FluidLayoutStack screens, TolmCommon.Client.FluidLayout next)
    {
        if (next is CampaignMapScreen { HasChapter: true } map)
        {
            CTAComponent.Instance?.Set(
                new(CTACategory.BattleHubRootButtonCampaigns, Chapters.GetChapterID(map.ChapterIndex)),
                (int)UnopenedCampaignChapter, sessionOnly: false);
        }
    }
}
