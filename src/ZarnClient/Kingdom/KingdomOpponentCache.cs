using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient;

/// <summary>Opponents near the player's fortress on the kingdom map, as the service found them last.</summary>
public sealed class KingdomOpponentCache : IGameComponent
{
    readonly HashSet<Int2> requestedMapPositions = [];

    public static KingdomOpponentCache? Instance { get; private set; }

    /// <summary>None until the first search has brought some.</summary>
    public List<SearchForKingdomOpponentResult>? PossibleOpponents { get; private set; }

    public void Create()
    {
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, CheckForMapDataLoaded);
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null;
    }

    /// <summary>A search that fails leaves the last ones.</summary>
    public void SearchForOpponents(Action? onComplete) => BackendManager.Instance!.Communicator!.SearchForNearbyOpponent(answer =>
    {
        if (!answer.BaseResponse.HasErrors) PossibleOpponents = answer.Results;
        onComplete?.Invoke();
    });

    public void ForceAddOpponent(SearchForKingdomOpponentResult opponent) => (PossibleOpponents ??= []).Add(opponent);

    /// <summary>
    /// Whether the map knows what stands on the opponent's hex. Otherwise it is asked for, and <see
    /// cref="MapDataRefreshedForViewingOpponent"/> follows.
    /// </summary>
    public bool RequestMapDataIfNeeded(SearchForKingdomOpponentResult opponent)
    {
        if (opponent.DefenderProfile?.KingdomMap?.FortressInfo?.Position is not { } hex) return false;
        if (IsKnown(hex)) return true;
        if (requestedMapPositions.Add(hex)) RequestMapData.SendMessage(hex.x, hex.y, hex.x, hex.y);
        return false;
    }

    static bool IsKnown(Int2 hex) => KingdomMapHelper.MapDataHandler?.GetHexData(hex) is not null;

    void CheckForMapDataLoaded(object? sender, GameLoopEventArgs frame)
    {
        if (requestedMapPositions.RemoveWhere(IsKnown) > 0) MapDataRefreshedForViewingOpponent.SendMessage();
    }
}
