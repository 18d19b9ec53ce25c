using Engine;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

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
        var hex = opponent.DefenderProfile!.KingdomMap!.FortressInfo!.Position;
        KingdomMapHelper.MapDataHandler?.WhenKnown(hex, known => KingdomMap.ShowTarget(hex, known, opponent));
    }

    /// <summary>A camp or cave that the player may raid now.</summary>
    public static async void ViewNearestOutpost()
    {
        var answer = await House.WhileHandsAreTied(service => service.SearchForNearbyOutpost());
        if (answer.BaseResponse.HasErrors) return;
        var hex = answer.OutpostPosition;
        if (hex == Int2.zero) GameMenu.Instance!.QueueToast("$TEXT_OPPONENT_SEARCH_TOAST", duplicatesAllowed: false);
        else KingdomMapHelper.MapDataHandler?.WhenKnown(hex, known => KingdomMap.ShowTarget(hex, known));
    }

    protected override void OnEnable() => findOpponentButton.Clicked.Add(this, FindOpponentButtonClicked);

    protected override void OnUpdate() => findOpponentButton.SetInteractable(GameTime.Now >= pauseUntil);

    async void FindOpponentButtonClicked()
    {
        if (!await SearchAndView()) pauseUntil = GameTime.Now + RequestCooldown;
    }
}
