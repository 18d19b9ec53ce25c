using Engine.Graphics;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Shows the blurred picture of what was on screen before.</summary>
public sealed class BlurImage : FluidRawImage
{
    public Texture? fallbackTexture;

    public void Setup()
    {
        var blur = PostProcessCopyAndBlur.Instance;
        Texture = blur?.Texture ?? fallbackTexture;
        // drawn pictures begin with their lower row
        Uv = blur is null ? new(0, 0, 1, 1) : new(0, 1, 1, -1);
    }

    protected override void OnWake() => Setup();
}
