using Engine.Input;
using Engine.Interface;
using Engine.Sound;

namespace Engine;

/// <summary>Draws the frame. Programs without a window have none.</summary>
public interface IRenderer
{
    void Draw();
}

/// <summary>The player closes the window. A listener who has to ask him something first puts that off.</summary>
public sealed class WindowClosing
{
    public bool IsPutOff { get; set; }
}

/// <summary>Runs the scene. The window, the pilot or the test calls it once for each frame.</summary>
public static class Host
{
    public static IRenderer? Renderer { get; set; }

    /// <summary>Whether the program has been asked to end.</summary>
    public static bool IsQuitting { get; private set; }

    public static Signal Quitting { get; } = new();
    public static Signal<WindowClosing> WindowClosing { get; } = new();

    /// <summary>Sends true when the program is paused by the system, false when it goes on.</summary>
    public static Signal<bool> Paused { get; } = new();

    /// <summary>Sends false when the player switches to another program, true when he comes back.</summary>
    public static Signal<bool> Focused { get; } = new();

    public static void Quit()
    {
        if (IsQuitting) return;
        IsQuitting = true;
        Quitting.Send();
    }

    /// <summary>Quits, unless a listener wants to ask the player something first.</summary>
    public static void CloseWindow()
    {
        var closing = new WindowClosing();
        WindowClosing.Send(closing);
        if (!closing.IsPutOff) Quit();
    }

    /// <summary>
    /// Runs one frame: input, first and ordinary updates, due tasks, animators, late updates, removal of destroyed objects, layout,
    /// drawing, and the tasks that wait for the end of the frame.
    /// </summary>
    public static void Frame(float seconds, params ReadOnlySpan<InputEvent> input)
    {
        GameTime.Advance(seconds);
        Alerts.ShowNext();
        Keys.BeginFrame();
        foreach (ref readonly var happened in input)
        {
            if (happened.Kind == InputKind.MultiTap) Fingers.MultiTap.Send((int)happened.Amount);
            else if (happened.Kind is not (InputKind.KeyDown or InputKind.KeyUp or InputKind.Type))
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

    /// <summary>Removes everything, so that the program or the next test can start again.</summary>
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
