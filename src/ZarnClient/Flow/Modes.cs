using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using static ZarnCore.GameModeStateCategory;
using Core = ZarnCore.GameModes;

namespace ZarnClient.GameModes;

/// <summary>
/// All modes of the game, with what each does and shows. A mode's name is a class of the core, so that everybody can ask for it; the
/// component that does its work is called the same and stands beside this file.
/// </summary>
public static class Modes
{
    static readonly Mode[] All =
    [
        // from the first picture to the player's hold; the game starts in the first
        Of<Core.GameModeBootState>().Does<GameModeBootState>().KeepingScreens(),
        Of<Core.GameModeSelectBackend>().Does<GameModeSelectBackend>().KeepingScreens(),
        Of<Core.GameModeSelectLanguage>().Does<GameModeSelectLanguage>().KeepingScreens(),
        Of<Core.GameModeSupportedDeviceCheck>().Does<GameModeSupportedDeviceCheck>().KeepingScreens(),
        Of<Core.GameModeDeviceCheckFailed>().Shows<UnsupportedDeviceScreen>(),
        Of<Core.GameModeLoadState>().Does<GameModeLoadState>().KeepingScreens(),
        Of<Core.GameModePlayerAuthenticationCompletion>().Does<GameModePlayerAuthenticationCompletion>().Shows<GenericAuthScreen>(),
        Of<Core.GameModeAppStoreRedirect>().Shows<AppStoreRedirectScreen>(),
        Of<Core.GameModeDeserializeFortressSave>().Does<GameModeDeserializeFortressSave>(),
        Of<Core.GameModeLoadKingdoms>().Does<GameModeLoadKingdoms>(),
        Of<Core.GameModeWaitingForEngageState>().Does<GameModeWaitingForEngageState>().KeepingScreens(),
        Of<Core.GameModeStartupCompleted>(NonCombat).Does<GameModeStartupCompleted>().KeepingScreens(),

        // between battles
        Of<Core.GameModeYourFortressState>(NonCombat | AtHome).Does<GameModeYourFortressState>().Shows<YourFortressScreen>(),
        Of<Core.GameModeBuildStateEntering>(NonCombat | AtHome),
        Of<Core.GameModeBuildState>(NonCombat | AtHome).Does<GameModeBuildState>().Shows<EditFortressScreen>(),
        Of<Core.GameModeKingdoms>(InKingdoms).Does<GameModeKingdoms>().Shows<KingdomMapScreen>().UnderClouds(),
        Of<Core.GameModeCollectionsState>(NonCombat | InKingdoms).Does<GameModeCollectionsState>().Shows<CollectionsScreen>(),
        Of<Core.GameModeGuildState>(NonCombat | InKingdoms).Does<GameModeGuildState>().Shows<GuildScreen>(),
        Of<Core.GameModeStoreState>(NonCombat | InKingdoms).Shows<StoreScreen>(),
        Of<Core.GameModeMissionsState>(NonCombat).Shows<DailyMissionScreen>(),
        Of<Core.GameModeReplaySelectionState>(NonCombat).Shows<ReplaySelectionScreen>(),

        // a raid
        Of<Core.GameModeBattleSetupState>(NonCombat | InKingdoms).Does<GameModeBattleSetupState>().Shows<LoadBattleHUBScreen>(),
        Of<Core.GameModeFindOpponentState>(Combat).Does<GameModeFindOpponentState>().Shows<FindOpponentScreen>().UnderClouds(),
        Of<Core.GameModeKingdomStartBattleState>(Combat).Does<GameModeKingdomStartBattleState>(),
        Of<Core.GameModeAttackBossIntroState>(Combat).Does<GameModeAttackBossIntroState>().Shows<BossIntro>(),
        Of<Core.GameModeAttackPlanningState>(NonCombat | Combat).Does<GameModeAttackPlanningState>().Shows<AttackPlanningScreen>(),
        Of<Core.GameModeLoadCombatAssetsState>(Combat).Does<GameModeLoadCombatAssetsState>(),
        Of<Core.GameModeMulliganState>(Combat).Does<GameModeMulliganState>().Shows<MulliganScreen>(),
        Of<Core.GameModeAttackIntroState>(Combat).Does<GameModeAttackIntroState>().Shows<AttackIntroScreen>().UnderClouds(),
        Of<Core.GameModeAttackState>(Combat).Does<GameModeAttackState>().Shows<AttackModeScreen>().UnderClouds(),
        Of<Core.GameModeAttackResultsState>(Combat).Does<GameModeAttackResultsState>().Shows<CombatResultsScreen>(),
        Of<Core.GameModeCombatToFortressTransition>(),

        // a raid that is watched again
        Of<Core.GameModeReplayLoadingState>(Combat).Does<GameModeReplayLoadingState>(),
        Of<Core.GameModeReplayState>(Combat).Does<GameModeReplayState>().Shows<AttackModeScreen>().UnderClouds(),

        // visitors at one's own doors
        Of<Core.GameModeDefenseStartupState>(Combat).Does<GameModeDefenseStartupState>(),
        Of<Core.GameModeDefensePortalSelectionState>(Combat)
            .Does<GameModeDefensePortalSelectionState>().Shows<ChallengePortalSelectionScreen>(),
        Of<Core.GameModeDefenseLoadingState>(Combat).Does<GameModeDefenseLoadingState>(),
        Of<Core.GameModeDefenseState>(Combat).Does<GameModeDefenseState>().Shows<AttackModeScreen>().UnderClouds(),
        Of<Core.GameModeDefenseResultsState>(Combat).Does<GameModeDefenseResultsState>().Shows<CombatResultsScreen>(),

        // for lessons and makers; the game itself doesn't enter them
        Of<Core.GameModeAttackSelectionState>(Combat),
        Of<Core.GameModeDebugBattleSelectionState>(Combat),
        Of<Core.GameModeFTUEOnDemandAssetLoad>(),

        Of<Core.GameModeExitState>(),
    ];

    /// <summary>What the modes of a category have in common. It stays as long as one of them follows another.</summary>
    static readonly Dictionary<GameModeStateCategory, Type[]> Shared = new()
    {
        [AtHome] = [typeof(FortressEnvSimMode), typeof(PathPreview)],
        [NonCombat] = [typeof(RoomSelectionComponent), typeof(NavRouteRendererComponent)],
        [InKingdoms] = [typeof(KingdomMapSceneObjectLifetime), typeof(KingdomMapCachedMetadata), typeof(KingdomOpponentCache)],
    };

    public static Mode Find(Type name) => Array.Find(All, mode => mode.Name == name)!;

    public static Mode? Showing(string screen) => Array.Find(All, mode => mode.Screen?.Name == screen);

    /// <summary>Tells the core which modes there are, before the first begins.</summary>
    public static void Register()
    {
        foreach (var mode in All) GameModeDefinitionsRegister.RegisterState(mode.Name, mode.Categories);
        foreach (var (category, components) in Shared) GameModeDefinitionsRegister.Share(category, components);
    }

    static Mode Of<TName>(GameModeStateCategory categories = None) where TName : GameModeBaseState => new(typeof(TName), categories);
}
