using TolmCommon.Client;
using XnaGeometry;
using ZarnClient.Kingdoms;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>How the fight against a gatekeeper stands.</summary>
public sealed class BossQuery : KingdomWindow
{
    public required FluidText title;

    public void Init(Int2 hex, bool localPlayerAlreadyAttacking, EventType eventType) =>
        title.Text = eventType == EventType.GateKeeper1 ? "$TEXT_GATEKEEPER" : "$TEXT_GATEKEEPER2";
}
