/*
 * Draws one raid party as a sign that follows a separately created airship. Init takes over a
 * record and lays the way; from then on each late update works out the time left by the server's
 * clock and moves the airship to match. When the time is up, Arrive lets an attacker circle over
 * the target, while a party that returns reports itself home, upon which RaidManager releases it.
 * Views are pooled, so Init may meet the traces of another raid.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;

namespace ZarnClient.Kingdoms;

/// <summary>
/// Chooses the colour of the way. RaidManager also keeps the player's own parties when they are out
/// of view and doesn't hide them behind others.
/// </summary>
public enum RaidPartyAllegiance { LocalPlayer, Guild, Enemy }

/// <summary>
/// A raid party over the kingdom map. The sign beside it tells whose it is and when it will arrive; a tap on it opens its window.
/// </summary>
public sealed class RaidPartyInfo : MapLabel
{
    /// <summary>
    /// The flight is a template; OnWake copies it into Flight, which is the one that moves.
    /// </summary>
    public required SceneObject flight, plate;
    public required CardPicture heroCard;
    public required FluidText playerNameText, timeText;
    public required FluidButton queryButton;
    public Color pathFriendlyColor, pathGuildColor, pathEnemyColor;

    DateTime endTime;

    /// <summary>
    /// Null until the first Init, which is why OnLateUpdate checks it.
    /// </summary>
    public KingdomRaidParty Party { get; private set; } = null!;
    public RaidPartyAllegiance Allegiance { get; private set; }
    public RaidFlight Flight { get; private set; } = null!;
    /// <summary>
    /// The attacker's hex, also on the way home; SetWay swaps the ends then.
    /// </summary>
    public Int2 Origin { get; private set; }
    public Int2 Destination { get; private set; }

    /// <summary>
    /// Ends as soon as the airship circles, even if the record still says attacking.
    /// </summary>
    public bool IsAttacking => Party.Status == RaidPartyStatus.attacking && !Flight.IsCircling;

    bool IsReturning => Party.Status == RaidPartyStatus.returning;

    /// <param name="party">Its newest record, whenever its status has changed.</param>
    public void Init(KingdomRaidParty party)
    {
        // Has to be worked out before Party is replaced. When the same raid goes from sieging to
        // assaulting, its airship keeps circling instead of starting its way anew; the id is
        // compared because the view may have served another raid.
        var goesOnCircling = Party?.Id == party.Id && Flight.IsCircling && IsAtTarget(party);
        Party = party;
        (Origin, Destination) = (new(party.Origin!.X, party.Origin.Y), new(party.Destination!.X, party.Destination.Y));
        Allegiance = AllegianceOf(party);
        endTime = BackendManager.ServerTimestampToDateTime(party.DepartTs).AddSeconds(party.TravelTime);
        playerNameText.Text = party.Origin.AttackerName ?? "";
        if (party.HeroCards is [var hero, ..]) heroCard.Show(hero);

        if (!goesOnCircling) SetWay();
        // The player can always read when his own party arrives.
        plate.SetActive(true);
        whole = Allegiance == RaidPartyAllegiance.LocalPlayer ? null : plate;
        Owner = Flight.Airship.Transform;
        // Runs at once, so that the place and the time already fit the new record in this frame.
        OnLateUpdate();
    }

    protected override void OnWake()
    {
        Flight = Templates.Copy(flight).Get<RaidFlight>()!;
        queryButton.Clicked.Add(ShowQueryModal);
    }

    /// <summary>
    /// The flight isn't a child of the sign, so it has to be switched on and off, and destroyed,
    /// along with it by hand.
    /// </summary>
    protected override void OnEnable() => Flight.SceneObject.SetActive(true);

    protected override void OnDisable()
    {
        // The flight may already be gone when both are torn down together.
        if (Flight.IsAlive()) Flight.SceneObject.SetActive(false);
    }

    protected override void OnDestroy() => Scene.Destroy(Flight.SceneObject);

    protected override void OnLateUpdate()
    {
        if (Party is null) return;
        var left = endTime - BackendManager.UtcNowServerAdjusted;
        timeText.SceneObject.SetActive(!Flight.IsCircling);
        if (!Flight.IsCircling)
        {
            timeText.Text = Utility.FormatTimerText(left, true);
            // With 120 seconds of travel and 30 left the share is 1 - 30 / 120 = 0.75. Once the
            // time is up it stays at 1.
            Flight.FlyTo(left <= TimeSpan.Zero ? 1 : 1 - (float)(left.TotalSeconds / Party.TravelTime));
            // For an attacker this happens once, because it circles afterwards. A party that
            // returns comes here every frame until it is released.
            if (left <= TimeSpan.Zero) Arrive();
        }
        base.OnLateUpdate();
    }

    /// <summary>The way home is white.</summary>
    void SetWay()
    {
        var (home, target) = (KingdomMapHelper.GetHexWorldPos(Origin), KingdomMapHelper.GetHexWorldPos(Destination));
        var color = Allegiance switch
        {
            RaidPartyAllegiance.LocalPlayer => pathFriendlyColor,
            RaidPartyAllegiance.Guild => pathGuildColor,
            _ => pathEnemyColor,
        };
        if (IsReturning) Flight.SetWay(target, home, Color.White.WithAlpha(color.A), mark: null);
        else Flight.SetWay(home, target, color, Allegiance == RaidPartyAllegiance.LocalPlayer ? Destination : null);
        // Has to follow Flight.SetWay, which ends any circling and lays the way whose end is the
        // centre of the circle.
        if (IsAtTarget(Party)) Circle(atOnce: true);
    }

    static bool IsAtTarget(KingdomRaidParty party) => party.Status is RaidPartyStatus.sieging or RaidPartyStatus.assaulting;

    void Arrive()
    {
        // Circling begins before the message is sent, because RaidManager answers it by checking
        // who circles over the same target.
        if (!IsReturning) Circle(atOnce: false);
        AirshipArrived.SendMessage(Flight.Airship);
        if (IsReturning) RaidPartyReachedDestination.SendMessage(Party.Id!);
    }

    /// <summary>How wide and how high it circles depends on what stands there.</summary>
    void Circle(bool atOnce)
    {
        var target = KingdomMapHelper.MapDataHandler?.GetHexData(Destination);
        // Without an outpost, or without data for the hex, the measures of a fortress are used.
        var kind = target?.Outpost is { } outpost ? outpost.Type.ToString() : "fortress";
        var place = Tables.MapPlaces[kind];
        Flight.Circle(place.Radius, place.Elevation, atOnce);
    }

    static RaidPartyAllegiance AllegianceOf(KingdomRaidParty party)
    {
        var player = LocalPlayer.LocalProfile;
        // The player's own party is tested first, as it would match his guild too. A missing or
        // empty guild hash matches nobody.
        return party.Origin!.AttackerId == player.PlayerId ? RaidPartyAllegiance.LocalPlayer
            : player.Guild is { Hash.Length: > 0 } guild && guild.Hash == party.GuildHash ? RaidPartyAllegiance.Guild
            : RaidPartyAllegiance.Enemy;
    }

    void ShowQueryModal()
    {
        // A tap does nothing while either of these windows is open.
        if (Menu.IsOpen<KingdomObjectQuery>() || Menu.IsOpen<MoveScreen>()) return;
        Menu.Open<KingdomObjectQuery>().SetRaidPartyData(
            Party.Id!, Party.DepartTs, Party.TravelTime, Party.Status, Party.Origin!.AttackerName ?? "", [.. Party.HeroCards ?? []],
            Allegiance == RaidPartyAllegiance.LocalPlayer);
    }
}
