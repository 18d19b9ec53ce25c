using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.Backend;
using ZarnClient.Chat;
using ZarnClient.HelpMission;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Seasons;

namespace ZarnClient;

/// <summary>
/// The services that last as long as the game, in the order in which they are made. Each may use those above it, from its first moment to
/// its last, and hears after them what is announced to all.
/// </summary>
public sealed class GlobalStateContainer : ComponentsContainer, IGameComponent
{
    static readonly Type[] Services =
    [
        // the machine and the program; whatever fails later is reported with the build
        typeof(CloudBuildManifest), typeof(HardwareSpec), typeof(CrashReportingTelemetryComponent), typeof(TimingManager),

        // files
        typeof(PersistentDataStore), typeof(DeviceCache), typeof(AssetBundleRegister), typeof(BundleAssetRegister),
        typeof(AssetBundleLoader), typeof(OnDemandAssetLoadOp), typeof(StringTableComponent), typeof(WWWRequestComponent),

        // the player: the local one makes himself the attacker, and his cards are in order before anybody else hears of a new profile
        typeof(AttackingPlayer), typeof(LocalPlayer), typeof(OrganizedPlayerCards), typeof(SeasonDataComponent),

        // the game service and the way in
        typeof(BackendManager), typeof(GameSparksZarnClient), typeof(GameFeatures), typeof(DeviceAuthentication),
        typeof(GooglePlayAuthentication), typeof(PlayerAuthenticationState), typeof(AuthenticationState),

        // what is touched, seen and heard; effects are moved after the camera
        typeof(TouchService), typeof(CheatActivationComponent), typeof(CheatActivationRegistration), typeof(TimeManagerComponent),
        typeof(CameraControllerComponent), typeof(CameraEventHandlerComponent), typeof(VFXManager), typeof(AudioEventHandlerComponent),
        typeof(SceneLoadManager),

        // the screens, which switch the world's camera on and off from the first picture on
        typeof(GameMenu), typeof(CloudTransitionOverlayComponent), typeof(CTAComponent), typeof(ProgressionToastFactory),

        // what is measured and written down, such as each screen and mode, before anything happens there
        typeof(DeviceStats), typeof(DeltaDNAManager), typeof(TelemetryEventReceiver), typeof(FacebookComponent),
        typeof(FacebookTelemetryComponent), typeof(AppsFlyerComponent), typeof(AppsFlyerTelemetryComponent),

        // fortresses and battles
        typeof(FortressGridManager), typeof(CombatDependencyBuilder), typeof(CombatEntryExitComponent), typeof(CombatStateContainer),
        typeof(NonCombatStateContainer), typeof(FortressEnvStateContainer), typeof(KingdomsStateContainer),

        // all that goes on around them
        typeof(FTUEComponent), typeof(HelpMissionManager), typeof(ChatManager), typeof(GuildPermissions), typeof(StoreManagerComponent),
        typeof(SpecialOffers), typeof(NewsFeedManager), typeof(IronSourceManager), typeof(NotificationManager), typeof(LocalNotifications),
        typeof(YourFortressScreenFlow), typeof(KingdomScreenFlow),
    ];

    public void Create() => CreateTypes(Services);
    public void Destroy() => DestroyTypes();
}
