/*
 * Runs a raid party's battle against an outpost on the map, from the request that opens it to the
 * loot and points it brings. Start stores the outpost's type and the party's id in the battle's
 * Kind string, and Finish reads both back from there once the battle has been judged. Gatekeepers
 * branch off in Finish: their damage is counted for a season, while other outposts pay through
 * Loot.
 */
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Raids on camps, caves, citadels and gatekeepers.</summary>
static class AssaultOutpost
{
    const string Kind = "outpost";

    public static bool IsKindOf(OpenBattle battle) => battle.Kind.StartsWith(Kind, StringComparison.Ordinal);

    /// <summary>
    /// IsKindOf has to come first: in a raid on a hold, the second word of Kind is the party's id,
    /// not an outpost type for TargetOf to parse.
    /// </summary>
    public static OutpostEncounter? GateKeeperOf(OpenBattle battle) =>
        IsKindOf(battle) && TargetOf(battle) is var target && GateKeepers.KindOf(target) is not null ? target : null;

    static OutpostEncounter TargetOf(OpenBattle battle) => Enum.Parse<OutpostEncounter>(battle.Kind.Split(' ')[1]);

    [Answers("AssaultOutpost")]
    public static void Start(Visit visit, Fields request)
    {
        var party = AssaultFortress.Waiting(visit, request);
        var hex = AssaultFortress.TargetOf(party);
        if (Outposts.At(visit, hex) is not { } outpost || !Outposts.Stands(visit, outpost, visit.StateOf(hex)))
            throw new Refusal("KINGDOMMAP_OUTPOST_DESTROYED", $"nothing stands at {hex}");
        // The time of the last defeat goes into the profile, so Finish influences the next
        // opponent here by storing a new one.
        var defender = visit.Rivals.OutpostProfile(outpost.Type, outpost.Level, HexGrid.IdOf(hex), visit.StateOf(hex).Defeated);
        defender.Avatar = outpost.Avatar;
        FindOpponent.Begin(visit, $"{Kind} {outpost.Type} {party.Id}", AssaultFortress.FrozenWith(visit, party), defender);
        visit.Answer["outpost"] = defender;
        party.Status = RaidPartyStatus.assaulting;
        visit.Tell(party);
        if (GateKeepers.KindOf(outpost.Type) is not null) GateKeepers.TellGuild(visit);
    }

    /// <summary>An outpost pays for the share that was destroyed. A gatekeeper pays nothing at once; his damage counts.</summary>
    public static (int VictoryPoints, List<Reward> Rewards) Finish(Visit visit, OpenBattle battle, ReportCheck judge)
    {
        var type = TargetOf(battle);
        var party = visit.Profile.GetKingdomRaidParty(battle.Kind.Split(' ')[^1]);
        AssaultFortress.ComeHome(visit, battle, judge, taken: 0);
        if (GateKeepers.KindOf(type) is { } kind)
        {
            // The season is the one in which the battle began, even if it ends later. Without a
            // season the damage isn't counted.
            if (SeasonCalendar.Current(kind, battle.Started) is { } season) GateKeepers.CountDamage(visit, season, judge.BossDamage);
            return (0, []);
        }
        var rewards = Loot(visit, battle, type, judge.PercentDestroyed);
        // Only complete destruction marks the place as defeated; at 99 percent there is loot, but
        // the map stays as it was.
        if (judge.PercentDestroyed == 100)
        {
            visit.Count(MissionPlusRequirementType.OutpostRaid);
            if (party is not null)
                visit.Touch(AssaultFortress.TargetOf(party), PlaceState.Untouched with { Defeated = visit.Now });
        }
        var points = VictoryPoints.For(
            0,
            AssaultFortress.CountOf(rewards, RewardType.Gold),
            AssaultFortress.CountOf(rewards, RewardType.Crystals),
            party is null ? 0 : HexGrid.Distance(visit.Hold().Position, AssaultFortress.TargetOf(party)));
        return (KingdomGames.CountRaid(visit, points), rewards);
    }

    static List<Reward> Loot(Visit visit, OpenBattle battle, OutpostEncounter type, int percent)
    {
        var rewards = new List<Reward>();
        if (Tables.OutpostLoot.Find(type, battle.Defender.Level) is not { } loot) return rewards;
        foreach (var (currency, most) in new[] { (CurrencyType.Gold, loot.Gold), (CurrencyType.Crystals, loot.Crystals) })
        {
            // Multiplying first keeps the share from being rounded to 0: 250 gold at 33 percent
            // gives 82. What exceeds the player's free capacity is lost, and earns no victory
            // points either.
            var amount = Math.Min(most * percent / 100, CoreUtilities.GetFreeCapacity(visit.Profile, currency));
            if (amount <= 0) continue;
            visit.Earn(currency, amount, $"battle {battle.Id}");
            rewards.Add(new() { Type = (RewardType)currency, Count = amount });
        }
        return rewards;
    }
}
