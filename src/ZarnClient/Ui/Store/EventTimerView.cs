using Engine;
using TolmCommon.Client;
using ZarnCore.Backend;

namespace ZarnClient.UI;

/// <summary>A small sign on a button of the home screen. It shows the remaining time, or the level that unlocks the button.</summary>
public sealed class EventTimerView : Component
{
    public required FluidText timerText;

    public void SetUnlockLevel(int level) =>
        timerText.Text = StringTableComponent.Instance!.LocalizeFormat("$VAULT_REWARD_CARD_LEVEL", level);

    public void SetTimer(DateTime target) => timerText.Text = Short(target - BackendManager.UtcNowServerAdjusted);

    public void SetTimer(TimeSpan left) => timerText.Text = left <= TimeSpan.Zero ? "$TEXT_TIMER_ENDED" : Short(left);

    /// <summary>Only the largest unit, because the sign is small.</summary>
    public static string Short(TimeSpan left) =>
        left.Days > 0 ? Utility.FormatTimerText(left.Days, 0, 0, 0)
        : left.Hours > 0 ? StringTableComponent.Instance!.LocalizeFormat("$TIME_UTIL_HOURS", left.Hours)
        : Utility.FormatTimerText(0, 0, left.Minutes, left.Seconds);
}
