/*
 * Gathers the materials, icons and backgrounds that the interface shares into one
 * UserInterfaceAssetReferences component. Plain and Blurred make the backgrounds as named
 * templates, the first with a colour gradient, the second with a blurred picture, and pair them
 * with an overlay type where one is given.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

static class SharedLooks
{
    /// <summary>
    /// Both arrays are ordered, and their first entries hold no picture: null among the icons, an
    /// empty BackgroundInfo among the backgrounds. Removing either would shift all later entries by
    /// one.
    /// </summary>
    [Template]
    public static SceneObject UserInterfaceAssetReferences() => new SceneObject("looks").With(new UserInterfaceAssetReferences
    {
        greyscale = Ui.Greyed,
        spriteGreyscale = Ui.Greyed,
        pulseTexture = Ui.Pulsing,
        pulseJumpTexture = Ui.Pulsing,
        shineOverlay = Ui.Shining,
        shineTexture = Ui.Shining,
        displayCardFillable = Ui.Filling,
        damageTypeIcons = [null, Sprites.Find("icons/physical"), Sprites.Find("icons/magical")],
        backgrounds =
        [
            new(),
            new(Plain("Vignette", "#0B1024", "#0B102440")),
            new(Plain("SolidBlue", "#2B3A66", "#1A2444"), FluidLayoutOverlayType.HideWorld),
            new(Plain("DarkBlue", "#1B2440", "#0E1530"), FluidLayoutOverlayType.HideWorld),
            new(Plain("SolidBrown", "#5A4232", "#33251E"), FluidLayoutOverlayType.HideWorld),
            new(Plain("Vault", "#31456B", "#1B2440"), FluidLayoutOverlayType.HideWorld),
            Blurred("WorldBlur", FluidLayoutOverlayType.HideWorldWithWorldBlur, 0.45f),
            Blurred("WorldBlurLight", FluidLayoutOverlayType.HideWorldWithWorldBlur, 0.75f),
            Blurred("WorldAndUiBlur", FluidLayoutOverlayType.HideWorldWithWorldAndUiBlur, 0.45f),
            Blurred("WorldAndUiBlurLight", FluidLayoutOverlayType.HideWorldWithWorldAndUiBlur, 0.75f),
        ],
    });

    /// <summary>
    /// Filling stretches the box over its parent, and a radius of 0 keeps the corners square, so no
    /// gaps show at the screen's corners.
    /// </summary>
    static SceneObject Plain(string name, Color above, Color below) => Templates.Make(name, () =>
        new SceneObject(name, new RectTransform()).Filling()
            .With(new RoundedBox
            {
                Radius = 0,
                UpperColor = above,
                LowerColor = below,
            }));

    static BackgroundInfo Blurred(string name, FluidLayoutOverlayType overlay, float brightness) =>
        new(
            Templates.Make(name, () => new SceneObject(name, new RectTransform()).Filling().With(new BlurImage { fallbackTexture = null })),
            overlay)
        {
            // Saturation and brightness belong to the BackgroundInfo, not to the template.
            // Brightness is what sets a light variant apart from its darker twin: 0.75 against
            // 0.45.
            Saturation = 0.85f,
            Brightness = brightness,
        };
}
