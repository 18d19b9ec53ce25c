using System.Text;

namespace TolmCommon.Core;

/// <summary>A packed file in a bundle, or without a bundle a file of its own. Any thread may read it.</summary>
public sealed record ContentFile(string? Bundle, string Name, ZipPlace Place = default)
{
    public string Text => Encoding.UTF8.GetString(Read());

    public static IEnumerable<ContentFile> AllIn(string bundle)
    {
        try
        {
            return [.. ZipPlace.AllIn(bundle).Select(file => new ContentFile(bundle, file.Name, file.Place))];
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
            return Place.Read(Bundle);
        }
        catch (InvalidDataException damage)
        {
            DamagedContent.Report(Bundle, damage);
            throw;
        }
    }
}
