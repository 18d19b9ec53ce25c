using System.Diagnostics;
using HouseServer;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

/// <summary>Shows designers how raids by equal neighbours on a hold end when they are fought.</summary>
static class SufferedCommand
{
    [Command(
        "suffered",
        "[--hold NAME|PROFILE] [--raiders heroes|rooms] [--level N] [--rooms LEVEL] [--ahead N] [--count N] [--cards careless|TURNS]    "
        + "(how neighbours of his level fare in a player's hold)")]
    public static int Suffered(Arguments arguments)
    {
        Arena.LoadRules();
        var count = arguments.Number("count", 200);
        var rivals = new Rivals(new Chance(7));
        var now = new DateTimeOffset(2027, 3, 3, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds();
        foreach (var hold in arguments["hold"]?.Split(',') ?? new[] { "level5", "level10" })
        {
            var defender = File.Exists(hold) ? ModelJson.Read<PlayerProfile>(File.ReadAllText(hold)) : Rivals.OwnerOf(hold);
            if (File.Exists(hold)) defender.FixupRaidPartyCards();
            defender.Level = arguments.Number("level", defender.Level);
            if (arguments["rooms"] is not null)
                foreach (var card in defender.PlayerCards)
                    card.Level = Math.Max(1, arguments.Number("rooms", 1) - CardUtilities.GetLevelDisplayAdjustment(card.Rarity));
            defender.Gold = 400 * defender.Level;
            var level = arguments["raiders"] switch
            {
                "heroes" => FindOpponent.StrengthOf(defender),
                "rooms" => Rivals.LevelWithCards(defender.FortressDeck!.Average(card => card.DisplayLevel)),
                _ => defender.Level,
            } + arguments.Number("ahead", 0);
            var medals = (level - 1) * 90;
            var (fought, computed) = (new int[4], new int[4]);
            var (held, tied, lost, fallen, turns, loot, bytes) = (0, 0, 0, 0, 0, 0, 0L);
            var dice = new Chance(7).For("suffered " + hold);
            var took = Stopwatch.StartNew();
            var longest = 0.0;
            for (var i = 0; i < count; i++)
            {
                var rival = rivals.Find(dice, level, medals, now, []);
                var raider = rivals.Profile(rival, now);
                var begun = Stopwatch.GetTimestamp();
                var raid = SufferedRaid.Fight(raider, defender, dice, PlayerOf(arguments["cards"]));
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
                computed[RaidsWhileAway.Stars(defender, raider.Level, dice)]++;
                fought[raid.Results.AttackerStars]++;
                if (raid.IsHeld) held++;
                else if (raid.Results.Tie) tied++;
                else lost++;
                fallen += raid.Results.HeroesKilled.Count;
                turns += raid.Results.TurnCount;
                loot += raid.Results.CurrencyRecovered.GetDefenderCurrency(RewardType.Gold);
                bytes += raid.Recording.Length;
            }
            Console.WriteLine(
                $"{Path.GetFileNameWithoutExtension(hold)} at level {defender.Level}, raiders {level}:"
                + $" fought 0-3 stars {string.Join(' ', fought)}, computed {string.Join(' ', computed)};"
                + $" held {held} tied {tied} lost {lost}; heroes fallen {fallen / (double)count:0.0},"
                + $" {turns / count} turns, gold {loot / count},"
                + $" {took.Elapsed.TotalMilliseconds / count:0.0} ms each, at most {longest:0}, recording {bytes / count} bytes");
        }
        return 0;
    }

    static ICardPlayer? PlayerOf(string? cards) => cards switch
    {
        null => null,
        "careless" => new CarelessCardPlayer(),
        var turns => new CardPlayer(int.Parse(turns)),
    };
}
