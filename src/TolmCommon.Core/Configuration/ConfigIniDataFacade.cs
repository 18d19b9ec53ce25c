/*
 * Serves settings by key from one table that OnLoadSet builds out of fixed entries, the embedded
 * deployment.json and, last, the address in ContentAddress. The typed getters all read through
 * Value, which calls an entry that is a Provider with the reader's argument and returns other
 * entries as they are. Until OnLoadSet has run the table is empty, so each read logs an error and
 * returns its fallback.
 */
using System.Text.Json;
using TolmCommon.Core.RulesDataSets;

namespace TolmCommon.Core;

/// <summary>
/// Settings that are needed before any content is loaded. Addresses and service keys depend on the deployment and are in deployment.json.
/// </summary>
public sealed class ConfigIniDataFacade : Singleton<ConfigIniDataFacade>, IRulesData
{
    /// <summary>A few values depend on the reader's argument.</summary>
    delegate object Provider(object? argument);

    Dictionary<string, object> configData = [];

    public string Title => "_ConfigIniDataFacade";
    public string Version => "0.1.0";
    public int Count => configData.Count;
    public bool Sim => false;

    /// <summary>The text is ignored, since the table is part of the code.</summary>
    public void OnLoadSet(string text)
    {
        using var deployment = typeof(ConfigIniDataFacade).Assembly.GetManifestResourceStream("deployment.json")!;
        // Providers run at each read. For appBundlePackAssetBundle, null or a one-element array
        // gives true, while ["a", "zh-cn"] gives false.
        configData = new()
        {
            ["appBundlePackAssetBundle"] = (Provider)(names => !(names is string[] { Length: > 1 } all && all[1].Contains("zh-cn"))),
            ["vozoriziKey"] = "",
            ["vozoriziAppId"] = 0,
            ["saveServer"] = "",
            ["GameSparksAuthSecret"] = (Provider)(_ =>
            {
                Log.Message("GameSparksAuthSecret not supported for this stream");
                return "";
            }),
            ["DeltaDNADevKey"] = "",
            ["DeltaDNAUseLiveKey"] = true,
            ["UseServerConfigIni"] = false,
        };
        // Add throws on a key that the table above already has, so deployment.json can only bring
        // new ones.
        foreach (var (key, value) in JsonSerializer.Deserialize<Dictionary<string, string>>(deployment)!) configData.Add(key, value);
        if (ContentAddress.Chosen is not { } content) return;
        // The indexer replaces an address that deployment.json may have set.
        configData["assetBundleServerSourceURL"] = content;
        configData["assetBundleServerManifestURL"] = content + "/manifest";
        if (ContentAddress.IsForAll) configData["appBundlePackAssetBundle"] = false;
    }

    public string GetStringValue(string key, object? argument = null) => Value(key, "", argument);
    [Offered] public int GetIntValue(string key, object? argument = null) => Value(key, -1, argument);
    public bool GetBoolValue(string key, object? argument = null) => Value(key, false, argument);

    T Value<T>(string key, T fallback, object? argument)
    {
        // The cast unboxes, so the stored type must match the getter exactly: GetIntValue on a
        // bool entry throws.
        if (configData.TryGetValue(key, out var value)) return (T)(value is Provider provider ? provider(argument) : value);
        Log.Error($"no match for: {key}");
        return fallback;
    }
}
