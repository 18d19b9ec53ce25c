/*
 * Keeps a sign and an airship for each raid party it knows, in a dictionary by raid id. Every late
 * update it looks through the hexes in view, and where the parties have changed it hands them to
 * Take. Take and the raid events from the service both go through Show, which compares a record
 * with what is on screen and creates, renews or releases its view. Parties enter the dictionary
 * only in Show and leave it only in Release, which also gives the view back to the pool.
 */
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>
/// Shows the raid parties in the air over the kingdom map: the player's own always, those of others as far as they are in view.
/// </summary>
public sealed class RaidManager : MapBaseView
{
    /// <summary>
    /// By raid id. Release finds the key through the view's own record, so a view must keep the id
    /// under which it was added.
    /// </summary>
    readonly Dictionary<string, RaidPartyInfo> parties = [];
    /// <summary>
    /// Filled by a search through the parties and emptied by ReleaseGone, so that nothing is
    /// removed while the search still runs.
    /// </summary>
    readonly List<RaidPartyInfo> gone = [];
    SceneObject signs = null!;

    public required FluidViewPool<RaidPartyInfo> partyInfo;

    static string PlayerId => LocalPlayer.LocalProfile.PlayerId!;

    /// <summary>The airships that fly against that player.</summary>
    public IEnumerable<SceneObject> GetInboundAirshipTargets(string defenderId) =>
        from party in parties.Values
        where party.IsAttacking && party.Party.Destination!.DefenderId == defenderId
        select party.Flight.Airship;

    public RaidPartyInfo? GetRaidParty(string raidId) => parties.GetValueOrDefault(raidId);

    protected override void OnWake()
    {
        KingdomMapHelper.RaidManager = this;
        signs = new SceneObject("RaidPartyContainer", new RectTransform());
        signs.Transform.SetParent(Scene.Find(MapHexObjects.CanvasName)!.Transform);
        signs.RectTransform.Stretch();
        signs.Transform.SetAsFirstSibling();
        // The group hides all signs together and leaves alone the active state of each one, which
        // ShowOrHide decides. The airships hang under this object instead, so they stay visible.
        var visibility = signs.Add(new CanvasGroup());
        KingdomMapHideUI.AddListener(this, shown => (visibility.Alpha, visibility.CatchesTouches) = (shown ? 1 : 0, shown));
        // The argument isn't used: ShowOrHide reads from the map whether the player is building.
        KingdomMapInventoryMode.AddListener(this, on =>
        {
            foreach (var party in parties.Values) ShowOrHide(party);
        });
        // Only on arrival does a party begin to circle, and only then can it be hidden behind
        // another. The message carries just the airship, so its party has to be searched for.
        AirshipArrived.AddListener(this, airship =>
        {
            if (parties.Values.FirstOrDefault(party => party.Flight.Airship == airship) is { } party) ShowOrHide(party);
        });
        RaidPartyReachedDestination.AddListener(this, OnCameHome);
        FocusOnRaidParty.AddListener(this, raidId =>
        {
            if (GetRaidParty(raidId) is { } party) CameraSetFocalPoint.SendMessage(party.Flight.Airship.Transform.Position with { Y = 0 });
        });
        EventManager.Instance.AddListener<KingdomMapRaidSync>(this, OnRaidSync);
    }

    protected override void OnDestroy()
    {
        // The signs hang under the canvas and not under this object, so they have to be destroyed
        // on their own.
        Scene.DestroyNow(signs);
        KingdomMapHelper.RaidManager = null;
    }

    protected override void OnLateUpdate()
    {
        if (Map is not { Initialized: true } map) return;
        if (UpdateGridSize()) ForgetWhatIsOutOfView(map);
        // Both corners are included. A changed hex outside the view keeps its mark until it comes
        // into view.
        for (var x = TopLeft.x; x <= BottomRight.x; x++)
            for (var y = TopLeft.y; y <= BottomRight.y; y++)
                if (map.GetHexData(new(x, y)) is { RaidPartiesChanged: true } hex)
                {
                    hex.RaidPartiesChanged = false;
                    // An empty list matters too: it lets Take release what is still shown flying
                    // to this hex.
                    Take(new(x, y), [.. hex.Irp ?? [], .. hex.Orp ?? []]);
                }
    }

