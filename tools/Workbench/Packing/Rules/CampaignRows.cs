using ZarnCore;

namespace Workbench.Packing.Rules;

/// <summary>Turns chapters and their levels into rows of the three campaign tables.</summary>
sealed class CampaignRows(CardIds cards)
{
    /// <summary>The position of a chapter's hero in the selector and beside the map: on the right.</summary>
    static readonly float[] InSelector = [0, 0, 1, 1, 1];
    static readonly int[] BesideMap = [0, 0, 520, 640, 1];

    public List<ChapterRow> Shared { get; } = [];
    public List<ChapterLookRow> Client { get; } = [];
    public List<CampaignRewardRow> Rewards { get; } = [];

    public void Add(Entry chapter)
    {
        var id = chapter.Id!.Value;
        var picture = chapter.Words("picture");
        var levels = chapter.Children.Where(child => child.Kind == "level").ToArray();
        Shared.Add(new()
        {
            Id = id,
            TelemetryId = id,
            MinPlayerLevel = chapter.Number("from"),
            PrerequisiteChapters = chapter.Numbers("after"),
            LogicalComparer = "and",
            Opens = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc),
            Closes = new(2124, 1, 1, 0, 0, 0, DateTimeKind.Utc),
            Levels =
            [
                .. levels.Select(level => new CampaignLevel
                {
                    Id = level.Id!.Value,
                    TelemetryId = level.Slug,
                    MinStars = level.Number("needs"),
                    PrerequisiteLevels = level.Id == 1 ? [] : [level.Id.Value - 1],
                    LogicalComparer = "and",
                }),
            ],
        });
        Client.Add(new()
        {
            ChapterId = id,
            Name = TextKeys.Name(chapter),
            BackgroundImage = "chapter-" + picture,
            ForegroundImage = chapter.Words("hero") ?? "",
            MapTemplate = "campaign-map-" + picture,
            SelectorImagePositioning = InSelector,
            ForegroundImagePositioning = BesideMap,
            AudioClip = "chapter-" + picture,
        });

        foreach (var stars in chapter.Children.Where(child => child.Kind == "stars"))
            Rewards.Add(new()
            {
                Id = id * 100,
                Condition = CampaignRewardAwardCondition.StarsInChapter,
                ChapterId = id,
                StarCount = stars.Id!.Value,
                Rewards = [cards.Prize(stars.Words("reward")!)],
            });
        foreach (var level in levels)
            Rewards.Add(new()
            {
                Id = id * 100 + level.Id!.Value,
                Condition = CampaignRewardAwardCondition.LevelComplete,
                LastRewardRepeats = true,
                ChapterId = id,
                LevelId = level.Id.Value,
                Rewards = [cards.Prize(level.Words("first")!), cards.Prize(level.Words("again")!)],
            });
    }
}
