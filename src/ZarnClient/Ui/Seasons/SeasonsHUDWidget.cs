using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend;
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

    public static bool HasEnoughMedals => Profile.HighestMedals >= SeasonsMedalsThreshold;

    static PlayerProfile Profile => LocalPlayer.LocalProfile;
    static SeasonDataComponent? Seasons => SeasonDataComponent.Instance;

    public static void SetOptedIn() => optedIn = true;

    /// <returns>False if the player has too few medals to take part.</returns>
    public static bool EnterSeasonsScreen(Action? onFail = null)
    {
        var tour = Seasons?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour);
        if (tour is not null) CTAHelperSeasons.MarkSeasonAsSeen(tour.SeasonId);
        if (Profile.JoinsTours || optedIn || tour is null) Menu.Open<SeasonsScreen>();
        else if (HasEnoughMedals) Menu.Open<SeasonsOptInScreen>();
        else
        {
            onFail?.Invoke();
            return false;
        }
        return true;
    }

    /// <summary>Loads the season's details first if they are missing, because they are shown together with its prize.</summary>
    public static async void OpenSeasonVault(Vault vault)
    {
        var id = vault.AdditionalData?.SeasonId ?? 0;
        if (Seasons?.GetSeasonFromId(id) is not null || Seasons?.SeasonLightData?.Find(season => season.SeasonId == id) is not { } named)
        {
            Open();
            return;
        }
        await House.WhileHandsAreTied(service => service.GetSeasonInfo([named]));
        Open();

        void Open() => VaultRewardsScreen.BeginOpenVault(vault);
    }

    protected override void OnEnable() => button.Clicked.Add(this, OnClick);

    protected override void OnUpdate()
    {
        if (LocalPlayer.Instance?.Profile is null) return;
        Seasons?.Renew();
        var (isOpen, vault) = (Profile.WeeklyTourUnlocked, LeaguesHelperComponent.GetSeasonVault(EventType.Tour));
        button.SetInteractable(
            isOpen || vault is not null,
            StringTableComponent.Instance!.LocalizeFormat("$TEXT_SEASON_LOCKED", Tuning.Unlocks.WeeklyTour));
        prize.SetActive(vault is not null);
        news.SetActive(isOpen && vault is null && CTAHelperSeasons.IsCalling);
        timer.SceneObject.SetActive(vault is null && !news.ActiveSelf);
        if (!isOpen) timer.SetUnlockLevel(Tuning.Unlocks.WeeklyTour);
        else timer.SetTimer(Seasons?.TimeToSeasonEnd(EventType.Tour) ?? default, "$TEXT_TIMER_ENDED");
    }

    void OnClick()
    {
        if (LeaguesHelperComponent.GetSeasonVault(EventType.Tour) is { } vault) OpenSeasonVault(vault);
        else
        {
            EnterSeasonsScreen(() =>
                GameMenu.Instance!.ToolTip(Transform.Position, StringTableComponent.Instance!.Localize("$TEXT_SEASON_UNLOCK_TIP")));
        }
    }
}
