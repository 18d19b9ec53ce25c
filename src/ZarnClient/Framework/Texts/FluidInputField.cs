using System.Text.RegularExpressions;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>A text field that doesn't accept markup, keys of texts or emoji.</summary>
public partial class FluidInputField : InputField
{
    /// <summary>Shows characters that the field's own font doesn't have.</summary>
    public FluidDynamicText? dynamicTextDisplay;

    public void SetTextDisplay(string text)
    {
        if (dynamicTextDisplay is null || TextComponent is null) return;
        var plain = Utility.FluidCanRenderText(text);
        dynamicTextDisplay.SceneObject.SetActive(!plain);
        TextComponent.Enabled = plain;
        dynamicTextDisplay.Text = plain ? "" : text;
    }

    /// <summary>
    /// What was sent in vain can be changed and sent again, unless the player writes something else already. Keys are for the window that
    /// tells him why: Enter would send it again.
    /// </summary>
    public void GiveBack(string text)
    {
        LoseFocus();
        if (Text.Length == 0) Text = text;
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

/// <summary>A text field that shows markup as it was typed.</summary>
[Offered]
public class FluidDynamicTextInputField : InputField
{
    /// <summary>Another label that shows the same text.</summary>
    public FluidDynamicText? dynamicText;

    protected override string Accept(string written)
    {
        var cleaned = FluidInputField.Unwritable().Replace(written, "");
        if (dynamicText is not null) dynamicText.Text = cleaned;
        return StringTableComponent.Instance?.SafeLocalize(cleaned) ?? cleaned;
    }
}
