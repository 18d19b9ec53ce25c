namespace Engine.Sound;

/// <summary>Plays one clip at a time, either equally on both sides or from its object's position in the world.</summary>
public class SoundSource : Component
{
    Voice? voice;

    public SoundClip? Clip { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>0 is most important, 256 least. It has no effect, because the number of voices isn't limited.</summary>
    public int Priority { get; set; } = 128;

    public MixerGroup? Group { get; set; }

    /// <summary>0 for sounds of the interface, 1 for those in the world.</summary>
    public float SpatialBlend { get; set; }

    /// <summary>Up to this distance the sound has its full volume; each doubling of the distance halves it.</summary>
    public float MinDistance { get; set; } = 1;

    /// <summary>Beyond this distance the volume doesn't fall any more.</summary>
    public float MaxDistance { get; set; } = 500;

    public bool Loop
    {
        get;
        set
        {
            field = value;
            if (voice is not null) voice.Loops = value;
        }
    }

    public bool IsPlaying => voice is { Ended: false };

    /// <summary>Plays the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (!IsRunning || Clip is null) return;
        voice = new(Clip, Loop);
        Follow();
        Sounds.Start(voice);
    }

    public void Stop()
    {
        if (voice is not null) Sounds.Stop(voice);
        voice = null;
    }

    internal void Follow()
    {
        if (voice is null) return;
        var volume = Math.Clamp(Volume, 0, 1) * Sounds.Mixer.GainOf(Group);
        var (left, right) = Sounds.Hear(Transform.Position, MinDistance, MaxDistance, SpatialBlend);
        (voice.WantedLeft, voice.WantedRight) = (volume * left, volume * right);
    }

    internal override void Joined() => Sounds.Join(this);

    internal override void Left()
    {
        Stop();
        Sounds.Leave(this);
    }
}
