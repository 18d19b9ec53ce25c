using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>A text, or the key of one in the player's language.</summary>
public class FluidText : Label
{
    public bool ignoreLocalization;

    public override string ShownText =>
        ignoreLocalization || StringTableComponent.Instance is not { } texts ? Text : texts.SafeLocalize(Text);

    protected override void OnEnable() => Reshape();
}
