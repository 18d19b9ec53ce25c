/*
 * Collects the interface into one draw list and draws its calls in order, changing graphics state
 * only where a call differs from the one before. Draw runs both steps, while Paint and DrawAgain
 * do them singly, so one collected list can be drawn several times. The list is uploaded at the
 * first drawing after each Paint. Drawing ends by putting back state that raylib's own drawing
 * relies on.
 */
using System.Numerics;
using Engine.Graphics;
using Engine.Interface;
using Raylib_cs;
using Material = Engine.Graphics.Material;

namespace Engine.Desktop.Drawing;

/// <summary>Draws the interface over what is already there.</summary>
public sealed unsafe class InterfaceRenderer : IDisposable
{
    readonly DrawList list = new();
    readonly Dictionary<(string Shader, bool Masked, bool Plain), ShaderProgram> programs = [];
    /// <summary>
    /// Made along with the object, so a window must be open before one is constructed.
    /// </summary>
    readonly uint array = Rlgl.LoadVertexArray();
    uint vertexBuffer, indexBuffer;
    /// <summary>
    /// Sizes of the two buffers in bytes, not in vertices or indices.
    /// </summary>
    int vertexRoom, indexRoom;
    bool isUploaded;

    public void Draw(int width, int height)
    {
        Paint();
        // Runs before DrawAgain, which returns early on an empty list, so leftovers are freed in
        // that case too.
        GpuTexture.FreeLeftovers();
        DrawAgain(width, height);
    }

    /// <summary>Collects what the interface shows now, without drawing it.</summary>
    public void Paint()
    {
        Canvas.Paint(list);
        isUploaded = false;
    }

    /// <summary>Draws the interface as it was collected last, without later changes.</summary>
    public void DrawAgain(int width, int height)
    {
        if (list.Calls.Count == 0) return;
        if (!isUploaded) Upload();
        // Raylib gathers its own shapes and draws them late; flushing them here keeps them under
        // the interface and out of the state set below.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        // Colours count as already multiplied by their alpha: a source with alpha 0.25 is added
        // whole to 0.75 of what is there.
        Blending.Set(Blend.One, Blend.OneMinusSourceAlpha);
        Rlgl.EnableVertexArray(array);

        // The start values match no call, so the first one always sets the vertex pointers and a
        // program.
        var (firstVertex, program) = (-1, default(ShaderProgram));
        var (clip, mask, material, plain) = (default(Rect?), default(MaskShape?), default(Material), false);
        for (var i = 0; i < list.Calls.Count; i++)
        {
            var call = list.Calls[i];
            // Indices have 16 bits and count from the call's first vertex. Moving the pointers
            // instead lets the whole list hold more than 65536 vertices.
            if (call.FirstVertex != firstVertex) PointAt(firstVertex = call.FirstVertex);
            if (call.Clip != clip) Clip(clip = call.Clip);
            // Another texture alone doesn't need another program; only having one or none does.
            if (program is null || call.Mask != mask || call.Material != material || call.Texture is null != plain)
            {
                (mask, material, plain) = (call.Mask, call.Material, call.Texture is null);
                program = ProgramOf(material?.Shader ?? "", mask is not null, plain).Use().Set("screen", new Vector2(width, height));
                if (material is not null)
                {
                    // Starting over each hour keeps the float fine enough: just below 3600 its
                    // steps are about 0.0002 seconds.
                    program.Set("time", (float)(GameTime.RealNow % 3600));
                    foreach (var value in (ReadOnlySpan<string>)["_v0", "_v1", "_v2", "_UVTransform", "_Fill", "_GreyOverride"])
                        program.Set(value, material.Vector(value));
                }
                if (mask is { } shape)
                    program.Texture("mask", 1, GpuTexture.Of(shape.Texture))
                        .Set("maskAcross", new Vector3(shape.ToTexture.M11, shape.ToTexture.M21, shape.ToTexture.M31))
                        .Set("maskDown", new Vector3(shape.ToTexture.M12, shape.ToTexture.M22, shape.ToTexture.M32));
            }
            if (call.Texture is { } picture) program.Texture("picture", 0, GpuTexture.Of(picture));
            Rlgl.DrawVertexArrayElements(call.FirstIndex, call.IndexCount, null);
        }
        // A clip left on would also cut whatever is drawn next.
        if (clip is not null) Clip(null);
        HandBack();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        // A buffer that was never filled still has id 0, which OpenGL ignores when deleting.
        Rlgl.UnloadVertexBuffer(vertexBuffer);
        Rlgl.UnloadVertexBuffer(indexBuffer);
    }

