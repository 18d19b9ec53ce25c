/*
 * Picks at most one model for each hex from the drawn map, the distance to the shore, smooth waves
 * and the hex's own dice, then adds lanterns and bridges from the roads. On asks the land first,
 * then the drawn thing, and only then lets OnFreeLand or OnWater fill what is left. No choice
 * depends on a running random state, so the same map gives the same things. Write packs the list
 * and Read restores it, so the two must keep the same order and types of values.
 */
using System.Numerics;
using ZarnCore;
using Int2 = XnaGeometry.Int2;

namespace Content.World.Map;

/// <summary>Something that grows or stands on the land by itself.</summary>
sealed class WildThing(Int2 hex, string model, Vector2 at, float turn = 0, float length = 1)
{
    public const string Lantern = "map-lantern", Bridge = "map-bridge";

    public Int2 Hex => hex;

    /// <summary>Variants have their number behind a tilde.</summary>
    public string Model => model;

    public Vector2 At => at;
    public float Turn => turn;
    public float Length => length;
    /// <summary>
    /// Looks only at the name before the tilde, so "map-lantern~1" counts too. It follows from the
    /// model, and so isn't packed.
    /// </summary>
    public bool IsRoadside { get; } = model.Split('~')[0] is Lantern or Bridge;
}

/// <summary>
/// Decides what grows and stands where: what designers have drawn, and around it fields, farms, copses and meadows, lanterns beside the
/// ways and boats on the water.
/// </summary>
sealed class Countryside(DrawnMap map, LandFields fields, Roads roads)
{
    /// <summary>The length of the packed bridge.</summary>
    const float BridgeLength = 7;

    /// <summary>
    /// Hexes whose middle is nearer than 2.3 to a point of a way. Farms are set here, and woods
    /// here stay on their middle.
    /// </summary>
    readonly HashSet<Int2> besideWays =
    [
        .. from place in roads.Lines.SelectMany(line => line)
           from hex in HexGrid.Within(Hexes.At(place), 1)
           where Vector2.Distance(hex.Middle, place) < 2.3f
           select hex,
    ];

    public IEnumerable<WildThing> Things()
    {
        // A hex for which On gives null doesn't match the pattern and yields nothing. The variant
        // may be any number from zero up, since it is wrapped here: pines with dice 32 become 32 %
        // 3 = 2, "map-pines~2".
        foreach (var hex in map.Hexes)
            if (On(hex) is var (model, variants, variant))
                yield return new(hex, Variant(model, variant % variants), hex.Middle + Astray(hex, model));
        foreach (var lantern in roads.Lanterns)
            yield return new(Hexes.At(lantern), Variant(WildThing.Lantern, (int)lantern.X % 2), lantern);
        foreach (var (from, to) in roads.Bridges)
        {
            var (middle, along) = ((from + to) / 2, to - from);
            // The bridge is stretched to reach both ends: a gap of 10.5 gives a length of 1.5. The
            // angle is in degrees.
            yield return new(
                Hexes.At(middle), WildThing.Bridge, middle, -MathF.Atan2(along.Y, along.X) * 180 / MathF.PI, along.Length() / BridgeLength);
        }
    }

    /// <summary>Woods don't grow in rows, but they keep off the ways.</summary>
    Vector2 Astray(Int2 hex, string model) => model is "map-trees" or "map-pines" or "map-copse" && !besideWays.Contains(hex)
        ? 1.3f * new Vector2(hex.Dice(51) - 0.5f, hex.Dice(52) - 0.5f)
        : default;

    (string Model, int Variants, int Variant)? On(Int2 hex)
    {
        // Dice stays below 1, so this is 0 to 63.
        var dice = (int)(hex.Dice(21) * 64);
        return map.Land(hex) switch
        {
            Terrain.Water => OnWater(hex, dice),
            Terrain.Rock => null,
            _ => map.Thing(hex) switch
            {
                // whole woods turn yellow together
                Growth.Trees => ("map-trees", 7, Waves.At(hex.Middle, 24, 95, 2) > 0.56f ? 4 + dice % 3 : dice % 4),
                Growth.Pines => ("map-pines", 3, dice),
                Growth.Rocks => ("map-rocks", 3, dice),
                Growth.Sheep => ("map-sheep", 2, dice),
                Growth.Windmill => ("map-windmill", 1, dice),
                Growth.Lamp => ("map-lamp", 2, dice),
                Growth.Hay => ("map-hay", 2, dice),
                Growth.Reeds => ("map-reeds", 3, dice),
                Growth.SunkenTower => ("map-sunken-tower", 2, dice),
                _ => OnFreeLand(hex, dice),
            },
        };
    }

