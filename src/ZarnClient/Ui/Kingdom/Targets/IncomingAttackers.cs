/*
 * Lists up to two raid parties on their way to a target, the earliest arrival first, each with a
 * countdown. Show gives the old views back to the pool and fills new ones through SetAttackerData,
 * which stores the arrival; OnUpdate then counts down by the server-adjusted clock.
 */
using Engine;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The parties that are on their way to a target.</summary>
public sealed class IncomingAttackers : Component
{
    const int Shown = 2;

    public required Transform row;
    public required FluidViewPool<AttackerInfo> pool;

    /// <summary>Shows those that will be there first.</summary>
    public void Show(List<KingdomRaidParty>? parties)
    {
        pool.ReleaseAll();
        // Relies on the order of RaidPartyStatus: values after assaulting are left out. A null
        // list counts as empty, which hides the panel below.
        var coming = (parties ?? []).Where(party => party.Status <= RaidPartyStatus.assaulting).OrderBy(AttackerInfo.ArrivalOf).Take(Shown);
        foreach (var party in coming) pool.Acquire(row, view => view.SetAttackerData(party));
        SceneObject.SetActive(pool.NumAllocated > 0);
    }
}

/// <summary>An attacker, and how long he still flies.</summary>
public sealed class AttackerInfo : Component
{
    public required FluidImage avatar;
    public required FluidText timeText;

    DateTime arrival;

    public static DateTime ArrivalOf(KingdomRaidParty party) => BackendManager.ServerTimestampToDateTime(party.DepartTs)
        .AddSeconds(party.TravelTime + KingdomMapHelper.TravelTimeErrorMargin);

    public void SetAttackerData(KingdomRaidParty party)
    {
        avatar.Sprite = CardLooks.Avatar(party.Origin?.AttackerAvatar ?? "");
        arrival = ArrivalOf(party);
        // Sets the time at once, so that a reused view doesn't start with its former text.
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        var left = arrival - BackendManager.UtcNowServerAdjusted;
        timeText.Text = left > TimeSpan.Zero ? Utility.FormatTimerText(left) : "";
    }
}
