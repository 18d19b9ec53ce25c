/*
 * Keeps one child that fills this element. When enabled, it takes over a first child that is
 * already there or else copies the template, lays the child out and then disables itself.
 * GetChildView can load the child on demand, and Reload replaces it with a new copy.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Fills a place in a layout with a piece that has its own template.</summary>
[Offered]
public sealed class FluidViewLoader : Component
{
    const string CopyMark = "(Clone)";

    public SceneObject? childViewTemplate;

    public SceneObject? ChildViewTemplate => childViewTemplate;
    public RectTransform? ChildView { get; private set; }
    public bool IsChildLoaded => ChildView is not null;

    public RectTransform? GetChildView(bool loadIfMissing)
    {
        if (loadIfMissing && !IsChildLoaded) Load();
        return ChildView;
    }

    public T? GetChildView<T>(bool loadIfMissing) where T : class => GetChildView(loadIfMissing)?.SceneObject.Get<T>();

    public void Load()
    {
        // A child that is already there is kept and only laid out again.
        if (ChildView is null && childViewTemplate is not null) ChildView = Templates.Copy(childViewTemplate).RectTransform;
        if (ChildView is not { } child) return;
        // a fitter would use the size of the parent, which the child doesn't have yet
        var fitter = child.SceneObject.Get<AspectRatioFitter>();
        fitter?.Enabled = false;
        child.SetParent(Transform);
        child.Stretch();
        child.SceneObject.Name = child.SceneObject.Name.Replace(CopyMark, "", StringComparison.Ordinal);
        fitter?.Enabled = true;
    }

    /// <summary>
    /// Load copies the template only while ChildView is null, so the reference has to be cleared
    /// first. Without a template the place stays empty.
    /// </summary>
    public void Reload()
    {
        if (ChildView is not null) Scene.Destroy(ChildView.SceneObject);
        ChildView = null;
        Load();
    }

    protected override void OnEnable()
    {
        // If the first child has no RectTransform, the cast gives null and Load copies the
        // template.
        if (ChildView is null && Transform.Children.Count > 0) ChildView = Transform.Children[0] as RectTransform;
        Load();
        Enabled = false;
    }
}
