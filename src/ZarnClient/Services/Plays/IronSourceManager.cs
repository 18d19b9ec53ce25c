using System.Diagnostics;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient;

/// <summary>Whether a play can be watched from now on.</summary>
public sealed class RewardedAdAvailabilityChanged : StaticBaseEvent<RewardedAdAvailabilityChanged, bool>;

/// <summary>Shows something short to the player, for which he is rewarded. Whoever does it tells <see cref="AdProviderHelper"/>.</summary>
public interface IAdProvider
{
    bool IsRewardedAdAvailable { get; }
    void ShowRewardedAd(string adAction, string targetId);
}

/// <summary>Leads to whoever shows plays.</summary>
public static class AdProviderHelper
{
    public static IAdProvider? AdProvider { get; set; }

    public static bool IsRewardedAdAvailable => AdProvider is { IsRewardedAdAvailable: true };

    public static void ShowRewardedAd(string adAction, string targetId) => AdProvider?.ShowRewardedAd(adAction, targetId);
}

/// <summary>
/// Lets a travelling troupe play for the player. When he has watched to the end, the game service rewards him and counts his plays.
/// </summary>
public sealed class IronSourceManager : IGameComponent, IAdProvider
{
    bool isPlaying;

    /// <summary>The rewards are among the rules that the service may still change.</summary>
    public bool IsRewardedAdAvailable => !isPlaying && GameTuningOverrideEvent.Instance.Completed;

    public void Create() =>
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, () => AdProviderHelper.AdProvider = this);

    public void Destroy()
    {
        if (AdProviderHelper.AdProvider == this) AdProviderHelper.AdProvider = null;
    }

    public void ShowRewardedAd(string adAction, string targetId)
    {
        if (isPlaying) return;
        var watch = Stopwatch.StartNew();
        SetPlaying(true);
        Menu.Open<PlayScreen>(stage => stage.SetData(isWhole =>
        {
            SetPlaying(false);
            if (isWhole) AskForReward(adAction, targetId);
        }));
        TelemetryAdShown.SendMessage("", (int)watch.ElapsedMilliseconds, adAction);
    }

    void SetPlaying(bool on)
    {
        isPlaying = on;
        RewardedAdAvailabilityChanged.SendMessage(!on);
    }

    static async void AskForReward(string adAction, string targetId)
    {
        TelemetryAdWatched.SendMessage(adAction);
        var answer = await House.Service.SpendAdAction(adAction, targetId);
        answer.BaseResponse.ErrorsHandled = true;
    }
}
