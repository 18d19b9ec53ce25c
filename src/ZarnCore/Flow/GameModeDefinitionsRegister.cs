using TolmCommon.Core;
using ZarnCore.GameModes;
using static ZarnCore.GameModeStateCategory;

namespace ZarnCore;

/// <summary>Modes of one category share a group of components.</summary>
public enum GameModeStateCategory { StartUp, FortressEnvSim, Transition, NonCombat, Combat, Kingdoms, ShutDown }

/// <summary>All modes of the game with their categories. The game starts in the first.</summary>
public static class GameModeDefinitionsRegister
{
    static OrderedDictionary<Type, GameModeStateCategory[]> categories = [];

    public static void RegisterEventHandlers() => EventManager.Instance.AddListener<GameModeSetupDefinition>(HandleGameModeSetupDefinition);
    public static void UnregisterEventHandlers() =>
        EventManager.Instance.RemoveListener<GameModeSetupDefinition>(HandleGameModeSetupDefinition);

    public static void RegisterState(Type state, params GameModeStateCategory[] its) => categories[state] = its;

    public static bool HasCategory(Type state, GameModeStateCategory category) => categories[state].Contains(category);

    static void HandleGameModeSetupDefinition(GameModeSetupDefinition setup)
    {
        categories = new()
        {
            [typeof(GameModeBootState)] = [StartUp],
            [typeof(GameModeSupportedDeviceCheck)] = [StartUp],
            [typeof(GameModeDeviceCheckFailed)] = [StartUp],
            [typeof(GameModeSelectBackend)] = [StartUp],
            [typeof(GameModeSelectLanguage)] = [StartUp],
            [typeof(GameModeAppStoreRedirect)] = [StartUp],
            [typeof(GameModeLoadState)] = [StartUp],
            [typeof(GameModePlayerAuthenticationCompletion)] = [StartUp],
            [typeof(GameModeDeserializeFortressSave)] = [StartUp],
            [typeof(GameModeLoadKingdoms)] = [StartUp],
            [typeof(GameModeWaitingForEngageState)] = [StartUp],
            [typeof(GameModeStartupCompleted)] = [StartUp, NonCombat],
            [typeof(GameModeYourFortressState)] = [NonCombat, GameModeStateCategory.FortressEnvSim],
            [typeof(GameModeBuildState)] = [NonCombat, GameModeStateCategory.FortressEnvSim],
            [typeof(GameModeBuildStateEntering)] = [NonCombat, GameModeStateCategory.FortressEnvSim],
            [typeof(GameModeCollectionsState)] = [NonCombat, Kingdoms],
            [typeof(GameModeMissionsState)] = [NonCombat],
            [typeof(GameModeStoreState)] = [NonCombat, Kingdoms],
            [typeof(GameModeGuildState)] = [NonCombat, Kingdoms],
            [typeof(GameModeBattleSetupState)] = [NonCombat, Kingdoms],
            [typeof(GameModeReplaySelectionState)] = [NonCombat],
            [typeof(GameModeAttackBossIntroState)] = [Combat],
            [typeof(GameModeAttackPlanningState)] = [NonCombat, Combat],
            [typeof(GameModeMulliganState)] = [Combat],
            [typeof(GameModeLoadCombatAssetsState)] = [Combat],
            [typeof(GameModeFindOpponentState)] = [Combat],
            [typeof(GameModeDebugBattleSelectionState)] = [Combat],
            [typeof(GameModeAttackSelectionState)] = [Combat],
            [typeof(GameModeAttackIntroState)] = [Combat],
            [typeof(GameModeAttackState)] = [Combat],
            [typeof(GameModeAttackResultsState)] = [Combat],
            [typeof(GameModeReplayState)] = [Combat],
            [typeof(GameModeReplayLoadingState)] = [Combat],
            [typeof(GameModeFTUEOnDemandAssetLoad)] = [Transition],
            [typeof(GameModeCombatToFortressTransition)] = [Transition],
            [typeof(GameModeExitState)] = [ShutDown],
            [typeof(GameModeDefenseState)] = [Combat],
            [typeof(GameModeDefenseStartupState)] = [Combat],
            [typeof(GameModeDefensePortalSelectionState)] = [Combat],
            [typeof(GameModeDefenseLoadingState)] = [Combat],
            [typeof(GameModeDefenseResultsState)] = [Combat],
            [typeof(GameModeKingdoms)] = [GameModeStateCategory.Kingdoms],
            [typeof(GameModeKingdomStartBattleState)] = [Combat],
        };
        setup.Definitions.AddRange(categories.Keys);
    }
}
