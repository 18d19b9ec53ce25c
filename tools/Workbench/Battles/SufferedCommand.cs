/*
 * Raids each hold of a plans file many times in three variants and prints how often it held, tied
 * and lost. The variants are the plan as drawn, the same plan with weaker rooms and traps, and the
 * same rooms piled up at random by Stacked. Raid builds an owner around the plan, finds a rival
 * for him and fights, once per raid. The last line gives the share held over all holds for each
 * variant.
 */
using HouseServer;
using Workbench.Pace;
using Workbench.Packing.Rules;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace Workbench.Battles;

/// <summary>Shows designers what building is worth when equals come to raid.</summary>
static class SufferedCommand
{
    /// <summary>
    /// Counted in card levels, which are half the player's level, so two here equal four levels of
    /// the player.
    /// </summary>
    const int LevelsBehind = 2;

    /// <summary>The columns of the site in which rooms stand, and its floors above the ground.</summary>
    static readonly int[] Columns = [1, 4, 7, 10];

    const int Ground = 7;

    [Command(
        "suffered",
        "how often the holds of a file stand when equals come to raid",
        "[FILE] [--count 100]",
        Notes = "It also tells of rooms two levels behind, and of the same rooms stacked without a thought.")]
    public static int Suffered(Arguments arguments)
    {
        Arena.LoadRules();
        var count = arguments.Number("count", 100);
        var file = arguments.Words.FirstOrDefault() ?? CarefulBuilder.PlansFile;
        var totals = new int[3];
        Console.WriteLine("raids held, tied and lost      built with care      rooms two levels behind     in a plain tower");
        var holds = HoldPacker.Drawn(file);
        foreach (var (name, level, plan) in holds)
        {
            HoldCheck.Require(plan, Owner(level, 0, plan));
            Tally[] tallies =
            [
                Raid(level, 0, count, _ => plan),
                Raid(level, LevelsBehind, count, _ => plan),
                Raid(level, 0, count, dice => Stacked(plan, level, dice)),
            ];
            for (var i = 0; i < tallies.Length; i++) totals[i] += tallies[i].Held;
            Console.WriteLine($"{name,-24} {level,3}   {string.Join("    ", tallies.Select(tally => $"{tally,20}"))}");
        }
        // One percent of all raids: 5 holds with 100 raids each give 5.0, so 320 held raids print
        // as 64%.
        var all = holds.Count * count / 100.0;
        Console.WriteLine($"{"all held",-28}   {string.Join("    ", totals.Select(held => $"{held / all,19:0}%"))}");
        return 0;
    }

    static Tally Raid(int level, int behind, int count, Func<Dice, FortressLayout> plan)
    {
        // Each call starts from the same seed and a fixed moment, so the result doesn't hang on
        // the day of the run.
        var (chance, tally) = (new Chance(7), default(Tally));
        var (rivals, now) = (new Rivals(chance), new DateTimeOffset(2027, 3, 3, 12, 0, 0, TimeSpan.Zero).ToUnixTimeMilliseconds());
        for (var i = 0; i < count; i++)
        {
            var dice = chance.For("suffered", level, i);
            // The plan draws from the dice before the rival and the fight do. Changing this order,
            // or the number of draws in Stacked, changes the raids that follow.
            var owner = Owner(level, behind, plan(dice));
            var rival = rivals.Find(dice, Raiders.Level(owner), owner.Medals, now, []);
            var results = ComingRaid.On(owner, rivals.Profile(rival, now), null, now, dice).Fight()!.Results;
            // The tie must be asked first, because whatever is neither a tie nor won by the
            // attacker counts as held.
            tally = results.Tie ? tally with { Tied = tally.Tied + 1 }
                : results.AttackerWon ? tally with { Lost = tally.Lost + 1 }
                : tally with { Held = tally.Held + 1 };
        }
        return tally;
    }

    /// <summary>Players have cards of half their own level, and upgrade heroes and rooms alike.</summary>
    static PlayerProfile Owner(int level, int behind, FortressLayout plan)
    {
        var profile = new PlayerProfile
        {
            PlayerId = "owner",
            Level = level,
            Medals = level * 60,
            Gold = 400 * level,
            ActiveLayout = plan.LayoutKey,
            Fortress = new() { LayoutKey = plan.LayoutKey, RawData = plan.ToString() },
            PlayerCards =
            [
                .. from card in Tables.Cards.Rows.Where(card => card.Status == CardStatus.Normal)
                   let missing = card.Type is CardType.Room or CardType.Spell ? behind : 0
                   let common = level / 2 - missing
                   select new Card
                   {
                       // At level 10 common is 5, or 3 for rooms and spells that are two behind.
                       // The adjustment for rarity comes off that, and no card falls below 1.
                       CardId = card.Id,
                       Count = 1,
                       Level = Math.Max(1, common - CardUtilities.GetLevelDisplayAdjustment(card.Rarity)),
                   },
            ],
        };
        // The party is the first three heroes in the order of the card table.
        var heroes = profile.PlayerCards.Where(card => card.CardType == CardType.Hero).Take(3);
        profile.RaidParties = [new() { Cards = [.. heroes] }];
        return profile;
    }

    /// <summary>The same rooms and traps floor by floor, as they come, with the seat on top.</summary>
    static FortressLayout Stacked(FortressLayout plan, int level, Dice dice)
    {
        // The seat is the one room that can't be removed. Single throws if a plan has none or
        // several.
        var left = plan.Rooms.Where(room => Tables.Rooms[room.TypeHashId].IsRemovable).ToList();
        var seat = plan.Rooms.Except(left).Single();
        // Low levels leave out columns from the left: level 3 builds in 7 and 10, level 5 in 4, 7
        // and 10, and level 8 in all four.
        var first = level < 4 ? 2 : level < 8 ? 1 : 0;
        var (rooms, place) = (new List<StoredRoom>(), 0);
        while (left.Count > 0)
        {
            var next = dice.Pick(left);
            left.Remove(next);
            rooms.Add(At(next));
        }
        rooms.Add(At(seat));
        // Traps may stand in the first two cells of each room, the seat included.
        var free = rooms.SelectMany(room => new[] { (room.X, room.Y), (X: room.X + 1, room.Y) }).ToList();
        // This query runs only when the result is built below. Items other than spells are
        // dropped.
        var traps = plan.Items.Where(item => item.BuildItemType == BuildItemType.Spell).Select(Anywhere);
        return plan with { Rooms = [.. rooms], Items = [.. traps] };

        StoredRoom At(StoredRoom room)
        {
            // At level 5 a floor has three rooms. The fifth room has place 4, which gives floor 1
            // and column 1, so X is 7 and Y is 8. The seat is placed last and so lands on the top
            // floor.
            var (floor, column) = Math.DivRem(place++, Columns.Length - first);
            return room with { X = Columns[first + column], Y = Ground + floor };
        }

        StoredItem Anywhere(StoredItem trap)
        {
            var cell = dice.Pick(free);
            // A used cell is taken out, so no two traps share one.
            free.Remove(cell);
            return trap with { X = cell.X, Y = cell.Y };
        }
    }

    readonly record struct Tally(int Held, int Tied, int Lost)
    {
        /// <summary>
        /// The result table pads this text to its column width.
        /// </summary>
        public override string ToString() => $"{Held} {Tied} {Lost}";
    }
}
