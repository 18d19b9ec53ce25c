using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>
/// Base of every screen, dialog, overlay and panel: it is shown and hidden in transitions, and tells those who wait when one ends.
/// Listeners that the layout owns leave by themselves: those of <see cref="OnShowBegin"/> and <see cref="OnShowEnd"/> right before
/// <see cref="OnHideBegin"/>, those of <see cref="OnPush"/> right before <see cref="OnPop"/>, all others in <see cref="Deinit"/>.
/// </summary>
public abstract class FluidLayout : Component
{
    public enum ViewState { Hidden, Shown, Showing, Hiding }

    public interface IBackgroundProvider
    {
        SceneObject? GetTemplate(FluidLayoutBackgroundType type);
    }

    // what a template sets

    /// <summary>Higher lies in front, and hears the back key first.</summary>
    public int depth;

    public FluidLayoutTransitionType transitionType;
    public FluidLayoutAnimTransition showAnimTransition = new("Show");
    public FluidLayoutAnimTransition hideAnimTransition = new("Hide");

    /// <summary>Templates of the layouts that are shown beside this one while it is on top.</summary>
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
    public SceneObject? Background { get; private set; }
    public Animator? Animator => SceneObject.Get<Animator>();

    public bool IsInShownState => TransitionState == ViewState.Shown;
    public bool IsInHiddenState => TransitionState == ViewState.Hidden;
    public bool IsInShowingTransition => TransitionState == ViewState.Showing;
    public bool IsInHidingTransition => TransitionState == ViewState.Hiding;
    public bool IsTransitioning => IsInShowingTransition || IsInHidingTransition;
    public bool IsUnloadable => IsInHiddenState && LayoutStack is null && groupedLayoutRefCount == 0;

    public virtual IReadOnlyList<FluidLayout> GroupedLayouts => groupedLayouts;

    /// <summary>Called once, right after the layout was made. Its owner hears when nobody uses it any more.</summary>
    public void Init(Action<FluidLayout>? whenUnused = null)
    {
        checkAndUnload = whenUnused;
        InstantiateBackground(backgroundType);
        GatherViews();
        InitViews();
    }

    /// <summary>Called once, before the layout is destroyed. One that is still to be seen takes its leave first, or what it began would go on.</summary>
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

    /// <returns>False when the layout is shown already; <paramref name="onCompleted"/> is then forgotten.</returns>
    public bool ShowLayout(FluidLayoutRevealType reveal = default, FluidLayout? transitioningFrom = null, Action? onCompleted = null)
    {
        if (TransitionState is ViewState.Shown or ViewState.Showing) return false;
        FinishHideLayout();
        if (onCompleted is not null) onTransitionCompleted.Add(onCompleted);
        SceneObject.SetActive(true);
        TransitionState = ViewState.Showing;
        Listening.Begin(this, nameof(ViewState.Shown), OnShowBegin);
        Begin(showAnimTransition, transitioningFrom, reveal, FinishShowLayout);
        return true;
    }

    /// <returns>False when the layout is hidden already; <paramref name="onCompleted"/> is then forgotten.</returns>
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
        Listening.Begin(this, nameof(ViewState.Shown), OnShowEnd);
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
        LayoutStack = stack;
        Listening.Begin(this, nameof(OnPush), OnPush);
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

    /// <summary>Closes the layout, if it is the one on top.</summary>
    public void PopThisLayout()
    {
        if (LayoutStack is { } stack && stack.TopLayout == this) stack.PopLayout(true, true);
    }

    public void RefCountInc() => groupedLayoutRefCount++;
    public void RefCountDec() => groupedLayoutRefCount--;

    /// <summary>
    /// The layout was put into the safe area. It, or else only its background, reaches beyond that to the screen's edges.
    /// </summary>
    public void FitToScreen()
    {
        var (from, to) = WholeCanvas((RectTransform)Transform.Parent!);
        if (ignoreSafeArea) (RectTransform.AnchorMin, RectTransform.AnchorMax) = (from, to);
        if (!Background.IsAlive()) return;
        var back = Background.RectTransform;
        (back.AnchorMin, back.AnchorMax) = ignoreSafeArea ? (Vector2.Zero, Vector2.One) : (from, to);
    }

    /// <summary>The whole canvas as anchors below a part of it.</summary>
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
    }

    /// <summary>Whether the layout may start to show before the one that goes has finished.</summary>
    public virtual bool ShouldShowImmediate(FluidLayoutRevealType reveal, FluidLayout? transitioningFrom) =>
        reveal == FluidLayoutRevealType.Pop || transitioningFrom is null
        || transitionType == FluidLayoutTransitionType.Animation
        && (showAnimTransition.OverrideFor(transitioningFrom)?.Immediate ?? showAnimTransition.immediate);

    /// <summary>Finds the parts that the template could not name.</summary>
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

    /// <returns>Whether the key has done its work here.</returns>
    protected virtual bool OnBackButtonPressed() => false;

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
