/*
 * Draws one room, found by its attribute's name, to a picture file. The room is furnished, baked
 * into a still model and joined by the figures its attribute lists. One frame is then run before a
 * camera, fitted to the room's size, renders the shared stage.
 */
using System.Globalization;
using Content.World;
using Content.World.Rooms;
using Engine;
using Engine.Animation;
using Engine.Desktop.Drawing;
using Engine.Graphics;

namespace Workbench.World;

static class SightCommand
{
    [Command("sight", "draws a place that only a picture shows, such as scenes/market.jpg", "NAME --png FILE [--size 1600x780] [--rays N]")]
    public static int Draw(Arguments arguments)
    {
        const float lens = 24;
        var name = arguments.Word(0, "the place's name");
        var (attribute, furnish) = Pieces.Of<SightAttribute, Room>().FirstOrDefault(sight => sight.Attribute.Name == name);
        if (attribute is null) throw new UsageException("there is no such place");
        var (width, height) = arguments.Size(1600, 780);
        using var window = new HiddenWindow();
        var room = new Room(attribute.Width, attribute.Height, 1);
        furnish(room);
        var (wide, high) = (room.Width, room.Height);
        var place = ModelObjects.Still(RoomBaking.Bake(room, arguments.Number("rays", 48)));
        place.Transform.Position = new(wide / 2, high / 2, Room.Depth / 2);
        foreach (var person in attribute.People)
        {
            // Each entry reads template, animation, x, y, z, turn, split at single spaces. The
            // fraction of x sets where the animation starts, so 12.25 gives 0.25 and figures need
            // not move in step.
            var words = person.Split(' ');
            float[] at = [.. words[2..].Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
            var figure = Templates.Copy(Templates.Find(words[0])!);
            (figure.Transform.Position, figure.Transform.LocalEulerAngles) = (new(at[0], at[1], at[2]), new(0, 180 + at[3], 0));
            figure.Get<Animator>()!.Play(words[1], 0, at[0] % 1);
        }
        Host.Frame(0.00001f);
        // neither the frame of the front nor what is beside it can be seen
        var aspect = width / (float)height;
        // The tighter limit wins: a 40 by 20 room at 1600x780 gives min(17.6, 18.0) = 17.6.
        var seen = MathF.Min(high - 2.4f, (wide - 3) / aspect);
        // Half the seen height over the tangent of half the lens angle, 12 degrees; 17.6 gives
        // about 41.4.
        var distance = seen / 2 / MathF.Tan(lens * MathF.PI / 360);
        var camera = new Camera { FieldOfView = lens, Far = distance * 4 };
        new SceneObject("camera").With(camera);
        // Keeps the view's lower edge at 0.4 in the plane z = 0, whatever the room's size.
        camera.Transform.Position = new(wide / 2, seen / 2 + 0.4f, -distance);
        Engine.Graphics.World.Stage.Air = new() { ShadowCentre = new(wide / 2, high / 2, 6), ShadowRadius = wide / 2 + 20 };
        using var renderer = new WorldRenderer(DrawingClass.Still, width, height);
        renderer.Draw(Engine.Graphics.World.Stage, camera, 0);
        renderer.Read().Save(arguments["png"] ?? throw new UsageException("--png is missing"));
        return 0;
    }
}
