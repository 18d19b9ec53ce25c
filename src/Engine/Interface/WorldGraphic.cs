using Engine.Graphics;

namespace Engine.Interface;

/// <summary>
/// Shows the graphic on the same object in the world instead of on the screen, such as a text on a sign. One unit of the graphic is one
/// unit of the world, before the object's scale.
/// </summary>
public sealed class WorldGraphic : MeshRenderer
{
    const float PixelsPerUnit = 2;

    int shown = -1;

    protected override void OnLateUpdate()
    {
        if (SceneObject.Get<Graphic>() is not { } graphic) return;
        graphic.InWorld = true;
        var drawn = graphic.Build(PixelsPerUnit);
        if (drawn.Version == shown) return;
        shown = drawn.Version;
        SharedMaterial = FlatMaterial.Of(drawn.Pieces.Count > 0 ? drawn.Pieces[0].Texture : null);
        Mesh = drawn.IndexCount == 0 ? null : new([.. drawn.Vertices.ToArray().Select(InWorld)], drawn.Indices.ToArray());
    }

    static Vertex InWorld(InterfaceVertex vertex) =>
        FlatMaterial.Vertex(new(vertex.Position, 0), vertex.Uv, Color.FromPremultiplied(vertex.Color));
}
