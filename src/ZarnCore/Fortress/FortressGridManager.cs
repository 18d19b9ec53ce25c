/*
 * Keeps the raw bytes of grid descriptions by name. A LoadFortressGrid message fills the store and
 * GetFortressGrid only reads from it, so the message has to be sent first, as Grid.Describe does.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>Loads the descriptions of grids by name, and keeps them.</summary>
public sealed class FortressGridManager : IGameComponent
{
    readonly Dictionary<string, byte[]> fortressGrids = [];

    public static FortressGridManager Instance { get => own.Value; private set => own.Value = value; }
    static readonly PerWorld<FortressGridManager> own = new();

    public void Create()
    {
        LoadFortressGrid.AddListener(this, OnLoadFortressGrid);
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null!;
        fortressGrids.Clear();
    }

    public bool IsFortressGridLoaded(string name) => fortressGrids.ContainsKey(name);

    public void AddFortressGrid(string name, byte[] description) => fortressGrids[name] = description;

    public byte[]? GetFortressGrid(string name)
    {
        if (fortressGrids.TryGetValue(name, out var description)) return description;
        Log.Error($"No data for fortress grid '{name}'");
        return null;
    }

    void OnLoadFortressGrid(string name)
    {
        // A name that is already stored is not looked up again, so a description given to
        // AddFortressGrid beforehand wins.
        if (IsFortressGridLoaded(name)) return;
        // A bundle's grid wins over a packed one of the same name. If neither exists nothing is
        // stored, and GetFortressGrid logs the error.
        if (BundleAssetRegister.Instance is { } assets && assets.ContainsKey(name)) AddFortressGrid(name, ((TextAsset)assets[name]!).Bytes);
        else if (PackedContent.Find(name) is { } packed) AddFortressGrid(name, packed.Read());
    }
}
