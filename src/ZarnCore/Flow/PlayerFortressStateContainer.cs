using TolmCommon;
using TolmCommon.Core;

namespace ZarnCore;

/// <summary>The components of a fortress. Destroying and making them again leaves an empty one.</summary>
public sealed class PlayerFortressStateContainer : ComponentsContainer, IGameComponent
{
    public PlayerFortressStateContainer() => Populate(
    [
        new("ZarnCore.AStarManager"),
        new("ZarnCore.RoomPlacementRegister"),
        new("ZarnCore.HatchPlacementRegister"),
        new("ZarnCore.SpellPlacementRegister"),
        new("ZarnCore.PortalPlacementRegister"),
        new("ZarnClient.RoomsRenderer"),
        new("ZarnClient.HatchesRenderer"),
        new("ZarnClient.SpellsRenderer"),
        new("ZarnClient.PortalsRenderer"),
        new("ZarnClient.PortalsColliders"),
        new("ZarnCore.FortressMap.Grid"),
        new("ZarnClient.FortressMapRenderer"),
        new("ZarnClient.FortressSkinningComponent"),
        new("ZarnClient.PortalSelectorComponent"),
    ]);

    public static PlayerFortressStateContainer? Instance { get; private set; }

    /// <summary>The player's rooms stand here, not an opponent's, and not none.</summary>
    public bool IsPlayersOwn { get; set; }

    public void Create()
    {
        CreateTypes();
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null;
        DestroyTypes();
    }
}
