using System.Numerics;

namespace Engine.Sound;

/// <summary>A clip that is playing, unpacked a moment ahead. A change of volume takes a few milliseconds, to avoid clicks.</summary>
sealed class Voice(SoundClip clip, bool loops)
{
    const float GlideMoments = 400, Unheard = 0.00001f;

    /// <summary>
    /// Buffers for two pieces, one after the other. Whoever has ended leaves his to the next. Only one voice plays at a time.
    /// </summary>
    static readonly Stack<short[]> Free = [];

    short[]? unpacked;

    /// <summary>Which piece is in which half of the buffer.</summary>
    (int First, int Second) pieces;

    double position;
    int current;
    Vector2 before, here, there, beyond;
    float left, right;
    bool heard, leaves;

    public volatile float WantedLeft, WantedRight;
    public volatile bool Loops = loops, Ended;

    public SoundClip Clip => clip;
    public float Seconds => (float)(position / clip.Rate);

    public void Wait(float seconds) => position = -seconds * clip.Rate;

    /// <summary>Adds the next samples to a stereo buffer, or only lets time pass.</summary>
    public void Play(Span<float> mixed, int moments, int rate)
    {
        if (!heard) (left, right, heard) = (WantedLeft, WantedRight, true);
        var (count, step) = (clip.Moments, (double)clip.Rate / rate);
        if (mixed.IsEmpty || left == 0 && right == 0 && WantedLeft == 0 && WantedRight == 0)
        {
            position += step * moments;
            Wrap(count);
            Ended |= leaves;
            return;
        }
        if (unpacked is null)
        {
            if (!Free.TryPop(out unpacked)) unpacked = new short[2 * 2 * SoundFormat.MomentsOfPiece];
            (pieces, current) = ((-1, -1), -1);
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
            if (at != current) MoveTo(at);
            var sample = Between((float)(position - at));
            mixed[i * 2] += sample.X * left;
            mixed[i * 2 + 1] += sample.Y * right;
            left = Towards(left, WantedLeft, glideLeft);
            right = Towards(right, WantedRight, glideRight);
            position += step;
            if (position >= count) Wrap(count);
        }
    }

    /// <summary>Ends it as soon as it is silent.</summary>
    public void FadeAway() => (WantedLeft, WantedRight, leaves) = (0, 0, true);

    /// <summary>Call it when nobody will hear it any more.</summary>
    public void Leave()
    {
        if (unpacked is not null) Free.Push(unpacked);
        unpacked = null;
    }

    void MoveTo(int moment)
    {
        if (current >= 0 && moment == (current + 1) % clip.Moments) (before, here, there) = (here, there, beyond);
        else (before, here, there) = (Sample(Math.Max(0, moment - 1)), Sample(moment), Sample(moment + 1));
        beyond = Sample(moment + 2);
        current = moment;
    }

    /// <summary>A curve through the samples. Straight lines would dull bells, and add tones that nobody has played.</summary>
    Vector2 Between(float share) =>
        here + 0.5f * share * (there - before
            + share * (2 * before - 5 * here + 4 * there - beyond + share * (3 * (here - there) + beyond - before)));

    /// <summary>Left and right. After its end, a loop goes on with its beginning, and any other clip with its last sample.</summary>
    Vector2 Sample(int moment)
    {
        if (moment >= clip.Moments) moment = Loops ? moment % clip.Moments : clip.Moments - 1;
        var (piece, within) = Math.DivRem(moment, SoundFormat.MomentsOfPiece);
        var half = unpacked.AsSpan(piece % 2 * unpacked!.Length / 2, unpacked.Length / 2);
        ref var held = ref piece % 2 == 0 ? ref pieces.First : ref pieces.Second;
        if (held != piece) clip.Unpack(held = piece, half);
        return (clip.Channels == 1 ? new(half[within]) : new Vector2(half[2 * within], half[2 * within + 1])) / 32768;
    }

    void Wrap(int count)
    {
        if (position < count) return;
        if (Loops && count > 0) position %= count;
        else Ended = true;
    }

    static float Towards(float now, float wanted, float step) =>
        MathF.Abs(wanted - now) <= MathF.Max(MathF.Abs(step), Unheard) ? wanted : now + step;
}
