/*
 * Builds the projectiles round the origin, flying towards -z, so tips have a negative z and tails
 * a positive one. Each method starts from Along, which sets Aims and picks Part.Base. Aims makes
 * Bake turn the model half round, so a missile built without Along would come out facing the other
 * way. The ember, the spark and the wisp are one shape in different inks, drawn by Burning.
 */
using Content.World.Figures;
using Content.World.Props;
using Content.World.Shaping;
using static Content.World.Shaping.Palette;

namespace Content.World.Objects;

/// <summary>Projectiles, built about their middle. The game turns them along their way.</summary>
static class Missiles
{
    static Shape Along(Thing t)
    {
        t.Aims = true;
        return t.On(Part.Base);
    }

    [Thing("missile-arrow")]
    public static void Arrow(Thing t) => Along(t).Arrow(new(0, 0, 1.4f), new(0, 0, -1.1f), "#D2504E");

    [Thing("missile-bolt")]
    public static void Bolt(Thing t) => Along(t).Bolt(new(0, 0, 2.4f), new(0, 0, -2), 0.22f);

    [Thing("missile-stone")]
    public static void Stone(Thing t) => Along(t).With(Slate).Box(0, 0, 0, 1, 0.8f, 0.9f, 0.24f);

    [Thing("missile-needle")]
    public static void Needle(Thing t)
    {
        Along(t).With(Steel).Tube([new(0, 0, 1), new(0, 0, -1.2f)], [0.1f, 0.02f], 5);
        // Along has already picked the part, so t.Shape goes on with it. The glowing bead sits
        // just behind the tip at -1.2.
        t.Shape.With(((Ink)"#FF8A5A").Glowing(1.6f)).Ball(0, 0, -1.1f, 0.16f, 6, 4);
    }

    [Thing("missile-ember")]
    public static void EmberMissile(Thing t) => Burning(t, Flame, FlameHeart, 0.7f, "#FF8A3E");

    [Thing("missile-spark")]
    public static void Spark(Thing t) => Burning(t, ((Ink)"#8FD3FF").Glowing(1.6f), ((Ink)"#F2FBFF").Glowing(2.4f), 0.5f, "#8FD3FF");

    [Thing("missile-wisp")]
    public static void Wisp(Thing t) => Burning(t, ((Ink)"#C58BFF").Glowing(1.4f), ((Ink)"#F4E4FF").Glowing(2.2f), 0.6f, "#C58BFF");

    [Thing("missile-tar")]
    public static void Tar(Thing t)
    {
        var s = Along(t);
        s.With(((Ink)"#3E2C4A").Shiny(0.9f)).Egg(default, new(0.85f, 0.8f, 1), 0, 12, 7);
        // Two drops trail behind the lump, smaller with distance. They touch it and each other:
        // the first starts at 1.1 - 0.42 = 0.68, inside the lump, which ends at 1.
        s.Ball(0.3f, 0.2f, 1.1f, 0.42f, 8, 5);
        s.Ball(-0.2f, -0.1f, 1.7f, 0.26f, 7, 4);
    }

    [Thing("missile-fire-pot")]
    public static void FirePot(Thing t)
    {
        Heroes.FirePot(Along(t), default, 0.85f);
        t.Light(0, 0.8f, 0, "#FF8A3E", 14);
    }

    [Thing("missile-pitch-pot")]
    public static void PitchPot(Thing t)
    {
        var s = Along(t);
        s.With(((Ink)"#4A3A44").Shiny(0.4f))
            .Lathe([new(0, -0.7f), new(0.5f, -0.65f), new(0.85f, 0), new(0.5f, 0.6f), new(0.6f, 0.85f), new(0, 0.9f)], 12, 60);
        s.With(Rope).Drum(0, 0.5f, 0, 0.56f, 0.56f, 0.18f, 0.05f, 9);
        s.Fire(0, 0.85f, 0, 0.7f, 1);
    }

    [Thing("missile-javelin")]
    public static void Javelin(Thing t)
    {
        var s = Along(t);
        s.With("#8A5A34").Tube([new(0, 0, 2.2f), new(0, 0, -1.6f)], [0.12f], 6);
        // The head starts at -1.5, just before the shaft ends at -1.6, so they join. It widens to
        // 0.3 and then runs to a point at -2.7.
        s.With(Steel).Tube([new(0, 0, -1.5f), new(0, 0, -1.8f), new(0, 0, -2.7f)], [0.14f, 0.3f, 0.01f], 4, false);
    }

    /// <summary>
    /// Size scales the body but not the lamp, which stays at 18. With size 0.7 the core reaches z
    /// -0.1 - 0.434 = -0.534 and so peeps out of the flame, which starts at -0.42. The tail ends at
    /// 0.7 * 2.2 = 1.54.
    /// </summary>
    static void Burning(Thing t, Ink around, Ink heart, float size, Ink light)
    {
        var s = Along(t);
        s.With(heart).Ball(0, 0, -0.1f, size * 0.62f, 9, 6);
        s.With(around).Tube(
            [new(0, 0, -size * 0.6f), new(0, 0, 0), new(0, 0.1f, size), new(0, 0, size * 2.2f)],
            [size * 0.5f, size, size * 0.6f, 0.02f],
            8, false);
        t.Light(0, 0, 0, light, 18);
    }
}