    void Take(Int2 hex, List<KingdomRaidParty> known)
    {
        // Passes on the records of a hex, then drops the parties of others that are shown with
        // this destination but no longer listed. A party that only starts here is left alone,
        // because its destination decides.
        foreach (var party in known)
        {
            Show(party);
            if (party.Origin!.AttackerId == PlayerId) LocalPlayer.LocalProfile.UpdateKingdomRaidParty(party);
        }
        // The service doesn't say goodbye for the parties of others.
        gone.AddRange(parties.Values.Where(shown => shown.Allegiance != RaidPartyAllegiance.LocalPlayer && shown.Destination == hex
            && !known.Exists(party => party.Id == shown.Party.Id)));
        ReleaseGone();
    }

    /// <summary>
    /// A known party is renewed only by a higher status, so a repeated or older record can't set it
    /// back; this relies on the order of the enum's values. Home ends a shown party and is ignored
    /// for one that isn't shown.
    /// </summary>
    void Show(KingdomRaidParty party)
    {
        if (GetRaidParty(party.Id!) is { } shown)
        {
            if (party.Status == RaidPartyStatus.home) Release(shown);
            else if (party.Status > shown.Party.Status) Init(shown, party);
        }
        else if (party.Status != RaidPartyStatus.home) parties[party.Id!] = partyInfo.Acquire(signs.Transform, info => Init(info, party));
    }

    void Init(RaidPartyInfo info, KingdomRaidParty party)
    {
        // Has to come before ShowOrHide, which compares the destination, the allegiance and
        // whether the party circles.
        info.Init(party);
        info.Flight.Transform.SetParent(Transform);
        ShowOrHide(info);
    }

    /// <summary>Of strangers who wait for the same target only the first is seen, and nobody while the player builds.</summary>
    void ShowOrHide(RaidPartyInfo info)
    {
        // Only a party that is itself active hides others. If two enemies circle over one hex and
        // both were hidden while the player built, the first to be checked finds no active rival
        // and appears, and the second then finds the first and stays hidden. Enemies and guild
        // members don't hide each other.
        var isBehindAnother = info is { Flight.IsCircling: true, Allegiance: not RaidPartyAllegiance.LocalPlayer }
            && parties.Values.Any(other => other != info && other is { Flight.IsCircling: true, SceneObject.ActiveSelf: true }
                && (other.Destination, other.Allegiance) == (info.Destination, info.Allegiance));
        // This takes the airship along, since the view switches its flight on and off with itself.
        info.SceneObject.SetActive(KingdomMapHelper.KingdomMap is not { CardPlacementActive: true } && !isBehindAnother);
    }

    void Release(RaidPartyInfo party)
    {
        parties.Remove(party.Party.Id!);
        partyInfo.Release(party);
    }

    void ReleaseGone()
    {
        foreach (var party in gone) Release(party);
        gone.Clear();
    }

    /// <summary>A way may lead through the picture although both of its ends are outside. Then only its party has to be in view.</summary>
    void ForgetWhatIsOutOfView(MapDataHandler map)
    {
        gone.AddRange(parties.Values.Where(party => party.Allegiance != RaidPartyAllegiance.LocalPlayer
            && !GridPosInView(party.Origin) && !GridPosInView(party.Destination)
            && !GridPosInView(KingdomMapHelper.GetHexPosFromWorldPos(party.Flight.Airship.Transform.Position))));
        // Marks both ends as changed, so that Take brings the party back when one of them comes
        // into view again. Otherwise it would stay away until its hex changed for another reason.
        foreach (var party in gone)
            foreach (var end in (Int2[])[party.Origin, party.Destination])
                if (map.GetHexData(end) is { } hex) hex.RaidPartiesChanged = true;
        ReleaseGone();
    }

    void OnCameHome(string raidId)
    {
        if (GetRaidParty(raidId) is not { } party) return;
        // The map data is told for both ends too, as the party is listed by hex and a record left
        // there could show it again.
        foreach (var end in (Int2[])[party.Origin, party.Destination]) Map?.RemovedRaidParty(raidId, end);
        Release(party);
    }

    /// <summary>The service tells at once what happens to parties that concern the player.</summary>
    void OnRaidSync(KingdomMapRaidSync sync)
    {
        var party = sync.RaidParty;
        if (Map is not { Initialized: true }) return;
        // Shows the news at once, without waiting for the map data of both ends that is requested
        // next.
        Show(party);
        RequestMapData.SendMessage(party.Origin!.X, party.Origin.Y, party.Origin.X, party.Origin.Y);
        RequestMapData.SendMessage(party.Destination!.X, party.Destination.Y, party.Destination.X, party.Destination.Y);
    }
}
