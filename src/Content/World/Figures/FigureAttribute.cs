namespace Content.World.Figures;

/// <summary>Marks a method that builds a person or creature, and says how it moves. The model has this name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FigureAttribute(string name) : Attribute
{
    public string Name => name;
    public Strike Basic { get; init; } = Strike.Swing;
    public Strike Second { get; init; } = Strike.Cast;
    public Strike Card { get; init; } = Strike.Cast;
    public Strike OtherCard { get; init; } = Strike.Cast;
    public Hold Holds { get; init; }

    /// <summary>1 is quick; heavier figures take slower steps and wind up longer.</summary>
    public float Weight { get; init; } = 1;

    /// <summary>Heard on top of its steps and its fall.</summary>
    public Coat Wears { get; init; }

    public bool Flies { get; init; }

    /// <summary>Walks on four legs or rolls.</summary>
    public bool Armless { get; init; }
}

/// <summary>The animation of a figure's blow.</summary>
public enum Strike { Swing, Thrust, Throw, Shoot, Slam, Stab, Cast, Spin, Bite, Drum }

/// <summary>What a figure is dressed in, or made of.</summary>
public enum Coat { Cloth, Mail, Glass, Stone }

/// <summary>What the figure holds. The hand turns back as far as its arm turns, so that staffs and pikes stay upright.</summary>
public enum Hold { Nothing, Staff, Shield, Club, ClubAndShield, Pot, Bow, Knives, Drum }
