using TolmCommon.Client;
using XnaGeometry;
using ZarnClient.Kingdoms;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Moves the player's fortress to the chosen hex. While it is open, a tap on the map chooses another one.</summary>
public sealed class MoveScreen : KingdomWindow
{
    public required FluidText coordsText;

    /// <param name="inboundRaids">Parties on their way to where the fortress stands now.</param>
    /// <param name="biome">The land of the hex; -1 for water.</param>
    public void InitFortress(List<KingdomRaidParty>? inboundRaids, Int2 hex, int biome, bool valid) =>
        coordsText.Text = $"{hex.x}, {hex.y}";
}
