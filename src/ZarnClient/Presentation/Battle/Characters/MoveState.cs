/*
 * Walks a character along its Path, spending the time of a frame on one segment after another.
 * Enter rewinds to the first node, Update advances and reports whether the last node is reached,
 * and Exit clears the path and undoes the animation and any fade. Progress is kept on the
 * character, in CurrentPathNode and DistanceTravelledInSegment, so this state holds nothing of its
 * own. A segment takes its speed from the node where it begins and its move type from the node
 * where it ends.
 */
using System.Numerics;
using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>Moves along the path, in each frame as far as its time allows.</summary>
sealed class MoveState : BaseState<Character>
{
    const float HalfFloorChange = 0.5f;

    /// <summary>
    /// Divides as floats: 5 stairs give 0.1 for each node.
    /// </summary>
    public static float TimePerStairNode(int stairs) => HalfFloorChange / stairs;

    public override void Enter(Character character)
    {
        if (character.Path.Count == 0) return;
        (character.CurrentPathNode, character.DistanceTravelledInSegment) = (0, 0);
        character.Animated?.SetBoolAnimationParameter(ANIMATIONPARAMMOVE, true);
    }

    public override bool Update(Character character, float deltaTime)
    {
        if (character.Path.Count == 0) return true;
        var arrived = Walk(character, deltaTime);
        // Set in each frame, so a change of gear on the way is seen at once: gear 1 gives 0, gear
        // 3 gives 0.5.
        character.Animated?.SetFloatAnimationParameter(ANIMATIONPARAMMOVESPEED, ((int)character.Stats.SpeedGear - 1) * 0.25f);
        return arrived;
    }

    public override void Exit(Character character)
    {
        character.Animated?.SetBoolAnimationParameter(ANIMATIONPARAMMOVE, false);
        character.Animated?.SetFloatAnimationParameter(ANIMATIONPARAMMOVESPEED, 0);
        // a character that is interrupted on the stairs has to become fully visible again
        character.RenderObject.Appear();
        character.ClearPath();
    }

    static bool Walk(Character character, float time)
    {
        var path = character.Path;
        while (time > 0 && character.CurrentPathNode < path.Count - 1)
        {
            var (from, to) = (path[character.CurrentPathNode], path[character.CurrentPathNode + 1]);
            if (to.MoveType != MoveType.Teleport)
            {
                var length = Vector3.Distance(from.Position, to.Position);
                // A segment of length 10 at speed 5 with 4 already travelled has 1.2 seconds left.
                // A frame of 0.5 seconds ends inside it at 6.5; one of 1.5 seconds finishes it and
                // carries 0.3 into the next. A segment without length takes no time, and so never
                // reaches the division by length below.
                var left = length == 0 ? 0 : (length - character.DistanceTravelledInSegment) / from.Speed;
                if (left > time)
                {
                    character.DistanceTravelledInSegment += time * from.Speed;
                    character.RenderObject.SetPosition(
                        from.Position + (to.Position - from.Position) / length * character.DistanceTravelledInSegment);
                    LookAhead(character, from.Position, to);
                    Fade(character, to.MoveType, time);
                    return false;
                }
                Fade(character, to.MoveType, left);
                time -= left;
            }
            character.DistanceTravelledInSegment = 0;
            character.CurrentPathNode++;
            // Nodes in between need no position here, because the next partial step sets it from
            // its own start.
            if (character.CurrentPathNode < path.Count - 1) continue;
            character.RenderObject.SetPosition(to.Position);
            return true;
        }
        return false;
    }

    /// <summary>Who only changes his lane goes on looking where he looked, so that his face is seen.</summary>
    static void LookAhead(Character character, Vector3 from, Character.MoveData to)
    {
        if (to.MoveType is MoveType.StairsEnter or MoveType.StairsExit) character.RenderObject.LookAtIgnoreY(to.Position);
        else if (to.MoveType == MoveType.Basic) character.RotateToAbilityDirection(MathF.Sign(to.Position.X - from.X));
    }

    /// <summary>Fades out on the way into a staircase and in on the way out.</summary>
    static void Fade(Character character, MoveType moveType, float time)
    {
        var model = character.RenderObject;
        if (moveType is not (MoveType.StairsEnter or MoveType.StairsExit)) return;
        var enters = moveType == MoveType.StairsEnter;
        // The fade starts over only when its direction turns. StartFade also makes ElbowRoom leave
        // out whoever is vanishing into a staircase.
        if (model.StartFade != enters) (model.StartFade, model.LerpTime) = (enters, 0);
        model.Fade(time, enters ? 1 : 0, enters ? 0 : 1);
    }
}
