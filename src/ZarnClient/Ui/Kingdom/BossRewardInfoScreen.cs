using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// What a gatekeeper's siege brings: the card that only this season gives, between those of the seasons before and after, and what each
/// guild wins by its rank.
/// </summary>
public sealed class BossRewardInfoScreen : KingdomWindow
{
    public required FluidText title, descriptionText;
    public required Transform cardLayout, guildLayout;
    public required FluidViewPool<DisplayCard> cards, specialCards;
    public required FluidViewPool<SeasonRewardItem> prizes;

    /// <summary>Call it before the screen is pushed.</summary>
    /// <param name="season">The one whose card stands in the middle.</param>
    public void Init(GateKeeperEventInfo info, Season? season)
    {
        title.Text = $"$INFO_GATEKEEPER{info.Suffix}_TITLE";
        descriptionText.Text = $"$INFO_GATEKEEPER{info.Suffix}_DESC";
        var ranks = season?.GuildPrizeData?.FindAll(prize => prize.League == LocalPlayer.LocalProfile.LeagueLevel) ?? [];

        cards.Reset();
        specialCards.Reset();
        var special = ranks.FirstOrDefault()?.UniqueCards.FirstOrDefault()?.CardId ?? -1;
        foreach (var id in Around(special, info.Rules.CardRotation)) Show(id, id == special);

        prizes.ReleaseAll();
        foreach (var prize in ranks) prizes.Acquire(guildLayout).SetData(prize);
    }

    /// <summary>The rotation, turned so that the card stands in its middle.</summary>
    public static IEnumerable<int> Around(int card, int[] rotation)
    {
        var first = Array.IndexOf(rotation, card) + 1 - (rotation.Length + 1) / 2 + rotation.Length;
        return rotation.Select((_, i) => rotation[(first + i) % rotation.Length]);
    }

    void Show(int id, bool isSpecial)
    {
        var face = (isSpecial ? specialCards : cards).Acquire(cardLayout);
        face.SetData(new() { CardId = id, Level = 0 });
        (face.ShowActionPoints, face.ShowLevel, face.ShowLockImage, face.ShowName) = (false, false, false, isSpecial);
        face.DisplayCardImageMode = DisplayCardImageMode.Color;
        face.OnClick.AddListener(face, () => CardDetailsScreen.Open(face.Card!, forceAbilitiesUnlocked: true));
    }
}
