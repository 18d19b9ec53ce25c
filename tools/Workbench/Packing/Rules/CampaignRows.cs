/*
 * Builds what the campaign tables need from chapter entries: the rules of a chapter with its
 * levels, its looks, and the rewards for stars and completed levels. Add handles one chapter and
 * uses Level, Before and Open to read conditions and dates, while AddStars adds rewards that
 * belong to no chapter. Prizes are read through the card ids and defence levels through the
 * challenges given to the constructor, so both must hold the names in question before a chapter is
 * added.
 */
using ZarnCore;

namespace Workbench.Packing.Rules;

/// <summary>Turns chapters and their levels into rows of the three campaign tables.</summary>
sealed class CampaignRows(CardIds cards, Dictionary<string, int> defences)
{
    /// <summary>Chapters that aren't open for some weeks only are open for a century.</summary>
    static readonly DateTime Ever = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public List<ChapterRow> Shared { get; } = [];
    public List<ChapterLookRow> Client { get; } = [];
    public List<CampaignRewardRow> Rewards { get; } = [];

    /// <summary>
    /// Appends one row each to Shared and Client and as many rewards as the chapter has "stars" and
    /// "level" children.
    /// </summary>
    public void Add(Entry chapter)
    {
        var id = chapter.NeededId;
        var picture = chapter.Words("picture");
        var levels = chapter.Children.Where(child => child.Kind == "level").ToArray();
        // Without "after", a chapter depends on no other. Levels have a different default.
        var (chaptersBefore, needsAllOfThem) = Before(chapter, []);
        var (opens, closes) = Open(chapter);
        Shared.Add(new()
        {
            Id = id,
            TelemetryId = id,
            MinPlayerLevel = chapter.Number("from"),
            MinLeagueLevel = chapter.Number("league"),
            PrerequisiteChapters = chaptersBefore,
            LogicalComparer = needsAllOfThem,
            Opens = opens,
            Closes = closes,
            Levels = [.. levels.Select(Level)],
        });
        // The landmark is written in percent and stored as a fraction; without one it is 50, which
        // gives 0.5.
        Client.Add(new()
        {
            ChapterId = id,
            Name = TextKeys.Name(chapter),
            BackgroundImage = "chapter-" + picture,
            ForegroundImage = chapter.Words("hero") ?? "",
            MapTemplate = "campaign-map-" + picture,
            SelectorImagePositioning = [chapter.Number("landmark", 50) / 100f],
            AudioClip = "chapter-" + picture,
        });

        // The id of a "stars" entry is the number of stars it takes. Its reward gets the chapter's
        // id times 100, so chapter 3 uses 300.
        foreach (var stars in chapter.Children.Where(child => child.Kind == "stars"))
            Rewards.Add(new()
            {
                Id = id * 100,
                Condition = CampaignRewardAwardCondition.StarsInChapter,
                ChapterId = id,
                StarCount = stars.NeededId,
                Rewards = [cards.Prize(stars, "reward")],
            });
        // Level 2 of chapter 3 has reward 302. Level ids have to stay between 1 and 99, or they
        // would run into the star reward or the next chapter. The order of the two prizes matters,
        // because the last one is the one that repeats.
        foreach (var level in levels)
            Rewards.Add(new()
            {
                Id = id * 100 + level.NeededId,
                Condition = CampaignRewardAwardCondition.LevelComplete,
                LastRewardRepeats = true,
                ChapterId = id,
                LevelId = level.NeededId,
                Rewards = [cards.Prize(level, "first"), cards.Prize(level, "again")],
            });
    }

    /// <summary>A vault for the stars of the whole campaign. Its id can't be that of a chapter's reward.</summary>
    public void AddStars(Entry stars) => Rewards.Add(new()
    {
        Id = -stars.NeededId,
        Condition = CampaignRewardAwardCondition.TotalStars,
        StarCount = stars.NeededId,
        Rewards = [cards.Prize(stars, "reward")],
    });

    /// <summary>
    /// Used by Add for the levels inside a chapter's row.
    /// </summary>
    CampaignLevel Level(Entry level)
    {
        // Unless "after" is written, a level needs the one whose id is one lower, wherever that
        // stands in the file. Level 1 needs none.
        var (levelsBefore, needsAllOfThem) = Before(level, level.Id == 1 ? [] : [level.NeededId - 1]);
        // The words decide two things: their presence makes it a level to defend, and they name
        // the challenge that attacks. A name that isn't among the defences is a mistake. Doors are
        // written from 1 and stored from 0.
        var attackers = level.Words("Defend");
        return new()
        {
            Id = level.NeededId,
            TelemetryId = level.Slug,
            Type = attackers is null ? CampaignStructureLevelType.Attack : CampaignStructureLevelType.Defend,
            ChallengeId = attackers is null ? 0
                : defences.TryGetValue(attackers, out var challenge) ? challenge
                : throw level.Mistake($"no challenge of the campaign is called {attackers}"),
            Portal = attackers is null ? 0 : level.Number("door") - 1,
            MinStars = level.Number("needs"),
            PrerequisiteLevels = levelsBefore,
            LogicalComparer = needsAllOfThem,
        };
    }

    /// <summary>Reads "after 1 2", which needs both, or "after any 1 2", which needs one of them.</summary>
    static (int[] ids, string comparer) Before(Entry entry, int[] otherwise) =>
        entry.Words("after")?.Split(' ') switch
        {
            null => (otherwise, "and"),
            ["any", .. var some] => ([.. some.Select(int.Parse)], "or"),
            var all => ([.. all.Select(int.Parse)], "and"),
        };

    /// <summary>Reads "open 2027-03-01 2027-03-28", the first and the last day.</summary>
    static (DateTime from, DateTime to) Open(Entry chapter) => chapter.Words("open")?.Split(' ') switch
    {
        null => (Ever, Ever.AddYears(100)),
        [var first, var last] when Day(first) is { } from && Day(last) is { } to => (from, to.AddDays(1)),
        _ => throw chapter.Mistake("a chapter is open from one day to another, such as 2027-03-01 2027-03-28"),
    };

    /// <summary>
    /// Gives null for anything but this exact format, so that Open reports a mistake of the
    /// chapter. The result is midnight UTC at the start of the day, which is why Open adds a day to
    /// include the last one.
    /// </summary>
    static DateTime? Day(string words) =>
        DateOnly.TryParseExact(words, "yyyy-MM-dd", out var day) ? day.ToDateTime(default, DateTimeKind.Utc) : null;
}
