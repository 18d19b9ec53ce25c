/*
 * Gives static access to one shared set of materials, backgrounds and icons. Init looks up the
 * template, keeps its component in a static field and hands the same object to FluidLayout as
 * background provider; Deinit withdraws both. Background lookups use the numeric value of the
 * background type as an array index.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>The background of a type of layouts, and how the world behind it is shown.</summary>
public sealed record BackgroundInfo(SceneObject? Template = null, FluidLayoutOverlayType OverlayType = FluidLayoutOverlayType.Transparent)
{
    public float Saturation { get; init; } = 1;
    public float Brightness { get; init; } = 1;
    public Color Tint { get; init; } = Color.White;
}

/// <summary>Materials, backgrounds and icons that all screens share. They are loaded at sign-in.</summary>
public sealed class UserInterfaceAssetReferences : Component, FluidLayout.IBackgroundProvider
{
    public const string BundleID = "UserInterfaceAssetReferences";

    static UserInterfaceAssetReferences? instance;

    public required Material greyscale, spriteGreyscale, pulseJumpTexture, shineOverlay, shineTexture, pulseTexture, displayCardFillable;

    /// <summary>One for each background type.</summary>
    public required BackgroundInfo[] backgrounds;

    /// <summary>One for each type of damage.</summary>
    public required Sprite?[] damageTypeIcons;

    /// <summary>
    /// For callers that can't do without the assets: before Init, after Deinit or when Init found
    /// nothing, it throws instead of returning null.
    /// </summary>
    static UserInterfaceAssetReferences Loaded =>
        instance ?? throw new InvalidOperationException("The shared materials and icons are loaded at sign-in");

    public static void Init()
    {
        // A missing template or component leaves null here, and the provider is then null too.
        // Init itself reports no error.
        instance = Templates.Find(BundleID)?.Get<UserInterfaceAssetReferences>();
        FluidLayout.BackgroundProvider = instance;
    }

    public static void Deinit()
    {
        FluidLayout.BackgroundProvider = null;
        instance = null;
    }

    /// <summary>
    /// Unlike saturation and brightness, this may be asked before the assets are loaded, and then
    /// answers Transparent.
    /// </summary>
    public static FluidLayoutOverlayType GetOverlayType(FluidLayoutBackgroundType type) =>
        instance?.backgrounds[(int)type].OverlayType ?? FluidLayoutOverlayType.Transparent;

    public static float GetSaturation(FluidLayoutBackgroundType type) => Loaded.backgrounds[(int)type].Saturation;
    public static float GetBrightness(FluidLayoutBackgroundType type) => Loaded.backgrounds[(int)type].Brightness;

    /// <summary>
    /// The array must follow the order of the enum, since a type beyond its end throws.
    /// </summary>
    public SceneObject? GetTemplate(FluidLayoutBackgroundType type) => backgrounds[(int)type].Template;
    public Color GetTint(FluidLayoutBackgroundType type) => backgrounds[(int)type].Tint;
}
