using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.Kingdoms;

/// <summary>How the player's fights against the gatekeepers stand, asked for when he comes to the map or a gatekeeper wakes.</summary>
public sealed class KingdomMapCachedMetadata : IGameComponent
{
    readonly Dictionary<EventType, (int Season, GateKeeperInfo Info)> gateKeeperInfo = [];

    public static KingdomMapCachedMetadata? Instance { get; private set; }

    public void Create()
    {
        Instance = this;
        SeasonsUpdated.AddListener(this, AskForBoth);
        AskForBoth();
    }

    public void Destroy() => Instance = null;

    /// <summary>None while no season of his runs or the service hasn't answered.</summary>
    public GateKeeperInfo? GetGateKeeperInfo(EventType eventType) => gateKeeperInfo.GetValueOrDefault(eventType).Info;

    void AskForBoth()
    {
        Ask(EventType.GateKeeper1, House.Service.GetGateKeeperInfo);
        Ask(EventType.GateKeeper2, House.Service.GetGateKeeper2Info);
    }

    async void Ask(EventType eventType, Func<int, Task<GateKeeperInfo>> request)
    {
        if (SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, eventType) is not { SeasonId: var season }
            || gateKeeperInfo.GetValueOrDefault(eventType).Season == season) return;
        gateKeeperInfo[eventType] = (season, await request(season));
    }
}
