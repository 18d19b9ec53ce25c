/*
 * Takes a defence from loading the player's own fortress to its results. The startup mode creates
 * GameModeCombatDefenseState, which the later modes reach through its static instance, and goes on
 * to the portal selection or, if a portal is already given, straight to loading the attackers.
 * GameModeDefenseState then releases the waves turn by turn and reports the end. The results mode
 * picks up that same report and publishes the rewards.
 */
using System.Text;
using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.GameModes;

/// <summary>Others attack the player's own fortress. It is loaded again for the battle.</summary>
public sealed class GameModeDefenseStartupState : ModeComponent
{
    public override void Create()
    {
        base.Create();
        EventManager.Instance.SendEvent(new SceneLoaderEvent("", "", false, BuildFortress));
    }

    static void BuildFortress()
    {
        // The player is his own opponent here: the local profile also becomes the defending one,
        // which other code reads through DefendingPlayer.
        var player = DefendingPlayer.Instance!.Profile = LocalPlayer.LocalProfile;
        FortressJSONSerialization.Deserialize(Encoding.UTF8.GetBytes(player.Fortress!.RawData!), true, player, 0, announce =>
            OnDemandAssetLoadOp.Instance.LoadFortressDependencies(() =>
            {
                // Runs only when the assets are there, and before Begin, so that the battle starts
                // after the fortress has been announced.
                announce();
                Begin(CombatMetadataComponent.Instance!.SelectedPortal);
            }, player.LeagueLevel, player.Level), _ => FortressJSONSerialization.StartAgain());
    }

    static void Begin(int portal)
    {
        // Has to exist before either mode is entered, since both use the shared battle. It must be
        // this subclass because Running casts the instance to it.
        GameComponentFactory.Instance.CreateComponent<GameModeCombatDefenseState>();
        CameraEventEnableCamera.SendMessage(CameraBehaviorID.Strategy, false, false);
        // A negative index means that no portal was given, so the player is asked; 0 is already a
        // valid portal.
        if (portal < 0)
        {
            GoTo<ZarnCore.GameModes.GameModeDefensePortalSelectionState>();
            return;
        }
        PortalPlacementRegister.Instance.SelectedPortalIndex = portal;
        GoTo<ZarnCore.GameModes.GameModeDefenseLoadingState>();
    }
}

/// <summary>The player chooses the portal for the attackers. Portals that he has already defended today are closed.</summary>
public sealed class GameModeDefensePortalSelectionState : ModeComponent
{
    static PortalsRenderer Markers => GameComponentFactory.Instance.GetComponent<PortalsRenderer>();
    static PortalsColliders Touchable => GameComponentFactory.Instance.GetComponent<PortalsColliders>();

    public override void Create()
    {
        // Covers a simulation that already exists. The listener added below covers one that is
        // initialized later, when CombatSim is still null here.
        LetNobodyWin();
        PortalPlacementRegister.Instance.SelectedPortalIndex = 0;
        Touchable.Activate();
        // Follows Activate, so that the held portals are taken out of the set just switched on.
        for (var portal = 0; portal < PortalPlacementRegister.Instance.Count; portal++)
            if (LocalPlayer.LocalProfile.HasHeldPortal(portal)) Touchable.SetPortalCollisionObjectActivation(portal, false);
        base.Create();
        Markers.Activate();
        GameComponentFactory.Instance.CreateComponent<RaidWays>();
        SimInitializationComplete.AddListener(this, LetNobodyWin);
    }

    public override void Destroy()
    {
        // The guards have been moving during the selection. The reset gives the real battle a
        // fresh start, and without a simulation there is nothing to undo.
        if (ZarnCore.Accessors.CombatSim is { } sim)
        {
            sim.ClearPendingActions();
            sim.Reset();
        }
        base.Destroy();
        Markers.Deactivate(leaveSelectedOn: true);
        Touchable.Deactivate();
        GameComponentFactory.Instance.DestroyComponent<RaidWays>();
    }

    protected override void Update(float seconds) => GameModeCombatBaseState.Instance?.Update(seconds);

    static void LetNobodyWin() => ZarnCore.Accessors.CombatSim?.VictoryConditions.EnforceVictoryConditions = false;
}

/// <summary>Loads the attackers.</summary>
public sealed class GameModeDefenseLoadingState : ModeComponent
{
    /// <summary>
    /// The first flag keeps the attackers from being added again every frame, the second is set by
    /// the callback when their assets are loaded.
    /// </summary>
    bool loadingStarted, loadingComplete;

    protected override void Update(float seconds)
    {
        if (ZarnCore.Accessors.AStarManager is not { Ready: true }) return;
        if (!loadingStarted)
        {
            loadingStarted = true;
            CombatDependencyBuilder.Instance!.AddAttackers(CombatMetadataComponent.Instance!.Challenge!);
            OnDemandAssetLoadOp.Instance.LoadRaidDependancies(() => loadingComplete = true);
        }
        // Checked after the start of loading, so a callback that comes at once changes the mode in
        // the same frame.
        if (loadingComplete) GoTo<ZarnCore.GameModes.GameModeDefenseState>();
    }
}

