/*
 * Turns a sprite or a texture into triangles for the interface. Property setters call Redraw, and
 * the next Build clears the mesh and runs Populate, which picks one way to draw: a plain quad
 * without a sprite, nine parts for a sprite with cuts, a fan for a partial clock, or one cropped
 * quad. Positions grow upwards while texture coordinates grow downwards, so each way flips the
 * vertical direction.
 */
using System.Numerics;
using Engine.Graphics;

namespace Engine.Interface;

/// <summary>How an image shows its fill amount.</summary>
public enum Filling
{
    /// <summary>Gets shorter and keeps its rounded ends.</summary>
    Stretch,
    FromLeft,
    FromBottom,

    /// <summary>Clockwise from the top.</summary>
    Clock,
}

/// <summary>Shows a sprite. If it has cuts, its borders keep their size and only the middle is stretched.</summary>
public class Image : Graphic
{
    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Redraw();
        }
    }

    /// <summary>The visible part, from 0 to 1.</summary>
    public float FillAmount
    {
        get;
        set
        {
            // Clamped before the comparison, so that setting 1.5 on a full image rebuilds nothing.
            value = Math.Clamp(value, 0, 1);
            if (field == value) return;
            field = value;
            Redraw();
        }
    } = 1;

    public Filling Filling { get; set; }

    /// <summary>Keeps the sprite's proportions instead of stretching it over the rectangle.</summary>
    public bool KeepsShape { get; set; }

    public void SetNativeSize()
    {
        if (Sprite is not null) RectTransform.SizeDelta = Sprite.Size;
    }

    protected override void Populate(InterfaceMesh mesh)
    {
        var area = RectTransform.Rect;
        var color = Color.Premultiplied;
        if (FillAmount <= 0 || area.Width <= 0 || area.Height <= 0) return;
        if (Sprite is null)
        {
            // The mesh was just cleared and has no texture, so this quad is plain colour.
            mesh.Quad(Filled(area), default, color);
            return;
        }
        mesh.Use(Sprite.Texture);
        // Cuts take precedence: such a sprite ignores KeepsShape, and any filling shortens its
        // width.
        if (Sprite.Cuts != default) NineParts(mesh, area, color);
        else if (Filling == Filling.Clock && FillAmount < 1) Clock(mesh, Fit(area), color);
        else
        {
            area = Fit(area);
            var (shown, uv) = (Filled(area), Sprite.Uv);
            var share = shown.Size / Vector2.Max(area.Size, new(1e-6f));
            // Crops instead of squeezing. At 0.25 from the bottom, share.Y is 0.25 and the part
            // starts at 0.75 of the sprite's height, its lowest quarter.
            mesh.Quad(shown, new(uv.X, uv.Y + uv.Height * (1 - share.Y), uv.Width * share.X, uv.Height * share.Y), color);
        }
    }

    Rect Filled(Rect area) => Filling == Filling.FromBottom
        ? area with { Height = area.Height * FillAmount }
        : area with { Width = area.Width * FillAmount };

    Rect Fit(Rect area)
    {
        if (!KeepsShape || Sprite is not { Size: { X: > 0, Y: > 0 } size }) return area;
        // The tighter direction decides: a 200 x 100 sprite in a 100 x 100 area is halved to 100 x
        // 50 and centred.
        var scaled = size * Math.Min(area.Width / size.X, area.Height / size.Y);
        return new(area.Center - scaled / 2, scaled);
    }

    void NineParts(InterfaceMesh mesh, Rect area, uint color)
    {
        var (cuts, uv, size) = (Sprite!.Cuts, Sprite.Uv, Sprite.Size);
        // Never narrower than both side borders, if the area has room for them: with cuts of 10
        // and 10 in a width of 100, an amount of 0.05 gives 20, not 5.
        if (FillAmount < 1) area = area with { Width = Math.Max(area.Width * FillAmount, Math.Min(cuts.Left + cuts.Right, area.Width)) };
        var (across, down) = (Math.Max(1, cuts.Left + cuts.Right), Math.Max(1, cuts.Top + cuts.Bottom));
        // Borders too large for the area shrink together: 20 and 20 in a width of 30 give 0.75, so
        // both become 15 and the middle vanishes.
        var shrink = Math.Min(1, Math.Min(area.Width / across, area.Height / down));
        Span<float> x = [area.X, area.X + cuts.Left * shrink, area.Max.X - cuts.Right * shrink, area.Max.X];
        Span<float> y = [area.Max.Y, area.Max.Y - cuts.Top * shrink, area.Y + cuts.Bottom * shrink, area.Y];
        Span<float> u = [uv.X, uv.X + uv.Width * cuts.Left / size.X, uv.Max.X - uv.Width * cuts.Right / size.X, uv.Max.X];
        Span<float> v = [uv.Y, uv.Y + uv.Height * cuts.Top / size.Y, uv.Max.Y - uv.Height * cuts.Bottom / size.Y, uv.Max.Y];
        for (var row = 0; row < 4; row++)
            for (var column = 0; column < 4; column++)
                mesh.Add(new(x[column], y[row]), new(u[column], v[row]), color);
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                // Vertices lie in rows of four, so at + 4 is the one below and at + 5 the one
                // diagonally opposite.
                var at = row * 4 + column;
                mesh.Triangle(at, at + 1, at + 5);
                mesh.Triangle(at, at + 5, at + 4);
            }
    }

    void Clock(InterfaceMesh mesh, Rect area, uint color)
    {
        var uv = Sprite!.Uv;
        var center = Point(Vector2.Zero);
        var last = Point(new(0, 1));
        for (var corner = 0; corner < 5; corner++)
        {
            // from the top over the four corners and back to the top
            var end = Math.Min(FillAmount, corner == 4 ? 1 : (corner * 2 + 1) / 8f);
            var (sin, cos) = MathF.SinCos(end * MathF.Tau);
            // Dividing by the larger part moves the point from the circle to the edge of the
            // square: an eighth of a turn gives (1, 1), the upper right corner.
            var next = Point(new Vector2(sin, cos) / Math.Max(MathF.Abs(sin), MathF.Abs(cos)));
            mesh.Triangle(center, last, next);
            last = next;
            // Exact, because Math.Min returned FillAmount itself. An amount of 0.5 ends after
            // three triangles, at 1/8, 3/8 and 1/2.
            if (end == FillAmount) return;
        }

        int Point(Vector2 at) => mesh.Add(area.Center + at * area.Size / 2, uv.Center + new Vector2(at.X, -at.Y) * uv.Size / 2, color);
    }
}

/// <summary>Shows any texture, also one that is drawn into while the game runs.</summary>
public class RawImage : Graphic
{
    public Texture? Texture { get; set { field = value; Redraw(); } }
    public Rect Uv { get; set { field = value; Redraw(); } } = new(0, 0, 1, 1);

    protected override void Populate(InterfaceMesh mesh)
    {
        mesh.Use(Texture);
        mesh.Quad(RectTransform.Rect, Uv, Color);
    }
}
