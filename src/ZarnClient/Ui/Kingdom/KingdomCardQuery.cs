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
        if (CardSimDataFacade.Instance.GetIndex(hexData.Building?.CardId ?? 0) is not (>= 0 and var row)) return;
        cardNameText.Text = CardRenderingDataFacade.Instance.GetDisplayNameStringToken(row);
    }
}
