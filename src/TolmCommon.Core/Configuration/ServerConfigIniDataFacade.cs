/*
 * Answers reads from the "data" object of a parsed JSON text, whose title and version stand beside
 * it. OnLoadSet asks ConfigIniDataFacade whether to accept the text, so that one has to be loaded
 * first.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using TolmCommon.Core.RulesDataSets;

namespace TolmCommon.Core;

/// <summary>
/// Settings that a server may send at the start, such as the bulletin. They are switched off in this build, so every setting has its
/// default.
/// </summary>
public sealed class ServerConfigIniDataFacade : Singleton<ServerConfigIniDataFacade>, IRulesData
{
    public const string BulletinBoardMessage = "bulletinBoardMessage";

    JsonObject jsonData = [];

    public string Title => jsonData["title"]?.GetValue<string>() ?? "";
    public string Version => jsonData["version"]?.GetValue<string>() ?? "";
    public int Count => Settings?.Count ?? 0;
    public bool Sim => false;

    JsonObject? Settings => jsonData["data"] as JsonObject;

    public void OnLoadSet(string text)
    {
        if (!ConfigIniDataFacade.Instance.GetBoolValue("UseServerConfigIni")) return;
        try
        {
            // Assigned only after parsing succeeds, so a bad text leaves the former settings in
            // place. The text "null" parses to a null node, hence the NullReferenceException
            // below.
            jsonData = JsonNode.Parse(text)!.AsObject();
        }
        catch (Exception mistake) when (mistake is JsonException or InvalidOperationException or NullReferenceException)
        {
            Log.Error($"ServerConfigIniDataFacade: Failed Parse:{mistake.Message}");
        }
    }

    public string GetStringValue(string key) => Value(key, "");
    [Offered] public int GetIntValue(string key) => Value(key, -1);
    [Offered] public bool GetBoolValue(string key) => Value(key, false);

    T Value<T>(string key, T fallback)
    {
        // Without a "data" object the fallback is returned silently; an error is logged only if
        // the object exists but lacks the key or holds null there.
        if (Settings is not { } settings) return fallback;
        if (settings[key] is { } value) return value.GetValue<T>();
        Log.Error($"no match for: {key}");
        return fallback;
    }
}
