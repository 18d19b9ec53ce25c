/*
 * Checks how SeasonDataComponent keeps, requests and times seasons. Start creates the component
 * and End destroys it before the base cleans up. One test follows the route from light data
 * through the cache to a request sent to the test service, where Frames lets the answer arrive.
 * The other inserts a tour directly and asks for times around its limits.
 */
using System.Text.RegularExpressions;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace Core.Tests.Progression;

public class SeasonTests : ProgressionTest
{
    SeasonDataComponent seasons = null!;

    protected override void Start()
    {
        base.Start();
        seasons = GameComponentFactory.Instance.CreateComponent<SeasonDataComponent>();
    }

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<SeasonDataComponent>();
        base.End();
    }

    [Fact]
    public void KeptSeasonsAreTakenOverAndOnlyMissingOnesFetched()
    {
        Insert(Tour(7, "2026-03-01", "2026-03-07", hash: "kept"));
        // Replacing the component shows that an inserted season outlives it and can be read back
        // from the cache.
        GameComponentFactory.Instance.DestroyComponent<SeasonDataComponent>();
        seasons = GameComponentFactory.Instance.CreateComponent<SeasonDataComponent>();
        // Season 7 has the same hash as the cached copy, so it can be taken over. Season 8 is
        // current but has no cached copy, which makes it the one to fetch at start-up.
        seasons.SetSeasonLightData(
        [
            new() { SeasonId = 8, EventType = EventType.Tour, Placement = SeasonPlacement.Current, Hash = "new" },
            new() { SeasonId = 7, EventType = EventType.Tour, Placement = SeasonPlacement.Previous, Hash = "kept" },
            new() { SeasonId = 9, EventType = EventType.Tour, Placement = SeasonPlacement.Next, Hash = "later" },
            new() { SeasonId = 3, EventType = EventType.StandardLeague, Placement = SeasonPlacement.Current, Hash = "league" },
        ]);
        seasons.LoadSeasonDataFromCache();
        Assert.Equal("kept", seasons.GetSeasonFromId(7)?.Hash);

        EventManager.Instance.SendEvent(new AppStartUpComplete());
        Assert.True(seasons.SeasonRequestInFlight);
        // While a request is under way, a second one is not begun: the call returns null at once
        // and its callback must not run.
        Assert.Null(seasons.GetSeasonFromPlacement(SeasonPlacement.Next, EventType.Tour, true, _ =>
            Assert.Fail("another request is on its way")));
        Frames(5);
        Assert.False(seasons.SeasonRequestInFlight);
        // One request was sent, and it lists season 8 without the cached 7, the later 9 or the
        // league's 3.
        Assert.Contains("""{"lightData":[{"seasonId":8,"eventType":"tour"}]}""", Assert.Single(TheService.Received).Request.Text);

        // This call asks for the four seasons of the light data in their given order, the cached
        // one included. The pattern below reads a single digit, so ids here must stay below 10.
        seasons.FetchNamed();
        Frames(5);
        var named = Regex.Matches(TheService.Received[^1].Request.Text, "seasonId\":(\\d)");
        Assert.Equal(["8", "7", "9", "3"], named.Select(id => id.Groups[1].Value));
    }

    [Fact]
    public void SeasonsEndAtMidnightEightHoursBehind()
    {
        Insert(Tour(7, "2026-03-01", "2026-03-07"));
        TravelTo(new(2026, 3, 7, 23, 30, 0, DateTimeKind.Utc));
        // The last day ends at midnight in UTC-8, which is 08:00 UTC on 8 March, 8.5 hours from
        // now.
        Assert.Equal(8.5, seasons.TimeToSeasonEnd(EventType.Tour).TotalHours, 0.01);
        // These moments are compared with the calendar dates as they stand, without the eight
        // hours. Both limits are exclusive: midnight at the start of 1 March and midnight after 7
        // March lie outside.
        Assert.Equal(
            [7, null, 7, null],
            new DateTime[] { new(2026, 3, 7, 23, 59, 59), new(2026, 3, 8), new(2026, 3, 1, 0, 0, 1), new(2026, 3, 1) }
                .Select(moment => seasons.GetSeasonForDateTime(moment, EventType.Tour)?.SeasonId));
        // Where no such season is known, the answers are zero time spans.
        Assert.Equal(
            default,
            (
                seasons.TimeToSeasonEnd(EventType.GateKeeper1),
                seasons.TimeToNextSeason(EventType.Tour),
                seasons.TimeSinceLastSeason(EventType.Tour)));

        // Adding one day to this date would pass DateTime.MaxValue, so the far end must be handled
        // without an overflow.
        Assert.True(SeasonDataComponent.TimeToSeasonEnd(Tour(8, "2026-03-01", "9999-12-31")) > TimeSpan.FromDays(2_000_000));
        // Dates that can't be parsed count as long past, so the season reads as over and nothing
        // is thrown.
        Assert.True(SeasonDataComponent.TimeToSeasonEnd(Tour(8, "", "some day")) < TimeSpan.Zero);
    }

    static Season Tour(int id, string start, string end, string hash = "") =>
        new()
        {
            SeasonId = id,
            EventType = EventType.Tour,
            SeasonPlacement = SeasonPlacement.Current,
            SeasonStart = start,
            SeasonEnd = end,
            Hash = hash,
        };

    /// <summary>
    /// Hands over the season both as an object and as its JSON text.
    /// </summary>
    void Insert(Season season) => seasons.InsertSeasonData(season, ModelJson.Write(season));
}
