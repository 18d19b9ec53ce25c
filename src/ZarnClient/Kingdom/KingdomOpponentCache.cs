using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>Opponents near the player's fortress on the kingdom map, as the service found them last.</summary>
public sealed class KingdomOpponentCache : IGameComponent
{
    public static KingdomOpponentCache? Instance { get; private set; }

    /// <summary>None until the first search has brought some.</summary>
    public List<SearchForKingdomOpponentResult>? PossibleOpponents { get; private set; }

    public void Create() => Instance = this;
    public void Destroy() => Instance = null;

    /// <summary>A search that fails leaves the last ones.</summary>
    public async Task SearchForOpponents()
    {
        var answer = await House.Service.SearchForNearbyOpponent();
        if (!answer.BaseResponse.HasErrors) PossibleOpponents = answer.Results;
    }

    public void ForceAddOpponent(SearchForKingdomOpponentResult opponent) => (PossibleOpponents ??= []).Add(opponent);
}
