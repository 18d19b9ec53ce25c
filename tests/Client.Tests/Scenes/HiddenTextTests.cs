/*
 * Builds a small canvas for each case and asks HiddenTexts whether it reports the text in it. A
 * text counts as half hidden when something drawn after it covers part of its letters; faint,
 * complete or merely adjacent covers do not count.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace Client.Tests.Scenes;

public class HiddenTextTests : SceneFixture
{
    /// <summary>
    /// The text tested spans 100 to 300 across and 80 to 120 up, so End covers its last 60 units
    /// and Whole covers it entirely.
    /// </summary>
    static readonly Rect Whole = new(0, 0, 400, 200), End = new(240, 60, 100, 80);

    [Fact]
    public void ATextIsHalfHiddenByWhatCoversSomeOfItsLetters()
    {
        Screen.Resize(400, 200);
        (string Over, bool IsHidden, SceneObject[] Pieces)[] cases =
        [
            ("nothing", false, []),
            ("a button over its end", true, [Box(End)]),
            ("a glow over its end", false, [Box(End, 0.3f)]),
            ("a window over all of it", false, [Box(Whole)]),
            ("a veil, and a window over its end", false, [Box(Whole, 0.3f), Box(End)]),
            ("another text across it", true, [Text(new(110, 84, 200, 40))]),
            ("another text below it", false, [Text(new(100, 40, 200, 40))]),
            ("a night that falls from above", false, [Place(Whole, new RoundedBox { Color = Color.Black, LowerColor = Color.Clear })]),
        ];
        foreach (var (over, isHidden, pieces) in cases)
        {
            var text = Text(new(100, 80, 200, 40));
            // Children are drawn in order: the box before the text lies below it and must not
            // count, while the pieces after it lie above. Their order in a case matters too.
            var canvas = new SceneObject("canvas", new RectTransform()).With(new Canvas()).Add([Box(End), text, .. pieces]);
            Assert.True(isHidden == HiddenTexts.Find().Any(found => found.Text.SceneObject == text), over);
            // Removed at once, so that the next search does not find this case's texts.
            Scene.DestroyNow(canvas);
        }
    }

    static SceneObject Box(Rect at, float opacity = 1) => Place(at, new Image { Color = new(0, 0, 0, opacity) });
    static SceneObject Text(Rect at) => Place(at, new Label { Text = "Lampwright", FontSize = 30 });

    static SceneObject Place(Rect at, Graphic graphic)
    {
        var placed = new SceneObject("placed", new RectTransform()).With(graphic);
        var rect = placed.RectTransform;
        // With anchors and pivot at the lower left corner, the rectangle's Min and Size can be
        // used directly as position and size.
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = Vector2.Zero;
        (rect.AnchoredPosition, rect.SizeDelta) = (at.Min, at.Size);
        return placed;
    }
}
