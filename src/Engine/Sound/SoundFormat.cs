using System.Buffers.Binary;

namespace Engine.Sound;

/// <summary>
/// How sounds are packed: in the QOA format, with three bits a sample. It consists of pieces that don't need each other. Each sample is
/// predicted from the four before it, and only what the prediction gets wrong is stored, rounded to one of eight steps. Twenty samples
/// make a slice, and share how large the steps are.
/// </summary>
public static class SoundFormat
{
    internal const int Memory = 4, Loudnesses = 16, StepsOfLoudness = 8;
    internal const int MomentsOfSlice = 20, SlicesOfPiece = 256, MomentsOfPiece = MomentsOfSlice * SlicesOfPiece;
    internal const int Header = 8, HeaderOfPiece = 8, BytesOfPast = 2 * Memory * sizeof(short);

    static readonly int[] Steps =
    [
        .. from loudness in Enumerable.Range(1, Loudnesses)
           from step in new[] { 0.75, -0.75, 2.5, -2.5, 4.5, -4.5, 7, -7 }
           select (int)Math.Round(step * Math.Round(Math.Pow(loudness, 2.75)), MidpointRounding.AwayFromZero),
    ];

    internal static ReadOnlySpan<int> StepsOf(int loudness) => Steps.AsSpan(loudness * StepsOfLoudness, StepsOfLoudness);

    /// <summary>What is known of the samples before, and how much each of them tells about the next.</summary>
    internal struct Past
    {
        int oldest, older, old, last, ofOldest, ofOlder, ofOld, ofLast;

        public static Past Nothing => new() { ofOld = -(1 << 13), ofLast = 1 << 14 };

        /// <summary>Weights that grow without end would no longer fit into the file.</summary>
        public readonly long Excess =>
            Math.Max(0, ((long)ofOldest * ofOldest + (long)ofOlder * ofOlder + (long)ofOld * ofOld + (long)ofLast * ofLast >> 18) - 0x8FF);

        public readonly int Expected => oldest * ofOldest + older * ofOlder + old * ofOld + last * ofLast >> 13;

        /// <summary>Returns the sample that follows, if the prediction is so far off.</summary>
        public int Add(int wrong)
        {
            var sample = Math.Clamp(Expected + wrong, short.MinValue, short.MaxValue);
            wrong >>= 4;
            ofOldest += oldest < 0 ? -wrong : wrong;
            ofOlder += older < 0 ? -wrong : wrong;
            ofOld += old < 0 ? -wrong : wrong;
            ofLast += last < 0 ? -wrong : wrong;
            (oldest, older, old, last) = (older, old, last, sample);
            return sample;
        }

        public static Past Read(ReadOnlySpan<byte> from)
        {
            return new()
            {
                oldest = At(from, 0), older = At(from, 1), old = At(from, 2), last = At(from, 3),
                ofOldest = At(from, 4), ofOlder = At(from, 5), ofOld = At(from, 6), ofLast = At(from, 7),
            };

            static int At(ReadOnlySpan<byte> from, int place) => BinaryPrimitives.ReadInt16BigEndian(from[(place * sizeof(short))..]);
        }

        public readonly void Write(Span<byte> to)
        {
            ReadOnlySpan<int> values = [oldest, older, old, last, ofOldest, ofOlder, ofOld, ofLast];
            for (var i = 0; i < values.Length; i++) BinaryPrimitives.WriteInt16BigEndian(to[(i * sizeof(short))..], (short)values[i]);
        }
    }

    /// <param name="samples">Those of several channels alternate.</param>
    public static byte[] Pack(ReadOnlySpan<short> samples, int channels, int rate)
    {
        var moments = samples.Length / channels;
        var pieces = (moments + MomentsOfPiece - 1) / MomentsOfPiece;
        var slices = (moments + MomentsOfSlice - 1) / MomentsOfSlice;
        var file = new byte[Header + pieces * (HeaderOfPiece + channels * BytesOfPast) + slices * channels * sizeof(long)];
        "qoaf"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), moments);
        var pasts = new Past[channels];
        Array.Fill(pasts, Past.Nothing);
        // before a loop's beginning comes its end, and other sounds end with the tones that they begin with
        for (var moment = Math.Max(0, slices - SlicesOfPiece) * MomentsOfSlice; moment < moments; moment += MomentsOfSlice)
            for (var channel = 0; channel < channels; channel++) Slice(samples, moment * channels + channel, channels, ref pasts[channel]);
        var at = Header;
        for (var first = 0; first < moments; first += MomentsOfPiece)
        {
            var (begin, end) = (at, Math.Min(first + MomentsOfPiece, moments));
            at += HeaderOfPiece;
            for (var channel = 0; channel < channels; channel++, at += BytesOfPast) pasts[channel].Write(file.AsSpan(at));
            for (var moment = first; moment < end; moment += MomentsOfSlice)
                for (var channel = 0; channel < channels; channel++, at += sizeof(long))
                {
                    var slice = Slice(samples, moment * channels + channel, channels, ref pasts[channel]);
                    BinaryPrimitives.WriteUInt64BigEndian(file.AsSpan(at), slice);
                }
            BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(begin), channels << 24 | rate);
            BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(begin + 4), end - first << 16 | at - begin);
        }
        return file;
    }

    /// <summary>Tries all sizes of steps, and takes the one that comes nearest.</summary>
    static ulong Slice(ReadOnlySpan<short> samples, int first, int channels, ref Past past)
    {
        samples = samples[first..Math.Min(first + MomentsOfSlice * channels, samples.Length)];
        var (best, least, after) = (0UL, long.MaxValue, past);
        for (var loudness = 0; loudness < Loudnesses; loudness++)
        {
            var (bits, error, trial) = ((ulong)loudness, 0L, past);
            var steps = StepsOf(loudness);
            for (var i = 0; i < samples.Length && error < least; i += channels)
            {
                var (wrong, nearest) = (samples[i] - trial.Expected, 0);
                for (var step = 1; step < steps.Length; step++)
                    if (Math.Abs(wrong - steps[step]) < Math.Abs(wrong - steps[nearest])) nearest = step;
                long off = samples[i] - trial.Add(steps[nearest]);
                error += off * off + trial.Excess * trial.Excess;
                bits = bits << 3 | (uint)nearest;
            }
            if (error >= least) continue;
            // a slice at the end may be shorter
            var missing = MomentsOfSlice - (samples.Length + channels - 1) / channels;
            (best, least, after) = (bits << 3 * missing, error, trial);
        }
        past = after;
        return best;
    }
}
