/*
 * Supplies the clothes and limbs from which human figures are put together. The methods can be
 * combined freely, since each selects its own bone through On and adds shapes to it. Most sizes
 * are fixed numbers fitted to one common body, scaled by factors such as fat, belly or wide. Arm
 * is the exception: it reads the pivots, so those must be in place before it is called.
 */
using System.Numerics;
using Content.World.Shaping;
using Engine.Graphics;
using static Content.World.Shaping.Palette;

namespace Content.World.Figures;

public sealed partial class Figure
{
    /// <summary>
    /// Side 1 is the left leg. fat widens the legs without making them taller or moving them apart,
    /// so stout legs may need a larger spread as well.
    /// </summary>
    public void Legs(Ink trousers, Ink boots, float spread = 0.55f, float fat = 1)
    {
        foreach (var side in (int[])[1, -1])
        {
            var s = On(side > 0 ? Bone.LegL : Bone.LegR);
            s.With(trousers).Drum(side * spread, 0.5f, 0, 0.46f * fat, 0.58f * fat, 1.35f, 0.15f, 10, true);
            s.With(boots).Drum(side * spread, 0.25f, 0.02f, 0.5f * fat, 0.56f * fat, 0.75f, 0.12f, 10, true);
            // Sets the foot slightly outward and forward of the leg. The egg takes the boot ink
            // from above, and the sole a darker one.
            using (s.Move(side * (spread + 0.06f), 0, -0.28f))
            {
                s.Egg(new(0, 0.34f, -0.12f), new(0.58f * fat, 0.42f, 0.86f * fat), 0.25f, 12, 6, 0.75f);
                s.With(boots.Times(0.45f)).Drum(0, 0, -0.12f, 0.56f * fat, 0.6f * fat, 0.2f, 0.05f, 10, true);
            }
        }
    }

    /// <summary>A tunic turned on a lathe: skirt, waist, chest.</summary>
    public void Torso(Ink cloth, float belly = 1, float chest = 1, float skirt = 1.2f, float hem = 1.05f, Ink? belt = null)
    {
        var s = On(Bone.Body);
        // Flattens the body from front to back until the method returns. Belt is called before
        // that, so that the ring follows the oval waist.
        using var _ = s.Stretch(1, 1, 0.86f);
        // The profile runs from the axis out to the hem and up to the neck, so the tunic is closed
        // underneath. Heights must keep rising after the hem, which puts hem + 0.12 below the
        // waist at 2.1.
        s.With(cloth).Lathe(
            [
                new(0, hem + 0.2f), new(skirt * 0.9f, hem + 0.05f), new(skirt, hem), new(skirt * 1.02f, hem + 0.12f),
                new(1.04f * belly, 2.1f), new(1.12f * belly, 2.6f), new(1.1f * chest, 3.2f), new(0.88f * chest, 3.75f), new(0.5f, 4.05f),
                new(0, 4.1f),
            ],
            18, 60);
        Belt(2.14f, 1.08f * belly, belt ?? Leather);
    }

    /// <summary>A robe to the feet.</summary>
    public void Robe(Ink cloth, Ink hem, float wide = 1, float chest = 1)
    {
        var s = On(Bone.Body);
        using var _ = s.Stretch(1, 1, 0.88f);
        s.With(cloth).Lathe(
            [
                new(0, 0.7f), new(1.3f * wide, 0.45f), new(1.45f * wide, 0.42f), new(1.4f * wide, 0.65f), new(1.04f * wide, 2.2f),
                new(chest, 3), new(0.86f * chest, 3.75f), new(0.45f, 4.1f), new(0, 4.15f),
            ],
            18, 60);
        // The border hugs the cloth from outside: at a height of 0.8 the robe is about 1.365 wide
        // and the border starts at 1.37.
        s.With(hem).Lathe([new(1.42f * wide, 0.42f), new(1.5f * wide, 0.42f), new(1.44f * wide, 0.8f), new(1.37f * wide, 0.8f)], 18, 50);
    }

    /// <summary>
    /// radius is that of the cloth beneath. The ring starts 0.04 inside it and comes out 0.07
    /// beyond, so no gap shows, and the buckle sits at the front.
    /// </summary>
    public void Belt(float y, float radius, Ink leather, bool buckle = true)
    {
        var s = On(Bone.Body);
        s.With(leather).Lathe(
            [
                new(radius - 0.04f, y - 0.19f),
                new(radius + 0.06f, y - 0.16f),
                new(radius + 0.07f, y + 0.16f),
                new(radius - 0.02f, y + 0.19f),
            ],
            18, 50);
        if (!buckle) return;
        using (s.Move(0, y, -radius - 0.06f)) s.With(Brass).Box(0, 0, 0, 0.5f, 0.46f, 0.16f, 0.08f, Sides.Back);
    }

