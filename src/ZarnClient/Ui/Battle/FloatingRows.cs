using System.Numerics;

namespace ZarnClient.UI;

/// <summary>Something that floats over a fighter in the picture, in pixels.</summary>
interface IFloating
{
    /// <summary>Where its middle would be with nothing else around.</summary>
    Vector2 Wanted { get; }

    /// <summary>Half its size.</summary>
    Vector2 Reach { get; }

    /// <summary>How much higher it gives way to others.</summary>
    float Lift { get; set; }
}

static class FloatingRows
{
    const float Touches = 0.5f;

    /// <summary>The first ones keep their places, and each later one moves up until it covers none before it.</summary>
    public static void KeepApart<T>(List<T> signs) where T : IFloating
    {
        for (var i = 0; i < signs.Count; i++)
        {
            var (at, reach) = (signs[i].Wanted, signs[i].Reach);
            var lift = 0f;
            for (var j = 0; j < i; j++)
            {
                var other = signs[j];
                var (apart, room) = (at + new Vector2(0, lift) - other.Wanted - new Vector2(0, other.Lift), reach + other.Reach);
                if (Math.Abs(apart.X) >= room.X || Math.Abs(apart.Y) >= room.Y - Touches) continue;
                lift += room.Y - apart.Y;
                j = -1;
            }
            signs[i].Lift = lift;
        }
    }
}
