using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>
/// What the player finds at home and on the kingdom map alike: who he is, how long he is protected, and the ways to other places.
/// </summary>
public sealed class PlayerCorners : Component
{
    public required HomeProfile profilePlate;
    public required FluidButton profile, settings;
    public required SceneObject shieldContainer;
    public required FluidText shieldTimerText;

    /// <summary>Places to go, by the mode that each leads to. Those that nobody can visit yet aren't there.</summary>
    public required IReadOnlyDictionary<Type, FluidButton> places;

    int cachedShieldSecondsRemaining;

    /// <summary>How long nobody may raid the player yet.</summary>
    public static TimeSpan CalcRemainingShieldTime()
    {
        if (LocalPlayer.LocalProfile.ShieldedUntilTs == 0 || BackendManager.Instance?.Communicator is null) return TimeSpan.Zero;
        var left = BackendManager.ServerTimestampToDateTime(LocalPlayer.LocalProfile.ShieldedUntilTs) - BackendManager.UtcNowServerAdjusted;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    protected override void OnWake()
    {
        settings.Clicked.Add(() => PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Options));
        profile.Clicked.Add(() => PlayerProfileScreen.Open(PlayerProfileScreen.ProfileTab.Profile));
        foreach (var (mode, place) in places)
        {
            place.SceneObject.SetActive(GameModes.Modes.Find(mode).HasScreen);
            place.Clicked.Add(
                mode == typeof(GameModeStoreState) ? GoToStore
                : mode == typeof(GameModeGuildState) ? GoToGuild
                : () => GameModeStateMachineContainer.SetNextState(mode));
        }
    }

    static void GoToStore()
    {
        TelemetryUIInteraction.SendMessage("Tap", KingdomsStateContainer.IsInKingdoms ? "Kingdoms" : "Fortress", "Shop", "Icon");
        GameMenu.Instance!.GoToStore();
    }

    static void GoToGuild()
    {
        if (GameFeatures.Instance?.IsFeatureEnabled("guilds") == false) Menu.Open<ComingSoonScreen>().DisplayGuilds();
        else GameModeStateMachineContainer.SetNextState(typeof(GameModeGuildState));
    }

    protected override void OnEnable()
    {
        cachedShieldSecondsRemaining = -1;
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, Show);
        Show();
    }

    protected override void OnUpdate()
    {
        var left = CalcRemainingShieldTime();
        shieldContainer.SetActive(left > TimeSpan.Zero);
        if ((int)left.TotalSeconds == cachedShieldSecondsRemaining) return;
        cachedShieldSecondsRemaining = (int)left.TotalSeconds;
        shieldTimerText.Text = Utility.FormatTimerText(left, true);
    }

    void Show()
    {
        if (LocalPlayer.Instance?.Profile is { } player) profilePlate.Show(player);
    }
}
