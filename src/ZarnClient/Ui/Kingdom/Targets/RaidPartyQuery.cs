/*
 * Shows how long a raid party still flies or what keeps it from attacking, and sends the player's
 * commands to his own parties. InitTraveling stores id, status and end time; a KingdomMapRaidSync
 * for the same party replaces the last two. OnLateUpdate derives texts and buttons from this state
 * again and again, so the commands only send requests and needn't touch the display. RaidId also
 * tells whether a late loot answer still belongs to the party shown. CardPictureRow fills a fixed
 * row of pictures with the heroes.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Backend;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>A party in the air or at its target. The player can hurry his own, call it back, and let it attack.</summary>
public sealed class RaidPartyQuery : Component
{
    const float LineHeight = 44, WholeHeight = 176;

    public required TargetPanels panels;

    /// <summary>Only parties that the player can command need room for buttons.</summary>
    public required LayoutElement room;

    public required FluidText stateText;
    public required FluidButton cancelRaidButton, startRaidButton;
    public required UpgradeButton speedUpButton;

    RaidPartyStatus status;
    DateTime endTime;
    bool isFriendly;
    /// <summary>
    /// The price last shown by ShowJourney; ArriveNow pays this amount.
    /// </summary>
    int arriveNowCost;

    public string RaidId { get; private set; } = "";

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static StringTableComponent Texts => StringTableComponent.Instance!;

    public void InitTraveling(
        string raidId, long departureTime, long travelTime, RaidPartyStatus status, IReadOnlyList<int> heroIds, bool friendly)
    {
        SceneObject.SetActive(true);
        (RaidId, this.status, isFriendly) = (raidId, status, friendly);
        // The departure is a timestamp of the server and the travel time is in seconds. The sum
        // has to be compared with the server-adjusted clock, not with that of the device.
        endTime = BackendManager.ServerTimestampToDateTime(departureTime).AddSeconds(travelTime);
        panels.Heroes.Show(heroIds);
        // A returning party has no loot ahead of it, so nothing is asked for.
        if (friendly && status != RaidPartyStatus.returning && Player.GetKingdomRaidParty(raidId)?.Destination is { } target)
            ShowLoot(new(target.X, target.Y));
        OnLateUpdate();
    }

    protected override void OnWake()
    {
        (speedUpButton.Title, speedUpButton.SpriteNumber) =
            ("$BTN_ARRIVE_NOW", SpriteAtlasHelper.GetInlineIconSpriteId(RewardType.Crowns));
        speedUpButton.Clicked.Add(ArriveNow);
        startRaidButton.Clicked.Add(StartRaid);
        cancelRaidButton.Clicked.Add(CancelRaid);
    }

    protected override void OnEnable() => EventManager.Instance.AddListener<KingdomMapRaidSync>(this, sync =>
    {
        // A sync about another party must not overwrite the state of the one shown.
        if (sync.RaidParty is not { } party || party.Id != RaidId) return;
        (status, endTime) = (party.Status, BackendManager.ServerTimestampToDateTime(party.DepartTs).AddSeconds(party.TravelTime));
        if (status == RaidPartyStatus.home) Menu.Close<KingdomObjectQuery>();
    });

    protected override void OnLateUpdate()
    {
        var left = endTime - BackendManager.UtcNowServerAdjusted;
        var (isFlying, isReturning) = (left > TimeSpan.Zero, status == RaidPartyStatus.returning);
        // A returning party whose time is up has reached home by the clock, so the window closes
        // without waiting for a sync that says so.
        if (!isFlying && isReturning)
        {
            Menu.Close<KingdomObjectQuery>();
            return;
        }
        speedUpButton.SceneObject.SetActive(isFriendly && isFlying);
        cancelRaidButton.SceneObject.SetActive(isFriendly && !isReturning);
        // A returning party with no time left has been dealt with above, so this button appears
        // only for one that waits at its target.
        startRaidButton.SceneObject.SetActive(isFriendly && !isFlying);
        room.PreferredHeight = isFriendly ? WholeHeight : LineHeight;
        if (isFlying) ShowJourney(left, isReturning);
        else
        {
            var obstacle = Obstacle();
            startRaidButton.Interactable = obstacle.Length == 0;
            stateText.Text = obstacle;
        }
    }

    void ShowJourney(TimeSpan left, bool isReturning)
    {
        stateText.Text = Texts.LocalizeFormat(
            isReturning ? "$TEXT_KINGDOMS_TRAVEL_RETURNING" : "$TEXT_KINGDOMS_TRAVEL_ARRIVING",
            Utility.FormatTimerText(left, animating: true));
        // Rounded up: at 2 crowns per minute, 80 seconds left come to 2.67 and cost 3. The price
        // falls as the party flies.
        arriveNowCost = (int)Math.Ceiling(Tuning.Kingdom.CrownsPerMinuteToArriveNow * (float)left.TotalMinutes);
        speedUpButton.SetData(arriveNowCost, Player.Crowns >= arriveNowCost, RewardType.Crowns);
        // Shortly before arrival the button is locked even if the player has enough crowns.
        if (left.TotalSeconds <= Tuning.Kingdom.LastSecondsToArriveNow) speedUpButton.Interactable = false;
    }

    /// <summary>Why the party can't attack what it has reached; empty if it can.</summary>
    string Obstacle()
    {
        // An empty text also results when the party, the hex or a building on it isn't found, and
        // the start button then stays usable.
        if (!isFriendly || Player.GetKingdomRaidParty(RaidId)?.Destination is not { } target
            || KingdomMapHelper.MapDataHandler?.GetHexData(new(target.X, target.Y))?.Building is not { } fortress) return "";
        if (Player.CompareGuilds(fortress.GldHash)) return "$DISABLED_SENDTEAM_SAME_GUILD";
        return fortress.GetBuildingShielded() is var shield && shield > TimeSpan.Zero
            ? Texts.LocalizeFormat("$TEXT_KINGDOMS_PLAYER_SHIELDED", Utility.FormatTimerText(shield))
            : "";
    }

    async void ShowLoot(Int2 hex)
    {
        // The loot of an outpost is in the map data already, so it can be shown before the service
        // answers.
        if (KingdomMapHelper.MapDataHandler?.GetHexData(hex)?.Outpost is { } outpost) panels.Loot.InitOutpost(outpost);
        var (id, own) = (RaidId, Player.KingdomMap!.FortressInfo!);
        var answer = await House.Service.KingdomLocationQuery(own.MapId, own.X, own.Y, hex.x, hex.y);
        // The window may be closed or show another party by now. The id kept from before the wait
        // reveals that, and the answer is dropped.
        if (!IsRunning || id != RaidId || answer.BaseResponse.HasErrors) return;
        if (answer.PlayerProfile is { } owner) panels.Loot.InitFortress(owner);
        panels.Loot.HandleResponse(answer);
    }

    async void ArriveNow()
    {
        // The cost is copied because OnLateUpdate goes on changing the field during the wait; the
        // price sent and the price reported stay the same.
        var (party, cost) = (Player.GetKingdomRaidParty(RaidId), arriveNowCost);
        if (party is null) return;
        var answer = await House.WhileHandsAreTied(service => service.BuyKingdomToken(Player.PlayerId!, party, useNow: true, cost));
        if (answer.BaseResponse.HasErrors) return;
        var way = HexGrid.Distance(new(party.Origin!.X, party.Origin.Y), new(party.Destination!.X, party.Destination.Y));
        KingdomSpeedUpRaidParty.SendMessage(way, (int)party.TravelTime, cost);
    }

    void StartRaid()
    {
        Menu.Close<KingdomObjectQuery>();
        // If the event is over, the player is told so, and ReturnRaidParty is handed to the dialog
        // as its next step.
        var party = KingdomUtilities.BeginRaid(
            RaidId, () => Tell("$TEXT_KINGDOMS_EVENT_ENDED_TITLE", "$TEXT_KINGDOMS_EVENT_ENDED_DESC", ReturnRaidParty));
        if (party is null) Tell("$ERROR_DLG_TITLE", "$ERROR_MSG_RAID_PARTY_NOTFOUND");
        else if (party.Status == RaidPartyStatus.attacking) Tell("$ERROR_DLG_TITLE", "$ERROR_MSG_RAID_PARTY_CONFIRMATION");
    }

    async void CancelRaid()
    {
        if (!await Menu.Ask("$TEXT_KINGDOMS_CANCELRAID", "$TEXT_KINGDOMS_RETURN_TO_FORTRESS", "$BTN_YES", "$BTN_NO")) return;
        Menu.Close<KingdomObjectQuery>();
        ReturnRaidParty();
    }

    async void ReturnRaidParty()
    {
        await House.WhileHandsAreTied(service => service.ReturnRaidParty(RaidId));
    }

    static void Tell(string title, string message, Action? then = null) =>
        ErrorDialogRequested.SendMessage(title, message, "$BTN_OK", then);
}

/// <summary>The heroes of a party.</summary>
public sealed class CardPictureRow : Component
{
    public required CardPicture[] pictures;

    /// <param name="heroIds">Their card ids.</param>
    public void Show(IReadOnlyList<int> heroIds)
    {
        SceneObject.SetActive(heroIds.Count > 0);
        for (var i = 0; i < pictures.Length; i++)
        {
            // Three heroes in a row of five pictures fill 0 to 2 and hide 3 and 4. Heroes beyond
            // the last picture aren't shown.
            pictures[i].SceneObject.SetActive(i < heroIds.Count);
            if (i < heroIds.Count) pictures[i].Show(heroIds[i]);
        }
    }
}
