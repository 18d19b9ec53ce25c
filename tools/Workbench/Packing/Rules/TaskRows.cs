/*
 * Makes the rows of missions and of challenges, in two methods that share no state. Mission serves
 * both "mission" and "activity" entries, which differ only in Status and Activity. Challenge needs
 * the dictionaries of inhabitants and rarities that RulesPacker builds beforehand, since its
 * groups name their combatants.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

/// <summary>Turns daily missions and defensive challenges into rows.</summary>
static class TaskRows
{
    public static MissionRow Mission(Entry mission, CardIds cards)
    {
        // The member found is the requirement, and the text beside it is the count, which is read
        // by cards.Number further down.
        var (requirement, count) = mission.OneOf<MissionPlusRequirementType>() ?? throw mission.Mistake("a mission asks for something");
        var isActivity = mission.Kind == "activity";
        // Context is one int fed by two enums. A word is tried as a CardRangeType first and only
        // then as a CardCategoryType, so a name found in both counts as a range. Without the word,
        // Context is 0, and so is TargetId without a target.
        return new()
        {
            Id = mission.NeededId,
            Title = TextKeys.Name(mission),
            Description = TextKeys.Description(mission),
            TargetId = mission.Words("target") is { } target ? cards.Number(target) : 0,
            Requirement = requirement,
            Count = cards.Number(count),
            GoldReward = First("gold"),
            CrownsReward = First("crowns"),
            PEPReward = First("PEP"),
            CrystalsReward = First("crystals"),
            StoneReward = First("stone"),
            XpReward = First("xp"),
            GoldRewardLevelMultiplier = Growth("gold"),
            CrownsRewardLevelMultiplier = Growth("crowns"),
            PEPRewardLevelMultiplier = Growth("PEP"),
            CrystalsRewardLevelMultiplier = Growth("crystals"),
            StoneRewardLevelMultiplier = Growth("stone"),
            XpRewardLevelMultiplier = Growth("xp"),
            Context = mission.Words("context") is not { } context ? 0
                : Enum.TryParse<CardRangeType>(context, out var range) ? (int)range
                : (int)mission.Member<CardCategoryType>("context", context),
            Status = isActivity ? MissionStatus.Activity : MissionStatus.Normal,
            PlayerLevel = mission.Number("from", 1),
            Category = mission.Needed<MissionCategory>(),
            Activity = isActivity ? MissionActivityType.DailyActivity : MissionActivityType.MissionPlus,
        };

        // a reward is written as its start and its growth with each level of the player
        int First(string reward) => mission.Numbers(reward).ElementAtOrDefault(0);
        // "gold" with the numbers 100 and 5 starts at 100 and has 5 as its multiplier. With 100
        // alone the multiplier is 0.
        int Growth(string reward) => mission.Numbers(reward).ElementAtOrDefault(1);
    }

    /// <summary>
    /// Each child of the kind "at" is a group of one combatant, and its number is the turn in which
    /// the group spawns. Only the id is taken from the inhabitants, not whether it is a character
    /// or an object. A name without a known rarity counts as Common.
    /// </summary>
    public static ChallengeRow Challenge(
        Entry challenge, Dictionary<string, (AbilitySpawnType, int id)> inhabitants, Dictionary<string, CardRarity> rarities)
    {
        // The sign of the row's Level marks a campaign challenge: level 7 is stored as -7. The
        // groups use the local value, which stays positive, so a group without a level of its own
        // still gets 7.
        var (level, isOfCampaign) = (challenge.Number("level"), challenge.Has("campaign"));
        return new()
        {
            Title = TextKeys.Name(challenge),
            Description = TextKeys.Description(challenge),
            Id = challenge.NeededId,
            Level = isOfCampaign ? -level : level,
            TurnLimit = challenge.Number("turns"),
            SpawnType = challenge.Needed<ChallengeSpawnType>(),
            WaveStartTimes = challenge.Numbers("waves"),
            Avatar = challenge.Needed("avatar"),
            Entries =
            [
                .. challenge.Children.Where(child => child.Kind == "at").Select(group => new ChallengeEntry
                {
                    CombatantId = inhabitants.TryGetValue(group.Name, out var found)
                        ? found.id
                        : throw group.Mistake($"nobody is called {group.Name}"),
                    SpawnTurn = group.NeededId,
                    Level = group.Number("level", level),
                    Count = group.Number("count", 1),
                    Rarity = rarities.GetValueOrDefault(group.Name, CardRarity.Common),
                }),
            ],
        };
    }
}
