using Engine;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>
/// A sign that hangs over a thing in the world. It fades while a part of its words is outside the picture or covered by a piece of the
/// screen, so that nobody reads half a name.
/// </summary>
public sealed class Yielding : Component
{
    const float FadeSeconds = 0.15f;

    static readonly List<Label> Words = [];

    bool isNew;

    /// <summary>The height of the strips along the upper and lower edge that belong to the screen's own signs.</summary>
    public float Above { get; init; }

    public float Below { get; init; }

    protected override void OnEnable() => isNew = true;

    protected override void OnLateUpdate()
    {
        Words.Clear();
        SceneObject.GetAllBelow(Words);
        var wanted = 1;
        foreach (var word in Words)
            if (!CanBeRead(word)) wanted = 0;
        var (group, step) = (SceneObject.Get<CanvasGroup>()!, isNew ? 1 : GameTime.RealDelta / FadeSeconds);
        group.Alpha = Math.Clamp(wanted, group.Alpha - step, group.Alpha + step);
        isNew = false;
    }

    bool CanBeRead(Label word)
    {
        var (line, unit) = (word.RectTransform.ScreenRect, SceneObject.GetAbove<Canvas>()!.ScaleFactor);
        // the letters take the middle half of their line
        var letters = line with { Y = line.Y + line.Height / 4, Height = line.Height / 2 };
        return letters.X >= 0 && letters.Max.X <= Screen.Width
            && letters.Y >= Below * unit && letters.Max.Y <= Screen.Height - Above * unit
            && !Canvas.IsCovered(RectTransform, letters);
    }
}
