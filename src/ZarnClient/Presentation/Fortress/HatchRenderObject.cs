using System.Numerics;
using Engine;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>The model of a hatch. Outside build mode its combatant is shown; build mode shows a model that does nothing.</summary>
public sealed class HatchRenderObject : BuildItemRenderObject<IHatch>
{
    const float HalfCell = 2.5f;

    SceneObject? hatchObject;

    public HatchRenderObject(IHatch hatch, Transform parent) : base(hatch, parent, "hatchRoot")
    {
        if (!BuildItemUtilities.InBuildMode) return;
        if (Templates.Find(Models.At(hatch.Object.Look, hatch.Level)) is not { } template) return;
        hatchObject = Templates.Copy(template, RootTransform);
        hatchObject.Transform.LocalPosition = CalculateStationaryCombatantOffset(hatch);
    }

    /// <summary>The position of the combatant, relative to the middle of the cell.</summary>
    public static Vector3 CalculateStationaryCombatantOffset(IHatch hatch)
    {
        var (_, offset) = hatch.Rules.Objects.First();
        return new Vector3(offset.x - HalfCell, offset.y - HalfCell, offset.z) * AStarInterface.NodeDistance;
    }

    /// <summary>Replaces the model by the combatant.</summary>
    public void ParentCombatRendererType(Transform presentation)
    {
        presentation.SetParent(RootTransform);
        Scene.Destroy(hatchObject);
        hatchObject = null;
    }
}
