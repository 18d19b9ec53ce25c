using System.Numerics;
using Engine;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>
/// Highlights one element: the rest of the screen is darkened, a frame and a hand point at it, and nothing else can be pressed. It ends
/// when the player has used the element.
/// </summary>
public sealed partial class FTUECommandUiHighlight : FTUELastingCommand
{
    public enum WaitingMode { None, Click, RectOnScreen, Touch, RectOnScreenDontBlockTouch }

    public enum TargetingType
    {
        Unknown, Button, ButtonParent, Card, Vault, HeroSummary, Portal, CampaignLevel, ButtonChild, KingdomBuilding,
    }

    TutorialOverlayWidget? widget;
    bool hasTarget;

    public TargetingMode Mode { get; set; }

    /// <summary>What counts as a click; by default it depends on the mode.</summary>
    public TargetingType Type { get; set; }

    /// <summary>The full class name of the layout that is searched; empty for all open layouts.</summary>
    public string LayoutName { get; set; } = "";

    public WaitingMode Wait { get; set; }
    public string StringValue { get; set; } = "";
    public int IntValue { get; set; }
    public int Int2Value { get; set; }
    public int Int3Value { get; set; }
    public TutorialPointer.AnimState PointerState { get; set; }
    public TutorialDottedArea.AnimState DottedAreaState { get; set; }

    /// <summary>0 to 8, row by row from the upper left corner.</summary>
    public int PointerAnchor { get; set; }

    public Vector2 PointerOffset { get; set; }
    public float PointerRotation { get; set; }

    /// <summary>The area of the screen into which the target has to be scrolled, in shares.</summary>
    public Vector4 ScrollAcceptRect { get; set; }

    public float OverlayExponent { get; set; }
    public float OverlayFalloff { get; set; }
    public float CrossfadeValue { get; set; }
    public float CrossfadeTime { get; set; }

    /// <summary>Holds the map of a chapter still.</summary>
    public bool DisableMapPan { get; set; }

    public bool DisableScrollPassthrough { get; set; }

    /// <summary>Whether the target may still appear, for example with the next screen. Else the tutorial ends without it.</summary>
    public bool WaitsForTarget { get; set; }

    public bool ButtonDiscount { get; set; }

    /// <summary>Then touches have to reach the list, and everything that could be pressed is switched off instead.</summary>
    bool IsScrolledByPlayer => WaitsForPlace && scrollRect is not null && !DisableScrollPassthrough;

    bool WaitsForPlace => Wait is WaitingMode.RectOnScreen or WaitingMode.RectOnScreenDontBlockTouch;

    public static Vector2 GetAnchorPointOnRect(Rect rect, int anchor) =>
        anchor is < 0 or > 8 ? rect.Center : rect.Min + rect.Size * new Vector2(anchor % 3, 2 - anchor / 3) / 2;

    public override void Run()
    {
        if (Mode == TargetingMode.Hide)
        {
            FinishCommand(closeOverlay: true);
            return;
        }
        FTUETutorialUnregisterSkipCleanupAction.SendMessage(CloseOverlay);
        FTUETutorialRegisterSkipCleanupAction.SendMessage(CloseOverlay);
        widget = GameMenu.Instance!.OpenTutorialOverlayWidget();
        widget.HighlightWidget.HideHighlight();
        widget.CrossfadeAlpha(0, 0);
        hasTarget = false;
        StartUpdating();
        if (FindTarget()) Begin();
        else if (!WaitsForTarget)
        {
            Log.Error($"{nameof(FTUECommandUiHighlight)}: {Missing}");
            FTUETutorialSkipActive.SendMessage();
        }
    }

    void Begin()
    {
        hasTarget = true;
        StoreScrollRectParent();
        if (DisableMapPan) HoldMap(true);
        widget!.HighlightWidget.BlockRaycastInFocusRect = Wait == WaitingMode.RectOnScreen && !IsScrolledByPlayer;
        RegisterForWaitEvents();
    }

    public override void Abort() => CleanUpCommand(closeOverlay: true);

    /// <summary>Until the target is visible nothing is shown, and the player can't press anything.</summary>
    protected override void Update()
    {
        if (!hasTarget)
        {
            if (!WaitsForTarget || !FindTarget()) return;
            Begin();
        }
        if (TargetRect is not { Width: not 0, Height: not 0 } target) return;
        if (!LessonHands.AreLent) LessonHands.AreLent = true;
        var overlay = widget!;
        var anchored = WaitsForPlace ? new Rect(Vector2.Zero, Screen.Size) : target;
        overlay.HighlightWidget.HighlightScreenRect(target, OverlayExponent, OverlayFalloff);
        overlay.SetDottedAreaRect(target);
        overlay.SetDottedAreaState(DottedAreaState);
        overlay.SetPointerState(PointerState);
        var offset = PointerOffset * GameMenu.Instance!.GetCanvas(GameMenuCanvasID.Default).ScaleFactor;
        overlay.PositionPointer(GetAnchorPointOnRect(anchored, PointerAnchor) + offset, PointerRotation);
        overlay.CrossfadeAlpha(CrossfadeValue, CrossfadeTime);
        switch (Wait)
        {
            case WaitingMode.None:
                FinishCommand(closeOverlay: false);
                break;
            case WaitingMode.Click or WaitingMode.RectOnScreen:
                overlay.HighlightWidget.BlockRaycastAroundFocusRect = !IsScrolledByPlayer;
                break;
            case WaitingMode.RectOnScreenDontBlockTouch:
                overlay.HighlightWidget.BlockRaycastInFocusRect = overlay.HighlightWidget.BlockRaycastAroundFocusRect = false;
                break;
        }
        if (WaitsForPlace && IsAccepted(target))
        {
            scrollRect?.Velocity = Vector2.Zero;
            FinishCommand(closeOverlay: true);
        }
    }

    bool IsAccepted(Rect target)
    {
        var from = new Vector2(ScrollAcceptRect.X, ScrollAcceptRect.Y) * Screen.Size;
        var to = from + new Vector2(ScrollAcceptRect.Z, ScrollAcceptRect.W) * Screen.Size;
        return target.X >= from.X && target.Max.X <= to.X && target.Y >= from.Y && target.Max.Y <= to.Y;
    }

    void FinishCommand(bool closeOverlay)
    {
        CleanUpCommand(closeOverlay);
        Complete();
    }

    void CleanUpCommand(bool closeOverlay)
    {
        LessonHands.AreLent = false;
        TolmCommon.Client.UI.Utility.MakeButtonsAndTogglesClickable(true);
        Listening.End(this);
        potentialClickFingers.Clear();
        ReleaseScrollRect();
        if (DisableMapPan) HoldMap(false);
        if (targetBuilding is not null) KingdomMapEnableAllBuildingColliders.SendMessage();
        if (!closeOverlay) return;
        FTUETutorialUnregisterSkipCleanupAction.SendMessage(CloseOverlay);
        CloseOverlay();
    }

    static void HoldMap(bool still)
    {
        if (CameraControllerComponent.Instance?.ActiveCameraBehavior is CampaignMapCameraBehavior map) map.DisablePanning = still;
    }

    static void CloseOverlay() => GameMenu.Instance?.CloseTutorialOverlayWidget();
}
