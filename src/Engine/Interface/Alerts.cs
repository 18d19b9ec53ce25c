/*
 * Keeps messages in a queue and builds a panel with text and buttons for the foremost one. Show
 * only adds to the queue; ShowNext takes one out when none is on the screen, and Choose closes it
 * and goes on to the next. New, Words and Hang make and place the pieces.
 */
using Engine.Text;
using TolmCommon.Core;

namespace Engine.Interface;

/// <summary>
/// Messages that can be shown at any time, even before the game has loaded anything. They are drawn from plain shapes and text, over
/// everything else, one at a time. They can be asked for on any thread.
/// </summary>
public static class Alerts
{
    const float Width = 760, Room = Width - 80, ButtonHeight = 84, Gap = 40;

    static readonly ConcurrentQueue<(string Title, string Message, AlertButton[] Buttons)> Waiting = new();
    static SceneObject? shown;

    /// <summary>
    /// A message destroyed by something else also counts as closed, so it doesn't hold up the
    /// queue.
    /// </summary>
    public static bool IsShown => shown.IsAlive();

    /// <summary>Shows a message in the next frame, or when those before it are closed.</summary>
    public static void Show(string title, string message, params AlertButton[] buttons) =>
        Waiting.Enqueue((title, message, buttons.Length > 0 ? buttons : [new("OK")]));

    internal static void Reset() => Waiting.Clear();

    internal static void ShowNext()
    {
        if (IsShown || Waiting.Count == 0) return;
        var (title, message, buttons) = Waiting.Dequeue();
        shown = New("Alert", 0, 0, new Image { Color = "#0E1530BD" }).With(new Canvas { Order = int.MaxValue }, new CanvasScaler());

        var words = new Label { Text = message, FontSize = 28, Color = "#FFF6E5", Wraps = true, ReadsMarkup = false };
        var text = New("message", Room, 0, words);
        // The height of the wrapped text must be known before the panel is made: with a title and
        // a text 70 high, the buttons begin at 110 + 70 + 40 = 220 and the panel is 344 high.
        text.RectTransform.SizeDelta = new(Room, words.HeightFor(Room));
        var top = title.Length > 0 ? 110 : Gap;
        var bottom = top + text.RectTransform.SizeDelta.Y + Gap;
        var panel = New("panel", Width, bottom + ButtonHeight + Gap, new RoundedBox { Color = "#2B3A66", LowerColor = "#9A9EAB" });
        shown.Add(panel);
        Hang(text, panel, 0, top);
        if (title.Length > 0) Hang(New("title", Room, 60, Words(title, 40)), panel, 0, 30);

        // Buttons with 20 between them fit into Room: three get 700 / 3 - 20 = 213 each, while one
        // or two stop at 320. Two of 320 then stand at -170 and 170 from the middle.
        var width = Math.Min(320, (Room + 20) / buttons.Length - 20);
        for (var i = 0; i < buttons.Length; i++)
        {
            var chosen = buttons[i];
            var button = New("button", width, ButtonHeight, new RoundedBox { Color = "#6FA8EE", LowerColor = "#91B5DB" });
            button.Add(New("label", width - 24, ButtonHeight, Words(chosen.Label, 32)));
            button.Add(new Button()).Clicked.Add(() => Choose(chosen));
            Hang(button, panel, (i - (buttons.Length - 1) / 2f) * (width + 20), bottom);
        }
    }

    static void Choose(AlertButton chosen)
    {
        // Destroyed first, so that IsShown is false when ShowNext runs and a message asked for by
        // the action can follow at once.
        Scene.DestroyNow(shown);
        chosen.Action?.Invoke();
        ShowNext();
    }

    static Label Words(string text, float size) =>
        new() { Text = text, Font = Font.Black, FontSize = size, Color = "#FFF6E5", ReadsMarkup = false };

    static SceneObject New(string name, float width, float height, Component look)
    {
        var piece = new SceneObject(name, new RectTransform()).With(look);
        piece.RectTransform.SizeDelta = new(width, height);
        return piece;
    }

    /// <summary>
    /// Places a piece by the middle of its upper edge, measured from that of its parent. Down is
    /// positive here but negative in AnchoredPosition.
    /// </summary>
    static void Hang(SceneObject piece, SceneObject from, float right, float down)
    {
        from.Add(piece);
        var rect = piece.RectTransform;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new(0.5f, 1);
        rect.AnchoredPosition = new(right, -down);
    }
}
