using TolmCommon.Core;
using ZarnClient;
using ZarnClient.Audio;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore.GameModes;

namespace ZarnCore;

public sealed partial class CombatEntryExitComponent
{
    string TransitionString =>
        GoesOnAlongRoad ? "$SWITCH_TO_CAMPAIGN_MAP"
        : KingdomsStateContainer.IsInKingdoms ? "$SWITCH_TO_KINGDOMS"
        : IsReplay ? "$EXIT_REPLAY"
        : "$SWITCH_TO_FORTRESS";

    bool GoesOnAlongRoad => IsCampaign && !YourFortressScreenFlow.AwaitsPlayer;

    public void FinishBattle() => FinishBattle(aborted: false);

    /// <summary>An aborted battle still shows its results, unless it is forced.</summary>
    public void AbortBattle(bool forced)
    {
        forcedKingdomExit = forced;
        FinishBattle(aborted: true);
    }

    /// <summary>The service refused a battle on the kingdom map that had only been prepared.</summary>
    public void CancelKingdomBattle()
    {
        UncapCards(KingdomBattleInfo);
        ReturnToKingdomView();
    }

    void FinishBattle(bool aborted)
    {
        UncapCards(KingdomBattleInfo);
        if (aborted && !forcedKingdomExit)
        {
            GameModeStateMachineContainer.SetNextState(
                IsAttackMode ? typeof(GameModeAttackResultsState) : typeof(GameModeDefenseResultsState));
            return;
        }
        if (doingCloudTransition) return;
        doingCloudTransition = true;
        var toKingdom = KingdomsStateContainer.IsInKingdoms && !forcedKingdomExit;
        // the campaign's map has no music of its own
        AudioManager.Instance?.PlayMusic(toKingdom ? MusicTypeID.Kingdoms : MusicTypeID.Fortress);
        Cover(TransitionString, ScreenTransitionType.CloudsWithText,
            toKingdom ? ReturnToKingdomView : () => UnloadScene(ReturnToFortressView));
    }

    void ReturnToKingdomView()
    {
        GameModeStateMachineContainer.SetNextState(typeof(GameModeCombatToFortressTransition));
        GameComponentFactory.Instance.DestroyComponent<CombatMetadataComponent>();
        ToggleKingdomsMode.SendMessage(true);
        if (CampaignLevel is { } level) CombatExitEventFinishTrialsBattleComplete.SendMessage(level.Chapter);
        GoOn(typeof(GameModes.GameModeKingdoms));
    }

    void ReturnToFortressView()
    {
        GameComponentFactory.Instance.DestroyComponent<CombatMetadataComponent>();
        if (forcedKingdomExit) return;
        var player = LocalPlayer.LocalProfile;
        if (KingdomBattleInfo is { IsGateKeeper: true })
            OnDemandAssetLoadOp.Instance.TransitionFromKingdomsToFortress(PostTransition, player.LeagueLevel, player.Level);
        else OnDemandAssetLoadOp.Instance.CombatToFortressTransition(PostTransition, player.LeagueLevel, player.Level);
    }

    void PostTransition() => GoOn(typeof(GameModeYourFortressState));

    /// <summary>
    /// From a house of the campaign to the next one, unless something waits at home, and from a replay to where the player has found it.
    /// </summary>
    void GoOn(Type home)
    {
        if (GoesOnAlongRoad) LoadBattleHUBScreen.GoToChapter(CampaignLevel!.Chapter);
        else if (!IsReplay || ReplayManagerComponent.Instance?.GoBack() != true) GameModeStateMachineContainer.SetNextState(home);
        CombatExitEventFinishBattleComplete.SendMessage();
    }
}
