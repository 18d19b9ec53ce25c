using System.Globalization;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Removes an item and shows how many points the player gets back.</summary>
public sealed class RemoveFortressButton : FluidButton
{
    public required FluidText buildCostText;

    public int RoomCost { get; set => Show(15, field = value); }
    public int SpellCost { get; set => Show(14, field = value); }

    void Show(int icon, int points) => buildCostText.Text = string.Create(CultureInfo.InvariantCulture, $"<sprite={icon}> +{points}");
}
