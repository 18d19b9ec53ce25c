/*
 * Holds the player levels that open the features of the game, and the key of the lesson that ends
 * the introduction. Tuning.Unlocks hands out the current record, whose values can't be set after
 * it is built, so a changed level is seen only by asking there again.
 */
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>The player's level from which something is there.</summary>
public sealed record UnlocksTuning
{
    /// <summary>
    /// The text in Key is the name in the data and often differs from the property: Raids, for one,
    /// stands there as levelForPvP. Search the data for the key, not for the property.
    /// </summary>
    [Key("levelForBuildMode")] public int BuildMode { get; init; }
    [Key("levelForSpeedUp")] public int SpeedUp { get; init; }
    [Key("spellsUnlockLevel")] public int Spells { get; init; }
    [Key("levelForPvP")] public int Raids { get; init; }
    [Key("dailyMissionsUnlockLevel")] public int DailyMissions { get; init; }
    [Key("guildFeaturesMinLevel")] public int Guilds { get; init; }
    [Key("globalChatMinLevel")] public int MapChat { get; init; }
    [Key("guildCreateMinLevel")] public int GuildCreation { get; init; }
    [Key("levelToEnterKingdomMap")] public int KingdomMap { get; init; }
    [Key("goddessChallengeUnlockLevel")] public int Challenge { get; init; }
    /// <summary>
    /// This key and the next two speak of hiding below a level, which comes to the same: with 5,
    /// level 4 lacks it and level 5 has it.
    /// </summary>
    [Key("hideStoneBelowLevel")] public int Stone { get; init; }
    [Key("hidePEPBelowLevel")] public int PEP { get; init; }
    [Key("hideJuicingBelowLevel")] public int Crystals { get; init; }
    [Key("crystalCaveUnlockLevel")] public int CrystalCaves { get; init; }
    [Key("weeklyTourMinLevel")] public int WeeklyTour { get; init; }
    [Key("worldGamesMinLevel")] public int WorldGames { get; init; }
    [Key("gatekeeperMinLevel")] public int GateKeeper { get; init; }
    [Key("gatekeeper2MinLevel")] public int GateKeeper2 { get; init; }

    /// <summary>The lesson that ends the introduction.</summary>
    [Key("introCompleteKey")] public string IntroLesson { get; init; } = "";
}
