using System.Numerics;
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// The base of all screens, dialogs, overlays and panels. They are shown and hidden with transitions, and call back when these end.
/// Listeners that the layout owns are removed automatically: those of <see cref="OnShowBegin"/> and <see cref="OnShowEnd"/> right before
/// <see cref="OnHideBegin"/>, those of <see cref="OnPush"/> right before <see cref="OnPop"/>, all others in <see cref="Deinit"/>.
/// </summary>
public abstract class FluidLayout : Component
{
    public enum ViewState { Hidden, Shown, Showing, Hiding }

    public interface IBackgroundProvider
    {
        SceneObject? GetTemplate(FluidLayoutBackgroundType type);
        Color GetTint(FluidLayoutBackgroundType type);
    }

    // set by templates

    /// <summary>How far in front it lies at least. What is opened over a screen lies in front of it in any case.</summary>
    public int depth;

    public FluidLayoutTransitionType transitionType;
    public FluidLayoutAnimTransition showAnimTransition = new("Show"), hideAnimTransition = new("Hide");

    /// <summary>The templates of layouts that are shown together with this one while it is on top.</summary>
    public IReadOnlyList<FluidLayout> groupedLayouts = [];

    public FluidLayoutLoadCategory loadingCategory = FluidLayoutLoadCategory.Any;
    public FluidLayoutLoadPriority loadingPriority;

    /// <summary>Covers the whole screen instead of the safe area.</summary>
    public bool ignoreSafeArea;

    public FluidLayoutBackgroundType backgroundType;

    List<Action> onTransitionCompleted = [];
    Action<FluidLayout>? checkAndUnload;
    string triggerKey = "";
    int groupedLayoutRefCount;

    public static IBackgroundProvider? BackgroundProvider { get; set; }

    public ViewState TransitionState { get; private set; }
    public FluidLayoutStack? LayoutStack { get; private set; }

    /// <summary>By <see cref="GameTime.RealNow"/>.</summary>
    public double OpenedAt { get; private set; }

    /// <summary>The depth at which it was opened.</summary>
    public int Level { get; set; }

    public SceneObject? Background { get; private set; }
    public Animator? Animator => SceneObject.Get<Animator>();

    public bool IsInShownState => TransitionState == ViewState.Shown;
    public bool IsInHiddenState => TransitionState == ViewState.Hidden;
    public bool IsInShowingTransition => TransitionState == ViewState.Showing;
    public bool IsInHidingTransition => TransitionState == ViewState.Hiding;
    public bool IsTransitioning => IsInShowingTransition || IsInHidingTransition;
    public bool IsUnloadable => IsInHiddenState && LayoutStack is null && groupedLayoutRefCount == 0;

    public virtual IReadOnlyList<FluidLayout> GroupedLayouts => groupedLayouts;

    /// <summary>Called once after the layout was made. The callback tells the owner that it isn't used any more.</summary>
    public void Init(Action<FluidLayout>? whenUnused = null)
    {
        checkAndUnload = whenUnused;
        InstantiateBackground(backgroundType);
        GatherViews();
        InitViews();
    }

    /// <summary>
    /// Called once before the layout is destroyed. If it is still visible, it is hidden first, so that everything it has started ends.
    /// </summary>
    public void Deinit()
    {
        Listening.End(this);
        try
        {
            if (TransitionState is ViewState.Shown or ViewState.Showing) OnHideBegin();
            if (TransitionState != ViewState.Hidden) OnHideEnd();
            TransitionState = ViewState.Hidden;
        }
        finally
        {
            DeinitViews();
        }
    }

    /// <returns>False if the layout is already shown; then <paramref name="onCompleted"/> isn't called.</returns>
    public bool ShowLayout(FluidLayoutRevealType reveal = default, FluidLayout? transitioningFrom = null, Action? onCompleted = null)
    {
        if (TransitionState is ViewState.Shown or ViewState.Showing) return false;
        FinishHideLayout();
        if (onCompleted is not null) onTransitionCompleted.Add(onCompleted);
        SceneObject.SetActive(true);
        TransitionState = ViewState.Showing;
        using (Listening.Begin(this, nameof(ViewState.Shown))) OnShowBegin();
        // a layout that has nothing to show may have closed itself
        if (IsInShowingTransition) Begin(showAnimTransition, transitioningFrom, reveal, FinishShowLayout);
        return true;
    }

    /// <returns>False if the layout is already hidden; then <paramref name="onCompleted"/> isn't called.</returns>
    public bool HideLayout(FluidLayoutRevealType reveal = default, FluidLayout? transitioningTo = null, Action? onCompleted = null)
    {
        if (TransitionState is ViewState.Hidden or ViewState.Hiding) return false;
        FinishShowLayout();
        TransitionState = ViewState.Hiding;
        if (onCompleted is not null) onTransitionCompleted.Add(onCompleted);
        Listening.End(this, nameof(ViewState.Shown));
        OnHideBegin();
        Begin(hideAnimTransition, transitioningTo, reveal, FinishHideLayout);
        return true;
    }

