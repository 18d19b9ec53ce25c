using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Raids on the holds of neighbours, by parties that have reached them.</summary>
static class AssaultFortress
{
    const string Kind = "hold";
    const long Hour = 3_600_000;
    const long ShieldAfterDefeat = 8 * Hour;
    const long ShieldAfterRuin = 24 * Hour;

    public static bool IsKindOf(OpenBattle battle) => battle.Kind.StartsWith(Kind, StringComparison.Ordinal);

    [Answers("AssaultFortress")]
    public static void Start(Visit visit, Fields request)
    {
        var party = Waiting(visit, request);
        var hex = TargetOf(party);
        var neighbour = visit.NeighbourAt(hex) ?? throw new Refusal(Targets.NotAttackable, $"nobody lives at {hex}");
        if (Targets.Obstacle(visit, neighbour, visit.StateOf(hex)) is { } obstacle) throw new Refusal(obstacle, $"no attack at {hex}");
        var defender = Forecast.ProfileOf(visit, neighbour);
        FindOpponent.Begin(visit, $"{Kind} {party.Id}", FrozenWith(visit, party), defender);
        visit.Answer["defenderProfile"] = defender;
        party.Status = RaidPartyStatus.assaulting;
        visit.Tell(party);
    }

    /// <summary>The heroes come home tired, and the walls of the hold have suffered. Returns what the client shows of it.</summary>
    public static (int VictoryPoints, int Damage) Finish(Visit visit, OpenBattle battle, ReportCheck judge, List<Reward> rewards)
    {
        var place = battle.Defender.KingdomMap!.FortressInfo!;
        ComeHome(visit, battle, judge, CoreUtilities.GetTurretDamage(battle.Defender, visit.Now));
        var damage = Walls.Damage(visit.Hold().FortressLevel, judge.ShareDestroyed);
        var full = Walls.FullHealth(place.FortressLevel);
        var left = Math.Max(0, place.FortressHealth - damage);
        var shield = left == 0 ? ShieldAfterRuin : judge.AttackerStars >= 2 ? ShieldAfterDefeat : 0;
        visit.Touch(place.Position, new(full - left, visit.Now, visit.Now + shield, 0));
        var points = VictoryPoints.For(
            judge.AttackerStars,
            CountOf(rewards, RewardType.Gold),
            CountOf(rewards, RewardType.Crystals),
            HexGrid.Distance(visit.Hold().Position, place.Position));
        return (KingdomGames.CountRaid(visit, points), damage);
    }

    public static int CountOf(List<Reward> rewards, RewardType type) =>
        rewards.Where(reward => reward.Type == type).Sum(reward => reward.Count);

    public static Int2 TargetOf(KingdomRaidParty party) => new(party.Destination!.X, party.Destination.Y);

    /// <summary>The party that the request names. One whose battle was broken off may begin again.</summary>
    public static KingdomRaidParty Waiting(Visit visit, Fields request) =>
        SendRaidParty.Find(visit, request.Text("raidPartyId")) is { Status: RaidPartyStatus.sieging or RaidPartyStatus.assaulting } party
            ? party
            : throw new Refusal("KINGDOMMAP_CANNOT_SEND_RAIDPARTY", "the party isn't at its target");

    /// <summary>The attacker fights with the cards of the party, and is watched with them later.</summary>
    public static PlayerProfile FrozenWith(Visit visit, KingdomRaidParty party)
    {
        var attacker = FindOpponent.Frozen(visit.Profile);
        attacker.RaidParties = attacker.KingdomRaidParty = [new() { Cards = [.. party.Cards.Select(visit.Profile.GetPlayerCard)] }];
        HealHeroes.GoToBattle(visit, party);
        attacker.KingdomMap = new() { CardHealth = visit.Profile.KingdomMap?.CardHealth };
        return attacker;
    }

    /// <summary>Every hero loses what the battle has taken from him, and what the defender's buildings take from all.</summary>
    public static void ComeHome(Visit visit, OpenBattle battle, ReportCheck judge, int taken)
    {
        if (visit.Profile.GetKingdomRaidParty(battle.Kind.Split(' ')[^1]) is not { } party) return;
        foreach (var hero in HealHeroes.HeroesOf(visit, party))
        {
            var before = KingdomsCoreHelper.GetCardHealth(hero, visit.Profile)?.Health ?? HealHeroes.FullHealth(hero);
            var left = judge.HeroesKilled.Contains(hero.CardId) ? 0 : judge.HeroHealth.GetValueOrDefault($"card_{hero.CardId}", before);
            HealHeroes.ComeHome(visit, hero, left - taken);
        }
        RaidParties.TurnRound(party, visit.Now);
        visit.Tell(party);
    }
}
