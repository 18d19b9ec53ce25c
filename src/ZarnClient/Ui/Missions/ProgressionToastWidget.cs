/*
 * Plays one toast at a time, driven by OnUpdate. PlayToast fills the views and starts the slide
 * in, then each update moves the window, fills the bar and counts the time. CloseToast only turns
 * the slide round; the toast is dropped, and its OnToastEnd called, once the window is fully out
 * again. A drag adds its own offset to the slide, and Place joins the two.
 */
using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Input;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Slides in from above and shows a mission's new progress. It closes by itself, or when the player drags it upwards.</summary>
public sealed class ProgressionToastWidget : FluidLayout, IBeginDrag, IDrag, IEndDrag
{
    const float SlideSeconds = 0.3f, FillSeconds = 1;

    public required RectTransform window;

    /// <summary>The distance to a position outside the screen.</summary>
    public required float positionAnimationOffset;

    public required FluidText titleText, descriptionText, progressBarText;
    public required FluidImage progressBarFill;
    public required SceneObject progressBarRoot;
    public required FluidButton redirectButton;

    public float autoDismissDuration = 3.5f, progressFillDelay = 0.5f;

    ProgressionToast? toast;
    Vector2 restingPosition;
    /// <summary>
    /// inSight runs from 0, outside the screen, to 1, at rest. lifted is the distance dragged
    /// upwards and is not negative.
    /// </summary>
    float inSight, elapsedToastTime, dragStart, lifted;
    bool showToast, draggingWidget;

    /// <summary>Also true while the message slides out.</summary>
    public bool IsPlaying => toast is not null;

    public void PlayToast(ProgressionToast next)
    {
        toast = next;
        var news = next.Progression;
        // The button takes the place of the bar: 10 of 10 shows the button, while 4 of 10 or a
        // suppressed redirect shows the bar.
        var canGo = news.Progress >= news.Required && !next.SuppressRedirect;
        redirectButton.SceneObject.SetActive(canGo);
        progressBarRoot.SetActive(!canGo);
        (titleText.Text, descriptionText.Text) = (news.Title, news.Description);
        progressBarText.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_RATIO", news.Progress, news.Required);
        (showToast, draggingWidget, elapsedToastTime, inSight, lifted) = (true, false, 0, 0, 0);
        ShowFill();
        Place();
        TelemetryProgressionToast.SendMessage(next, ToastAction.Shown);
    }

    public void CloseToast()
    {
        (showToast, draggingWidget) = (false, false);
        // The huge time makes ShowFill draw the final state of the bar, which then stays during
        // the slide out. ShowFill reads the toast, so call this only while IsPlaying.
        elapsedToastTime = float.MaxValue;
        ShowFill();
    }

    /// <summary>Closes the message at once, without calling its callback.</summary>
    public void Stop() => (toast, showToast, draggingWidget) = (null, false, false);

    public void OnBeginDrag(PointerEvent pointer) => (draggingWidget, dragStart) = (showToast, pointer.Position.Y);

    public void OnDrag(PointerEvent pointer)
    {
        // The division turns the pointer's distance into the window's own units: 30 upwards at a
        // scale of 1.5 lifts it by 20.
        if (draggingWidget) lifted = Math.Max(0, pointer.Position.Y - dragStart) / window.LossyScale.Y;
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (draggingWidget && lifted > 0) CloseToast();
        draggingWidget = false;
    }

    protected override void InitViews()
    {
        restingPosition = window.AnchoredPosition;
        redirectButton.Clicked.Add(OnRedirect);
    }

    protected override void OnUpdate()
    {
        if (toast is null) return;
        inSight = Math.Clamp(inSight + (showToast ? GameTime.RealDelta : -GameTime.RealDelta) / SlideSeconds, 0, 1);
        Place();
        if (showToast)
        {
            elapsedToastTime += GameTime.RealDelta;
            // The time also runs during a drag, so a toast held beyond its duration closes soon
            // after it is let go.
            if (elapsedToastTime > autoDismissDuration && !draggingWidget) CloseToast();
            else ShowFill();
        }
        else if (inSight == 0)
        {
            // The field is cleared before the callback, so that the callback can play the next
            // toast without losing it here.
            var ended = toast;
            toast = null;
            ended.OnToastEnd?.Invoke(ended);
        }
    }

    void Place() =>
        window.AnchoredPosition = restingPosition + new Vector2(0, positionAnimationOffset * (1 - Easings.QuadraticOut(inSight)) + lifted);

    void ShowFill()
    {
        var news = toast!.Progression;
        var before = news.Required > 0 ? Math.Clamp((float)news.PreviousProgress / news.Required, 0, 1) : 1;
        var grown = Math.Clamp((elapsedToastTime - progressFillDelay) / FillSeconds, 0, 1);
        // Eases from the old share to the new one. From 2 of 10 to 0.6, one second after the
        // start, grown is 0.5 and the bar stands at 0.4.
        progressBarFill.FillAmount = float.Lerp(before, Math.Clamp(news.PercentComplete, 0, 1), grown * grown * (3 - 2 * grown));
    }

    void OnRedirect()
    {
        if (toast is not { } pressed) return;
        TelemetryProgressionToast.SendMessage(pressed, ToastAction.RedirectTapped);
        pressed.OnToastRedirect?.Invoke(pressed);
    }
}
