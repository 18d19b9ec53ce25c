using Engine;
using TolmCommon.Client;
using TolmCommon.Core;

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

    /// <summary>
    /// Takes the blurred picture behind a layout anew, because something has changed there. A layout that had none only gets one if the
    /// target is given.
    /// </summary>
    [Offered]
    public void ForceBlurRefresh(FluidLayout layout, PostProcessCopyAndBlur.Target? target = null)
    {
        if ((target ?? TargetOf(layout.backgroundType)) is not { } wanted) return;
        if (!layout.Background.IsAlive())
        {
            layout.InstantiateBackground(wanted == PostProcessCopyAndBlur.Target.World
                ? FluidLayoutBackgroundType.WorldBlur
                : FluidLayoutBackgroundType.WorldAndUiBlur);
            layout.FitToScreen();
        }
        var showsWorld = worldCameraActive;
        Blur(layout, wanted);
        SetWorldCameraActive(showsWorld);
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
        if (layout is not null && TargetOf(layout.backgroundType) is { } target) Blur(layout, target);
    }

    void Blur(FluidLayout layout, PostProcessCopyAndBlur.Target target)
    {
        if (PostProcessCopyAndBlur.Instance is not { } blur) return;
        SetWorldCameraActive(true);
        blur.Capture(
            target,
            UserInterfaceAssetReferences.GetSaturation(layout.backgroundType),
            UserInterfaceAssetReferences.GetBrightness(layout.backgroundType),
            clear: Screens.UnderTopLayout is YourFortressScreen ? HoldPicture.Take() : null);
    }

    static PostProcessCopyAndBlur.Target? TargetOf(FluidLayoutBackgroundType background) =>
        UserInterfaceAssetReferences.GetOverlayType(background) switch
        {
            FluidLayoutOverlayType.HideWorldWithWorldBlur => PostProcessCopyAndBlur.Target.World,
            FluidLayoutOverlayType.HideWorldWithWorldAndUiBlur => PostProcessCopyAndBlur.Target.WorldAndUI,
            _ => null,
        };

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
