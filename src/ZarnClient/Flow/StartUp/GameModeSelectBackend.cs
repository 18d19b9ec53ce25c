/*
 * Connects to the backend in its first Update, then goes on to the choice of language.
 */
using ZarnClient.Backend;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.GameModes;

/// <summary>Connects to the game service.</summary>
public sealed class GameModeSelectBackend : StartUpStep
{
    protected override void Update(float seconds)
    {
        // An override has to be in place before Connect; without one, the mode that is already set
        // stays.
        if (BuildConfigurator.OverridesEnabled) BackendManager.Mode = BuildConfigurator.SelectedBackendMode;
        BackendManager.Instance!.Connect(new DefaultErrorHandler());
        GoTo<ZarnCore.GameModes.GameModeSelectLanguage>();
    }
}
