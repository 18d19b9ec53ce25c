using System.Numerics;
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;

namespace ZarnClient.UI;

/// <summary>
/// The button that skips a tutorial. It stays where it is until something appears there, and then moves to where it covers nothing. While
/// something else can be skipped, it is away.
/// </summary>
public sealed class TutorialSkipWidget : FluidLayout
{
    const float SecondsBetweenLooks = 0.2f;

    /// <summary>In the units of the interface.</summary>
    const float Margin = 12, Step = 24;

    /// <summary>As shares of the screen. Panels are covered only if there is no other place; what is larger lies behind all.</summary>
    const float LargestThing = 0.06f, LargestPanel = 0.5f;

    const int ShyOfTheMiddle = 4;

    public required FluidButton skipButton;
    public required FluidText text;

    List<FluidLayout> placedFor = [];
    float untilNextLook, avoided;

    /// <summary>Whether it ends several tutorials at once.</summary>
    public bool SkipsSeveral { set => text.Text = value ? "$BTN_SKIP_LESSONS" : "$BTN_SKIP_LESSON"; }

    public bool IsOverSkipButton(Vector2 screenPoint) =>
        skipButton.SceneObject.ActiveInHierarchy && skipButton.RectTransform.ScreenRect.Contains(screenPoint);

    protected override void InitViews()
    {
        skipButton.OverrideIgnoreClicks = true;
        skipButton.Clicked.Add(FTUETutorialSkipActive.SendMessage);
    }

    protected override void OnShowBegin()
    {
        LookAnew();
        Screen.Resized.Add(this, LookAnew);
        base.OnShowBegin();
    }

    void LookAnew() => (untilNextLook, placedFor) = (0, []);

    protected override void OnLateUpdate()
    {
        if ((untilNextLook -= GameTime.RealDelta) > 0) return;
        untilNextLook = SecondsBetweenLooks;
        var layouts = GameMenu.Instance!.LoadedLayouts
            .Where(layout => layout.depth < depth && layout.SceneObject.ActiveInHierarchy).ToList();
        var seen = layouts.SelectMany(FTUEElements.Below).ToList();
        skipButton.SceneObject.SetActive(
            !seen.Exists(other => other.Name == skipButton.SceneObject.Name && other.Get<FluidButton>() is not null));
        var button = skipButton.RectTransform;
        button.SetSize(0, Layout.GetPreferred((RectTransform)text.Transform.Parent!, 0));
        if (placedFor.SequenceEqual(layouts) && !IsCovered(PlacesOf(seen, avoided), button.ScreenRect)) return;
        placedFor = layouts;
        foreach (var largest in (ReadOnlySpan<float>)[LargestPanel, LargestThing, 0])
        {
            if (FreePlace(PlacesOf(seen, largest), button.Size) is not { } place) continue;
            (button.AnchoredPosition, avoided) = (place, largest);
            return;
        }
    }

    /// <summary>Of all that can be seen and isn't larger than that share of the screen.</summary>
    static List<Rect> PlacesOf(List<SceneObject> seen, float largest) =>
    [
        .. from element in seen
           where element.Get<Graphic>() is { Enabled: true, Color.A: > 0 } and not FluidText { InputText: "" }
           let place = element.RectTransform.ScreenRect
           where place.Width * place.Height < largest * Screen.Width * Screen.Height
           select place,
    ];

    static bool IsCovered(List<Rect> things, Rect place) =>
        things.Exists(thing => thing.Shared(place) is { Width: > 0, Height: > 0 });

    /// <summary>It lies as near to an edge as possible, and then to the upper right corner.</summary>
    Vector2? FreePlace(List<Rect> things, Vector2 size)
    {
        var (margin, whole) = (new Vector2(Margin), RectTransform.ScreenRect);
        var scale = whole.Width / RectTransform.Size.X;
        var room = RectTransform.Size - size - 2 * margin;
        var (columns, rows) = ((int)(room.X / Step), (int)(room.Y / Step));
        var places =
            from column in Enumerable.Range(0, columns)
            from row in Enumerable.Range(0, rows)
            let inwards = Math.Min(Math.Min(column, columns - column), Math.Min(row, rows - row))
            orderby inwards * ShyOfTheMiddle + column + row
            select (Vector2?)(margin + room - Step * new Vector2(column, row));
        return places.FirstOrDefault(place =>
            !IsCovered(things, new(whole.Min + scale * (place!.Value - margin), scale * (size + 2 * margin))));
    }
}
