using System.Numerics;
using Engine.Graphics;
using Raylib_cs;
using Camera = Engine.Graphics.Camera;
using Material = Engine.Graphics.Material;
using Mesh = Engine.Graphics.Mesh;

namespace Engine.Desktop.Drawing;

/// <summary>Draws a stage, as seen by a camera, into a texture. Needs an open window, visible or hidden.</summary>
public sealed class WorldRenderer : IDisposable
{
    /// <summary>Half floats, because light may exceed 1.</summary>
    internal const PixelFormat Lit = PixelFormat.UncompressedR16G16B16A16;

    const int CullFront = 0, CullBack = 1;

    /// <summary>For each unit of distance: about a pixel and a half in a picture 720 high.</summary>
    const float OutlineThickness = 0.0015f;

    /// <summary>From far away the line would otherwise fill the gaps between rungs and arms.</summary>
    const float ThickestOutline = 0.3f;

    /// <summary>Coarse meshes are used where a pixel shows at least this many world units; without a graphics card much earlier.</summary>
    const float FarFrom = 0.45f, FarFromIfLow = 0.16f;

    readonly DrawingClass drawingClass;
    readonly bool low, alone;
    readonly Screen screen = new();
    ShaderProgram? rough, smooth;
    readonly ShadowMap? shadows;
    readonly Dictionary<(string Shader, string Form, bool Clouds, bool IsKept), ShaderProgram> programs = [];
    readonly Crowds solids = new(), lights = new();
    readonly SkyDrawing sky;
    readonly Backdrop? backdrop;
    readonly Texture detail = Noise.Detail.Value;
    readonly ParticleDrawing particles;
    readonly List<Seen> solid = [], single = [], outlined = [], transparent = [];
    readonly HashSet<ShaderProgram> prepared = [];
    readonly Action<Material> readyCrowd;
    readonly Backdrop.Painter drawStanding;
    Frame current, kept, inCrowd;
    bool showsSky;
    Target scene;

    /// <summary>Null with the Low class, whose shaders compute the final colours themselves.</summary>
    Finish? finish;

    /// <param name="alone">Leaves out the sky, so that the background is transparent.</param>
    public WorldRenderer(DrawingClass drawingClass, int width, int height, bool alone = false)
    {
        this.drawingClass = drawingClass;
        this.alone = alone;
        low = drawingClass == DrawingClass.Low;
        shadows = low ? null : new(drawingClass == DrawingClass.Still ? 4096 : 2048, screen);
        readyCrowd = material => Ready(material, "CROWD", inCrowd);
        sky = new(screen, low);
        backdrop = alone || drawingClass == DrawingClass.Still ? null : new(shadows, screen);
        drawStanding = DrawStanding;
        particles = new(low);
        (scene, finish) = Targets(width, height);
    }

    int Scale => drawingClass == DrawingClass.Still ? 2 : 1;

    public int Width => scene.Width / Scale;
    public int Height => scene.Height / Scale;
    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    /// <summary>The finished picture. Its first row is the lowest one, as always with OpenGL.</summary>
    internal Target Target => finish?.Output ?? scene;

    public void Resize(int width, int height)
    {
        if ((width, height) == (Width, Height)) return;
        scene.Dispose();
        finish?.Dispose();
        (scene, finish) = Targets(width, height);
    }

    /// <summary>Draws a picture to be read, or to be used as a texture.</summary>
    public void Draw(Stage stage, Camera camera, float time)
    {
        Prepare(stage, camera, time);
        if (finish is null) return;
        Rlgl.DisableColorBlend();
        DrawCalls += finish.Keep();
        HandBack();
    }

    /// <summary>Draws the prepared picture into whatever is open for drawing, without depth and blending.</summary>
    internal void Show(bool smoothsEdges)
    {
        if (finish is not null) finish.Show();
        else
        {
            var last = smoothsEdges ? smooth ??= new("screen.vert", "smooth.frag") : rough ??= new("screen.vert", "copy.frag");
            last.Use().Set("texel", new Vector2(1f / Width, 1f / Height)).Texture("picture", 0, scene.Colour);
            screen.Draw();
        }
    }

