/*
 * Gives widget tests a canvas in a window of 1920 x 1080, English texts, and helpers to place
 * pieces, pass time and click. Start sets up the shared engine state and End resets it, so tests
 * do not affect each other through it.
 */
using Engine;
using Engine.Input;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.UI;

namespace Client.Tests.Widgets;

/// <summary>A canvas with English texts, without a menu or a game.</summary>
public abstract class WidgetTest : CoreTest
{
    /// <summary>
    /// Made by an initialiser, so it exists before a base constructor can call Start.
    /// </summary>
    readonly StringTableComponent texts = new();

    protected static Ui Ui { get; } = new();
    protected List<string> Heard { get; } = [];
    protected SceneObject Canvas { get; private set; } = null!;

    protected override void Start()
    {
        base.Start();
        Host.Reset();
        Screen.Resize(1920, 1080);
        texts.Create();
        texts.Populate("en-us");
        Canvas = new SceneObject("canvas", new RectTransform()).With(new Canvas());
    }

    protected override void End()
    {
        Host.Reset();
        // Clickability outlives a test, so it is switched on again for the next.
        Utility.MakeButtonsAndTogglesClickable(true);
        texts.Destroy();
        base.End();
    }

    protected SceneObject Add(SceneObject piece, float x = 0, float y = 0)
    {
        Canvas.Add(piece.At(x, y));
        return piece;
    }

    /// <summary>
    /// Runs whole frames of 0.02 s and hands over the input in the first. Stopping half a frame
    /// early keeps rounding errors from adding one: 0.04 gives two frames.
    /// </summary>
    protected static void Pass(float seconds, params InputEvent[] input)
    {
        const float frame = 0.02f;
        for (var passed = 0f; passed < seconds - frame / 2; passed += frame)
        {
            Host.Frame(frame, passed == 0 ? input : []);
            Frames(1, frame);
        }
    }

    /// <summary>Presses and releases each piece within one frame.</summary>
    protected static void Click(params SceneObject[] pieces) => Pass(
        0.02f,
        [
            .. pieces.Select(piece => piece.RectTransform.ScreenRect.Center)
                .SelectMany(at => (InputEvent[])[InputEvent.Move(at), InputEvent.Press(at), InputEvent.Release(at)]),
        ]);
}
