using Engine;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Looks for somebody near the player who is worth a raid, and shows the first.</summary>
public sealed class FindKingdomOpponentWidget : Component
{
    const float RequestCooldown = 3, LongestWait = 10;

    /// <summary>An opponent is shown as soon as the map knows what stands on his hex.</summary>
    static bool waitingForMapDataRefresh;

    public required FluidButton findOpponentButton;

    double pauseUntil, waitUntil;

    static KingdomOpponentCache? Opponents => KingdomOpponentCache.Instance;

    /// <returns>False when nobody was found.</returns>
    public static bool ViewNextOpponent()
    {
        if (Opponents?.PossibleOpponents is not [var first, ..])
        {
            GameMenu.Instance!.QueueToast("$TEXT_OPPONENT_SEARCH_TOAST", true);
            return false;
        }
        if (Opponents.RequestMapDataIfNeeded(first)) ViewOpponent(first);
        else if (!waitingForMapDataRefresh)
        {
            waitingForMapDataRefresh = true;
            BlockInputCountInc.SendMessage();
        }
        return true;
    }

    public static void ViewOpponent(SearchForKingdomOpponentResult opponent)
    {
        var hex = opponent.DefenderProfile!.KingdomMap!.FortressInfo!.Position;
        if (KingdomMapHelper.MapDataHandler?.GetHexData(hex) is { } known) KingdomMap.ShowTarget(hex, known, opponent);
    }

    protected override void OnEnable()
    {
        findOpponentButton.Clicked.Add(this, FindOpponentButtonClicked);
        MapDataRefreshedForViewingOpponent.AddListener(this, OnMapDataRefreshed);
    }

    protected override void OnDisable() => StopWaiting();

    protected override void OnUpdate()
    {
        findOpponentButton.SetInteractable(GameTime.Now >= pauseUntil);
        if (!waitingForMapDataRefresh) waitUntil = GameTime.Now + LongestWait;
        else if (GameTime.Now >= waitUntil) StopWaiting();
    }

    void FindOpponentButtonClicked()
    {
        if (Opponents is null) return;
        BlockInputCountInc.SendMessage();
        Opponents.SearchForOpponents(() =>
        {
            BlockInputCountDec.SendMessage();
            if (IsRunning && !ViewNextOpponent()) pauseUntil = GameTime.Now + RequestCooldown;
        });
    }

    void OnMapDataRefreshed()
    {
        if (StopWaiting()) ViewNextOpponent();
    }

    static bool StopWaiting()
    {
        if (!waitingForMapDataRefresh) return false;
        waitingForMapDataRefresh = false;
        BlockInputCountDec.SendMessage();
        return true;
    }
}
