using TolmCommon;
using TolmCommon.Core;

namespace ZarnCore;

/// <summary>The components of a fortress. Destroying and making them again leaves an empty one.</summary>
public sealed class PlayerFortressStateContainer : ComponentsContainer, IGameComponent
{
    static readonly string[] Parts =
    [
        "ZarnCore.AStarManager",
        "ZarnCore.RoomPlacementRegister",
        "ZarnCore.HatchPlacementRegister",
        "ZarnCore.SpellPlacementRegister",
        "ZarnCore.PortalPlacementRegister",
        "ZarnClient.RoomsRenderer",
        "ZarnClient.HatchesRenderer",
        "ZarnClient.SpellsRenderer",
        "ZarnClient.PortalsRenderer",
        "ZarnClient.PortalsColliders",
        "ZarnCore.FortressMap.Grid",
        "ZarnClient.FortressMapRenderer",
        "ZarnClient.FortressSkinningComponent",
        "ZarnClient.PortalSelectorComponent",
    ];

    public PlayerFortressStateContainer() => Populate(
    [
        .. from part in Parts
           where IsShown || part.StartsWith("ZarnCore.", StringComparison.Ordinal)
           select new StateContainerType(part),
    ]);

    public static PlayerFortressStateContainer? Instance { get => own.Value; private set => own.Value = value; }
    static readonly PerWorld<PlayerFortressStateContainer?> own = new();

    /// <summary>Battles without a screen are several times as fast without everything that draws the fortress.</summary>
    public static bool IsShown { get => isShownHere.Value; set => isShownHere.Value = value; }
    static readonly PerWorld<bool> isShownHere = new(true);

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
