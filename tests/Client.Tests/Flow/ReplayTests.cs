/*
 * Plays one raid from the fortress to its results, then watches the stored replay of it and
 * demands the same end. FightToTheEnd drives both battles and describes each by its outcome and
 * last combat state, so the two strings can be compared directly. The raid is run in two variants,
 * fought out and given up.
 */
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class ReplayTests : GameTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARaidIsWatchedAgainAndComesOutTheSame(bool isGivenUp)
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        GameRuleVersionInfoEvent.Instance.Transmit();
        CombatEntryEventStartAttackBattle.SendMessage();
        GoFromPlanningToTheFight();
        var fought = FightToTheEnd(isGivenUp);
        PlayUntil(IsIn<Modes.GameModeAttackResultsState>, "The results");
        PlayUntil(() => GameComponentFactory.Instance.GetComponent<GameModeAttackResultsState>().HasReceivedRewards, "The reward");
        CombatExitEventFinishBattle.SendMessage();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The way home");

        BattleSummary? stored = null;
        // The list arrives through a callback, so stored is null until then and has to be polled.
        ReplayManagerComponent.Existing.LoadReplayList(battles => stored = battles[0]);
        PlayUntil(() => stored is not null, "The list of battles");
        Assert.Equal(ReplayVersioningState.Valid, ReplayManagerComponent.VersionChecker(stored!));

        var isBack = false;
        ReplayManagerComponent.Existing.Watch(stored!.Id!, () => isBack = true);
        // Nothing gives up here even if the raid was given up: the surrender has to come out of
        // the recording, or the two strings differ.
        Assert.Equal(fought, FightToTheEnd());
        PlayUntil(() => isBack, "The place where the player found the replay");
        Assert.Null(CombatReplaySerialization.FirstDifferentTick);
    }

    /// <summary>Returns the state of the battle after its last turn.</summary>
    string FightToTheEnd(bool givesUp = false)
    {
        var state = "";
        CombatEventsGameFinished.AddListener(Remember);
        if (givesUp)
        {
            // The surrender waits for turn 21 or later, so that the recording holds some turns
            // before it.
            PlayUntil(() => Accessors.CombatSim is { Turn: > 20 }, "Some fighting", seconds: 20);
            SurrenderRaid.SendMessage(false);
        }
        PlayUntil(HasEnded, "The end", seconds: 250);
        CombatEventsGameFinished.RemoveListener(Remember);
        return state;

        bool HasEnded()
        {
            // Remember alone changes state, so a filled string means that the finish event has
            // come.
            if (state != "") return true;
            // turns come out the same at any speed, and a fast fight takes fewer frames
            ZarnClient.TimeManagerComponent.Instance!.TimeScaleMultiplier = 8;
            return false;
        }

        void Remember(CombatOutcome outcome) => state = $"{outcome} {Accessors.CombatSim!.CombatState}";
    }
}
