using Engine;
using TolmCommon.Client;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>Shows what a group of ranks wins. Currencies that it doesn't win are hidden. A press shows everything.</summary>
public sealed class SeasonRewardItem : Component
{
    public FluidText? rankText;
    public required FluidText cards, spirit, gold, crowns;
    public required FluidButton button;

    /// <summary>Where there is little room, only the most important rewards are shown.</summary>
    public int mostShown = 4;

    /// <summary>The card that only these ranks win, where there is room for its picture.</summary>
    public CardPicture? special;
    public FluidText? specialCount;

    /// <summary>The season's face, where there is room for it beside the ranks that win it.</summary>
    public SceneObject? face;

    RankGroupRewardConfig? shown;

    /// <param name="season">The one whose face these ranks can win; null for guilds.</param>
    public void SetData(RankGroupRewardConfig prize, Season? season = null)
    {
        shown = prize;
        rankText?.Text = prize.LowRank == prize.HighRank ? $"{prize.LowRank}" : $"{prize.LowRank}-{prize.HighRank}";
        (FluidText Text, int Amount)[] rewards =
            [(cards, TourRules.CardsOf(prize)), (spirit, prize.PEP), (gold, prize.Gold), (crowns, prize.Crowns)];
        var left = mostShown;
        if (special is not null && specialCount is not null)
        {
            var card = prize.UniqueCards.FirstOrDefault();
            Show(specialCount, card?.Count ?? 0);
            if (card is not null)
            {
                special.Show(card.CardId);
                left--;
            }
        }
        foreach (var (text, amount) in rewards) Show(text, amount > 0 && left-- > 0 ? amount : 0);
        var won = season is not null && prize.LowRank <= season.AvatarGrantBracketLimit ? SeasonsScreen.FaceOf(season) : null;
        face?.SetActive(won is not null);
        if (won is not null) face?.Find("picture")!.Image.Sprite = CardLooks.Avatar(won.Texture);
    }

    protected override void OnWake() => button.Clicked.Add(() =>
    {
        var query = GameMenu.Instance!.GetLayout<RewardQueryWidget>();
        query.SetData(shown!);
        query.ShowWindow(button.RectTransform);
    });

    static void Show(FluidText text, int amount)
    {
        text.Transform.Parent!.SceneObject.SetActive(amount > 0);
        text.Text = amount.ToString("N0", StringTableComponent.CultureInfo);
    }
}
