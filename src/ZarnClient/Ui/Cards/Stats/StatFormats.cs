/*
 * Turns the integers of card lines into texts in the player's language. Most methods take a single
 * integer, so CardStatValues can pass them around as functions and use the same one for a value
 * and its gain. Words and units need the string table's instance to exist.
 */
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Formats the values of cards.</summary>
static class StatFormats
{
    /// <summary>
    /// Rules count time in ticks: 8 ticks are shown as 2 seconds.
    /// </summary>
    const float SecondsPerTick = 0.25f;

    /// <summary>From this value on, a range is shown as unlimited.</summary>
    const int Endless = 255;

    static StringTableComponent Texts => StringTableComponent.Instance!;

    public static string RawValue(int value) => value.ToString("N0", StringTableComponent.CultureInfo);
    public static string TimeValue(int ticks) => WithUnit(ticks * SecondsPerTick, "$TIME_SEC_SUFFIX");
    public static string PerHour(int amount) => WithUnit(amount, "$TIME_PER_HOUR");

    /// <summary>The parameter is the power for each tick, in thousandths.</summary>
    public static string DPSValue(int dps)
    {
        // 1666 is 1.666 a tick and 6.664 a second, shown as 6.7. From 10 on, the decimal is
        // dropped.
        var damage = dps / CardStatValues.FloatPrecision / SecondsPerTick;
        return WithUnit(MathF.Round(damage, damage < 10 ? 1 : 0), "$TIME_PER_SEC");
    }

    /// <summary>
    /// The P0 format multiplies by 100, hence the division.
    /// </summary>
    public static string Percent(int percent) => (percent / 100f).ToString("P0", StringTableComponent.CultureInfo);
    public static string Range(int range) => range < Endless ? RawValue(range) : Texts.Localize("$TEXT_MAX_RANGE");
    /// <summary>
    /// Gears outside 1 to 5, such as the 0 of a missing summon, share text 0.
    /// </summary>
    public static string Speed(int gear) => Texts.Localize($"$TEXT_SPEED_{(gear is >= 1 and <= 5 ? gear : 0)}");

    /// <summary>
    /// Takes the enum as an integer; None gets the text for self.
    /// </summary>
    public static string TargetType(int type) => Texts.Localize((CardStatValues.ValidTargetType)type switch
    {
        CardStatValues.ValidTargetType.Air => "$TARGET_TYPE_FLYING",
        CardStatValues.ValidTargetType.Ground => "$TARGET_TYPE_GROUND",
        CardStatValues.ValidTargetType.Both => "$TARGET_TYPE_FLYING_GROUND",
        CardStatValues.ValidTargetType.Objects => "$TARGET_TYPE_OBJECT",
        CardStatValues.ValidTargetType.Allies => "$TARGET_TYPE_ALLIES",
        CardStatValues.ValidTargetType.All => "$TARGET_TYPE_ALL",
        _ => "$TARGET_TYPE_SELF",
    });

    public static string CardPlay(int type) => Texts.Localize((CardStatValues.CardPlayType)type switch
    {
        CardStatValues.CardPlayType.LeftRight => "$CARD_PLAYTYPE_LEFTRIGHT",
        CardStatValues.CardPlayType.TargetHorizontal => "$CARD_PLAYTYPE_TARGET_HORIZONTAL",
        CardStatValues.CardPlayType.Target360 => "$CARD_PLAYTYPE_TARGET",
        CardStatValues.CardPlayType.Spell => "$CARD_PLAYTYPE_GLOBAL",
        _ => "$CARD_PLAYTYPE_FLICK",
    });

    /// <summary>The text for what the next level adds. Empty if it adds nothing.</summary>
    public static string UpgradeValue(int delta, Func<int, string> format) => delta == 0 ? "" : "+" + format(delta);

    /// <summary>
    /// Shows up to two decimals without trailing zeros. The unit follows directly, so any space
    /// must be in its localized text.
    /// </summary>
    public static string WithUnit(float value, string unit) =>
        value.ToString("##,0.##", StringTableComponent.CultureInfo) + Texts.Localize(unit);
}
