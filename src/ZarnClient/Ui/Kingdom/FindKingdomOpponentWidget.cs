using Engine;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Looks for somebody near the player who is worth a raid, and shows the first.</summary>
public sealed class FindKingdomOpponentWidget : Component
{
    const float RequestCooldown = 3;

    public required FluidButton findOpponentButton;

    double pauseUntil;

    static KingdomOpponentCache Opponents => KingdomOpponentCache.Instance!;

    /// <returns>False when nobody was found.</returns>
    public static async Task<bool> SearchAndView()
    {
        using (Hands.Tie()) await Opponents.SearchForOpponents();
        if (Opponents.PossibleOpponents is not [var first, ..])
        {
            GameMenu.Instance!.QueueToast("$TEXT_OPPONENT_SEARCH_TOAST", true);
            return false;
        }
        ViewOpponent(first);
        return true;
    }

    /// <summary>As soon as the map knows what stands on his hex.</summary>
    public static void ViewOpponent(SearchForKingdomOpponentResult opponent)
    {
        var (map, hex) = (KingdomMapHelper.MapDataHandler, opponent.DefenderProfile!.KingdomMap!.FortressInfo!.Position);
        map?.WhenKnown(hex, () => KingdomMap.ShowTarget(hex, map.GetHexData(hex)!, opponent));
    }

    protected override void OnEnable() => findOpponentButton.Clicked.Add(this, FindOpponentButtonClicked);

    protected override void OnUpdate() => findOpponentButton.SetInteractable(GameTime.Now >= pauseUntil);

    async void FindOpponentButtonClicked()
    {
        if (!await SearchAndView()) pauseUntil = GameTime.Now + RequestCooldown;
    }
}
