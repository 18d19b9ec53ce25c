using System.Numerics;

namespace Engine.Interface;

/// <summary>
/// Finds texts that can be read only in part, because something is drawn over some of their letters. What lies behind a veil or a window as
/// a whole is no such text, and neither is one on which darkness falls gradually, or which can be scrolled out from behind.
/// </summary>
public static class HiddenTexts
{
    /// <summary>From that opacity on a letter can't be read behind something, and a text as a whole steps back.</summary>
    const float Hiding = 0.6f, Dimming = 0.2f;

    /// <summary>Each letter is looked at in its lower and in its upper half.</summary>
    static readonly float[] Heights = [0.3f, 0.7f];

    public static IEnumerable<(Label Text, Graphic Cover)> Find()
    {
        var painted = new List<Painted>();
        Canvas.Paint(painted.Add);
        for (var i = 0; i < painted.Count; i++)
        {
            if (painted[i] is { Graphic: Label text, Alpha: > Hiding } && FindCover(painted[i], painted.Skip(i + 1)) is { } cover)
                yield return (text, cover);
        }
    }

    static Graphic? FindCover(Painted text, IEnumerable<Painted> later)
    {
        Graphic? cover = null;
        var area = text.Graphic.RectTransform.ScreenRect;
        var letters = PlacesOf(text).ToList();
        if (letters.Count == 0) return null;
        foreach (var over in later)
        {
            // particles are gone in a moment
            if (over.Graphic is ParticleImage || !over.Graphic.RectTransform.ScreenRect.Touches(area)) continue;
            var (least, most) = (1f, 0f);
            foreach (var letter in letters)
            {
                var opacity = OpacityOf(over, letter);
                (least, most) = (Math.Min(least, opacity), Math.Max(most, opacity));
            }
            if (least > Dimming && over.Graphic is not Label) return null;
            if (most > Hiding && (text.Clip is null || text.Clip == over.Clip)) cover ??= over.Graphic;
        }
        return cover;
    }

    /// <summary>Places on the letters that are on the screen, in pixels.</summary>
    static IEnumerable<Vector2> PlacesOf(Painted text)
    {
        var seen = new Rect(Vector2.Zero, Screen.Size).Shared(text.Clip ?? new(Vector2.Zero, Screen.Size));
        return from box in BoxesOf(text)
               from height in Heights
               let place = Vector2.Transform(box.Min + box.Size * new Vector2(0.5f, height), text.Graphic.RectTransform.ToWorld)
               where seen.Contains(place)
               select place;
    }

    static IEnumerable<Rect> BoxesOf(Painted text)
    {
        for (var i = 0; i < text.Mesh.VertexCount; i += 4)
            yield return Rect.Between(text.Mesh.Vertices[i].Position, text.Mesh.Vertices[i + 2].Position);
    }

    static float OpacityOf(Painted over, Vector2 place)
    {
        if (over.Clip?.Contains(place) == false) return 0;
        var at = over.Graphic.RectTransform.ScreenToLocal(place);
        // letters can't be read behind others, even where these have gaps
        return over.Alpha * (over.Graphic is Label ? BoxesOf(over).Any(box => box.Contains(at)) ? 1 : 0 : over.Mesh.OpacityAt(at));
    }
}
