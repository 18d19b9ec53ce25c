/*
 * Builds the flat lists that RayTree copies into its arrays. Add divides a span of triangles into
 * up to eight parts, calls itself for each, and ends in AddTriangles once eight or fewer are left.
 * Part chooses a cut and reorders the span in place, so that a part is just a range of it. The
 * lists refer to each other by number: each box owns eight entries in Contents, and each group of
 * triangles owns eight in Numbers.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Content.World.Baking;

public sealed partial class RayTree
{
    /// <summary>
    /// Sorts triangles into boxes within boxes. From a certain depth on they are only halved, so that the tree never gets deeper than
    /// <see cref="MostWaiting"/> allows.
    /// </summary>
    sealed class Growing
    {
        /// <summary>
        /// Depths 0 to 5 are cut by Part, which may split very unevenly. From depth 6 on, a level
        /// leaves parts of about an eighth.
        /// </summary>
        const int Bins = 12, Deepest = 5;

        public List<Boxes> Boxes { get; } = [];
        public List<Triangles> Triangles { get; } = [];
        public List<int> Contents { get; } = [];
        public List<int> Numbers { get; } = [];

        public int Add(Span<Triangle> all, int depth)
        {
            // The complement is negative even for the first group, so it can't be mistaken for a
            // box: group 0 becomes -1, group 3 becomes -4.
            if (all.Length <= Eight.Count) return ~AddTriangles(all);
            Span<(int From, int Count, float Size)> parts = stackalloc (int, int, float)[Eight.Count];
            parts[0] = (0, all.Length, 1);
            var (number, isDeep) = (1, depth > Deepest);
            while (number < Eight.Count)
            {
                // The part with the largest size is cut next: its surface, or in deep levels its
                // number of triangles. Parts of eight or fewer stay whole because they fit into
                // one group.
                var largest = -1;
                for (var i = 0; i < number; i++)
                    if (parts[i].Count > Eight.Count && (largest < 0 || parts[i].Size > parts[largest].Size)) largest = i;
                if (largest < 0) break;
                var (from, count, _) = parts[largest];
                var cut = isDeep ? count / 2 : Part(all.Slice(from, count));
                parts[largest] = (from, cut, isDeep ? cut : SurfaceOf(all.Slice(from, cut)));
                parts[number++] = (from + cut, count - cut, isDeep ? count - cut : SurfaceOf(all.Slice(from + cut, count - cut)));
            }
            // The place is taken before the parts add their own boxes, so the root gets number 0,
            // where Walk begins. The box itself is filled in at the end.
            var me = Boxes.Count;
            Boxes.Add(default);
            CollectionsMarshal.SetCount(Contents, Boxes.Count * Eight.Count);
            Span<Vector3> mins = stackalloc Vector3[Eight.Count], maxs = stackalloc Vector3[Eight.Count];
            // no ray ever meets a box that is infinitely far away
            mins.Fill(new(float.PositiveInfinity));
            // With both ends at the same infinity, a ray either enters at plus infinity or leaves
            // at minus infinity. A finite end here would open the box to rays that go the other
            // way.
            maxs.Fill(new(float.PositiveInfinity));
            for (var i = 0; i < number; i++)
            {
                var part = all.Slice(parts[i].From, parts[i].Count);
                (mins[i], maxs[i]) = Reach(part);
                var content = Add(part, depth + 1);
                Contents[me * Eight.Count + i] = content;
            }
            Boxes[me] = new(Eight.Of(mins), Eight.Of(maxs));
            return me;
        }

        int AddTriangles(Span<Triangle> all)
        {
            Span<Vector3> a = stackalloc Vector3[Eight.Count], ab = stackalloc Vector3[Eight.Count], ac = stackalloc Vector3[Eight.Count];
            var shades = 0u;
            for (var i = 0; i < all.Length; i++)
            {
                (a[i], ab[i], ac[i]) = (all[i].A, all[i].B - all[i].A, all[i].C - all[i].A);
                // Slots without a triangle get no bit either, so they can't stop a shadow ray.
                if (!all[i].Glows) shades |= 1u << i;
            }
            // Unused slots are filled up with -1, so that the number of slot i in a group stays at
            // group * 8 + i.
            for (var i = 0; i < Eight.Count; i++) Numbers.Add(i < all.Length ? all[i].Index : -1);
            Triangles.Add(new(Eight.Of(a), Eight.Of(ab), Eight.Of(ac), shades));
            return Triangles.Count - 1;
        }

        static (Vector3 Min, Vector3 Max) Reach(Span<Triangle> all)
        {
            Vector3 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (ref var one in all) (min, max) = (Vector3.Min(min, one.Min), Vector3.Max(max, one.Max));
            return (min, max);
        }

        static float SurfaceOf(Span<Triangle> all)
        {
            var (min, max) = Reach(all);
            return Surface(min, max);
        }

        /// <summary>
        /// This is half the surface of the box, which is enough for comparing: 1 by 2 by 3 gives 11
        /// instead of 22.
        /// </summary>
        static float Surface(Vector3 min, Vector3 max)
        {
            var size = max - min;
            return size.X * size.Y + size.Y * size.Z + size.Z * size.X;
        }

        /// <summary>
        /// Splits the triangles where rays are cheapest (surface times number), sorts them to both sides, and returns how many are on the
        /// first.
        /// </summary>
        static int Part(Span<Triangle> all)
        {
            Vector3 low = new(float.MaxValue), high = new(float.MinValue);
            foreach (ref var one in all) (low, high) = (Vector3.Min(low, one.Middle), Vector3.Max(high, one.Middle));
            var size = high - low;
            var axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
            // The middles practically coincide, so no cut would separate them, and the scale below
            // would divide by almost nothing.
            if (size[axis] < 1e-5f) return all.Length / 2;
            // The factor just below 1 keeps the farthest middle in the last bin: it lands at
            // 11.9988, which becomes 11, where a full 12 would be outside the spans.
            var (start, scale) = (low[axis], Bins * 0.9999f / size[axis]);
            Span<int> numbers = stackalloc int[Bins];
            Span<Vector3> mins = stackalloc Vector3[Bins], maxs = stackalloc Vector3[Bins];
            mins.Fill(new(float.MaxValue));
            maxs.Fill(new(float.MinValue));
            foreach (ref var one in all)
            {
                var bin = (int)((one.Middle[axis] - start) * scale);
                numbers[bin]++;
                (mins[bin], maxs[bin]) = (Vector3.Min(mins[bin], one.Min), Vector3.Max(maxs[bin], one.Max));
            }
            Span<float> right = stackalloc float[Bins];
            Vector3 min = new(float.MaxValue), max = new(float.MinValue);
            var number = 0;
            // Sums up from the far end: right[i] is the cost of bins i to 11 together.
            for (var i = Bins - 1; i > 0; i--)
            {
                (min, max, number) = (Vector3.Min(min, mins[i]), Vector3.Max(max, maxs[i]), number + numbers[i]);
                // The box of no triangles is inside out and its surface overflows to infinity;
                // zero times that would be NaN.
                right[i] = number == 0 ? 0 : number * Surface(min, max);
            }
            (min, max, number) = (new(float.MaxValue), new(float.MinValue), 0);
            var (best, cut) = (float.MaxValue, 0);
            // Tries a cut behind each bin but the last, with bins 0 to i on the first side and
            // right[i + 1] as the cost of the rest.
            for (var i = 0; i < Bins - 1; i++)
            {
                (min, max, number) = (Vector3.Min(min, mins[i]), Vector3.Max(max, maxs[i]), number + numbers[i]);
                if (number == 0 || number == all.Length) continue;
                var cost = number * Surface(min, max) + right[i + 1];
                if (cost < best) (best, cut) = (cost, i);
            }
            // Everything before kept belongs to the first side. The bin must be reckoned exactly
            // as above, or the sides would differ from those whose cost was compared.
            var kept = 0;
            for (var i = 0; i < all.Length; i++)
                if ((int)((all[i].Middle[axis] - start) * scale) <= cut)
                {
                    (all[kept], all[i]) = (all[i], all[kept]);
                    kept++;
                }
            // Neither side may be empty, or Add would get a part that doesn't shrink. It only cuts
            // nine or more, so half is at least four.
            return kept == 0 || kept == all.Length ? all.Length / 2 : kept;
        }
    }
}
