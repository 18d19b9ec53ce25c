using Engine.Graphics;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>The picture of an image, to be shown by another one.</summary>
[Offered]
public sealed class SpriteData
{
    public SpriteData() { }

    public SpriteData(FluidImage image) => (Atlas, AtlasedSpriteName, Sprite) = (image.Atlas, image.AtlasedSpriteName, image.Sprite);

    public SpriteAtlas? Atlas { get; set; }
    public string AtlasedSpriteName { get; set; } = "";
    public Sprite? Sprite { get; set; }
}
