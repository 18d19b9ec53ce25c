using Engine.Input;
using Engine.Interface;
using Engine.Sound;

namespace Engine;

/// <summary>Draws what the frame has come to; a program without a window has none.</summary>
public interface IRenderer
{
    void Draw();
}

/// <summary>Runs the scene, one frame a call. Whoever owns the window, the pilot or the test calls it.</summary>
public static class Host
{
    public static IRenderer? Renderer { get; set; }

    /// <summary>Whether the program has been asked to end.</summary>
    public static bool IsQuitting { get; private set; }

    public static Signal Quitting { get; } = new();

    /// <summary>The program was put aside (true) or taken up again.</summary>
    public static Signal<bool> Paused { get; } = new();

    /// <summary>The player turned to another program (false) or came back.</summary>
    public static Signal<bool> Focused { get; } = new();

    public static void Quit()
    {
        if (IsQuitting) return;
        IsQuitting = true;
        Quitting.Send();
    }

    /// <summary>
    /// One frame: input, first and ordinary updates, tasks that are due, animators, late updates, what was destroyed goes, layout, drawing,
    /// and the tasks that wait for the end of the frame.
    /// </summary>
    public static void Frame(float seconds, params ReadOnlySpan<InputEvent> input)
    {
        GameTime.Advance(seconds);
        Keys.BeginFrame();
        foreach (ref readonly var happened in input)
        {
            if (happened.Kind is not (InputKind.KeyDown or InputKind.KeyUp or InputKind.Type))
            {
                Pointers.Take(happened);
                Fingers.Take(happened);
            }
            else if (InputField.Focused is { } field)
            {
                Keys.Take(happened, written: true);
                field.Take(happened);
            }
            else Keys.Take(happened);
        }
        Fingers.Tell();
        Scene.Update();
        FrameTasks.Step(frameEnd: false);
        Scene.Animate();
        Scene.LateUpdate();
        Scene.Bury();
        Sounds.Update();
        Layout.Update();
        Pointers.EndFrame();
        Renderer?.Draw();
        FrameTasks.Step(frameEnd: true);
        Scene.Bury();
        Fingers.EndFrame();
    }

    /// <summary>Clears the scene and all that hangs on it, so that the program or the next test can start anew.</summary>
    public static void Reset()
    {
        Alerts.Reset();
        Scene.Clear();
        FrameTasks.Clear();
        Pointers.Reset();
        Fingers.Reset();
        Keys.ReleaseAll();
        GameTime.Scale = 1;
        IsQuitting = false;
    }
}
