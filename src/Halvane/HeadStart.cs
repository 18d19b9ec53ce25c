using Engine;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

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
        // the first profile is written slowly, because all its records have to be looked at; the rules can't be asked for anything yet
        Task.Run(() => ModelJson.Write(new PlayerProfile { VaultSlotCount = 1 }));
        return Task.Run(Templates.Prepare);
    }
}
