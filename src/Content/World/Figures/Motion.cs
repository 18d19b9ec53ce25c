using System.Numerics;
using Engine.Animation;

namespace Content.World.Figures;

/// <summary>
/// A movement relative to the rest pose, in degrees and units. Positive x lifts an arm or leg forward and leans a body back; positive y
/// turns a walking figure towards the player.
/// </summary>
sealed class Motion(float seconds, bool loops = false)
{
    static readonly Bone[] Posed =
        [Bone.Root, Bone.Body, Bone.Head, Bone.ArmL, Bone.ArmR, Bone.HandL, Bone.HandR, Bone.LegL, Bone.LegR, Bone.Cape, Bone.Swing];

    readonly Dictionary<Bone, (float At, Vector3 Angles)[]> turns = [];
    readonly Dictionary<Bone, (float At, Vector3 Offset)[]> shifts = [];

    /// <summary>Angles at shares of the movement's time, added to the rest pose.</summary>
    public Motion Turn(Bone bone, params (float At, float X, float Y, float Z)[] keys)
    {
        turns[bone] = [.. keys.Select(key => (key.At * seconds, new Vector3(key.X, key.Y, key.Z)))];
        return this;
    }

    public Motion Both(Bone left, Bone right, params (float At, float X, float Y, float Z)[] keys) =>
        Turn(left, keys).Turn(right, [.. keys.Select(key => (key.At, key.X, -key.Y, -key.Z))]);

    public Motion Shift(Bone bone, params (float At, float X, float Y, float Z)[] keys)
    {
        shifts[bone] = [.. keys.Select(key => (key.At * seconds, new Vector3(key.X, key.Y, key.Z)))];
        return this;
    }

    public Clip ToClip(IReadOnlyDictionary<Bone, Vector3> rest)
    {
        var clip = new Clip(seconds) { Loops = loops };
        foreach (var bone in Posed)
        {
            var still = rest.GetValueOrDefault(bone);
            var keys = turns.GetValueOrDefault(bone) ?? [(0, Vector3.Zero)];
            clip.Turn(bone.ToString(), Through(keys, 0, still), Through(keys, 1, still), Through(keys, 2, still));
            if (bone is Bone.Root or Bone.Body && (shifts.GetValueOrDefault(bone) ?? [(0, Vector3.Zero)]) is var moved)
                clip.Move(bone.ToString(), Through(moved, 0, default), Through(moved, 1, default), Through(moved, 2, default));
        }
        return clip;
    }

    /// <summary>A smooth curve through the keys that is flat where it changes direction.</summary>
    static Curve Through((float At, Vector3 Value)[] keys, int axis, Vector3 still)
    {
        return new([.. keys.Select((key, i) => new CurveKey(key.At, key.Value[axis] + still[axis], Slope(i), Slope(i)))]);

        float Slope(int i)
        {
            if (i == 0 || i == keys.Length - 1) return 0;
            var (before, after) = (keys[i].Value[axis] - keys[i - 1].Value[axis], keys[i + 1].Value[axis] - keys[i].Value[axis]);
            return before * after <= 0 ? 0 : (before + after) / (keys[i + 1].At - keys[i - 1].At);
        }
    }
}
