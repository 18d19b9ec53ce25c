/*
 * Holds ready-made Air values: key and rim light, sky, fog, and the centre and radius for shadows.
 * Camp, Cavern, Citadel, LampCoast and Winter start from Over, which fits the shadows to a site,
 * and replace what differs. Rookery, Quarry and Bastion start from Citadel and keep whatever they
 * don't name, such as its shadows. NoonWell starts from a plain Air. Static fields are filled in
 * the order they are written, so Corner must stay above the first use of Over, and Citadel above
 * the three that copy it.
 */
using System.Numerics;
using Content.World.Land;
using Engine.Graphics;

namespace Content.World.Places;

/// <summary>The light and the sky over outposts.</summary>
static class OutpostAir
{
    /// <summary>The middle of the site with two rows of rooms, and of that with three.</summary>
    public const float SmallSite = 116, CitadelSite = 158;

    /// <summary>The left end of the ground.</summary>
    public static readonly Vector3 Corner = new(0, Site.Ground, 0);

    /// <summary>Late at night, by the light of fires.</summary>
    public static readonly Air Camp = Over(SmallSite) with
    {
        Key = new Vector3(0.62f, 0.70f, 1.0f),
        Sky = [Light.Of("#0C1024"), Light.Of("#2A2448"), Light.Of("#7A4250"), Light.Of("#F08A48")],
        FogNear = new(0.08f, 0.08f, 0.15f),
        FogFar = new(0.34f, 0.18f, 0.18f),
    };

    /// <summary>
    /// Rim, ToMoon and Fog are named here, while Camp leaves them as Over returns them. ToMoon
    /// points straight down, so no moon stands above the cavern. The shadows are those of Camp,
    /// since both start from SmallSite; a change to that constant moves the two together.
    /// </summary>
    public static readonly Air Cavern = Over(SmallSite) with
    {
        Key = new Vector3(0.52f, 0.62f, 0.84f),
        Rim = new Vector3(0.45f, 0.80f, 1.0f) * 1.3f,
        Sky = [Light.Of("#0A1026"), Light.Of("#0E1A3A"), Light.Of("#142850"), Light.Of("#1C3A6C")],
        ToMoon = -Vector3.UnitY,
        FogNear = new(0.05f, 0.10f, 0.22f),
        FogFar = new(0.10f, 0.22f, 0.42f),
        Fog = new(14, 0.006f),
    };

    /// <summary>Below ground, with daylight from one side.</summary>
    public static readonly Air NoonWell = new()
    {
        Key = new Vector3(0.62f, 0.86f, 0.96f),
        Rim = new Vector3(0.55f, 0.95f, 1.0f) * 1.2f,
        Sky = [Light.Of("#040A14"), Light.Of("#06101E"), Light.Of("#0A1C30"), Light.Of("#10304A")],
        ToMoon = -Vector3.UnitY,
        FogNear = new(0.03f, 0.10f, 0.16f),
        FogFar = new(0.05f, 0.20f, 0.28f),
        Fog = new(20, 0.0035f),
    };

    /// <summary>A red evening before a storm.</summary>
    public static readonly Air Citadel = Over(CitadelSite) with
    {
        Key = new Vector3(0.92f, 0.78f, 0.86f),
        Rim = new Vector3(1.0f, 0.62f, 0.60f) * 1.2f,
        Sky = [Light.Of("#160F26"), Light.Of("#40244E"), Light.Of("#94405A"), Light.Of("#FFA060")],
        ToMoon = Vector3.Normalize(new(0.36f, 0.24f, 1)),
        FogNear = new(0.11f, 0.08f, 0.17f),
        FogFar = new(0.42f, 0.20f, 0.26f),
    };

    /// <summary>Moonlight over the heath.</summary>
    public static readonly Air Rookery = Citadel with
    {
        Key = new Vector3(0.66f, 0.86f, 1.0f),
        Rim = new Vector3(0.62f, 0.92f, 1.0f) * 1.2f,
        Sky = [Light.Of("#081226"), Light.Of("#143050"), Light.Of("#3E7088"), Light.Of("#C8E0C8")],
        ToMoon = Vector3.Normalize(new(-0.3f, 0.2f, 1)),
        MoonSize = 0.06f,
        FogNear = new(0.05f, 0.11f, 0.18f),
        FogFar = new(0.20f, 0.36f, 0.42f),
    };

    /// <summary>Dust hangs in the last sun.</summary>
    public static readonly Air Quarry = Citadel with
    {
        Key = new Vector3(1.0f, 0.84f, 0.62f),
        Rim = new Vector3(1.0f, 0.76f, 0.48f) * 1.2f,
        Sky = [Light.Of("#241C30"), Light.Of("#5A4450"), Light.Of("#B87C50"), Light.Of("#FFDA90")],
        FogNear = new(0.16f, 0.12f, 0.12f),
        FogFar = new(0.56f, 0.38f, 0.24f),
        Fog = new(14, 0.0034f),
    };

    /// <summary>A clear morning; the lamps still burn.</summary>
    public static readonly Air Bastion = Citadel with
    {
        Key = new Vector3(0.94f, 0.92f, 1.0f),
        Rim = new Vector3(1.0f, 0.82f, 0.86f) * 1.2f,
        Sky = [Light.Of("#1E3468"), Light.Of("#4A74A8"), Light.Of("#A8B8D0"), Light.Of("#FFD0C0")],
        ToMoon = Vector3.Normalize(new(-0.5f, 0.3f, 1)),
        FogNear = new(0.12f, 0.18f, 0.30f),
        FogFar = new(0.48f, 0.46f, 0.54f),
    };

    /// <summary>Violet moonlight over the sea.</summary>
    public static readonly Air LampCoast = Over(Site.Width / 2) with
    {
        Key = new Vector3(0.80f, 0.84f, 1.08f),
        Rim = new Vector3(0.84f, 0.72f, 1.0f) * 1.2f,
        Sky = [Light.Of("#141C3E"), Light.Of("#2E3C72"), Light.Of("#6A6AA8"), Light.Of("#D89CB0")],
        FogNear = new(0.10f, 0.12f, 0.25f),
        FogFar = new(0.40f, 0.30f, 0.46f),
        Fog = new(40, 0.0012f),
    };

    /// <summary>A clear winter's night over the Eiderdown.</summary>
    public static readonly Air Winter = Over(Site.Width / 2) with
    {
        Key = new Vector3(0.70f, 0.88f, 1.06f),
        Rim = new Vector3(0.52f, 0.96f, 0.92f) * 1.2f,
        Sky = [Light.Of("#081430"), Light.Of("#103456"), Light.Of("#185468"), Light.Of("#3C8A94")],
        ToMoon = -Vector3.UnitY,
        FogNear = new(0.06f, 0.12f, 0.24f),
        FogFar = new(0.18f, 0.36f, 0.44f),
        Fog = new(30, 0.0028f),
    };

    /// <summary>
    /// Sets only the shadows; everything else stays at the defaults of Air. The radius is 40 more
    /// than middle, so along x the ball runs from -40 to 40 past twice the middle: 116 gives a
    /// radius of 156 and reaches from -40 to 272, 158 gives 198 and reaches to 356. Middle is
    /// therefore half the width to be covered, counted from Corner at x 0. The 40 and 6 added to
    /// Corner move the centre up and back.
    /// </summary>
    static Air Over(float middle) => new() { ShadowCentre = Corner + new Vector3(middle, 40, 6), ShadowRadius = middle + 40 };
}
