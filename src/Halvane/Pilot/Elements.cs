using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;

namespace Halvane.Pilot;

/// <summary>
/// Finds what a pilot names: interface elements and things in the world by their object's name or the text they show, and positions in
/// pixels from the upper left corner of the picture.
/// </summary>
static class Elements
{
    const string CopyMark = "(Clone)";

    public static SceneObject? Find(string name) => Shown().FirstOrDefault(thing => IsCalled(thing, name));

    public static SceneObject? FindScreen(string name) =>
        Shown().FirstOrDefault(thing => thing.Name.Replace(CopyMark, "").Equals(name, StringComparison.OrdinalIgnoreCase));

    public static bool Says(string text) => Shown().Any(thing => thing.Get<Label>()?.ShownText.Contains(text) == true);

    public static Vector2? PlaceOf(string name)
    {
        if (name.Split(' ') is [var x, var y] && float.TryParse(x, CultureInfo.InvariantCulture, out var left)
            && float.TryParse(y, CultureInfo.InvariantCulture, out var top))
            return new Vector2(left, Screen.Height - top);
        return Find(name) switch
        {
            null => null,
            { Transform: RectTransform } element => Middle(element),
            // of several things in the world, a player takes the one before his eyes
            _ => Shown().Where(thing => IsCalled(thing, name)).Select(Middle).MinBy(place => Vector2.Distance(place, Screen.Size / 2)),
        };
    }

    /// <summary>Returns null if the element can be pressed, else the reason why not.</summary>
    public static string? Reach(string name, out Vector2 at)
    {
        at = PlaceOf(name) ?? new(-1);
        if (!IsInView(at)) return $"{name} isn't on screen";
        var wanted = Find(name);
        // a thing in the world, and not just a place
        if (wanted is { Transform: not RectTransform }) return Canvas.HidesWorldAt(at) ? $"something lies over {name}" : null;
        if (wanted is null || Canvas.TopmostAt(at) is not { } top) return null;
        if (wanted.GetAbove<FluidLayout>() is Dialog { IsInShowingTransition: true }) return $"{name} is still appearing";
        return Touches(wanted) == Touches(top) || top.Transform.IsWithin(wanted.Transform) ? null : $"{top} lies over {name}";
    }

    public static bool IsInView(Vector2 at) => at.X >= 0 && at.Y >= 0 && at.X <= Screen.Width && at.Y <= Screen.Height;

    /// <summary>The middles of all controls that can be pressed now, with their names.</summary>
    public static List<(string Name, Vector2 At)> Pressable() =>
    [
        .. from thing in Shown()
           where thing.Get<Selectable>() is { Interactable: true } && thing.Transform is RectTransform
           let at = Middle(thing)
           where IsInView(at)
           where Canvas.TopmostAt(at) is { } top && Touches(top) == thing
           select (thing.GetBelow<Label>()?.ShownText is { Length: > 0 } text ? $"{thing.Name} ({text})" : thing.Name, at),
    ];

    public static string Describe() =>
        string.Join(", ", Shown().Where(thing => thing.Get<Graphic>() is not null || thing.Get<Selectable>() is not null)
            .Select(thing => thing.Get<Label>() is { ShownText.Length: > 0 } label ? $"\"{label.ShownText}\"" : thing.Name)
            .Where(name => name.Length > 0).Distinct().Take(120));

    /// <summary>All that is in the scene now, each thing before its parts. Pilots that wait look through it in every frame.</summary>
    static List<SceneObject> Shown()
    {
        var shown = new List<SceneObject>();
        foreach (var root in Scene.Roots) Add(root, isInCanvas: false);
        return shown;

        void Add(SceneObject thing, bool isInCanvas)
        {
            if (!thing.ActiveInHierarchy) return;
            isInCanvas = isInCanvas || thing.Get<Canvas>() is not null;
            if (isInCanvas || thing.Transform is not RectTransform) shown.Add(thing);
            foreach (var child in thing.Transform.Children) Add(child.SceneObject, isInCanvas);
        }
    }

    static bool IsCalled(SceneObject thing, string name) =>
        thing.Name.Replace(CopyMark, "").Equals(name, StringComparison.OrdinalIgnoreCase) || thing.Get<Label>()?.ShownText == name;

    /// <summary>The control that receives a press there; for a button's text it is the button.</summary>
    static SceneObject Touches(SceneObject thing) => thing.GetAbove<Selectable>()?.SceneObject ?? thing;

    static Vector2 Middle(SceneObject thing)
    {
        if (thing.Transform is RectTransform rect) return rect.ScreenRect.Center;
        if (World.Camera is not { } camera) return new(-1);
        var onPicture = camera.ToPicture(thing.Transform.Position);
        return new Vector2(onPicture.X, onPicture.Y) * Screen.Size;
    }
}
