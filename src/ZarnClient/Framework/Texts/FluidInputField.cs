using System.Text.RegularExpressions;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>A text field that doesn't accept markup, keys of texts or emoji.</summary>
public partial class FluidInputField : InputField
{
    protected override string Accept(string written) => Markup().Replace(Unwritable().Replace(written, ""), "");

    [GeneratedRegex(@"\p{Cs}|\$")]
    internal static partial Regex Unwritable();

    [GeneratedRegex(@"<.*?(>|$|\n)|>")]
    private static partial Regex Markup();
}
