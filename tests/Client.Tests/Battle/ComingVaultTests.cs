/*
 * Compares the vaults that the timeline dialog foretells with those reached by stepping through
 * the sequence one victory at a time.
 */
using Client.Tests.Flow;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Battle;

/// <summary>What the player is told about the vaults of his next victories.</summary>
public class ComingVaultTests : GameTest
{
    [Fact]
    public void EachKindOfVaultComesWhenItWasForetold()
    {
        PlayUntil(IsIn<Modes.GameModeYourFortressState>, "Home");
        var player = LocalPlayer.LocalProfile;
        var sequence = Tables.RaidVaults[player.LeagueLevel];
        var end = sequence.Tiers.Length;
        // Starts at the beginning, in the middle and at the last place, where the sequence begins
        // anew.
        foreach (var won in (int[])[0, end / 2, end - 1])
        {
            player.RaidVaultSequence = new() { Selected = sequence.Index, Progress = won };
            var foretold = BattleRewardTimelineDialog.Upcoming(player).ToList();
            Assert.Equal(foretold.Count, foretold.DistinctBy(one => one.Tier).Count());

            var place = new RaidVaultSequence { Selected = sequence.Index, Progress = won };
            var seen = new HashSet<int>();
            // With 10 tiers, 0 victories leave 9 raids to check and 5 leave 4; from 9 a whole
            // round of 10 is walked. A tier is looked up at its first appearance, as the forecast
            // names it once.
            for (var raid = 1; raid <= (won == end - 1 ? end : end - 1 - won); raid++)
            {
                place = place.Next(player.LeagueLevel);
                if (seen.Add(place.Tier)) Assert.Contains((place.Tier, raid), foretold);
            }
        }
    }
}
