using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Gives a picture in the world, which has a <see cref="WorldGraphic"/>, its sprite by name when it is first shown.</summary>
[Offered]
public sealed class FluidSpriteRendererAtlasSelector : Component
{
    public SpriteAtlas? atlas;
    public string atlasedSpriteName = "";

    public bool IsAtlasValid => atlas is not null && atlasedSpriteName.Length > 0;

    protected override void OnStart()
    {
        if (IsAtlasValid) SceneObject.Get<Image>()?.Sprite = atlas!.Find(atlasedSpriteName);
    }
}
