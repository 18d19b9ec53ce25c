/*
 * Starts each kind of battle and keeps its description until the next one begins. Every start goes
 * through Begin, which resets the shared state and makes this object the data provider of
 * CombatMetadataComponent. Then a game mode is entered, mostly by a callback handed to a screen
 * transition; StartReplayBattle enters none itself. FinishBattle and AbortBattle restore capped
 * cards and lead out of the battle. Begin has to come first, since EnterAttackModeIntro reads the
 * battle through that component.
 */
using TolmCommon.Core;
using ZarnCore.GameModes;

namespace ZarnCore;

/// <summary>Begins and ends all kinds of battles, and stores the kind of the current one.</summary>
public sealed partial class CombatEntryExitComponent : IGameComponent, CombatMetadataComponent.IDataProvider
{
    /// <summary>
    /// The first keeps FinishBattle from starting the way out twice; the second remembers a forced
    /// abort for the callbacks that run later. Begin clears both.
    /// </summary>
    bool doingCloudTransition, forcedKingdomExit;

    public bool IsReplay { get; private set; }
    /// <summary>
    /// Begin clears it, so it has to be set after the battle was started.
    /// </summary>
    public bool SkipMulligan { get; set; }
    public bool IsAttackMode { get; private set; }
    public CampaignLevel? CampaignLevel { get; private set; }
    public ChallengeRow? Challenge { get; private set; }
    public int SelectedPortal { get; private set; }
    public string RevengeBattleId { get; private set; } = "";
    public KingdomBattleInfo? KingdomBattleInfo { get; private set; }
    public bool ForceSkipIntro { get; set; }

    public bool IsCampaign => CampaignLevel is not null;

    /// <summary>
    /// On the kingdom map only an attack on a fortress has the entrance. A campaign level has it in
    /// any case, unless ForceSkipIntro is set.
    /// </summary>
    public bool UseIntro =>
        !ForceSkipIntro
        && (IsCampaign
            || !KingdomsStateContainer.IsInKingdoms
            || KingdomBattleInfo?.AttackType == KingdomBattleInfo.KingdomAttackType.Fortress);

    public void Create()
    {
        CombatEntryEventStartDefensiveBattle.AddListener(this, StartDefensiveBattle);
        CombatEntryEventStartAttackBattle.AddListener(this, StartAttackBattle);
        CombatEntryEventStartCampaignBattle.AddListener(this, StartCampaignBattle);
        CombatEntryEventStartRevengeBattle.AddListener(this, StartRevengeBattle);
        CombatEntryEventStartReplayBattle.AddListener(this, StartReplayBattle);
        CombatEntryEventStartDebugAttackBattle.AddListener(this, StartDebugAttackBattle);
        CombatEntryEventStartDebugOutpostBattle.AddListener(this, StartDebugOutpostBattle);
        CombatExitEventFinishBattle.AddListener(this, FinishBattle);
        CombatExitEventAbortBattle.AddListener(this, AbortBattle);
    }

    public void StartAttackBattle()
    {
        Begin(attack: true);
        Cover("$SWITCH_TO_FIND_OPONENT", ScreenTransitionType.FindingOpponent, Enter<GameModeFindOpponentState>);
    }

    public void StartRevengeBattle(string battleId)
    {
        Begin(attack: true, revengeBattleId: battleId);
        Cover("$SWITCH_TO_ENTER_BATTLE", ScreenTransitionType.CloudsWithText, Enter<GameModeFindOpponentState>);
    }

    public void StartCampaignBattle(CampaignLevel level)
    {
        if (!level.IsDefence)
        {
            Begin(attack: true, level);
            Cover("$SWITCH_TO_ENTER_BATTLE", ScreenTransitionType.CloudsWithText, () => UnloadScene(Enter<GameModeFindOpponentState>));
            return;
        }
        (Challenge, SelectedPortal) = (Tables.Challenges[level.ChallengeId], level.Portal);
        // Begin doesn't touch Challenge and SelectedPortal, so the values just set survive it.
        Begin(attack: false, level);
        Cover("$SWITCH_TO_CAMPAIGN_DEFENSE", ScreenTransitionType.CloudsWithText, Enter<GameModeDefenseStartupState>);
    }

    public void StartDefensiveBattle(ChallengeRow challenge, int portal)
    {
        (Challenge, SelectedPortal) = (challenge, portal);
        Begin(attack: false);
        Cover("$SWITCH_TO_CHALLENGE", ScreenTransitionType.CloudsWithText, Enter<GameModeDefenseStartupState>);
    }

