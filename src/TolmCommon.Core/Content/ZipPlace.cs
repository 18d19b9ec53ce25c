/*
 * Reads single files out of a zip file by their position. AllIn finds the end record, follows it
 * to the list of files and returns a ZipPlace for each entry. Read then goes straight to the
 * file's own header, unpacks the content and compares its checksum. Both open the zip anew, so
 * Read needs the path of the zip from which the place came, with its content unchanged. Data that
 * fails a check ends in an InvalidDataException.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.IO.Hashing;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace TolmCommon.Core;

/// <summary>
/// Where a file lies in a zip file, and how large it is there. With it a single file is read at once, while the library looks through the
/// list of all of them each time.
/// </summary>
public readonly record struct ZipPlace(long Offset, int PackedSize, int Size, uint Crc, bool IsDeflated)
{
    const uint EndOfList = 0x06054B50, InList = 0x02014B50, BeforeFile = 0x04034B50;
    const int SizeOfEnd = 22, SizeInList = 46, SizeBeforeFile = 30, LongestRemark = 65535, MostBytes = 1 << 28;

    public static List<(string Name, ZipPlace Place)> AllIn(string path)
    {
        using var zip = File.OpenHandle(path);
        var length = RandomAccess.GetLength(zip);
        var end = Read(zip, Math.Max(0, length - SizeOfEnd - LongestRemark), (int)Math.Min(length, SizeOfEnd + LongestRemark));
        // The search runs backwards from the last position where the record fits, because a remark
        // may follow it. In a zip of 100 bytes without a remark it matches at once at 78. With
        // fewer than 22 bytes this is negative, and the check below throws.
        var at = end.Length - SizeOfEnd;
        while (at >= 0 && UInt(end, at) != EndOfList) at--;
        if (at < 0) throw new InvalidDataException("it has no end");
        var list = Read(zip, UInt(end, at + 16), (int)UInt(end, at + 12));
        List<(string, ZipPlace)> found = [];
        for (var next = 0; found.Count < UShort(end, at + 10);)
        {
            // With fewer than 46 bytes left the entry stays empty, so the next line throws instead
            // of reading past the list.
            var entry = next + SizeInList <= list.Length ? list.AsSpan(next) : default;
            if (entry.IsEmpty || UInt(entry, 0) != InList) throw new InvalidDataException("its list is damaged");
            var (name, others) = (UShort(entry, 28), UShort(entry, 30) + UShort(entry, 32));
            next += SizeInList + name + others;
            if (next > list.Length) throw new InvalidDataException("its list is damaged");
            found.Add((
                Encoding.UTF8.GetString(entry.Slice(SizeInList, name)),
                new(UInt(entry, 42), (int)UInt(entry, 20), (int)UInt(entry, 24), UInt(entry, 16), UShort(entry, 10) != 0)));
        }
        return found;
    }

    public byte[] Read(string path)
    {
        if (PackedSize < 0 || Size is < 0 or > MostBytes) throw new InvalidDataException("a file is too large");
        using var zip = File.OpenHandle(path);
        var before = Read(zip, Offset, SizeBeforeFile);
        if (UInt(before, 0) != BeforeFile) throw new InvalidDataException("a file is missing");
        // The lengths come from this header, because its extra field may be longer or shorter than
        // the one in the list. With a name of 20 bytes and an extra field of 4, the content starts
        // 54 bytes after Offset.
        var content = Read(zip, Offset + SizeBeforeFile + UShort(before, 26) + UShort(before, 28), PackedSize);
        if (IsDeflated)
        {
            using var packed = new DeflateStream(new MemoryStream(content), CompressionMode.Decompress);
            content = new byte[Size];
            packed.ReadAtLeast(content, Size, throwOnEndOfStream: false);
        }
        return Crc32.HashToUInt32(content) == Crc ? content : throw new InvalidDataException("a file is damaged");
    }

    static byte[] Read(SafeFileHandle zip, long from, int count)
    {
        // A size of 2 GiB or more has become negative in the cast to int, and is refused here.
        if (count < 0 || from + count > RandomAccess.GetLength(zip)) throw new InvalidDataException("it is cut off");
        var bytes = new byte[count];
        for (var (read, more) = (0, 1); read < count && more > 0; read += more)
            more = RandomAccess.Read(zip, bytes.AsSpan(read), from + read);
        return bytes;
    }

    static uint UInt(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadUInt32LittleEndian(bytes[at..]);
    static int UShort(ReadOnlySpan<byte> bytes, int at) => BinaryPrimitives.ReadUInt16LittleEndian(bytes[at..]);
}
