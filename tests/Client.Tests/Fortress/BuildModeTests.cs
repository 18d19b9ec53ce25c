/*
 * Rebuilds a fortress in build mode and checks what is allowed, what is saved and what comes home.
 * Most tests call EnterBuildMode, then change the hold with Select, Carry and Remove, which go
 * through the selection and the placer as a player would, and leave through
 * BuildModeSerialization. Standing describes the hold as sorted text, so that two moments can be
 * compared. The house field gives access to the service's own profile, which can differ from the
 * local one; tests use this to cause or check its decisions.
 */
using Client.Tests.Flow;
using Engine;
using Engine.Graphics;
using HouseServer;
using TolmCommon.Core;
using XnaGeometry;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Fortress;

/// <summary>A fortress with hatches on both outer stairs at row 9, and traps in its rooms.</summary>
public class BuildModeTests : GameTest
{
    /// <summary>
    /// Set by Service, so it can be used once the game has been given its service.
    /// </summary>
    HouseService house = null!;

    protected override string FirstHold => "level5";

    static BuildItemPlacerComponent Placer => BuildItemPlacerComponent.Instance!;

    /// <summary>
    /// Evaluated anew at each use, so a test that wants to keep a moment has to call ToList.
    /// Sorting makes the order of the registers irrelevant, and stairs are left out.
    /// </summary>
    static IEnumerable<string> Standing =>
        from item in RoomPlacementRegister.Instance.Concat<IBuildItem>(HatchPlacementRegister.Instance)
            .Concat(SpellPlacementRegister.Instance)
        where !StairPlacementOperations.IsStairs(item.TypeId)
        let place = $"{item.BuildItemType} {item.TypeId} at {item.GridPos.x}, {item.GridPos.y}"
        orderby place
        select place;

    [Fact]
    public void AMovedRoomGoesBackUnlessItFindsAPlace()
    {
        EnterBuildMode();
        var before = Standing.ToList();
        var room = Select(7, 10);
        // This place is invalid, yet the room isn't sent back at the end of the drag. That happens
        // when the selection is dropped below.
        Carry(new(7, 13));
        Assert.True(room.InvalidPlacement);
        Assert.True(Placer.CanUndoPlacement);

        // Selecting null ends the edit; a room without a valid place returns to where it stood.
        RoomSelectionComponent.Instance!.RequestNewSelection(null, false);
        Assert.Equal(before, Standing);

        Select(7, 10);
        Carry(new(10, 11));
        Assert.False(room.InvalidPlacement);
        Assert.Equal(new Int2(10, 11), room.GridPos);
        Assert.True(BuildModeSerialization.Instance!.HasPendingFortressEdits);
    }

    [Fact]
    public void AHatchThatLosesItsStairsMustFindOthersOrGo()
    {
        EnterBuildMode();
        // With its stairs gone, the hatch is held by the placer, and the screen can't be left
        // until it finds a place or is deleted.
        foreach (var row in (int[])[11, 10, 9]) Remove(4, row);

        Assert.True(Placer.ResolvingInvalidPlacement);
        Assert.False(EditFortressScreen.CanExit);
        Assert.Equal(new Int2(3, 9), Assert.IsAssignableFrom<IHatch>(Placer.Held).GridPos);

        Placer.DeleteSelectedBuildItem();
        Assert.True(EditFortressScreen.CanExit);
        // The fortress starts with two hatches, so one must be left.
        Assert.Single(HatchPlacementRegister.Instance);
        Assert.Null(Grid.Instance.CellVerified(3, 10)!.Room);
    }

    [Fact]
    public void UndoingAllBringsBackWhatWasTornDownWithItsTraps()
    {
        EnterBuildMode();
        var before = Standing.ToList();
        // Takes away a whole column of rooms. Things that lose their place by this are then
        // deleted one after the other, until the placer has nothing left to resolve.
        foreach (var row in (int[])[10, 9, 8, 7]) Remove(7, row);
        while (Placer.ResolvingInvalidPlacement) Placer.DeleteSelectedBuildItem();
        // Without this the comparison after the revert would also pass if nothing had been
        // removed.
        Assert.NotEqual(before, Standing);

        BuildModeSerialization.Instance!.RevertAndQuit();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        Assert.Equal(before, Standing);
        // The guards must be back as well, with objects that are neither destroyed nor hidden.
        Assert.All(ZarnClient.Accessors.CombatRenderer!.GetCharacters(), guard =>
            Assert.True(guard.RenderObject.Root.IsAlive() && guard.RenderObject.Root.ActiveInHierarchy));
    }