    public void StartKingdomBattle(KingdomBattleInfo target)
    {
        Begin(attack: true, target: target);
        // This lowers the levels on the attacker's own cards, so every way out must call
        // UncapCards, as FinishBattle and CancelKingdomBattle do.
        CapCards(target);
        Cover("$SWITCH_TO_ENTER_BATTLE", ScreenTransitionType.CloudsWithText, Enter<GameModeKingdomStartBattleState>);
    }

    /// <summary>The replay modes do the rest.</summary>
    public void StartReplayBattle(KingdomBattleInfo? target)
    {
        Begin(attack: true, target: target);
        // Set after Begin, which would turn both back to false.
        IsReplay = SkipMulligan = true;
    }

    public void StartDebugAttackBattle(bool sandbox)
    {
        Begin(attack: true);
        // The sandbox goes straight to loading, without mulligan or entrance; otherwise the
        // planning mode comes first.
        SkipMulligan = ForceSkipIntro = sandbox;
        if (sandbox) Enter<GameModeLoadCombatAssetsState>();
        else Enter<GameModeAttackPlanningState>();
    }

    public void StartDebugOutpostBattle(KingdomBattleInfo target)
    {
        // The id is passed back in because Begin would otherwise empty it.
        Begin(attack: true, revengeBattleId: RevengeBattleId, target: target);
        Enter<GameModeAttackPlanningState>();
    }

    /// <summary>Called when everything is loaded. Continues with the heroes' entrance, or directly with the fight.</summary>
    public static void EnterAttackModeIntro()
    {
        var battle = CombatMetadataComponent.Instance!;
        // Tested first, because UseIntro can be true for a replay as well.
        if (battle.IsReplay) Enter<GameModeReplayState>();
        else if (battle.UseIntro) Enter<GameModeAttackIntroState>();
        else Enter<GameModeAttackState>();
    }

    void Begin(bool attack, CampaignLevel? level = null, string revengeBattleId = "", KingdomBattleInfo? target = null)
    {
        IsAttackMode = attack;
        IsReplay = SkipMulligan = ForceSkipIntro = false;
        (CampaignLevel, RevengeBattleId, KingdomBattleInfo) = (level, revengeBattleId, target);
        forcedKingdomExit = doingCloudTransition = false;
        // Comes after the assignments, so that the provider already describes the new battle when
        // it is handed over.
        GameComponentFactory.Instance.CreateComponent<CombatMetadataComponent>().SetDataProvider(this);
    }

    /// <summary>Some outposts limit the level of cards. The real levels are restored after the battle.</summary>
    static void CapCards(KingdomBattleInfo target)
    {
        if (target.BattleCardMaxLevels is not { } caps) return;
        target.CachedCardMaxLevels = [];
        foreach (var card in AttackingPlayer.Instance!.Profile!.PlayerCards)
        {
            target.CachedCardMaxLevels[card.CardId] = card.Level;
            // The caps are ordered by rarity, counted from 1; zero or a missing entry means no
            // limit. With caps 5, 0, 8, a card of rarity 1 drops from level 7 to 5, while one of
            // rarity 2 keeps its level.
            if (caps.ElementAtOrDefault((int)card.Rarity - 1) is > 0 and var cap) card.Level = Math.Min(card.Level, cap);
        }
    }

    static void UncapCards(KingdomBattleInfo? target)
    {
        // Does nothing if no levels are stored, so it can run twice, as when an aborted battle
        // shows its results and is finished afterwards.
        if (target?.CachedCardMaxLevels is not { } levels) return;
        foreach (var (cardId, level) in levels)
            if (AttackingPlayer.Instance!.Profile!.PlayerCards.Find(card => card.CardId == cardId) is { } card) card.Level = level;
        target.CachedCardMaxLevels = null;
        target.BattleCardMaxLevels = null;
    }

    static void Enter<TMode>() where TMode : GameModeBaseState =>
        GameModeStateMachineContainer.Instance.StateMachine.SetNextState(typeof(TMode));

    static void Cover(string text, ScreenTransitionType transition, Action covered) =>
        EventManager.Instance.SendEvent(new ClientScreenTransitionOverlayEvent(covered, text, transition));

    static void UnloadScene(Action unloaded) => EventManager.Instance.SendEvent(new SceneLoaderEvent("", "", false, unloaded));
}
