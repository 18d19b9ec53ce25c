/*
 * Draws small scenes with WorldRenderer in a hidden window and judges them by the colours read
 * back, or by the number of draw calls. The tests build a camera and a few objects, draw, and
 * destroy the scene before the final assertion, so that a failure there leaves no objects behind
 * for the next test. Pane supplies glowing squares, and Pixels turns the picture that was read
 * into colours at positions from 0 to 1.
 */
using System.Numerics;
using Engine;
using Engine.Desktop.Drawing;
using Engine.Graphics;
using Camera = Engine.Graphics.Camera;
using Mesh = Engine.Graphics.Mesh;

namespace Client.Tests.Drawing;

public class WorldRendererTests
{
    /// <summary>
    /// The camera is tilted 40 degrees down and sees about 20 degrees to either side of its axis,
    /// so even its upper edge looks below the horizon. A sky that ends at 0.015 stays out of view,
    /// one that reaches down to -0.5 does not.
    /// </summary>
    [Theory]
    [InlineData(0.015f, false)]
    [InlineData(-0.5f, true)]
    public void WhoeverLooksDownSeesSkyOnlyWhereItHangsLower(float lowestBand, bool seen)
    {
        using var window = new HiddenWindow();
        using var renderer = new WorldRenderer(DrawingClass.Low, 32, 18);
        var camera = new Camera();
        var scene = new SceneObject("camera").With(camera);
        scene.Transform.LocalEulerAngles = new(40, 0, 0);
        var air = new Air { SkyStops = new(lowestBand + 0.3f, lowestBand + 0.2f, lowestBand + 0.1f, lowestBand) };

        renderer.Draw(new Stage { Air = air }, camera, 0);
        Scene.DestroyNow(scene);

        // The scene holds nothing but the camera, so a draw call can only come from the sky.
        Assert.Equal(seen, renderer.DrawCalls > 0);
    }

    [Fact]
    public void ThingsThatLookAlikeAreDrawnWhereEachOfThemStands()
    {
        using var window = new HiddenWindow();
        using var renderer = new WorldRenderer(DrawingClass.High, 320, 180);
        var camera = new Camera();
        var pane = Pane(6, new(1, 0, 0));
        var scene = new SceneObject("scene").Add(
            new SceneObject("camera").With(camera),
            new SceneObject("one").With(new MeshRenderer { Mesh = pane }),
            new SceneObject("other").With(new MeshRenderer { Mesh = pane }),
            new SceneObject("mirrored").With(new MeshRenderer { Mesh = pane }));
        camera.Transform.Position = new(0, 0, -100);
        scene.Transform.Child("one")!.Position = new(20, 10, 0);
        scene.Transform.Child("other")!.Position = new(-20, -10, 0);
        scene.Transform.Child("mirrored")!.Position = new(20, -10, 0);
        // A negative scale turns the corners' order round as seen from the camera. If the renderer
        // did not allow for that, the pane could be dropped as a back face.
        scene.Transform.Child("mirrored")!.LocalScale = new(-1, 1, 1);

        renderer.Draw(World.Stage, camera, 0);
        var picture = new Pixels(renderer.Read());
        Scene.DestroyNow(scene);

        // Three corners hold a pane and the fourth must stay empty, which also catches panes drawn
        // at a wrong place. As one tuple, a failure shows the four answers together.
        Assert.Equal((true, true, true, false), (IsRed(20, 10), IsRed(-20, -10), IsRed(20, -10), IsRed(-20, 10)));

        bool IsRed(float x, float y)
        {
            // Half of the height seen at distance 100, which is 100 times the tangent of 20
            // degrees. With an aspect of 16/9 the point (20, 10) lies at about 0.65 across and
            // 0.64 up.
            const float halfHeight = 36.4f;
            var colour = picture.At(0.5f + x / (2 * halfHeight * camera.Aspect), 0.5f + y / (2 * halfHeight));
            return colour.R > 150 && colour.R > 2 * colour.B;
        }
    }

    /// <summary>The kingdom map paints into the picture of its land whenever somebody moves in.</summary>
    [Fact]
    public void LandLooksTheSameWhileItsPictureIsPaintedAnew()
    {
        using var window = new HiddenWindow();
        using var renderer = new WorldRenderer(DrawingClass.Low, 64, 36);
        var camera = new Camera();
        // Sixteen pixels of four bytes, all the same green, so the places sampled later do not
        // depend on how the texture is laid over the pane.
        var land = new Texture("land", 4, 4) { Pixels = [.. Enumerable.Repeat<byte[]>([0, 120, 0, 255], 16).SelectMany(pixel => pixel)] };
        var scene = new SceneObject("scene").Add(
            new SceneObject("camera").With(camera),
            new SceneObject("land").With(new MeshRenderer
            {
                Mesh = Pane(60, new(0.5f, 0.7f, 0.4f)), SharedMaterial = new Material("ground").Set("_MainTex", land),
            }));
        camera.Transform.Position = new(0, 0, -100);

        var before = Drawn();
        // Announces a change although the pixels stay as they are. The drawing right after it must
        // therefore match the one before, even while the texture is being renewed.
        land.Changed(0, 4);
        var meanwhile = Drawn();
        Scene.DestroyNow(scene);

        Assert.Equal(before, meanwhile);

        (byte, byte, byte)[] Drawn()
        {
            renderer.Draw(World.Stage, camera, 0);
            var picture = new Pixels(renderer.Read());
            return [.. Enumerable.Range(1, 8).Select(i => picture.At(i / 9f, 0.5f))];
        }
    }

