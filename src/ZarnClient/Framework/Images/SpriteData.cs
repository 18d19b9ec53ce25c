using Engine.Graphics;

namespace TolmCommon.Client;

/// <summary>What an image shows, to be shown elsewhere.</summary>
public sealed class SpriteData
{
    public SpriteData() { }

    public SpriteData(FluidImage image) => (Atlas, AtlasedSpriteName, Sprite) = (image.Atlas, image.AtlasedSpriteName, image.Sprite);

    public SpriteAtlas? Atlas { get; set; }
    public string AtlasedSpriteName { get; set; } = "";
    public Sprite? Sprite { get; set; }
}
