/*
 * Checks the kingdom map from the way in to the way home: the hold and its rooms, raid parties,
 * buildings, shields, guild colours and the signs that call the player. Most tests enter through
 * GoToTheMap and then act through the backend, through messages, or directly on the map's data.
 * Changes made through the backend reach the map only when its data is requested again, while
 * changes made by hand need BuildingChanged to be set. Gate stands between client and service and
 * can refuse one kind of request, for the tests in which the service is busy.
 */
using System.Numerics;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnClient;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class KingdomMapTests : GameTest
{
    /// <summary>As long as it is closed, the service is too busy for one kind of request.</summary>
    sealed class Gate(IGameService house) : IGameService
    {
        /// <summary>
        /// Callbacks of refused requests, oldest first, waiting for Update to answer them.
        /// </summary>
        readonly Queue<Action<ServiceAnswer>> turnedAway = [];

        public bool IsClosed { get; set; }
        /// <summary>
        /// The request's name without its ending: "JoinKingdomMap" stops "JoinKingdomMapRequest"
        /// and lets all others through.
        /// </summary>
        public string Busy { get; set; } = "JoinKingdomMap";

        public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer)
        {
            // A refused request never reaches the house, so it changes nothing there.
            if (IsClosed && request.Name == Busy + "Request") turnedAway.Enqueue(onAnswer);
            else house.Send(request, onAnswer);
        }

        public void Update(IServiceListener listener)
        {
            house.Update(listener);
            // The refusal is given here and not within Send, so the caller has returned from Send
            // before it hears of it. One is answered per update, and those already queued are
            // still refused after the gate has opened.
            if (turnedAway.TryDequeue(out var answer)) answer(new("""{"error":{"code":"BUSY"}}"""));
        }

        public void Dispose() => house.Dispose();
    }

    Gate gate = null!;

    protected override string FirstHold => "level5";
    /// <summary>
    /// The client gets the gate in place of the house, and the test keeps it to open and close it.
    /// </summary>
    protected override IGameService Service(IGameService house) => gate = new(house);

    /// <summary>
    /// Builds a new list at each call, so a result kept from before a journey can be compared with
    /// the rooms afterwards. The comparison covers type, position and order.
    /// </summary>
    static List<(int, XnaGeometry.Int2)> Rooms => [.. RoomPlacementRegister.Instance.Select(room => (room.TypeId, room.GridPos))];

    [Fact]
    public void TheMapShowsThePlayersHoldAndLeadsHomeToTheSameRooms()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var rooms = Rooms;
        KingdomsHUDWidget.TransitionToKingdoms("test");
        PlayUntil(() => KingdomMapHelper.KingdomMap is { Initialized: true }, "The map");

        var home = LocalPlayer.LocalProfile.KingdomMap!.FortressInfo!.Position;
        // The map counts as initialized before its buildings need to stand, so the hold is waited
        // for separately.
        PlayUntil(() => KingdomMapHelper.MapHexObjects!.GetBuildingAtHex(home) is not null, "The hold on the map");
        Assert.Equal(LocalPlayer.LocalProfile.PlayerId, KingdomMapHelper.MapHexObjects!.GetBuildingAtHex(home)!.BuildingOwnerId);
        Assert.Contains(home, KingdomMapHelper.MapDataHandler!.GetPlayerHexes());

        // other screens leave the map as it is
        GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeStoreState));
        PlayUntil(IsIn<Modes.GameModeStoreState>, "The store");
        // He came to the store from the map, so this exit must choose the map and not the
        // fortress.
        GameMenu.ExitToFortOrKingdoms();
        PlayUntil(IsIn<Modes.GameModeKingdoms>, "The map again");
        Assert.True(KingdomMapHelper.KingdomMap!.Initialized);

        KingdomsHUDWidget.TransitionToFortress();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The way home");
        Assert.Equal(rooms, Rooms);
        // Going home, unlike the visit to the store, gives up the map altogether.
        Assert.Null(KingdomMapHelper.KingdomMap);
    }

    /// <summary>
    /// The number is an index into Tables.Missions, the type the mode in which that errand is done.
    /// The rooms must be back even when the mode isn't the fortress itself.
    /// </summary>
    [Theory]
    [InlineData(5, typeof(Modes.GameModeYourFortressState))]
    [InlineData(7, typeof(Modes.GameModeBuildState))]
    [InlineData(15, typeof(Modes.GameModeDefensePortalSelectionState))]
    public void AnErrandLeadsFromTheMapHomeToTheSameRooms(int errand, Type place)
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var rooms = Rooms;
        GoToTheMap();
        DailyMissionPlusLoader.LoadLocation(Tables.Missions[errand]);
        PlayUntil(() => GameModeStateMachineContainer.Instance.StateMachine.IsInState(place), "The errand's place");
        Assert.Equal(rooms, Rooms);
    }

    [Fact]
    public void WhoGetsNoPlaceOnTheMapIsLedHomeAgainAndToldWhy()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        var rooms = Rooms;
        // Announced before the gate closes, because the refusal below is wanted here.
        ExpectError("BUSY");
        gate.IsClosed = true;
        KingdomsHUDWidget.TransitionToKingdoms("test");
        // The mode is entered although the request to join will be refused; only that answer sends
        // the player home, where the dialog must explain it.
        PlayUntil(IsIn<Modes.GameModeKingdoms>, "The map's mode");
        PlayUntil(
            () => IsIn<Modes.GameModeYourFortressState>() && GameMenu.Instance!.HasActiveLayout<MultiOptionDialog>(), "The way home", 20);
        Assert.Equal(rooms, Rooms);
        GameMenu.Instance!.GetLayout<MultiOptionDialog>().buttons[0].Clicked.Send();

        // The refusal must leave nothing behind that keeps a second attempt from reaching the map.
        gate.IsClosed = false;
        KingdomsHUDWidget.TransitionToKingdoms("test");
        PlayUntil(() => KingdomMapHelper.KingdomMap is { Initialized: true }, "The map");
    }

    [Fact]
    public void APartyFliesToItsTargetCirclesThereAndComesHome()
    {
        GoToTheMap();
        var (home, target) = (LocalPlayer.LocalProfile.KingdomMap!.FortressInfo!.Position, new XnaGeometry.Int2(50, 50));

        Tell(RaidPartyStatus.attacking, seconds: 60);
        var party = KingdomMapHelper.RaidManager!.GetRaidParty("p")!;
        var ship = party.Flight.Airship.Transform;
        Assert.Contains(party.Flight.Airship, KingdomMapHelper.RaidManager.GetInboundAirshipTargets("somebody"));
        // One frame of a journey of 60 seconds has passed, so the ship must still be over the home
        // hex.
        Assert.Equal(home, KingdomMapHelper.GetHexPosFromWorldPos(ship.Position));

        Tell(RaidPartyStatus.sieging, seconds: 60);
        // At least 1 away and at most 20: the ship has arrived, but it circles the target and
        // doesn't stand on its centre.
        Assert.InRange(Vector3.Distance(ship.Position, KingdomMapHelper.GetHexWorldPos(target)), 1, 20);
        Assert.Empty(KingdomMapHelper.RaidManager.GetInboundAirshipTargets("somebody"));

        // Repeats the earlier status after the arrival. The party must keep circling and not set
        // out again.
        Tell(RaidPartyStatus.attacking, seconds: 60);
        Assert.True(party.Flight.IsCircling, "An older message sent the party back");

        // Two seconds of circling first, so that a flight begun anew by the next status would show
        // as a leap.
        for (var frame = 0; frame < 60; frame++) Engine.Host.Frame(1 / 30f);
        var before = ship.Position;
        Tell(RaidPartyStatus.assaulting, seconds: 60);
        Assert.True(Vector3.Distance(before, ship.Position) < 1, "The party didn't go on circling");

        // With a travel time of zero the way home is over by the next frame, and the party must be
        // gone from the manager.
        Tell(RaidPartyStatus.returning, seconds: 0);
        Assert.Null(KingdomMapHelper.RaidManager.GetRaidParty("p"));

        // Sends the state of party "p" as the service would, departing now by the server's clock,
        // and runs one frame so that the map takes it in before the checks.
        void Tell(RaidPartyStatus status, int seconds)
        {
            EventManager.Instance.SendEvent(new KingdomMapRaidSync(new()
            {
                Id = "p",
                Status = status,
                DepartTs = BackendManager.UtcNowServerAdjustedTs,
                TravelTime = seconds,
                Origin = new() { X = home.x, Y = home.y, AttackerId = LocalPlayer.LocalProfile.PlayerId },
                Destination = new() { X = target.x, Y = target.y, DefenderId = "somebody" },
            }));
            Engine.Host.Frame(1 / 30f);
        }
    }

    [Fact]
    public void OverAnEmptyQuarryStandsTheTimeUntilItsFirstStone()
    {
        const int quarry = 9001;
        GoToTheMap();
        var hex = KingdomMapHelper.MapDataHandler!.GetPlayerHexes().First(KingdomMapHelper.MapCardPlacement!.HexValidForBuildingPlacement);
        BackendManager.Instance!.Communicator!.PlaceKingdomCard(quarry, hex.x, hex.y);
        // Asks for a rectangle with the same hex at both corners, so just the ground that was
        // built on is fetched again.
        RequestMapData.SendMessage(hex.x, hex.y, hex.x, hex.y);
        PlayUntil(() => KingdomMapHelper.MapHexObjects!.GetHarvesterAtHex(hex) is not null, "The quarry", 10);
        Assert.StartsWith("1min", KingdomMapHelper.MapHexObjects!.GetHarvesterAtHex(hex)!.timerText.Text);
    }

    [Fact]
    public void EscapeClosesTheMenuOfAHexBeforeItLeadsHome()
    {
        GoToTheMap();
        var map = KingdomMapHelper.KingdomMap!;
        // Three hexes away from the hold, so the menu belongs to another hex than the player's own
        // fortress.
        map.SetTouchAreaUIInfo(null, LocalPlayer.LocalProfile.KingdomMap!.FortressInfo!.Position + new XnaGeometry.Int2(0, 3));
        Menu.Screen!.HandleBackButtonPressed();
        // CloseHexInfo tells whether there was a menu left to close; false means that the back
        // button had closed it already.
        Assert.False(map.CloseHexInfo(), "The menu is still open");
        Assert.False(CloudTransitionOverlayComponent.Instance!.TransitionStarted, "Escape led home");
    }

    [Fact]
    public void AWayStopsCallingWhenThePlayerHasSeenWhereItLeads()
    {
        GoToTheMap();
        var key = new CTAKey(CTACategory.KingdomRootButton);
        PlayUntil(() => Calls(CTATypeKingdom.CanSpendKingdomBuildPoints), "The sign for buildings");
        // Opening and leaving the inventory counts as having looked, so the sign must be gone at
        // once, without a further frame.
        KingdomMapInventoryMode.SendMessage(true);
        KingdomMapInventoryMode.SendMessage(false);
        Assert.False(Calls(CTATypeKingdom.CanSpendKingdomBuildPoints));

        // Walls almost gone and stone in store: the sign is for a repair that is both needed and
        // within his means.
        LocalPlayer.LocalProfile.KingdomMap!.FortressInfo!.FortressHealth = 1;
        LocalPlayer.LocalProfile.Stone = 5000;
        PlayUntil(() => Calls(CTATypeKingdom.RepairNeededPrimary), "The sign for the walls", 15);
        KingdomObjectQuery.OpenForSelfRepair();
        Assert.False(Calls(CTATypeKingdom.RepairNeededPrimary));

        bool Calls(CTATypeKingdom why) => CTAComponent.Instance!.Check(key, (int)why);
    }

    [Fact]
    public void WhoUndoesAReplacementSeesTheFirstBuildingAgain()
    {
        GoToTheMap();
        var (map, backend) = (KingdomMapHelper.MapDataHandler!, BackendManager.Instance!.Communicator!);
        // The test needs two kingdom cards of at least level 1; with fewer, one of the indexes
        // below would be out of range.
        var cards = LocalPlayer.LocalProfile.PlayerCards.Where(card => card is { CardType: CardType.Kingdom, Level: > 0 }).ToArray();
        var hex = map.GetPlayerHexes().First(KingdomMapHelper.MapCardPlacement!.HexValidForBuildingPlacement);
        // Built before the inventory opens, so it belongs to the state to which the undo has to
        // return.
        Build(cards[0]);

        KingdomMapInventoryMode.SendMessage(true);
        // Not awaited here: Build sends its own request next and waits until the map shows the
        // second card.
        backend.RemoveKingdomCard(hex.x, hex.y);
        Build(cards[1]);
        KingdomMapUndoCardPlacement.SendMessage();
        PlayUntil(() => map.GetHexData(hex)?.Building?.CardId == cards[0].CardId, "The first building", 10);

        // Places the card, fetches the hex again and waits until the map's own data names it,
        // since the undo is judged by that data.
        void Build(Card card)
        {
            backend.PlaceKingdomCard(card.CardId, hex.x, hex.y);
            RequestMapData.SendMessage(hex.x, hex.y, hex.x, hex.y);
            PlayUntil(() => map.GetHexData(hex)?.Building?.CardId == card.CardId, "The building", 10);
        }
    }

    [Fact]
    public void AShieldGoesOutInTimeEvenIfTheSignsWereHiddenMeanwhile()
    {
        GoToTheMap();
        var home = LocalPlayer.LocalProfile.KingdomMap!.FortressInfo!.Position;
        var known = KingdomMapHelper.MapDataHandler!.GetHexData(home)!;
        // Set by the server's clock and just long enough to see the shield before it ends by
        // itself.
        known.Building!.ShieldedUntilTs = BackendManager.UtcNowServerAdjustedTs + 2000;
        known.BuildingChanged = true;
        // Filled in by the condition below, which keeps the building it has found for the checks
        // that follow.
        KingdomMapBuilding? hold = null;
        PlayUntil(() => (hold = KingdomMapHelper.MapHexObjects!.GetBuildingAtHex(home)) is { IsShielded: true }, "The shield");

        // The signs change and change back, one frame apart, while the shield is up. What watches
        // for the shield's end must survive that.
        KingdomMapHideUI.SendMessage(false);
        Engine.Host.Frame(1 / 30f);
        KingdomMapHideUI.SendMessage(true);
        PlayUntil(() => !hold!.IsShielded, "The shield's end", 10);
        // The same object must still stand there: the shield has to go out on it, not vanish
        // because the building was made anew.
        Assert.Same(hold, KingdomMapHelper.MapHexObjects!.GetBuildingAtHex(home));
    }

    [Fact]
    public void WhoLeftATargetTooSoonForItsForecastCanStillAttackTheNextOne()
    {
        GoToTheMap();
        var searching = KingdomOpponentCache.Instance!.SearchForOpponents();
        PlayUntil(() => searching.IsCompleted, "The opponents");
        var opponent = KingdomOpponentCache.Instance.PossibleOpponents![0];
        var hex = opponent.DefenderProfile!.KingdomMap!.FortressInfo!.Position;
        PlayUntil(() => KingdomMapHelper.MapDataHandler!.GetHexData(hex) is not null, "The opponent's hex");

        KingdomMap.ShowTarget(hex, KingdomMapHelper.MapDataHandler!.GetHexData(hex)!);
        // Closed in the same frame in which it was opened, so the forecast can't have arrived yet.
        // The second that follows gives a late answer time to come in.
        Menu.Close<KingdomObjectQuery>();
        for (var frame = 0; frame < 30; frame++) Engine.Host.Frame(1 / 30f);
        FindKingdomOpponentWidget.ViewOpponent(opponent);
        // A first forecast that was never shown must not keep the next window from enabling its
        // button.
        PlayUntil(() => GameMenu.Instance!.GetLayout<KingdomObjectQuery>().fortQuery.attackButton.Interactable, "The attack", 3);
    }

    [Fact]
    public void ATargetCanBeAttackedAsSoonAsTheServiceCanTellTheWay()
    {
        GoToTheMap();
        ExpectError("BUSY");
        (gate.IsClosed, gate.Busy) = (true, "KingdomLocationQuery");
        // Declared outside because the search below writes it from within a lambda. The hex counts
        // only once the wait has ended.
        XnaGeometry.Int2 hex = default;
        PlayUntil(
            () => KingdomMapHelper.MapHexObjects!.TryGetBuilding(
                (_, building) => building is { BuildingType: KingdomMapBuildingType.Outpost, IsBurning: false }, out hex, out _),
            "The nearest camp");
        KingdomMap.ShowTarget(hex, KingdomMapHelper.MapDataHandler!.GetHexData(hex)!);
        var button = GameMenu.Instance!.GetLayout<KingdomObjectQuery>().outpostQuery.attackButton;
        // A second of refusals, in which the button must stay disabled since the way isn't known.
        for (var frame = 0; frame < 30; frame++) Engine.Host.Frame(1 / 30f);
        Assert.False(button.Interactable);
        // The menu isn't opened again, so the client itself has to repeat its question and enable
        // the button when the answer comes.
        gate.IsClosed = false;
        PlayUntil(() => button.Interactable, "The attack", 3);
    }

    [Fact]
    public void WhoJoinsAGuildSeesTheLandOfItsMembersInItsColour()
    {
        GoToTheMap();
        var (home, lands) = (LocalPlayer.LocalProfile.KingdomMap!.FortressInfo!.Position, KingdomMapHelper.MapBoundaries!);
        // Takes the first building within 40 hexes of home that has a guild. First throws if there
        // is none.
        var (hex, guild) = HexGrid.Within(home, 40)
            .Select(hex => (hex, KingdomMapHelper.MapDataHandler!.GetHexData(hex)?.Building?.GldHash))
            .First(one => one.GldHash?.Length > 0);
        // Without a guild nobody's land may have the friends' colour, which is checked once the
        // neighbour's borders are drawn.
        LocalGuild.UpdateLocalPlayerGuild("", 0);
        CenterOnHexEvent.SendMessage(hex);
        PlayUntil(() => lands.IsHexOwned(hex), "The neighbour's land");
        for (var frame = 0; frame < 5; frame++) Engine.Host.Frame(1 / 30f);
        Assert.False(IsAnyLandOfFriends());

        // The player now has the neighbour's guild hash, so borders that are already drawn must
        // change their colour.
        LocalGuild.UpdateLocalPlayerGuild($$"""{"hash":"{{guild}}"}""", 1);
        PlayUntil(IsAnyLandOfFriends, "The new colour", 2);

        // Looks at the first vertex of each line. The expected colour goes through
        // FlatMaterial.Vertex too, so that both sides are in the form kept in a mesh. A renderer
        // without a mesh doesn't match.
        bool IsAnyLandOfFriends() => lands.SceneObject.GetAllBelow<MeshRenderer>().Any(line =>
            line.Mesh?.Vertices[0].Colour == FlatMaterial.Vertex(default, default, lands.guildPlayerBoundaryColor).Colour);
    }

    [Fact]
    public void NothingIsBuiltWhereABurntCampWillComeBack()
    {
        GoToTheMap();
        var (map, placement) = (KingdomMapHelper.MapDataHandler!, KingdomMapHelper.MapCardPlacement!);
        // The hex is free and valid at first, so the refusal at the end can only come from the
        // camp put there below.
        var hex = map.GetPlayerHexes().First(placement.HexValidForBuildingPlacement);
        var known = map.GetHexData(hex)!;
        var burnt = BackendManager.UtcNowServerAdjusted.AddMinutes(-30);
        (known.Outpost, known.LastDefeatedTs) = (new() { Active = true }, BackendManager.ToServerTimestamp(burnt));
        // Marks the hex as changed, so that the map looks at it again in the next frame.
        known.BuildingChanged = true;
        Engine.Host.Frame(1 / 30f);
        // A camp defeated half an hour ago leaves no building to see, yet the ground must stay
        // closed to new ones.
        Assert.Null(KingdomMapHelper.MapHexObjects!.GetBuildingAtHex(hex));
        Assert.False(placement.HexValidForBuildingPlacement(hex));
    }

    [Fact]
    public void WhatWasBuiltIsToldOnceHoweverThePlayerLeaves()
    {
        GoToTheMap();
        var backend = BackendManager.Instance!.Communicator!;
        var card = LocalPlayer.LocalProfile.PlayerCards.First(card => card is { CardType: CardType.Kingdom, Level: > 0 }).CardId;
        var hex = KingdomMapHelper.MapDataHandler!.GetPlayerHexes().First(KingdomMapHelper.MapCardPlacement!.HexValidForBuildingPlacement);
        // Records each report in order, so that a missing one and a repeated one both fail the
        // comparison.
        List<(int Card, bool WasRemoved)> told = [];
        KingdomCardsEdited.AddListener(this, (edited, wasRemoved) => told.Add((edited, wasRemoved)));

        KingdomMapInventoryMode.SendMessage(true);
        var built = backend.PlaceKingdomCard(card, hex.x, hex.y);
        PlayUntil(() => built.IsCompleted, "The building");
        // Leaves without saving first; the building must be reported even so.
        KingdomMapInventoryMode.SendMessage(false);
        Assert.Equal([(card, false)], told);

        KingdomMapInventoryMode.SendMessage(true);
        var removed = backend.RemoveKingdomCard(hex.x, hex.y);
        PlayUntil(() => removed.IsCompleted, "The free ground");
        // Saves and then leaves. Either could report the removal, but it may appear only once.
        KingdomMapSaveCardPlacement.SendMessage();
        KingdomMapInventoryMode.SendMessage(false);
        Assert.Equal([(card, false), (card, true)], told);
    }

    [Fact]
    public void TheMapKeepsItsBuildingsWhileAPageCoversIt()
    {
        GoToTheMap();
        var home = LocalPlayer.LocalProfile.KingdomMap!.FortressInfo!.Position;
        PlayUntil(() => KingdomMapHelper.MapHexObjects!.GetBuildingAtHex(home) is not null, "The hold on the map");
        // Switches off the camera's object, as a covering page does. The map must not take the
        // missing view for a reason to drop its buildings.
        World.Camera!.SceneObject.SetActive(false);
        for (var frame = 0; frame < 5; frame++) Engine.Host.Frame(1 / 30f);
        Assert.NotNull(KingdomMapHelper.MapHexObjects!.GetBuildingAtHex(home));
    }

    /// <summary>
    /// Brings the player from the fortress to a map that has settled. Tests change the map's data
    /// by hand afterwards, and an answer still on its way could overwrite that.
    /// </summary>
    void GoToTheMap()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "The fortress");
        KingdomsHUDWidget.TransitionToKingdoms("test");
        PlayUntil(() => KingdomMapHelper.KingdomMap is { Initialized: true }, "The map");
        // what the map asked for on the way in has arrived before this answer
        for (var frame = 0; frame < 5; frame++) Engine.Host.Frame(1 / 30f);
        // Asked last and awaited, so that its answer marks the end of those before it.
        var last = BackendManager.Instance!.Communicator!.GetKingdomMapData(-1, 0, 0, 0, 0);
        PlayUntil(() => last.IsCompleted, "The last answer");
    }
}