    /// <summary>Both are drawn with the same shader.</summary>
    [Fact]
    public void PicturesKeepTheirColoursBesideBrilliantSparks()
    {
        using var window = new HiddenWindow();
        using var renderer = new WorldRenderer(DrawingClass.Low, 64, 36);
        var camera = new Camera();
        // Without speed and with a long life, the single spark stays where it is put, beside the
        // picture. It must not reach the centre, where the colour is taken.
        var sparks = new ParticleSystem { Burst = 1, Lifetime = 100, Speed = 0, Size = 1, Brilliance = 4 };
        Vertex At(float x, float y) => FlatMaterial.Vertex(new Vector3(x, y, 0) * 20, default, new(0.5f, 0.3f, 0.2f));
        var picture = new MeshRenderer
        {
            Mesh = new([At(-1, -1), At(-1, 1), At(1, 1), At(1, -1)], [0, 2, 1, 0, 3, 2]), SharedMaterial = FlatMaterial.Of(null),
        };
        var scene = new SceneObject("scene").Add(
            new SceneObject("camera").With(camera), new SceneObject("picture").With(picture), new SceneObject("sparks").With(sparks));
        (camera.Transform.Position, sparks.Transform.Position) = (new(0, 0, -100), new(40, 0, 0));
        sparks.Advance(0.1f);
        // Makes sure that there is a spark to draw, since without one the comparison would prove
        // nothing.
        Assert.Equal(1, sparks.Count);

        // The second drawing is the telling one: if the spark's brilliance stayed behind in the
        // shader after the first, the picture would come out in another colour.
        var (first, second) = (Drawn(), Drawn());
        Scene.DestroyNow(scene);

        Assert.Equal(first, second);

        (byte, byte, byte) Drawn()
        {
            renderer.Draw(World.Stage, camera, 0);
            return new Pixels(renderer.Read()).At(0.5f, 0.5f);
        }
    }

    /// <summary>While the camera rests, most of the picture is that of an earlier frame.</summary>
    [Theory]
    [InlineData(DrawingClass.Low, "moves")]
    [InlineData(DrawingClass.Low, "repainted")]
    [InlineData(DrawingClass.Low, "gone")]
    [InlineData(DrawingClass.High, "moves")]
    [InlineData(DrawingClass.High, "repainted")]
    [InlineData(DrawingClass.High, "gone")]
    public void WhatChangesBeforeARestingCameraIsSeenAtOnceWithItsShadow(DrawingClass drawing, string change)
    {
        // Long enough at rest for the renderer to rely on earlier frames before something changes.
        const int framesAtRest = 40;
        using var window = new HiddenWindow();
        using var renderer = new WorldRenderer(drawing, 320, 180);
        var camera = new Camera();
        var lid = new MeshRenderer { Mesh = Pane(8, new(0.4f, 0.1f, 0.1f)) };
        var scene = new SceneObject("scene").Add(
            new SceneObject("camera").With(camera),
            new SceneObject("wall").With(new MeshRenderer { Mesh = Pane(60, new(0.3f, 0.3f, 0.3f)) }),
            new SceneObject("lid").With(lid));
        camera.Transform.Position = new(0, 0, -100);
        // The lid hangs 12 units before the wall, so there is room for its shadow to fall beside
        // it and for a stale shadow to be noticed.
        lid.Transform.Position = new(-20, 12, -12);
        var stage = World.Stage;
        stage.Air = new() { ShadowCentre = default, ShadowRadius = 60 };

        for (var frame = 0; frame < framesAtRest; frame++) renderer.Draw(stage, camera, 0);
        var before = renderer.Read();
        if (change == "moves") lid.Transform.Position += new Vector3(24, 0, 0);
        else if (change == "gone") lid.SceneObject.SetActive(false);
        else lid.Material.Set("_TintColor", new Vector4(0, 4, 0, 1));
        // The change gets three frames to appear, far fewer than the 40 at rest.
        for (var frame = 0; frame < 3; frame++) renderer.Draw(stage, camera, 0);
        var after = renderer.Read();
        // A renderer without earlier frames cannot show anything stale, so its first picture
        // serves as the measure.
        using var anew = new WorldRenderer(drawing, 320, 180);
        anew.Draw(stage, camera, 0);
        var expected = anew.Read();
        Scene.DestroyNow(scene);
        // Other tests draw World.Stage too, so the shadow settings are replaced by plain ones
        // again.
        stage.Air = new();

        // The lid covers roughly 45 by 45 samples, about 2000, so a change that is really seen
        // passes 500 easily. Against the fresh picture, 20 of the 57600 samples may differ.
        Assert.True(Differing(before, after) > 500);
        Assert.InRange(Differing(expected, after), 0, 20);

        static int Differing(Picture first, Picture second)
        {
            var (one, other) = (new Pixels(first), new Pixels(second));
            var count = 0;
            for (var y = 0; y < 180; y++)
                for (var x = 0; x < 320; x++)
                {
                    var (a, b) = (one.At(x / 319f, y / 179f), other.At(x / 319f, y / 179f));
                    // Adds up the differences of the three colours: 5, 4 and 3 make 12 and still
                    // count as equal, 5, 4 and 4 do not.
                    if (Math.Abs(a.R - b.R) + Math.Abs(a.G - b.G) + Math.Abs(a.B - b.B) > 12) count++;
                }
            return count;
        }
    }

    /// <summary>
    /// A square of twice the given half width around the origin, made of two triangles and facing
    /// the cameras, which stand at negative Z. Its colour comes from its glow.
    /// </summary>
    static Mesh Pane(float half, Vector3 glow)
    {
        Vertex At(float x, float y) => new(new Vector3(x, y, 0) * half, -Vector3.UnitZ, glow, default, glow: 1);
        return new([At(-1, -1), At(-1, 1), At(1, 1), At(1, -1)], [0, 2, 1, 0, 3, 2]);
    }
}
