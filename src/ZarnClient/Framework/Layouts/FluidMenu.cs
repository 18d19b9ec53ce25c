/*
 * Connects stacks and groups, which only track layouts, to the scene through their events: a pre
 * event places a layout on the canvas of its key, and a changed stack top refills the group with
 * the same key. Loading a layout also loads those grouped with it and counts a reference to each,
 * which unloading gives back. Unload requests collect in a list that is worked off in LateStep. A
 * key needs its canvas from CreateCanvasFromTemplate and SetCanvasForLayouts before a layout is
 * pushed or added under it, because placing looks up both.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Core;
using ZarnClient.UI;

namespace TolmCommon.Client;

/// <summary>Shows or hides the whole interface.</summary>
public sealed class SetAllCanvasVisibilityEvent : StaticBaseEvent<SetAllCanvasVisibilityEvent, bool>;

/// <summary>
/// The root of an interface. It loads layouts from their templates, puts them on its canvases, manages stacks and groups of them, and
/// unloads unused ones. The group with the key of a stack contains the layouts that are shown with the stack's top one.
/// </summary>
public abstract partial class FluidMenu<TCanvasKey, TLayoutKey> : IGameComponent
    where TCanvasKey : notnull where TLayoutKey : notnull
{
    const string SafeAreaName = "SafeAreaRoot";

    readonly List<FluidLayout> loadedLayouts = [];
    readonly List<FluidLayout> pendingLayoutUnloads = [];
    readonly Dictionary<TCanvasKey, Canvas> canvases = [];
    readonly Dictionary<TLayoutKey, FluidLayoutGroup> layoutKeyToGroup = [];
    readonly Dictionary<TLayoutKey, TCanvasKey> layoutKeyToCanvasKey = [];

    public IReadOnlyList<FluidLayout> LoadedLayouts => loadedLayouts;

    public virtual void Create()
    {
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, CheckBackKey);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.LateStep, CleanupPendingUnloads);
        SetAllCanvasVisibilityEvent.AddListener(this, SetAllCanvasVisibility);
    }

    public virtual void Destroy()
    {
        // Discard leaves loadedLayouts alone, which this loop needs, and skips the reference
        // counts, since all layouts go.
        foreach (var layout in loadedLayouts) Discard(layout);
        loadedLayouts.Clear();
        foreach (var canvas in canvases.Values) Scene.Destroy(canvas.SceneObject);
        canvases.Clear();
        layoutKeyToGroup.Clear();
        layoutKeyToCanvasKey.Clear();
    }

    // canvases and collections

    public Canvas CreateCanvasFromTemplate(TCanvasKey key, SceneObject template)
    {
        var canvas = canvases[key] = Templates.Copy(template).Get<Canvas>()!;
        // SafeAreaRoot finds this child by its name, and PlaceOnCanvas makes it the parent of the
        // layouts.
        canvas.SceneObject.Add(new SceneObject(SafeAreaName, new RectTransform()).Filling().With(new SafeArea()));
        return canvas;
    }

    /// <summary>Also unloads the layouts on it.</summary>
    [Offered]
    public void DestroyCanvas(TCanvasKey key)
    {
        if (!canvases.Remove(key, out var canvas)) return;
        // Has to come before the canvas is destroyed, because the layouts are recognised by the
        // canvas above them.
        UnloadLayoutsImmediate(layout => layout.SceneObject.GetAbove<Canvas>() == canvas);
        Scene.Destroy(canvas.SceneObject);
    }

    public void SetCanvasForLayouts(TLayoutKey collection, TCanvasKey canvas) => layoutKeyToCanvasKey[collection] = canvas;
    public void SetAllCanvasVisibility(bool visible)
    {
        foreach (var canvas in canvases.Values) canvas.SceneObject.SetActive(visible);
    }

    public virtual FluidLayoutStack CreateStack(TLayoutKey key)
    {
        var stack = new FluidLayoutStack();
        // The menu keeps no reference to the stack; the caller owns it. The event comes after the
        // change, so the group follows the new top.
        stack.TopLayoutChanged.AddListener((changed, _) => FixupGroupedLayouts(key, changed));
        // Sent before the layout is added, so TopLayout is still the one beneath it. The first
        // layout keeps its own depth, and later ones are raised to at least Depths.Opened.
        stack.OnPrePushLayout.AddListener((changed, layout) =>
            PlaceOnCanvas(key, layout, changed.TopLayout is null ? layout.depth : Math.Max(layout.depth, Depths.Opened)));
        return stack;
    }

    public virtual FluidLayoutGroup CreateGroup(TLayoutKey key)
    {
        var group = layoutKeyToGroup[key] = new();
        group.OnPreAddLayout.AddListener((_, layout) => PlaceOnCanvas(key, layout, layout.depth));
        return group;
    }

    public FluidLayoutGroup GetGroup(TLayoutKey key) => layoutKeyToGroup[key];
    public Canvas GetCanvas(TCanvasKey key) => canvases[key];
    public SceneObject SafeAreaRoot(TCanvasKey key) => canvases[key].Transform.Child(SafeAreaName)!.SceneObject;

    // loading and finding

    public T LoadLayoutFromTemplate<T>(T template) where T : FluidLayout
    {
        var layout = Templates.Copy(template);
        layout.Init(CheckAndUnloadLayout);
        // Must precede the loading of grouped layouts: a layout that is grouped with itself,
        // directly or through others, is then found here instead of being loaded without end.
        loadedLayouts.Add(layout);
        foreach (var grouped in layout.GroupedLayouts) (GetLoadedLayout(grouped) ?? LoadLayoutFromTemplate(grouped)).RefCountInc();
        layout.SceneObject.SetActive(false);
        return layout;
    }

    /// <param name="name">The name of the template; by default that of the layout's class.</param>
    public T LoadLayoutFromBundle<T>(string? name = null) where T : FluidLayout
    {
        name ??= typeof(T).Name;
        return LoadLayoutFromTemplate(
            Templates.Find(name)?.Get<T>() ?? throw new ArgumentException($"There is no template {name} with a {typeof(T).Name}"));
    }

    public T? GetLoadedLayout<T>(Predicate<T>? wanted = null) where T : FluidLayout
    {
        foreach (var layout in loadedLayouts)
            if (layout is T found && (wanted is null || wanted(found))) return found;
        return null;
    }

    /// <summary>
    /// Compares the template a copy was made from, not the class, so two templates of one class
    /// stay distinct.
    /// </summary>
    public FluidLayout? GetLoadedLayout(FluidLayout template) =>
        loadedLayouts.Find(layout => layout.SceneObject.Template == template.SceneObject);

    public void GetActiveLayouts(List<FluidLayout> found)
    {
        found.Clear();
        foreach (var layout in loadedLayouts)
            if (layout.SceneObject.ActiveInHierarchy) found.Add(layout);
    }

    // unloading

    /// <summary>Unloads the layout at the end of the frame, unless it is used again by then.</summary>
    public bool UnloadLayout(FluidLayout layout)
    {
        // Only a request. The result tells whether the layout is loaded, not whether it will be
        // unloaded.
        pendingLayoutUnloads.Add(layout);
        return loadedLayouts.Contains(layout);
    }

    public bool UnloadLayoutImmediate(FluidLayout layout)
    {
        // Makes repeated requests harmless: the second finds nothing to remove, so Deinit and the
        // counts below run once per layout.
        if (!loadedLayouts.Remove(layout)) return false;
        foreach (var grouped in layout.GroupedLayouts)
        {
            if (GetLoadedLayout(grouped) is not { } loaded) continue;
            loaded.RefCountDec();
            // Losing this reference may have made it unused; CleanupPendingUnloads decides.
            pendingLayoutUnloads.Add(loaded);
        }
        Discard(layout);
        return true;
    }

    /// <summary>
    /// FindAll copies the matches first, so loadedLayouts can shrink during the count. IsUnloadable
    /// is not asked here.
    /// </summary>
    public int UnloadLayoutsImmediate(Predicate<FluidLayout> unwanted) => loadedLayouts.FindAll(unwanted).Count(UnloadLayoutImmediate);

    protected virtual bool ShouldUnloadWhenNotInUse(FluidLayout layout) => true;

    void CheckAndUnloadLayout(FluidLayout layout)
    {
        if (ShouldUnloadWhenNotInUse(layout)) UnloadLayout(layout);
    }

    void CleanupPendingUnloads()
    {
        // The list can grow during the loop, so it is indexed rather than enumerated. If A is
        // unloaded and groups B, B is appended and checked in the same pass. Layouts still in use
        // are dropped from the list and need a new request.
        for (var i = 0; i < pendingLayoutUnloads.Count; i++)
            if (pendingLayoutUnloads[i].IsUnloadable) UnloadLayoutImmediate(pendingLayoutUnloads[i]);
        pendingLayoutUnloads.Clear();
    }

    static void Discard(FluidLayout layout)
    {
        // A layout that fails in Deinit is still destroyed, and the caller's loop goes on to the
        // others.
        try
        {
            layout.Deinit();
        }
        catch (Exception failure)
        {
            Log.Error($"FluidMenu: Deinit: Exception: {layout.GetType().Name}, {failure.Message}");
        }
        layout.SceneObject.SetActive(false);
        Scene.Destroy(layout.SceneObject);
    }

    /// <summary>What opens last lies in front of everything of its own level, and behind what is higher.</summary>
    void PlaceOnCanvas(TLayoutKey key, FluidLayout layout, int level)
    {
        layout.Level = level;
        var (place, root) = (layout.Transform, SafeAreaRoot(layoutKeyToCanvasKey[key]).Transform);
        if (place.Parent != root)
        {
            place.SetParent(root);
            layout.FitToScreen();
        }
        // Moving it to the end first makes the index below exact. With levels 1, 5, 9 and a new 5,
        // the order becomes 1, 5, 9, 5; the first higher one is 9 at index 2, and taking that
        // index gives 1, 5, 5, 9. Children without a layout are passed over.
        place.SetAsLastSibling();
        if (root.Children.FirstOrDefault(child => child.SceneObject.Get<FluidLayout>()?.Level > level) is { } inFront)
            place.SiblingIndex = inFront.SiblingIndex;
    }

    void FixupGroupedLayouts(TLayoutKey key, FluidLayoutStack stack)
    {
        if (!layoutKeyToGroup.TryGetValue(key, out var group)) return;
        // An empty stack wants nothing, which empties the group. The array is built once, so
        // missing layouts are loaded before the group changes.
        FluidLayout[] wanted = [.. (stack.TopLayout?.GroupedLayouts ?? [])
            .Select(template => GetLoadedLayout(template) ?? LoadLayoutFromTemplate(template))];
        // Layouts wanted by both the old and the new top stay visible. From A and B to B and C, A
        // is hidden, B is left untouched and C is shown.
        group.RemoveLayoutsFromGroup(layout => !wanted.Contains(layout));
        group.AddLayoutsToGroup(wanted);
    }
}
