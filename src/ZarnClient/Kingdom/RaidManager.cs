using Engine;

namespace ZarnClient.Kingdoms;

/// <summary>Knows which airships are on their way to whom.</summary>
public sealed class RaidManager : MapBaseView
{
    readonly Dictionary<string, List<SceneObject>> airshipTargets = [];

    /// <summary>The airships that fly against that player.</summary>
    public IReadOnlyList<SceneObject> GetInboundAirshipTargets(string defenderId) => airshipTargets.GetValueOrDefault(defenderId) ?? [];

    public void AddAirship(string defenderId, SceneObject airship)
    {
        if (!airshipTargets.TryGetValue(defenderId, out var airships)) airships = airshipTargets[defenderId] = [];
        airships.Add(airship);
    }

    protected override void OnWake()
    {
        KingdomMapHelper.RaidManager = this;
        AirshipArrived.AddListener(this, airship =>
        {
            foreach (var airships in airshipTargets.Values) airships.Remove(airship);
        });
    }

    protected override void OnDestroy() => KingdomMapHelper.RaidManager = null;
}
