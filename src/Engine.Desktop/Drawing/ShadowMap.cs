using System.Numerics;
using Engine.Graphics;
using Raylib_cs;
using Material = Engine.Graphics.Material;

namespace Engine.Desktop.Drawing;

/// <summary>What the key light sees. Shadows of still things are kept as long as nothing of them changes.</summary>
sealed class ShadowMap(int size, Screen screen) : IDisposable
{
    readonly ShaderProgram still = new("shadow.vert", "shadow.frag");
    readonly ShaderProgram joints = new("shadow.vert", "shadow.frag", "JOINTS");
    readonly ShaderProgram copy = new("screen.vert", "copydepth.frag");
    readonly Target kept = new(size, size, null, true);
    readonly Target map = new(size, size, null, true);
    int keptState;

    public Matrix4x4 View { get; private set; }
    public uint Depth => map.Depth;

    public int Draw(IReadOnlyList<MeshRenderer> renderers, Air air)
    {
        View = LookAlongKey(air);
        var draws = 0;
        var state = StateOf(renderers);
        if (state != keptState)
        {
            keptState = state;
            kept.Begin();
            Rlgl.ClearScreenBuffers();
            still.Use().Set("viewProjection", View);
            foreach (var renderer in renderers)
                if (!IsRestless(renderer) && CastsShadow(renderer)) draws += Cast(renderer);
        }
        map.Begin();
        Rlgl.ClearScreenBuffers();
        copy.Use().Texture("depth", 0, kept.Depth);
        draws += screen.Draw();
        foreach (var renderer in renderers)
            if (IsRestless(renderer) && CastsShadow(renderer)) draws += Cast(renderer);
        return draws;
    }

    public void Dispose()
    {
        foreach (var one in (IDisposable[])[still, joints, copy, kept, map]) one.Dispose();
    }

    int Cast(MeshRenderer renderer)
    {
        if (renderer is JointedRenderer jointed) joints.Use().Set("viewProjection", View).Set("joints", JointRows.Of(jointed.Places));
        else still.Use().Set("viewProjection", View).Set("place", renderer.Transform.ToWorld);
        return GpuMesh.Of(renderer.Mesh!).Draw();
    }

    static bool CastsShadow(MeshRenderer renderer) => renderer is { Mesh: not null, SharedMaterial: { Shader: "lit", Queue: < Material.Transparent } };

    static bool IsRestless(MeshRenderer renderer) => renderer is JointedRenderer;

    static int StateOf(IReadOnlyList<MeshRenderer> renderers)
    {
        var state = new HashCode();
        foreach (var renderer in renderers)
        {
            if (IsRestless(renderer) || !CastsShadow(renderer)) continue;
            state.Add(renderer.Mesh);
            state.Add(renderer.Transform.ToWorld);
        }
        return state.ToHashCode();
    }

    static Matrix4x4 LookAlongKey(Air air)
    {
        var z = -air.ToKey;
        var x = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, z));
        var y = Vector3.Cross(z, x);
        var centre = air.ShadowCentre;
        return new Matrix4x4(x.X, y.X, z.X, 0, x.Y, y.Y, z.Y, 0, x.Z, y.Z, z.Z, 0, -Vector3.Dot(x, centre), -Vector3.Dot(y, centre), -Vector3.Dot(z, centre), 1)
            * Matrix4x4.CreateScale(1 / air.ShadowRadius, 1 / air.ShadowRadius, 1 / (air.ShadowRadius * 1.6f));
    }
}
