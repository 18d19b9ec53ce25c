using XnaGeometry;

namespace ZarnCore.FortressMap;

/// <summary>An entry of the grid's portal list.</summary>
public sealed class PortalData
{
    public Int2 Position { get; set; }
    public bool Enabled { get; set; }
}

/// <summary>A cell at the edge of the fortress where a raid party enters.</summary>
public interface IPortal
{
    Int2 GridPos { get; }
    bool Enabled { get; }
    void Deinit();
}

public sealed class Portal : IPortal
{
    readonly PortalData data;

    Portal(PortalData data) => this.data = data;

    public Int2 GridPos => data.Position;
    public bool Enabled => data.Enabled;

    public static IPortal CreatePortal(PortalData portalData)
    {
        var portal = new Portal(portalData);
        PortalInstantiationEvent.Send(portal, InstantiationEvent.Type.Create);
        return portal;
    }

    public void Deinit() => PortalInstantiationEvent.Send(this, InstantiationEvent.Type.Destroy);
}
