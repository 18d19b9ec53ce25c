using System.Numerics;
using Engine;
using TolmCommon.Client;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.UI;

/// <summary>
/// The window beside whatever the player looks at on the kingdom map: a fortress, an outpost or a party on its way. Open it first, then say
/// what it is about. The player can step from one opponent or party to the next.
/// </summary>
public sealed class KingdomObjectQuery : KingdomWindow
{
    const float HoldSize = 2.3f, OutpostSize = 1.5f;

    public required TargetPanels panels;
    public required FortressQuery fortQuery;
    public required OutpostQuery outpostQuery;
    public required RepairQuery repairQuery;
    public required RaidPartyQuery raidPartyQuery;
    public required SceneObject findTargetGroup;
    public required FluidText findTargetCount, searchingForOpponentText;
    public required FluidButton nextTargetButton, previousTargetButton;

    /// <summary>The edge of the window. The target is moved into the middle of what remains of the picture.</summary>
    public required RectTransform window;

    int opponent, party;
    string fortressOwner = "";

    /// <summary>The line around the hex that the window is about.</summary>
    SceneObject? mark;

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static List<SearchForKingdomOpponentResult> Opponents => KingdomOpponentCache.Instance?.PossibleOpponents ?? [];
    static List<KingdomRaidParty> Parties => Player.KingdomMap?.RaidParties ?? [];

    /// <summary>Shows the player his own fortress.</summary>
    public static void OpenForSelfRepair()
    {
        if (Player.KingdomMap?.FortressInfo is not { } fortress
            || KingdomMapHelper.MapDataHandler?.GetHexData(fortress.Position) is not { Building: { } building } hex) return;
        Menu.Open<KingdomObjectQuery>().SetRepairData(building, hex.Irp, fortress.Position);
    }

    /// <summary>The player's own fortress, or that of a friend.</summary>
    public void SetRepairData(Building building, List<KingdomRaidParty>? inboundRaids, Int2 hex)
    {
        Reset(hex, HoldSize);
        panels.Header.Init(building);
        repairQuery.InitRepair(building, inboundRaids);
    }

    /// <param name="opponentResult">What was found out about the owner, when the player searched for opponents.</param>
    public void SetFortressData(
        Building building, Int2 hex, List<KingdomRaidParty>? inboundRaids, bool attacking, bool isLandOpen,
        SearchForKingdomOpponentResult? opponentResult)
    {
        Reset(hex, HoldSize);
        panels.Header.Init(building);
        fortressOwner = building.OwnerId ?? "";
        if (opponentResult is not null) ShowCount(opponent = Math.Max(0, Opponents.IndexOf(opponentResult)), Opponents.Count);
        fortQuery.InitFortress(building, hex, inboundRaids, attacking, isLandOpen, opponentResult);
    }

    public void SetOutpostData(Outpost outpost, Int2 hex, List<KingdomRaidParty>? inboundRaids, bool attacking, bool isLandOpen)
    {
        Reset(hex, OutpostSize);
        panels.Header.Init(outpost);
        outpostQuery.InitOutpost(outpost, hex, inboundRaids, attacking, isLandOpen);
    }

    /// <param name="departureTime">By the clock of the service, in milliseconds.</param>
    /// <param name="travelTime">In seconds.</param>
    /// <param name="friendly">It is the player's own.</param>
    public void SetRaidPartyData(
        string raidId, long departureTime, long travelTime, RaidPartyStatus raidStatus, string playerName, IReadOnlyList<int> heroIds,
        bool friendly)
    {
        Reset(null);
        panels.Header.InitRaidParty(raidId, playerName);
        if (friendly && Parties.FindIndex(known => known.Id == raidId) is >= 0 and var own)
        {
            var hex = HexForCenteringOnRaidParty(Parties[own]);
            panels.Travel.SetPosition(hex);
            CenterCamera(KingdomMapHelper.GetHexWorldPos(hex));
            ShowCount(party = own, Parties.Count);
        }
        raidPartyQuery.InitTraveling(raidId, departureTime, travelTime, raidStatus, heroIds, friendly);
    }

    /// <summary>One of the player's own.</summary>
    public void SetPlayerProfileParty(KingdomRaidParty party) => SetRaidPartyData(
        party.Id!, party.DepartTs, party.TravelTime, party.Status, Player.PlayerName ?? "", party.HeroCards ?? [], friendly: true);

