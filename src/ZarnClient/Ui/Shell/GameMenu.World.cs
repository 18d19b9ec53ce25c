using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>
/// Controls the camera of the world behind the screens. It is switched off while the world isn't visible, and windows get a blurred picture
/// of it.
/// </summary>
public sealed partial class GameMenu
{
    bool worldCameraActive = true;

    /// <summary>The pictures that are shown at the start cover the world.</summary>
    bool isStarting = true;

    public void SetWorldCameraActive(bool active)
    {
        worldCameraActive = active;
        // the camera is still needed until the blurred picture has been taken
        if (!active && PostProcessCopyAndBlur.Instance is { IsCapturing: true } blur)
            blur.DoOnNextCaptureComplete(_ => SetCameraPostCapture());
        else SetCameraPostCapture();
    }

    public override FluidLayoutStack CreateStack(GameMenuLayoutCollectionID key)
    {
        var stack = base.CreateStack(key);
        stack.TopLayoutChanged.AddListener((changed, _) => BlurBehind(changed.TopLayout));
        return stack;
    }

    public override FluidLayoutGroup CreateGroup(GameMenuLayoutCollectionID key)
    {
        var group = base.CreateGroup(key);
        group.OnPreAddLayout.AddListener((_, layout) => BlurBehind(layout));
        return group;
    }

    void SetCameraPostCapture() => CameraEventSetWorldCameraEnabled.SendMessage(worldCameraActive && !isStarting);

    void ShowWorldAfterStart()
    {
        if (!isStarting) return;
        isStarting = false;
        SetCameraPostCapture();
    }

    void BlurBehind(FluidLayout? layout)
    {
        if (layout is null || PostProcessCopyAndBlur.Instance is not { } blur) return;
        var background = layout.backgroundType;
        var overlay = UserInterfaceAssetReferences.GetOverlayType(background);
        if (overlay is not (FluidLayoutOverlayType.HideWorldWithWorldBlur or FluidLayoutOverlayType.HideWorldWithWorldAndUiBlur)) return;
        SetWorldCameraActive(true);
        blur.Capture(
            overlay == FluidLayoutOverlayType.HideWorldWithWorldBlur
                ? PostProcessCopyAndBlur.Target.World
                : PostProcessCopyAndBlur.Target.WorldAndUI,
            UserInterfaceAssetReferences.GetSaturation(background),
            UserInterfaceAssetReferences.GetBrightness(background),
            clear: Screens.UnderTopLayout is YourFortressScreen ? HoldPicture.Take() : null);
    }

    void ShowOrHideWorld(FluidLayoutStack screens, FluidLayout? previousTop)
    {
        if (screens.TopLayout is not { } top
            || UserInterfaceAssetReferences.GetOverlayType(top.backgroundType) == FluidLayoutOverlayType.Transparent)
        {
            SetWorldCameraActive(true);
        }
        else if (top.IsInShownState) SetWorldCameraActive(false);
        else if (!top.IsInHidingTransition)
            top.DoOnNextTransitionCompleted(() =>
            {
                if (screens.TopLayout == top) SetWorldCameraActive(false);
            });
    }
}
