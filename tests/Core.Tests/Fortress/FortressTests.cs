/*
 * Checks what follows from the rooms, traps and hatches in a fortress: its checksum, its cost in
 * points, the positions in combat, the ways of the guards and the portal for raiders. Each test
 * builds a FortressSite, places what it needs and compares the results with numbers that come from
 * the site's tables and grid.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace Core.Tests.Fortress;

public class FortressTests : CoreTest
{
    [Fact]
    public void TheChecksumTellsWhatStandsWhere()
    {
        using var site = new FortressSite();
        Assert.Equal(0u, FortressChecksum.Generate());
        // The results fit a running sum of |id| + x + y, kept as uint and reduced modulo 65535
        // after each room. Silo gives 7 - 20 + 0 = -13, which wraps round to 65523. Hall adds 1 +
        // 2 + 4 = 7, making 65530. Vault adds 70000 + 5 + 4, and 135539 leaves 4469.
        FortressSite.Put(FortressSite.Silo, -20, 0);
        Assert.Equal(65523u, FortressChecksum.Generate());
        FortressSite.PutAll("Hall 2,4");
        Assert.Equal(65530u, FortressChecksum.Generate());
        FortressSite.PutAll("Vault 5,4");
        Assert.Equal(4469u, FortressChecksum.Generate());
    }

    [Fact]
    public void EveryCopyCostsMoreThanTheOneBefore()
    {
        using var site = new FortressSite();
        Tables.PlayerLevels.OnLoadSet("""{"data":{"rows":[{"level":1,"maxFortressPoints":60,"maxMightPoints":9}]}}""");
        FortressSite.PutAll("Hall 2,4 Hall 2,5 Hall 2,6 Cell 5,4");
        Hatch.CreateHatch(FortressSite.Hatch, 1);
        SpellBuildItem.CreateSpell(FortressSite.Trap);
        SpellBuildItem.CreateSpell(FortressSite.Trap);

        // The Halls cost 10, 15 and 20, the Cell nothing and the Hatch 8, together 53 of 60.
        Assert.Equal((10 + 15 + 20 + 8, 7), (PlayerGamePointsCounter.FortressPoints, PlayerGamePointsCounter.PointsLeft(CardType.Room)));
        // The second trap costs 4 + 2. With 10 spent of 9, what is left goes below zero instead of
        // stopping there.
        Assert.Equal((4 + 6, -1), (PlayerGamePointsCounter.MightPoints, PlayerGamePointsCounter.PointsLeft(CardType.Spell)));
        Assert.Equal(0, PlayerGamePointsCounter.PointsLeft(CardType.Hero));
    }

    [Fact]
    public void TrapsMoveWithTheirRoomAndFightWhereTheyStand()
    {
        using var site = new FortressSite();
        var hall = FortressSite.Put(FortressSite.Hall, 2, 4);
        var trap = SpellBuildItem.CreateSpell(FortressSite.Trap);
        trap.SetGridPosition(new(3, 4), false);
        // The offset (1, 0) is counted from the room's cell, so moving the Hall to 2,5 takes the
        // trap to 3,5.
        hall.AddChild(trap, new(1, 0));
        hall.SetGridPosition(new(2, 5), true);
        var hatch = Hatch.CreateHatch(FortressSite.Hatch, 1);
        hatch.SetGridPosition(new(4, 5), false);

        Assert.Equal(new(3, 5), trap.GridPos);
        Assert.Equal(new(100, 76, 8), trap.CombatPos);
        Assert.Equal(new(124, 76, 8), hatch.CombatPos);
    }

    [Theory]
    [InlineData(BuildItemType.Spell, FortressSite.Trap)]
    [InlineData(BuildItemType.Hatch, FortressSite.Hatch)]
    public void WhatIsBuiltHasItsLevelWhenOthersFirstSeeIt(BuildItemType type, int id)
    {
        using var site = new FortressSite();
        var seen = 0;
        // The level is read inside the event, so setting it after the item has been announced
        // would leave a wrong value here.
        EventManager.Instance.AddListener<SpellInstantiationEvent>(site, change => seen = change.Spell.Level);
        EventManager.Instance.AddListener<HatchInstantiationEvent>(site, change => seen = change.Hatch.Level);
        BuildItemFactory.CreateBuildItem(type, id, 3);
        // Removes both listeners, which were registered with site as their owner.
        Listening.End(site);
        Assert.Equal(3, seen);
    }

    [Fact]
    public void GuardsPatrolAsFarAsTheFloorGoes()
    {
        using var site = new FortressSite();
        var hall = FortressSite.Put(FortressSite.Hall, 2, 4);
        var silo = FortressSite.Put(FortressSite.Silo, 5, 4);
        // The patrol points depend on navigation data, so it is built once the rooms stand.
        Grid.Instance.GenerateTerrainNavigationAndCreatePortals();
        NavCreationOperations.UpdateNavPlacement();
        StartAStarScanEvent.SendMessage();

        Assert.Equal((new Int3(72, 56, 8), new Int3(96, 56, 8)), (hall.GetPatrolPoint(2, true), hall.GetPatrolPoint(2, false)));
        // The Silo's range of 99 is far longer than the floor, so its guards turn at the two ends,
        // 0 and 284.
        Assert.Equal((new Int3(0, 56, 0), new Int3(284, 56, 0)), (silo.GetPatrolPoint(0, true), silo.GetPatrolPoint(0, false)));
        var guard = new Combatant();
        // Guards are given the numbers 0 to 3 in turn, and the fifth gets 0 again.
        Assert.Equal([0, 1, 2, 3, 0], Enumerable.Range(0, 5).Select(_ => hall.CreatePatrolData(guard).UserData2));
    }

    [Fact]
    public void RaidersEnterByTheSelectedPortal()
    {
        using var site = new FortressSite();
        // Switched off before the portals are created, so the default has to be the second one.
        Grid.Instance.Portals[0].Enabled = false;
        var portals = PortalPlacementRegister.Instance;
        portals.CreatePortalsFromGrid();

        portals.AssignDefaultPortal();
        Assert.Equal(1, portals.SelectedPortalIndex);
        Assert.Equal(new(284, 56, 0), GridSpaceConvertor.ToSpawnPosition(portals.SelectedPortal!));
        // An index beyond the last portal can be set and means that none is selected.
        portals.SelectedPortalIndex = 5;
        Assert.Null(portals.SelectedPortal);
    }
}
