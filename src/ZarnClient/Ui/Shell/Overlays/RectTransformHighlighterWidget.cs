/*
 * Draws a dark image with up to two holes and lays four blockers around the first. Rectangles come
 * in as pixels, ScreenRects turns them into shares of the screen, and ShaderHelper hands them to
 * the image's material. InitViews must run before a hole can reach the material, and hiding the
 * widget takes both holes away. Colour and blocking are set separately, so darkness and blocked
 * input don't depend on each other.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>
/// Darkens everything except one or two places, and can block input outside or inside them. The caller decides what a press on the dark
/// part does.
/// </summary>
public sealed class RectTransformHighlighterWidget : FluidLayout
{
    public required FluidImage screenOverlayAndBlocker, screenBlocker;
    public required RectTransform blockerLeft, blockerRight, blockerTop, blockerBottom;
    public required FluidButton button;

    readonly ShaderHelper shaderHelper = new();

    public FluidButton Button => button;

    public bool BlockRaycastInFocusRect
    {
        get => screenBlocker.CatchesTouches;
        set => screenBlocker.CatchesTouches = value;
    }

    public bool BlockRaycastAroundFocusRect
    {
        // The setter switches the four blockers together, so the left one can answer for them.
        get => blockerLeft.SceneObject.ActiveSelf;
        set
        {
            foreach (var blocker in (ReadOnlySpan<RectTransform>)[blockerLeft, blockerRight, blockerTop, blockerBottom])
                blocker.SceneObject.SetActive(value);
        }
    }

    /// <param name="exponent">How rectangular the hole is.</param>
    /// <param name="falloff">How sharp the hole's edge is.</param>
    public void HighlightRectTransform(RectTransform focus, float exponent, float falloff = 4) =>
        HighlightScreenRect(focus.ScreenRect, exponent, falloff);

    /// <summary>
    /// The shader wants the centre and half the size. On a screen of 1920 by 1080, a rectangle of
    /// 192 by 108 in the middle gives the centre (0.5, 0.5) and the half size (0.05, 0.05).
    /// </summary>
    public void HighlightScreenRect(Rect focus, float exponent, float falloff)
    {
        ScreenRects.Surround(focus, blockerLeft, blockerRight, blockerTop, blockerBottom);
        shaderHelper.SetCutout0(
            ScreenRects.NormalizeToScreen(focus.Center), ScreenRects.NormalizeToScreen(focus.Size) / 2, exponent, falloff);
    }

    /// <summary>
    /// Opens the second hole only to the eye. The blockers stay around the first, so they can still
    /// cover this place.
    /// </summary>
    public void SetTargetRect(Rect target, float exponent, float falloff) =>
        shaderHelper.SetCutout1(
            ScreenRects.NormalizeToScreen(target.Center), ScreenRects.NormalizeToScreen(target.Size) / 2, exponent, falloff);

    public void HideHighlight() => shaderHelper.SetCutout0Default();
    public void HideTargetRect() => shaderHelper.SetCutout1Default();

    public void UpdateColorAndEnabled(Color color)
    {
        // The image may already be destroyed when a caller changes the colour. At an alpha of 0 it
        // is disabled instead of being drawn invisibly.
        if (!screenOverlayAndBlocker.IsAlive()) return;
        screenOverlayAndBlocker.Color = color;
        screenOverlayAndBlocker.Enabled = color.A > 0;
    }

    protected override void InitViews() => shaderHelper.Refresh(screenOverlayAndBlocker);

    protected override void OnHideBegin()
    {
        HideHighlight();
        HideTargetRect();
    }

    /// <summary>Passes the two holes to the material when they have changed.</summary>
    public sealed class ShaderHelper
    {
        /// <summary>
        /// Stands for no hole. The centre (-1, -1) with a half size of 1 reaches from -2 to 0 and
        /// touches the screen, which runs from 0 to 1, only at its corner.
        /// </summary>
        static readonly Vector4 Outside = new(-1, -1, 1, 1);

        Material? material;

        public Vector4 Cutout0 { get; private set; } = Outside;
        public Vector4 Cutout1 { get; private set; } = Outside;

        /// <summary>The exponents of both holes, then their falloffs.</summary>
        public Vector4 Shape { get; private set; } = Vector4.One;

        /// <summary>
        /// Only remembers the starting values; the material is written when a later call changes
        /// one of them.
        /// </summary>
        public void Refresh(Graphic graphic) => (material, Cutout0, Cutout1, Shape) = (graphic.Material, Outside, Outside, Vector4.One);

        /// <summary>
        /// Replaces X and Z of the shape and passes the rest on, so the second hole stays as it is.
        /// The second hole owns Y and W in the same way.
        /// </summary>
        public void SetCutout0(Vector2 center, Vector2 halfSize, float exponent, float falloff) =>
            Apply(new(center, halfSize.X, halfSize.Y), Cutout1, Shape with { X = exponent, Z = falloff });

        public void SetCutout1(Vector2 center, Vector2 halfSize, float exponent, float falloff) =>
            Apply(Cutout0, new(center, halfSize.X, halfSize.Y), Shape with { Y = exponent, W = falloff });

        public void SetCutout0Default() => Apply(Outside, Cutout1, Shape with { X = 1, Z = 1 });
        public void SetCutout1Default() => Apply(Cutout0, Outside, Shape with { Y = 1, W = 1 });

        void Apply(Vector4 cutout0, Vector4 cutout1, Vector4 shape)
        {
            // Callers may repeat the same rectangle every frame; equal values end here without
            // touching the material.
            if ((cutout0, cutout1, shape) == (Cutout0, Cutout1, Shape)) return;
            (Cutout0, Cutout1, Shape) = (cutout0, cutout1, shape);
            material?.Set("_v0", cutout0).Set("_v1", cutout1).Set("_v2", shape);
        }
    }
}
