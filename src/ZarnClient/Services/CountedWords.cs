using System.Globalization;

namespace TolmCommon.Client;

/// <summary>
/// Formats as a culture does, and also knows the forms of a word beside a number: <c>{0} {0:room|rooms}</c>, or for languages with three
/// of them <c>{0} {0:комната|комнаты|комнат}</c>.
/// </summary>
sealed class CountedWords(CultureInfo culture) : IFormatProvider, ICustomFormatter
{
    public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : culture.GetFormat(formatType);

    public string Format(string? format, object? arg, IFormatProvider? formatProvider) =>
        format?.Split('|') is [_, _, ..] forms ? forms[FormFor(Counted(arg), forms.Length)]
        : arg is IFormattable value ? value.ToString(format, culture)
        : arg?.ToString() ?? "";

    /// <summary>The number may have been written out already, such as "1.500".</summary>
    long Counted(object? arg) =>
        long.TryParse(Convert.ToString(arg, culture), NumberStyles.Number, culture, out var count) ? Math.Abs(count) : long.MaxValue;

    static int FormFor(long count, int forms) => (count % 10, count % 100) switch
    {
        _ when forms == 2 => count == 1 ? 0 : 1,
        (1, not 11) => 0,
        ( >= 2 and <= 4, not (12 or 13 or 14)) => 1,
        _ => 2,
    };
}
