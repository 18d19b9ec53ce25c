/*
 * Keeps the season button up to date and decides where a press leads. OnUpdate chooses between
 * prize, news and timer and locks the button with a reason. A press opens a waiting vault first
 * and goes on to EnterSeasonsScreen afterwards; that method shows the reason, the question whether
 * to join, or the tour itself. SetOptedIn changes the static state that this choice depends on, so
 * it must be called before the player is sent on.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>The button that opens the weekly tour. It shows the remaining time, or that the player can collect a prize.</summary>
public sealed class SeasonsHUDWidget : Component
{
    const int SeasonsMedalsThreshold = 100;

    /// <summary>Kept until the game ends.</summary>
    static bool optedIn;

    public required FluidButton button;
    public required EventTimerView timer;
    public required SceneObject prize, news;

    /// <summary>
    /// The highest count matters, not the present one: who once had 100 medals and fell to 90 still
    /// passes.
    /// </summary>
    public static bool HasEnoughMedals => Profile.HighestMedals >= SeasonsMedalsThreshold;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;
    static SeasonDataComponent? Seasons => SeasonDataComponent.Instance;

    static Season? Tour => Seasons?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour);
    /// <summary>
    /// False when no tour is running, so nobody is asked to join then and SeasonsScreen opens
    /// directly.
    /// </summary>
    static bool MustJoin => !Profile.JoinsTours && !optedIn && Tour is not null;

    /// <summary>What keeps the player out of the seasons; empty if nothing does.</summary>
    static string WhyNot =>
        !Profile.WeeklyTourUnlocked ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_SEASON_LOCKED", Tuning.Unlocks.WeeklyTour)
        : MustJoin && !HasEnoughMedals ? StringTableComponent.Instance!.Localize("$TEXT_SEASON_UNLOCK_TIP")
        : "";

    public static void SetOptedIn() => optedIn = true;

    /// <summary>Whoever can't take part yet is told why.</summary>
    public static void EnterSeasonsScreen()
    {
        if (WhyNot is { Length: > 0 } reason)
        {
            GameMenu.Instance!.QueueToast(reason, duplicatesAllowed: false);
            return;
        }
        if (Tour is { } tour) CTAHelperSeasons.MarkSeasonAsSeen(tour.SeasonId);
        if (MustJoin) Menu.Open<SeasonsOptInScreen>();
        else Menu.Open<SeasonsScreen>();
    }

    /// <summary>Loads the season's details first if they are missing, because they are shown together with its prize.</summary>
    public static async void OpenSeasonVault(Vault vault, Action? then = null)
    {
        var id = vault.AdditionalData?.SeasonId ?? 0;
        // The vault opens at once in two cases: the details are there already, or the light data
        // doesn't know the id and there is nothing to ask the service for.
        if (Seasons?.GetSeasonFromId(id) is not null || Seasons?.SeasonLightData?.Find(season => season.SeasonId == id) is not { } named)
        {
            Open();
            return;
        }
        await House.WhileHandsAreTied(service => service.GetSeasonInfo([named]));
        Open();

        void Open() => VaultRewardsScreen.BeginOpenVault(vault, then);
    }

    protected override void OnEnable() => button.Clicked.Add(this, OnClick);

    protected override void OnUpdate()
    {
        if (LocalPlayer.Instance?.Profile is null) return;
        Seasons?.Renew();
        var (isOpen, vault) = (Profile.WeeklyTourUnlocked, LeaguesHelperComponent.GetSeasonVault());
        // A waiting vault lifts any reason, so the prize can be collected even by a player who is
        // otherwise kept out.
        var reason = vault is null ? WhyNot : "";
        button.SetInteractable(reason.Length == 0, reason);
        prize.SetActive(vault is not null);
        news.SetActive(isOpen && vault is null && CTAHelperSeasons.IsCalling);
        // Exactly one of prize, news and timer is visible: the vault comes first, then the news,
        // then the timer. This reads the state of news, so it must follow the line that sets it.
        timer.SceneObject.SetActive(vault is null && !news.ActiveSelf);
        if (!isOpen) timer.SetUnlockLevel(Tuning.Unlocks.WeeklyTour);
        else timer.SetTimer(Seasons?.TimeToSeasonEnd(EventType.Tour) ?? default, isRunning: reason.Length == 0);
    }

    void OnClick()
    {
        if (LeaguesHelperComponent.GetSeasonVault() is { } vault) OpenSeasonVault(vault, EnterSeasonsScreen);
        else EnterSeasonsScreen();
    }
}
