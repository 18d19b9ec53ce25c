using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient.UI;

/// <summary>
/// Adds a room's defences, its guards and whom they summon to the room's model in the card details, with their looks at the card's level.
/// </summary>
static class RoomInhabitants
{
    /// <summary>People stand in an arc in front of what they guard or come from, at most this many degrees to each side.</summary>
    const float ArcDistance = 12, ArcDegrees = 70;

    /// <summary>Those of an earlier level make way.</summary>
    public static void MoveIn(Card card, Fluid3DObject view)
    {
        foreach (var earlier in view.RootObject!.Transform.Children.Where(child => child.SceneObject != view.RenderObject).ToList())
            Scene.Destroy(earlier.SceneObject);
        var room = Tables.Rooms[card.TargetId];
        var cell = CardUtilities.IsHatch(card) ? Nodes.StairwellCellToNavNodeScaler : Nodes.RoomCellToNavNodeScaler;
        var corner = -new Vector3(room.Width * cell.x, room.Height * cell.y, 1) * AStarInterface.NodeDistance / 2;
        var isFirst = true;
        foreach (var (thing, offset) in room.Objects)
        {
            var place = corner + new Vector3(offset.x, offset.y + thing.Look.Elevation, offset.z) * AStarInterface.NodeDistance;
            var model = Add(Models.At(thing.Look, card.Level), place, view);
            if (thing.Look.RotationBone is { Length: > 0 } bone && model?.Find(bone) is not null)
                model.Transform.LocalEulerAngles = new(0, 180, 0);
            if (isFirst) Gather([.. GuardsOf(room, card.Level)], place, view);
            Gather([.. SummonedBy(thing, card.Level)], place, view);
            isFirst = false;
        }
        view.RootObject!.SetLayerBelow(Layers.Ui3D);
        view.CacheRenderers();
    }

    static IEnumerable<string> GuardsOf(RoomRow room, int level) =>
        room.GuardIds.Select(guard => Models.At(Tables.Characters[guard].Look, level + room.GuardLevels));

    /// <summary>As many as can be there at the same time.</summary>
    static IEnumerable<string> SummonedBy(ObjectRow thing, int level) =>
        Tables.Abilities.Find(thing.PrimaryAbilityId) is { Summon: CharacterRow summoned } ability
            ? Enumerable.Repeat(Models.At(summoned.Look, level + ability.SpawnTuning3), ability.SpawnTuning1)
            : [];

    static void Gather(string[] models, Vector3 post, Fluid3DObject view)
    {
        for (var i = 0; i < models.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((2 * ArcDegrees * (i + 1) / (models.Length + 1) - ArcDegrees) * MathF.PI / 180);
            if (Add(models[i], post + new Vector3(ArcDistance * sin, 0, -ArcDistance * cos), view) is not { } figure) continue;
            figure.Transform.LocalEulerAngles = new(0, 180, 0);
            if (figure.GetBelow<Animator>() is { } motion && motion.HasState("Idle"))
                motion.Play("Idle", normalizedTime: Luck.Dice.NextSingle());
        }
    }

    static SceneObject? Add(string model, Vector3 place, Fluid3DObject view)
    {
        if (model.Length == 0 || Templates.Find(model) is not { } template) return null;
        var copy = Templates.Copy(template, view.RootObject!.Transform);
        copy.Transform.LocalPosition = place;
        return copy;
    }
}