    /// <summary>Fields lie together, and farms stand beside the ways.</summary>
    (string Model, int Variants, int Variant)? OnFreeLand(Int2 hex, int dice)
    {
        // Asked before the distance to the shore, so heath may grow right down to the water,
        // unlike what follows.
        if (map.Land(hex) == Terrain.LampCoast) return Waves.At(hex.Middle, 9, 98, 2) > 0.54f ? ("map-heath", 6, dice) : null;
        if (map.Land(hex) == Terrain.DrownedReach || fields.Inland(hex.Middle) < 2) return null;
        if (besideWays.Contains(hex) && hex.Dice(31) > 0.85f) return ("map-farm", 3, dice);
        // A field needs at least three neighbours that are fields by the same wave, which leaves
        // out thin strips and single hexes. The variant is crop + valley + 6 * direction, 0 to 17:
        // dice 32 in the second kind of valley gives 2 + 3 + 6 = 11.
        if (IsField(hex) && Enumerable.Range(0, 6).Count(side => IsField(hex.Next(side))) > 2)
            // Neighbours grow three crops between them, and other valleys grow others; rows run in three directions.
            return ("map-field", 18, dice % 3 + (Waves.At(hex.Middle, 30, 99, 1) > 0.5f ? 3 : 0) + dice / 3 % 3 * 6);
        // The dice move the wave by up to 0.125 either way, so that copses and meadows get ragged
        // edges.
        var wild = Waves.At(hex.Middle, 13, 97, 2) + 0.25f * (hex.Dice(33) - 0.5f);
        return wild > 0.66f ? ("map-copse", 4, dice) : wild > 0.5f ? ("map-meadow", 6, dice) : null;

        static bool IsField(Int2 one) => Waves.At(one.Middle, 21, 90, 1) > 0.63f;
    }

    (string Model, int Variants, int Variant)? OnWater(Int2 hex, int dice)
    {
        // Inland is negative in the water, so this grows away from the shore.
        var offshore = -fields.Inland(hex.Middle);
        // Boats take the highest throws at any allowed distance; gulls take those from 0.96 to
        // 0.975, and only nearer than 7.
        return offshore is < 2.5f or > 16 ? null : hex.Dice(41) switch
        {
            > 0.975f => ("map-boat", 3, dice),
            > 0.96f when offshore < 7 => ("map-gulls", 2, dice),
            _ => null,
        };
    }

    static string Variant(string model, int variant) => variant == 0 ? model : $"{model}~{variant}";

    /// <summary>
    /// Each thing takes 19 bytes: three single bytes and four floats. Hex coordinates and the place
    /// in the table of names must therefore stay below 256.
    /// </summary>
    public static void Write(BinaryWriter to, IReadOnlyCollection<WildThing> things)
    {
        string[] models = [.. things.Select(thing => thing.Model).Distinct()];
        to.Write(models.Length);
        foreach (var model in models) to.Write(model);
        to.Write(things.Count);
        foreach (var thing in things)
        {
            to.Write((byte)thing.Hex.x);
            to.Write((byte)thing.Hex.y);
            to.Write((byte)Array.IndexOf(models, thing.Model));
            foreach (var number in (float[])[thing.At.X, thing.At.Y, thing.Turn, thing.Length]) to.Write(number);
        }
    }

    public static WildThing[] Read(BinaryReader from)
    {
        var models = new string[from.ReadInt32()];
        for (var i = 0; i < models.Length; i++) models[i] = from.ReadString();
        var things = new WildThing[from.ReadInt32()];
        for (var i = 0; i < things.Length; i++)
        {
            var hex = new Int2(from.ReadByte(), from.ReadByte());
            var model = models[from.ReadByte()];
            // Arguments are evaluated from left to right, which keeps the reads in the order X, Y,
            // turn, length.
            things[i] = new(hex, model, new(from.ReadSingle(), from.ReadSingle()), from.ReadSingle(), from.ReadSingle());
        }
        return things;
    }
}
