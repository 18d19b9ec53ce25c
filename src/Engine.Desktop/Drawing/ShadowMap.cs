using System.Numerics;
using Engine.Graphics;
using Raylib_cs;
using Material = Engine.Graphics.Material;
using Rectangle = System.Drawing.Rectangle;

namespace Engine.Desktop.Drawing;

/// <summary>The depths that the key light sees. Shadows of still things are kept until one of them changes.</summary>
sealed class ShadowMap(int size, Screen screen) : IDisposable
{
    /// <summary>How many looks at the map make one soft shadow; twice as many in single pictures.</summary>
    public const int Taps = 6;

    /// <summary>All materials cast the same shadow.</summary>
    static readonly Material Any = new("shadow");

    readonly ShaderProgram still = new("shadow.vert", "shadow.frag");
    readonly ShaderProgram many = new("shadow.vert", "shadow.frag", "CROWD");
    readonly ShaderProgram joints = new("shadow.vert", "shadow.frag", "JOINTS");
    readonly ShaderProgram copy = new("screen.vert", "copydepth.frag");
    readonly Target kept = new(size, size, null, true);
    readonly Target map = new(size, size, null, true);
    readonly List<MeshRenderer> standing = [], restless = [];
    readonly Stillness stillness = new();
    readonly Crowds crowds = new();
    readonly Rectangle whole = new(0, 0, size, size);
    int keptState;
    Air air = new();

    /// <summary>
    /// The parts of the map with shadows of moving things, which the next frame has to clean, and how near to the light those are.
    /// </summary>
    readonly List<(Rectangle Area, float Near)> touched = [];

    readonly List<(Vector3 Low, Vector3 High)> moving = [];

    public Matrix4x4 View { get; private set; }

    /// <summary>Changes with the shadows of all that stands still.</summary>
    public int StateOfStill { get; private set; }

    public uint DepthOfStill => kept.Depth;

    /// <summary>Boxes around all that the moving things can darken, as the light sees them.</summary>
    public IReadOnlyList<(Vector3 Low, Vector3 High)> Moving => moving;

    public int Draw(IReadOnlyList<MeshRenderer> renderers, Air air)
    {
        this.air = air;
        View = LookAlongKey(air);
        Sort(renderers, air);
        still.Use().Set("viewProjection", View);
        joints.Use().Set("viewProjection", View);
        var draws = 0;
        if (StateOfStill != keptState)
        {
            keptState = StateOfStill;
            touched.Clear();
            touched.Add((whole, 0));
            kept.Begin();
            Rlgl.ClearScreenBuffers();
            many.Use().Set("viewProjection", View);
            foreach (var renderer in standing) crowds.Add(renderer.Mesh!, Any, renderer.Transform.ToWorld);
            draws += crowds.Draw(static _ => { }).DrawCalls;
        }
        map.Begin();
        Rlgl.EnableScissorTest();
        copy.Use().Texture("depth", 0, kept.Depth);
        foreach (var (area, _) in touched)
        {
            Rlgl.Scissor(area.X, area.Y, area.Width, area.Height);
            Rlgl.ClearScreenBuffers();
            draws += screen.Draw();
        }
        Rlgl.DisableScissorTest();
        touched.Clear();
        foreach (var renderer in restless)
        {
            draws += Cast(renderer);
            Touch(ShadowOf(renderer.Bounds));
        }
        moving.Clear();
        foreach (var (area, near) in touched)
        {
            var (low, high) = (new Vector2(area.Left, area.Top), new Vector2(area.Right, area.Bottom));
            moving.Add((new(2 * low / size - Vector2.One, near), new(2 * high / size - Vector2.One, 1)));
        }
        return draws;
    }

    /// <summary>Gives a shader all that it needs to find out where the light arrives.</summary>
    /// <param name="onlyStill">Moving things cast no shadow.</param>
    public ShaderProgram SetOn(ShaderProgram program, bool onlyStill) => program.Set("shadowView", View)
        .Set("shadowSoft", air.ShadowEdge / (2 * air.ShadowRadius))
        .Set("shadowBias", 0.22f * air.ShadowEdge / air.ShadowRadius)
        .Set("shadowLift", 0.45f * air.ShadowEdge)
        .Texture("shadowMap", 1, onlyStill ? kept.Depth : map.Depth);

    public void Dispose()
    {
        foreach (var one in (IDisposable[])[kept, map, crowds]) one.Dispose();
    }

    /// <summary>The pixels that a thing can darken, with room for the arms of figures, which reach beyond their bounds.</summary>
    (Rectangle, float) ShadowOf(Bounds bounds)
    {
        var middle = Vector3.Transform(bounds.Centre, View);
        var (across, reach) = ((middle + Vector3.One) * size / 2, bounds.Extents.Length() * 1.5f / air.ShadowRadius);
        var pixels = (int)(reach * size / 2) + 2;
        var area = new Rectangle((int)across.X - pixels, (int)across.Y - pixels, 2 * pixels, 2 * pixels);
        return (Rectangle.Intersect(whole, area), middle.Z - reach);
    }

    /// <summary>Joins parts where that makes less to clean than cleaning each of them.</summary>
    void Touch((Rectangle Area, float Near) part)
    {
        for (var i = touched.Count - 1; i >= 0; i--)
        {
            var (area, near) = touched[i];
            var both = Rectangle.Union(area, part.Area);
            if (both.Width * both.Height > area.Width * area.Height + part.Area.Width * part.Area.Height) continue;
            part = (both, MathF.Min(near, part.Near));
            touched.RemoveAt(i);
        }
        touched.Add(part);
    }

    int Cast(MeshRenderer renderer)
    {
        if (renderer is JointedRenderer jointed) joints.Use().Set("joints", JointRows.Of(jointed.Places));
        else still.Use().Set("place", renderer.Transform.ToWorld);
        return GpuMesh.Of(renderer.Mesh!).Draw();
    }

    /// <summary>
    /// Separates still things from those that have just moved, and leaves out those too far away to cast a shadow into the picture.
    /// </summary>
    void Sort(IReadOnlyList<MeshRenderer> renderers, Air air)
    {
        standing.Clear();
        restless.Clear();
        var state = new HashCode();
        state.Add(View);
        foreach (var renderer in renderers)
        {
            if (renderer is not { Mesh: not null, SharedMaterial: { Shader: "lit", Queue: < Material.Transparent } }) continue;
            var bounds = renderer.Bounds;
            if (Vector3.Distance(Vector3.Clamp(air.ShadowCentre, bounds.Min, bounds.Max), air.ShadowCentre) > air.ShadowRadius) continue;
            if (renderer is JointedRenderer || !stillness.IsAtRest(renderer))
            {
                restless.Add(renderer);
                continue;
            }
            standing.Add(renderer);
            state.Add(renderer.Mesh);
            state.Add(renderer.Transform.ToWorld);
        }
        StateOfStill = state.ToHashCode();
    }

    static Matrix4x4 LookAlongKey(Air air)
    {
        var z = -air.ToKey;
        var x = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, z));
        var y = Vector3.Cross(z, x);
        var centre = air.ShadowCentre;
        return new Matrix4x4(
                x.X, y.X, z.X, 0, x.Y, y.Y, z.Y, 0, x.Z, y.Z, z.Z, 0,
                -Vector3.Dot(x, centre),
                -Vector3.Dot(y, centre),
                -Vector3.Dot(z, centre),
                1) * Matrix4x4.CreateScale(1 / air.ShadowRadius, 1 / air.ShadowRadius, 1 / (air.ShadowRadius * 1.6f));
    }
}
