using Engine;
using Engine.Graphics;

namespace TolmCommon.Client;

/// <summary>Changes an image between some icons, and gives a loaded piece its own icon and background.</summary>
public sealed class FluidImageManager : Component
{
    public IReadOnlyList<Sprite?> iconList = [];
    public bool autoSetDefaultIcon, autoSetDefaultBackground;
    public Sprite? defaultIcon, defaultBackground;

    FluidImage? targetImage;

    public static void SetSprite(FluidImage image, Sprite? sprite) => image.Sprite = sprite;

    public void SetTarget(FluidImage image) => targetImage = image;

    public void SetIcon(int index)
    {
        if (targetImage is not null) targetImage.Sprite = iconList[index];
    }

    /// <summary>The loaded piece's first image is its background, the second its icon.</summary>
    public void SetDefaultSprites()
    {
        if (SceneObject.Get<FluidViewLoader>()?.GetChildView(loadIfMissing: true) is not { } view) return;
        var images = view.SceneObject.GetAllBelow<FluidImage>();
        if (autoSetDefaultIcon && images.Count > 1) images[1].Sprite = defaultIcon;
        if (!autoSetDefaultBackground || images.Count == 0) return;
        images[0].Sprite = defaultBackground;
        if (defaultBackground is null) images[0].Color = Color.Clear;
    }

    protected override void OnEnable() => SetDefaultSprites();
}

/// <summary>Gives a picture in the world its sprite by name when it is first seen.</summary>
public sealed class FluidSpriteRendererAtlasSelector : Component
{
    public SpriteAtlas? atlas;
    public string atlasedSpriteName = "";

    public bool IsAtlasValid => atlas is not null && atlasedSpriteName.Length > 0;

    protected override void OnStart()
    {
        if (IsAtlasValid && SceneObject.Get<FluidImage>() is { } image) image.Sprite = atlas!.Find(atlasedSpriteName);
    }
}
