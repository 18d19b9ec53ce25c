using System.Globalization;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.UI;

/// <summary>
/// Asks the player from time to time to rate the game, until he has done so or has postponed it often enough. Closing the dialog is
/// neither.
/// </summary>
public sealed class RateUsDialog : Window
{
    const string Reviewed = "RATE_US_REVIEWED", DismissCount = "RATE_US_DISMISS_COUNT", LastSeen = "RATE_US_LAST_SEEN";

    public required FluidButton rateButton, surveyButton, cancelButton;

    /// <summary>The names of the settings that contain the addresses. Without a page for ratings, nobody is asked.</summary>
    internal const string RatingPage = "RatingURL", Survey = "SurveyURL";

    static int MinutesBetween => Tuning.Client.MinutesBetweenRateUs;

    public static bool CanShow =>
        ConfigIniDataFacade.Instance.GetStringValue(RatingPage).Length > 0
        && LocalPlayer.LocalProfile.Level >= Tuning.Client.MinimumLevelForRateUs
        && Preferences.GetInt(Reviewed) != 1
        && Preferences.GetInt(DismissCount) < Tuning.Client.TimesToShowRatesUs
        && MinutesSinceLastRate >= MinutesBetween;

    /// <summary>If the player has never postponed the question, this is long enough to ask.</summary>
    public static int MinutesSinceLastRate =>
        Preferences.GetInt(DismissCount) == 0
            || !long.TryParse(Preferences.GetString(LastSeen), CultureInfo.InvariantCulture, out var stored)
            ? MinutesBetween
            : (int)(BackendManager.UtcNowServerAdjusted - DateTime.FromBinary(stored)).TotalMinutes;

    public static void UpdateTimeStamp() => Stamp(BackendManager.UtcNowServerAdjusted);

    /// <summary>Makes the dialog appear the next time that it can.</summary>
    [Offered]
    public static void SetUpNextRate() => Stamp(BackendManager.UtcNowServerAdjusted.AddMinutes(-MinutesBetween));

    public static void SetHasRated() => Preferences.SetInt(Reviewed, 1);

    /// <summary>Forgets all that the player has answered.</summary>
    [Offered]
    public static void ClearPrefs()
    {
        foreach (var key in (ReadOnlySpan<string>)[Reviewed, DismissCount, LastSeen]) Preferences.DeleteKey(key);
    }

    protected override void OnShowBegin()
    {
        rateButton.Clicked.Add(this, OpenAppRate);
        surveyButton.Clicked.Add(this, OpenSurvey);
        cancelButton.Clicked.Add(this, RateLater);
        UpdateTimeStamp();
    }

    void OpenAppRate() => Answer("rateStore", RatingPage);
    void OpenSurvey() => Answer("rateSurvey", Survey);

    void RateLater()
    {
        Tell("rateLater");
        Preferences.SetInt(DismissCount, Preferences.GetInt(DismissCount) + 1);
        Close();
    }

    void Answer(string button, string addressSetting)
    {
        Tell(button);
        SetHasRated();
        Machine.Current.OpenAddress(ConfigIniDataFacade.Instance.GetStringValue(addressSetting));
        Close();
    }

    static void Tell(string button) => TelemetryUIInteraction.SendMessage("Tap", "Feedback", button, "Button");

    static void Stamp(DateTime time) =>
        Preferences.SetString(LastSeen, DateTime.SpecifyKind(time, DateTimeKind.Utc).ToBinary().ToString(CultureInfo.InvariantCulture));
}