    public void FinishShowLayout()
    {
        if (TransitionState != ViewState.Showing) return;
        TransitionState = ViewState.Shown;
        using (Listening.Begin(this, nameof(ViewState.Shown))) OnShowEnd();
        TellCompleted();
    }

    public void FinishHideLayout()
    {
        if (TransitionState != ViewState.Hiding) return;
        SceneObject.SetActive(false);
        TransitionState = ViewState.Hidden;
        OnHideEnd();
        TellCompleted();
        OfferUnload();
    }

    public void DoOnNextTransitionCompleted(Action action) => onTransitionCompleted.Add(action);

    public bool HandleBackButtonPressed() => OnBackButtonPressed();

    public void PushLayout(FluidLayoutStack stack)
    {
        (LayoutStack, OpenedAt) = (stack, GameTime.RealNow);
        using (Listening.Begin(this, nameof(OnPush))) OnPush();
    }

    public void PopLayout()
    {
        Listening.End(this, nameof(OnPush));
        OnPop();
    }

    public void RemoveLayout()
    {
        LayoutStack = null;
        OnRemoved();
        OfferUnload();
    }

    /// <summary>Closes the layout if it is on top.</summary>
    public void Close()
    {
        if (LayoutStack is { } stack && stack.TopLayout == this) stack.PopLayout();
    }

    public void RefCountInc() => groupedLayoutRefCount++;
    public void RefCountDec() => groupedLayoutRefCount--;

    /// <summary>
    /// Called after the layout was put into the safe area. Extends it, or only its background, to the edges of the screen.
    /// </summary>
    public void FitToScreen()
    {
        var (from, to) = WholeCanvas((RectTransform)Transform.Parent!);
        if (ignoreSafeArea) (RectTransform.AnchorMin, RectTransform.AnchorMax) = (from, to);
        if (!Background.IsAlive()) return;
        var back = Background.RectTransform;
        (back.AnchorMin, back.AnchorMax) = ignoreSafeArea ? (Vector2.Zero, Vector2.One) : (from, to);
    }

    /// <summary>The anchors by which a part inside the safe area covers the whole canvas.</summary>
    public static (Vector2 From, Vector2 To) WholeCanvas(RectTransform part)
    {
        var size = part.AnchorMax - part.AnchorMin;
        return (-part.AnchorMin / size, Vector2.One + (Vector2.One - part.AnchorMax) / size);
    }

    public void InstantiateBackground(FluidLayoutBackgroundType type)
    {
        if (Background.IsAlive()) Scene.Destroy(Background);
        Background = null;
        if (BackgroundProvider?.GetTemplate(type) is not { } template) return;
        Background = Templates.Copy(template, Transform);
        Background.Name = "ProgramaticBackground";
        Background.Transform.SetAsFirstSibling();
        Background.Get<FluidRawImage>()?.Color = BackgroundProvider.GetTint(type);
    }

    /// <summary>Whether the layout may appear before the previous one has disappeared.</summary>
    public virtual bool ShouldShowImmediate(FluidLayoutRevealType reveal, FluidLayout? transitioningFrom) =>
        reveal == FluidLayoutRevealType.Pop || transitioningFrom is null
        || transitionType == FluidLayoutTransitionType.Animation
        && (showAnimTransition.OverrideFor(transitioningFrom)?.Immediate ?? showAnimTransition.immediate);

    /// <summary>Finds parts that the template doesn't refer to.</summary>
    protected virtual void GatherViews() { }

    protected virtual void InitViews() { }
    protected virtual void DeinitViews() { }
    protected virtual void OnPush() { }
    protected virtual void OnPop() { }
    protected virtual void OnRemoved() { }
    protected virtual void OnShowBegin() { }
    protected virtual void OnShowEnd() { }
    protected virtual void OnHideBegin() { }
    protected virtual void OnHideEnd() { }

    /// <summary>What Escape does. By itself it closes what was opened over something else.</summary>
    /// <returns>Whether the key was meant for this layout, and not for the one behind it.</returns>
    protected virtual bool OnBackButtonPressed()
    {
        if (LayoutStack is not { IsDownToItsRoot: false }) return false;
        Close();
        return true;
    }

    void Begin(FluidLayoutAnimTransition transition, FluidLayout? other, FluidLayoutRevealType reveal, Action finish)
    {
        if (transitionType == FluidLayoutTransitionType.None) finish();
        else if (transitionType == FluidLayoutTransitionType.Animation) SetTrigger(transition.GetTriggerKey(other, reveal));
    }

    void SetTrigger(string key)
    {
        Animator?.ResetTrigger(triggerKey);
        triggerKey = key;
        Animator?.SetTrigger(triggerKey);
    }

    void TellCompleted()
    {
        var waiting = onTransitionCompleted;
        if (waiting.Count == 0) return;
        onTransitionCompleted = [];
        foreach (var action in waiting) action();
    }

    void OfferUnload()
    {
        if (IsUnloadable) checkAndUnload?.Invoke(this);
    }
}
