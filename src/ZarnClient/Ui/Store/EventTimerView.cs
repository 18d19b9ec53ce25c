using Engine;
using TolmCommon.Client;
using ZarnCore.Backend;

namespace ZarnClient.UI;

/// <summary>The small sign on a place of home that tells how long something lasts, or from which level it is there.</summary>
public sealed class EventTimerView : Component
{
    public required FluidText timerText;

    public void SetUnlockLevel(int level) => timerText.Text = StringTableComponent.Instance!.LocalizeFormat("$VAULT_REWARD_CARD_LEVEL", level);

    public void SetTimer(DateTime target, string doneTextKey = "") => SetTimer(target - BackendManager.UtcNowServerAdjusted, doneTextKey);

    /// <summary>Whole days as long as there are any: the sign is small.</summary>
    public void SetTimer(TimeSpan left, string doneTextKey = "") => timerText.Text =
        left <= TimeSpan.Zero && doneTextKey.Length > 0 ? doneTextKey : left.Days > 0 ? Utility.FormatTimerText(left.Days, 0, 0, 0) : Utility.FormatTimerText(0, left.Hours, left.Hours > 0 ? 0 : left.Minutes, left.Seconds);
}
