/*
 * Checks the graphics version once in Create; Update then goes on to GameModeLoadState, or to
 * GameModeDeviceCheckFailed and sends an event.
 */
using System.Text.RegularExpressions;
using TolmCommon.Core;

namespace ZarnClient.GameModes;

/// <summary>Refuses machines whose graphics are too old. Unknown versions are accepted.</summary>
public sealed partial class GameModeSupportedDeviceCheck : StartUpStep
{
    const int NewestTooOld = 2;

    /// <summary>
    /// True from the beginning, so that a version text the pattern doesn't match lets the machine
    /// pass.
    /// </summary>
    bool openGLVersionPassed = true;

    public override void Create()
    {
        base.Create();
        SetOpenGLVersionCheck();
    }

    protected override void Update(float seconds)
    {
        if (openGLVersionPassed)
        {
            GoTo<ZarnCore.GameModes.GameModeLoadState>();
            return;
        }
        GoTo<ZarnCore.GameModes.GameModeDeviceCheckFailed>();
        EventManager.Instance.SendEvent(new SupportedDeviceCheckFailed());
    }

    void SetOpenGLVersionCheck()
    {
        var graphics = Machine.Current.Device.Graphics;
        // The match ends in the major version's digit. "OpenGL ES 3.2" gives 3, which is above 2
        // and passes; "OpenGL ES 2.0" gives 2 and fails.
        if (EmbeddedVersion().Match(graphics.Version) is not { Success: true } version || version.Value[^1] - '0' > NewestTooOld) return;
        openGLVersionPassed = false;
        Log.Message(
            $"GameModeSupportedDeviceCheck.openGLVersionPassed: failed: glVersion:{graphics.Version}, glType:{graphics.DeviceType}");
    }

    [GeneratedRegex("OpenGL ES ([0-9])")]
    private static partial Regex EmbeddedVersion();
}
