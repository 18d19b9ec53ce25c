/*
 * Checks a packed sound when the clip is made, then decodes it one piece at a time on request. The
 * constructor takes channels and rate from the first piece's header and derives the fixed distance
 * between pieces, by which Unpack finds its piece directly. Unpack changes nothing in the clip:
 * each piece stores the predictor's state for each channel, so pieces can be decoded in any order.
 */
using System.Buffers.Binary;
using static Engine.Sound.SoundFormat;

namespace Engine.Sound;

/// <summary>A recorded sound, mono or stereo. It stays packed, and whoever plays it unpacks a piece at a time.</summary>
public sealed class SoundClip
{
    readonly byte[] packed;
    readonly int bytesOfPiece;

    /// <param name="packed">What <see cref="Pack"/> has made.</param>
    public SoundClip(string name, byte[] packed)
    {
        (Name, this.packed) = (name, packed);
        if (packed.Length < Header + HeaderOfPiece || !packed.AsSpan(0, 4).SequenceEqual("qoaf"u8))
            throw new InvalidDataException($"{name} is no packed sound");
        Moments = BinaryPrimitives.ReadInt32BigEndian(packed.AsSpan(4));
        Channels = packed[Header];
        Rate = BinaryPrimitives.ReadInt32BigEndian(packed.AsSpan(Header)) & 0xFFFFFF;
        bytesOfPiece = HeaderOfPiece + Channels * (BytesOfPast + SlicesOfPiece * sizeof(long));
        // Both divisions round up, in long so that a huge count can't overflow: 5121 moments make
        // 257 slices in 2 pieces.
        var slices = (Moments + MomentsOfSlice - 1L) / MomentsOfSlice;
        var pieces = (Moments + MomentsOfPiece - 1L) / MomentsOfPiece;
        var size = Header + pieces * (HeaderOfPiece + Channels * BytesOfPast) + slices * Channels * sizeof(long);
        if (Channels is not (1 or 2) || Rate == 0 || Moments <= 0 || packed.Length < size)
            throw new InvalidDataException($"{name} is damaged");
    }

    public string Name { get; }
    public int Channels { get; }

    /// <summary>Samples per second and channel.</summary>
    public int Rate { get; }

    public int Moments { get; }
    public float Length => (float)Moments / Rate;

    public override string ToString() => Name;

    /// <summary>The samples of both channels alternate.</summary>
    internal void Unpack(int piece, Span<short> into)
    {
        var from = packed.AsSpan(Header + piece * bytesOfPiece + HeaderOfPiece);
        var slices = from[(Channels * BytesOfPast)..];
        // The last piece may be shorter: of 6000 moments, piece 1 holds 880.
        var moments = Math.Min(MomentsOfPiece, Moments - piece * MomentsOfPiece);
        for (var channel = 0; channel < Channels; channel++)
        {
            var past = Past.Read(from[(channel * BytesOfPast)..]);
            for (var first = 0; first < moments; first += MomentsOfSlice)
            {
                // Slices alternate between channels: in stereo, moment 40 of channel 1 is in slice
                // 5. Its top four bits choose the steps, and twenty indices of three bits follow.
                var bits = BinaryPrimitives.ReadUInt64BigEndian(slices[((first / MomentsOfSlice * Channels + channel) * sizeof(long))..]);
                var steps = StepsOf((int)(bits >> 60));
                bits <<= 4;
                for (var moment = first; moment < first + MomentsOfSlice && moment < moments; moment++, bits <<= 3)
                    into[moment * Channels + channel] = (short)past.Add(steps[(int)(bits >> 61)]);
            }
        }
    }
}
