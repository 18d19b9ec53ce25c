using Engine;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>Shows something of the kingdom map, as far as the camera sees it and a little around.</summary>
public abstract class MapBaseView : Component
{
    /// <summary>How many hexes around the picture belong to the view.</summary>
    public int HexBufferSize { get; init; }

    public Int2 TopLeft { get; private set; }
    public Int2 BottomRight { get; private set; }

    protected static MapDataHandler? Map => KingdomMapHelper.MapDataHandler;

    public bool GridPosInView(Int2 hex) => hex.x >= TopLeft.x && hex.x <= BottomRight.x && hex.y >= TopLeft.y && hex.y <= BottomRight.y;

    /// <summary>True when the view has moved.</summary>
    protected bool UpdateGridSize()
    {
        if (Map is not { } map) return false;
        var margin = new Int2(HexBufferSize, HexBufferSize);
        var (first, last) = (map.TopLeft - margin, map.BottomRight + margin);
        if (first == TopLeft && last == BottomRight) return false;
        (TopLeft, BottomRight) = (first, last);
        return true;
    }
}
