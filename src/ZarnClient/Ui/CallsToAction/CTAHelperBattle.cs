/*
 * Turns the player's profile, the open screen and the game mode into flags that the marker
 * displays read from CTAComponent. Each profile update recalculates the flags for vaults, rewards
 * and boosts, which last for the session. Visits to the battle setup and the campaign map are
 * saved instead, because they can't be worked out again. Two fields remember what the player has
 * already been offered, so that a recalculation doesn't bring back a call he has looked at.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnClient.UI.CTATypeBattle;

namespace ZarnClient.UI;

/// <summary>
/// Sets the markers for battles with rewards, new chapters of the campaign, and what could join the raid party. The player doesn't have to
/// take an offered boost or hero, so the ways there stop calling once he has looked.
/// </summary>
public sealed class CTAHelperBattle : IGameComponent
{
    static readonly CTAKey Root = new(CTACategory.BattleHubRootButton);
    static readonly CTAKey Pvp = new(CTACategory.BattleHubPvpButton);
    static readonly CTAKey RaidParty = new(CTACategory.BattleHubHeroesPreviewButton);
    static readonly CTAKey Boosts = new(CTACategory.PlayBoostSlotGroup);

    /// <summary>
    /// True once the player has entered the battle setup while a slot was marked; it holds back the
    /// root marker but not those on the slots.
    /// </summary>
    bool boostWasOffered;
    /// <summary>
    /// How many unseen cards there were when the player last opened the battle screen, lowered as
    /// he sees them.
    /// </summary>
    int offeredCards;

    /// <summary>The reward for the next victory on a level. Each level gives a reward once a day.</summary>
    public static ScriptedRewards? GetScriptedReward(CampaignLevel level)
    {
        if (BackendManager.UtcNowServerAdjustedTs < CampaignUtilities.PaysFrom(level)) return null;
        // A level without an award counts as awarded 0 times. A reward with nothing in it is
        // treated as none.
        return level.Reward?.After(CampaignUtilities.GetAward(level)?.AwardedCount ?? 0) is { } reward
            && reward.Predetermined.Length + reward.RandomizedCards.Length > 0
            ? reward
            : null;
    }

    /// <summary>Whether a chapter has opened since the player last saw the battle hub.</summary>
    public static bool HasNewChapter => CampaignUtilities.GetAvailableChapterOverviews().Any(chapter =>
        !chapter.IsLocked && CTAComponent.Instance?.Check(RootOf(chapter), (int)UnlockedCampaignChapter) == false);

    public void Create()
    {
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, OnPlayerChanged);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerChanged);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
        CTAKeyFlagsChangedEvent.AddListener(this, OnFlagsChanged);
        GameMenu.Instance?.Screens.OnPrePushLayout.AddListener(this, OnScreen);
    }

    void OnPlayerChanged()
    {
        if (CTAComponent.Instance is null || LocalPlayer.Instance?.Profile is not { } player) return;
        // The campaign vaults the player holds, as the rewards they came from; vaults without a
        // matching row drop out.
        var paid = player.Vaults.Where(vault => vault.Type == VaultType.Campaign)
            .Select(vault => Tables.CampaignRewards.Find(vault.ContextualData))
            .OfType<CampaignRewardRow>().ToArray();
        foreach (var chapter in Tables.Chapters.Rows)
        {
            var key = new CTAKey(CTACategory.BattleHubCampaignChapterButton, chapter.Id);
            var isOpen = chapter.IsAvailable && !CampaignUtilities.GetOverview(chapter, player).IsLocked;
            Toggle(key, UnopenedCampaignChapterVaults, Has(chapter, CampaignRewardAwardCondition.StarsInChapter));
            Toggle(key, UnopenedCampaignLevelVaults, Has(chapter, CampaignRewardAwardCondition.LevelComplete));
            Toggle(
                key, CampaignBattleRewardsAvailable, isOpen && Array.Exists(chapter.Levels, level => GetScriptedReward(level) is not null));
        }
        Toggle(Root, UnopenedCampaignChapterVaults, paid.Length > 0);
        Toggle(Pvp, PvpBattleRewardsAvailable, player.HasRoomForVault);

        var hasBoost = PlayBoostScreen.HasBoostToPack && PlayBoostScreen.EmptySlot >= 0;
        // Once there is nothing to pack or no empty slot, the offer is forgotten, so the next one
        // calls again.
        boostWasOffered &= hasBoost;
        Toggle(Root, EmptyPlayBoostSlot, hasBoost && !boostWasOffered);
        // Each slot has its own bit, so slot 2 sets 1 << 2 = 4, and CTADisplayPlayBoostSlotGroup
        // tests the same bit.
        for (var slot = 0; slot < PlayBoostScreen.GetBoostUnlockLevels().Length; slot++)
            Toggle(Boosts, (CTATypeBattle)(1 << slot), hasBoost && PlayBoostScreen.IsSlotEmpty(slot));

        bool Has(ChapterRow chapter, CampaignRewardAwardCondition condition) =>
            Array.Exists(paid, reward => reward.ChapterId == chapter.Id && reward.Condition == condition);
    }

    void OnFlagsChanged(CTAKey key)
    {
        // The toggle below raises this event again for the raid party's key, and this check ends
        // that round.
        if (key.Category is not (CTACategory.HeroCards or CTACategory.SpellCards)) return;
        // With 3 cards offered and one then seen, this drops to 2, so a new card makes 3 > 2 and
        // calls. If it stayed at 3, that card would go unnoticed.
        offeredCards = Math.Min(offeredCards, UnseenCards);
        Toggle(RaidParty, UnseenHeroesAndSpellCards, UnseenCards > offeredCards);
    }

    void OnModeEntered(GameModeStateEnteredEvent entered)
    {
        if (entered.StateType != typeof(ZarnCore.GameModes.GameModeBattleSetupState)) return;
        // Saved for each chapter, which makes HasNewChapter false until another one opens.
        foreach (var chapter in CampaignUtilities.GetAvailableChapterOverviews())
            if (!chapter.IsLocked) CTAComponent.Instance?.Set(RootOf(chapter), (int)UnlockedCampaignChapter, sessionOnly: false);
        // Only the root's call is cleared; the slots keep their markers, which tell here whether a
        // boost was on offer.
        boostWasOffered = CTAComponent.Instance?.Get(Boosts) is not (null or 0);
        CTAComponent.Instance?.Clear(Root, (int)EmptyPlayBoostSlot);
    }

    void OnScreen(TolmCommon.Client.FluidLayoutStack screens, TolmCommon.Client.FluidLayout next)
    {
        if (next is BattleScreenGlobal)
        {
            // Has to be stored along with the clearing, or the next change to a card would set the
            // flag again.
            offeredCards = UnseenCards;
            CTAComponent.Instance?.Clear(RaidParty, (int)UnseenHeroesAndSpellCards);
        }
        if (next is CampaignMapScreen { HasChapter: true } map)
        {
            // Records a visit, whatever the flag's name suggests: CTADisplayBattleHubButton takes
            // any flag under this key as visited.
            CTAComponent.Instance?.Set(
                new(CTACategory.BattleHubRootButtonCampaigns, map.Chapter.Id),
                (int)UnopenedCampaignChapter, sessionOnly: false);
        }
    }

    static int UnseenCards => CTAComponent.Instance is { } store
        ? store.CountCategory(CTACategory.HeroCards, (int)CTATypeCollection.NewUnseen)
            + store.CountCategory(CTACategory.SpellCards, (int)CTATypeCollection.NewUnseen)
        : 0;

    static CTAKey RootOf(CampaignUtilities.ChapterOverview chapter) => new(CTACategory.BattleHubRootButton, chapter.Chapter.Id);

    /// <summary>
    /// Needs a living CTAComponent. Switching off also clears a saved flag, since Clear covers both
    /// maps.
    /// </summary>
    static void Toggle(CTAKey key, CTATypeBattle flag, bool on) =>
        CTAComponent.Instance!.Toggle(key, (int)flag, on, sessionOnly: true);
}
