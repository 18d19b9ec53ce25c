using System.Numerics;
using Engine;
using Engine.Desktop.Drawing;
using Engine.Graphics;
using Staged = Engine.Graphics.World;

namespace Workbench.World;

static class TitleCommand
{
    /// <summary>Raiders on their way: where, and how large. Those on the right are mirrored, so that all look at the hold.</summary>
    static readonly (Vector3 At, Vector3 Size)[] Raiders =
        [(new(118, 233, -30), new(8)), (new(152, 199, -20), new(4.5f)), (new(386, 210, -30), new(-8, 8, 8))];

    [Command(
        "title",
        "draws the view behind the game's name",
        "--png FILE [--size 2560x1440] [--hold NAME]",
        Notes = "That is src/Content/Pictures/scenes/evening.jpg; with a hold, parts/visit-neighbour.jpg.")]
    public static int Draw(Arguments arguments)
    {
        var file = arguments["png"] ?? throw new UsageException("--png is missing");
        var (width, height) = arguments.Size(2560, 1440);
        Gallery.GalleryCommand.SpeakEnglish();
        Battles.Arena.LoadRules();
        using var window = new HiddenWindow();
        var neighbour = arguments["hold"];
        using var scene = new HoldScene(neighbour ?? "level1");
        scene.Frame();
        // a neighbour's name stands below his hold; the game's own above it, and what is being loaded below
        var camera = scene.Camera.Transform;
        camera.Position = neighbour is null
            ? new(camera.Position.X - 14, camera.Position.Y + 25.5f, camera.Position.Z * 1.45f)
            : new(camera.Position.X, camera.Position.Y - 12, camera.Position.Z * 1.05f);
        foreach (var (at, large) in neighbour is null ? Raiders : [])
        {
            var party = Templates.Copy(Templates.Find("map-airship")!).Transform;
            party.Position = at;
            party.LocalScale *= large;
            foreach (var part in party.SceneObject.GetAllBelow<MeshRenderer>()) part.FarMesh = null;
        }
        HoldScene.Pass(2);
        // the doors' numbers are for those who plan a raid
        foreach (var sign in Staged.Stage.Renderers.Select(one => one.SceneObject).Where(IsOnSign).ToList()) sign.SetActive(false);
        using var renderer = new WorldRenderer(DrawingClass.Still, width, height);
        renderer.Draw(Staged.Stage, Staged.Camera!, 3);
        renderer.Read().Save(file);
        return 0;
    }

    static bool IsOnSign(SceneObject one) => one.Name == "sign" || one.Transform.Parent is { } parent && IsOnSign(parent.SceneObject);
}
