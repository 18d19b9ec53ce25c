/*
 * Looks up characters and rooms by their numbers and turns places in the world into places on the
 * screen. Null means that there is nothing to point at now, for example because no battle is
 * running.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using ZarnCore;
using ZarnCore.FortressMap;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>Finds characters and rooms that scripts refer to, and their positions on the screen.</summary>
public static class FTUEBattle
{
    public static Combatant? FindCharacter(int characterId) =>
        ZarnCore.Accessors.CombatSim is null
            ? null
            : CombatUtilities.GetFirstCombatant(Tables.Characters.Find(characterId));

    public static Combatant? FindAttacker(int characterId) =>
        ZarnCore.Accessors.CombatSim is null
            ? null
            : CombatUtilities.GetAttackingPartyMember(Tables.Characters.Find(characterId));

    /// <summary>
    /// The register is tested first, so that Instance is used only once it is initialized.
    /// </summary>
    public static IRoom? FindRoom(int roomId) => RoomPlacementRegister.Initialized ? RoomPlacementRegister.Instance.Find(roomId) : null;

    /// <summary>
    /// The camera's result is scaled as a share of the screen: 0.5 on a width of 1920 gives 960.
    /// </summary>
    public static Vector2? OnScreen(Vector3 place) =>
        World.Camera?.ToPicture(place) is { } seen ? new Vector2(seen.X, seen.Y) * Screen.Size : null;

    /// <summary>
    /// Both corners must have a place on the screen; otherwise there is no rectangle.
    /// </summary>
    public static Rect? OnScreen(Vector3 from, Vector3 to) =>
        OnScreen(from) is { } min && OnScreen(to) is { } max ? Rect.Between(min, max) : null;
}
