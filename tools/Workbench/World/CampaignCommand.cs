using Engine.Desktop.Drawing;
using ZarnClient.UI;
using ZarnCore;
using Staged = Engine.Graphics.World;

namespace Workbench.World;

/// <summary>The campaign's maps in the real game.</summary>
static class CampaignCommand
{
    [Command(
        "campaign",
        "a picture of a chapter's map",
        "CHAPTER --png FILE [--won LEVELS] [--size 1280x720] [--drawing High|Low|Still] [--bare]",
        Notes = "Chapters count from 1. --bare leaves out the interface.")]
    public static int Draw(Arguments arguments)
    {
        var file = arguments["png"] ?? throw new UsageException("--png is missing");
        if (!int.TryParse(arguments.Words.FirstOrDefault() ?? "1", out var number)) throw new UsageException("chapters have numbers");
        var chapter = number - 1;
        var (width, height) = arguments.Size(1280, 720);
        var drawing = arguments.Choice("drawing", DrawingClass.High);
        using var game = new GameRun(drawing, width, height, "level5");
        if (chapter < 0 || chapter >= Tables.Chapters.Count) throw new UsageException($"there are {Tables.Chapters.Count} chapters");
        Win(chapter, arguments.Number("won", 3));
        Open(chapter);
        game.Draw();
        if (!arguments.Has("bare"))
        {
            game.Read().Save(file);
            return 0;
        }
        using var renderer = new WorldRenderer(drawing, width, height);
        renderer.Draw(Staged.Stage, Staged.Camera!, 3);
        renderer.Read().Save(file);
        Console.Error.WriteLine($"{renderer.DrawCalls} draw calls, {renderer.Triangles} triangles");
        return 0;
    }

    static void Win(int chapter, int levels)
    {
        foreach (var begun in Tables.Chapters.Rows.Take(chapter + 1))
            foreach (var level in begun.Levels.Take(begun.Index < chapter ? int.MaxValue : levels))
                LocalPlayer.LocalProfile.CampaignInfo.Results.Add(new() { ChapterId = begun.Id, LevelId = level.Id, Stars = 3 });
    }

    static void Open(int chapter)
    {
        var map = Menu.Open<CampaignMapScreen>(map => map.SetData(CampaignUtilities.GetAvailableChapterOverviews(), chapter));
        GameRun.Pass(() => map.MapLoaded);
        for (var frame = 0; frame < 150; frame++) Engine.Host.Frame(GameRun.FrameSeconds);
    }
}
