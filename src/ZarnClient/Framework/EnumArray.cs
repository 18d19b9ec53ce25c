/*
 * Stores elements at the numeric value of their enumeration member, so a lookup is a plain array
 * access.
 */
using System.Runtime.CompilerServices;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>An array with one element for each value of an enumeration.</summary>
public sealed class EnumArray<TElement, TEnum> where TEnum : struct, Enum
{
    /// <summary>
    /// The highest value sets the length, not the number of members: values 0, 1 and 5 give six
    /// elements, and Count is 6.
    /// </summary>
    readonly TElement[] array = new TElement[Enum.GetValues<TEnum>().Max(known => Position(known)) + 1];

    public EnumArray() { }

    public EnumArray(Func<TEnum, TElement> elementOf)
    {
        foreach (var known in Enum.GetValues<TEnum>()) this[known] = elementOf(known);
    }

    [Offered]
    public int Count => array.Length;

    public TElement this[TEnum index]
    {
        get => array[Position(index)];
        set => array[Position(index)] = value;
    }

    /// <summary>
    /// Reinterprets four-byte enumerations to avoid boxing; Convert handles other sizes.
    /// </summary>
    static int Position(TEnum value) => Unsafe.SizeOf<TEnum>() == sizeof(int) ? Unsafe.As<TEnum, int>(ref value) : Convert.ToInt32(value);
}
