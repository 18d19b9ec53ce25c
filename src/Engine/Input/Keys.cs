namespace Engine.Input;

/// <summary>The keyboard in this frame.</summary>
public static class Keys
{
    static readonly HashSet<Key> Held = [], Pressed = [];

    public static bool IsDown(Key key) => Held.Contains(key);

    /// <summary>True in the one frame in which the key was pressed.</summary>
    public static bool WentDown(Key key) => Pressed.Contains(key);

    public static bool Control => IsDown(Key.LeftControl) || IsDown(Key.RightControl) || IsDown(Key.LeftSuper) || IsDown(Key.RightSuper);
    public static bool Shift => IsDown(Key.LeftShift) || IsDown(Key.RightShift);

    internal static void BeginFrame() => Pressed.Clear();

    /// <param name="written">The key goes into a text: it is held, but nobody else is to act on it.</param>
    internal static void Take(in InputEvent input, bool written = false)
    {
        if (input.Kind == InputKind.KeyUp) Held.Remove(input.Key);
        else if (input.Kind == InputKind.KeyDown && Held.Add(input.Key) && !written) Pressed.Add(input.Key);
    }

    /// <summary>Lets go of every key, as when the window loses the keyboard.</summary>
    public static void ReleaseAll() => Held.Clear();
}
