/*
 * Follows one campaign battle from the fortress through planning, fight and results back to the
 * road, and checks that leaving it clears everything away. Raids stands between the game and the
 * house service: it answers the search for an opponent and the report of the battle itself and
 * passes other requests on. Its answers wait in a queue until Update is called, so the game gets
 * them later than its request.
 */
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class BattleFlowTests : GameTest
{
    /// <summary>A service that always finds the same opponent and pays a reward.</summary>
    sealed class Raids(IGameService house) : IGameService
    {
        readonly Queue<(string Text, Action<ServiceAnswer> Answer)> ready = [];

        public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer)
        {
            // The opponent is built from a packed hold, so the battle does not depend on whom the
            // house would find. The seed is fixed as well.
            if (request.Name == "FindCampaignOpponentRequest")
            {
                var opponent = new PlayerProfile
                {
                    PlayerId = "opponent",
                    PlayerName = "Hob",
                    Level = 1,
                    Fortress = new() { RawData = Layout },
                };
                ready.Enqueue((
                    $$$"""{"scriptData":{"opponentProfile":{{{ModelJson.Write(opponent)}}},"seed":7,"battleId":"b1"}}""", onAnswer));
            }
            else if (request.Name == "CombatCompleteRequest")
                ready.Enqueue(("""{"scriptData":{"rewards":[{"type":3,"count":50}]}}""", onAnswer));
            else house.Send(request, onAnswer);
        }

        public void Update(IServiceListener listener)
        {
            house.Update(listener);
            // Hands out one answer per call at most, in the order of the requests, after the house
            // has had its turn.
            if (ready.TryDequeue(out var next)) next.Answer(new(next.Text));
        }

        public void Dispose() => house.Dispose();

        static string Layout => PackedContent.ReadText("holds/level1.json");
    }

    protected override IGameService Service(IGameService house) => new Raids(house);

    [Fact]
    public void ACampaignBattleIsEnteredFoughtReportedAndLeft()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        // Copied as pairs of type and place before the battle, because the register is filled anew
        // with the opponent's rooms.
        var rooms = RoomPlacementRegister.Instance.Select(room => (room.TypeId, room.GridPos)).ToList();

        CombatEntryEventStartCampaignBattle.SendMessage(Tables.Chapters.Rows[0].Levels[0]);
        GoFromPlanningToTheFight();
        PlayUntil(IsIn<Modes.GameModeAttackState>, "The fight");
        PlayUntil(IsIn<Modes.GameModeAttackResultsState>, "The end", seconds: 200);
        // The reward comes through the queue, so leaving must wait until it has arrived.
        PlayUntil(() => GameComponentFactory.Instance.GetComponent<GameModeAttackResultsState>().HasReceivedRewards, "The reward");

        // like somebody who leaves a replay while it is paused
        ZarnClient.TimeManagerComponent.Instance!.TimeScaleMultiplier = 0;
        CombatExitEventFinishBattle.SendMessage();
        PlayUntil(IsIn<Modes.GameModeBattleSetupState>, "The way back to the road");
        Assert.Equal(rooms, RoomPlacementRegister.Instance.Select(room => (room.TypeId, room.GridPos)));
        // The multiplier was set to 0 just before leaving, so a 1 here can only come from the way
        // out.
        Assert.Equal(1, ZarnClient.TimeManagerComponent.Instance.TimeScaleMultiplier);
        Assert.Null(GameModeCombatBaseState.Instance);
        Assert.Null(CombatMetadataComponent.Instance);
        Assert.Null(Accessors.CombatSim);
        Assert.Same(LocalPlayer.Instance, AttackingPlayer.Instance);
    }
}
