using System.Numerics;

namespace Engine;

/// <summary>Which position stays the same when an object gets another parent.</summary>
public enum Keep { Local, World }

/// <summary>
/// An object's parent, its children in order, and its position, rotation and scale relative to the parent. The world is left-handed: x
/// right, y up, z into the picture.
/// </summary>
public class Transform
{
    static readonly List<Transform> NoChildren = [];

    List<Transform> children = NoChildren;
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Matrix4x4 toWorld;
    bool stale = true;

    public SceneObject SceneObject { get; private set; } = null!;
    public Transform? Parent { get; private set; }
    public Listed<Transform> Children => new(children);

    public Vector3 LocalPosition
    {
        get
        {
            Place();
            return localPosition;
        }
        set => MoveTo(value);
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            Changed();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value) return;
            localScale = value;
            Changed();
        }
    }

    /// <summary>In degrees, applied about z, then x, then y.</summary>
    public Vector3 LocalEulerAngles
    {
        get => Maths.EulerAngles(localRotation);
        set => LocalRotation = Maths.Euler(value);
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = Parent?.PointToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => Parent is null ? localRotation : Parent.Rotation * localRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The scale in the world along the object's own axes; negative if mirrored.</summary>
    public Vector3 LossyScale
    {
        get
        {
            var (world, rotation) = (ToWorld, Rotation);
            return new(
                Vector3.Dot(new(world.M11, world.M12, world.M13), Vector3.Transform(Vector3.UnitX, rotation)),
                Vector3.Dot(new(world.M21, world.M22, world.M23), Vector3.Transform(Vector3.UnitY, rotation)),
                Vector3.Dot(new(world.M31, world.M32, world.M33), Vector3.Transform(Vector3.UnitZ, rotation)));
        }
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Matrix4x4 ToWorld
    {
        get
        {
            if (stale) Refresh();
            return toWorld;
        }
    }

    /// <summary>Whether it is the other one, or somewhere below it.</summary>
    public bool IsWithin(Transform other) => this == other || Parent?.IsWithin(other) == true;

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null) return;
            var at = Math.Clamp(value, 0, Parent.children.Count - 1);
            var from = SiblingIndex;
            if (at == from) return;
            Parent.children.RemoveAt(from);
            Parent.children.Insert(at, this);
            Parent.SceneObject.ChildrenChanged();
        }
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;
    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>Makes this the last child of another object, or an object at the top of the scene.</summary>
    public void SetParent(Transform? parent, Keep keep = Keep.Local)
    {
        if (parent == Parent) return;
        for (var above = parent; above is not null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"{SceneObject} can't be put under itself");

        var (position, rotation, scale) = keep == Keep.World ? (Position, Rotation, LossyScale) : default;
        var left = Parent;
        left?.children.Remove(this);
        Parent = parent;
        if (parent is not null)
        {
            if (parent.children == NoChildren) parent.children = [];
            parent.children.Add(this);
        }
        Changed();
        if (keep == Keep.World)
        {
            Rotation = rotation;
            LocalScale = parent is null ? scale : Maths.Divide(scale, parent.LossyScale);
            Position = position;
        }
        Scene.Moved(SceneObject, left is not null, parent is not null);
        left?.SceneObject.ChildrenChanged();
        parent?.SceneObject.ChildrenChanged();
        SceneObject.Settle(moved: true);
        TellParentChanged();
    }

    /// <summary>The direct child of that name.</summary>
    public Transform? Child(string name)
    {
        foreach (var child in children)
            if (child.SceneObject.Name == name) return child;
        return null;
    }

    public void LookAt(Vector3 target) => LookAt(target, Vector3.UnitY);
    public void LookAt(Vector3 target, Vector3 up) => Rotation = Maths.LookRotation(target - Position, up);

    /// <summary>Rotates about one of the object's own axes.</summary>
    public void Turn(Vector3 axis, float degrees) => LocalRotation *= Maths.AngleAxis(degrees, axis);

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, ToWorld);

    /// <summary>Also works for flat objects: along an axis with scale 0 the result is 0.</summary>
    public Vector3 PointToLocal(Vector3 world)
    {
        var near = Parent?.PointToLocal(world) ?? world;
        return Maths.Divide(Vector3.Transform(near - LocalPosition, Quaternion.Inverse(localRotation)), localScale);
    }

    /// <summary>Applies rotation and scale but not the position.</summary>
    public Vector3 VectorToWorld(Vector3 local) => Vector3.TransformNormal(local, ToWorld);

    public Vector3 VectorToLocal(Vector3 world)
    {
        var near = Parent?.VectorToLocal(world) ?? world;
        return Maths.Divide(Vector3.Transform(near, Quaternion.Inverse(localRotation)), localScale);
    }

    internal void Bind(SceneObject to)
    {
        if (SceneObject is not null) throw new InvalidOperationException($"This transform belongs to {SceneObject}");
        SceneObject = to;
    }

    /// <summary>Updates the local position if it depends on the parent.</summary>
    protected virtual void Place() { }

    protected virtual void MoveTo(Vector3 position)
    {
        if (localPosition == position) return;
        localPosition = position;
        Changed();
    }

    protected void PlaceAt(float x, float y) => (localPosition.X, localPosition.Y) = (x, y);

    protected bool IsStale => stale;

    /// <summary>Everything below an outdated transform is outdated, too, so the walk stops there.</summary>
    protected void Changed()
    {
        if (stale) return;
        stale = true;
        foreach (var child in children) child.Changed();
    }

    protected void Refresh()
    {
        if (Parent is { stale: true }) Parent.Refresh();
        Place();
        toWorld = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
        toWorld.Translation = localPosition;
        if (Parent is not null) toWorld *= Parent.toWorld;
        stale = false;
    }

    void TellParentChanged()
    {
        for (var i = 0; i < SceneObject.Components.Count; i++) SceneObject.Components[i].NotifyParentChanged();
        for (var i = 0; i < children.Count; i++) children[i].TellParentChanged();
    }
}
