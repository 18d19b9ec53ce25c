using System.Numerics;
using System.Reflection;
using Content.World.Rooms;
using Engine;
using Engine.Desktop.Drawing;
using Engine.Graphics;

namespace Workbench.World;

static class LookCommand
{
    [Command("look", "ROOM --png FILE [--rays N] [--size W] (draws a piece of the world as it is made now)")]
    public static int Look(Arguments arguments)
    {
        var name = arguments.Word(0, "the piece's name");
        var found =
            from type in typeof(Room).Assembly.GetTypes()
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public)
            let room = method.GetCustomAttribute<RoomAttribute>()
            where room is not null && (name == "all" || name.Split(',').Contains(room.Name))
            select (room, furnish: method.CreateDelegate<Action<Room>>());
        using var window = new HiddenWindow();
        var x = 0f;
        var watch = System.Diagnostics.Stopwatch.StartNew();
        foreach (var (attribute, furnish) in found)
            for (var variant = 0; variant < attribute.Variants; variant++)
            {
                var room = new Room(attribute.Width, attribute.Height, variant);
                furnish(room);
                var before = room.Shape.Indices.Count / 3;
                var model = RoomBaking.Bake(room, arguments.Number("rays", 24));
                Console.Error.WriteLine($"{attribute.Name} {variant}: {before} made, {model.Parts.Sum(p => p.Near.Triangles)} near, {model.Parts.Sum(p => p.Far.Triangles)} far, {watch.Elapsed.TotalSeconds:0.0} s");
                foreach (var part in model.Parts)
                    new SceneObject(part.Name).With(new MeshRenderer { Mesh = arguments.Has("far") ? part.Far : part.Near }).Transform.Position = new(x + attribute.Width / 2f, attribute.Height / 2f, 6);
                new SceneObject("glow").With(new MeshRenderer { Mesh = model.Glow, SharedMaterial = Glow }).Transform.Position = new(x + attribute.Width / 2f, attribute.Height / 2f, 6);
                x += attribute.Width;
            }
        var camera = new Camera();
        new SceneObject("camera").With(camera);
        var width = arguments.Number("size", 1600);
        var distance = MathF.Max(60, x / 2 / MathF.Tan(20 * MathF.PI / 180) / 1.9f);
        camera.Transform.Position = new(x / 2, 12, -distance);
        camera.Transform.LookAt(new(x / 2, 10, 6));
        camera.FieldOfView = 2 * MathF.Atan(x / 2 * 1.04f / 2.6f / distance) * 180 / MathF.PI;
        using var renderer = new WorldRenderer(DrawingClass.Still, width, (int)(width / 2.6f));
        renderer.Draw(Engine.Graphics.World.Stage, camera, 0);
        renderer.Read().Save(arguments["png"] ?? "look.png");
        return 0;
    }

    static readonly Material Glow = new Material("glow") { Queue = Material.Transparent + 100 }.Set("_SrcBlend", (int)Blend.One).Set("_DstBlend", (int)Blend.One);
}
