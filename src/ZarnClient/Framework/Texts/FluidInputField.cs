using System.Text.RegularExpressions;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>A line to write in. What would be read as markup, a key or an emoji never gets into it.</summary>
public partial class FluidInputField : InputField
{
    /// <summary>Shows what the field's own font can't draw.</summary>
    public FluidDynamicText? dynamicTextDisplay;

    public void SetTextDisplay(string text)
    {
        if (dynamicTextDisplay is null || TextComponent is null) return;
        var plain = Utility.FluidCanRenderText(text);
        dynamicTextDisplay.SceneObject.SetActive(!plain);
        TextComponent.Enabled = plain;
        dynamicTextDisplay.Text = plain ? "" : text;
    }

    protected override string Accept(string written) => Markup().Replace(Unwritable().Replace(written, ""), "");

    protected override void OnTextChanged() => SetTextDisplay(Text);

    protected override void OnEnable()
    {
        base.OnEnable();
        SetTextDisplay(Text);
    }

    [GeneratedRegex(@"\p{Cs}|\$")]
    internal static partial Regex Unwritable();

    [GeneratedRegex(@"<.*?(>|$|\n)|>")]
    private static partial Regex Markup();
}

/// <summary>A line to write in that reads no markup.</summary>
public class FluidDynamicTextInputField : InputField
{
    /// <summary>Shows the same text elsewhere.</summary>
    public FluidDynamicText? dynamicText;

    protected override string Accept(string written)
    {
        var cleaned = FluidInputField.Unwritable().Replace(written, "");
        if (dynamicText is not null) dynamicText.Text = cleaned;
        return StringTableComponent.Instance?.SafeLocalize(cleaned) ?? cleaned;
    }
}
