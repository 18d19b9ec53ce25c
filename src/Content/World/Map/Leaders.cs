using System.Numerics;
using Content.World.Figures;
using Engine;
using Engine.Animation;
using Engine.Graphics;

namespace Content.World.Map;

/// <summary>The figures that lead camps and caves. They wait, and yawn when the game tells them that they are bored.</summary>
static class Leaders
{
    /// <summary>Figures are a third larger here than the house next to them would let in, or nobody would see them.</summary>
    const float Size = 0.2f;

    [TemplateFamily]
    public static IEnumerable<(string Name, Func<SceneObject> Build)> All() =>
        from figure in Pieces.Of<FigureAttribute, Figure>()
        select ($"{figure.Attribute.Name}_Kingdoms", (Func<SceneObject>)(() => Leader(figure.Attribute.Name)));

    static SceneObject Leader(string name)
    {
        var leader = ModelObjects.Jointed(ModelTemplates.Load(name)).With(
            new Animator(
                new AnimatorState("Idle", ModelTemplates.ClipOf(name, "Idle"))
                {
                    Ways = [new("Bored") { If = animator => animator.GetBool("Bored"), Blend = 0.2f }],
                },
                new AnimatorState("Bored", ModelTemplates.ClipOf(name, "Bored")) { Ways = [new("Idle") { AtEnd = true, Blend = 0.2f }] }),
            new VisibleFromNear());
        leader.Transform.LocalScale = new(Size);
        return leader;
    }
}

/// <summary>From farther away a figure is only a dot, and costs as much as a house.</summary>
sealed class VisibleFromNear : Component
{
    const float Farthest = 95;

    readonly List<MeshRenderer> parts = [];

    protected override void OnLateUpdate()
    {
        if (Engine.Graphics.World.Camera is not { } camera) return;
        parts.Clear();
        SceneObject.GetAllBelow(parts);
        foreach (var renderer in parts)
            renderer.Enabled = Vector3.DistanceSquared(camera.Transform.Position, Transform.Position) < Farthest * Farthest;
    }
}
