/*
 * Fights the later campaign houses without a screen and demands that playing cards pays off at
 * both doors. Stars runs one whole battle for a house, door and seed, and the test compares its
 * results with and without a card player.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using Workbench.Battles;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Client.Tests.Campaign;

public class CampaignBattleTests : CoreTest
{
    const string FirstHouse = "campaign-1-1";

    public static TheoryData<string> LaterHouses =>
        [.. Arena.Holds.Where(hold => hold.StartsWith("campaign-", StringComparison.Ordinal) && hold != FirstHouse)];

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<BundleAssetRegister>();
        base.End();
    }

    /// <summary>Three raids are few: one of them may go badly in spite of the cards.</summary>
    [Theory]
    [MemberData(nameof(LaterHouses))]
    public void WhoeverLeavesHisCardsLyingMissesAStarByEitherDoor(string house)
    {
        Arena.LoadRules();
        for (var door = 0; door < 2; door++)
        {
            var played = Enumerable.Range(1, 3).Average(seed => Stars(house, door, seed, new CardPlayer()));
            // Stars of 3, 2 and 3 average 2.67, so the raid without cards may reach 2.07 at most,
            // which means 2 stars.
            Assert.InRange(Stars(house, door, 1, cards: null), 0, played - 0.6);
        }
    }

    static int Stars(string house, int door, int seed, ICardPlayer? cards)
    {
        var level = StoredHolds.LevelOf(house);
        var match = new Match(Arena.Attacker(level, "starter"), Arena.Defender(level, Arena.Hold(house)), seed);
        match.EnterByTurns(door);
        // The empty loop plays the battle, since going through the turns carries it on. The
        // results are read only after it.
        foreach (var _ in match.Turns(cards)) { }
        return match.Battle.Results.AttackerStars;
    }
}
