/*
 * Gives tests a GameMenu of their own, made after the base has started and destroyed before it
 * ends, and lets them run time and input through Pass.
 */
using Engine;
using Engine.Input;
using TolmCommon.Core;
using ZarnClient.UI;

namespace Client.Tests.Shell;

/// <summary>The interface without a game behind it.</summary>
public abstract class ShellTest : CoreTest
{
    protected GameMenu Shell { get; private set; } = null!;

    protected override void Start()
    {
        base.Start();
        Shell = GameComponentFactory.Instance.CreateComponent<GameMenu>();
    }

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<GameMenu>();
        Host.Reset();
        base.End();
    }

    protected static void Pass(float seconds, params InputEvent[] input)
    {
        const float Frame = 1 / 30f;
        for (var passed = 0f; passed < seconds; passed += Frame)
        {
            // Input goes into the first frame alone, or a press would repeat in the later ones.
            // Zero seconds run no frame and lose the input.
            Host.Frame(Frame, passed == 0 ? input : []);
            Frames(1, Frame);
        }
    }

    protected static void PressEscape() => Pass(0.5f, InputEvent.Down(Key.Escape), InputEvent.Up(Key.Escape));
}
