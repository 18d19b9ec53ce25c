using Engine;
using TolmCommon.Client;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>Shows what a group of ranks wins. Currencies that it doesn't win are hidden.</summary>
public sealed class SeasonRewardItem : Component
{
    public FluidText? rankText;
    public required FluidText cards, spirit, gold, crowns;

    /// <summary>Where there is little room, shows only the two most important rewards.</summary>
    public bool isBrief;

    public void SetData(RankGroupRewardConfig prize)
    {
        rankText?.Text = prize.LowRank == prize.HighRank ? $"{prize.LowRank}" : $"{prize.LowRank}-{prize.HighRank}";
        Show(cards, TourRules.CardsOf(prize));
        Show(spirit, prize.PEP);
        Show(gold, isBrief && prize.PEP > 0 ? 0 : prize.Gold);
        Show(crowns, isBrief ? 0 : prize.Crowns);
    }

    static void Show(FluidText text, int amount)
    {
        text.Transform.Parent!.SceneObject.SetActive(amount > 0);
        text.Text = amount.ToString("N0", StringTableComponent.CultureInfo);
    }
}
