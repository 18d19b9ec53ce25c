using System.Numerics;
using Engine.Graphics;

namespace Content.World.Giants;

/// <summary>The sky and the light where gatekeepers stand.</summary>
static class GiantAir
{
    public static Air Dusk(Vector3 foot) => new()
    {
        ToKey = GiantBaking.ToKey,
        Key = new Vector3(0.80f, 0.84f, 1.0f) * 0.95f,
        Rim = new Vector3(0.75f, 0.62f, 1.0f) * 1.3f,
        Sky = [Light.Of("#0E1430"), Light.Of("#27305F"), Light.Of("#6E5688"), Light.Of("#F79A62")],
        SkyStops = new(0.42f, 0.25f, 0.12f, 0.03f),
        ToMoon = Vector3.Normalize(new(-0.25f, 0.205f, 1)),
        MoonSize = 0.064f,
        FogNear = new(0.07f, 0.09f, 0.20f),
        FogFar = new(0.38f, 0.22f, 0.30f),
        Fog = new(foot.Z + 14, 0.0034f),
        ShadowCentre = foot + new Vector3(0, 12, 2),
        ShadowRadius = 62,
        Exposure = 1.1f,
        Vignette = 0.45f,
    };

    /// <summary>A clear night on the moor, green where the day has gone.</summary>
    public static Air Frost(Vector3 foot) => Dusk(foot) with
    {
        Key = new Vector3(0.72f, 0.88f, 1.0f),
        Rim = new Vector3(0.55f, 0.82f, 1.0f) * 1.3f,
        Sky = [Light.Of("#0A1730"), Light.Of("#15406A"), Light.Of("#3C8C94"), Light.Of("#F0C07A")],
        ToMoon = Vector3.Normalize(new(-0.3f, 0.23f, 1)),
        FogNear = new(0.05f, 0.11f, 0.20f),
        FogFar = new(0.22f, 0.33f, 0.40f),
    };

    /// <summary>As those see it who stand at his feet: darker, with the moon behind a horn.</summary>
    public static Air Below(Air air) => air with
    {
        Key = air.Key * 0.7f,
        Exposure = 1.06f,
        Vignette = 0.6f,
        ToMoon = Vector3.Normalize(new(-0.05f, 0.36f, 0.9f)),
        MoonSize = 0.085f,
    };
}
