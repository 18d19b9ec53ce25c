/*
 * Builds the map pieces for a camp, a crystal cave and two gatekeepers by adding geometry, lights
 * and slots to the MapPiece they are given. Camp sets up its tents through Tent, while both
 * gatekeepers first let a battle figure fill a Giant and then pass its shape to Boss, which copies
 * it into the piece. Where p.Far is set, the pieces leave out small parts or use fewer of them.
 */
using System.Numerics;
using Content.World.Giants;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Map;

/// <summary>What nobody owns, and everybody raids.</summary>
static class Outposts
{
    [MapPiece("map-camp")]
    public static void Camp(MapPiece p)
    {
        var s = p.Shape;
        s.With("#8C7A58").Lathe([new(9.6f, -0.3f), new(9, 0.25f), new(0, 0.4f)], 9, 40);
        Tent(p, -5, 1.6f, 4.2f, 8.6f, "#D9B98A", 14);
        Tent(p, 4.8f, 2.4f, 3.9f, 7.8f, "#B8503C", -16);
        Tent(p, 0.2f, 6.2f, 3.6f, 7.4f, "#C99A5C", 0);
        s.Pennant(1.4f, 0.4f, 2.8f, 9.6f, 4.4f, 2.6f, Attacker);
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7);
            if (!p.Far) s.With("#7C7480").Ball(cos * 1.7f, 0.5f, -3.8f + sin * 1.5f, 0.6f, 5, 3);
        }
        if (p.Far) s.With(Flame).Lathe([new(0.9f, 0), new(1, 1), new(0, 3)], 5, 60);
        else using (s.Move(0, 0.4f, -3.8f)) s.Fire(0, 0, 0, 3.4f, 3);
        for (var i = 0; i < 11; i++)
        {
            // sharpened stakes, with a gap to the south
            var angle = (i - 1.4f) * 0.4f;
            var (sin, cos) = MathF.SinCos(angle);
            if (!p.Far)
                s.With(Timber.Times(s.Roll(0.8f, 1.1f))).Tube(
                    [new(cos * 8.9f, -0.2f, sin * 8.9f), new(cos * 9.2f, s.Roll(2.4f, 3.4f), sin * 9.2f)], [0.45f, 0.05f], 4, false);
        }
        p.Light(0, 3, -3.8f, "#FF8A3C", 120, 1, 34, 9, 19);
    }

    static void Tent(MapPiece p, float x, float z, float radius, float height, Ink cloth, float turn)
    {
        var s = p.Shape;
        using var _ = s.Stand(x, 0.2f, z, turn);
        const int sides = 8;
        // Eight strips of 45 degrees in two shades make the stripes. Starting half a strip back
        // puts the middle of a strip, not a seam, on the axes, so the door lies on a flat face.
        for (var i = 0; i < sides; i++)
            s.With(i % 2 == 0 ? cloth : cloth.Times(0.74f)).Lathe(
                [new(radius, 0), new(radius * 0.46f, height * 0.46f), new(0.25f, height * 0.94f)], 1, 60, 0, i * 45 - 22.5f, 45);
        // The door must stay in front of the cloth. For a radius of 4.2 the flat face is about
        // 3.88 from the middle at the foot, and the door 4.12.
        s.With("#2A1E2A").Triangle(
            new(-1.1f, 0.1f, -radius * 0.98f), new(1.1f, 0.1f, -radius * 0.98f), new(0, height * 0.52f, -radius * 0.5f),
            Vector3.Normalize(new(0, 0.5f, -1)));
        if (p.Far) return;
        s.With(Timber);
        // The poles start inside the cloth on one side and come out on the other, so they cross at
        // the top. They use the Timber set just before.
        foreach (var side in (int[])[-1, 1])
            s.Tube(new(-side * 0.3f, height * 0.85f, 0), new(side * 0.9f, height * 1.12f, 0), 0.16f, 0.12f, 4);
    }

    [MapPiece("map-crystal-cave")]
    public static void Cave(MapPiece p)
    {
        var s = p.Shape;
        Ink rock = "#6E6A84";
        s.Boulder(0, 0, 3.6f, 8.2f, 10.4f, rock, 8);
        s.Boulder(-5.6f, 0, 0.6f, 4.8f, 6.6f, rock.Times(1.08f), 7);
        s.Boulder(5.8f, 0, 0.8f, 4.6f, 5.6f, rock.Times(0.95f), 7);
        Vector2[] mouth = [new(-3.4f, 0), new(3.4f, 0), new(3.2f, 2.6f), new(1.9f, 4.6f), new(0, 5.3f), new(-1.9f, 4.6f), new(-3.2f, 2.6f)];
        using (s.Move(0, 0, -3.6f))
        {
            s.With("#1B3E66").Board(mouth, 0.1f, 0.05f, false);
            if (!p.Far)
                for (var i = 0; i < 7; i++)
                {
                    // Seven stones follow half an ellipse over the mouth. The fourth has a = 90
                    // degrees and sits at x 0, y 4; being 2 high it covers the top of the opening
                    // at 5.3.
                    var a = (i + 0.5f) / 7 * MathF.PI;
                    s.Boulder(MathF.Cos(a) * 4, MathF.Sin(a) * 4.9f - 0.9f, 0.3f, 1.2f, 2, rock.Times(1.15f), 5);
                }
        }
        (float X, float Z, float Size, float Lean)[] crystals =
            [(0, -4.4f, 1.05f, 0), (-6.2f, -4.6f, 0.62f, 14), (6.6f, -4, 0.7f, -12), (3, 6, 1.4f, 0)];
        foreach (var (x, z, size, lean) in crystals)
            using (s.Move(x, z > 0 ? 6.4f : 0, z))
            using (s.Turn(0, 0, lean))
                s.CrystalGroup(0, 0, 0, size, Crystal.Glowing(0.95f), p.Far ? 3 : 6);
        p.Light(0, 3.4f, -6.6f, "#4FC8FF", 120, 1, 34, 8, 16);
        p.Light(3, 12, 5, "#4FC8FF", 30, 1, 20, 5);
    }

    [MapPiece("map-gatekeeper-1")]
    public static void Gatekeeper(MapPiece p)
    {
        var giant = new Giant(p.Far ? 0.3f : 0.5f);
        // The figure has to be complete before Boss is called, since Boss copies the corners and
        // indices that are there at that moment.
        ThreshingGate.Figure(giant);
        Boss(p, giant.Shape, 1.25f, 2.7f, "#B26CFF", "#FF7A5A");
    }

    [MapPiece("map-gatekeeper-2")]
    public static void SecondGatekeeper(MapPiece p)
    {
        var giant = new Giant(p.Far ? 0.3f : 0.5f);
        MotherNinepin.Figure(giant);
        Boss(p, giant.Shape, 1.25f, 2.9f, "#7FB8FF", "#FFD08A");
    }

    /// <summary>The same person as in battle, only much larger than anybody thought.</summary>
    static void Boss(MapPiece p, Shape figure, float scale, float size, Ink aura, Ink heart)
    {
        var s = p.Shape;
        s.With("#6A5C70").Lathe([new(13.4f * size * 0.78f, -0.4f), new(12.6f * size * 0.78f, 0.5f), new(0, 0.9f)], 6, 30);
        using (s.Stand(0, 0.7f, 0, 0, scale))
        {
            // The plate already has corners in the shape, so the figure's indices must be shifted
            // by their number: with 50 corners before it, index 3 becomes 53. The count has to be
            // taken before the loop adds any.
            var first = s.Corners.Count;
            foreach (var corner in figure.Corners)
                s.Corners.Add(corner with { Position = Vector3.Transform(corner.Position, s.Local), Joint = 0, Light = default });
            s.Indices.AddRange(figure.Indices.Select(index => index + first));
        }
        p.Light(0, 6 * size, -5 * size, heart, 420, 2, 60, 14, 0);
        foreach (var side in (int[])[-1, 1]) p.Light(side * 6.4f * size, 10.2f * size, -3.4f * size, aura, 160, 1, 40, 12, 0);
        p.Pool(0, -4, 60, aura, 1.5f);
        p.Slots.Add(new(MapPiece.Shade, default, 40));
    }
}
