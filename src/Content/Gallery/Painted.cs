/*
 * Shows graphics that belong to the world, and particles both there and on the screen.
 * GalleryPainted gathers words, a picture and two lines under one sign, and GalleryParticles and
 * GalleryCoins use the same ParticleSystem, once in the world and once among widgets with a
 * ParticleImage beside it.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;

namespace Content.Gallery;

/// <summary>Texts, pictures and lines that stand in the world instead of on the screen.</summary>
static class Painted
{
    [Template]
    public static SceneObject GalleryPainted(Ui ui)
    {
        var words = ui.Word("Gate 2", 60).Sized(300, 80).With(new WorldGraphic());
        var picture = ui.Icon("raid").With(new WorldGraphic());
        picture.RectTransform.AnchoredPosition = new(0, 80);
        // Loop closes the four corners, and the colours begin and end alike so that no seam shows
        // where the ends meet.
        var ring = new LineRenderer
        {
            Loop = true,
            CornerPoints = 4,
            Width = 8,
            Colors = new((0, "#FFE3A0"), (0.5f, "#E4572E"), (1, "#FFE3A0")),
        };
        ring.SetPoints(new(-180, -60, 0), new(180, -60, 0), new(180, 140, 0), new(-180, 140, 0));
        // Grows from 4.2 to 14 in width while it fades in from nothing, which shows its direction.
        var route = new LineRenderer
        {
            Width = 14,
            Colors = new((0, new(1, 1, 1, 0)), (1, "#6FA8EE")),
            WidthCurve = Curve.Linear(0, 0.3f, 1, 1),
        };
        route.SetPoints(new(-160, -100, 0), new(-60, -100, 0), new(0, -140, 0), new(160, -140, 0));
        var sign = new SceneObject("sign").Add(words, picture, new SceneObject("ring").With(ring), new SceneObject("route").With(route));
        // The parts are laid out in widget sizes; a tenth of that makes the words 30 units wide
        // instead of 300.
        sign.Transform.LocalScale = new(0.1f, 0.1f, 0.1f);
        return new SceneObject("painted").Add(sign);
    }

    /// <summary>
    /// At 60 a second and at most 1.6 seconds of life, about 96 sparks live at once, so the limit
    /// of 200 isn't reached. The mesh has two vertices and no indices: it draws no triangle but
    /// spans 24 by 24 units.
    /// </summary>
    [Template]
    public static SceneObject GalleryParticles() => new SceneObject("sparks").With(
        new ParticleSystem
        {
            Loops = true, Rate = 60, MaxCount = 200, Lifetime = (0.8f, 1.6f), Speed = (10, 18), Spread = 35, Gravity = 12,
            Size = (0.6f, 1.4f), Glows = true, Brilliance = 2, Sprite = Sprites.Find("parts/disc"),
            ColorOverLife = new((0, "#FFE9A6"), (0.4f, "#FF9A3C"), (1, new(0.9f, 0.2f, 0.1f, 0))),
            SizeOverLife = Curve.Linear(0, 1, 1, 0.3f),
        },
        new MeshRenderer
        {
            Mesh = new(
                [FlatMaterial.Vertex(new(-12, 0, 0), default, Color.White), FlatMaterial.Vertex(new(12, 24, 0), default, Color.White)], []),
        });

    /// <summary>
    /// The order matters: the coins come after the icon and before the button, which should stay
    /// above them. They stay opaque until 0.8 of their life and fade in the last 0.24 seconds.
    /// </summary>
    [Template]
    public static SceneObject GalleryCoins(Ui ui) => ui.Group(
        ui.Cover("#2C4068"),
        ui.Icon("gold").Centered(),
        new SceneObject("coins", new RectTransform()).With(
            new ParticleSystem
            {
                Loops = true, Rate = 40, Lifetime = 1.2f, Speed = (500, 900), Spread = 60, Gravity = 1400, Size = (40, 64),
                Spin = (-200, 200), Sprite = Sprites.Find("icons/gold"), ColorOverLife = new((0.8f, Color.White), (1, new(1, 1, 1, 0))),
            },
            new ParticleImage()),
        ui.Button("blue", "Above").Centered(0, 120));
}
