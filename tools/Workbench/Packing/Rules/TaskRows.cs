using ZarnCore;
using ZarnCore.Backend.Model;

namespace Workbench.Packing.Rules;

/// <summary>Turns daily missions and defensive challenges into rows.</summary>
static class TaskRows
{
    public static MissionsPlusDataFacade.MappedRows Mission(Entry mission, CardIds cards)
    {
        var (requirement, count) = mission.OneOf<MissionPlusRequirementType>() ?? throw mission.Mistake("a mission asks for something");
        var isActivity = mission.Kind == "activity";
        var row = new MissionsPlusDataFacade.MappedRows
        {
            id = mission.Id!.Value,
            title = TextKeys.Name(mission),
            description = TextKeys.Description(mission),
            targetId = mission.Words("target") is { } target ? cards.Number(target) : 0,
            requirementType = requirement,
            requirementCount = cards.Number(count),
            contextualData = mission.Words("context") is not { } context ? 0
                : Enum.TryParse<CardRangeType>(context, out var range) ? (int)range
                : (int)Enum.Parse<CardCategoryType>(context),
            missionStatus = isActivity ? MissionStatus.Activity : MissionStatus.Normal,
            playerLevel = mission.Number("from", 1),
            category = mission.Needed<MissionCategory>(),
            dailyActivity = isActivity ? MissionActivityType.DailyActivity : MissionActivityType.MissionPlus,
        };
        (row.goldReward, row.goldRewardLevelMultiplier) = Growing(mission, "gold");
        (row.crystalsReward, row.crystalsRewardLevelMultiplier) = Growing(mission, "crystals");
        (row.crownsReward, row.crownsRewardLevelMultiplier) = Growing(mission, "crowns");
        (row.stoneReward, row.stoneRewardLevelMultiplier) = Growing(mission, "stone");
        (row.PEPReward, row.PEPRewardLevelMultiplier) = Growing(mission, "PEP");
        (row.xpReward, row.xpRewardLevelMultiplier) = Growing(mission, "xp");
        return row;
    }

    static (int start, int perLevel) Growing(Entry mission, string field) =>
        mission.Numbers(field) is [var start, var perLevel] ? (start, perLevel) : (0, 0);

    public static ChallengeRow Challenge(
        Entry challenge, Dictionary<string, (AbilitySpawnType, int id)> inhabitants, Dictionary<string, CardRarity> rarities)
    {
        var (level, isOfCampaign) = (challenge.Number("level"), challenge.Has("campaign"));
        return new()
        {
            Title = TextKeys.Name(challenge),
            Description = TextKeys.Description(challenge),
            Id = challenge.Id!.Value,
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
                    SpawnTurn = group.Id!.Value,
                    Level = group.Number("level", level),
                    Count = group.Number("count", 1),
                    Rarity = rarities.GetValueOrDefault(group.Name, CardRarity.Common),
                }),
            ],
        };
    }
}
