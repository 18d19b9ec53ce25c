/*
 * Sets up the events, components and packed assets that a fortress needs, together with a local
 * player of the given level. Build then loads a layout for that player, so it needs a living
 * HoldSite although it is static. The state is global, and Dispose takes it down again.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Holds;

/// <summary>A fortress with the packed rules but without a running game.</summary>
sealed class HoldSite : IDisposable
{
    static readonly Type[] Components =
        [typeof(BundleAssetRegister), typeof(LocalPlayer), typeof(FortressGridManager), typeof(PlayerFortressStateContainer)];

    /// <summary>
    /// Read before the constructor starts the events, so Dispose stops them only if this site
    /// started them.
    /// </summary>
    readonly bool startedEvents = !EventManager.Instance.IsActive;

    public HoldSite(int ownerLevel)
    {
        if (startedEvents) EventManager.Instance.Init();
        EventManager.Instance.AddListener<SceneLoaderEvent>(ShowNoScene);
        FortressViews.Register();
        foreach (var component in Components) GameComponentFactory.Instance.CreateComponent(component);
        PackedAssets.Load();
        LocalPlayer.Instance!.Profile = new() { PlayerName = "Nobody", Level = ownerLevel };
    }

    /// <summary>Replaces the fortress by this layout. Returns the reason if it is refused.</summary>
    public static string? Build(byte[] layout)
    {
        string? reason = null;
        var owner = LocalPlayer.LocalProfile;
        // Announcements are run on the spot, and a refusal is kept as the result. Null means that
        // none came.
        FortressJSONSerialization.Deserialize(layout, true, owner, 0, announce => announce(), refusal => reason = refusal);
        return reason;
    }

    public void Dispose()
    {
        // Taken down in the reverse order of creation.
        foreach (var component in Components.Reverse()) GameComponentFactory.Instance.DestroyComponent(component);
        EventManager.Instance.RemoveListener<SceneLoaderEvent>(ShowNoScene);
        if (startedEvents) EventManager.Instance.Deinit();
    }

    /// <summary>
    /// Reports each scene request as completed without loading anything, so that whoever waits for
    /// it goes on.
    /// </summary>
    static void ShowNoScene(SceneLoaderEvent request) => request.OnComplete?.Invoke();
}
