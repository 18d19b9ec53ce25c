namespace ZarnCore;

/// <summary>
/// The player's own fortress between battles: guards patrol, and there is no winner. While it is being rebuilt the guards are removed; they
/// come back when the navigation is up to date.
/// </summary>
public sealed class FortressEnvSim : SimBase
{
    bool scanRequested;

    /// <summary>What the guards do with their time.</summary>
    public GuardsLeisure Leisure { get; } = new();

    public override void Init(CombatConfig config)
    {
        State = new FortressEnvState(this);
        State.Init();
        AStarScanCompleteEvent.AddListener(this, OnScanComplete);
        FortressStateChanging.AddListener(this, OnStateChanging);
        base.Init(config);
    }

    public static void PauseSimAndHideCharacters(bool paused)
    {
        PauseFortressSim.SendMessage(paused);
        ShowAllCharacters.SendMessage(!paused);
    }

    public void RemoveAllCombatants()
    {
        RemoveEverybody();
        FinishCombatantTurns();
    }

    void OnStateChanging(bool begins)
    {
        if (!begins)
        {
            scanRequested = true;
            StartAStarScanEvent.SendMessage();
            return;
        }
        FinishCombatantTurns();
        ProcessPendingSimEventsImmediately.SendMessage();
        RemoveAllCombatants();
        TargetingManager.ResetClosestObjectives();
        PauseSimAndHideCharacters(true);
    }

    void OnScanComplete()
    {
        if (!scanRequested) return;
        ProcessPendingSimEventsImmediately.SendMessage();
        foreach (var room in RoomPlacementRegister.Instance) CombatLevelSetup.CreateCombatantsForBuildItem(room);
        foreach (var hatch in HatchPlacementRegister.Instance) CombatLevelSetup.CreateCombatantsForBuildItem(hatch);
        ProcessPendingSimEventsImmediately.SendMessage();
        PauseSimAndHideCharacters(false);
        scanRequested = false;
        FortressEnvSimRestored.SendMessage();
    }
}

/// <summary>Characters that are made in the fortress leave it through its portals, one after the other.</summary>
public sealed class FortressEnvState(FortressEnvSim sim) : BaseSimState
{
    int portalTracker;

    public override void Init() => CombatEventsCombatantCreated.AddListener(sim, SendOut);

    void SendOut(Combatant combatant)
    {
        if (combatant is not { Type: CombatantType.Character, OwnerId: not 0 }) return;
        portalTracker = portalTracker + 1 < PortalPlacementRegister.Instance.Count ? portalTracker + 1 : 0;
        sim.StatusEffectManager.CreateSimpleStatusEffect(combatant.Id, combatant, StatusBehaviorID.GoToPortal, 0, portalTracker);
    }
}
