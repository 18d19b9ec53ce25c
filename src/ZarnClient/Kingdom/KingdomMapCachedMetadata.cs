using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.Kingdoms;

/// <summary>How the player's fights against the gatekeepers stand, asked for once when he comes to the map.</summary>
public sealed class KingdomMapCachedMetadata : IGameComponent
{
    readonly Dictionary<EventType, GateKeeperInfo> gateKeeperInfo = [];

    public static KingdomMapCachedMetadata? Instance { get; private set; }

    public void Create()
    {
        Instance = this;
        var backend = BackendManager.Instance!.Communicator!;
        Ask(EventType.GateKeeper1, backend.GetGateKeeperInfo);
        Ask(EventType.GateKeeper2, backend.GetGateKeeper2Info);
    }

    public void Destroy() => Instance = null;

    /// <summary>None while no season of his runs or the service hasn't answered.</summary>
    public GateKeeperInfo? GetGateKeeperInfo(EventType eventType) => gateKeeperInfo.GetValueOrDefault(eventType);

    void Ask(EventType eventType, Action<int, Action<GateKeeperInfo>> request)
    {
        if (SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, eventType) is not { } season) return;
        request(season.SeasonId, answer =>
        {
            gateKeeperInfo[eventType] = answer;
            GateKeeperInfoRefreshed.SendMessage(eventType);
        });
    }
}
