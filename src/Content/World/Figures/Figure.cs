using System.Numerics;
using Content.World.Shaping;

namespace Content.World.Figures;

/// <summary>L is the side of +x: the left hand of a figure that looks at the player.</summary>
public enum Bone { Root, Body, Head, ArmL, ArmR, HandL, HandR, LegL, LegR, Cape, Swing, Chest, Muzzle }

/// <summary>
/// A wooden toy of rigid parts on joints, 6 to 8 units tall; the head is a third of that. It is built in its rest pose and faces the
/// player.
/// </summary>
public sealed partial class Figure
{
    static readonly Vector3[] Usual =
    [
        default, new(0, 1.5f, 0), new(0, 4, 0), new(1.15f, 3.6f, 0), new(-1.15f, 3.6f, 0), new(1.6f, 2, -0.1f), new(-1.6f, 2, -0.1f),
        new(0.55f, 1.5f, 0), new(-0.55f, 1.5f, 0), new(0, 3.9f, 0.7f), default, new(0, 3, -1), default,
    ];

    public Figure(int seed, float detail) => Shape = new(seed) { Vary = 0.02f, Detail = detail };

    public Shape Shape { get; }

    /// <summary>The position of each joint.</summary>
    public Vector3[] Pivots { get; } = [.. Usual];

    /// <summary>The joint that hanging things, such as a lantern, hang from.</summary>
    public Bone SwingsOn { get; set; } = Bone.HandR;

    /// <summary>The joint that projectiles leave from.</summary>
    public Bone MuzzleOn { get; set; } = Bone.HandR;

    public float Height { get; set; } = 1.15f;

    public Shape On(Bone bone)
    {
        Shape.Joint = (int)bone;
        return Shape;
    }

    public Vector3 Grip(Bone hand) => Pivots[(int)hand] + new Vector3(0, -0.3f, -0.1f);

    public Bone? ParentOf(Bone bone) => bone switch
    {
        Bone.Root => null,
        Bone.Body or Bone.LegL or Bone.LegR => Bone.Root,
        Bone.HandL => Bone.ArmL,
        Bone.HandR => Bone.ArmR,
        Bone.Swing => SwingsOn,
        Bone.Muzzle => MuzzleOn,
        _ => Bone.Body,
    };

    /// <summary>Moves shoulders and hands out from the middle, for figures that are broader or smaller than usual.</summary>
    public void Shoulders(float x, float y, float handX, float handY, float handZ = -0.1f)
    {
        foreach (var side in (int[])[1, -1])
        {
            Pivots[(int)(side > 0 ? Bone.ArmL : Bone.ArmR)] = new(side * x, y, 0);
            Pivots[(int)(side > 0 ? Bone.HandL : Bone.HandR)] = new(side * handX, handY, handZ);
        }
    }
}
