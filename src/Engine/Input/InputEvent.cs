using System.Numerics;
using System.Text;

namespace Engine.Input;

public enum InputKind { Move, Press, Release, Wheel, KeyDown, KeyUp, Type, MultiTap }

/// <summary>
/// One input since the last frame, made by the window from mouse and keyboard, or by a pilot or test. Positions are pixels from the lower
/// left corner; pointer 0 is the mouse or the first finger.
/// </summary>
public readonly record struct InputEvent(
    InputKind Kind, Vector2 Position = default, int Pointer = 0, Key Key = default, float Amount = 0, Rune Character = default)
{
    public static InputEvent Move(Vector2 to, int pointer = 0) => new(InputKind.Move, to, pointer);
    public static InputEvent Press(Vector2 at, int pointer = 0) => new(InputKind.Press, at, pointer);
    public static InputEvent Release(Vector2 at, int pointer = 0) => new(InputKind.Release, at, pointer);

    /// <summary>The notches of the wheel, positive when it is turned away from the hand.</summary>
    public static InputEvent Wheel(Vector2 at, float notches) => new(InputKind.Wheel, at, Amount: notches);

    /// <summary>A short touch with several fingers at once, anywhere on the screen. Nothing there is pressed by it.</summary>
    public static InputEvent MultiTap(int fingers) => new(InputKind.MultiTap, Amount: fingers);

    public static InputEvent Down(Key key) => new(InputKind.KeyDown, Key: key);
    public static InputEvent Up(Key key) => new(InputKind.KeyUp, Key: key);
    public static InputEvent Type(Rune character) => new(InputKind.Type, Character: character);
}

/// <summary>The keys by their place on an American keyboard. Letters and digits have the number of their character.</summary>
public enum Key
{
    None = 0, Space = 32,
    D0 = 48, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    A = 65, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Escape = 256, Enter, Tab, Backspace, Insert, Delete, Right, Left, Down, Up, PageUp, PageDown, Home, End,
    F1 = 290, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    KeypadEnter = 335, LeftShift = 340, LeftControl, LeftAlt, LeftSuper, RightShift, RightControl, RightAlt, RightSuper,
}
