/*
 * Renders small interfaces into a picture and compares single pixels with the colours expected
 * there. Box supplies coloured rectangles that fill their parent until a test changes their
 * anchors. A hidden window is made before the renderer and, as using declarations end in reverse,
 * outlives it. Host.Renderer is shared, so each test clears it before its own renderer is
 * disposed. Points are given as fractions of the picture, counted upwards from the lower left.
 */
using System.Numerics;
using Client.Tests.Drawing;
using Engine;
using Engine.Desktop.Drawing;
using Engine.Graphics;
using Engine.Interface;
using Engine.Text;

namespace Client.Tests.Scenes;

public class InterfaceDrawingTests : SceneFixture
{
    [Fact]
    public void ElementsAreDrawnInOrderClippedAndFaded()
    {
        Screen.Resize(400, 200);
        var canvas = Box("canvas", Color.Black);
        canvas.With(new Canvas());
        var left = Box("left", new(1, 0, 0));
        var half = Box("half", new(0, 0, 1));
        var text = new SceneObject("text", new RectTransform()).With(new Label
        {
            Text = "MMMM",
            Font = Font.Black,
            FontSize = 120,
            SmallestSize = 1,
        });
        canvas.Add(left, text);
        left.Add(half);
        (left.RectTransform.AnchorMin, left.RectTransform.AnchorMax) = (new(0, 0), new(0.5f, 0.5f));
        left.Add<Mask>();
        half.RectTransform.AnchoredPosition = new(150, 0);
        half.Add(new CanvasGroup { Alpha = 0.5f });
        text.RectTransform.AnchoredPosition = new(100, 50);

        using var window = new HiddenWindow();
        using var renderer = new FrameRenderer(DrawingClass.Low, intoPicture: true);
        Host.Renderer = renderer;
        Host.Frame(0.1f);
        Host.Renderer = null;

        var picture = new Pixels(renderer.Read());
        Assert.Equal((255, 0, 0), picture.At(0.25f, 0.25f));
        // At x = 180 the half-transparent blue mixes evenly with the red; at x = 220, the next
        // point, the mask has cut it off and the black canvas shows.
        Assert.Equal((128, 0, 127), picture.At(0.45f, 0.25f));
        Assert.Equal((0, 0, 0), picture.At(0.55f, 0.25f));
        Assert.Equal((0, 0, 0), picture.At(0.25f, 0.75f));
        Assert.Equal((255, 255, 255), picture.At(0.757f, 0.7f));
    }

    [Fact]
    public void AModelStandsAmongTheWidgets()
    {
        Screen.Resize(400, 200);
        var canvas = Box("canvas", new(0, 0, 1)).With(new Canvas());
        var widget = new SceneObject("widget", new RectTransform());
        var above = Box("above", Color.Black);
        canvas.Add(widget, above);
        widget.RectTransform.Stretch();
        // Covers only the right half, so the model can be seen on the left and must be hidden on
        // the right.
        above.RectTransform.AnchorMin = new(0.5f, 0);
        // Sees the model's layer alone. The green pane in the world lies in the lower half of its
        // view, where the blue canvas must show through instead.
        var camera = new SceneObject("camera").Add(new Camera { Main = false, Layers = 1u << Layers.Ui3D });
        widget.Add(new CameraImage { Camera = camera });
        new SceneObject("model") { Layer = Layers.Ui3D }.With(new MeshRenderer { Mesh = Pane(new(0, 8, 50), 8, new(1, 0, 0)) });
        new SceneObject("world").With(new MeshRenderer { Mesh = Pane(new(0, -8, 50), 8, new(0, 1, 0)) });

        using var window = new HiddenWindow();
        using var renderer = new FrameRenderer(DrawingClass.Low, intoPicture: true);
        Host.Renderer = renderer;
        Host.Frame(0.1f);
        Host.Renderer = null;
        var picture = new Pixels(renderer.Read());
        var model = picture.At(0.45f, 0.7f);
        // Asks only for mostly red, not for an exact colour.
        Assert.True(model.R > 150 && model.B < 100, $"{model}");
        Assert.Equal((0, 0, 255), picture.At(0.45f, 0.3f));
        Assert.Equal((0, 0, 0), picture.At(0.55f, 0.7f));

        static Mesh Pane(Vector3 centre, float half, Vector3 glow)
        {
            // The normal points back along Z to the camera, which stands at the origin. The
            // corners run from lower left by way of the top to lower right, and the two triangles
            // share the diagonal from 0 to 2.
            Vertex At(float x, float y) => new(centre + new Vector3(x, y, 0) * half, -Vector3.UnitZ, glow, default, glow: 1);
            return new([At(-1, -1), At(-1, 1), At(1, 1), At(1, -1)], [0, 2, 1, 0, 3, 2]);
        }
    }

    [Fact]
    public void AStillShowsWhatWasThereBeforeTheWindowThatOrdersIt()
    {
        Screen.Resize(400, 200);
        var canvas = Box("canvas", new(0, 0, 1)).With(new Canvas());
        var upper = Box("upper", new(0, 1, 0));
        upper.RectTransform.AnchorMin = new(0, 0.5f);
        canvas.Add(upper);
        using var window = new HiddenWindow();
        using var renderer = new FrameRenderer(DrawingClass.Low, intoPicture: true);
        Host.Renderer = renderer;
        // This frame has to be drawn before the still is ordered, since its content is what the
        // still must show.
        Host.Frame(0.1f);

        var still = new Texture("still", 1, 1);
        var opened = Box("window", Color.Black);
        canvas.Add(opened);
        // The green box is gone before the next frame, so green in the still can only come from
        // the frame before.
        Scene.DestroyNow(upper);
        Still.Ordered = new(still) { WithInterface = true, Brightness = 0.5f };
        Host.Frame(0.1f);
        // The new window itself is drawn without delay, although the still does not contain it.
        Assert.Equal((0, 0, 0), new Pixels(renderer.Read()).At(0.5f, 0.9f));

        opened.Add(new SceneObject("still", new RectTransform()).With(new RawImage { Texture = still }));
        opened.Transform.Children[0].SceneObject.RectTransform.Stretch();
        Host.Frame(0.1f);
        Host.Renderer = null;
        var picture = new Pixels(renderer.Read());
        // Half the brightness turns 255 into 128: green from the box already destroyed above, blue
        // from the canvas below.
        Assert.Equal((0, 128, 0), picture.At(0.5f, 0.9f));
        Assert.Equal((0, 0, 128), picture.At(0.5f, 0.1f));
    }

    static SceneObject Box(string name, Color color)
    {
        var box = new SceneObject(name, new RectTransform());
        box.RectTransform.Stretch();
        return box.With(new Image { Color = color });
    }
}
