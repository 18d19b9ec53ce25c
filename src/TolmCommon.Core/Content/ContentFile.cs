using System.IO.Compression;
using System.IO.Hashing;
using System.Text;

namespace TolmCommon.Core;

/// <summary>A packed file in a bundle, or without a bundle a file of its own. Any thread may read it.</summary>
public sealed record ContentFile(string? Bundle, string Name)
{
    const long MostBytes = 1 << 28;

    public string Text => Encoding.UTF8.GetString(Read());

    public static IEnumerable<ContentFile> AllIn(string bundle)
    {
        try
        {
            using var zip = ZipFile.OpenRead(bundle);
            return [.. zip.Entries.Select(entry => new ContentFile(bundle, entry.FullName))];
        }
        catch (InvalidDataException damage)
        {
            DamagedContent.Report(bundle, damage);
            return [];
        }
    }

    public byte[] Read()
    {
        if (Bundle is null) return File.ReadAllBytes(PackedContent.PathOf(Name));
        try
        {
            using var zip = ZipFile.OpenRead(Bundle);
            var entry = zip.GetEntry(Name) ?? throw new FileNotFoundException($"{Bundle} no longer holds {Name}");
            if (entry.Length > MostBytes) throw new InvalidDataException($"{Name} is too large");
            var bytes = new byte[entry.Length];
            using (var packed = entry.Open()) packed.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
            return Crc32.HashToUInt32(bytes) == entry.Crc32 ? bytes : throw new InvalidDataException($"{Name} is damaged");
        }
        catch (InvalidDataException damage)
        {
            DamagedContent.Report(Bundle, damage);
            throw;
        }
    }
}
