namespace Content.World.Figures;

/// <summary>How a figure moves: what it strikes with, and how heavily it goes.</summary>
public sealed record Manner(Strike Basic = Strike.Swing, Strike Second = Strike.Cast, Strike Card = Strike.Cast, Strike OtherCard = Strike.Cast)
{
    /// <summary>1 is brisk, more is heavy: slower and lower steps, longer wind-up.</summary>
    public float Weight { get; init; } = 1;

    public bool Flies { get; init; }

    /// <summary>Goes on four legs or rolls: no arms to swing.</summary>
    public bool Armless { get; init; }
}

public enum Strike { Swing, Thrust, Throw, Shoot, Slam, Stab, Cast, Spin, Bite, Drum }
