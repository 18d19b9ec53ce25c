using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore.Backend;

namespace ZarnClient.UI;

/// <summary>
/// A small sign on a button. It shows the remaining time, or the level that opens the way. It is grey as long as there is nothing to do.
/// </summary>
public sealed class EventTimerView : Component
{
    public required FluidText timerText;

    /// <summary>Shuts a way until the player has reached a level, which the sign shows.</summary>
    public void ShowWay(FluidButton way, bool isOpen, int level, string lockedText = "$FORTRESS_UNLOCK")
    {
        way.SetInteractable(isOpen, isOpen ? "" : StringTableComponent.Instance!.LocalizeFormat(lockedText, level));
        SceneObject.SetActive(!isOpen);
        if (!isOpen) SetUnlockLevel(level);
    }

    public void SetUnlockLevel(int level)
    {
        timerText.Text = StringTableComponent.Instance!.LocalizeFormat("$VAULT_REWARD_CARD_LEVEL", level);
        ShowRunning(false, "#66708F");
    }

    public void SetTimer(DateTime target) => timerText.Text = Short(target - BackendManager.UtcNowServerAdjusted);

    /// <param name="isRunning">False while the player waits for the beginning.</param>
    public void SetTimer(TimeSpan left, bool isRunning = true, string doneText = "$TEXT_TIMER_ENDED")
    {
        timerText.Text = left <= TimeSpan.Zero ? doneText : Short(left);
        ShowRunning(isRunning);
    }

    /// <summary>Only the largest unit, because the sign is small.</summary>
    public static string Short(TimeSpan left) =>
        left.Days > 0 ? Utility.FormatTimerText(left.Days, 0, 0, 0)
        : left.Hours > 0 ? StringTableComponent.Instance!.LocalizeFormat("$TIME_UTIL_HOURS", left.Hours)
        : Utility.FormatTimerText(0, 0, left.Minutes, left.Seconds);

    void ShowRunning(bool isRunning) => ShowRunning(isRunning, Color.White);

    void ShowRunning(bool isRunning, Color light)
    {
        if (SceneObject.GetBelow<FluidImage>(inactiveToo: true) is { } sign)
            (sign.Material, sign.Color) = (isRunning ? null : Ui.Greyed, light);
    }
}
