namespace Content.World.Figures;

/// <summary>A method that builds a person or creature, with the way it carries itself. The model has this name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FigureAttribute(string name) : Attribute
{
    public string Name => name;
    public Strike Basic { get; init; } = Strike.Swing;
    public Strike Second { get; init; } = Strike.Cast;
    public Strike Card { get; init; } = Strike.Cast;
    public Strike OtherCard { get; init; } = Strike.Cast;
    public Hold Holds { get; init; }

    /// <summary>1 is brisk, more is heavy: slower steps, a longer wind-up.</summary>
    public float Weight { get; init; } = 1;

    public bool Flies { get; init; }

    /// <summary>Goes on four legs or rolls.</summary>
    public bool Armless { get; init; }
}

/// <summary>What a blow looks like.</summary>
public enum Strike { Swing, Thrust, Throw, Shoot, Slam, Stab, Cast, Spin, Bite, Drum }

/// <summary>How the hands are full. A hand turns back what its arm turned, so that staffs and pikes stay upright.</summary>
public enum Hold { Nothing, Staff, Shield, Club, ClubAndShield, Pot, Bow, Knives, Drum }
