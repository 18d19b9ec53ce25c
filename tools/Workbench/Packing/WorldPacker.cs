using System.Collections.Concurrent;
using Content.World;
using Content.World.Land;

namespace Workbench.Packing;

static class WorldPacker
{
    /// <summary>Bakes the light of every model. Models whose code makes the same shape as before keep their light.</summary>
    [Packer("world")]
    public static void Pack(PackingRun run)
    {
        run.Make("clouds.sheet", CloudSheet.Version, CloudSheet.Paint);
        // one piece after another, so that nobody is left with several long ones at the end
        Parallel.ForEach(Partitioner.Create(Pieces.All, EnumerablePartitionerOptions.NoBuffering), make =>
        {
            var piece = make();
            run.Make(piece.Name + ".model", piece.Fingerprint, () =>
            {
                using var packed = new MemoryStream();
                piece.Bake().Write(packed);
                return packed.ToArray();
            });
        });
    }
}
