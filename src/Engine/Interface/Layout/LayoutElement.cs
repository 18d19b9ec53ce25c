using System.Numerics;

namespace Engine.Interface;

/// <summary>Tells layout groups an object's sizes. A negative number means that other components decide.</summary>
public interface ILayoutElement
{
    float GetMinimum(int axis);
    float GetPreferred(int axis);
}

/// <summary>Sizes that were set by hand. They take precedence over those of the object's other components.</summary>
public class LayoutElement : Component, ILayoutElement
{
    public Vector2 Minimum { get; set => Change(ref field, value); } = new(-1);
    public Vector2 Preferred { get; set => Change(ref field, value); } = new(-1);

    /// <summary>The element's share of the remaining space along each axis.</summary>
    public Vector2 Flexible { get; set => Change(ref field, value); }

    /// <summary>Layout groups leave the element where it is.</summary>
    public bool IgnoresLayout { get; set => Change(ref field, value); }

    public float MinimumWidth { get => Minimum.X; set => Minimum = Minimum with { X = value }; }
    public float MinimumHeight { get => Minimum.Y; set => Minimum = Minimum with { Y = value }; }
    public float PreferredWidth { get => Preferred.X; set => Preferred = Preferred with { X = value }; }
    public float PreferredHeight { get => Preferred.Y; set => Preferred = Preferred with { Y = value }; }

    float ILayoutElement.GetMinimum(int axis) => Minimum[axis];
    float ILayoutElement.GetPreferred(int axis) => Preferred[axis];

    internal override void Joined() => Layout.Changed(Transform);
    internal override void Left() => Layout.Changed(Transform);

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsRunning) Layout.Changed(Transform);
    }
}
