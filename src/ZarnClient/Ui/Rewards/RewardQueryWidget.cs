/*
 * Fills the window for one group of ranks from its prize: title, league icon, and rows of
 * currencies, random cards and unique cards. Tiles that have nothing to show are switched off, and
 * so is the parent of a row that isn't needed. The tiles of a row must therefore share one parent
 * that holds nothing else which should stay visible.
 */
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using static ZarnClient.UI.DisplayReward.DisplayType;

namespace ZarnClient.UI;

/// <summary>Shows beside a row of a leaderboard what its ranks win.</summary>
public sealed class RewardQueryWidget : QueryWindow
{
    public required FluidText titleText;
    public required FluidImage leagueIcon;

    public required DisplayReward[] currencies;

    /// <summary>From common to legendary.</summary>
    public required DisplayReward[] cards;

    /// <summary>Cards that only these ranks win.</summary>
    public required DisplayReward[] uniqueRewards;

    public void SetData(RankGroupRewardConfig prize)
    {
        var texts = StringTableComponent.Instance!;
        // A group of one rank, such as 1 to 1, gets the title with a single number; 4 to 10 gets
        // the one with both.
        titleText.Text = prize.LowRank == prize.HighRank
            ? texts.LocalizeFormat("$TEXT_SEASON_SINGLE_REWARD_TITLE", prize.LowRank)
            : texts.LocalizeFormat("$TEXT_SEASON_MULTI_REWARD_TITLE", prize.LowRank, prize.HighRank);
        var title = Tables.Titles.Find(prize.Title);
        leagueIcon.SceneObject.SetActive(title is not null);
        if (title is not null) leagueIcon.Sprite = Engine.Graphics.Sprites.Find("icons/" + title.Image);

        // Amounts go to tiles by position, so this order is also the order on screen.
        Show(currencies, (Gold, prize.Gold), (Pep, prize.PEP), (Stone, prize.Stone), (Crowns, prize.Crowns));
        Show(
            cards,
            (RandomCardRarity0, prize.CommonCardCount), (RandomCardRarity1, prize.RareCardCount),
            (RandomCardRarity2, prize.EpicCardCount), (RandomCardRarity3, prize.LegendaryCardCount));
        // A single one isn't worth a row of its own.
        for (var i = 0; i < uniqueRewards.Length; i++)
        {
            // Gives null past the end of the list, which hides the tiles left over.
            var card = prize.UniqueCards.ElementAtOrDefault(i);
            uniqueRewards[i].SceneObject.SetActive(card is not null);
            if (card is not null) uniqueRewards[i].SetData(card.CardId, card.Count, chance: 100);
        }
        uniqueRewards[0].Transform.Parent!.SceneObject.SetActive(prize.UniqueCards.Count > 1);
    }

    /// <summary>
    /// Needs at least one tile, and an amount for each tile, since both are read by the same index.
    /// </summary>
    static void Show(DisplayReward[] row, params ReadOnlySpan<(DisplayReward.DisplayType Type, int Count)> won)
    {
        for (var i = 0; i < row.Length; i++)
        {
            row[i].SceneObject.SetActive(won[i].Count > 0);
            row[i].SetData(won[i].Type, won[i].Count);
        }
        // One tile with an amount keeps the row: with 500 gold and nothing else, only the first
        // tile is left in it. With all amounts 0 the whole row goes.
        row[0].Transform.Parent!.SceneObject.SetActive(Array.Exists(row, reward => reward.SceneObject.ActiveSelf));
    }
}
