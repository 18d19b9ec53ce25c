using System.Diagnostics;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;

namespace ZarnClient;

/// <summary>
/// Lets a travelling troupe play for the player. When he has watched to the end, the game service rewards him and counts his plays.
/// </summary>
public sealed class IronSourceManager : IGameComponent
{
    static IronSourceManager? troupe;
    bool isPlaying;

    /// <summary>The rewards are among the rules that the service may still change.</summary>
    public static bool IsRewardedAdAvailable => troupe is { isPlaying: false } && GameTuningOverrideEvent.Instance.Completed;

    public void Create() => EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, () => troupe = this);

    public void Destroy() => troupe = null;

    public static void ShowRewardedAd(string adAction, string targetId)
    {
        if (troupe is not { isPlaying: false } playing) return;
        var watch = Stopwatch.StartNew();
        playing.isPlaying = true;
        Menu.Open<PlayScreen>(stage => stage.SetData(isWhole =>
        {
            playing.isPlaying = false;
            if (isWhole) AskForReward(adAction, targetId);
        }));
        TelemetryAdShown.SendMessage("", (int)watch.ElapsedMilliseconds, adAction);
    }

    static async void AskForReward(string adAction, string targetId)
    {
        TelemetryAdWatched.SendMessage(adAction);
        var answer = await House.Service.SpendAdAction(adAction, targetId);
        answer.BaseResponse.ErrorsHandled = true;
    }
}
