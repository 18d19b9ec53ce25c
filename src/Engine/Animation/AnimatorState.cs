namespace Engine.Animation;

/// <summary>A state of an animator. It belongs to one animator only, so its handlers may store data.</summary>
public sealed class AnimatorState(string name, Clip? clip = null)
{
    public string Name => name;

    /// <summary>The kind of state, often its name. Code can ask for the current one.</summary>
    public string Tag { get; init; } = "";

    public Clip? Clip => clip;
    public float Speed { get; init; } = 1;

    /// <summary>The name of a parameter that the speed is multiplied by.</summary>
    public string SpeedParameter { get; init; } = "";

    /// <summary>The name of a parameter that chooses the moment of the clip, from 0 to 1, in place of time.</summary>
    public string MomentParameter { get; init; } = "";

    /// <summary>The transitions to other states; the first one whose conditions hold is taken.</summary>
    public IReadOnlyList<Transition> Ways { get; init; } = [];

    public IReadOnlyList<StateHandler> Handlers { get; init; } = [];

    internal int NameHash { get; } = NameHasher.Of(name);
    internal int TagHash => field != 0 ? field : field = NameHasher.Of(Tag);
    internal BoundTrack?[]? Bound { get; set; }
}

/// <summary>A transition to another state. All given conditions must hold. A trigger is reset when its transition is taken.</summary>
public sealed record Transition(string To)
{
    public string On { get; init; } = "";
    public Func<Animator, bool>? If { get; init; }

    /// <summary>Waits until the clip has been played to its end.</summary>
    public bool AtEnd { get; init; }

    /// <summary>The seconds in which the old pose changes into the new one.</summary>
    public float Blend { get; init; }

    internal int ToHash { get; } = NameHasher.Of(To);
    internal int OnHash => field != 0 || On.Length == 0 ? field : field = NameHasher.Of(On);
}

/// <summary>Is told when a state begins, goes on and ends. Time is counted in passes of the clip: 1 is the end of the first one.</summary>
public abstract class StateHandler
{
    public virtual void OnEnter(Animator animator) { }
    public virtual void OnUpdate(Animator animator, float normalizedTime) { }
    public virtual void OnExit(Animator animator) { }
}

/// <summary>Turns names of states, tags and parameters into numbers that are the same in every run.</summary>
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
