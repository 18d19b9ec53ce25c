using Engine;
using Engine.Desktop.Drawing;
using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.GameModes;

namespace Workbench;

/// <summary>The real game with a hidden window and a new player, which runs as fast as it can and draws only when it is asked to.</summary>
sealed class GameRun : IDisposable
{
    public const float FrameSeconds = 1 / 30f;
    const int Patience = 30;

    readonly HiddenWindow window = new();
    readonly FrameRenderer renderer;
    readonly NewGame game;

    /// <param name="hold">The name of the player's first fortress.</param>
    /// <param name="through">May answer requests in place of the game service.</param>
    public GameRun(DrawingClass drawing, int width, int height, string? hold = null, Func<IGameService, IGameService>? through = null)
    {
        renderer = new(drawing, intoPicture: true);
        Screen.Resize(width, height);
        game = new(hold, through);
        Pass(IsIn<GameModeYourFortressState>);
    }

    public static bool IsIn<TMode>() where TMode : GameModeBaseState =>
        GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(TMode)) == true;

    public static void Pass(Func<bool> until)
    {
        for (var time = 0f; !until(); time += FrameSeconds)
        {
            if (time > Patience) throw new TimeoutException("The game doesn't get there");
            Host.Frame(FrameSeconds);
        }
    }

    /// <summary>Runs one frame and draws it.</summary>
    public void Draw(float seconds = FrameSeconds)
    {
        Host.Renderer = renderer;
        Host.Frame(seconds);
        Host.Renderer = null;
        renderer.Wait();
    }

    public Picture Read() => renderer.Read();

    public void Dispose()
    {
        game.Dispose();
        renderer.Dispose();
        window.Dispose();
    }
}
