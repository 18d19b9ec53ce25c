using System.Numerics;
using ZarnClient.Kingdoms;
using ZarnCore;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Map;

/// <summary>Where hexes lie on the ground, for the makers of the land: x leads east, y north.</summary>
static class Hexes
{
    public const float Row = KingdomMapHelper.HexHeight, Column = KingdomMapHelper.ColumnWidth;

    public static readonly Vector2[] Corners = [.. KingdomMapHelper.HexPoint.Select(Flat)];

    public static Int2 At(Vector2 place) => KingdomMapHelper.GetHexPosFromWorldPos(new(place.X, 0, place.Y));

    static Vector2 Flat(Vector3 place) => new(place.X, place.Z);

    extension(Int2 hex)
    {
        public Vector2 Middle => Flat(KingdomMapHelper.GetHexWorldPos(hex));

        public Int2 Next(int side) => hex + HexGrid.Offset(hex.x, side);

        /// <summary>A number from 0 to 1 that always belongs to this hex.</summary>
        public float Dice(int salt = 0)
        {
            var hash = (uint)(hex.x * 374761393 + hex.y * 668265263 + salt * 974711 + 77);
            hash = (hash ^ hash >> 13) * 1274126177;
            return ((hash ^ hash >> 16) & 0xffff) / 65536f;
        }
    }
}
