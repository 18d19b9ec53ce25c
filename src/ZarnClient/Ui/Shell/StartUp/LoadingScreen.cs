using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>The player sees his fortress or the kingdom.</summary>
[Offered]
public sealed class LoadingScreenClosed : StaticBaseEvent<LoadingScreenClosed>;

/// <summary>
/// Covers everything until the player's fortress is loaded. Shows the progress, tips, and the message of the day. The start waits until the
/// player has closed the message.
/// </summary>
public sealed class LoadingScreen : FluidLayout
{
    const int TipCount = 17;

    /// <summary>How fast the bar follows the real progress, in shares for each second.</summary>
    const float Haste = 9;

    /// <summary>The game modes that count as steps of the bar.</summary>
    static readonly Type[] Steps =
    [
        typeof(GameModeBootState), typeof(GameModeSelectBackend), typeof(GameModeSelectLanguage), typeof(GameModeSupportedDeviceCheck),
        typeof(GameModeLoadState), typeof(GameModePlayerAuthenticationCompletion), typeof(GameModeDeserializeFortressSave),
        typeof(GameModeWaitingForEngageState), typeof(GameModeStartupCompleted), typeof(GameModeYourFortressState),
    ];

    public required FluidImage progressFill;

    /// <summary>Moves along at the end of the filled part.</summary>
    public required RectTransform lantern;

    public required FluidText loadingText, tipText, versionText, errorText;
    public required SceneObject bulletin;
    public required FluidButton button;
    public int secondsPerTip = 6;

    readonly Queue<int> randomTips = [];
    float loadingProgress, reached, tipTimer;
    bool isDownloading;

    public void ShowNextTip()
    {
        if (randomTips.Count == 0)
        {
            var shuffled = Enumerable.Range(0, TipCount).ToArray();
            Luck.Dice.Shuffle(shuffled);
            foreach (var tip in shuffled) randomTips.Enqueue(tip);
        }
        tipText.Text = $"$LOADING_HINT_{randomTips.Dequeue()}";
    }

    public void SetFill(float share)
    {
        progressFill.FillAmount = share;
        lantern.AnchorMin = lantern.AnchorMax = new(share, 0.5f);
    }

    public void BullitenBoardClicked()
    {
        bulletin.SetActive(false);
        EventManager.Instance.SendEvent(new BullitenBoardClosed());
    }

    protected override void InitViews()
    {
        button.Clicked.Add(BullitenBoardClicked);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
    }

    protected override void OnShowBegin()
    {
        (loadingProgress, reached, tipTimer) = (0, 0, 0);
        SetFill(0);
        loadingText.Text = "$SCREEN_LOADING";
        ShowNextTip();
        versionText.Text = Versioning.Instance.AppVersion;

        var message = ServerConfigIniDataFacade.Instance.GetStringValue(ServerConfigIniDataFacade.BulletinBoardMessage);
        bulletin.SetActive(message.Length > 0);
        if (message.Length == 0) return;
        Hands.Free();
        errorText.Text = message;
    }

    protected override void OnUpdate()
    {
        ShowDownloads();
        if (!isDownloading && reached > loadingProgress)
            loadingProgress += (reached - loadingProgress) * (1 - MathF.Exp(-Haste * GameTime.RealDelta));
        SetFill(loadingProgress);
        if ((tipTimer += GameTime.RealDelta) < secondsPerTip) return;
        tipTimer = 0;
        ShowNextTip();
    }

    /// <summary>While something comes over the network, the bar tells only of that.</summary>
    void ShowDownloads()
    {
        var share = AssetBundleLoader.Instance is { Progress.PendingDownloadSize: > 0 } loader ? loader.Progress.BundleLoadingProgress : -1;
        if (share >= 0)
        {
            (isDownloading, loadingProgress) = (true, share);
            loadingText.Text = StringTableComponent.Instance!.LocalizeFormat("$SCREEN_DOWNLOADING", (int)MathF.Round(share * 100));
        }
        else if (isDownloading)
        {
            (isDownloading, loadingProgress) = (false, reached);
            loadingText.Text = "$SCREEN_LOADING";
        }
    }

    void OnModeEntered(GameModeStateEnteredEvent entered)
    {
        var step = Array.IndexOf(Steps, entered.StateType);
        if (step >= 0) reached = (step + 1f) / Steps.Length;
    }
}
