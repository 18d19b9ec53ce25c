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

    /// <summary>First a currency, then cards from common to epic.</summary>
    public required DisplayReward[] commonRewards;

    /// <summary>Cards that only these ranks win.</summary>
    public required DisplayReward[] uniqueRewards;

    public void SetData(RankGroupRewardConfig prize)
    {
        var texts = StringTableComponent.Instance!;
        titleText.Text = prize.LowRank == prize.HighRank
            ? texts.LocalizeFormat("$TEXT_SEASON_SINGLE_REWARD_TITLE", prize.LowRank)
            : texts.LocalizeFormat("$TEXT_SEASON_MULTI_REWARD_TITLE", prize.LowRank, prize.HighRank);
        var title = Tables.Titles.Find(prize.Title);
        leagueIcon.SceneObject.SetActive(title is not null);
        if (title is not null) leagueIcon.Sprite = Engine.Graphics.Sprites.Find("icons/" + title.Image);

        var (currency, amount) = prize.Gold == 0 && prize.PEP > 0 ? (Pep, prize.PEP)
            : prize.Stone > 0 ? (Stone, prize.Stone)
            : (Gold, prize.Gold);
        (DisplayReward.DisplayType Type, int Count)[] common =
        [
            (currency, amount),
            (RandomCardRarity0, prize.CommonCardCount),
            (RandomCardRarity1, prize.RareCardCount),
            (RandomCardRarity2, prize.EpicCardCount),
        ];
        for (var i = 0; i < common.Length; i++)
        {
            commonRewards[i].SceneObject.SetActive(common[i].Count > 0);
            commonRewards[i].SetData(common[i].Type, common[i].Count, countBelow: true);
        }
        // A single one isn't worth a row of its own.
        for (var i = 0; i < uniqueRewards.Length; i++)
        {
            var card = prize.UniqueCards.ElementAtOrDefault(i);
            uniqueRewards[i].SceneObject.SetActive(card is not null);
            if (card is not null) uniqueRewards[i].SetData(card.CardId, card.Count, countBelow: true, chance: 100);
        }
        uniqueRewards[0].Transform.Parent!.SceneObject.SetActive(prize.UniqueCards.Count > 1);
    }
}
