using System.Numerics;

namespace Engine.Interface;

/// <summary>Tells layout groups how large something wants to be; a negative number leaves the question to others.</summary>
public interface ILayoutElement
{
    float GetMinimum(int axis);
    float GetPreferred(int axis);
}

/// <summary>Sizes set by hand. They count before what the object's other components want.</summary>
public class LayoutElement : Component, ILayoutElement
{
    public Vector2 Minimum { get; set => Change(ref field, value); } = new(-1);
    public Vector2 Preferred { get; set => Change(ref field, value); } = new(-1);

    /// <summary>The share of the room left over that the element takes along each axis.</summary>
    public Vector2 Flexible { get; set => Change(ref field, value); }

    /// <summary>Stays where it is, whatever group it is in.</summary>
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
