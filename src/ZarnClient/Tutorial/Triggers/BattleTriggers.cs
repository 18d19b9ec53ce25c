/*
 * Reports to tutorials when a battle starts, when it ends with a wanted result, or when the player
 * holds certain cards. Each trigger listens to events from Init on and calls back through Report,
 * either directly or after IsTriggered has confirmed the present state.
 */
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>Any battle is about to begin.</summary>
public sealed class FTUETriggerBattleStarted : FTUETrigger
{
    public override void Init()
    {
        CombatEntryEventStartDefensiveBattle.AddListener(this, OnStartBattle);
        CombatEntryEventStartAttackBattle.AddListener(this, Report);
        CombatEntryEventStartCampaignBattle.AddListener(this, OnStartBattle);
        CombatEntryEventStartRevengeBattle.AddListener(this, OnStartBattle);
        CombatEntryEventStartReplayBattle.AddListener(this, OnStartBattle);
        // The battle may have begun before Init, when its event is already past; then this reports
        // at once.
        CheckTriggerCompletion();
    }

    public override bool IsTriggered() => CombatMetadataComponent.Instance is not null;

    /// <summary>
    /// The signature of each event selects its overload. The arguments are ignored, as the start
    /// alone counts.
    /// </summary>
    void OnStartBattle(ChallengeRow challenge, int portal) => Report();
    void OnStartBattle(CampaignLevel level) => Report();
    void OnStartBattle(string battle) => Report();
    void OnStartBattle(KingdomBattleInfo? battle) => Report();
}

/// <summary>
/// A battle has ended with a certain result, and the results are shown. Values that aren't set in the script don't matter.
/// </summary>
public sealed class FTUETriggerCombatCompleteWithResult : FTUETrigger
{
    public enum BattleType { Attack, Defend }

    /// <summary>
    /// Decides in OnSwitchGameMode which state of results causes a check; Attack if it isn't set.
    /// </summary>
    public BattleType Type { get; set; }
    public CombatCompleteCondition[] Conditions { get; set; } = [];
    public CombatOutcome[] Outcomes { get; set; } = [];

    /// <summary>At least one card of these types can be upgraded.</summary>
    public CardType[] HasUpgradableCardTypes { get; set; } = [];

    public override void Init()
    {
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnSwitchGameMode);
        if (FTUEUtilities.IsInMode(typeof(Modes.GameModeAttackResultsState))) CheckTriggerCompletion();
    }

    /// <summary>
    /// Everything has to hold at once, and an empty list lets all values pass: with only Outcomes
    /// set, the outcome alone decides. Without a simulation, its results or a game mode it is
    /// false.
    /// </summary>
    public override bool IsTriggered() =>
        ZarnCore.Accessors.CombatSim?.VictoryConditions.CombatResults is { } results
        && Accessors.CombatGameMode is { } battle
        && (Conditions.Length == 0 || Conditions.Contains(results.CompleteCondition))
        && (Outcomes.Length == 0 || Outcomes.Contains(battle.CombatOutcome))
        && (HasUpgradableCardTypes.Length == 0 || LocalPlayer.LocalProfile.PlayerCards.Exists(CanGrow));

    /// <summary>
    /// Comparing with true makes a missing CTAComponent count as not upgradable.
    /// </summary>
    bool CanGrow(Card card) =>
        HasUpgradableCardTypes.Contains(card.CardType)
        && CTAComponent.Instance?.Check(CTAHelperCards.CreateKey(card), (int)CTATypeCollection.Upgradable) == true;

    void OnSwitchGameMode(GameModeStateEnteredEvent entered)
    {
        var results = Type == BattleType.Attack ? typeof(Modes.GameModeAttackResultsState) : typeof(Modes.GameModeDefenseResultsState);
        if (entered.StateType == results) CheckTriggerCompletion();
    }
}

/// <summary>The player has certain cards in his hand during a battle.</summary>
public sealed class FTUETriggerHasCardsInHand : FTUETrigger
{
    public int[] CardIds { get; set; } = [];

    public override void Init() => CombatEventsCombatDeckCardMoved.AddListener(this, OnCardMoved);
    public override bool IsTriggered() => ZarnCore.Accessors.CombatSim is { } sim && sim.CombatDeckManager.PlayerHand.HaveAll(CardIds);

    /// <summary>
    /// The piles don't matter, because a move can fill the hand or empty it, and IsTriggered looks
    /// at the whole hand.
    /// </summary>
    void OnCardMoved(CombatDeckPile from, CombatDeckPile to, int index) => CheckTriggerCompletion();
}
