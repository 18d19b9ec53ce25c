using Content.Sounds;
using Engine.Sound;

namespace Workbench.Packing;

static class SoundPacker
{
    /// <summary>Writes every sound of the game into a file.</summary>
    [Packer("sounds")]
    public static void Pack(PackingRun run) => Parallel.ForEach(AllSounds.All, sound =>
    {
        var made = sound.Make();
        run.Write(sound.Name + ".qoa", SoundFormat.Pack(made.Finish(), made.IsStereo ? 2 : 1, Wave.Rate));
    });
}
