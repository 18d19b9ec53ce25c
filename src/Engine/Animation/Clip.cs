using System.Numerics;

namespace Engine.Animation;

/// <summary>Calls the operation of this name on the components of the animator's object at a time of the clip.</summary>
public sealed record ClipEvent(float Time, string Operation, string Text = "", int Number = 0, float Amount = 0, object? Thing = null);

/// <summary>
/// An animation: values over time for objects at and below the animator's own, which are found by name when the clip first plays ("" is the
/// animator's object, "arm/hand" a hand below an arm). Clips hold no state, so several animators can share one.
/// </summary>
public sealed class Clip(float length = 0)
{
    internal List<Track> Tracks { get; } = [];
    internal List<ClipEvent> Events { get; } = [];

    public float Length { get; private set; } = length;
    public bool Loops { get; init; }

    /// <summary>Animates any value of a component or of the transform by a setter.</summary>
    public Clip Set<T>(string path, Action<T, float> set, Curve curve) where T : class => With(new ValueTrack<T>(path, set, curve), curve);

    /// <summary>Animates the local angles in degrees. An axis without a curve stays at 0.</summary>
    public Clip Turn(string path, Curve? x = null, Curve? y = null, Curve? z = null) => With(new TurnTrack(path, x, y, z), x, y, z);

    /// <summary>Moves the object relative to its rest position.</summary>
    public Clip Move(string path, Curve? x = null, Curve? y = null, Curve? z = null) => With(new MoveTrack(path, x, y, z), x, y, z);

    public Clip Scale(string path, Curve all) => With(new ScaleTrack(path, all, all, all), all);
    public Clip Scale(string path, Curve? x, Curve? y, Curve? z = null) => With(new ScaleTrack(path, x, y, z), x, y, z);

    public Clip Fade(string path, Curve alpha) => Set<Interface.CanvasGroup>(path, static (group, value) => group.Alpha = value, alpha);

    public Clip At(float time, string operation, string text = "", int number = 0, float amount = 0, object? thing = null)
    {
        Events.Add(new(time, operation, text, number, amount, thing));
        Events.Sort(static (a, b) => a.Time.CompareTo(b.Time));
        Length = Math.Max(Length, time);
        return this;
    }

    Clip With(Track track, params ReadOnlySpan<Curve?> curves)
    {
        Tracks.Add(track);
        foreach (var curve in curves) Length = Math.Max(Length, curve?.Length ?? 0);
        return this;
    }
}

/// <summary>The curves for one object or component.</summary>
abstract class Track(string path)
{
    /// <summary>Finds the object or component, or returns null.</summary>
    public abstract BoundTrack? Bind(SceneObject root);

    protected SceneObject? Find(SceneObject root)
    {
        var at = root;
        if (path.Length == 0) return at;
        foreach (var name in path.Split('/'))
        {
            if (at.Find(name) is not { } next) return null;
            at = next;
        }
        return at;
    }
}

abstract class BoundTrack
{
    public abstract bool IsAlive { get; }

    /// <summary>Stores the current pose, from which the next state blends.</summary>
    public virtual void Leave() { }

    /// <param name="weight">1 for the clip's value, less for a mixture with the stored pose.</param>
    public abstract void Apply(float time, float weight);
}

sealed class ValueTrack<T>(string path, Action<T, float> set, Curve curve) : Track(path) where T : class
{
    public override BoundTrack? Bind(SceneObject root)
    {
        var at = Find(root);
        return (at?.Transform as T ?? at?.Get<T>()) is { } target ? new Bound(target, set, curve) : null;
    }

    sealed class Bound(T target, Action<T, float> set, Curve curve) : BoundTrack
    {
        public override bool IsAlive => target is not Component { IsDestroyed: true };
        public override void Apply(float time, float weight) => set(target, curve.Evaluate(time));
    }
}

abstract class TransformTrack(string path, Curve? x, Curve? y, Curve? z) : Track(path)
{
    public override BoundTrack? Bind(SceneObject root) => Find(root) is { } at ? Bind(at.Transform) : null;

    protected abstract BoundTrack Bind(Transform target);

    protected Vector3 At(float time, float otherwise) =>
        new(x?.Evaluate(time) ?? otherwise, y?.Evaluate(time) ?? otherwise, z?.Evaluate(time) ?? otherwise);
}

sealed class TurnTrack(string path, Curve? x, Curve? y, Curve? z) : TransformTrack(path, x, y, z)
{
    protected override BoundTrack Bind(Transform target) => new Bound(this, target);

    sealed class Bound(TurnTrack track, Transform target) : BoundTrack
    {
        Quaternion left = target.LocalRotation;

        public override bool IsAlive => !target.SceneObject.IsDestroyed;
        public override void Leave() => left = target.LocalRotation;

        public override void Apply(float time, float weight)
        {
            var turned = Maths.Euler(track.At(time, 0));
            target.LocalRotation = weight >= 1 ? turned : Quaternion.Slerp(left, turned, weight);
        }
    }
}

sealed class MoveTrack(string path, Curve? x, Curve? y, Curve? z) : TransformTrack(path, x, y, z)
{
    protected override BoundTrack Bind(Transform target) => new Bound(this, target);

    sealed class Bound(MoveTrack track, Transform target) : BoundTrack
    {
        readonly Vector3 rest = RestOf(target);
        Vector3 left;

        public override bool IsAlive => !target.SceneObject.IsDestroyed;
        public override void Leave() => left = Offset;

        Vector3 Offset
        {
            get => PlaceOf(target) - rest;
            set
            {
                if (target is RectTransform rect) rect.AnchoredPosition = new(rest.X + value.X, rest.Y + value.Y);
                else target.LocalPosition = rest + value;
            }
        }

        public override void Apply(float time, float weight) =>
            Offset = weight >= 1 ? track.At(time, 0) : Vector3.Lerp(left, track.At(time, 0), weight);
    }

    /// <summary>The rest position of each object. All clips move it relative to that, even if another clip has moved it already.</summary>
    static readonly System.Runtime.CompilerServices.ConditionalWeakTable<Transform, object> Rests = [];

    static Vector3 RestOf(Transform target) => (Vector3)Rests.GetValue(target, static target => PlaceOf(target));

    static Vector3 PlaceOf(Transform target) => target is RectTransform rect ? new(rect.AnchoredPosition, 0) : target.LocalPosition;
}

sealed class ScaleTrack(string path, Curve? x, Curve? y, Curve? z) : TransformTrack(path, x, y, z)
{
    protected override BoundTrack Bind(Transform target) => new Bound(this, target);

    sealed class Bound(ScaleTrack track, Transform target) : BoundTrack
    {
        Vector3 left = Vector3.One;

        public override bool IsAlive => !target.SceneObject.IsDestroyed;
        public override void Leave() => left = target.LocalScale;

        public override void Apply(float time, float weight) =>
            target.LocalScale = weight >= 1 ? track.At(time, 1) : Vector3.Lerp(left, track.At(time, 1), weight);
    }
}
