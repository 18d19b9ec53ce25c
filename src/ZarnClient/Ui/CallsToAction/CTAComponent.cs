using System.Globalization;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>
/// Stores a few flags for everything that should get the player's attention. What the player has seen is saved. Flags that can be
/// calculated again last only until the game ends.
/// </summary>
public sealed partial class CTAComponent : ComponentsContainer, IGameComponent
{
    const string SavedData = "CTAComponent.SavedData";

    readonly Dictionary<CTAKey, int> kept = [], ofThisSession = [];

    public static CTAComponent? Instance { get; private set; }

    public void Create()
    {
        Instance = this;
        Load();
        CreateTypes(
            typeof(CTAHelperBattle), typeof(CTAHelperBuildMode), typeof(CTAHelperCards), typeof(CTAHelperMissions),
            typeof(CTAHelperPlayerProfile), typeof(CTAHelperKingdoms), typeof(CTAHelperGuild), typeof(CTAHelperSeasons));
    }

    public void Destroy()
    {
        DestroyTypes();
        Instance = null;
    }

    public int Get(CTAKey key) => kept.GetValueOrDefault(key) | ofThisSession.GetValueOrDefault(key);
    public bool Check(CTAKey key, int flags) => (Get(key) & flags) == flags;
    public bool CheckAny(CTAKey key, int flags) => (Get(key) & flags) != 0;

    /// <summary>Counts the things of the category that have the flag.</summary>
    public int CountCategory(CTACategory category, int flag) =>
        kept.Keys.Union(ofThisSession.Keys).Count(key => key.Category == category && CheckAny(key, flag));

    /// <returns>Whether any of the flags wasn't set before.</returns>
    public bool Set(CTAKey key, int flags, bool sessionOnly)
    {
        var map = sessionOnly ? ofThisSession : kept;
        var before = map.GetValueOrDefault(key);
        if ((flags & ~before) == 0) return false;
        map[key] = before | flags;
        CTAKeyFlagsChangedEvent.SendMessage(key);
        if (!sessionOnly) Save();
        return true;
    }

    /// <returns>Whether any of the flags was set before.</returns>
    public bool Clear(CTAKey key, int flags)
    {
        if (!CheckAny(key, flags)) return false;
        var stored = kept.GetValueOrDefault(key);
        if ((stored & flags) != 0) kept[key] = stored & ~flags;
        ofThisSession[key] = ofThisSession.GetValueOrDefault(key) & ~flags;
        CTAKeyFlagsChangedEvent.SendMessage(key);
        if ((stored & flags) != 0) Save();
        return true;
    }

    public bool ClearAll(CTAKey key) => Clear(key, -1);
    public bool Toggle(CTAKey key, int flags, bool on, bool sessionOnly) => on ? Set(key, flags, sessionOnly) : Clear(key, flags);

    /// <summary>Writes three numbers for each thing, each followed by a comma.</summary>
    void Save() =>
        Preferences.SetString(
            SavedData,
            string.Concat(kept.Select(entry =>
                string.Create(CultureInfo.InvariantCulture, $"{(int)entry.Key.Category},{entry.Key.Identifier},{entry.Value},"))));

    void Load()
    {
        foreach (var entry in Preferences.GetString(SavedData).Split(',', StringSplitOptions.RemoveEmptyEntries).Chunk(3))
            if (entry.Length == 3
                && Number(entry[0]) is { } category
                && Number(entry[1]) is { } identifier
                && Number(entry[2]) is { } flags)
            {
                kept[new((CTACategory)category, identifier)] = flags;
            }

        static int? Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}
