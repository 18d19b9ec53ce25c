using System.Text.Json;
using TolmCommon.Core;

namespace ZarnCore.FortressMap;

public sealed record HoldOwner(string Name, int Level, string Avatar);

/// <summary>The fortresses that come with the game, by name, with their owners.</summary>
public static class StoredHolds
{
    static readonly Lazy<Dictionary<string, HoldOwner>> Known = new(() =>
        JsonSerializer.Deserialize<Dictionary<string, HoldOwner>>(
            PackedContent.ReadText("holds/owners.json"), JsonSerializerOptions.Web)!);

    public static IReadOnlyDictionary<string, HoldOwner> Owners => Known.Value;

    public static byte[] Layout(string name) => PackedContent.Read($"holds/{name}.json");

    /// <summary>For a fortress that isn't among them, the first level of its owner is used.</summary>
    public static int LevelOf(string name) => Owners.TryGetValue(name, out var owner) ? owner.Level : 1;
}
