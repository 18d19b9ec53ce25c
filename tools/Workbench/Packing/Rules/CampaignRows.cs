using ZarnCore;

namespace Workbench.Packing.Rules;

/// <summary>Turns chapters and their levels into rows of the three campaign tables.</summary>
sealed class CampaignRows(CardIds cards)
{
    /// <summary>The position of a chapter's hero in the selector and beside the map: on the right.</summary>
    static readonly float[] InSelector = [0, 0, 1, 1, 1];
    static readonly int[] BesideMap = [0, 0, 520, 640, 1];

    public List<CampaignStructureSharedDataFacade.MappedRows> Shared { get; } = [];
    public List<CampaignStructureClientDataFacade.MappedRows> Client { get; } = [];
    public List<CampaignRewardsSharedDataFacade.MappedRows> Rewards { get; } = [];

    public void Add(Entry chapter)
    {
        var id = chapter.Id!.Value;
        var picture = chapter.Words("picture");
        var levels = chapter.Children.Where(child => child.Kind == "level").ToArray();
        Shared.Add(new()
        {
            chapterId = id,
            telemetryId = id,
            minPlayerLevel = chapter.Number("from"),
            prerequisiteChapters = chapter.Numbers("after"),
            logicalComparer = "and",
            availableTs = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc),
            expirationTs = new(2124, 1, 1, 0, 0, 0, DateTimeKind.Utc),
            levels =
            [
                .. levels.Select(level => new CampaignStructureSharedDataFacade.Level
                {
                    levelId = level.Id!.Value,
                    telemetryId = level.Slug,
                    minStarsInChapter = level.Number("needs"),
                    prerequisiteLevelsInChapter = level.Id == 1 ? [] : [level.Id.Value - 1],
                    logicalComparer = "and",
                }),
            ],
        });
        Client.Add(new()
        {
            chapterId = id,
            name = TextKeys.Name(chapter),
            backgroundImage = "chapter-" + picture,
            foregroundImage = chapter.Words("hero") ?? "",
            mapTemplate = "campaign-map-" + picture,
            selectorImagePositioning = InSelector,
            foregroundImagePositioning = BesideMap,
            audioClipOnSelect = "chapter-" + picture,
        });

        foreach (var stars in chapter.Children.Where(child => child.Kind == "stars"))
            Rewards.Add(new()
            {
                rewardId = id * 100,
                awardCondition = CampaignRewardAwardCondition.StarsInChapter,
                chapterId = id,
                starCount = stars.Id!.Value,
                rewards = [cards.Prize(stars.Words("reward")!)],
            });
        foreach (var level in levels)
            Rewards.Add(new()
            {
                rewardId = id * 100 + level.Id!.Value,
                awardCondition = CampaignRewardAwardCondition.LevelComplete,
                lastRewardRepeats = true,
                chapterId = id,
                levelId = level.Id.Value,
                rewards = [cards.Prize(level.Words("first")!), cards.Prize(level.Words("again")!)],
            });
    }
}
