using System.Numerics;
using Engine.Graphics;
using Raylib_cs;
using Camera = Engine.Graphics.Camera;
using Material = Engine.Graphics.Material;

namespace Engine.Desktop.Drawing;

/// <summary>Draws a stage through a camera into a picture of its own. Needs an open window, shown or hidden.</summary>
public sealed class WorldRenderer : IDisposable
{
    /// <summary>Half floats: light may exceed 1.</summary>
    internal const PixelFormat Lit = PixelFormat.UncompressedR16G16B16A16;

    const int CullFront = 0, CullBack = 1;

    readonly DrawingClass drawingClass;
    readonly bool alone;
    readonly Screen screen = new();
    readonly ShadowMap shadows;
    readonly Dictionary<(string Shader, bool Joints), ShaderProgram> programs = [];
    readonly ShaderProgram sky = new("screen.vert", "sky.frag");
    readonly Texture detail = Noise.Make();
    readonly ParticleDrawing particles = new();
    readonly List<(float Distance, MeshRenderer Renderer)> transparent = [];
    Target scene;
    Finish finish;

    /// <param name="alone">Leaves out the sky: the picture is clear where nothing stands.</param>
    public WorldRenderer(DrawingClass drawingClass, int width, int height, bool alone = false)
    {
        this.drawingClass = drawingClass;
        this.alone = alone;
        shadows = new(drawingClass == DrawingClass.Still ? 4096 : 2048, screen);
        (scene, finish) = Targets(width, height);
    }

    int Scale => drawingClass == DrawingClass.Still ? 2 : 1;

    public int Width => finish.Output.Width;
    public int Height => finish.Output.Height;
    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    /// <summary>The finished picture; like everything that OpenGL draws, it stands on its head.</summary>
    public Texture2D Output => new() { Id = finish.Output.Colour, Width = Width, Height = Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };

    internal Target Target => finish.Output;

    public void Resize(int width, int height)
    {
        if ((width, height) == (Width, Height)) return;
        scene.Dispose();
        finish.Dispose();
        (scene, finish) = Targets(width, height);
    }

    public void Draw(Stage stage, Camera camera, float time)
    {
        Rlgl.DrawRenderBatchActive();
        GpuMesh.FreeLeftovers();
        GpuTexture.FreeLeftovers();
        DrawCalls = Triangles = 0;
        camera.Aspect = (float)Width / Height;

        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableBackfaceCulling();
        DrawCalls += shadows.Draw(stage.Renderers, stage.Air);

        scene.Begin();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.EnableBackfaceCulling();
        var frame = new Frame(stage, camera, time);
        transparent.Clear();
        foreach (var renderer in stage.Renderers)
        {
            if (renderer.Mesh is null || (camera.Layers >> renderer.SceneObject.Layer & 1) == 0) continue;
            if (renderer.SharedMaterial.Queue < Material.Transparent) Draw(renderer, frame);
            else transparent.Add((Vector3.Dot(renderer.Bounds.Centre - frame.Eye, frame.Ahead), renderer));
        }

        // after the solid things: only open sky pays for clouds
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        if (!alone) DrawSky(frame);
        Rlgl.EnableColorBlend();
        transparent.Sort(static (a, b) => a.Renderer.SharedMaterial.Queue != b.Renderer.SharedMaterial.Queue
            ? a.Renderer.SharedMaterial.Queue.CompareTo(b.Renderer.SharedMaterial.Queue)
            : b.Distance.CompareTo(a.Distance));
        foreach (var (_, renderer) in transparent)
        {
            var material = renderer.SharedMaterial;
            Blending.Set((Blend)material.Int("_SrcBlend", (int)Blend.SourceAlpha), (Blend)material.Int("_DstBlend", (int)Blend.OneMinusSourceAlpha));
            Draw(renderer, frame);
        }

        DrawCalls += particles.Draw(stage, camera, frame.View);

        DrawCalls += finish.Draw(scene, camera, stage.Air);
        HandBack();
    }

    public Picture Read() => Drawing.Picture.Read(finish.Output);

    public void Dispose()
    {
        scene.Dispose();
        finish.Dispose();
        particles.Dispose();
    }

