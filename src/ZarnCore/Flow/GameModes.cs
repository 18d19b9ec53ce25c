/*
 * Defines the modes of the game as types that the state machine in GameModeStateMachineContainer
 * enters and leaves. It gets them from GameModeDefinitionsRegister, so a mode takes part only once
 * it is registered there, and the first one registered is where the game starts. Most modes only
 * supply a name. A few also change shared state on entry or exit: the kind of battle, the replay
 * data, or the fortress components that live from loading to exiting.
 */
using TolmCommon.Core;

namespace ZarnCore.GameModes;

/// <summary>A mode as the core knows it: little more than a name. What happens in it stands in the client's list of modes.</summary>
public abstract class CoreGameMode(string name) : GameModeBaseState
{
    public sealed override string Name() => name;
}

/// <summary>A mode that begins a battle, with the kind of battle.</summary>
public abstract class BattleBeginningMode(string name, CombatStateContainer.Category category) : CoreGameMode(name)
{
    /// <summary>
    /// Sealed, so a derived mode can't lose this assignment. Modes of a battle that derive from
    /// CoreGameMode directly leave the category as they find it, so a battle has to pass through
    /// one of these first.
    /// </summary>
    public sealed override void Enter() => CombatStateContainer.CategoryType = category;
}

public sealed class GameModeBootState() : CoreGameMode("Booting...");
public sealed class GameModeSupportedDeviceCheck() : CoreGameMode("GameModeSupportedDeviceCheck");
public sealed class GameModeDeviceCheckFailed() : CoreGameMode("GameModeDeviceCheckFailed");
public sealed class GameModeSelectBackend() : CoreGameMode("GameModeSelectBackend");
/// <summary>
/// The name differs from the type's here and in many modes below, so neither can be worked out from
/// the other.
/// </summary>
public sealed class GameModeSelectLanguage() : CoreGameMode("Dbg Language Select");
public sealed class GameModeAppStoreRedirect() : CoreGameMode("GameModeAppStoreRedirect");

public sealed class GameModeLoadState() : CoreGameMode("Loading")
{
    /// <summary>
    /// Makes the parts of the fortress and whatever PlayerFortressStateContainer.Views holds at
    /// this moment. Views that are set later are missed until the container is made again.
    /// </summary>
    public override void Enter() => GameComponentFactory.Instance.CreateComponent<PlayerFortressStateContainer>();
}

public sealed class GameModePlayerAuthenticationCompletion() : CoreGameMode("GameModePlayerAuthenticationCompletion");
public sealed class GameModeDeserializeFortressSave() : CoreGameMode("GameModeDeserializeFortressSave");
public sealed class GameModeLoadKingdoms() : CoreGameMode("GameModeLoadKingdoms");
public sealed class GameModeWaitingForEngageState() : CoreGameMode("GameModeWaitingForEngageState");
public sealed class GameModeStartupCompleted() : CoreGameMode("GameModeStartupCompleted");

public sealed class GameModeYourFortressState() : CoreGameMode("Fortress");
public sealed class GameModeBuildState() : CoreGameMode("Build Mode");
public sealed class GameModeBuildStateEntering() : CoreGameMode("Build Mode Entering");
public sealed class GameModeCollectionsState() : CoreGameMode("Collections");
public sealed class GameModeMissionsState() : CoreGameMode("Missions");
public sealed class GameModeStoreState() : CoreGameMode("Store");
public sealed class GameModeGuildState() : CoreGameMode("Guild");
public sealed class GameModeBattleSetupState() : CoreGameMode("Battle Setup");
public sealed class GameModeReplaySelectionState() : CoreGameMode("Replay Selection");

public sealed class GameModeAttackBossIntroState() : CoreGameMode("Attack Boss Intro");
public sealed class GameModeAttackPlanningState() : CoreGameMode("Attack Planning");
public sealed class GameModeMulliganState() : CoreGameMode("Mulligan");
public sealed class GameModeLoadCombatAssetsState() : CoreGameMode("LoadCombatAssets");
public sealed class GameModeFindOpponentState() : BattleBeginningMode("Find Opponent", CombatStateContainer.Category.Attack);
public sealed class GameModeAttackSelectionState() : BattleBeginningMode("Attack Selection", CombatStateContainer.Category.Attack);
/// <summary>
/// Selects no kind of battle on entry, unlike the two modes above.
/// </summary>
public sealed class GameModeDebugBattleSelectionState() : CoreGameMode("GameModeDebugBattleSelectionState");
public sealed class GameModeAttackIntroState() : CoreGameMode("Attack Intro");

public sealed class GameModeAttackState() : CoreGameMode("Attack")
{
    /// <summary>
    /// Clears the replay data as an attack starts. Replay Loading and Replay don't do so, which
    /// leaves the data alone on the way into a replay.
    /// </summary>
    public override void Enter() => CombatReplaySerialization.Clear();
}

public sealed class GameModeAttackResultsState() : CoreGameMode("Attack Results");
public sealed class GameModeReplayState() : CoreGameMode("Replay");
public sealed class GameModeReplayLoadingState() : BattleBeginningMode("Replay Loading", CombatStateContainer.Category.Replay);

public sealed class GameModeFTUEOnDemandAssetLoad() : CoreGameMode("GameModeFTUEOnDemandAssetLoad");
public sealed class GameModeCombatToFortressTransition() : CoreGameMode("GameModeCombatToFortressTransition");

public sealed class GameModeExitState() : CoreGameMode("Exiting...")
{
    /// <summary>
    /// The counterpart of the creation in Loading. It happens on leaving, so the fortress
    /// components still exist while this mode is active.
    /// </summary>
    public override void Exit() => GameComponentFactory.Instance.DestroyComponent<PlayerFortressStateContainer>();
}

public sealed class GameModeDefenseState() : CoreGameMode("Defense");
public sealed class GameModeDefenseStartupState() : CoreGameMode("Defense Portal Startup");
public sealed class GameModeDefensePortalSelectionState() : CoreGameMode("Defense Portal Selection");
public sealed class GameModeDefenseLoadingState() : BattleBeginningMode("Defense Loading", CombatStateContainer.Category.Defense);
public sealed class GameModeDefenseResultsState() : CoreGameMode("Defense Results");

public sealed class GameModeKingdoms() : CoreGameMode("Kingdoms");
/// <summary>
/// A battle from the kingdom map counts as an ordinary attack. KingdomsStateContainer.IsInKingdoms
/// is what sets it apart.
/// </summary>
public sealed class GameModeKingdomStartBattleState() : BattleBeginningMode("KingdomStartBattle", CombatStateContainer.Category.Attack);
