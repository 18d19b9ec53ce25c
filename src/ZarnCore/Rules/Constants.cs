namespace ZarnCore;

/// <summary>Ids and numbers that are used in code.</summary>
public static class Constants
{
    /// <summary>What makers can have drawn over the picture.</summary>
    [Flags]
    public enum DrawGizmos : uint { GameModeStateMachine = 2, FortressMapRenderer = 4, RoomPlacerComponent = 8, CombatDebugDraw = 16 }

    /// <summary>How many times as fast as usual the player can let a battle run.</summary>
    public const int FastestCombatSpeed = 4;

    public const int AttackerTeamID = 0;
    public const int DefenderTeamID = 1;
    public const int CombatStars = 3;

    /// <summary>The value for an unlimited range.</summary>
    public const int MaxRange = 255;

    /// <summary>An invisible object in the middle of the patrol, for rooms without a heart.</summary>
    public const int GuardCenterID = 248210912;

    /// <summary>An invisible character that shows the heroes' path.</summary>
    public const int PathPreviewID = -523319365;

    /// <summary>The card that is shown for a room that attackers can't see into.</summary>
    public const int HiddenRoomAttackCardID = -736639303;

    public const int ReflectionProjectileID = -1275937323;
    public const int ReflectionAbilityID = -1227843710;
    public const int TransferProjectileID = -1275937323;
    public const int TransferAbilityID = -1227843710;

    /// <summary>The values that a guild can choose for the medals that new members need.</summary>
    public static readonly int[] GuildMedalRequirements = [.. Enumerable.Range(0, 17).Select(step => step * 250)];
}