    [Fact]
    public void GuardsOfAKindThatTheHoldNeverHadMoveInAtOnce()
    {
        const int glassYard = 113;
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        // The player gets the card before build mode starts, so that the new room belongs to
        // something he owns.
        LocalPlayer.LocalProfile.PlayerCards.Add(new()
        {
            CardId = Tables.Cards[glassYard, CardType.Room].Id, Count = 1, Level = 4,
        });
        EnterBuildMode();
        var before = ZarnClient.Accessors.CombatRenderer!.GetCharacters().Count;
        var room = Room.CreateRoom(glassYard);
        room.Level = 4;
        room.SetGridPosition(new(10, 11), false);
        RoomSelectionComponent.Instance!.RequestNewSelection(room, false);
        // The room is already at this cell; the drag onto the same place takes it through the
        // placer, and dropping the selection afterwards completes the edit.
        Carry(new(10, 11));
        RoomSelectionComponent.Instance.RequestNewSelection(null, false);
        PlayUntil(() => ZarnClient.Accessors.CombatRenderer!.GetCharacters().Count > before, "The new guards");
    }

    [Fact]
    public void AfterTheLastTrapHasGoneTheNextCostsNoMoreThanTheFirst()
    {
        EnterBuildMode();
        var trap = SpellPlacementRegister.Instance.First();
        var card = LocalPlayer.LocalProfile.PlayerCards.First(card => card.CardType == CardType.Spell && card.TargetId == trap.TypeId);
        // Shows first that standing traps raise the price, since otherwise the equality below
        // would prove nothing.
        Assert.True(CardUtilities.GetDynamicBuildModeCost(card) > CardUtilities.GetBaseBuildModeCost(card));
        SpellPlacementRegister.Instance.RemoveAll();
        Assert.Equal(CardUtilities.GetBaseBuildModeCost(card), CardUtilities.GetDynamicBuildModeCost(card));
    }

    [Fact]
    public void GuardsAtHomeDoNotKeepStep()
    {
        // A fixed seed, set before the fortress loads, makes the strolls come out alike in every
        // run.
        Luck.Seed(1);
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        var guards = ZarnCore.Accessors.Sim!.State.Combatants
            .Where(one => one.CombatStats.EffectFromID(StatusBehaviorID.GuardPatrol) is not null)
            .ToList();
        // A 0 in begins means that this guard hasn't moved yet.
        var (places, begins) = (guards.ConvertAll(guard => guard.Position), new int[guards.Count]);
        // The condition also does the recording: whenever it is asked, it notes the current turn
        // for guards that have left their first place, and it holds once nobody is at 0.
        PlayUntil(() =>
        {
            for (var i = 0; i < guards.Count; i++)
                if (begins[i] == 0 && guards[i].Position != places[i]) begins[i] = ZarnCore.Accessors.Sim!.Turn;
            return !begins.Contains(0);
        }, "Everybody's stroll", seconds: 60);
        // More than half of the starts must differ: with 10 guards, at least 6 distinct turns. An
        // empty list fails too, as 0 isn't greater than 0.
        Assert.True(begins.Distinct().Count() > guards.Count / 2);
    }

    [Fact]
    public void APlanThatIsTooDearChangesNothing()
    {
        EnterBuildMode();
        // The player can't pay for the second plan, whose button is pressed below while an edit is
        // still unsaved.
        LocalPlayer.LocalProfile.Crowns = 0;
        Remove(10, 10);
        var edited = Standing.ToList();
        Screen.multiLayoutWidget.buttonPool.Allocated[1].Clicked.Send();
        // Two seconds of frames give an unwanted change the time to show itself.
        for (var frame = 0; frame < 60; frame++) Host.Frame(1 / 30f);
        Assert.True(IsIn<Modes.GameModeBuildState>());
        Assert.True(BuildModeSerialization.Instance!.HasPendingFortressEdits);
        Assert.Equal(edited, Standing);
    }

    [Fact]
    public void ThePortalThatThePlayerChoseStaysChosenAtHome()
    {
        EnterBuildMode();
        PortalPlacementRegister.Instance.SelectedPortalIndex = 1;
        // The edit gives the save something to do, so that the way home goes through a changed
        // hold.
        Remove(10, 10);
        BuildModeSerialization.Instance!.SaveAndQuit();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        // The choice is checked some frames after the arrival, in case something on the way home
        // resets it late.
        for (var frame = 0; frame < 30; frame++) Host.Frame(1 / 30f);
        Assert.Equal(1, PortalPlacementRegister.Instance.SelectedPortalIndex);
    }

