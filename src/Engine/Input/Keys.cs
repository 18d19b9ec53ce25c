namespace Engine.Input;

/// <summary>The state of the keyboard in this frame.</summary>
public static class Keys
{
    static readonly HashSet<Key> Held = [], Pressed = [];

    public static bool IsDown(Key key) => Held.Contains(key);

    /// <summary>True only in the frame in which the key was pressed.</summary>
    public static bool WentDown(Key key) => Pressed.Contains(key);

    public static bool Control => IsDown(Key.LeftControl) || IsDown(Key.RightControl) || IsDown(Key.LeftSuper) || IsDown(Key.RightSuper);
    public static bool Shift => IsDown(Key.LeftShift) || IsDown(Key.RightShift);

    internal static void BeginFrame() => Pressed.Clear();

    /// <param name="written">Whether the key was typed into a text. Then it counts as held, but shortcuts ignore it.</param>
    internal static void Take(in InputEvent input, bool written = false)
    {
        if (input.Kind == InputKind.KeyUp) Held.Remove(input.Key);
        else if (input.Kind == InputKind.KeyDown && Held.Add(input.Key) && !written) Pressed.Add(input.Key);
    }

    /// <summary>Releases all keys, for example when the window loses the keyboard.</summary>
    public static void ReleaseAll() => Held.Clear();
}
