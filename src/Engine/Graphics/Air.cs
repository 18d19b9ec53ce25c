using System.Numerics;

namespace Engine.Graphics;

/// <summary>All light that isn't baked, and the settings for the colours of the finished picture. Colours are linear.</summary>
public sealed record Air
{
    public Vector3 ToKey { get; init; } = Vector3.Normalize(new(-0.52f, 0.72f, -0.58f));
    public Vector3 Key { get; init; } = new Vector3(0.72f, 0.85f, 1.0f) * 1.08f;
    public Vector3 Rim { get; init; } = new Vector3(0.55f, 0.75f, 1.0f) * 1.22f;

    /// <summary>The light on figures outside of rooms from six sides: -x, +x, -y, +y, -z, +z.</summary>
    public Vector3[] Outdoors { get; init; } =
    [
        new(0.25f, 0.30f, 0.45f), new(0.95f, 0.66f, 0.42f), new(0.14f, 0.14f, 0.16f), new(0.30f, 0.38f, 0.58f), new(0.46f, 0.47f, 0.56f),
        new(0.70f, 0.42f, 0.32f),
    ];

    /// <summary>The colours of the sky from the top to the horizon, and the height at which each begins.</summary>
    public Vector3[] Sky { get; init; } = [Light.Of("#161D3A"), Light.Of("#2A3B64"), Light.Of("#54789A"), Light.Of("#F0B78A")];
    public Vector4 SkyStops { get; init; } = new(0.36f, 0.21f, 0.105f, 0.015f);
    public Vector3 ToMoon { get; init; } = Vector3.Normalize(new(-0.44f, 0.17f, 1));
    public float MoonSize { get; init; } = 0.037f;

    public Vector3 FogNear { get; init; } = new(0.06f, 0.125f, 0.225f);
    public Vector3 FogFar { get; init; } = new(0.31f, 0.24f, 0.32f);

    /// <summary>The depth at which the haze begins, and how fast it gets thicker.</summary>
    public Vector2 Fog { get; init; } = new(14, 0.0021f);

    public float Exposure { get; init; } = 1.08f;
    public float Bloom { get; init; } = 1.25f;
    public float BloomThreshold { get; init; } = 0.68f;
    public float Vignette { get; init; } = 0.5f;
    public float Saturation { get; init; } = 1.02f;
    public Vector3 ShadowTint { get; init; } = new(0.94f, 0.98f, 1.08f);
    public Vector3 LightTint { get; init; } = new(1.04f, 1.0f, 0.95f);

    /// <summary>
    /// The blur in the distance, for stills only: where it begins, where it is strongest, and its width as a share of the picture's height.
    /// </summary>
    public Vector3 FarBlur { get; init; }

    /// <summary>The sphere that the shadow map covers.</summary>
    public Vector3 ShadowCentre { get; init; } = new(190, 150, 6);
    public float ShadowRadius { get; init; } = 220;

    /// <summary>How wide the soft edge of a shadow is.</summary>
    public float ShadowEdge { get; init; } = 0.55f;

    /// <summary>How dark the clouds' shadows are that drift over the land. 0 leaves them out, for places seen from the side.</summary>
    public float CloudShade { get; init; }
}
