using System.Numerics;
using Raylib_cs;
using Camera = Engine.Graphics.Camera;

namespace Engine.Desktop.Drawing;

/// <summary>
/// The shadows that moving things throw on a picture of all that stands still. The picture is divided into tiles, and each knows which
/// part of the shadow map it shows, so that only those with a moving shadow have to be looked at.
/// </summary>
sealed class Thrown(ShadowMap shadows, Screen screen) : IDisposable
{
    const int Tile = 16, MostBoxes = 64;

    readonly ShaderProgram reach = new("screen.vert", "reach.frag", $"TILE {Tile}");
    readonly ShaderProgram program = new("thrown.vert", "thrown.frag", $"TILE {Tile}", $"MOST {MostBoxes}", $"TAPS {ShadowMap.Taps}");
    readonly Vector3[] low = new Vector3[MostBoxes], high = new Vector3[MostBoxes];
    readonly uint array = Rlgl.LoadVertexArray();
    Target? tiles;
    Matrix4x4 toLight;

    /// <summary>Notes where on the shadow map each tile lies. Call it after the picture was drawn.</summary>
    public void Learn(Target kept, Camera camera)
    {
        Matrix4x4.Invert(camera.View * camera.Projection, out var toWorld);
        toLight = toWorld * shadows.View;
        var (columns, lines) = ((kept.Width + Tile - 1) / Tile, (kept.Height + Tile - 1) / Tile);
        if (tiles is null || (tiles.Width, tiles.Height) != (columns, lines))
        {
            tiles?.Dispose();
            tiles = new(columns, lines, WorldRenderer.Lit, twice: true);
        }
        tiles.Begin();
        reach.Use().Set("toLight", toLight).Texture("depth", 4, kept.Depth);
        screen.Draw();
    }

    /// <param name="kept">The picture, with its depth and with what of it is key light.</param>
    public void Draw(Target kept)
    {
        var boxes = Math.Min(shadows.Moving.Count, MostBoxes);
        if (boxes == 0) return;
        for (var i = 0; i < shadows.Moving.Count; i++)
        {
            var (from, to) = shadows.Moving[i];
            var at = Math.Min(i, MostBoxes - 1);
            (low[at], high[at]) = i == at ? (from, to) : (Vector3.Min(low[at], from), Vector3.Max(high[at], to));
        }
        shadows.SetOn(program.Use(), onlyStill: false).Set("toLight", toLight).Set("boxes", boxes).Set("low", low).Set("high", high)
            .Texture("shown", 0, kept.Colour).Texture("byKey", 3, kept.Other).Texture("depth", 4, kept.Depth)
            .Texture("stillMap", 5, shadows.DepthOfStill).Texture("least", 6, tiles!.Colour).Texture("most", 8, tiles.Other);
        Rlgl.DisableDepthTest();
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, tiles.Width * tiles.Height * 6);
        Rlgl.DisableVertexArray();
        Rlgl.EnableDepthTest();
    }

    public void Dispose()
    {
        tiles?.Dispose();
        Rlgl.UnloadVertexArray(array);
    }
}
