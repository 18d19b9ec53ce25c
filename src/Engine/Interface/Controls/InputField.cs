/*
 * Edits one string at a caret and keeps a label, a placeholder and a caret bar in step with it.
 * Take passes typed characters to Insert and key presses to Edit; these move the caret where
 * needed and then assign Text, whose setter filters, stores, redraws through Show and raises
 * Changed. OnUpdate blinks the caret and repeats held keys through the same Edit. The static
 * Focused holds one field at most, so Focus releases the previous one before it takes over.
 */
using System.Numerics;
using System.Text;
using Engine.Input;

namespace Engine.Interface;

/// <summary>
/// A text field, with several lines if its text wraps. It has the keyboard from the moment it is pressed until something else is, or Enter
/// or Escape.
/// </summary>
public class InputField : Selectable
{
    const float BlinkSeconds = 0.53f, RepeatAfter = 0.45f, RepeatEvery = 0.035f;

    string text = "";
    int caret;
    /// <summary>
    /// The only selection there is: the whole text or nothing.
    /// </summary>
    bool allChosen;
    float blink, held;

    /// <summary>The field that receives what is typed.</summary>
    public static InputField? Focused { get; private set; }

    /// <summary>Returns the text on the clipboard. The host sets this function.</summary>
    public static Func<string> ReadClipboard { get; set; } = () => "";

    public static Action<string> WriteClipboard { get; set; } = _ => { };

    public Signal<string> Changed { get; } = new();

    /// <summary>Enter was pressed.</summary>
    public Signal<string> Submitted { get; } = new();

    public Label? TextComponent { get; set; }
    public Graphic? Placeholder { get; set; }

    /// <summary>A thin vertical bar inside the text's rectangle.</summary>
    public RectTransform? Caret { get; set; }

    /// <summary>
    /// Zero or less means no limit. Insert alone applies it, so text assigned by code can be
    /// longer.
    /// </summary>
    public int CharacterLimit { get; set; }

    /// <summary>Whether only digits can be typed.</summary>
    public bool NumbersOnly { get; set; }

    /// <summary>Setting the current text again sends no event.</summary>
    public string Text
    {
        get => text;
        set
        {
            // Counts what follows the caret before Accept shortens the text, so that the caret
            // keeps its distance from the end. With the caret at 3 in "abXcd", 2 characters
            // follow; if Accept drops the X, the caret lands at 4 - 2 = 2. Whoever moves the caret
            // must therefore do so before assigning Text.
            var behindCaret = value.Length - caret;
            value = Accept(value);
            caret = Math.Clamp(value.Length - behindCaret, 0, value.Length);
            if (text == value) return;
            text = value;
            Show();
            OnTextChanged();
            Changed.Send(text);
        }
    }

    public bool IsFocused => Focused == this;

    public void Focus()
    {
        if (!IsInteractable || IsFocused) return;
        Focused?.LoseFocus();
        Focused = this;
        Pointers.Selected = SceneObject;
        (caret, blink, allChosen) = (text.Length, 0, false);
        Show();
    }

    public void LoseFocus()
    {
        if (!IsFocused) return;
        Focused = null;
        Show();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Focus();
        if (TextComponent is null || !IsFocused) return;
        caret = TextComponent.CharacterAt(TextComponent.RectTransform.ScreenToLocal(pointer.Position));
        (blink, allChosen) = (0, false);
        Show();
    }

    public override void OnDeselect(PointerEvent pointer) => LoseFocus();

    /// <summary>Removes characters that the field doesn't allow.</summary>
    protected virtual string Accept(string written) => written;

    protected virtual void OnTextChanged() { }

    protected override void OnEnable() => Show();

    protected override void OnUpdate()
    {
        if (!IsFocused) return;
        blink += GameTime.RealDelta;
        if (Caret is not null) Caret.SceneObject.SetActive(blink % (2 * BlinkSeconds) < BlinkSeconds);
        foreach (var key in (ReadOnlySpan<Key>)[Key.Backspace, Key.Delete, Key.Left, Key.Right])
        {
            if (!Keys.IsDown(key)) continue;
            // Once the key was held for 0.45 s it acts, and taking off 0.035 s makes it act again
            // after that time, at most once per frame.
            held += GameTime.RealDelta;
            if (held > RepeatAfter)
            {
                held -= RepeatEvery;
                Edit(key);
            }
            // The first key of the list that is down wins; returning here also skips the reset of
            // the held time.
            return;
        }
        held = 0;
    }

    internal override void Left()
    {
        base.Left();
        // Otherwise the static Focused would go on holding a field that is gone.
        LoseFocus();
    }

