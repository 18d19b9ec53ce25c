using Engine.Graphics;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Shows a blurred picture of the previous screen.</summary>
public sealed class BlurImage : FluidRawImage
{
    public Texture? fallbackTexture;

    public void Setup() => Texture = PostProcessCopyAndBlur.Instance?.Texture ?? fallbackTexture;

    protected override void OnWake() => Setup();
}
