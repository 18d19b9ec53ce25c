namespace Engine.Animation;

/// <summary>
/// Something an animator can be doing. One animator owns it, so it may carry handlers that remember things.
/// </summary>
public sealed class AnimatorState(string name, Clip? clip = null)
{
    public string Name => name;

    /// <summary>What kind of state it is, for those who ask; often its name.</summary>
    public string Tag { get; init; } = "";

    public Clip? Clip => clip;
    public float Speed { get; init; } = 1;

    /// <summary>A number of the animator that the speed is multiplied with.</summary>
    public string SpeedParameter { get; init; } = "";

    /// <summary>Where it can go from here; the first way that is open is taken.</summary>
    public IReadOnlyList<Transition> Ways { get; init; } = [];

    public IReadOnlyList<StateHandler> Handlers { get; init; } = [];

    internal int NameHash { get; } = NameHasher.Of(name);
    internal int TagHash => field != 0 ? field : field = NameHasher.Of(Tag);
    internal BoundTrack?[]? Bound { get; set; }
}

/// <summary>A way into another state. All conditions that are given must hold; a trigger is used up when the way is taken.</summary>
public sealed record Transition(string To)
{
    public string On { get; init; } = "";
    public Func<Animator, bool>? If { get; init; }

    /// <summary>Only after the clip has played through.</summary>
    public bool AtEnd { get; init; }

    /// <summary>Seconds in which the old pose gives way to the new one.</summary>
    public float Blend { get; init; }

    internal int ToHash { get; } = NameHasher.Of(To);
    internal int OnHash => field != 0 || On.Length == 0 ? field : field = NameHasher.Of(On);
}

/// <summary>Hears what becomes of a state. Time counts in passes through the clip: 1 after the first, and on from there.</summary>
public abstract class StateHandler
{
    public virtual void OnEnter(Animator animator) { }
    public virtual void OnUpdate(Animator animator, float normalizedTime) { }
    public virtual void OnExit(Animator animator) { }
}

/// <summary>One number for each name, the same for states, tags and parameters, and in every run.</summary>
public static class NameHasher
{
    public static int Of(string name)
    {
        if (name.Length == 0) return 0;
        var hash = 2166136261;
        foreach (var character in name) hash = (hash ^ character) * 16777619;
        return (int)hash;
    }
}