    public void Arms(Ink sleeve, Ink hand, float fat = 1, Ink? cuff = null)
    {
        Arm(Bone.ArmL, sleeve, hand, fat, cuff);
        Arm(Bone.ArmR, sleeve, hand, fat, cuff);
    }

    /// <summary>
    /// side must be ArmL or ArmR. The sleeve runs from that bone's pivot to the one two places
    /// later, so Bone must keep each hand two after its arm.
    /// </summary>
    public void Arm(Bone side, Ink sleeve, Ink hand, float fat = 1, Ink? cuff = null)
    {
        var s = On(side);
        Vector3 from = Pivots[(int)side], to = Pivots[(int)side + 2];
        // The first point lies 8% of the arm's length beyond the shoulder, which rounds the end
        // off inside the body.
        s.With(sleeve).Tube(
            [from + (from - to) * 0.08f, from, Vector3.Lerp(from, to, 0.5f), to],
            [0.34f * fat, 0.5f * fat, 0.45f * fat, 0.4f * fat],
            10);
        // Covers 74% to 95% of the arm, and is wider than the sleeve there, 0.47 against about
        // 0.43, so it lies on top.
        s.With(cuff ?? sleeve.Times(0.7f))
            .Tube([Vector3.Lerp(from, to, 0.74f), Vector3.Lerp(from, to, 0.95f)], [0.47f * fat, 0.5f * fat], 10, false);
        s = On(side + 2);
        s.With(hand).Egg(to + new Vector3(0, -0.28f, 0), new(0.46f * fat, 0.5f * fat, 0.5f * fat), 0, 10, 6);
        // The thumb points to the middle of the body and forward, so its side depends on the sign
        // of the hand's x.
        s.Egg(to + new Vector3(to.X > 0 ? -0.25f : 0.25f, -0.1f, -0.34f), new(0.17f * fat, 0.26f * fat, 0.17f * fat), 0, 7, 4);
    }

    public void Cloak(Ink cloth, float length = 3.2f, float width = 1.5f, float flow = 0.5f, float top = 3.95f)
    {
        // u runs across and v down. The middle bulges backwards by 0.45; flow pushes the cloth out
        // with the square of v, by 0.8 at the hem for the default; the ripple also grows from
        // nothing at the top.
        On(Bone.Cape).With(cloth).Sheet(8, 6, (u, v) =>
        {
            var a = (u - 0.5f) * 2;
            return new(
                a * float.Lerp(0.95f, width, v),
                top - v * length,
                0.55f + 0.45f * (1 - a * a) + flow * v * v * 1.6f + 0.16f * v * MathF.Sin(u * 16));
        }, (_, v) => v > 0.9f ? cloth.Colour * 0.62f : cloth.Colour * (1 - 0.25f * v));
    }

    /// <summary>Cloth over the shoulders, such as the hem of a hood, a fur or a scarf.</summary>
    public void Collar(Ink cloth, float radius = 1.2f, float y = 3.75f, float thick = 0.3f)
    {
        // y is the middle and thick the reach up and down, so the defaults span 3.45 to 4.05. The
        // top stays open at half the radius for the neck.
        var s = On(Bone.Body);
        using var _ = s.Stretch(1, 1, 0.92f);
        s.With(cloth).Lathe(
            [
                new(radius * 0.7f, y - thick), new(radius * 1.05f, y - thick * 0.8f), new(radius * 1.08f, y),
                new(radius * 0.8f, y + thick * 0.9f), new(radius * 0.5f, y + thick),
            ],
            16, 80, 0.02f);
    }

    /// <summary>A strip of cloth down the front, or front and back, with a border.</summary>
    public void Tabard(Ink cloth, Ink trim, float wide = 1.25f, float fat = 1, float length = 2.85f, bool back = true)
    {
        var s = On(Bone.Body);
        s.Ink = cloth;
        foreach (var side in back ? (int[])[-1, 1] : [-1])
            s.Sheet(5, 6, (u, v) =>
            {
                // wide is an angle in radians, not a length: 1.25 wraps about 72 degrees of the
                // body.
                var a = (u - 0.5f) * wide;
                // Follows the belly: the radius grows from 1.02 to 1.3 at about 70% of the way
                // down, then draws in slightly.
                var r = float.Lerp(1.02f, 1.3f, MathF.Sin(v * 2.2f)) * fat;
                return new(r * MathF.Sin(a), 3.82f - v * length, side * r * MathF.Cos(a) * 0.93f);
            }, (u, v) => u is < 0.15f or > 0.85f || v > 0.9f ? trim.Colour : cloth.Colour, new(0, 0, side));
    }

    /// <summary>
    /// Goes 55% of the way to red, so that the cheeks still depend on the skin.
    /// </summary>
    static Vector3 Blushing(Ink skin) => Vector3.Lerp(skin.Colour, Light.Of("#D2563C"), 0.55f);
}
