namespace Engine.Sound;

/// <summary>A group of sounds with a common volume. The volume of the group around it applies, too.</summary>
public sealed class MixerGroup(MixerGroup? parent = null)
{
    /// <summary>The volume at which nothing can be heard.</summary>
    public const float Silence = -80;

    /// <summary>The player's setting, in decibels.</summary>
    public float Decibels { get; set; }

    internal float From, To;

    /// <summary>The factor for the group's sounds at this share of a transition.</summary>
    internal float GainAt(float share)
    {
        var level = Decibels + From + (To - From) * share;
        return Math.Min(Decibels, From + (To - From) * share) <= Silence ? 0 : MathF.Pow(10, level / 20);
    }

    internal MixerGroup? Parent => parent;
}

/// <summary>The volume of each group in a situation, in decibels. Groups that aren't named are at 0.</summary>
public sealed class MixerSnapshot(params (MixerGroup Group, float Decibels)[] levels)
{
    internal float LevelOf(MixerGroup group) => Array.Find(levels, level => level.Group == group).Decibels;
}

/// <summary>All groups, and the transition from one snapshot to the next.</summary>
public sealed class Mixer(params MixerGroup[] groups)
{
    readonly Dictionary<string, MixerGroup> parameters = [];
    double begun;
    float seconds;

    /// <summary>Gives a group's volume a name by which it can be set.</summary>
    public void Expose(string parameter, MixerGroup group) => parameters[parameter] = group;

    /// <summary>Sets the volume at once. Returns false if the name is unknown.</summary>
    public bool SetDecibels(string parameter, float decibels)
    {
        if (!parameters.TryGetValue(parameter, out var group)) return false;
        group.Decibels = decibels;
        return true;
    }

    /// <summary>Changes from the current volumes to those of a snapshot, in real time.</summary>
    public void TransitionTo(MixerSnapshot snapshot, float seconds)
    {
        var share = Share;
        foreach (var group in groups) (group.From, group.To) = (group.From + (group.To - group.From) * share, snapshot.LevelOf(group));
        (begun, this.seconds) = (GameTime.RealNow, seconds);
    }

    public float GainOf(MixerGroup? group)
    {
        var gain = 1f;
        for (; group is not null; group = group.Parent) gain *= group.GainAt(Share);
        return gain;
    }

    float Share => seconds <= 0 ? 1 : Math.Clamp((float)(GameTime.RealNow - begun) / seconds, 0, 1);
}
