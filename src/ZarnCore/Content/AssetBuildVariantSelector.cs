using System.Text.Json;

namespace TolmCommon.Client;

/// <summary>A form in which all bundles are made, such as with small pictures for small machines.</summary>
/// <param name="BuildTarget">The only system that it is for: win64, osx or linux64.</param>
public sealed record AssetBuildVariant(string Definition, string? CompressionType = null, string? BuildTarget = null)
{
    public bool IsForThisSystem => BuildTarget switch
    {
        null => true,
        "win64" => OperatingSystem.IsWindows(),
        "osx" => OperatingSystem.IsMacOS(),
        "linux64" => OperatingSystem.IsLinux(),
        _ => false,
    };
}

/// <summary>Chooses the form of the content. Whoever offers several names them in variants.json before he builds.</summary>
public static class AssetBuildVariantSelector
{
    const string HD = "HD", ETC2 = "ETC2";

    public static KeyValuePair<string, AssetBuildVariant> Selected { get; } = Choose(ReadAll());

    /// <summary>The first one in high definition, otherwise the first.</summary>
    public static KeyValuePair<string, AssetBuildVariant> Choose(IEnumerable<KeyValuePair<string, AssetBuildVariant>> variants)
    {
        var fitting = variants.Where(variant => variant.Value.IsForThisSystem).ToList();
        return fitting.Find(variant => variant.Value is { Definition: HD, CompressionType: null or ETC2 }) is { Key: not null } best
            ? best
            : fitting[0];
    }

    static OrderedDictionary<string, AssetBuildVariant> ReadAll()
    {
        using var file = typeof(AssetBuildVariantSelector).Assembly.GetManifestResourceStream("variants.json")!;
        return JsonSerializer.Deserialize<OrderedDictionary<string, AssetBuildVariant>>(file, JsonSerializerOptions.Web)!;
    }
}