    [Fact]
    public void GroundThatALevelOpensIsOpenAsSoonAsThePlayerIsHome()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        var narrow = Grid.Instance.AboveGroundValidColumnRange;
        // The last entry is the level that opens the last piece of ground.
        LocalPlayer.LocalProfile.Level = Grid.Instance.PlayerUnlockLevels![^1];
        Preferences.SetInt("SeenLevel", LocalPlayer.LocalProfile.Level);
        // The unlock level counts from 0, so the last one is the number of levels minus 1.
        PlayUntil(() => Grid.Instance.FortressUnlockLevel == Grid.Instance.NumFortressUnlockLevels - 1, "New ground");
        // x is the lower end of the range, so a smaller value means that ground was added on that
        // side.
        Assert.True(Grid.Instance.AboveGroundValidColumnRange.x < narrow.x);
        Assert.Equal(2, PortalPlacementRegister.Instance.Count);
    }

    [Fact]
    public void NoSignSaysThatGroundIsLockedWhichARaidHasOpened()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        // One sign must be there first, or its absence at the end would prove nothing.
        PlayUntil(() => Signs() == 1, "The sign of the ground that opens later");
        var player = LocalPlayer.LocalProfile;
        player.Level = Grid.Instance.PlayerUnlockLevels![^1];
        Preferences.SetInt("SeenLevel", player.Level);

        // The hold is written to memory before the transition, which loads the fortress again as
        // it does after a raid.
        FortressJSONSerialization.SerializeToMemoryBuffer();
        OnDemandAssetLoadOp.Instance.CombatToFortressTransition(
            () => GameModeStateMachineContainer.SetNextState(typeof(Modes.GameModeYourFortressState)), player.LeagueLevel, player.Level);
        PlayUntil(() => IsIn<Modes.GameModeYourFortressState>() && Grid.Instance.IsDeserialized, "Home again");
        for (var frame = 0; frame < 60; frame++) Host.Frame(1 / 30f);
        Assert.Equal(0, Signs());

        // Gives -1 if the progression display doesn't exist, so that its absence isn't taken for 0
        // signs.
        static int Signs() => Find<FortressProgressionUI>()?.Transform.Children
            .Count(area => area.SceneObject.Get<FortressProgressionLockedArea>() is not null) ?? -1;
    }

    [Fact]
    public void APlanKeepsItsNewNameWhateverComesBeforeAndAfterItIsSaved()
    {
        const string name = "The Long Way Up";
        EnterBuildMode();
        Screen.multiLayoutWidget.RenameFort();
        PlayUntil(() => Menu.Dialog is TextInputOptionDialog { IsInShownState: true }, "The question");
        var question = (TextInputOptionDialog)Menu.Dialog!;
        question.inputText.Text = name;
        question.yes.Clicked.Send();
        PlayUntil(() => BuildModeSerialization.Instance!.HasPendingFortressEdits, "The new name");
        // Kept as a reference: the sync puts a new profile object in its place, and the wait below
        // ends when the two differ. The unsaved name has to outlive this exchange.
        var before = LocalPlayer.LocalProfile;
        ZarnClient.House.Service.SyncCompleteProfile("a new day");
        PlayUntil(() => LocalPlayer.LocalProfile != before, "The profile of the new day");
        BuildModeSerialization.Instance!.SaveAndQuit();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        // Read from the service's profile, which shows that the name was really sent and not just
        // kept locally.
        Assert.Equal(name, house.House.Profile!.Fortress!.FortressName);

        EnterBuildMode();
        // Even without a name at hand, a save must leave the stored one as it is.
        FortressJSONSerialization.FortressName = null;
        Remove(10, 10);
        BuildModeSerialization.Instance!.SaveAndQuit();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home again");
        Assert.Equal(name, house.House.Profile!.Fortress!.FortressName);
    }

    [Fact]
    public void AHoldFromCheaperDaysMayStillBeRebuilt()
    {
        EnterBuildMode();
        // Both sides get the lower level, so the hold costs more points than it allows for client
        // and service alike. Moving a room adds no cost and must still be accepted.
        house.House.Profile!.Level = LocalPlayer.LocalProfile.Level = 4;
        Assert.True(PlayerGamePointsCounter.PointsLeft(CardType.Room) < 0);
        Select(7, 10);
        Carry(new(10, 11));
        var rebuilt = Standing.ToList();
        BuildModeSerialization.Instance!.SaveAndQuit();
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        Assert.Equal(rebuilt, Standing);
    }

    [Fact]
    public void AHoldThatTheHouseRefusesStaysInThePlayersHands()
    {
        ExpectError("more fortress points than his level allows");
        EnterBuildMode();
        // Lowered at the service alone. The client still believes in the old level and sends the
        // plan, so the refusal has to come from the house.
        house.House.Profile!.Level = 1;
        Room.CreateRoom(Grid.Instance.Cell(7, 10).Room!.TypeId).SetGridPosition(new(10, 11), false);
        var edited = Standing.ToList();
        BuildModeSerialization.Instance!.SaveAndQuit();
        PlayUntil(() => GameMenu.Instance!.HasActiveLayout<MultiOptionDialog>(), "The reason");
        // The player must still be in build mode with his edits after the dialog has been up for
        // two seconds.
        for (var frame = 0; frame < 60; frame++) Host.Frame(1 / 30f);
        Assert.True(IsIn<Modes.GameModeBuildState>());
        Assert.True(BuildModeSerialization.Instance!.HasPendingFortressEdits);
        Assert.Equal(edited, Standing);
    }

    [Fact]
    public void WhoeverSelectsATurretsRoomSeesItsReach()
    {
        EnterBuildMode();
        var things = Stationaries.ToList();
        // A turret is told by its rotation speed. The keystone, with speed 0, is the
        // counterexample for which no reach may be shown.
        var turret = things.First(thing => thing.RenderObject is { RotationSpeed: > 0, OwningBuildItem: IRoom });
        var keystone = things.First(thing => thing.RenderObject is { RotationSpeed: 0, OwningBuildItem: IRoom });
        foreach (var thing in (StationaryObject[])[turret, keystone])
        {
            RoomSelectionComponent.Instance!.RequestNewSelection(thing.RenderObject.OwningBuildItem, false);
            Assert.Equal(thing == turret, ZarnClient.Accessors.CombatRenderer!.AbilityPreview!.Enabled);
        }
    }

    [Fact]
    public void ARaiderWhoGoesRoundAHatchIsShownAndLeavesTheHoldAsItWas()
    {
        EnterBuildMode();
        var sim = ZarnCore.Accessors.Sim!;
        // Id, position and health of everybody, taken before the preview, to prove that working
        // out a raider's way doesn't touch the real simulation.
        var before = People();
        PortalPlacementRegister.Instance.SelectedPortalIndex = 1;
        PlayUntil(() => ShownDetours().Any(), "A detour");
        Assert.Equal(before, People());
        // No attacker may be left behind, nor anybody who can't act.
        Assert.DoesNotContain(sim.State.Combatants, one => one.TeamId == Constants.AttackerTeamID || !one.CombatStats.CanAct);

        // With -1 no portal is selected, and the lines must go at once, without a frame in
        // between.
        PortalPlacementRegister.Instance.SelectedPortalIndex = -1;
        Assert.Empty(ShownDetours());

        // Lines that are switched off or have fewer than two points show nothing and don't count.
        IEnumerable<LineRenderer> ShownDetours() =>
            Engine.Scene.Find("SimPathPreviewsContainer")!.Transform.Children
                .Select(line => line.SceneObject.Get<LineRenderer>()!).Where(line => line.SceneObject.ActiveSelf && line.Points.Count > 1);
        List<(int, Int3, int)> People() =>
            [.. sim.State.Combatants.OrderBy(one => one.Id).Select(one => (one.Id, one.Position, one.CombatStats.Health))];
    }

    [Fact]
    public void NobodyMovesIntoAHoldWithTwoStoresOfAKind()
    {
        EnterBuildMode();
        var cellar = RoomPlacementRegister.Instance.First(room =>
            Tables.Storages.IsStorageRoom(room.TypeId) && room.HasOptions(RoomOptions.Removable));
        var card = LocalPlayer.LocalProfile.GetPlayerCard(CardUtilities.GetCardId(cellar))!;
        // Points would suffice for a second cellar, so the refusal below can only come from the
        // limit on its kind.
        Assert.True(PlayerGamePointsCounter.CanAfford(card));
        Assert.False(CardUtilities.CanPlaceAnother(card));
        // Placed directly on the grid, past the card checks, so that the save is what has to stop
        // it.
        Room.CreateRoom(cellar.TypeId).SetGridPosition(new(10, 11), false);

        BuildModeSerialization.Instance!.SaveAndQuit();
        PlayUntil(() => GameMenu.Instance!.HasActiveLayout<MultiOptionDialog>(), "The reason");
        Assert.True(IsIn<Modes.GameModeBuildState>());
    }

    [Fact]
    public void APlanWithRoomsThatNoHoldCanHaveIsBuiltWithoutThem()
    {
        // Both faults must be told in one message, joined in the order in which the plan lists
        // them.
        ExpectError("the rules have no Room 999; Room 110 at (400, 7) lies outside the grid");
        EnterBuildMode();
        // The count includes stairs, which Standing leaves out.
        var (before, roomsWithStairs) = (Standing.ToList(), RoomPlacementRegister.Instance.Count);
        var plan = FortressLayout.Parse(System.Text.Encoding.UTF8.GetBytes(LocalPlayer.LocalProfile.Fortress!.RawData!));
        // One bad room stands before the good ones and one after them, so the reader must skip
        // each and go on.
        var damaged = plan with { Rooms = [new(999, 4, 7), .. plan.Rooms, new(110, 400, 7)] };

        BuildModeSerialization.Instance!.SwapActiveFortressLayout(new() { RawData = $"{damaged}" });

        Assert.Equal(before, Standing);
        Assert.Equal(roomsWithStairs, RoomPlacementRegister.Instance.Count);
        Assert.True(EditFortressScreen.CanExit);
        // Dropping the bad rooms doesn't count as an edit by the player.
        Assert.False(BuildModeSerialization.Instance.HasPendingFortressEdits);
        PlayUntil(() => Menu.Dialog is MultiOptionDialog, "What is missing");
    }

    [Fact]
    public void AFurtherPlanBeginsAsACopyAndEachKeepsItsOwnRooms()
    {
        EnterBuildMode();
        var before = Standing.ToList();
        var plans = Screen.multiLayoutWidget.buttonPool.Allocated;
        // Service and client get the same sum. The 50 left afterwards mean that the plan costs
        // 100.
        house.House.Profile!.Crowns = LocalPlayer.LocalProfile.Crowns = 150;

        plans[1].Clicked.Send();
        Answer(0);
        PlayUntil(() => LocalPlayer.LocalProfile.ActiveLayout == "second_fort", "The new plan");
        Assert.Equal(before, Standing);
        Assert.Equal(50, LocalPlayer.LocalProfile.Crowns);

        Remove(10, 10);
        var changed = Standing.ToList();
        plans[0].Clicked.Send();
        // The second plan has an unsaved edit, so the switch asks first. The first button keeps
        // the edit, as the comparison with changed shows at the end.
        Answer(0);
        PlayUntil(() => LocalPlayer.LocalProfile.ActiveLayout == FortressJSONSerialization.DefaultFortKey, "The old plan");
        Assert.Equal(before, Standing);

        // Nothing was edited since the last switch, so no question comes and none is answered.
        plans[1].Clicked.Send();
        PlayUntil(() => LocalPlayer.LocalProfile.ActiveLayout == "second_fort", "The new plan again");
        Assert.Equal(changed, Standing);
    }

    static EditFortressScreen Screen => GameMenu.Instance!.GetLayout<EditFortressScreen>();

    protected override IGameService Service(IGameService service)
    {
        // Keeps the service for the tests and hands it on unchanged.
        house = (HouseService)service;
        return service;
    }

    /// <summary>Presses that button of the next question.</summary>
    void Answer(int button)
    {
        // A dialog that is still appearing doesn't count; the press waits until it is fully shown.
        PlayUntil(() => Menu.Dialog is MultiOptionDialog { IsInShownState: true }, "The question");
        ((MultiOptionDialog)Menu.Dialog!).buttons[button].Clicked.Send();
    }

    void EnterBuildMode()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        GameMenu.TransitionToBuildMode();
        // Waits for the screen and not just for the game mode, as the tests use its buttons right
        // away.
        PlayUntil(() => GameMenu.Instance!.TryGetLayout<EditFortressScreen>(out var screen) && screen.IsInShownState, "Build mode");
    }

    static IRoom Select(int x, int y)
    {
        // The cell must hold a room. Any cell of a wide room will do, so GridPos needn't equal x
        // and y.
        var room = Grid.Instance.Cell(x, y).Room!;
        RoomSelectionComponent.Instance!.RequestNewSelection(room, false);
        return room;
    }

    static void Remove(int x, int y)
    {
        Select(x, y);
        Placer.DeleteSelectedBuildItem();
    }

    static void Carry(Int2 to)
    {
        // Drags the selected item from its centre to the cell and lets go. The item stays
        // selected, so a room in an invalid place can still be examined or moved on.
        Placer.BeginDrag(Placer.BuildItemCenterWorldPos, true);
        Placer.OnDrag(to, false);
        Placer.EndDrag();
    }
}
