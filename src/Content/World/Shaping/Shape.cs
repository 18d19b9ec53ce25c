using System.Numerics;
using Engine.Graphics;

namespace Content.World.Shaping;

/// <summary>A vertex of a shape that is being built.</summary>
public struct Corner
{
    public Vector3 Position, Normal, Colour, Light;
    public float Gloss, Glow, Key;
    public int Joint;

    /// <summary>Seen only through narrow gaps: it is never removed and gets no fine light.</summary>
    public bool Backdrop;

    /// <summary>Static shapes have no joints, so the field for the joint stores how much of the key light arrives.</summary>
    public readonly Vertex Pack() => new(Position, Normal, Colour, Light, Gloss, Glow, Joint + Key);
}

/// <summary>
/// Builds bevelled, rounded shapes like toys: x right, y up, z into the picture, so faces towards the player have normals to -z. Triangles
/// are wound by the normals of their corners, so the order of corners doesn't matter.
/// </summary>
public sealed partial class Shape(int seed = 1)
{
    float shade = 1;

    public List<Corner> Corners { get; } = [];
    public List<int> Indices { get; } = [];
    public Random Random { get; } = new(seed);
    public Matrix4x4 Local { get; set; } = Matrix4x4.Identity;
    public Ink Ink { get; set; } = "#FFFFFF";
    public int Joint { get; set; }
    public bool Backdrop { get; set; }

    /// <summary>How much the colour varies from one primitive to the next.</summary>
    public float Vary { get; set; } = 0.06f;

    /// <summary>Below 1, round things get fewer segments, so that the same figure serves as a portrait and in a crowd.</summary>
    public float Detail { get; set; } = 1;

    /// <summary>Changes the colour of everything drawn, by position, normal and colour.</summary>
    public Func<Vector3, Vector3, Vector3, Vector3>? Wash { get; set; }

    public Shape With(Ink ink)
    {
        Ink = ink;
        return this;
    }

    public float Roll(float from, float to) => from + (to - from) * Random.NextSingle();

    public readonly struct Scope(Shape shape, Matrix4x4 before) : IDisposable
    {
        public void Dispose() => shape.Local = before;
    }

    /// <summary>Until the returned scope is disposed, everything is transformed by the matrix.</summary>
    public Scope Place(Matrix4x4 matrix)
    {
        var scope = new Scope(this, Local);
        Local = matrix * Local;
        return scope;
    }

    public Scope Move(float x, float y, float z = 0) => Place(Matrix4x4.CreateTranslation(x, y, z));
    public Scope Turn(float x, float y, float z) => Place(Rotation(x, y, z));
    public Scope Stretch(float x, float y, float z) => Place(Matrix4x4.CreateScale(x, y, z));

    public Scope Stand(float x, float y, float z, float turn = 0, float scale = 1) =>
        Place(Matrix4x4.CreateScale(scale) * Rotation(0, turn, 0) * Matrix4x4.CreateTranslation(x, y, z));

    /// <summary>Angles in degrees, applied about z, then x, then y.</summary>
    public static Matrix4x4 Rotation(float x, float y, float z)
    {
        const float degree = MathF.PI / 180;
        return Matrix4x4.CreateRotationZ(z * degree) * Matrix4x4.CreateRotationX(x * degree) * Matrix4x4.CreateRotationY(y * degree);
    }

    public Mesh ToMesh()
    {
        var places = new Dictionary<Vertex, int>();
        List<Vertex> vertices = [];
        var indices = new int[Indices.Count];
        for (var i = 0; i < indices.Length; i++)
        {
            var vertex = Corners[Indices[i]].Pack();
            if (!places.TryGetValue(vertex, out indices[i]))
            {
                places[vertex] = indices[i] = vertices.Count;
                vertices.Add(vertex);
            }
        }
        return new([.. vertices], indices);
    }

    /// <summary>The triangles of one joint, as a shape without joints.</summary>
    public Shape PartOn(int joint)
    {
        var part = new Shape { Detail = Detail };
        foreach (var index in Indices.Where((_, i) => Corners[Indices[i / 3 * 3]].Joint == joint))
        {
            part.Indices.Add(part.Corners.Count);
            part.Corners.Add(Corners[index] with { Joint = 0 });
        }
        part.Weld();
        return part;
    }

    void NewShade() => shade = 1 + Vary * (Random.NextSingle() * 2 - 1);

    int Add(Vector3 position, Vector3 normal, Vector3? colour = null)
    {
        var placed = Vector3.Transform(position, Local);
        var turned = Vector3.Normalize(TurnNormal(normal));
        var paint = (colour ?? Ink.Colour) * shade;
        if (Wash is not null) paint = Wash(placed, turned, paint);
        if (!float.IsFinite(placed.X + placed.Y + placed.Z + turned.X + paint.X))
            throw new ArithmeticException($"A corner at {position} is nowhere");
        Corners.Add(new()
        {
            Position = placed,
            Normal = turned,
            Colour = paint,
            Gloss = Ink.Gloss,
            Glow = Ink.Glow,
            Joint = Joint,
            Backdrop = Backdrop,
        });
        return Corners.Count - 1;
    }

    /// <summary>
    /// Multiplies by the rows of the matrix, divided by their squared length. That is right for rotation and uneven scaling together.
    /// </summary>
    Vector3 TurnNormal(Vector3 normal)
    {
        var x = new Vector3(Local.M11, Local.M12, Local.M13);
        var y = new Vector3(Local.M21, Local.M22, Local.M23);
        var z = new Vector3(Local.M31, Local.M32, Local.M33);
        return x * (normal.X / x.LengthSquared()) + y * (normal.Y / y.LengthSquared()) + z * (normal.Z / z.LengthSquared());
    }

    void Face(int a, int b, int c)
    {
        var (first, second, third) = (Corners[a], Corners[b], Corners[c]);
        var facing = Vector3.Cross(third.Position - first.Position, second.Position - first.Position);
        if (facing.LengthSquared() < 1e-12f) return;
        if (Vector3.Dot(facing, first.Normal + second.Normal + third.Normal) < 0) (b, c) = (c, b);
        Indices.AddRange([a, b, c]);
    }

    void Face(int a, int b, int c, int d)
    {
        Face(a, b, c);
        Face(a, c, d);
    }
}
