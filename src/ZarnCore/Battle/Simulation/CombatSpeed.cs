namespace ZarnCore;

public enum SpeedGear { Stopped, Slowest, Slow, Normal, Fast, Fastest }

public static class CombatSpeed
{
    /// <summary>
    /// The steps that a character makes in this turn, and the ticks that an ability after them has to wait. Over four turns the gears give
    /// 1 0 0 0, 1 0 1 0, 1 1 1 0, 1 1 1 1 and 2 1 1 1 steps.
    /// </summary>
    public static int CalculateSimSpeed(SpeedGear gear, ref int speedCounter, out int actionDelay)
    {
        actionDelay = 0;
        if (gear is <= SpeedGear.Stopped or SpeedGear.Fast or > SpeedGear.Fastest) return gear == SpeedGear.Fast ? 1 : 0;

        var turn = speedCounter;
        var cycle = gear == SpeedGear.Slow ? 2 : 4;
        speedCounter = turn + 1 >= cycle ? 0 : turn + 1;
        if (gear == SpeedGear.Fastest) return turn == 0 ? 2 : 1;

        var steps = gear switch
        {
            SpeedGear.Slowest => turn == 0,
            _ => turn + 1 < cycle,
        };
        if (!steps) return 0;
        actionDelay = gear switch { SpeedGear.Slowest => 4, SpeedGear.Slow => 2, _ => 1 };
        return 1;
    }
}
