using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Engine.Desktop.Drawing;
using Engine.Input;
using Raylib_cs;
using TolmCommon.Core;

namespace Engine.Desktop;

/// <summary>The window: it reads mouse and keyboard and shows the frames.</summary>
public sealed class DesktopWindow : IDisposable
{
    const float LongestFrame = 0.1f;
    const string NoScreen = "Halvane needs a screen to open its window on, and found none.";
    const int FramesPerSecond = 60, FramesInBackground = 30;

    static readonly TimeSpan StepOfAPlayer = TimeSpan.FromSeconds(1 / 30.0);

    readonly List<InputEvent> happened = [];
    readonly List<KeyboardKey> held = [];
    Vector2 mouse = new(-1);
    bool putAside, focused = true;
    volatile bool isAskedToEnd;
    string? picturePath;

    public DesktopWindow(string title, int width, int height)
    {
        if (!ScreenConnection.Open()) throw new InvalidOperationException(NoScreen);
        GraphicsLog.Join();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(width, height, title);
        GpuContext.Renew();
        if (!Raylib.IsWindowReady()) throw new InvalidOperationException(NoScreen);
        Raylib.SetWindowMinSize(960, 720);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetTargetFPS(FramesPerSecond);
        Screen.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    /// <summary>Whether a player function's frames are drawn as for somebody who looks on.</summary>
    public bool DrawsAll { get; set; }

    /// <summary>Runs frames until the program is asked to end, by the player or by the system.</summary>
    public void Run()
    {
        // it takes a moment, and is needed as soon as the world is shown
        Task.Run(() => Noise.Detail.Value);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        while (IsWanted())
        {
            Screen.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
            NoticePause();
            if (putAside)
            {
                Rest();
                continue;
            }
            happened.Clear();
            ReadDevices();
            Show(Math.Min(Raylib.GetFrameTime(), LongestFrame));
        }
    }

    /// <summary>
    /// Runs frames with the input that the player function makes before each of them; mouse and keyboard are ignored. Frames follow each
    /// other as fast as possible, and each moves all clocks by the same step. A frame is drawn only if a picture of it is taken, or all are
    /// wanted. While an answer from outside the program is awaited, time runs no faster than real time.
    /// </summary>
    public void Run(Action<List<InputEvent>> player)
    {
        Raylib.SetTargetFPS(0);
        while (IsWanted())
        {
            Screen.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
            happened.Clear();
            player(happened);
            if (Outside.IsAwaited) Thread.Sleep(StepOfAPlayer);
            Clock.MoveOn(StepOfAPlayer);
            Screen.IsWatched = DrawsAll || picturePath is not null;
            if (Screen.IsWatched) Show((float)StepOfAPlayer.TotalSeconds);
            else
            {
                Host.Frame((float)StepOfAPlayer.TotalSeconds, CollectionsMarshal.AsSpan(happened));
                Raylib.PollInputEvents();
            }
        }
    }

    /// <summary>Returns when the window has its new size, or after ten seconds without success.</summary>
    public void Resize(int width, int height)
    {
        Raylib.SetWindowSize(width, height);
        for (var tries = 0; tries < 1000 && (Raylib.GetRenderWidth(), Raylib.GetRenderHeight()) != (width, height); tries++)
        {
            Thread.Sleep(10);
            Raylib.PollInputEvents();
        }
        // what is drawn takes on the new size when it is shown for the first time
        Raylib.SwapScreenBuffer();
    }

    /// <summary>Saves the next frame as a PNG file.</summary>
    public void TakePicture(string path) => picturePath = path;

    public void Dispose() => Raylib.CloseWindow();

    /// <summary>Lets the game end in the ordinary way. Whoever asks a second time doesn't wait for that.</summary>
    void End(PosixSignalContext signal)
    {
        signal.Cancel = !isAskedToEnd;
        isAskedToEnd = true;
    }

    bool IsWanted()
    {
        if (isAskedToEnd) Host.Quit();
        else if (Raylib.WindowShouldClose()) Host.CloseWindow();
        return !Host.IsQuitting;
    }

    void Show(float seconds)
    {
        Raylib.BeginDrawing();
        Host.Frame(seconds, CollectionsMarshal.AsSpan(happened));
        SavePicture();
        Raylib.EndDrawing();
    }

    /// <summary>Nobody sees the game, so it stands still until the window is opened again.</summary>
    static void Rest()
    {
        Thread.Sleep(100);
        Raylib.PollInputEvents();
    }

    void NoticePause()
    {
        if (focused != Raylib.IsWindowFocused())
        {
            focused = !focused;
            Raylib.SetTargetFPS(focused ? FramesPerSecond : FramesInBackground);
            Host.Focused.Send(focused);
        }
        if (putAside == Raylib.IsWindowMinimized()) return;
        putAside = !putAside;
        Host.Paused.Send(putAside);
    }

    void SavePicture()
    {
        if (picturePath is null) return;
        Rlgl.DrawRenderBatchActive();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(picturePath))!);
        var picture = Raylib.LoadImageFromScreen();
        if (!Raylib.ExportImage(picture, picturePath)) throw new IOException($"{picturePath} can't be written");
        Raylib.UnloadImage(picture);
        picturePath = null;
    }

    void ReadDevices()
    {
        var at = new Vector2(Raylib.GetMouseX(), Raylib.GetScreenHeight() - Raylib.GetMouseY())
            * Screen.Size / new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (at != mouse) happened.Add(InputEvent.Move(mouse = at));
        if (Raylib.IsMouseButtonPressed(MouseButton.Left)) happened.Add(InputEvent.Press(at));
        if (Raylib.IsMouseButtonReleased(MouseButton.Left)) happened.Add(InputEvent.Release(at));
        if (Raylib.GetMouseWheelMove() is not 0 and var notches) happened.Add(InputEvent.Wheel(at, notches));

        for (var i = held.Count - 1; i >= 0; i--)
        {
            if (Raylib.IsKeyDown(held[i])) continue;
            happened.Add(InputEvent.Up((Key)held[i]));
            held.RemoveAt(i);
        }
        while ((KeyboardKey)Raylib.GetKeyPressed() is not KeyboardKey.Null and var key)
        {
            if (key == KeyboardKey.F11) Raylib.ToggleBorderlessWindowed();
            if (key is >= KeyboardKey.One and <= KeyboardKey.Five && Keys.Control && Keys.Shift)
            {
                happened.Add(InputEvent.MultiTap(key - KeyboardKey.Zero));
                continue;
            }
            held.Add(key);
            happened.Add(InputEvent.Down((Key)key));
        }
        while (Raylib.GetCharPressed() is not 0 and var character)
            if (Rune.TryCreate(character, out var typed)) happened.Add(InputEvent.Type(typed));
    }
}
