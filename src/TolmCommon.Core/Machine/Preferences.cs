/*
 * Keeps settings as a dictionary of texts that is read from a JSON file on first access and
 * written back whole after a change. Getters and setters go through Values(), which loads or
 * reloads the dictionary when needed, and changes end in Keep, which stores them or puts them
 * aside. Numbers are stored as culture-independent texts. The state is static and has no lock.
 */
using System.Globalization;
using System.Text.Json;

namespace TolmCommon.Core;

/// <summary>
/// Small values that are kept between runs. Every change is stored at once, or, if the file can't be read at the moment, as soon as it can.
/// </summary>
public static class Preferences
{
    static Dictionary<string, string> values = [];
    /// <summary>
    /// The path that the values belong to. When UserData.UseFolder changes the folder, it no longer
    /// equals StorePath and the next access loads again.
    /// </summary>
    static string? loadedFrom;
    static bool isUnread;

    /// <summary>What was changed while the file couldn't be read; null for what was deleted.</summary>
    static readonly Dictionary<string, string?> unstored = [];

    static string StorePath => UserData.PathOf("preferences.json");

    public static bool HasKey(string key) => Values().ContainsKey(key);

    public static string GetString(string key, string fallback = "") => Values().GetValueOrDefault(key, fallback);

    /// <summary>
    /// A missing key gives "", which doesn't parse, so it ends in the fallback just as a text that
    /// is no number does.
    /// </summary>
    public static int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public static float GetFloat(string key, float fallback = 0) =>
        float.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public static void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));
    public static void SetFloat(string key, float value) => SetString(key, value.ToString("R", CultureInfo.InvariantCulture));

    public static void SetString(string key, string value)
    {
        // This call also makes sure that the values are loaded before the next line changes them.
        // An equal value costs no write.
        if (Values().TryGetValue(key, out var known) && known == value) return;
        values[key] = value;
        Keep(key, value);
    }

    public static void DeleteKey(string key)
    {
        if (Values().Remove(key)) Keep(key, null);
    }

    /// <summary>As long as the file can't be read, each access tries it again.</summary>
    static Dictionary<string, string> Values()
    {
        var isNew = loadedFrom != StorePath;
        if (!isNew && !isUnread) return values;
        // Changes meant for the file in the former folder mustn't get into the new one.
        if (isNew) unstored.Clear();
        try
        {
            // A missing or damaged file gives null and so an empty dictionary, which may be
            // stored. Only a file that can't be accessed gets to the catch below.
            values = StoredFile.Read(StorePath, text => JsonSerializer.Deserialize<Dictionary<string, string>>(text), Tell) ?? [];
            isUnread = false;
        }
        catch (Exception failure)
        {
            // Later attempts fail silently, or each access would log the same failure.
            if (isNew) Log.Exception(failure, "Reading the preferences");
            (values, isUnread) = ([], true);
        }
        loadedFrom = StorePath;
        // Late changes win over the file: if it holds a=1 and a was set to 3 meanwhile, a is 3
        // afterwards.
        foreach (var (key, value) in unstored)
        {
            if (value is null) values.Remove(key);
            else values[key] = value;
        }
        if (!isUnread && unstored.Count > 0)
        {
            unstored.Clear();
            Store();
        }
        return values;
    }

    static void Keep(string key, string? value)
    {
        // Storing now would overwrite the unread file with only the few values known here.
        if (isUnread) unstored[key] = value;
        else Store();
    }

    static void Tell(string aside) => Machine.Current.Alert(
        "",
        $"The file with your settings is damaged, so they begin anew. Your hold isn't touched by that. The damaged file is now {aside}.");

    static void Store()
    {
        try
        {
            Directory.CreateDirectory(UserData.Folder);
            StoredFile.Write(StorePath, JsonSerializer.Serialize(values));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The values stay in memory, and the next change tries to write all of them again.
            Log.Exception(failure, "Storing the preferences");
        }
    }
}