    /// <summary>Draws all but the last step of a picture, which <see cref="Show"/> does.</summary>
    internal void Prepare(Stage stage, Camera camera, float time)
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
        if (shadows is not null) DrawCalls += shadows.Draw(stage.Renderers, stage.Air);
        showsSky = !alone && SkyDrawing.IsSeenBy(camera, stage.Air);
        if (showsSky) sky.Prepare(camera, stage.Air, Width, Height, time, GpuTexture.Of(detail));

        scene.Begin();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.EnableBackfaceCulling();
        var frame = current = new(stage, camera, time, low ? FarFromIfLow : FarFrom);
        stage.DrawnIn = GameTime.Frame;
        prepared.Clear();
        backdrop?.Begin(stage.Air, stage.Sparks);
        SortWhatIsSeen(frame);
        backdrop?.Show(scene, camera, showsSky && !low, drawStanding);
        DrawSolid(solid, frame);
        if (showsSky && backdrop is null) DrawSky(frame);

        outlined.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        foreach (var (renderer, distance) in outlined) DrawOutlined((JointedRenderer)renderer, distance, frame);
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        DrawTransparent(frame);
        Blending.Set(Blend.One, Blend.One);
        Draw(lights, frame);
        DrawCalls += particles.Draw(stage, camera, frame.View);

