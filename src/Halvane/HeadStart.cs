using Engine;
using SkiaSharp;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace Halvane;

/// <summary>While the window opens, other threads already do what would take long when it is first needed.</summary>
static class HeadStart
{
    static readonly string[] Pictures = ["pictures/page.png", "pictures/scenes/evening.jpg"];

    /// <summary>When the returned task is done, the game can begin. Whoever needs the rest before it is ready waits for it.</summary>
    public static Task Begin(bool isDrawn)
    {
        if (isDrawn)
            foreach (var picture in Pictures) Task.Run(() => Shelves.Of(picture)!.Prepare(PackedContent.Find(picture)!));
        // the first profile and the first hold take long, because all their records have to be looked at; the rules can't be asked yet
        Task.Run(() => ModelJson.Read<PlayerProfile>(ModelJson.Write(new PlayerProfile { VaultSlotCount = 1 })));
        Task.Run(() => FortressLayout.Parse("""{"Rooms":[],"Items":[]}"""u8));
        // before the first letter is drawn, all fonts of the system are looked at
        Task.Run(() => SKFontManager.Default);
        return Task.Run(Templates.Prepare);
    }
}
