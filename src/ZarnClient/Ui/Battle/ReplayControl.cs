/*
 * Drives the shared TimeScaleMultiplier with two buttons. OnWake connects the clicks, and each
 * OnEnable returns to normal speed through Apply. While a replay is paused the multiplier is 0,
 * and currentSpeed remembers the speed to resume with.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient.UI;

/// <summary>Changes the speed of a battle, and can pause a replay.</summary>
public sealed class ReplayControl : Component
{
    public enum Speed { Turtle, Llama, Cheetah, AfricanSwallow }

    /// <summary>
    /// Indexed by Speed, so both arrays need one entry for each of its values, in the same order.
    /// </summary>
    static readonly float[] OnFastMachines = [0.5f, 1, 2, Constants.FastestCombatSpeed], OnSlowMachines = [0.5f, 1, 1.5f, 2.5f];

    public required FluidButton speedButton, pausePlayButton;
    public required FluidText speedText;
    public required FluidImage pausePlayImage, speedImage;

    Speed currentSpeed;

    static float[] Multipliers => HardwareSpec.Instance?.Spec == HardwareSpec.HwSetting.Low ? OnSlowMachines : OnFastMachines;
    static TimeManagerComponent Time => TimeManagerComponent.Instance!;
    static int LockLevel => Tuning.Unlocks.SpeedUp;
    /// <summary>
    /// Only the player's own attacks are locked below the level; other kinds of battle can change
    /// speed at once.
    /// </summary>
    static bool IsLocked => CombatUtilities.GetCombatType() == CombatType.Attack && LocalPlayer.LocalProfile.Level < LockLevel;

    /// <summary>
    /// Steps to the next speed and wraps around: from 3 it goes to (3 + 1) % 4 = 0. As Apply sets a
    /// multiplier above zero, this also ends a pause.
    /// </summary>
    public void CycleSpeed()
    {
        if (IsLocked)
        {
            var button = speedButton.RectTransform.ScreenRect;
            GameMenu.Instance!.ToolTip(
                new(button.Center.X, button.Y, 0), StringTableComponent.Instance?.LocalizeFormat("$FORTRESS_UNLOCK", LockLevel) ?? "");
        }
        else Apply((Speed)(((int)currentSpeed + 1) % Multipliers.Length));
    }

    public void PauseClicked()
    {
        Time.TimeScaleMultiplier = Time.TimeScaleMultiplier > 0 ? 0 : Multipliers[(int)currentSpeed];
        ShowPause();
    }

    protected override void OnWake()
    {
        speedButton.Clicked.Add(CycleSpeed);
        pausePlayButton.Clicked.Add(PauseClicked);
    }

    protected override void OnEnable()
    {
        speedImage.Material = IsLocked ? Ui.Greyed : null;
        pausePlayButton.SceneObject.SetActive(CombatUtilities.GetCombatType() != CombatType.Attack);
        Apply(Speed.Llama);
    }

    void Apply(Speed speed)
    {
        currentSpeed = speed;
        Time.TimeScaleMultiplier = Multipliers[(int)speed];
        // The invariant culture writes "x0.5" with a point in every language.
        speedText.Text = string.Create(System.Globalization.CultureInfo.InvariantCulture, $"x{Multipliers[(int)speed]}");
        ShowPause();
    }

    /// <summary>
    /// The icon shows what the next press will do, not the current state.
    /// </summary>
    void ShowPause() => pausePlayImage.Sprite = Sprites.Find(Time.TimeScaleMultiplier > 0 ? "icons/pause" : "icons/play");
}
