using System.Numerics;
using Engine.Desktop.Drawing;
using Engine.Graphics;
using Raylib_cs;
using Camera = Engine.Graphics.Camera;
using Material = Engine.Graphics.Material;
using Mesh = Engine.Graphics.Mesh;

namespace Client.Tests.Drawing;

public class WorldRendererTests
{
    [Fact]
    public void AMeshIsDrawnWhereTheCameraSeesIt()
    {
        using var window = new HiddenWindow();
        using var renderer = new WorldRenderer(DrawingClass.High, 320, 180);
        var camera = new Camera { Position = new(0, 0, -100), FieldOfView = 40 };
        var stage = new Stage();
        stage.Renderers.Add(new() { Mesh = Pane(new Vector3(20, 10, 0), 6, new(1, 0, 0)) });

        renderer.Draw(stage, camera, 0);
        var picture = renderer.Read();

        var seen = camera.ToPicture(new(20, 10, 0));
        Assert.True(seen is { X: > 0.5f, Y: > 0.5f });
        var pane = picture.At(seen.X, seen.Y);
        var mirrored = picture.At(1 - seen.X, seen.Y);
        Assert.True(pane.R > 150 && pane.R > 2 * pane.B, $"the pane is {pane}");
        Assert.True(mirrored.B > mirrored.R, $"the sky is {mirrored}");
    }

    static Mesh Pane(Vector3 centre, float half, Vector3 glow)
    {
        Vertex At(float x, float y) => new(centre + new Vector3(x, y, 0) * half, -Vector3.UnitZ, glow, default, glow: 1);
        return new([At(-1, -1), At(-1, 1), At(1, 1), At(1, -1)], [0, 2, 1, 0, 3, 2]);
    }
}
