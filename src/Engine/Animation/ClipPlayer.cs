/*
 * Plays one named clip at a time on objects at and below its own. Play finds the clip and binds
 * its tracks once; Animate then advances the time, applies the bound tracks and sends the events
 * passed in that step.
 */
namespace Engine.Animation;

/// <summary>Plays single clips by name, without states.</summary>
public sealed class ClipPlayer(params (string Name, Clip Clip)[] clips) : Component
{
    readonly Dictionary<string, float> speeds = [];
    BoundTrack?[] bound = [];
    Clip? playing;
    string name = "";
    float time;

    public IEnumerable<string> Names => clips.Select(clip => clip.Name);

    public bool IsPlaying => playing is not null;

    /// <summary>The clip that starts when the object wakes.</summary>
    public string PlaysAtOnce { get; init; } = "";

    public void SetSpeed(string clip, float speed) => speeds[clip] = speed;

    /// <summary>Plays a clip from its beginning. Returns false if there is none of that name.</summary>
    public bool Play(string clip = "")
    {
        var found = Array.FindIndex(clips, one => one.Name == clip || clip.Length == 0);
        if (found < 0) return false;
        (name, playing, time) = (clips[found].Name, clips[found].Clip, 0);
        // A track whose target isn't found gives null here, and Animate skips it.
        bound = [.. playing.Tracks.Select(track => track.Bind(SceneObject))];
        return true;
    }

    protected override void OnWake()
    {
        if (PlaysAtOnce.Length > 0) Play(PlaysAtOnce);
    }

    internal override void Animate()
    {
        if (playing is not { } clip) return;
        // Starts below 0 so that an event at time 0 is sent too.
        var before = time == 0 ? -1 : time;
        time += GameTime.Delta * speeds.GetValueOrDefault(name, 1);
        // With a length of 2, time 5 shows 1 if the clip loops, otherwise 2.
        var at = clip.Loops && clip.Length > 0 ? time % clip.Length : Math.Min(time, clip.Length);
        foreach (var track in bound)
            if (track is { IsAlive: true }) track.Apply(at, 1);
        // Cleared before the events go out, so that a Play called by one of them isn't undone.
        if (!clip.Loops && time >= clip.Length) playing = null;
        foreach (var told in clip.Events)
            if (told.Time > before && told.Time <= time) SceneObject.Send(told.Operation, told);
    }
}
