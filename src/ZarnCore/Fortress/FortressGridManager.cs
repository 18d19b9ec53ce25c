using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>Loads the descriptions of grids by name, and keeps them.</summary>
public sealed class FortressGridManager : IGameComponent
{
    readonly Dictionary<string, byte[]> fortressGrids = [];

    public static FortressGridManager Instance { get; private set; } = null!;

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
        if (!IsFortressGridLoaded(name) && BundleAssetRegister.Instance?[name] is TextAsset asset) AddFortressGrid(name, asset.Bytes);
    }
}
