using TolmCommon.Core.Records;
using ZarnCore.FlatBuffersAutoGen;

namespace Workbench.Packing;

static class MapPacker
{
    [Packer("map", Reads = ["src/Content/Map"])]
    public static void Pack(PackingRun run) => run.Write("PropData.bytes", Read(run.Sources.Single()).Map);

    /// <summary>
    /// The file begins with the signs of the map, each with its kind of land and the thing on it. The rows follow from north to south.
    /// </summary>
    public static (byte[] Map, int Width) Read(string drawing)
    {
        var lines = File.ReadLines(drawing).Where(line => line is not ['#', ..]).ToArray();
        var end = Array.IndexOf(lines, "");
        var signs = lines[..end].Select(line => line.Split(' '))
            .ToDictionary(words => words[0][0], words => (land: byte.Parse(words[1]), thing: byte.Parse(words[2])));
        var rows = lines[(end + 1)..];
        if (rows.FirstOrDefault(row => row.Length != rows[0].Length) is { } odd)
            throw new ContentException($"a row of the map has {odd.Length} hexes, the first {rows[0].Length}");

        var packed = FlatRecord.Write(new MapBinaryData
        {
            HexConversion = Codes(signs.Values.Select(sign => sign.land)),
            PropConversion = Codes(signs.Values.Select(sign => sign.thing)),
            MapDataValue = [.. from row in rows.Reverse() from hex in row select (byte)(signs[hex].land | signs[hex].thing << 4)],
        })!;
        return (packed, rows[0].Length);
    }

    /// <summary>The table of codes maps every value to itself, because all values are small.</summary>
    static HexDataConversion[] Codes(IEnumerable<byte> values) =>
        [.. values.Distinct().Order().Select(value => new HexDataConversion { NewValue = value, OriginalValue = value })];
}
