/*
 * Shows the player's raid parties with their progress and remaining time. The widget reads the
 * profile on every update and hands the parties to its views by position, so a view may show
 * another party from one update to the next.
 */
using Engine;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The player's parties on the kingdom map: where they are, and how long they still need.</summary>
public sealed class RaidPartiesWidget : Component
{
    public required RaidPartyStatusView[] parties;

    protected override void OnUpdate()
    {
        var known = LocalPlayer.LocalProfile.KingdomMap?.RaidParties ?? [];
        for (var i = 0; i < parties.Length; i++)
        {
            parties[i].SceneObject.SetActive(i < known.Count);
            if (i < known.Count) parties[i].Show(known[i]);
        }
    }
}

/// <summary>One of them. A press opens its window.</summary>
public sealed class RaidPartyStatusView : Component
{
    public required FluidButton button;
    public required FluidText timeText, targetText;
    public required FluidImage fill;

    string raidId = "";

    public void Show(KingdomRaidParty party)
    {
        raidId = party.Id!;
        var arrival = BackendManager.ServerTimestampToDateTime(party.DepartTs).AddSeconds(party.TravelTime);
        var left = arrival - BackendManager.UtcNowServerAdjusted;
        var isThere = party.Status is RaidPartyStatus.sieging or RaidPartyStatus.assaulting;
        // The share of the way that is done: with 600 seconds of travel and 150 left, 1 - 0.25 =
        // 0.75. A party on the spot or without travel time counts as full, which also avoids a
        // division by zero, and the clamp holds an overdue one at 1.
        fill.FillAmount = isThere || party.TravelTime <= 0 ? 1 : Math.Clamp(1 - (float)left.TotalSeconds / party.TravelTime, 0, 1);
        timeText.Text = isThere ? "$BTN_START_ATTACK" : left > TimeSpan.Zero ? Utility.FormatTimerText(left, animating: true) : "";
        targetText.Text = party.Status == RaidPartyStatus.returning
            ? "$TEXT_PARTY_HOMEWARD"
            : StringTableComponent.Instance!.LocalizeFormat("$TEXT_PARTY_TO", NameOf(party.Destination!));
    }

    protected override void OnWake() => button.Clicked.Add(() =>
    {
        // Looked up anew by its id, as the party may have left the profile since it was shown; the
        // press then does nothing.
        if (LocalPlayer.LocalProfile.GetKingdomRaidParty(raidId) is { } party)
            Menu.Open<KingdomObjectQuery>().SetPlayerProfileParty(party);
    });

    /// <summary>What isn't known yet is told by its place.</summary>
    static string NameOf(Destination target)
    {
        var hex = KingdomMapHelper.MapDataHandler?.GetHexData(new(target.X, target.Y));
        // Tries the name of the building, then that of the outpost's type, and falls back to the
        // name of the hex.
        return hex?.Building?.Name
            ?? (hex?.Outpost is { } outpost
                ? StringTableComponent.Instance!.Localize(Tables.MapPlaces[$"{outpost.Type}"].Name)
                : KingdomMapHelper.NameOf(new(target.X, target.Y)));
    }
}