    /// <summary>Where a party is now.</summary>
    public static Int2 HexForCenteringOnRaidParty(KingdomRaidParty party)
    {
        var (home, target) = (new Vector2(party.Origin!.X, party.Origin.Y), new Vector2(party.Destination!.X, party.Destination.Y));
        var flown = party.TravelTime <= 0
            ? 1
            : Math.Clamp((BackendManager.UtcNowServerAdjustedTs - party.DepartTs) / (party.TravelTime * 1000f), 0, 1);
        var place = party.Status switch
        {
            RaidPartyStatus.attacking => Vector2.Lerp(home, target, flown),
            RaidPartyStatus.returning => Vector2.Lerp(target, home, flown),
            _ => target,
        };
        return new((int)place.X, (int)place.Y);
    }

    protected override void InitViews()
    {
        base.InitViews();
        nextTargetButton.Clicked.Add(() => Step(1));
        previousTargetButton.Clicked.Add(() => Step(-1));
    }

    protected override void OnShowBegin()
    {
        mark?.SetActive(true);
        KingdomSearchingForOpponentsStart.AddListener(this, () => searchingForOpponentText.SceneObject.SetActive(true));
        KingdomSearchingForOpponentsEnd.AddListener(this, OnOpponentsFound);
    }

    protected override void OnHideBegin() => mark?.SetActive(false);

    protected override void OnPop()
    {
        Scene.Destroy(mark);
        mark = null;
    }

    /// <summary>The view goes along with the party that the player has chosen, as long as it flies.</summary>
    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (!raidPartyQuery.SceneObject.ActiveSelf
            || KingdomMapHelper.RaidManager?.GetRaidParty(raidPartyQuery.RaidId) is not { Flight: { IsCircling: false } flight }) return;
        var place = flight.Airship.Transform.Position;
        panels.Travel.SetPosition(KingdomMapHelper.GetHexPosFromWorldPos(place));
        CenterCamera(KingdomMapHelper.GroundBehind(place));
    }

    /// <param name="size">Of what stands there, in hexes.</param>
    void Reset(Int2? hex, float size = 1)
    {
        foreach (var query in (Component[])[fortQuery, outpostQuery, repairQuery, raidPartyQuery]) query.SceneObject.SetActive(false);
        panels.HideAll();
        findTargetGroup.SetActive(false);
        searchingForOpponentText.SceneObject.SetActive(false);
        fortressOwner = "";
        Scene.Destroy(mark);
        if (hex is not { } target) return;
        mark = BorderMesh.Mark(target, size);
        panels.Travel.SetPosition(target);
        CenterCamera(KingdomMapHelper.GetHexWorldPos(target));
    }

    void ShowCount(int index, int count)
    {
        findTargetGroup.SetActive(count > 1);
        findTargetCount.Text = $"{index + 1}/{count}";
    }

    /// <summary>The fortress that is shown becomes one of those to step through.</summary>
    void OnOpponentsFound()
    {
        searchingForOpponentText.SceneObject.SetActive(false);
        if (fortressOwner.Length == 0) return;
        opponent = Opponents.FindIndex(known => known.DefenderProfile?.PlayerId == fortressOwner);
        if (opponent < 0)
        {
            if (fortQuery.ActiveKingdomOpponentResult is not { } shown || Opponents.Count == 0) return;
            KingdomOpponentCache.Instance!.ForceAddOpponent(shown);
            opponent = Opponents.Count - 1;
        }
        ShowCount(opponent, Opponents.Count);
    }

    void Step(int by)
    {
        if (raidPartyQuery.SceneObject.ActiveSelf)
        {
            if (Parties.Count > 0) SetPlayerProfileParty(Parties[Around(party + by, Parties.Count)]);
        }
        else if (Opponents.Count > 0) FindKingdomOpponentWidget.ViewOpponent(Opponents[Around(opponent + by, Opponents.Count)]);
    }

    static int Around(int index, int count) => (index + count) % count;

    /// <summary>Moves the map so that the point is in the middle of what the window leaves free.</summary>
    void CenterCamera(Vector3 point)
    {
        var (middle, covered) = (Screen.Size / 2, new Vector2((Screen.Size.X - window.ScreenRect.X) / 2, 0));
        CameraSetFocalPoint.SendMessage(point + KingdomMapHelper.GroundAt(middle + covered) - KingdomMapHelper.GroundAt(middle));
    }
}
