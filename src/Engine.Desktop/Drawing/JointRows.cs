using System.Numerics;

namespace Engine.Desktop.Drawing;

/// <summary>Sends the joints of a figure to a shader: three rows of a matrix each, all in one call.</summary>
static class JointRows
{
    public const int Most = 24;

    static readonly Vector4[] Rows = new Vector4[Most * 3];

    public static ReadOnlySpan<Vector4> Of(ReadOnlySpan<Matrix4x4> joints)
    {
        for (var i = 0; i < joints.Length; i++)
        {
            ref readonly var m = ref joints[i];
            Rows[i * 3] = new(m.M11, m.M21, m.M31, m.M41);
            Rows[i * 3 + 1] = new(m.M12, m.M22, m.M32, m.M42);
            Rows[i * 3 + 2] = new(m.M13, m.M23, m.M33, m.M43);
        }
        return Rows.AsSpan(0, joints.Length * 3);
    }
}
