/*
 * Ties characters to pooled paths: a request starts where the character stands, and a good result
 * replaces the path it held, with one claim for as long as it is kept.
 */
using TolmCommon.Core;
using XnaGeometry;

namespace ZarnCore;

public static partial class AStarInterface
{
    public static ABPath RequestPath(CombatCharacter character, Int3 target, Action<ABPath> callback, ObstaclePenaltyType penaltyType)
    {
        var path = Manager.StartPath(character.Position, target, callback, character.IsFlying, penaltyType);
        // Filling the set after the request is early enough, because the search waits for
        // CompletePaths. An ID of 0 means no hatch.
        if (character.BlockingHatch != 0 && CombatUtilities.GetCombatantFromId(character.BlockingHatch) is StationaryCombatant hatch)
            hatch.GetFootprint(path.PositionsToUseFullObstacle);
        return path;
    }

    public static void ReleasePath(CombatCharacter character)
    {
        character.Path?.Release();
        // Prevents a second release of the same claim.
        character.Path = null;
    }

    public static void ProcessReturnedPath(CombatCharacter character, ABPath path)
    {
        ReleasePath(character);
        if (path.Error)
            Log.Warning($"CharacterIndex {character.Rules.Index} with End Point {path.EndPoint} and Target Position "
                + $"{character.TargetPosition} has bad path: {path.ErrorLog}");
        else
        {
            // The path's own claim from the request ends after the callback; without this one it
            // would return to the pool while in use.
            path.Claim();
            character.Path = path;
        }
    }
}
