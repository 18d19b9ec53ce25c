/*
 * Plays battles in which visitors attack the player's own fortress. Each test waits for the
 * fortress, picks a challenge by its spawn type, because that decides when the next wave comes,
 * and starts it by message. The tests then follow the turns of the combat simulation and the wave
 * events while PlayUntil runs frames. Listeners go in before the wave they are to hear, and
 * Accessors.CombatSim is read only once the battle exists.
 */
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnClient.UI;
using ZarnCore;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class DefenseTests : GameTest
{
    protected override string FirstHold => "level5";

    [Fact]
    public void VisitorsComeWaveAfterWaveThroughADoorThatIsStillOpen()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        // Bit 0 stands for door 0, so that door is already held and the selection must start at
        // door 1.
        LocalPlayer.LocalProfile.CompletedChallengePortals = 0b01;
        var waves = new List<(int Wave, int Turn)>();
        // Needs a challenge with at least two waves, as the test waits for the second.
        var challenge = Tables.Challenges.Rows.First(one => one is { SpawnType: ChallengeSpawnType.PerWave, WaveCount: > 1 });

        // With -1 no door is chosen yet and the game asks for one. The other tests name door 0 or
        // go on without the question.
        CombatEntryEventStartDefensiveBattle.SendMessage(challenge, -1);
        PlayUntil(() => GameMenu.Instance!.HasActiveLayout<ChallengePortalSelectionScreen>(), "The doors");
        Assert.Equal(1, PortalPlacementRegister.Instance.SelectedPortalIndex);
        GameMenu.Instance!.GetLayout<ChallengePortalSelectionScreen>().startButton.Clicked.Send();

        CombatEventsChallengeWaveSpawned.AddListener(Remember);
        PlayUntil(() => waves.Count == 2, "The second wave", seconds: 100);
        CombatEventsChallengeWaveSpawned.RemoveListener(Remember);
        Assert.Equal([(0, Turn(0)), (1, Turn(1))], waves);

        // Leaving asks first, and the fight goes on being the current state until the first button
        // confirms.
        GameMenu.Instance.GetLayout<AttackModeScreen>().exitButton.Clicked.Send();
        PlayUntil(() => GameMenu.Instance.HasActiveLayout<MultiOptionDialog>(), "The question");
        Assert.True(IsIn<Modes.GameModeDefenseState>());
        GameMenu.Instance.GetLayout<MultiOptionDialog>().buttons[0].Clicked.Send();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The way home");
        // A battle that was broken off doesn't count as held: the bits are still those set at the
        // beginning.
        Assert.Equal(0b01, LocalPlayer.LocalProfile.CompletedChallengePortals);
        Assert.Null(GameModeCombatBaseState.Instance);

        void Remember(int wave) => waves.Add((wave, Accessors.CombatSim!.Turn));
        // the battle begins with its first turn
        int Turn(int wave) => Math.Max(1, challenge.WaveStart(wave));
    }

    /// <summary>
    /// The layout is replaced by an empty object, which the loader refuses. The restart is
    /// recognised by its count, since the fortress state alone could still be the old one, and the
    /// rooms must be there again afterwards.
    /// </summary>
    [Fact]
    public void IfTheHoldCantBeReadForItsVisitorsTheGameStartsAgainAndLeadsHome()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        ExpectError("Fortress layout refused");
        var starts = AppResetStateController.Count;
        LocalPlayer.LocalProfile.Fortress!.RawData = "{}";

        CombatEntryEventStartDefensiveBattle.SendMessage(Tables.Challenges.Rows[0], 0);
        PlayUntil(() => AppResetStateController.Count > starts, "The restart");
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The way home");
        Assert.NotEmpty(RoomPlacementRegister.Instance);
    }

    [Fact]
    public void TheCameraStaysWithThoseWhoHaveComeAndNotWithThoseWhoStillWait()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var challenge = Tables.Challenges.Rows.First(one => one.SpawnType == ChallengeSpawnType.Default);
        CombatEntryEventStartDefensiveBattle.SendMessage(challenge, 0);
        PlayUntil(IsIn<Modes.GameModeDefenseState>, "The fight");
        PlayUntil(() => Accessors.CombatSim!.Turn >= 60, "The first wave in the hold", seconds: 30);

        // The list of attackers also holds those whose start is still delayed, so they are
        // filtered out by their status.
        var here = Accessors.CombatSim!.State.Attackers.FindAll(raider => !raider.CombatStats.HasStatus(StatusBehaviorID.StartDelay));
        // Makes sure that somebody is still waiting; otherwise the check of the camera couldn't
        // tell the two groups apart.
        Assert.NotEqual(here.Count, Accessors.CombatSim.State.Attackers.Count);
        Assert.Contains(here, raider => Math.Abs(raider.Position.x - Engine.Graphics.World.Camera!.Transform.Position.X) < 30);
    }

    /// <summary>
    /// Here the next wave comes when the last one is beaten. A shot that disappears while its owner
    /// still stands must not be taken for the end of the wave.
    /// </summary>
    [Fact]
    public void ShotsOfTheLastVisitorDontCallTheNextOnes()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var waves = new List<int>();
        var challenge = Tables.Challenges.Rows.First(one => one.SpawnType == ChallengeSpawnType.WaveCompletion);
        CombatEntryEventStartDefensiveBattle.SendMessage(challenge, 0);
        CombatEventsChallengeWaveSpawned.AddListener(waves.Add);
        PlayUntil(() => waves.Count == 1, "The first wave", seconds: 100);

        var sim = Accessors.CombatSim!;
        // Leaves just the first attacker, to whom the shot created below belongs.
        foreach (var fallen in sim.State.Attackers.Skip(1)) fallen.IsActive = false;
        var shot = CombatEvents.CreateCombatant(new()
        {
            Rules = Tables.Projectiles.Rows[0],
            Id = sim.CombatantFactory.NewId(),
            Level = 1,
            OwnerId = sim.State.Attackers[0].Id,
            Node = sim.State.Attackers[0].Node,
        })!;
        PlayUntil(() => sim.State.AttackerCount == 1, "The last one of the first wave");
        shot.IsActive = false;
        // Lets more than three turns pass after the shot is gone: from turn 100 the game runs to
        // 104, time enough for a wave called by mistake.
        var turn = sim.Turn;
        PlayUntil(() => sim.Turn > turn + 3, "The next turns");
        CombatEventsChallengeWaveSpawned.RemoveListener(waves.Add);
        Assert.Equal([0], waves);
    }

    [Fact]
    public void TheNextOnesWaitUntilTheLastAreBeatenAndWhoeverHoldsOutIsPaid()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var (waves, spirit) = (new List<int>(), LocalPlayer.LocalProfile.PEP);
        var challenge = Tables.Challenges.Rows.First(one => one.SpawnType == ChallengeSpawnType.WaveCompletion);
        CombatEntryEventStartDefensiveBattle.SendMessage(challenge, 0);
        PlayUntil(IsIn<Modes.GameModeDefenseState>, "The fight");

        // Added before the first wave appears, since wave 0 is expected in the list too.
        CombatEventsChallengeWaveSpawned.AddListener(waves.Add);
        CombatEventsTurnUpdated.AddListener(BeatThemLater);
        PlayUntil(IsIn<Modes.GameModeDefenseResultsState>, "The end", seconds: 100);
        CombatEventsTurnUpdated.RemoveListener(BeatThemLater);
        CombatEventsChallengeWaveSpawned.RemoveListener(waves.Add);
        Assert.Equal(Enumerable.Range(0, challenge.WaveCount), waves);

        // The results state is entered before the reward has arrived, so profile and door are
        // checked only after this wait.
        PlayUntil(() => GameComponentFactory.Instance.GetComponent<GameModeDefenseResultsState>().HasReceivedRewards, "The reward");
        Assert.True(LocalPlayer.LocalProfile.PEP > spirit);
        Assert.True(LocalPlayer.LocalProfile.HasHeldPortal(0));

        void BeatThemLater(int turn)
        {
            // Acts on turns such as 40, 80 and 120, which gives the visitors of a new wave some
            // time in the hold before they fall.
            if (turn % 40 != 0) return;
            // Goes through a copy, because beating an attacker may change the list itself.
            foreach (var attacker in Accessors.CombatSim!.State.Attackers.ToArray())
            {
                CombatEvents.ModifyHealth(attacker, -attacker.CombatStats.Health, -1, 0, null);
                attacker.IsActive = false;
            }
        }
    }
}
