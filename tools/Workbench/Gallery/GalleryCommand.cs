using System.Globalization;
using Engine;
using Engine.Desktop.Drawing;
using Engine.Interface;

namespace Workbench.Gallery;

static class GalleryCommand
{
    const float FrameSeconds = 1 / 30f;

    [Command("gallery", "NAME|--all --png DIR [--size 1920x1080] [--seconds 1] (shows templates as they look in the game)")]
    public static int Show(Arguments arguments)
    {
        var folder = arguments["png"] ?? throw new UsageException("missing: --png DIR");
        var names = arguments.Has("all") ? [.. Templates.Names.Order()] : new[] { arguments.Word(0, "the template's name") };
        var size = (arguments["size"] ?? "1920x1080").Split('x').Select(int.Parse).ToArray();
        var seconds = float.Parse(arguments["seconds"] ?? "1", CultureInfo.InvariantCulture);

        using var window = new HiddenWindow();
        using var renderer = new FrameRenderer(DrawingClass.High, intoPicture: true);
        Screen.Resize(size[0], size[1]);
        var missing = 0;
        foreach (var name in names)
        {
            if (Templates.Find(name) is not { } template)
            {
                Console.Error.WriteLine($"{name} is no template, or can't be built");
                missing++;
                continue;
            }
            Shoot(template, renderer, seconds).Save(Path.Combine(folder, name + ".png"));
            Console.WriteLine(name);
        }
        return missing > 0 ? 1 : 0;
    }

    static Picture Shoot(SceneObject template, FrameRenderer renderer, float seconds)
    {
        Host.Reset();
        if (template.Transform is RectTransform)
        {
            var canvas = new SceneObject("Gallery", new RectTransform()).With(new Canvas(), new CanvasScaler());
            Templates.Copy(template, canvas.Transform);
        }
        else Templates.Copy(template);
        for (var passed = 0f; passed < seconds; passed += FrameSeconds) Host.Frame(FrameSeconds);
        Host.Renderer = renderer;
        Host.Frame(FrameSeconds);
        Host.Renderer = null;
        return renderer.Read();
    }
}
