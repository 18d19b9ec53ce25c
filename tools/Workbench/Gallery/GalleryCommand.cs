/*
 * Shows templates, screens and holds, either in a window to step through or as PNG files. The
 * command resolves the names and loads texts and rules first, as both ways need them. Without
 * --png, ShowInWindow leaves the names to a guide; with it, each name goes to ShootHold or Shoot.
 * Both of these reset Host, let the scene run without a renderer and attach one only for the end,
 * so waiting costs no drawing. The Show that takes a template sets up a canvas or a camera for it
 * and serves the window, the pictures and TextsCommand.
 */
using System.Numerics;
using Content.Gallery;
using Engine;
using Engine.Desktop;
using Engine.Desktop.Drawing;
using Engine.Graphics;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using Workbench.World;

namespace Workbench.Gallery;

static class GalleryCommand
{
    const float FrameSeconds = 1 / 30f;

    [Command(
        "gallery",
        "opens screens in a running game, and shows other templates alone",
        "NAME...|--all [--png DIR] [--size 1920x1080] [--seconds 1] [--watch]",
        Notes = "'Dialog*' are all whose names begin so, hold-level5 is a hold. --watch opens them anew whenever their code is saved. "
            + "--png takes pictures of templates as they were built.")]
    public static int Show(Arguments arguments)
    {
        // With --all, other words are ignored. A pattern that matches nothing adds no names, so
        // alone it ends in the error below.
        var names = arguments.Has("all") ? [.. Templates.Names.Order()] : arguments.Words.SelectMany(Called).ToArray();
        if (names.Length == 0) throw new UsageException("missing: the template's name");
        var (width, height) = arguments.Size(1920, 1080);
        SpeakEnglish();
        Battles.Arena.LoadRules();
        if (arguments["png"] is not { } folder) return ShowInWindow(names, width, height);

        var seconds = arguments.Number("seconds", 1f);
        using var window = new HiddenWindow();
        using var renderer = new FrameRenderer(DrawingClass.High, intoPicture: true);
        Screen.Resize(width, height);
        var missing = 0;
        foreach (var name in names)
        {
            // Holds are tried first, so a hold's name wins over a template of the same name.
            if (HoldScene.Called(name) is { } hold)
            {
                ShootHold(hold, renderer, seconds).Save(Path.Combine(folder, name + ".png"));
                Console.WriteLine(name);
                continue;
            }
            // An unknown name doesn't stop the others from being shot; it only turns the exit code
            // into 1.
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

    /// <summary>
    /// 'Dialog*' loses its star and gives the names that begin with "Dialog", capitals respected. A
    /// name without a star is passed on unchecked, so callers have to expect that it doesn't exist.
    /// </summary>
    static IEnumerable<string> Called(string name) =>
        name.EndsWith('*') ? Templates.Names.Where(known => known.StartsWith(name[..^1], StringComparison.Ordinal)).Order() : [name];

    /// <summary>
    /// Returns the table so that a caller can populate it again in another language, as
    /// TextsCommand does.
    /// </summary>
    internal static StringTableComponent SpeakEnglish()
    {
        EventManager.Instance.Init();
        var texts = new StringTableComponent();
        texts.Create();
        texts.Populate("en-us");
        return texts;
    }

    /// <summary>Screens open in a running game, where they find a player; everything else stands alone.</summary>
    static int ShowInWindow(IReadOnlyList<string> names, int width, int height)
    {
        // A single name that can't be opened as a screen sends the whole list to TemplateGuide,
        // and then even the screens in it stand alone.
        var areScreens = names.All(ScreenGuide.CanOpen);
        using var window = new DesktopWindow("Halvane: gallery", width, height);
        using var sound = new SoundDevice();
        using var renderer = new FrameRenderer();
        Host.Renderer = renderer;
        // Null when templates stand alone, which using allows. Declared last, the game is disposed
        // first, before renderer, sound and window.
        using var game = areScreens ? new NewGame("level5") : null;
        new SceneObject("guide").With(areScreens ? new ScreenGuide(names) : new TemplateGuide(names));
        window.Run();
        Host.Renderer = null;
        return 0;
    }

    sealed class TemplateGuide(IReadOnlyList<string> names) : Guide(names)
    {
        protected override void OnUpdate()
        {
            base.OnUpdate();
            if (Keys.WentDown(Key.Escape)) Host.Quit();
        }

        protected override void Show(string name)
        {
            // The guide's own object has to stay, or nothing would listen to the keys any more. A
            // name that isn't found leaves the stage empty.
            foreach (var shown in Scene.Roots)
                if (shown != SceneObject) Scene.Destroy(shown);
            if (Templates.Find(name) is { } template) GalleryCommand.Show(template);
        }
    }

    /// <summary>
    /// A RectTransform marks a piece of interface, which gets a canvas of its own. Anything else is
    /// taken for a model and gets a camera, unless it brings one.
    /// </summary>
    internal static void Show(SceneObject template)
    {
        if (template.Transform is RectTransform)
        {
            var canvas = new SceneObject("Gallery", new RectTransform()).With(new Canvas(), new CanvasScaler(), new Resident());
            // nobody has opened it, so it doesn't know yet what to show
            Templates.Copy(template, canvas.Transform).Get<FluidLayout>()?.Enabled = false;
            return;
        }
        var model = Templates.Copy(template);
        if (model.GetBelow<Camera>() is not null) return;
        // figures look along +z, away from the camera, so they are turned round
        if (model.GetBelow<JointedRenderer>() is not null) model.Transform.LocalEulerAngles = new(0, 180, 0);
        // Runs the model once without letting time pass, before its bounds are read.
        Host.Frame(0);
        var bounds = model.GetAllBelow<MeshRenderer>().Aggregate(Bounds.Nothing, (all, renderer) => all.With(renderer.Bounds));
        // Without meshes there is nothing to aim at, so no camera is made.
        if (bounds.IsEmpty) return;

        // from the front, a little above and beside, so that the whole model is visible
        var camera = new SceneObject("camera").Add(new Camera { FieldOfView = 30 });
        // The angle times pi / 360 is half the field of view in radians, here 15 degrees. Extents
        // of (1, 2, 2) have length 3; divided by the tangent, 0.268, that is 11.2, and the depth
        // of 2 makes it 13.2.
        var distance = bounds.Extents.Length() / MathF.Tan(camera.FieldOfView * MathF.PI / 360) + bounds.Extents.Z;
        camera.Transform.Position = bounds.Centre + Vector3.Normalize(new(0.25f, 0.2f, -1)) * distance;
        camera.Transform.LookAt(bounds.Centre);
    }

    static Picture ShootHold(string hold, FrameRenderer renderer, float seconds)
    {
        // Clears what the previous name left behind, before the new hold is built.
        Host.Reset();
        using var scene = new HoldScene(hold);
        scene.Frame();
        HoldScene.Visit();
        HoldScene.Pass(seconds);
        Host.Renderer = renderer;
        HoldScene.Pass(FrameSeconds / 2);
        Host.Renderer = null;
        return renderer.Read();
    }

    static Picture Shoot(SceneObject template, FrameRenderer renderer, float seconds)
    {
        Host.Reset();
        Show(template);
        // One second is about 30 frames that nobody sees, and one more is drawn. With 0 seconds
        // the loop is skipped and the picture shows the first frame.
        for (var passed = 0f; passed < seconds; passed += FrameSeconds) Host.Frame(FrameSeconds);
        Host.Renderer = renderer;
        Host.Frame(FrameSeconds);
        Host.Renderer = null;
        return renderer.Read();
    }
}
