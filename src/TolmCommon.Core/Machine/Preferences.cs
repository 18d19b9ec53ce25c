using System.Globalization;
using System.Text.Json;

namespace TolmCommon.Core;

/// <summary>
/// Small values that are kept between runs. Every change is stored at once, unless the file couldn't be read: then it stays as it is.
/// </summary>
public static class Preferences
{
    static Dictionary<string, string> values = [];
    static string? loadedFrom;
    static bool isUnread;

    static string StorePath => UserData.PathOf("preferences.json");

    public static bool HasKey(string key) => Values().ContainsKey(key);

    public static string GetString(string key, string fallback = "") => Values().GetValueOrDefault(key, fallback);

    public static int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public static float GetFloat(string key, float fallback = 0) =>
        float.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public static void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));
    public static void SetFloat(string key, float value) => SetString(key, value.ToString("R", CultureInfo.InvariantCulture));

    public static void SetString(string key, string value)
    {
        if (Values().TryGetValue(key, out var known) && known == value) return;
        values[key] = value;
        Store();
    }

    public static void DeleteKey(string key)
    {
        if (Values().Remove(key)) Store();
    }

    static Dictionary<string, string> Values()
    {
        if (loadedFrom == StorePath) return values;
        (loadedFrom, isUnread) = (StorePath, false);
        try
        {
            return values = StoredFile.Read(StorePath, text => JsonSerializer.Deserialize<Dictionary<string, string>>(text), Tell) ?? [];
        }
        catch (Exception failure)
        {
            Log.Exception(failure, "Reading the preferences");
            isUnread = true;
            return values = [];
        }
    }

    static void Tell(string aside) => Machine.Current.Alert(
        "",
        $"The file with your settings is damaged, so they begin anew. Your hold isn't touched by that. The damaged file is now {aside}.");

    static void Store()
    {
        if (isUnread) return;
        try
        {
            Directory.CreateDirectory(UserData.Folder);
            StoredFile.Write(StorePath, JsonSerializer.Serialize(values));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Exception(failure, "Storing the preferences");
        }
    }
}
