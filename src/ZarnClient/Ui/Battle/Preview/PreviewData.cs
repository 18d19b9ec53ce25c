namespace ZarnClient.UI;

/// <summary>
/// What the preview of an ability draws. The rules store it as one number with a byte for each part, the lowest byte first.
/// </summary>
public readonly record struct PreviewData(
    PreviewData.Shape Outline, PreviewData.Flags OptionFlags, PreviewData.RangeType Range, PreviewData.LeashType Leash)
{
    public enum Shape { None, Rectangle, Circle, Dome }

    [Flags]
    public enum Flags
    {
        AnchorToCaster = 1,
        ReversePulse = 2,
        TargetsFromPath = 4,
        UseProjectileTimingForRouteSpeed = 8,

        /// <summary>Uses the ability's own range, even if it summons something.</summary>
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

        /// <summary>The rows of rooms that the ability reaches.</summary>
        RoomAoE,
        Global,
        RangeDirectionalFlying,
    }

    public enum LeashType
    {
        None,

        /// <summary>A line from the caster to the target.</summary>
        Leash,
        Directional,

        /// <summary>The path that the caster will take.</summary>
        LeashedPath,

        /// <summary>The paths that all heroes will take.</summary>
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
