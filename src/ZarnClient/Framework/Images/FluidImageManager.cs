using Engine;
using Engine.Graphics;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Switches an image between several icons, and sets the icon and background of a loaded piece.</summary>
[Offered]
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

    /// <summary>The first image of the loaded piece is its background, the second its icon.</summary>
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
