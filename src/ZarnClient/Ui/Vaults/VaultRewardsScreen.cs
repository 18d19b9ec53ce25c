/*
 * Leads the player through opening a vault as a state machine. BeginOpenVault resets the state,
 * OnShowBegin starts the world sequence and StartOpen requests the rewards. From then on OnUpdate
 * makes the moves that depend on time or animation, and OnStateClicked those that depend on a
 * press. After the last reward OnAllRevealed chooses between leaving, the offer and the final
 * results, each of which passes through CompleteOpen. Shown rewards stay allocated in the pool
 * until Exit, because the later steps lay out and animate the same objects.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// Opens a vault in the world. Each press presents the next reward. If there are cards, the player can buy more of them for crystals. At
/// the end the cards fly to the collection, and new heroes are presented.
/// </summary>
public sealed partial class VaultRewardsScreen : GameScreen
{
    /// <summary>
    /// StartOpen, CompleteOpen and Exiting have no case in OnStateClicked, so presses do nothing
    /// while an answer is awaited or the screen is leaving.
    /// </summary>
    public enum State
    {
        Invalid = -1, StartOpen, RewardsFlyOut, RevealRewards, ShowJuicingOption, CompleteOpen, RevealJuicedRewards, ShowFinalResults,
        FinalResultsFlyAway, Exiting,
    }

    public required FluidText vaultName;
    public required RewardCounter rewardCounter;
    public required FluidViewPool<VaultReward> vaultRewardPool;
    public required SceneObject rewardsContainer;

    /// <summary>Covers the whole screen, so that a press anywhere continues.</summary>
    public required FluidButton anywhere;

    public required FluidButton nextButton;

    /// <summary>How long the player sees all rewards from behind before the first one turns over.</summary>
    const float ShowsBacks = 1.1f;

    /// <summary>
    /// Collected by Welcome, read by Exit, and cleared for each vault in StartOpen.
    /// </summary>
    readonly List<int> newHeroes = [];
    WorldVaultSequence sequence = null!;
    List<Reward>? rewards;
    VaultReward? currentVaultReward;
    Vault vault = null!;
    Action? onComplete;
    State state = State.Invalid;
    int rewardIndex, soundCardIndex;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    /// <param name="onComplete">Called when the player has seen all rewards.</param>
    /// <returns>False if another vault is still being opened.</returns>
    public static bool BeginOpenVault(Vault vault, Action? onComplete = null)
    {
        if (Menu.IsOpen<VaultRewardsScreen>()) return false;
        // OnShowBegin needs these values: Invalid is what makes it start a new opening.
        Menu.Open<VaultRewardsScreen>(screen => (screen.vault, screen.onComplete, screen.state) = (vault, onComplete, State.Invalid));
        return true;
    }

    protected override void InitViews()
    {
        anywhere.Clicked.Add(OnStateClicked);
        nextButton.Clicked.Add(OnStateClicked);
        skipButton.Clicked.Add(OnSkipButtonClicked);
        juiceItButton.Clicked.Add(OnJuiceItButtonClicked);
        (juiceItButton.SpriteNumber, skipButtonText.Text) = (CrystalsIcon, "$BTN_JUICE_VAULT_SKIP");
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        // A tier without a row uses the sequence of the first row. StartOpen needs the sequence,
        // so it is created before.
        sequence = WorldVaultSequence.Begin((Tables.Vaults.Find(vault.Tier) ?? Tables.Vaults.Rows[0]).UnlockSequence);
        if (state == State.Invalid) StartOpen();
        else sequence.worldVault.Hide();
    }

    protected override void OnHideEnd() => sequence.End();

    /// <summary>Goes on like a press, but buys nothing.</summary>
    protected override bool OnBackButtonPressed()
    {
        // While the offer is visible but its buttons aren't yet, CanJuice is false and
        // OnStateClicked has no case for the state, so nothing happens.
        if (CanJuice) OnSkipButtonClicked();
        else OnStateClicked();
        return true;
    }

    protected override void OnUpdate()
    {
        switch (state)
        {
            // Needs both the service's answer and the end of the opening animation: StartOpen sets
            // Open, but it reads true only once the animator has reached that state.
            case State.StartOpen when rewards is not null && sequence.worldVault.Open:
                (state, delayTimer) = (State.RewardsFlyOut, 0);
                sequence.Deal(rewards);
                break;
            // The guard itself advances the timer. It is evaluated only in this state, so the time
            // doesn't run on elsewhere.
            case State.RewardsFlyOut when (delayTimer += GameTime.RealDelta) > ShowsBacks:
                state = State.RevealRewards;
                nextButton.SceneObject.SetActive(true);
                ShowNextReward();
                break;
            // CanJuice is tested first, which stops the timer once the buttons are visible.
            case State.ShowJuicingOption when !CanJuice && (delayTimer += GameTime.RealDelta) > OfferComes:
                ShowAnswers(true);
                break;
            case State.RevealJuicedRewards:
                RevealJuiced();
                break;
            case State.FinalResultsFlyAway:
                Fly();
                break;
        }
    }

    /// <summary>
    /// Clears what an earlier vault left behind, then asks for the rewards. The index starts at -1
    /// because ShowNextReward increments it before use.
    /// </summary>
    async void StartOpen()
    {
        (state, rewards, currentVaultReward, rewardIndex) = (State.StartOpen, null, null, -1);
        newHeroes.Clear();
        vaultRewardPool.ReleaseAll();
        vaultName.Text = VaultLooks.NameOf(vault);
        nextButton.SceneObject.SetActive(false);
        nextButton.SetText("$BTN_VAULT_NEXT");
        rewardCounter.Show(0, 0);
        ShowOffer(false);
        var answer = await House.WhileHandsAreTied(service => service.StartOpenVault(vault.Id));
        if (answer.BaseResponse.HasErrors)
        {
            // No hero has been collected yet, so Exit closes the screen and calls onComplete,
            // although no reward was shown.
            Exit();
            return;
        }
        rewards = answer.Rewards;
        sequence.worldVault.Open = true;
    }

    void OnStateClicked()
    {
        switch (state)
        {
            case State.RewardsFlyOut:
                // Only fills up the timer; the next update then makes the move, so the reveal
                // begins in one place.
                delayTimer = ShowsBacks;
                break;
            // The first press on a reward not yet recognisable finishes its animation; the next
            // one goes on. From half of the animation onwards a single press is enough. This case
            // must stand before the next one, whose guard already moves on.
            case State.RevealRewards when currentVaultReward is { IsInSight: false } moving:
                moving.AnimationFinished = true;
                break;
            // The guard does the work: it presents the next reward, and the body runs only when
            // none is left. With an empty list this happens on the first press.
            case State.RevealRewards when !ShowNextReward():
                OnAllRevealed();
                break;
            case State.RevealJuicedRewards:
                HurryJuiced();
                break;
            case State.ShowFinalResults:
                FlyAway();
                break;
        }
    }

    bool ShowNextReward()
    {
        // Comes before the check for the end, so that the last reward is dismissed too.
        currentVaultReward?.State = VaultReward.AnimationState.Dismiss;
        currentVaultReward = null;
        if (++rewardIndex >= rewards!.Count) return false;
        sequence.worldVault.TriggerSpitOut();
        var reward = rewards[rewardIndex];
        // Only cards advance the sound, so other rewards between them don't skip one. SetData
        // wraps the number around the available clips.
        if (reward.Type == RewardType.Card) soundCardIndex++;
        currentVaultReward = vaultRewardPool.Acquire(rewardsContainer.Transform);
        currentVaultReward.SetData(reward, sequence.Next(), vault, soundCardIndex);
        rewardCounter.Show(rewardIndex + 1, rewards.Count);
        return true;
    }

    void OnAllRevealed()
    {
        nextButton.SceneObject.SetActive(false);
        rewardCounter.Show(0, 0);
        // Tests for real cards, not IsCard: a vault with only a play boost has nothing to lay out
        // or buy, and ends here whether or not the service reports an error.
        if (!rewards!.Exists(reward => reward.Type == RewardType.Card)) CompleteOpen(juiced: false, Exit, Exit);
        else if (Profile.CrystalsUnlocked && Tables.VaultContents.Find(vault.Tier, vault.PlayerLeagueLevel) is { } offer)
        {
            (juicingCost, juicedCards) = (offer.JuiceCost, offer.JuicedCards);
            OfferJuicing();
        }
        else
        {
            sequence.worldVault.Hide();
            CompleteOpen(juiced: false, ShowFinalResults, Exit);
        }
    }

    /// <summary>Asks the service to give the player the vault's contents.</summary>
    async void CompleteOpen(bool juiced, Action then, Action otherwise)
    {
        // No press or update acts in this state, so the request can't be sent twice while the
        // answer is pending.
        state = State.CompleteOpen;
        var price = Profile.CalculateExpectedCosts(RewardType.Crystals, juiced ? juicingCost : 0);
        var answer = await House.WhileHandsAreTied(service => service.CompleteOpenVault(vault.Id, juiced, price));
        if (answer.BaseResponse.HasErrors)
        {
            otherwise();
            return;
        }
        finalRewards = answer.Rewards;
        // Must come before then(), because the Present state passes this flag on when it shows the
        // copies.
        foreach (var shown in vaultRewardPool.Allocated) shown.IsInProfile = true;
        TelemetryVaultAction.SendMessage(vault, VaultAction.Open, finalRewards);
        // Counts the bought copies as a difference: 24 cards in the final rewards and 18 in the
        // first ones make 6.
        if (juiced) TelemetryJuicedVaultPurchase.SendMessage(CardsOf(finalRewards) - CardsOf(rewards!), juicingCost, vault);
        // Also before then(), which may be Exit and decides by newHeroes which screen follows.
        foreach (var reward in answer.Rewards) Welcome(reward);
        CompleteRaidParties();
        then();
    }

    static int CardsOf(List<Reward> won) => won.Where(reward => reward.Type == RewardType.Card).Sum(reward => reward.Count);

    /// <summary>Announces cards that the player didn't have before.</summary>
    void Welcome(Reward reward)
    {
        // The profile already includes the reward. A card is new if its whole count comes from it:
        // 5 owned after winning 5 is new, while 12 owned after winning 5 means 7 were there
        // before.
        if (reward.Type != RewardType.Card
            || Profile.GetPlayerCard(reward.TypeId) is not { Level: <= 1 } card
            || card.Count != reward.Count)
        {
            return;
        }
        CardUnlocked.SendMessage(card);
        if (StoreRewardsSequencer.ShowInHeroUnlockScreen(card, reward)) newHeroes.Add(card.CardId);
    }

    /// <summary>New cards go into parties with free places.</summary>
    static void CompleteRaidParties()
    {
        if (!RaidDeckConfigComponent.HasPartialRaidParties) return;
        var components = GameComponentFactory.Instance;
        var hadDecks = components.TryGetComponent<RaidDeckConfigComponent>(out var decks);
        // Without an existing component, one is created just for the filling and destroyed at the
        // end; one that was there before is kept.
        decks ??= components.CreateComponent<RaidDeckConfigComponent>();
        decks.AutoFillPartialRaidParties(pvePartyOverride: false);
        if (decks.AutoFillTriggered)
            for (var i = 0; i < Profile.RaidParties.Count; i++) DeckEdited.SendMessage(i, null, decks.CardSelectedForEdit);
        // An existing component lives on, so the flag is reset to keep this filling from being
        // reported again later.
        decks.AutoFillTriggered = false;
        if (!hadDecks) components.DestroyComponent(decks);
    }

    void Exit()
    {
        state = State.Exiting;
        vaultRewardPool.ReleaseAll();
        if (newHeroes.Count > 0)
        {
            // Gets its own copy of the list, as StartOpen clears this one. The duty to call
            // onComplete passes to that screen, so it isn't called here.
            Menu.OpenInstead<PostVaultHeroUnlockScreen>(heroes => heroes.SetData([.. newHeroes], onComplete));
            return;
        }
        // Closes before the callback, which may want to open another vault: BeginOpenVault refuses
        // while this screen is open.
        Close();
        onComplete?.Invoke();
    }
}
