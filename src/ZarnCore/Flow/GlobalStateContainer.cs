/*
 * Lists the game-long services by type name and makes or destroys them together. The constructor
 * only hands over the list; the services come into being in Create. Some entries, such as
 * NonCombatStateContainer and KingdomsStateContainer, are containers themselves: they last as long
 * as the game and listen for modes, while the components inside them come and go. The fortress
 * container isn't among them, because the Loading mode creates it.
 */
using TolmCommon;
using TolmCommon.Core;

namespace ZarnCore;

/// <summary>
/// The services that last as long as the game. Each may use those above it, from its first moment to its last.
/// </summary>
public sealed class GlobalStateContainer : ComponentsContainer, IGameComponent
{
    /// <summary>
    /// The order matters. AttackingPlayer sets its instance to null when created, and LocalPlayer
    /// then enters itself as the attacker; swapped, the game would begin without one. A new service
    /// belongs below everything it uses in its own Create. The names are plain strings, which also
    /// lets the core list types of the client, but the compiler doesn't check them, so renaming or
    /// moving a class means changing its entry here.
    /// </summary>
    public GlobalStateContainer() => Populate(
    [
        new("TolmCommon.Client.CloudBuildManifest"),
        new("TolmCommon.Client.HardwareSpec"),
        new("ZarnClient.CrashReportingTelemetryComponent"),
        new("ZarnClient.TouchService"),
        new("TolmCommon.Client.CheatActivationComponent"),
        new("TolmCommon.Core.PersistentDataStore"),
        new("ZarnCore.AssetBundleRegister"),
        new("ZarnClient.CameraControllerComponent"),
        new("ZarnClient.CameraEventHandlerComponent"),
        new("ZarnClient.AudioEventHandlerComponent"),
        new("ZarnClient.CheatActivationRegistration"),
        new("ZarnCore.AttackingPlayer"),
        new("ZarnCore.LocalPlayer"),
        new("ZarnCore.OrganizedPlayerCards"),
        new("ZarnCore.Seasons.SeasonDataComponent"),
        new("ZarnCore.Backend.BackendManager"),
        new("TolmCommon.Client.BundleAssetRegister"),
        new("TolmCommon.Client.AssetBundleLoader"),
        new("ZarnCore.OnDemandAssetLoadOp"),
        new("TolmCommon.Client.StringTableComponent"),
        new("ZarnClient.VFXManager"),
        new("ZarnClient.UI.GameMenu"),
        new("ZarnClient.UI.CTAComponent"),
        new("ZarnClient.UI.ProgressionToastFactory"),
        new("TolmCommon.Client.SceneLoadManager"),
        new("TolmCommon.Client.WWWRequestComponent"),
        new("ZarnClient.Backend.GameSparksZarnClient"),
        new("ZarnClient.NotificationManager"),
        new("ZarnClient.LocalNotifications"),
        new("TolmCommon.Client.DeviceStats"),
        new("ZarnClient.DeltaDNAManager"),
        new("ZarnClient.TelemetryEventReceiver"),
        new("ZarnCore.CombatStateContainer"),
        new("ZarnCore.NonCombatStateContainer"),
        new("ZarnCore.FortressEnvStateContainer"),
        new("ZarnClient.CustomerSupportService"),
        new("ZarnCore.FortressGridManager"),
        new("ZarnClient.StoreManagerComponent"),
        new("ZarnClient.TimeManagerComponent"),
        new("TolmCommon.Client.FacebookComponent"),
        new("ZarnClient.FacebookTelemetryComponent"),
        new("ZarnCore.CombatDependencyBuilder"),
        new("ZarnCore.CombatEntryExitComponent"),
        new("ZarnClient.DeviceAuthentication"),
        new("ZarnClient.GooglePlayAuthentication"),
        new("TolmCommon.Client.PlayerAuthenticationState"),
        new("ZarnClient.AuthenticationState"),
        new("ZarnClient.UI.CloudTransitionOverlayComponent"),
        new("TolmCommon.Client.GameFeatures"),
        new("ZarnClient.GuildPermissions"),
        new("TolmCommon.Client.FirstTimeUserExperience.FTUEComponent"),
        new("ZarnCore.KingdomsStateContainer"),
        new("TolmCommon.Client.AppsFlyerComponent"),
        new("ZarnClient.AppsFlyerTelemetryComponent"),
        new("ZarnClient.HelpMission.HelpMissionManager"),
        new("ZarnClient.Chat.ChatManager"),
        new("ZarnClient.SpecialOffers"),
        new("TolmCommon.Client.DeviceCache"),
        new("ZarnClient.NewsFeedManager"),
        new("ZarnClient.YourFortressScreenFlow"),
        new("ZarnClient.KingdomScreenFlow"),
        new("ZarnClient.IronSourceManager"),
        new("TolmCommon.Client.TimingManager"),
    ]);

    /// <summary>
    /// Works on the list from the constructor, whereas other containers pass their types to
    /// CreateTypes directly.
    /// </summary>
    public void Create() => CreateTypes();
    /// <summary>
    /// Services may still use those above them while they are being destroyed, so their Destroy
    /// methods depend on the order of the list, too.
    /// </summary>
    public void Destroy() => DestroyTypes();
}