        if (finish is not null) DrawCalls += finish.Draw(scene, camera, stage.Air, backdrop?.IsSteady == true);
        HandBack();
    }

    /// <summary>Waits until the graphics card has finished the picture.</summary>
    public void Wait() => Target.Wait();

    public Picture Read() => Drawing.Picture.Read(Target);

    public void Dispose()
    {
        scene.Dispose();
        finish?.Dispose();
        particles.Dispose();
        solids.Dispose();
        lights.Dispose();
        sky.Dispose();
        backdrop?.Dispose();
        shadows?.Dispose();
    }

    (Target, Finish?) Targets(int width, int height) => low
        ? (new(width, height, PixelFormat.UncompressedR8G8B8A8, true), null)
        : (new(width * Scale, height * Scale, Lit, true), new(width, height, Scale, screen, alone));

    /// <param name="IsKept">Whether a backdrop is being drawn, which shadows will be thrown on.</param>
    /// <param name="FarFrom">Where coarse meshes are used.</param>
    readonly record struct Frame(Stage Stage, Camera Camera, float Time, float FarFrom, bool IsKept = false)
    {
        public readonly Matrix4x4 View = Camera.View * Camera.Projection;
        public readonly Vector3 Eye = Camera.Transform.Position, Ahead = Camera.Transform.Forward;
    }

    static int Compare(MeshRenderer a, MeshRenderer b) => a.SharedMaterial.Queue.CompareTo(b.SharedMaterial.Queue);

    void SortWhatIsSeen(Frame frame)
    {
        solid.Clear();
        outlined.Clear();
        transparent.Clear();
        foreach (var renderer in frame.Stage.Renderers)
        {
            if (renderer.Mesh is null || (frame.Camera.Layers >> renderer.SceneObject.Layer & 1) == 0) continue;
            var bounds = renderer.Bounds;
            // A figure's arms reach beyond its bounds.
            if (!frame.Camera.Sees(bounds.Centre, bounds.Extents.Length() * (renderer is JointedRenderer ? 1.5f : 1))) continue;
            if (renderer is JointedRenderer figure) figure.SeenIn = GameTime.Frame;
            var seen = new Seen(renderer, Vector3.Dot(bounds.Centre - frame.Eye, frame.Ahead));
            var material = renderer.SharedMaterial;
            if (CrowdOf(renderer, material) == lights) Join(lights, seen, frame);
            else if (material.Queue >= Material.Transparent) transparent.Add(seen);
            else if (OutlineOf(renderer).W > 0) outlined.Add(seen);
            else if (backdrop?.Take(seen) != true) solid.Add(seen);
        }
    }

    void DrawStanding(List<Seen> things, Backdrop.Purpose purpose)
    {
        if (purpose == Backdrop.Purpose.Backdrop) kept = current with { IsKept = shadows is not null, FarFrom = FarFrom };
        var frame = purpose == Backdrop.Purpose.Picture ? current : kept with { Time = current.Time };
        DrawSolid(things, frame);
        if (showsSky) DrawSky(frame);
    }

    /// <summary>
    /// Crowds come first, because they are cheap and hide much of the ground. Then the nearest hide what is behind them.
    /// </summary>
    void DrawSolid(List<Seen> things, Frame frame)
    {
        single.Clear();
        foreach (var seen in things)
        {
            if (CrowdOf(seen.Renderer, seen.Renderer.SharedMaterial) is { } crowd) Join(crowd, seen, frame);
            else single.Add(seen);
        }
        Draw(solids, frame);
        single.Sort(static (a, b) => Compare(a.Renderer, b.Renderer) is not 0 and var order ? order : a.Distance.CompareTo(b.Distance));
        foreach (var (renderer, distance) in single) Draw(renderer, distance, frame);
    }

    void Join(Crowds crowd, Seen seen, Frame frame) => crowd.Add(
        MeshOf(seen.Renderer, seen.Distance, frame), seen.Renderer.SharedMaterial, seen.Renderer.Transform.ToWorld, seen.Distance);

    /// <summary>It is drawn after solid things, so that clouds are computed only where they are visible.</summary>
    void DrawSky(Frame frame)
    {
        // no shadow falls on it
        if (frame.IsKept) Rlgl.ActiveDrawBuffers(1);
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        DrawCalls += sky.Draw(frame.Camera, frame.Stage.Air, frame.Time, GpuTexture.Of(detail));
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        if (frame.IsKept) Rlgl.ActiveDrawBuffers(2);
    }

    void DrawTransparent(Frame frame)
    {
        transparent.Sort(static (a, b) =>
            Compare(a.Renderer, b.Renderer) is not 0 and var order ? order : b.Distance.CompareTo(a.Distance));
        foreach (var (renderer, distance) in transparent)
        {
            var material = renderer.SharedMaterial;
            if (material.Queue >= Material.BeforeAll) Rlgl.DisableDepthTest();
            Blending.Set(
                (Blend)material.Int("_SrcBlend", (int)Blend.SourceAlpha), (Blend)material.Int("_DstBlend", (int)Blend.OneMinusSourceAlpha));
            if (renderer is JointedRenderer) DrawFading(renderer, distance, frame);
            else Draw(renderer, distance, frame);
        }
        Rlgl.EnableDepthTest();
    }

    /// <summary>Only the surface of a figure that fades is seen, not what is inside it.</summary>
    void DrawFading(MeshRenderer figure, float distance, Frame frame)
    {
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
        Rlgl.ColorMask(false, false, false, false);
        Draw(figure, distance, frame);
        Rlgl.ColorMask(true, true, true, true);
        Draw(figure, distance, frame);
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
    }

    /// <summary>
    /// First the same figure a little fatter, in one colour and as if it weren't there: the figure itself covers all of that but the rim.
    /// Whoever stands farther away has been drawn already, so the line also runs between figures.
    /// </summary>
    void DrawOutlined(JointedRenderer figure, float distance, Frame frame)
    {
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        var program = ProgramOf("outline", "", frame).Use();
        if (prepared.Add(program)) Prepare(program, frame);
        var outline = OutlineOf(figure);
        var thickness = Math.Min(ThickestOutline, OutlineThickness * Math.Max(distance, 40));
        program.Set("joints", JointRows.Of(figure.Places)).Set("outline", outline with { W = outline.W * thickness });
        DrawCalls += GpuMesh.Of(MeshOf(figure, distance, frame)).Draw();
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
        Draw(figure, distance, frame);
    }

    static Vector4 OutlineOf(MeshRenderer renderer) =>
        renderer is JointedRenderer ? renderer.SharedMaterial.Vector("_OutlineColor") : default;

    void Draw(MeshRenderer renderer, float distance, Frame frame)
    {
        var material = renderer.SharedMaterial;
        var jointed = renderer as JointedRenderer;
        var program = Ready(material, jointed is null ? "" : "JOINTS", frame);
        if (jointed is not null) program.Set("joints", JointRows.Of(jointed.Places)).Set("sides", jointed.Light);
        else program.Set("place", renderer.Transform.ToWorld);
        // Mirroring reverses the order of a triangle's corners.
        var mirrored = renderer.Transform.ToWorld.GetDeterminant() < 0;
        if (mirrored) Rlgl.SetCullFace(CullFront);
        var mesh = MeshOf(renderer, distance, frame);
        DrawCalls += GpuMesh.Of(mesh).Draw();
        if (mirrored) Rlgl.SetCullFace(CullBack);
        Triangles += mesh.Triangles;
    }

    void Draw(Crowds crowd, Frame frame)
    {
        inCrowd = frame;
        var (calls, triangles) = crowd.Draw(readyCrowd);
        DrawCalls += calls;
        Triangles += triangles;
    }

    /// <summary>Solid things and added light look the same in any order, so those that are alike can be drawn together.</summary>
    Crowds? CrowdOf(MeshRenderer renderer, Material material)
    {
        if (renderer is JointedRenderer || renderer.Transform.ToWorld.GetDeterminant() < 0) return null;
        if (material is { Shader: "lit", Queue: < Material.Transparent }) return solids;
        return material.Shader == "glow" && material.Int("_DstBlend") == (int)Blend.One ? lights : null;
    }

    Mesh MeshOf(MeshRenderer renderer, float distance, Frame frame) =>
        renderer.FarMesh is { } far && frame.Camera.Grain(distance, scene.Height) > frame.FarFrom * renderer.Fineness
            ? far
            : renderer.Mesh!;

    /// <param name="form">Whether the shader moves joints or draws a crowd: "JOINTS", "CROWD" or nothing.</param>
    ShaderProgram Ready(Material material, string form, Frame frame)
    {
        var program = ProgramOf(material.Shader, form, frame).Use();
        if (prepared.Add(program)) Prepare(program, frame);
        program.Set("emission", material.Vector("_EmissionColor")).Set("alpha", material.Float("_Alpha", 1))
            .Set("tint", material.Vector("_TintColor", Vector4.One)).Set("livery", material.Vector("_Livery"))
            .Set("sheet", material.Vector("_MainTex_ST"));
        if (material.Texture("_MainTex") is { } picture) program.Texture("picture", 3, GpuTexture.Of(picture));
        return program;
    }

    /// <summary>Sets the values that are the same for everything that a shader draws in this frame.</summary>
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
            .Set("fogNear", air.FogNear).Set("fogFar", air.FogFar).Set("fog", air.Fog)
            .Set("cloudShade", air.CloudShade).Texture("detail", 2, GpuTexture.Of(detail))
            // particles share their shader with pictures in the world
            .Set("brilliance", 0f).Set("glows", 0f);
        if (shadows is null) program.SetGrading(air, alone);
        else shadows.SetOn(program, frame.IsKept);
    }

    ShaderProgram ProgramOf(string shader, string form, Frame frame)
    {
        // shadows of clouds take time without a graphics card, even where there are none
        var clouds = !low && shader == "lit" && frame.Stage.Air.CloudShade > 0;
        var key = (shader, form, clouds, frame.IsKept);
        if (programs.TryGetValue(key, out var program)) return program;
        string[] defines =
        [
            low ? "LOW" : $"TAPS {(drawingClass == DrawingClass.Still ? 2 : 1) * ShadowMap.Taps}",
            .. form == "" ? (string[])[] : [form],
            .. clouds ? (string[])["CLOUDS"] : [],
            .. frame.IsKept ? (string[])["KEPT"] : [],
        ];
        program = shader switch
        {
            "shade" => new("glow.vert", "glow.frag", [.. defines, "SHADE"]),
            "flow" => new("glow.vert", "flow.frag", defines),
            "sea" => new("ground.vert", "sea.frag", defines),
            "turf" => new("ground.vert", "ground.frag", [.. defines, "TURF"]),
            "lit" when low => new("lit.vert", "plain.frag", defines),
            _ => new(shader + ".vert", shader + ".frag", defines),
        };
        return programs[key] = program;
    }

    /// <summary>Restores OpenGL's state as Raylib expects it, for what is drawn next.</summary>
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
