using System.Numerics;
using Content.World.Baking;
using Content.World.Shaping;
using Engine.Graphics;

namespace Content.World.Outside;

public static class OutsideBaking
{
    /// <summary>The game places pieces in the middle of a room's eight units of floor.</summary>
    const float Pivot = 4, FarGrain = 0.72f;

    static readonly Ink LitRoom = ((Ink)"#8A6038").Glowing(1);

    /// <summary>The evening light by direction: blue from above, peach from the horizon, almost none from the ground.</summary>
    public static Vector3 Evening(Vector3 from, Vector3 ray)
    {
        if (ray.Y < -0.05f) return new(0.05f, 0.07f, 0.10f);
        var up = Vector3.Lerp(new(0.20f, 0.30f, 0.50f), new(0.13f, 0.20f, 0.42f), ray.Y);
        return up + new Vector3(0.95f, 0.52f, 0.30f) * MathF.Pow(MathF.Max(ray.Z, 0), 3) * Math.Clamp(1 - ray.Y * 2, 0, 1);
    }

    /// <summary>Bakes a piece alone, with a plain warm box in place of its room.</summary>
    public static Model Bake(OutsidePiece piece, int rays)
    {
        var parts = new List<ModelPart>();
        for (var joint = 0; joint <= piece.Parts.Count; joint++)
        {
            // parts are baked one at a time, so that none of them casts a shadow on another
            var part = piece.Shape.PartOn(joint);
            part.Subdivide(5);
            var corners = part.Corners.Count;
            if (!piece.Room.IsEmpty) part.With(LitRoom).Box(piece.Room.Centre, piece.Room.Size, 0.02f);
            var baker = new Baker(part, piece.Lamps, Evening) { ToKey = new Air().ToKey };
            var seen = Hidden.Seen(part, baker.Tree, Hidden.FromTheFront);
            baker.Run(rays, seen);
            part.Keep(seen);
            part.Keep(t => part.Indices[t] < corners);
            part.Corners.RemoveRange(corners, part.Corners.Count - corners);
            for (var i = 0; i < corners; i++)
                part.Corners[i] = part.Corners[i] with { Position = part.Corners[i].Position - new Vector3(0, 0, Pivot) };
            Simpler.Apply(part, 0.1f);
            var far = Coarser.Of(part, FarGrain);
            Simpler.Apply(far, 0.2f);
            parts.Add(new(joint == 0 ? "" : piece.Parts[joint - 1], part.ToMesh(), far.ToMesh()));
        }
        var glows = new Glows();
        foreach (var lamp in piece.Lamps) glows.Halo(lamp.At - new Vector3(0, 0, Pivot + 0.5f), 8, "#FFAE5A", 0.22f);
        return new(
            [.. parts],
            glows.Any ? glows.ToMesh() : null,
            Slots: [.. piece.Slots.Select(slot => slot with { At = slot.At - new Vector3(0, 0, Pivot) })]);
    }
}
