using System.Numerics;
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;

namespace ZarnClient.UI;

/// <summary>A speech bubble that points at a position. It appears on the side where there is room.</summary>
public sealed class TooltipWidget : FluidLayout
{
    /// <summary>The side of the bubble that has the arrow. The number is also how often the arrow is turned by 90 degrees.</summary>
    public enum Alignment { Left, Bottom, Right, Top }

    const float WorthAButton = 1, WidestText = 460;

    public required RectTransform targetPoint, pointer, body;
    public required FluidText bodyText;
    public required FluidButton closeTipButton;
    public required CanvasGroup canvasGroup;

    /// <summary>For each alignment, the bubble's pivot along the arrow's direction.</summary>
    public required float[] pivots;

    /// <summary>The part of the screen that counts as the middle, in shares.</summary>
    public (float From, float To) centerRange = (0.25f, 0.75f);

    /// <summary>The bubble's pivot along its side for positions before and after the middle of the screen.</summary>
    public (float Before, float After) edgePins = (0.2f, 0.8f);

    /// <summary>Whether it may close by itself.</summary>
    public bool autoHidePreference = true;

    Action? onCompleteAction;
    bool autoHide;
    float timer = -1, fadeStartTime = -1;

    public bool Active => targetPoint.SceneObject.ActiveSelf;

    public void OnComplete(Action? action) => onCompleteAction = action;

    public void Show(string text, float autoHideTime, float fadeTime)
    {
        autoHide = autoHideTime > 0 && autoHidePreference;
        (timer, fadeStartTime) = autoHide ? (autoHideTime + Math.Max(0, fadeTime), fadeTime) : (0, -1);
        closeTipButton.SceneObject.SetActive(!autoHide || timer > WorthAButton);
        bodyText.Text = text;
        bodyText.SceneObject.Get<LayoutElement>()?.PreferredWidth = Math.Min(bodyText.PreferredWidth + 1, WidestText);
        SetAlpha(1);
        targetPoint.SceneObject.SetActive(true);
    }

    public void SetAlpha(float alpha) => canvasGroup.Alpha = alpha;

    public void CloseToolTip() => CloseToolTip(skipOnComplete: false);

    public void CloseToolTip(bool skipOnComplete)
    {
        var action = onCompleteAction;
        Forget();
        if (skipOnComplete) return;
        action?.Invoke();
        GameMenu.Instance?.GetGroup(GameMenuLayoutCollectionID.Misc).RemoveLayoutFromGroup(this);
    }

    /// <param name="place">In pixels from the lower left corner of the screen.</param>
    public void SetPosition(Vector3 place)
    {
        var (x, y) = (place.X / Screen.Width, place.Y / Screen.Height);
        var alignment = y < centerRange.From ? Alignment.Bottom
            : y > centerRange.To ? Alignment.Top
            : x < 0.5f ? Alignment.Left
            : Alignment.Right;
        var along = alignment is Alignment.Bottom or Alignment.Top ? x : y;
        SetPosition(place, alignment, along < centerRange.From ? edgePins.Before : along > centerRange.To ? edgePins.After : 0.5f);
    }

    public void SetPosition(Vector3 place, Alignment alignment, float pin)
    {
        targetPoint.Position = place;
        pointer.LocalEulerAngles = pointer.LocalEulerAngles with { Z = (int)alignment * 90 };
        var across = pivots[(int)alignment];
        body.Pivot = alignment is Alignment.Bottom or Alignment.Top ? new(pin, across) : new(across, pin);
    }

    protected override void InitViews()
    {
        Forget();
        closeTipButton.Clicked.Add(CloseToolTip);
        FTUETutorialStarted.AddListener(this, () =>
        {
            if (Active) CloseToolTip();
        });
    }

    protected override bool OnBackButtonPressed()
    {
        CloseToolTip();
        return true;
    }

    protected override void OnUpdate()
    {
        if (!autoHide) return;
        timer -= GameTime.Delta;
        if (fadeStartTime > 0 && timer < fadeStartTime) SetAlpha(Math.Max(0, timer) / fadeStartTime);
        if (timer <= 0) CloseToolTip();
    }

    void Forget()
    {
        closeTipButton.SceneObject.SetActive(false);
        targetPoint.SceneObject.SetActive(false);
        (autoHide, timer, fadeStartTime, onCompleteAction) = (false, -1, -1, null);
    }
}
