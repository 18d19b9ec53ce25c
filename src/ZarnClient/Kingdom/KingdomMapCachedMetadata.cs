using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.Kingdoms;

/// <summary>How the player's fights against the gatekeepers stand, asked for when he comes to the map or a gatekeeper wakes.</summary>
public sealed class KingdomMapCachedMetadata : IGameComponent
{
    readonly Dictionary<EventType, GateKeeperInfo> gateKeeperInfo = [];

    public static KingdomMapCachedMetadata? Instance { get; private set; }

    public void Create()
    {
        Instance = this;
        SeasonsUpdated.AddListener(this, AskForBoth);
        AskForBoth();
    }

    public void Destroy() => Instance = null;

    /// <summary>None while no season of his runs or the service hasn't answered.</summary>
    public GateKeeperInfo? GetGateKeeperInfo(EventType eventType) => gateKeeperInfo.GetValueOrDefault(eventType);

    void AskForBoth()
    {
        var backend = BackendManager.Instance!.Communicator!;
        Ask(EventType.GateKeeper1, backend.GetGateKeeperInfo);
        Ask(EventType.GateKeeper2, backend.GetGateKeeper2Info);
    }

    void Ask(EventType eventType, Action<int, Action<GateKeeperInfo>> request)
    {
        if (gateKeeperInfo.ContainsKey(eventType)) return;
        if (SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, eventType) is not { } season) return;
        request(season.SeasonId, answer =>
        {
            gateKeeperInfo[eventType] = answer;
            GateKeeperInfoRefreshed.SendMessage(eventType);
        });
    }
}
