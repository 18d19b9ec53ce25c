using Content.World;
using Content.World.Figures;
using Content.World.Objects;
using Content.World.Outside;
using Content.World.Rooms;
using Engine;
using Engine.Desktop.Drawing;
using Engine.Graphics;

namespace Workbench.World;

static class LookCommand
{
    [Command(
        "look",
        "draws pieces of the world as their code makes them now",
        "NAME[,NAME...]|rooms|outside|figures|things --png FILE [--width W] [--rays N] [--far] [--detail PERCENT] [--turn DEGREES] "
            + "[--level N] [--sunken] [--right]",
        Notes = "The last three are for what stands outside.")]
    public static int Look(Arguments arguments)
    {
        var names = arguments.Word(0, "the pieces' names").Split(',');
        var (rays, far) = (arguments.Number("rays", 24), arguments.Has("far"));
        using var window = new HiddenWindow();
        var (x, top) = (0f, 0f);
        Rooms();
        Surroundings();
        Figures();
        Things();
        if (x == 0) throw new UsageException("there is no such piece");

        var camera = new Camera { FieldOfView = 20 };
        new SceneObject("camera").With(camera);
        var width = arguments.Number("width", 1600);
        var aspect = MathF.Max(1.2f, MathF.Min(x / top * 0.94f, 5));
        var distance = MathF.Max(x / aspect, top) * 1.08f / 2 / MathF.Tan(10 * MathF.PI / 180);
        camera.Transform.Position = new(x / 2, top / 2 + distance * 0.05f, -distance);
        camera.Transform.LookAt(new(x / 2, top / 2, 0));
        camera.Far = distance * 4;
        Engine.Graphics.World.Stage.Air = new() { ShadowCentre = new(x / 2, 10, 6), ShadowRadius = x / 2 + 20 };
        using var renderer = new WorldRenderer(DrawingClass.Still, width, (int)(width / aspect));
        renderer.Draw(Engine.Graphics.World.Stage, camera, 0);
        renderer.Read().Save(arguments["png"] ?? "look.png");
        return 0;

        void Rooms()
        {
            foreach (var (attribute, furnish) in Pieces.Of<RoomAttribute, Room>())
                for (var variant = 0; variant < attribute.Variants; variant++)
                {
                    if (!names.Contains("rooms") && !names.Contains(attribute.Name)) continue;
                    var room = new Room(attribute.Width, attribute.Height, variant);
                    furnish(room);
                    var model = RoomBaking.Bake(room, rays);
                    Tell($"{attribute.Name} {variant}", model);
                    ModelObjects.Still(Shown(model)).Transform.Position = new(x + attribute.Width / 2f, attribute.Height / 2f, 6);
                    x += attribute.Width;
                    top = MathF.Max(top, attribute.Height);
                }
        }

        void Surroundings()
        {
            foreach (var (attribute, build) in Pieces.Of<OutsideAttribute, OutsidePiece>())
            {
                if (!names.Contains("outside") && !names.Contains(attribute.Name)) continue;
                var piece = OutsidePiece.Make(
                    attribute, build, arguments.Number("level", 2) - 1, arguments.Has("sunken"), arguments.Has("right"));
                var model = OutsideBaking.Bake(piece, rays);
                Tell(attribute.Name, model);
                var shown = ModelObjects.Still(Shown(model)).Transform;
                foreach (var part in model.Parts)
                    if (!part.Near.Bounds.IsEmpty) top = MathF.Max(top, part.Near.Bounds.Max.Y + 12);
                var bounds = model.Parts.Select(part => part.Near.Bounds).Aggregate((a, b) => a.With(b));
                shown.Position = new(x - bounds.Min.X, 10, 4);
                x += bounds.Size.X + 4;
            }
        }

        void Figures()
        {
            var figures = Pieces.Of<FigureAttribute, Figure>().SelectMany(figure => Pieces.Looks(figure.Attribute.Name, figure.Build));
            foreach (var (name, build) in figures)
            {
                if (!names.Contains("figures") && !names.Contains(Pieces.PlainNameOf(name))) continue;
                var figure = new Figure(1, arguments.Number("detail", 65) / 100f);
                build(figure);
                var model = FigureBaking.Bake(figure, rays);
                Tell(name, model);
                var put = ModelObjects.Jointed(Shown(model)).Transform;
                var wide = MathF.Max(8, model.Parts[0].Near.Bounds.Size.X + 1);
                put.Position = new(x + wide / 2, 0, 0);
                put.LocalEulerAngles = new(0, 180 + arguments.Number("turn", 20), 0);
                x += wide;
                top = MathF.Max(top, MathF.Max(11, model.Parts[0].Near.Bounds.Max.Y + 0.5f));
            }
        }

        void Things()
        {
            var things = Pieces.Of<ThingAttribute, Thing>().SelectMany(thing => Pieces.Looks(thing.Attribute.Name, thing.Build));
            foreach (var (name, build) in things)
            {
                if (!names.Contains("things") && !names.Contains(Pieces.PlainNameOf(name))) continue;
                var thing = new Thing(1, arguments.Number("detail", 80) / 100f);
                build(thing);
                var model = thing.Bake(rays);
                Tell(name, model);
                var wide = MathF.Max(5, model.Parts[0].Near.Bounds.Size.X + 3);
                var put = ModelObjects.Jointed(Shown(model), turned: false).Transform;
                put.Position = new(x + wide / 2, name.StartsWith("missile") ? 2 : 0, 0);
                put.LocalEulerAngles = new(0, (thing.Aims ? 180 : 0) + arguments.Number("turn", 0), 0);
                x += wide;
                top = MathF.Max(top, model.Parts[0].Near.Bounds.Max.Y + 1);
            }
        }

        Model Shown(Model model) => far ? model with { Parts = [.. model.Parts.Select(part => part with { Near = part.Far })] } : model;
    }

    static void Tell(string name, Model model) =>
        Console.Error.WriteLine(
            $"{name}: {model.Parts.Sum(part => part.Near.Triangles)} triangles, far {model.Parts.Sum(part => part.Far.Triangles)}");
}
