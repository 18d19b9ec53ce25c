namespace Engine.Sound;

/// <summary>A clip that is playing. A change of volume takes a few milliseconds, to avoid clicks.</summary>
sealed class Voice(SoundClip clip, bool loops)
{
    const float GlideMoments = 400;

    double position;
    float left, right;
    bool heard;

    public volatile float WantedLeft, WantedRight;
    public volatile bool Loops = loops, Ended;

    public SoundClip Clip => clip;
    public float Seconds => (float)(position / clip.Rate);

    public void Wait(float seconds) => position = -seconds * clip.Rate;

    /// <summary>Adds the next samples to a stereo buffer, or only lets time pass.</summary>
    public void Play(Span<float> mixed, int moments, int rate)
    {
        if (!heard) (left, right, heard) = (WantedLeft, WantedRight, true);
        var (samples, channels, count, step) = (clip.Samples, clip.Channels, clip.Moments, (double)clip.Rate / rate);
        if (mixed.IsEmpty || left == 0 && right == 0 && WantedLeft == 0 && WantedRight == 0)
        {
            position += step * moments;
            Wrap(count);
            return;
        }
        var (glideLeft, glideRight) = ((WantedLeft - left) / GlideMoments, (WantedRight - right) / GlideMoments);
        for (var i = 0; i < moments && !Ended; i++)
        {
            if (position < 0)
            {
                position += step;
                continue;
            }
            var at = (int)position;
            var (between, next) = ((float)(position - at), at + 1 < count ? at + 1 : Loops ? 0 : at);
            var (first, second) = (Sample(at, 0), channels == 2 ? Sample(at, 1) : 0);
            if (channels == 1) second = first;
            mixed[i * 2] += first * left;
            mixed[i * 2 + 1] += second * right;
            left = Towards(left, WantedLeft, glideLeft);
            right = Towards(right, WantedRight, glideRight);
            position += step;
            if (position >= count) Wrap(count);

            float Sample(int moment, int channel)
            {
                float here = samples[moment * channels + channel], there = samples[next * channels + channel];
                return (here + (there - here) * between) / 32768;
            }
        }
    }

    void Wrap(int count)
    {
        if (position < count) return;
        if (Loops && count > 0) position %= count;
        else Ended = true;
    }

    static float Towards(float now, float wanted, float step) => MathF.Abs(wanted - now) <= MathF.Abs(step) ? wanted : now + step;
}
