using System.Globalization;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Removes an item and shows how many points the player gets back.</summary>
public sealed class RemoveFortressButton : FluidButton
{
    const int RoomPoints = 15, TrapPoints = 14;

    public required FluidText buildCostText;

    /// <param name="card">Of what can be removed; without it there is no button.</param>
    public void Offer(Card? card)
    {
        SceneObject.SetActive(card is not null);
        if (card is null) return;
        var refund = CardUtilities.GetDynamicBuildModeCost(card, Math.Max(0, CardUtilities.Count(card) - 1));
        var icon = card.CardType == CardType.Spell ? TrapPoints : RoomPoints;
        buildCostText.Text = string.Create(CultureInfo.InvariantCulture, $"<sprite={icon}> +{refund}");
    }
}
