/*
 * Pack turns the drawn map into four files: the land sheet, the ground model, the things and the
 * ways. One map, one set of roads and one set of fields serve all makers, so that ground, crags,
 * sheet and things agree about where shore and rock are. The Read methods fetch the same files by
 * the same names, and each must match the format that Pack writes.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Graphics;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using ZarnCore.FlatBuffersAutoGen;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Map;

/// <summary>Makes all of the kingdom's land from the drawn map, and reads it when the game shows it.</summary>
public static class LandPacking
{
    const string Folder = "terrain", GroundFile = "ground.model", ThingsFile = "things.bin", WaysFile = "ways.bin";

    /// <summary>The files of the packed land by name, made from the packed map and its width in hexes.</summary>
    public static IEnumerable<(string Name, byte[] Content)> Pack(byte[] packedMap, int width)
    {
        var map = new DrawnMap(FlatRecord.Read<MapBinaryData>(packedMap)!, width);
        var roads = new Roads(map);
        var fields = new LandFields(map);
        var (ground, crags) = (new Ground(map, fields), new Crags(map, fields));
        // Only whole pieces are counted, so width and height should be multiples of Ground.Piece:
        // 24 hexes give 2 pieces.
        Int2[] pieces =
        [
            .. from x in Enumerable.Range(0, map.Width / Ground.Piece)
               from y in Enumerable.Range(0, map.Height / Ground.Piece)
               select new Int2(x, y),
        ];
        var water = Ground.Water();
        // Runs only when the ground file is written. AsOrdered keeps the parts in the order of the
        // pieces in spite of the parallel work, and OfType drops the nulls of pieces without
        // ground or crags.
        var parts = pieces.AsParallel().AsOrdered()
            .SelectMany(piece => new[] { ground.Build(piece), crags.Build(piece) })
            .OfType<ModelPart>();
        yield return (LandSheet.File, LandSheet.Paint(map, fields, roads));
        // The sea looks the same from far away, so both its meshes are one. KingdomScene picks
        // materials by the first word of a part's name.
        yield return (GroundFile, Written(to => new Model([new("sea", water, water), .. parts]).Write(to.BaseStream)));
        yield return (ThingsFile, Written(to => Countryside.Write(to, [.. new Countryside(map, fields, roads).Things()])));
        // Bare pairs of floats without a count or breaks between lines; ReadWays casts every 8
        // bytes back to a point.
        yield return (WaysFile, Written(to =>
        {
            foreach (var place in roads.Lines.SelectMany(line => line))
            {
                to.Write(place.X);
                to.Write(place.Y);
            }
        }));
    }

    internal static Model ReadGround() => Model.Read(() => Read(GroundFile));

    internal static WildThing[] ReadThings()
    {
        using var file = new BinaryReader(new MemoryStream(Read(ThingsFile)));
        return Countryside.Read(file);
    }

    /// <summary>Points on all ways, close together.</summary>
    internal static Vector2[] ReadWays()
    {
        var numbers = Read(WaysFile);
        return [.. MemoryMarshal.Cast<byte, Vector2>(numbers)];
    }

    internal static byte[] Read(string file) => PackedContent.Read($"{Folder}/{file}");

    static byte[] Written(Action<BinaryWriter> write)
    {
        using var stream = new MemoryStream();
        using var to = new BinaryWriter(stream);
        write(to);
        // Whatever the writer still holds must reach the stream before it is copied.
        to.Flush();
        return stream.ToArray();
    }
}
