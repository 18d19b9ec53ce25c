/*
 * Listens to the kingdom's log while days pass and compares each line with the map at the place it
 * names. Listen collects the lines in heard, which is emptied before each day, and IsTrue then
 * looks up the hex. The test ends when each awaited kind of event has come up, or fails after 150
 * days.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using Int2 = XnaGeometry.Int2;
using static ZarnCore.Backend.Model.KingdomEventType;

namespace Core.Tests.House;

public class MapNewsTests : MapTest
{
    const int MostADay = 5;

    readonly List<KingdomEventTicker> heard = [];

    protected override void Start()
    {
        base.Start();
        // EventManager is shared, so End takes the listener away again before the base class
        // cleans up.
        EventManager.Instance.AddListener<KingdomLogUpdated>(Listen);
    }

    protected override void End()
    {
        EventManager.Instance.RemoveListener<KingdomLogUpdated>(Listen);
        base.End();
    }

    /// <summary>Somebody from the player's guild lives on the map, too.</summary>
    [Fact]
    public void WhatTheLogTellsIsFoundOnTheMap()
    {
        Join(level: 9);
        // Reads the whole grid and tries the guilds found on it one by one. First stops at the one
        // that lets the player in, so no other is joined after it.
        var guild = MapOf(0, 0, HexGrid.Width - 1, HexGrid.Height - 1).SelectMany(group => group.H)
            .Select(hex => hex.Building?.GldHash).Where(hash => hash?.Length > 0).Distinct()
            .First(hash => !Ask(Backend.JoinGuild(hash!)).BaseResponse.HasErrors);
        Assert.Equal(guild, Profile.Guild?.Hash);

        HashSet<KingdomEventType> awaited =
        [
            self_PlayerCardInBoundary, self_PlayerBoundaryInBoundary, map_NewTopPlayer, map_NewTopGuild,
            guild_DefenseBattleReportTeammateFortress,
        ];
        for (var day = 0; day < 150 && awaited.Count > 0; day++)
        {
            heard.Clear();
            Wait(TimeSpan.FromDays(1));
            Assert.InRange(heard.Count, 0, MostADay);
            foreach (var line in heard)
            {
                awaited.Remove(line.EventType);
                Assert.True(IsTrue(line), $"{line.EventType} at {line.X}, {line.Y} on day {day}");
            }
        }
        Assert.Empty(awaited);
    }

    bool IsTrue(KingdomEventTicker line)
    {
        var hex = HexAt(new Int2(line.X, line.Y));
        return line.EventType switch
        {
            self_PlayerCardInBoundary => (hex.Building?.CardId, hex.Building?.OwnerId) == (line.CardId, line.PlayerId),
            self_PlayerBoundaryInBoundary => (hex.Building?.CardId, hex.Building?.OwnerId) == (0, line.PlayerId),
            guild_DefenseBattleReportTeammateFortress => line.BattleResults == KingdomBattleResults.defenderWin
                || hex.Building!.FortHlth < Tables.Walls[hex.Building.FortLvl].Health,
            guild_DefenseBattleReportTeammateCard => hex.IsInRuins() && hex.Building!.CardId == line.CardId,
            _ => true,
        };
    }

    void Listen(KingdomLogUpdated update) => heard.Add(update.KingdomEvent);
}
