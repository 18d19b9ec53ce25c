using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A building of the player's that others have destroyed, and how long until it stands again.</summary>
public sealed class KingdomCardQuery : KingdomWindow
{
    public required FluidText cardNameText;

    public void Init(MapHexData hexData)
    {
        if (Tables.Cards.Find(hexData.Building?.CardId ?? 0) is not { } card) return;
        cardNameText.Text = card.Look.Name;
    }
}
