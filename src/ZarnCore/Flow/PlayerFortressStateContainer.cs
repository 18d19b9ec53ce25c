using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>The components of a fortress. Destroying and making them again leaves an empty one.</summary>
public sealed class PlayerFortressStateContainer : ComponentsContainer, IGameComponent
{
    static readonly Type[] Parts =
    [
        typeof(AStarManager), typeof(RoomPlacementRegister), typeof(HatchPlacementRegister), typeof(SpellPlacementRegister),
        typeof(PortalPlacementRegister), typeof(Grid),
    ];

    public static PlayerFortressStateContainer? Instance { get => own.Value; private set => own.Value = value; }
    static readonly PerWorld<PlayerFortressStateContainer?> own = new();

    /// <summary>What draws it. Where nobody looks there is none, which makes battles several times as fast.</summary>
    public static Type[] Views { get => viewsHere.Value; set => viewsHere.Value = value; }
    static readonly PerWorld<Type[]> viewsHere = new([]);

    /// <summary>The player's rooms stand here, not an opponent's, and not none.</summary>
    public bool IsPlayersOwn { get; set; }

    public void Create()
    {
        CreateTypes([.. Parts, .. Views]);
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null;
        DestroyTypes();
    }
}
