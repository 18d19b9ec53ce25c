/*
 * Builds weapons by adding lathed, boxed and tubed parts to a Shape. A part drawn without its own
 * With keeps the ink set before it, so the order of calls decides the colours. WeaponRack fills
 * its frame through Pike. Pike and Bolt work between two given points, which must differ because
 * the direction between them is normalised.
 */
using System.Numerics;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Props;

public static class Arms
{
    extension(Shape s)
    {
        /// <summary>A shield that lies flat, its boss in the middle.</summary>
        public void RoundShield(float x, float y, float z, float radius, Ink face, Ink rim)
        {
            using var _ = s.Move(x, y, z);
            // Tips the lathe's upright axis onto z, so the second number of a profile point
            // becomes depth instead of height.
            using var __ = s.Turn(-90, 0, 0);
            s.With(face).Lathe([new(radius * 0.9f, 0), new(radius * 0.6f, 0.16f * radius), new(0, 0.24f * radius)], 16, 80);
            s.With(rim).Lathe(
                [
                    new(radius * 0.86f, -0.08f), new(radius, -0.05f), new(radius * 1.02f, 0.08f), new(radius * 0.86f, 0.16f),
                    new(radius * 0.84f, 0),
                ],
                16, 60);
            s.Lathe([new(radius * 0.3f, 0.2f * radius), new(radius * 0.25f, 0.36f * radius), new(0, 0.46f * radius)], 10, 60);
        }

        public void Pike(Vector3 foot, Vector3 tip)
        {
            var along = Vector3.Normalize(tip - foot);
            s.With(Timber).Tube([foot, tip], [0.13f], 5, false);
            // The head goes on past tip, so the whole pike is 1.7 longer than the distance from
            // foot to tip.
            s.With(Iron).Tube([tip, tip + along * 0.35f, tip + along * 0.5f, tip + along * 1.7f], [0.16f, 0.2f, 0.36f, 0.02f], 4, false);
        }

        public void WeaponRack(float x, float z, float width, int pikes)
        {
            using var _ = s.Move(x, 0, z);
            s.With(Timber.Times(0.8f)).Box(0, 1.2f, 0, width, 0.4f, 0.5f, 0.1f, Sides.Back);
            s.Box(0, 5.2f, 0.2f, width, 0.4f, 0.5f, 0.1f, Sides.Back);
            foreach (var side in (int[])[-1, 1]) s.Box(side * width / 2, 2.8f, 0.1f, 0.45f, 5.6f, 0.6f, 0.1f, Sides.Back);
            for (var i = 0; i < pikes; i++)
            {
                // Centres each pike in an equal share of the width: width 6 with three pikes gives
                // -2, 0 and 2.
                var at = width * ((i + 0.5f) / pikes - 0.5f);
                s.Pike(new(at - 0.1f, 0.1f, -0.5f), new(at + 0.15f, s.Roll(7.3f, 8.2f), 0));
            }
        }

        /// <summary>As long as a man, with three fins.</summary>
        public void Bolt(Vector3 tail, Vector3 tip, float radius = 0.2f)
        {
            var along = Vector3.Normalize(tip - tail);
            s.With("#B98A5A").Tube([tail, tip], [radius], 5, false);
            s.With(Iron).Tube([tip, tip + along * 0.2f, tip + along * 1.3f], [radius * 1.1f, radius * 2.3f, 0.02f], 4, false);
            // A cross product with a nearly parallel axis has almost no length left to normalise,
            // so a bolt that points along z is crossed with y.
            var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Z) > 0.8f ? Vector3.UnitY : Vector3.UnitZ));
            for (var i = 0; i < 3; i++)
            {
                var fin = Vector3.Transform(side, Quaternion.CreateFromAxisAngle(along, i * MathF.Tau / 3 + 0.5f)) * radius * 3.4f;
                var from = tail + along * 0.15f;
                // The root (v = 0) runs 1.2 along the shaft; at the outer edge the rear corner has
                // moved 0.35 forward, which sweeps the fin back.
                s.With(Cream).Sheet(1, 1, (u, v) => from + along * (u * 1.2f + v * 0.35f * (1 - u)) + fin * v);
            }
        }
    }
}
