/*
 * Keeps a number for each key, all together as JSON in a single preference. Nothing is cached: a
 * read parses the whole text, and a change writes the whole map back before listeners are told, so
 * they already read the new value.
 */
using System.Text.Json;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>The player has seen something newer than the stored value.</summary>
public sealed class CTACustomUserDataChangedEvent : StaticBaseEvent<CTACustomUserDataChangedEvent, CTACustomUserDataKey, long>;

public sealed partial class CTAComponent
{
    const string SavedCustomUserData = "CTAComponent.SavedCustomUserData";

    sealed record SeenValues(Dictionary<string, long>? LongData);

    /// <summary>0 if the player has never seen it.</summary>
    public long GetCustomUserData(CTACustomUserDataKey key) => ReadSeen().GetValueOrDefault(key.ToString());

    public void SetCustomUserData(CTACustomUserDataKey key, long value)
    {
        var seen = ReadSeen();
        // An equal value is neither saved nor announced. Any other is, even a lower one, or a
        // first 0.
        if (seen.TryGetValue(key.ToString(), out var known) && known == value) return;
        seen[key.ToString()] = value;
        Preferences.SetString(SavedCustomUserData, JsonSerializer.Serialize(new SeenValues(seen)));
        CTACustomUserDataChangedEvent.SendMessage(key, value);
    }

    static Dictionary<string, long> ReadSeen()
    {
        try
        {
            // A missing text or one without LongData counts as an empty map.
            return Preferences.GetString(SavedCustomUserData) is { Length: > 0 } stored
                && JsonSerializer.Deserialize<SeenValues>(stored)?.LongData is { } seen
                ? seen
                : [];
        }
        catch (JsonException mistake)
        {
            Log.Error($"Failed to load {SavedCustomUserData}: {mistake.Message}");
            // Without this, each later read would fail on the same text.
            Preferences.DeleteKey(SavedCustomUserData);
            return [];
        }
    }
}