    void Upload()
    {
        isUploaded = true;
        var vertices = list.Vertices;
        var indices = list.Indices;
        // The index buffer is remembered by the array open while it is bound, so the array is
        // opened before Fill.
        Rlgl.EnableVertexArray(array);
        fixed (InterfaceVertex* first = vertices)
            Fill(first, vertices.Length * sizeof(InterfaceVertex), ref vertexBuffer, ref vertexRoom, elements: false);
        fixed (ushort* first = indices)
            Fill(first, indices.Length * sizeof(ushort), ref indexBuffer, ref indexRoom, elements: true);
        Rlgl.DisableVertexArray();
    }

    static void Fill(void* data, int size, ref uint buffer, ref int room, bool elements)
    {
        // Grows to twice the need, so a slowly growing interface seldom reallocates: 1000 bytes
        // make room for 2000, and 2500 then for 5000. Old contents needn't be copied, because all
        // data is written below.
        if (size > room)
        {
            if (buffer != 0) Rlgl.UnloadVertexBuffer(buffer);
            room = size * 2;
            buffer = elements ? Rlgl.LoadVertexBufferElement(null, room, true) : Rlgl.LoadVertexBuffer(null, room, true);
        }
        if (elements) Rlgl.UpdateVertexBufferElements(buffer, data, size, 0);
        else Rlgl.UpdateVertexBuffer(buffer, data, size, 0);
    }

    void PointAt(int firstVertex)
    {
        var start = firstVertex * sizeof(InterfaceVertex);
        // The attributes refer to the buffer bound at the time they are set.
        Rlgl.EnableVertexBuffer(vertexBuffer);
        Attribute(0, 2, Rlgl.FLOAT, false, start);
        Attribute(1, 2, Rlgl.FLOAT, false, start + 8);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, true, start + 16);

        static void Attribute(uint place, int size, int type, bool normalised, int offset)
        {
            Rlgl.SetVertexAttribute(place, size, type, normalised, sizeof(InterfaceVertex), offset);
            Rlgl.EnableVertexAttribute(place);
        }
    }

    static void Clip(Rect? area)
    {
        if (area is not { } clip)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        Rlgl.EnableScissorTest();
        var (left, bottom) = ((int)MathF.Round(clip.X), (int)MathF.Round(clip.Y));
        // Rounding both edges, not the size, lets neighbouring areas meet without a gap: 10.4 to
        // 20.6 becomes 10 to 21, so 11 wide.
        Rlgl.Scissor(left, bottom, (int)MathF.Round(clip.Max.X) - left, (int)MathF.Round(clip.Max.Y) - bottom);
    }

    ShaderProgram ProgramOf(string shader, bool masked, bool plain)
    {
        if (programs.TryGetValue((shader, masked, plain), out var program)) return program;
        // An empty shader name falls out of the defines, leaving only MASKED and PLAIN where they
        // apply.
        string[] defines = [shader.ToUpperInvariant(), masked ? "MASKED" : "", plain ? "PLAIN" : ""];
        return programs[(shader, masked, plain)] = new("interface.vert", "interface.frag", defines.Where(define => define.Length > 0));
    }

    static void HandBack()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        // Slot 0 is chosen first so that it is the one left without a texture.
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }
}