    (Target, Finish) Targets(int width, int height) =>
        (new(width * Scale, height * Scale, Lit, true), new(width, height, Scale, screen, alone));

    readonly record struct Frame(Stage Stage, Camera Camera, float Time)
    {
        public readonly Matrix4x4 View = Camera.View * Camera.Projection;
        public readonly Vector3 Eye = Camera.Transform.Position, Ahead = Camera.Transform.Forward;
        public readonly HashSet<ShaderProgram> Prepared = [];
    }

    void Draw(MeshRenderer renderer, Frame frame)
    {
        var material = renderer.SharedMaterial;
        var jointed = renderer as JointedRenderer;
        var program = ProgramOf(material.Shader, jointed is not null).Use();
        if (frame.Prepared.Add(program)) Prepare(program, frame);
        if (jointed is not null) program.Set("joints", JointRows.Of(jointed.Places)).Set("sides", jointed.Light);
        else program.Set("place", renderer.Transform.ToWorld);
        program.Set("emission", material.Vector("_EmissionColor")).Set("alpha", material.Float("_Alpha", 1));
        if (material.Texture("_MainTex") is { } picture) program.Texture("picture", 3, GpuTexture.Of(picture));
        // what is mirrored shows its triangles the other way round
        var mirrored = renderer.Transform.ToWorld.GetDeterminant() < 0;
        if (mirrored) Rlgl.SetCullFace(CullFront);
        DrawCalls += GpuMesh.Of(renderer.Mesh!).Draw();
        if (mirrored) Rlgl.SetCullFace(CullBack);
        Triangles += renderer.Mesh!.Triangles;
    }

    /// <summary>What stays the same for all that one shader draws in a frame.</summary>
    void Prepare(ShaderProgram program, Frame frame)
    {
        var (stage, air) = (frame.Stage, frame.Stage.Air);
        var sparks = Math.Min(stage.Sparks.Count, Stage.MostSparks);
        Span<Vector4> at = stackalloc Vector4[Stage.MostSparks];
        Span<Vector3> colours = stackalloc Vector3[Stage.MostSparks];
        for (var i = 0; i < sparks; i++) (at[i], colours[i]) = (new(stage.Sparks[i].At, stage.Sparks[i].Reach), stage.Sparks[i].Colour);
        program.Set("viewProjection", frame.View).Set("time", frame.Time).Set("eye", frame.Eye)
            .Set("sparks", sparks).Set("sparkAt", at).Set("sparkColour", colours)
            .Set("toKey", air.ToKey).Set("keyColour", air.Key).Set("rimColour", air.Rim)
            .Set("shadowView", shadows.View).Set("shadowSoft", 0.55f / (2 * air.ShadowRadius)).Set("shadowBias", 0.0011f * 110 / air.ShadowRadius)
            .Set("fogNear", air.FogNear).Set("fogFar", air.FogFar).Set("fog", air.Fog)
            .Texture("shadowMap", 1, shadows.Depth).Texture("detail", 2, GpuTexture.Of(detail));
    }

    void DrawSky(Frame frame)
    {
        var (camera, air) = (frame.Camera, frame.Stage.Air);
        var lens = MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        sky.Use().Set("forward", frame.Ahead).Set("right", camera.Transform.Right).Set("up", camera.Transform.Up).Set("lens", new Vector2(lens * camera.Aspect, lens))
            .Set("time", frame.Time).Set("toMoon", air.ToMoon).Set("moonSize", air.MoonSize)
            .Set("band", air.Sky).Set("stops", air.SkyStops).Texture("detail", 2, GpuTexture.Of(detail));
        DrawCalls += screen.Draw();
    }

    ShaderProgram ProgramOf(string shader, bool joints)
    {
        if (programs.TryGetValue((shader, joints), out var program)) return program;
        string[] defines = [$"TAPS {(drawingClass == DrawingClass.Still ? 12 : 8)}", .. joints ? ["JOINTS"] : (string[])[]];
        program = shader switch
        {
            "shade" => new("glow.vert", "glow.frag", "SHADE"),
            _ => new(shader + ".vert", shader + ".frag", defines),
        };
        return programs[(shader, joints)] = program;
    }

    /// <summary>Text and interface are drawn next and expect things as Raylib left them.</summary>
    static void HandBack()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }
}