/// <summary>The attackers come in waves: all at the start, by time, or when the previous ones are dead.</summary>
public sealed class GameModeDefenseState : GameModeBattleSimState
{
    readonly ChallengeRow challenge = CombatMetadataComponent.Instance!.Challenge!;
    readonly int portalIndex = PortalPlacementRegister.Instance.SelectedPortalIndex;

    /// <summary>The current wave, and the last one whose time has come.</summary>
    int currentWave = -1, targetWave = -1;

    /// <summary>How many attackers of the current wave were created; -1 when all were.</summary>
    int spawnQueueIndex = -1;

    /// <summary>
    /// Counts waves that have come due, not those created: with three waves it is true for a
    /// targetWave of -1, 0 and 1, and false at 2.
    /// </summary>
    bool HasMoreWaves => targetWave < challenge.WaveCount - 1;

    public override void Create()
    {
        base.Create();
        if (challenge.SpawnType == ChallengeSpawnType.WaveCompletion) CombatEventsCombatantRemoved.AddListener(this, OnRemoved);
        // This type hands over the whole challenge at once, and OnTurn then never finds a wave due
        // by itself.
        if (challenge.SpawnType == ChallengeSpawnType.Default)
            CombatExternalActionBeginDefenseAtPortal.SendMessage(challenge, portalIndex);
        CombatEventsTurnUpdated.AddListener(this, OnTurn);
        // at once, as after an attack
        CombatEventsGameFinished.AddListener(this, _ => GameModeCombatDefenseState.Running.ReportDefence());
    }

    public override void Destroy()
    {
        // The multiplier is shared by the whole game, so a changed battle speed must not outlast
        // this mode.
        TimeManagerComponent.Instance!.TimeScaleMultiplier = 1;
        base.Destroy();
    }

    public void SpawnNextWave()
    {
        if (!HasMoreWaves) return;
        targetWave++;
        // A wave that is still being created isn't interrupted; only targetWave rises, and OnTurn
        // starts the next wave later. From the initial -1 values, the first call sets all three
        // fields to 0.
        if (spawnQueueIndex < 0) (spawnQueueIndex, currentWave) = (0, currentWave + 1);
    }

    void OnTurn(int turn)
    {
        // PerWave compares the turn with the start of the next wave. WaveCompletion is due here
        // just for the first wave, as OnRemoved asks for the others.
        var isDue = challenge.SpawnType switch
        {
            ChallengeSpawnType.PerWave => HasMoreWaves && turn >= challenge.WaveStart(targetWave + 1),
            ChallengeSpawnType.WaveCompletion => targetWave < 0,
            _ => false,
        };
        if (isDue) SpawnNextWave();
        if (spawnQueueIndex < 0) return;
        Spawn();
        // A finished wave makes room for one that came due meanwhile. With currentWave 0 and
        // targetWave 1, wave 1 begins in the same turn in which wave 0 is complete.
        if (spawnQueueIndex >= 0 || currentWave >= targetWave) return;
        (spawnQueueIndex, currentWave) = (0, currentWave + 1);
        Spawn();
    }

    /// <summary>
    /// The returned index is where the next turn continues within the wave, so one wave may be
    /// spread over several turns.
    /// </summary>
    void Spawn() => spawnQueueIndex = CombatEvents.CreateDefenseAttackerWaveAtPortal(portalIndex, challenge, currentWave, spawnQueueIndex);

    /// <summary>Attackers who are just being removed still count, but not what they have shot.</summary>
    void OnRemoved(Combatant combatant)
    {
        // With two attackers left, the removal of the first sees a count of 2 and does nothing;
        // that of the second sees 1 and calls the next wave.
        if (combatant is { TeamId: Constants.AttackerTeamID, IsTargetable: true } && ZarnCore.Accessors.CombatSim!.State.AttackerCount <= 1)
            SpawnNextWave();
    }
}

/// <summary>Tells everybody how a defence has ended, and what it has brought if the fortress was held.</summary>
public sealed class GameModeDefenseResultsState : ModeComponent, ICombatResultsState
{
    public bool HasReceivedRewards => Rewards is not null;
    public List<Reward>? Rewards { get; private set; }
    public List<CombatStat>? Stats { get; private set; }

    public override void Create()
    {
        base.Create();
        // Sent for victories and defeats alike, without waiting for the service.
        DefenseBattleComplete.SendMessage(new(
            ZarnCore.Accessors.CombatSim!.VictoryConditions.CombatResults, LocalPlayer.LocalProfile,
            CombatMetadataComponent.Instance!.CampaignLevel));
        // ReportDefence keeps its task, so a request sent when the battle finished is awaited here
        // and not sent twice. Without a report the empty list makes HasReceivedRewards true, so
        // nobody waits for an answer that won't come.
        if (GameModeCombatDefenseState.Running.ReportDefence() is { } report) Receive(report);
        else Rewards = [];
    }

    /// <summary>The service may have answered long ago, but the results are shown only now.</summary>
    async void Receive(Task<DefensiveCombatCompleteResponse> report)
    {
        // Awaiting a finished task continues at once, which would send the rewards while Create is
        // still running.
        await Wait.Frame;
        var answer = await report;
        (Rewards, Stats) = (answer.Rewards, answer.Stats);
        CombatRewardsReceived.SendMessage(answer.Rewards, null);
    }
}
