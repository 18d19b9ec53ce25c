using Content.Sounds;

namespace Workbench.Packing;

static class SoundPacker
{
    /// <summary>Writes every sound of the game into a file.</summary>
    [Packer("sounds")]
    public static void Pack(PackingRun run) =>
        Parallel.ForEach(AllSounds.All, sound => run.Write(sound.Name + ".wav", sound.Make().Write()));
}
