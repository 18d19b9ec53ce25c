using System.Numerics;
using Engine;
using Engine.Desktop.Drawing;
using Engine.Graphics;
using Camera = Engine.Graphics.Camera;
using Mesh = Engine.Graphics.Mesh;

namespace Client.Tests.Drawing;

public class WorldRendererTests
{
    [Fact]
    public void AMeshIsDrawnWhereTheCameraSeesIt()
    {
        using var window = new HiddenWindow();
        using var renderer = new WorldRenderer(DrawingClass.High, 320, 180);
        var camera = new Camera();
        var scene = new SceneObject("scene").Add(
            new SceneObject("camera").With(camera),
            new SceneObject("pane").With(new MeshRenderer { Mesh = Pane(6, new(1, 0, 0)) }),
            new SceneObject("mirrored").With(new MeshRenderer { Mesh = Pane(6, new(1, 0, 0)) }));
        camera.Transform.Position = new(0, 0, -100);
        scene.Transform.Child("pane")!.Position = new(20, 10, 0);
        scene.Transform.Child("mirrored")!.Position = new(20, -10, 0);
        scene.Transform.Child("mirrored")!.LocalScale = new(-1, 1, 1);

        renderer.Draw(World.Stage, camera, 0);
        var picture = renderer.Read();
        Scene.DestroyNow(scene);

        var pane = picture.At(0.5f + 20 / (2 * 36.4f * camera.Aspect), 0.5f + 10 / (2 * 36.4f));
        var beside = picture.At(0.5f - 20 / (2 * 36.4f * camera.Aspect), 0.5f + 10 / (2 * 36.4f));
        Assert.True(pane.R > 150 && pane.R > 2 * pane.B, $"the pane is {pane}");
        var mirrored = picture.At(0.5f + 20 / (2 * 36.4f * camera.Aspect), 0.5f - 10 / (2 * 36.4f));
        Assert.True(mirrored.R > 150 && mirrored.R > 2 * mirrored.B, $"the mirrored pane is {mirrored}");
        Assert.True(beside.B > beside.R, $"the sky is {beside}");
    }

    static Mesh Pane(float half, Vector3 glow)
    {
        Vertex At(float x, float y) => new(new Vector3(x, y, 0) * half, -Vector3.UnitZ, glow, default, glow: 1);
        return new([At(-1, -1), At(-1, 1), At(1, 1), At(1, -1)], [0, 2, 1, 0, 3, 2]);
    }
}
