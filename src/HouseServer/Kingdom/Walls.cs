using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>The walls around holds on the map. Raids damage them, stone repairs them.</summary>
static class Walls
{
    const int PercentARaid = 15;
    const int PercentAnHour = 10;
    const int StepPercent = 5;
    const long ShieldAfterRuin = 24 * Hour;

    /// <summary>Up to this level, something of the player's walls always stands.</summary>
    const int LastSafeLevel = 7;
    const long Hour = 3_600_000;

    public static int FullHealth(int level) => Tables.Walls[level].Health;

    /// <summary>What a raid takes from the walls. The attacker's own walls say how strong he is.</summary>
    public static int Damage(int attackersLevel, double shareDestroyed) =>
        (int)(FullHealth(attackersLevel) * PercentARaid / 100.0 * shareDestroyed);

    /// <summary>Neighbours repair their walls by themselves, in steps, so that the map isn't always drawn anew.</summary>
    public static int HealthOf(Neighbour neighbour, PlaceState state, long now)
    {
        var full = FullHealth(neighbour.Rival.Level);
        var healed = full * PercentAnHour / 100.0 * (now - state.At) / Hour;
        if (state.Damage == 0 || healed >= state.Damage) return full;
        var step = Math.Max(1, full * StepPercent / 100);
        return Math.Max(0, full - (int)Math.Ceiling((state.Damage - healed) / step) * step);
    }

    /// <summary>
    /// A raid on the player's own hold. When nothing is left of the walls, the hold finds a new place. There it is whole again, and
    /// protected for a day.
    /// </summary>
    public static void Suffer(Visit visit, int raidersLevel, int stars, long at)
    {
        var (hold, profile) = (visit.Hold(), visit.Profile);
        var left = hold.FortressHealth - Damage(raidersLevel, stars / 3.0);
        hold.FortressHealth = Math.Max(profile.Level <= LastSafeLevel ? 1 : 0, left);
        if (hold.FortressHealth == 0)
        {
            MoveFortress.Settle(visit, JoinKingdomMap.BestPlot(visit));
            hold.FortressHealth = FullHealth(hold.FortressLevel);
            profile.ShieldedUntilTs = at + ShieldAfterRuin;
        }
        hold.ShieldedUntilTs = profile.ShieldedUntilTs;
    }

    [Answers("UpgradeKingdomMapFortress", ProfileShape.Core)]
    public static void Upgrade(Visit visit, Fields request)
    {
        var hold = visit.Hold();
        var level = hold.FortressLevel + 1;
        if (level > visit.Profile.Level || Tables.Walls.Find(level) is not { } higher)
            throw Refusal.TooLate($"walls of level {level} are too high for him");
        visit.Charge(CurrencyType.Stone, higher.Cost, request.Costs(), $"walls {level}");
        hold.FortressHealth += higher.Health - FullHealth(hold.FortressLevel);
        hold.FortressLevel = level;
    }

    /// <summary>Repairs the player's walls, or those of a neighbour in his guild.</summary>
    [Answers("HealKingdomMapFortress", ProfileShape.Core)]
    public static void Repair(Visit visit, Fields request)
    {
        var (hold, hex) = (visit.Hold(), request.Hex("x", "y"));
        var friend = hex == hold.Position ? null : visit.NeighbourAt(hex);
        if (hex != hold.Position && (friend?.Guild is null || friend.Guild.Hash != visit.Profile.Guild?.Hash))
            throw Refusal.TooLate($"no walls of his at {hex}");
        var (health, full) = friend is null
            ? (hold.FortressHealth, FullHealth(hold.FortressLevel))
            : (HealthOf(friend, visit.StateOf(hex), visit.Now), FullHealth(friend.Rival.Level));
        var repaired = Math.Clamp(request.Number("healAmount"), 0, full - health);
        var price = repaired * Tuning.Kingdom.StonePerHealth;
        visit.Charge(CurrencyType.Stone, price, request.Costs(), $"repair {HexGrid.IdOf(hex)}");
        health += repaired;
        if (friend is null) hold.FortressHealth = health;
        else visit.Touch(hex, visit.StateOf(hex) with { Damage = full - health, At = visit.Now });
        visit.Answer["newFortressHealth"] = health;
    }
}