    internal void Take(in InputEvent input)
    {
        if (input.Kind == InputKind.Type) Insert(input.Character.ToString());
        else if (input.Kind == InputKind.KeyDown) Edit(input.Key);
    }

    void Edit(Key key)
    {
        blink = 0;
        switch (key)
        {
            case Key.Enter or Key.KeypadEnter:
                // The focus is given up before the event is sent, so a handler can focus this
                // field again.
                LoseFocus();
                Submitted.Send(text);
                return;
            case Key.Escape:
                LoseFocus();
                return;
            case Key.A when Keys.Control:
                allChosen = text.Length > 0;
                break;
            case Key.C when Keys.Control:
                WriteClipboard(text);
                break;
            case Key.V when Keys.Control:
                Insert(ReadClipboard());
                break;
            case Key.Backspace or Key.Delete when allChosen:
                Insert("");
                break;
            case Key.Backspace when caret > 0:
                // The shorter text is computed with the old caret, then the caret moves, then Text
                // is set: "abcd" at 3 becomes "abd" at 2.
                var before = StepBack(caret);
                (caret, var shorter) = (before, text.Remove(before, caret - before));
                Text = shorter;
                break;
            case Key.Delete when caret < text.Length:
                Text = text.Remove(caret, StepForward(caret) - caret);
                break;
            case Key.Left:
                caret = StepBack(caret);
                break;
            case Key.Right:
                caret = StepForward(caret);
                break;
            case Key.Up:
                MoveByLine(1);
                break;
            case Key.Down:
                MoveByLine(-1);
                break;
            case Key.Home:
                caret = 0;
                break;
            case Key.End:
                caret = text.Length;
                break;
        }
        // Control arrives as a key press of its own, so it must not undo the choice before the C
        // that follows.
        if (key is not (Key.A or Key.C or Key.LeftControl or Key.RightControl)) allChosen = false;
        Show();
    }

    void Insert(string typed)
    {
        var accepted = new StringBuilder();
        foreach (var character in typed)
            if (!char.IsControl(character) && (!NumbersOnly || char.IsAsciiDigit(character))) accepted.Append(character);
        // With everything chosen, even an empty insertion goes on, because Edit deletes the whole
        // text that way.
        if (accepted.Length == 0 && !allChosen) return;
        var (kept, at) = allChosen ? ("", 0) : (text, caret);
        allChosen = false;
        // Cuts the new characters, not the kept ones: with a limit of 5 and 4 kept, a paste of 3
        // adds 1.
        if (CharacterLimit > 0) accepted.Length = Math.Min(accepted.Length, Math.Max(0, CharacterLimit - kept.Length));
        caret = at + accepted.Length;
        Text = kept.Insert(at, accepted.ToString());
        // The setter doesn't redraw when the text stays the same, though the caret may have moved.
        Show();
    }

    void MoveByLine(int up)
    {
        if (TextComponent is not { Wraps: true } label) return;
        // Finds the character one line higher or lower by position, not by counting characters.
        caret = label.CharacterAt(label.PositionOf(caret) + new Vector2(0, up * label.FontSize * label.LineSpacing));
    }

    /// <summary>
    /// A surrogate pair fills two places in the string, so a step passes over both halves at once.
    /// </summary>
    int StepBack(int at) => at > 1 && char.IsLowSurrogate(text[at - 1]) ? at - 2 : Math.Max(0, at - 1);
    int StepForward(int at) => at + 1 < text.Length && char.IsHighSurrogate(text[at]) ? at + 2 : Math.Min(text.Length, at + 1);

    void Show()
    {
        TextComponent?.Text = text;
        Placeholder?.SceneObject.SetActive(text.Length == 0);
        if (Caret is null) return;
        Caret.SceneObject.SetActive(IsFocused);
        if (!IsFocused || TextComponent is null) return;

        // moves the text so that the caret stays visible
        var (line, room) = (TextComponent.RectTransform, (TextComponent.Transform.Parent as RectTransform)?.Rect ?? default);
        var at = TextComponent.PositionOf(caret) - new Vector2(line.Rect.X, line.Rect.Center.Y);
        // A single line moves left just enough to leave 4 units behind the caret: with a room of
        // 200 and the caret at 230, the shift is -34 and the bar stands at 196.
        var shift = TextComponent.Wraps ? 0 : Math.Min(0, room.Width - at.X - 4);
        line.AnchoredPosition = line.AnchoredPosition with { X = shift };
        Caret.AnchoredPosition = at with { X = at.X + shift };
    }
}
