/*
 * Looks a clip up by name in memory first, then in the packed content, where a missing file gives
 * null. Known refers to clips weakly, so the garbage collector may take them, while Kept holds the
 * short ones fast.
 */
using Engine.Sound;
using TolmCommon.Core;

namespace ZarnClient.Audio;

/// <summary>The packed sounds. Each is read when it is first played. Long ones, such as music, go when nobody plays them.</summary>
sealed class SoundShelf : IShelf
{
    const float LongestKeptSeconds = 6;

    static readonly Dictionary<string, WeakReference<SoundClip>> Known = [];
    static readonly Dictionary<string, SoundClip> Kept = [];
    static readonly ReadAhead<SoundClip> Read = new(file => new(Path.GetFileNameWithoutExtension(file.Name), file.Read()));

    public string Folder => "sounds";

    public static SoundClip? Find(string name)
    {
        if (Known.TryGetValue(name, out var known) && known.TryGetTarget(out var clip)) return clip;
        if (PackedContent.Find($"sounds/{name}.qoa") is not { } file) return null;
        clip = Read.Take(file);
        Known[name] = new(clip);
        // A clip of 5 seconds stays until Forget, but one of 60 seconds only while something else
        // refers to it.
        if (clip.Length <= LongestKeptSeconds) Kept[name] = clip;
        return clip;
    }

    public void Prepare(ContentFile file) => Read.Prepare(file);

    public void Forget(string file)
    {
        // The caches use the bare name as key, but the reader is asked by file.
        var name = Path.GetFileNameWithoutExtension(file);
        Read.Forget(file);
        Kept.Remove(name);
        Known.Remove(name);
    }
}
