/*
 * Holds the portals in the order of the grid's portal list, together with the one that is
 * selected. An index is just a place in that list, so it holds only until the portals are created
 * again. The selection changes only in SetNewPortal, which stores the portal before it tells the
 * listeners.
 */
using TolmCommon.Core;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>The portals of the fortress. Battles refer to them by their index.</summary>
public sealed class PortalPlacementRegister : PlacementRegister<PortalPlacementRegister, IPortal, PortalInstantiationEvent>
{
    IPortal? selectedPortal;

    public IPortal? SelectedPortal
    {
        get => selectedPortal;
        set => SetNewPortal(value);
    }

    /// <summary>-1 if none is selected. An invalid index selects none.</summary>
    public int SelectedPortalIndex
    {
        get => PortalIndex(selectedPortal);
        set => SetNewPortal(PortalByIndex(value));
    }

    public bool SelectedPortalHasPathToThrone => PortalHasValidPathToObjective(selectedPortal);

    /// <summary>
    /// If the fortress has underground rooms, any portal will do. Otherwise the portal's own cell
    /// must not be underground.
    /// </summary>
    public static bool PortalHasValidPathToObjective(IPortal? portal) =>
        portal is not null
        && (Grid.Instance.HasUndergroundRooms || !Grid.Instance.Cell(portal.GridPos).HasProperty(GridCell.PropertiesMasks.Underground));

    public override void Destroy()
    {
        if (!AppState.Instance.OnQuitting && !AppResetStateController.IsDeinit) SetNewPortal(null);
        base.Destroy();
    }

    public void ClearPortals() => RemoveAll();

    public void CreatePortalsFromGrid()
    {
        // Deselecting comes first, so that the selection never refers to a portal that has been
        // ended.
        SetNewPortal(null);
        ClearPortals();
        foreach (var data in Grid.Instance.Portals) Portal.CreatePortal(data);
    }

    /// <summary>
    /// Takes the first enabled portal, or selects none if all are disabled.
    /// </summary>
    public void AssignDefaultPortal() => SetNewPortal(register.Find(portal => portal.Enabled));

    public void SetNewPortal(IPortal? portal)
    {
        selectedPortal = portal;
        PortalSelectedEvent.SendMessage(portal);
    }

    /// <summary>
    /// As a uint, -1 becomes 4294967295, so one comparison rejects both negative and too large
    /// indexes.
    /// </summary>
    public IPortal? PortalByIndex(int portalIndex) => (uint)portalIndex < (uint)register.Count ? register[portalIndex] : null;

    public int PortalIndex(IPortal? portal) => portal is null ? -1 : register.IndexOf(portal);

    private protected override void End(IPortal portal) => portal.Deinit();
}
