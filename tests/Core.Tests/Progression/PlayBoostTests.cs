/*
 * Checks which play boosts a player takes into battle and how boosts depend on the player's level.
 * CombatPlayBoostManager builds its list from the slots and the inventory in Init, so both must be
 * set before that call.
 */
using ZarnCore;

namespace Core.Tests.Progression;

public class PlayBoostTests : ProgressionTest
{
    [Fact]
    public void OnlyOwnedBoostsGoToBattleAndAsOftenAsAllowed()
    {
        Tune(GameTuningDataFacade.Instance, "playBoostBattleUsageMax", 3);
        // Boosts 1 and 77 are not in the inventory and one slot is null, so they drop out and the
        // rest are numbered from 0 without gaps. Five of boost 2 are cut to the limit of 3; a
        // single boost 3 stays at 1.
        Player.PlayBoostInfo = new()
        {
            Inventory = { ["2"] = 5, ["3"] = 1 },
            Slots = [new() { BoostId = 1 }, null, new() { BoostId = 2 }, new() { BoostId = 3 }, new() { BoostId = 77 }],
        };
        var boosts = new CombatPlayBoostManager();
        boosts.Init(Player);
        Assert.Equal(
            [(2, 0, 3), (3, 1, 1)],
            Enumerable.Range(0, boosts.PlayBoostCount).Select(boosts.GetPlayBoost)
                .Select(boost => (boost!.Slot.BoostId, boost.Index, boost.MaxUseCount)));
        // An index past the end gives null and doesn't throw.
        Assert.Null(boosts.GetPlayBoost(2));
        Assert.Equal(30, boosts.GetPlayBoost(0)!.Cooldown);
    }

    [Fact]
    public void BoostsGrowWithThePlayer()
    {
        (Player.Level, Player.PlayBoostInfo) = (5, new() { Inventory = { ["3"] = 2 }, Slots = [new() { BoostId = 3 }, null] });
        Assert.True(Player.PlayBoostInfo.IsUnlocked);

        Player.PlayBoostInfo.Slots = [new() { BoostId = 1 }];
        // The card's level is worked out when asked: 4 for a player at level 5, and 3 once the
        // player drops to level 3, without refilling the slot.
        Assert.Equal(4, Player.PlayBoostInfo.GetSlot(1)!.Card!.Level);
        Player.Level = 3;
        Assert.Equal((3, false), (Player.PlayBoostInfo.GetSlot(1)!.Card!.Level, Player.PlayBoostInfo.IsUnlocked));
    }
}
