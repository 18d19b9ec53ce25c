/*
 * Fills a bar while the game starts, one share for each start-up mode that is entered. InitViews
 * subscribes OnModeEntered and DeinitViews removes the same handler, so the bar moves only between
 * the two.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

public sealed class LoadingScreenClosed : StaticBaseEvent<LoadingScreenClosed>;

/// <summary>Lies over everything until the player's fortress stands, and tells how far it is.</summary>
public sealed class LoadingScreen : FluidLayout
{
    /// <summary>
    /// The position in this list is the progress, so a new mode belongs where it is entered. Each
    /// of the ten entries is worth a tenth.
    /// </summary>
    static readonly Type[] Steps =
    [
        typeof(GameModeBootState), typeof(GameModeSelectBackend), typeof(GameModeSelectLanguage), typeof(GameModeSupportedDeviceCheck),
        typeof(GameModeLoadState), typeof(GameModePlayerAuthenticationCompletion), typeof(GameModeDeserializeFortressSave),
        typeof(GameModeWaitingForEngageState), typeof(GameModeStartupCompleted), typeof(GameModeYourFortressState),
    ];

    public required FluidImage progress;

    protected override void InitViews() => EventManager.Instance.AddListener<GameModeStateEnteredEvent>(OnModeEntered);
    protected override void DeinitViews() => EventManager.Instance.RemoveListener<GameModeStateEnteredEvent>(OnModeEntered);

    void OnModeEntered(object? sender, EventArgs arguments)
    {
        // The event itself arrives as the sender. A mode outside the list gives -1 and leaves the
        // bar alone; GameModeLoadState has index 4 and fills half.
        var step = Array.IndexOf(Steps, ((GameModeStateEnteredEvent)sender!).StateType);
        if (step >= 0) progress.FillAmount = (step + 1f) / Steps.Length;
    }
}
