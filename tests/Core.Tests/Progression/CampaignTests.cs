/*
 * Checks when chapters and levels of the campaign are locked, which ones are named as missing, and
 * how a chapter's vault is found. Two tests replace the chapter table with a few rows of JSON, set
 * the player's results through Win and read the overview that CampaignUtilities makes of both. The
 * other two use the real table.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Core.Tests.Progression;

public class CampaignTests : ProgressionTest
{
    /// <summary>Chapter 3 follows chapters 1 and 2. The text lists the won levels as chapter.level.</summary>
    [Theory]
    [InlineData("and", 5, "1.1 1.2", true, "2")]
    [InlineData("and", 5, "1.1 1.2 2.1", false, "")]
    [InlineData("or", 5, "1.1 1.2", false, "2")]
    [InlineData("or", 5, "1.1", true, "1 2")]
    [InlineData("or", 4, "1.1 1.2", true, "2")]
    [InlineData("and", 1, "3.1", false, "")]
    public void ChaptersOpenOneAfterAnother(string comparer, int level, string won, bool isLocked, string missing)
    {
        // The rows must be in place before the chapter is looked up. With two dollar signs, single
        // braces stay JSON and only the doubled ones are filled in.
        Tables.Chapters.OnLoadSet(Rows($$"""
            {"chapterId":1,"levels":[{"levelId":1},{"levelId":2}]},
            {"chapterId":2,"levels":[{"levelId":1}]},
            {"chapterId":3,"minPlayerLevel":5,"prerequisiteChapters":[1,2],"logicalComparer":"{{comparer}}","levels":[{"levelId":1}]}
            """));
        Player.Level = level;
        Win(won);
        // With "or", winning 1.1 and 1.2 opens chapter 3 at level 5, though chapter 2 is still
        // listed as missing; at level 4 it stays locked with the same list. 1.1 alone completes no
        // chapter. A win in chapter 3 itself opens it, whatever else is lacking.
        var chapter = CampaignUtilities.GetOverview(Tables.Chapters[3]);
        Assert.Equal((isLocked, missing), (chapter.IsLocked, string.Join(' ', chapter.MissingChapters)));
    }

    [Theory]
    [InlineData("1.1", 4, true, "2")]
    [InlineData("1.1 1.2", 3, false, "")]
    [InlineData("1.1 1.2", 2, true, "")]
    [InlineData("2.1 2.2", 9, true, "1 2")]
    [InlineData("1.3", 0, false, "")]
    public void LevelsOpenByStarsAndByWhatComesBefore(string won, int stars, bool isLocked, string missing)
    {
        Tables.Chapters.OnLoadSet(Rows("""
            {"chapterId":1,"levels":[{"levelId":1},{"levelId":2},
             {"levelId":3,"minStarsInChapter":4,"prerequisiteLevelsInChapter":[1,2],"logicalComparer":"and"}]}
            """));
        Win(won);
        // Only the first result gets these stars; the others keep one. So 3 with two wins makes 4,
        // which is enough, and 2 makes 3, which isn't. Nine stars in chapter 2 don't help chapter
        // 1.
        Player.CampaignInfo.Results[0].Stars = stars;
        var level = CampaignUtilities.GetOverview(Tables.Chapters.Find(1, 3)!);
        Assert.Equal((isLocked, missing), (level.IsLocked, string.Join(' ', level.MissingLevels)));
    }

    [Fact]
    public void TheRealCampaignCanBePlayedToItsEnd()
    {
        (Player.Level, Player.LeagueLevel) = (20, 5);
        Assert.Equal(Tables.Chapters.Count, CampaignUtilities.GetAvailableChapterOverviews().Length);
        foreach (var chapter in Tables.Chapters.Rows)
        {
            foreach (var level in chapter.Levels)
            {
                // Asked before the win is added, so each level must be open through those that
                // stand before it in the table.
                Assert.False(CampaignUtilities.GetOverview(chapter).IsLocked || CampaignUtilities.GetOverview(level).IsLocked);
                Player.CampaignInfo.Results.Add(new() { ChapterId = chapter.Id, LevelId = level.Id, Stars = 3 });
            }
            Assert.True(CampaignUtilities.GetOverview(chapter).IsCompleted);
        }
    }

    [Fact]
    public void TheVaultOfAChapterIsFoundByItsReward()
    {
        var reward = Tables.Chapters[2].Reward!.Id;
        Player.Vaults =
        [
            new() { Type = VaultType.Raid, ContextualData = reward },
            new() { Type = VaultType.Campaign, ContextualData = -7 },
            new() { Type = VaultType.Campaign, ContextualData = reward },
        ];
        // The first vault has the right reward but the wrong type, the second the right type but
        // another reward; both must match.
        Assert.Same(Player.Vaults[2], CampaignUtilities.GetCampaignVault(2));
        Assert.Null(CampaignUtilities.GetCampaignVault(1));
    }

    /// <summary>
    /// Reads the first and third character of each entry, so chapter and level must have one digit:
    /// "2.1" gives 2 and 1. Each win counts one star, and an empty text would fail.
    /// </summary>
    void Win(string levels) => Player.CampaignInfo.Results =
        [.. levels.Split(' ').Select(level => new CampaignResult { ChapterId = level[0] - '0', LevelId = level[2] - '0', Stars = 1 })];
}
