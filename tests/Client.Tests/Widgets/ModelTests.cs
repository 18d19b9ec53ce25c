/*
 * Checks widgets that join the interface to the 3D world: a model drawn for an element, a world
 * object that follows an element, and a line drawn along points. Each test puts its widget on the
 * canvas from WidgetTest, lets frames pass, then measures positions, names or vertices. The first
 * three share the Cube template, whose bounds give the camera distance expected in the first.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Client;

namespace Client.Tests.Widgets;

public class ModelTests : WidgetTest
{
    /// <summary>
    /// The two corners span a box of side 2, with its centre one unit above the origin and a half
    /// diagonal of √3.
    /// </summary>
    static readonly SceneObject Cube = Templates.Make("Cube", () => new SceneObject().With(new MeshRenderer
    {
        Mesh = new(
            [FlatMaterial.Vertex(new(-1, 0, -1), default, Color.White), FlatMaterial.Vertex(new(1, 2, 1), default, Color.White)], []),
    }));

    [Fact]
    public void AModelStandsAsFarAwayAsItNeedsAndTurnsUnderAFinger()
    {
        Fluid3DObjectInitialised.AddListener(_ => Heard.Add("ready"));
        var widget = Add(Ui.Model(towards: 0).Sized(400, 400)).Part<Fluid3DObject>();
        widget.RenderTemplate = Cube;
        widget.objectOffsets = default;
        Pass(0.04f);
        Assert.Equal(["ready"], Heard);
        var camera = widget.UiCamera3D!.Get<Camera>()!;
        var radius = MathF.Sqrt(3);
        // The sphere around the box has to fit a half angle of 12°: 1.732 / tan 12° + 1.732 is
        // about 9.88. UnitY leads from the object's position to the centre of its box.
        Assert.Equal(
            radius / MathF.Tan(MathF.PI / 15) + radius, camera.ToPicture(widget.RenderObject!.Transform.Position + Vector3.UnitY).Z, 0.01f);

        var at = widget.RectTransform.ScreenRect.Center;
        Pass(0.02f, InputEvent.Move(at), InputEvent.Press(at));
        Pass(0.1f, InputEvent.Move(at - new Vector2(20, 0)));
        var turned = widget.Rotation;
        Assert.InRange(turned.Y, 1, 60);
        // The finger is still down but no longer moves, so the angle has to stay.
        Pass(0.1f);
        Assert.Equal(turned, widget.Rotation);
        Pass(0.02f, InputEvent.Release(at));

        widget.SceneObject.SetActive(false);
        Pass(0.04f);
        // The canvas is the one root left, so hiding the widget must also clear what it had put
        // into the scene.
        Assert.Single(Scene.Roots);
    }

    [Fact]
    public void AHeroWhoGetsNewClothesPutsThemOnAtOnce()
    {
        var widget = Add(Ui.Model()).Part<Fluid3DObject>();
        widget.RenderTemplate = Cube;
        Pass(0.04f);
        widget.RenderTemplate = Templates.Make("Other", () => new SceneObject());
        Pass(0.04f);
        Assert.Equal("Other(Clone)", widget.RenderObject!.Name);
        Assert.Null(Scene.Find("Cube(Clone)"));
    }

    [Fact]
    public void AThingInTheWorldFollowsAnElement()
    {
        var camera = new SceneObject("camera").Add(new Camera());
        var element = Add(Ui.Icon("gold"), 168, 732)
            .With(new FluidScreenSpaceWorldTracker { targetTemplate = Cube, offset = new(0, 0, 10) });
        Pass(0.04f);
        var thing = Scene.Find("Cube(Clone)")!;
        var seen = camera.ToPicture(thing.Transform.Position);
        // The element's centre lies 32 units in from its corner: 168 + 32 = 200, and 1080 - 732 -
        // 32 = 316 because picture heights count upwards. The depth is the offset's 10.
        Assert.Equal((200, 316, 10), (MathF.Round(seen.X * 1920), MathF.Round(seen.Y * 1080), MathF.Round(seen.Z, 3)));
        element.SetActive(false);
        Assert.False(thing.ActiveSelf);
        Scene.DestroyNow(element);
        Pass(0.02f);
        Assert.True(thing.IsDestroyed);
    }

    [Fact]
    public void ALineIsAsWideAsItsCurveSays()
    {
        // Canvas.Add returns the canvas, not the piece, so the line is fetched as its first child.
        var line = Canvas.Add(new SceneObject("line", new RectTransform())).Transform.Children[0].SceneObject.Add(new FluidLineRenderer());
        line.RectTransform.Pivot = line.RectTransform.AnchorMin = line.RectTransform.AnchorMax = default;
        line.SetPositions(new(0, 0), new(100, 0), new(100, 100));
        var drawn = new DrawList();
        Engine.Interface.Canvas.Paint(drawn);
        // Each point gives two vertices, 5 to the left and 5 to the right of the line's direction.
        // The corner at (100, 0) takes the direction of the segment that ends there.
        Assert.Equal(
            [new(0, 5), new(0, -5), new(100, 5), new(100, -5), new(95, 100), new(105, 100)],
            drawn.Vertices.ToArray().Select(vertex => vertex.Position));
    }
}
