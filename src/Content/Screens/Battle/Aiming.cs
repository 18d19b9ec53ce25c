/*
 * Builds line renderers for paths and card areas, and signs for the ways of casting. The lines use
 * two small textures whose pixels are computed here. Preview hands its lines and transforms to
 * AbilityPreview, and Indicators hands each sign's animator to an indicator component, so moving,
 * tinting and showing them is left to those components. Line and Sign are the builders that these
 * two share out their work to.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The previews of where a dragged card will act: in the world, and at the pointer.</summary>
static class Aiming
{
    /// <summary>
    /// Eight pixels of four bytes: the first 20 bytes are 255, which gives five opaque white
    /// pixels, and the last 12 are 0, which gives a gap of three.
    /// </summary>
    static readonly Texture Dashes = new("dashes", 8, 1)
    {
        Pixels = [.. Enumerable.Range(0, 32).Select(i => i < 20 ? (byte)255 : (byte)0)],
        Repeats = true,
    };

    /// <summary>A pale dot on a dark line, repeated every 5 units.</summary>
    static readonly Texture Dots = new("dots", DotWidth, DotHeight) { Pixels = DrawDots(), Repeats = true, Mipmaps = true };

    const int DotWidth = 24, DotHeight = 16;

    [Template]
    public static SceneObject PathVisualization() =>
        new SceneObject("route").With(new LineRenderer { InWorldSpace = true, Width = 3.3f, Texture = Dots, CornerPoints = 2 });

    /// <summary>Where raiders leave the shortest way.</summary>
    [Template]
    public static SceneObject SimPathVisualization() =>
        new SceneObject("detour")
            .With(new LineRenderer { InWorldSpace = true, Width = 3.3f, Texture = Dots, CornerPoints = 2, Colors = (Color)"#FF9A5C" });

    static byte[] DrawDots()
    {
        var pixels = new byte[DotWidth * DotHeight * 4];
        for (var i = 0; i < DotWidth * DotHeight; i++)
        {
            // Measured from the middle of the pixel to the middle of the texture. For i = 0 the
            // offsets are -11.5 and -7.5, so the distance is about 13.7.
            var distance = MathF.Sqrt(
                MathF.Pow(i % DotWidth - DotWidth / 2f + 0.5f, 2) + MathF.Pow(i / DotWidth - DotHeight / 2f + 0.5f, 2));
            // Full up to a distance of 4, nothing from 5 on, and a soft rim between: 4.3 gives
            // 0.7.
            var dot = Math.Clamp(5 - distance, 0, 1);
            var color = Color.Lerp(Ui.Ink.WithAlpha(0.6f), Ui.Cream, dot);
            // The colours are stored multiplied by alpha, so alpha has to be settled before this
            // loop, and a change to it must reach all four bytes.
            for (var channel = 0; channel < 3; channel++)
                pixels[i * 4 + channel] = (byte)(255 * color.A * (channel == 0 ? color.R : channel == 1 ? color.G : color.B));
            pixels[i * 4 + 3] = (byte)(255 * color.A);
        }
        return pixels;
    }

    [Template("Preview_Dynamic")]
    public static SceneObject Preview()
    {
        var outline = Line("outline");
        var inner = Line("inner");
        var leash = Line("leash", inWorld: true);
        var pulse = new LineRenderer { BeforeAll = true, Colors = (Color)"#FFD98A" };
        // The area lines and the pulse hang under middle, and middle under side, so moving or
        // scaling those two carries them along. The leash and the routes are added next to side
        // and drawn in world space, so they stay out of it.
        var middle = new SceneObject("middle").Add(outline.SceneObject, inner.SceneObject, new SceneObject("pulse").With(pulse));
        var side = new SceneObject("side").Add(middle);
        // in front of all characters in the room
        side.Transform.LocalPosition = new(0, 0, -8);
        LineRenderer[] routes = [.. Enumerable.Range(0, 3).Select(i => Line($"route-{i + 1}", inWorld: true))];
        var speed = Curve.Linear(0, 8, 120, 60);
        return new SceneObject("preview")
            .Add([side, leash.SceneObject, .. routes.Select(route => route.SceneObject)])
            .With(new AbilityPreview
            {
                tintTargets = [outline, inner, leash, .. routes],
                scaleTransform = side.Transform,
                positionTransform = middle.Transform,
                maxAOE = outline,
                minAOE = inner,
                leash = leash,
                pulse = new()
                {
                    lineRenderer = pulse,
                    normalPulse = new(speed, 3, Curve.Through((0, 0), (0.2f, 0.8f), (1, 0))),
                    globalPulse = new(Curve.Constant(200), 16, Curve.Through((0, 0), (0.2f, 0.5f), (1, 0))),
                },
                routes = new() { lineRenderers = [.. routes.Select(route => new RoutRenderer(route))] },
                zoomData = new(Curve.Linear(60, 0.5f, 400, 2.4f), Curve.Linear(60, 0.4f, 400, 0.12f)),
            });
    }

    static LineRenderer Line(string name, bool inWorld = false)
    {
        var line = new LineRenderer
        {
            InWorldSpace = inWorld, Width = 0.8f, Tiling = 0.25f, Texture = Dashes, BeforeAll = true, Colors = Ui.Cream,
        };
        // Attaching the line gives it its SceneObject, through which the callers place it in the
        // tree, so this has to happen before it is returned.
        new SceneObject(name).With(line);
        return line;
    }

    /// <summary>One indicator for each way to cast a card.</summary>
    public static SceneObject[] Indicators(Ui ui)
    {
        var card = Cards.Face(ui, 168);
        var name = ui.Word("", 28).Filling(16, 0, 16, 0);
        card.Centered(54, 180).Transform.LocalEulerAngles = new(0, 0, -6);
        var free = Sign("dragged-card", card, ui.Tray(260, 50, name).Centered(44, 311));
        var target = Sign("target", Marker(ui, 60).Centered(0, -34));
        var ready = ui.Icon("protection", 44).Centered(0, -76);
        // The icon sits 50 off the centre of its parent, so turning the parent swings it round in
        // a circle.
        var arrow = Ui.New("arrows").Add(ui.Icon("arrow", 40).Centered(50, 0));
        var caster = Sign("caster", Marker(ui, 52).Centered(0, -20), ready, arrow);
        // Added after Sign has run, because the indicator needs the animator that Sign creates.
        free.Add(new CastingIndicator
        {
            mode = CastingIndicatorMode.Free,
            animator = free.Part<Animator>(),
            castingName = name.Text,
            card = card.Part<DisplayCard>(),
        });
        target.Add(new CastingIndicator { mode = CastingIndicatorMode.Targeted, animator = target.Part<Animator>() });
        caster.Add(new CasterIndicator
        {
            mode = CastingIndicatorMode.Caster,
            animator = caster.Part<Animator>(),
            selfBuffIndicator = ready,
            directionalArrowParent = arrow,
        });
        return [free, target, caster];
    }

    /// <summary>A triangle that points down.</summary>
    static SceneObject Marker(Ui ui, float size)
    {
        var marker = ui.Icon("play", size);
        marker.Transform.LocalEulerAngles = new(0, 0, -90);
        return marker;
    }

    static SceneObject Sign(string name, params ReadOnlySpan<SceneObject> pieces) =>
        new SceneObject(name, new RectTransform()).Sized(0, 0).Add(pieces).Hidden()
            .With(
                new CanvasGroup { CatchesTouches = false },
                new Animator(
                    new("Hidden", new Clip().Fade("", Motions.Out(1, 0, 0.15f)).At(0.15f, "OnHidden")), new("Shown", Motions.FadeIn))
                {
                    // The two conditions are opposites, so the Show flag alone decides the state.
                    // Hidden takes 0.15 seconds to fade out and reports OnHidden at the end of
                    // that time.
                    InRealTime = true,
                    Anytime = [new("Shown") { If = sign => sign.GetBool("Show") }, new("Hidden") { If = sign => !sign.GetBool("Show") }],
                });
}
