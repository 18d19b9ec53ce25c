using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Engine.Sound;

/// <summary>A recorded sound of 16-bit samples, mono or stereo.</summary>
public sealed class SoundClip(string name, short[] samples, int channels, int rate)
{
    public string Name => name;
    public int Channels => channels;

    /// <summary>Samples per second and channel.</summary>
    public int Rate => rate;

    public int Moments => samples.Length / channels;
    public float Length => (float)Moments / rate;

    internal short[] Samples => samples;

    /// <summary>Reads a WAV file with plain 16-bit samples.</summary>
    public static SoundClip Read(string name, ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException($"{name} is no WAV file");
        var (channels, rate, bits) = (0, 0, 0);
        for (var at = 12; at + 8 <= file.Length;)
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            var chunk = file.Slice(at + 8, Math.Clamp(length, 0, file.Length - at - 8));
            if (file.Slice(at, 4).SequenceEqual("fmt "u8) && chunk.Length >= 16)
            {
                channels = BinaryPrimitives.ReadInt16LittleEndian(chunk[2..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]);
                bits = BinaryPrimitives.ReadInt16LittleEndian(chunk[14..]);
            }
            else if (file.Slice(at, 4).SequenceEqual("data"u8) && channels is 1 or 2 && rate > 0 && bits == 16)
            {
                var whole = chunk.Length / (2 * channels) * 2 * channels;
                return new(name, MemoryMarshal.Cast<byte, short>(chunk[..whole]).ToArray(), channels, rate);
            }
            if (length < 0) break;
            at += 8 + length + length % 2;
        }
        throw new InvalidDataException($"{name} has no 16-bit samples");
    }

    public override string ToString() => name;
}
