namespace ZarnClient.UI;

/// <summary>What the preview of an ability draws. The rules hold it as one number, a byte each from the lowest.</summary>
public readonly record struct PreviewData(PreviewData.Shape Outline, PreviewData.Flags OptionFlags, PreviewData.RangeType Range, PreviewData.LeashType Leash)
{
    public enum Shape { None, Rectangle, Circle, Dome }

    [Flags]
    public enum Flags
    {
        AnchorToCaster = 1,
        ReversePulse = 2,
        TargetsFromPath = 4,
        UseProjectileTimingForRouteSpeed = 8,

        /// <summary>The ability itself, never that of what it summons.</summary>
        UseRootIndex = 16,
        ForceDownwardPulse = 32,
    }

    public enum RangeType
    {
        Range,
        AoERange,

        /// <summary>In front of the caster.</summary>
        RangeDirectional,
        RangeWithHeight,

        /// <summary>The rows of rooms that it reaches.</summary>
        RoomAoE,
        Global,
        RangeDirectionalFlying,
    }

    public enum LeashType
    {
        None,

        /// <summary>From the caster to the spot.</summary>
        Leash,
        Directional,

        /// <summary>The way the caster will take.</summary>
        LeashedPath,

        /// <summary>The ways that all heroes will take.</summary>
        RallyPath,
        Down,
        Up,
    }

    public int AsInt => (int)Outline | (int)OptionFlags << 8 | (int)Range << 16 | (int)Leash << 24;
    public bool IsDirectional => Range is RangeType.RangeDirectional or RangeType.RangeDirectionalFlying;

    public static PreviewData Deserialize(int data) =>
        new((Shape)(data & 255), (Flags)(data >> 8 & 255), (RangeType)(data >> 16 & 255), (LeashType)(data >>> 24));

    public bool HasFlags(Flags options) => (OptionFlags & options) == options;
}
