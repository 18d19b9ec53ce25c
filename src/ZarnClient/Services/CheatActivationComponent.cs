/*
 * Listens for taps with several fingers and passes their count to the tap register component, with
 * Confirm as the callback that shows a label for two seconds. Create makes that component before
 * it subscribes, and Destroy removes it.
 */
using Engine;
using Engine.Input;
using Engine.Interface;
using Engine.Text;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Tells taps with several fingers to the debug actions, and confirms on the screen that one has run.</summary>
public sealed class CheatActivationComponent : IGameComponent
{
    const float SecondsShown = 2;

    public void Create()
    {
        GameComponentFactory.Instance.CreateComponent<CheatActivationTapRegisterComponent>();
        Fingers.MultiTap.Add(this, OnMultiTap);
    }

    public void Destroy() => GameComponentFactory.Instance.DestroyComponent<CheatActivationTapRegisterComponent>();

    /// <summary>
    /// Without a register component the tap is ignored.
    /// </summary>
    static void OnMultiTap(int fingerCount) => CheatActivationTapRegisterComponent.Instance?.OnMultiTap(fingerCount, Confirm);

    static void Confirm()
    {
        var label = new Label
        {
            Text = "CHEAT ENABLED", Font = Font.Black, FontSize = 68, Color = "#00FFFF", ReadsMarkup = false, CatchesTouches = false,
        };
        var words = new SceneObject("words", new RectTransform()).With(label);
        var place = words.RectTransform;
        place.AnchorMin = place.AnchorMax = place.Pivot = new(0.5f, 1);
        (place.SizeDelta, place.AnchoredPosition) = (new(1152, 90), new(0, -108));

        // Has a canvas of its own with the highest possible order, so the words aren't hidden
        // behind canvases of lower order.
        var shown = new SceneObject("Cheat Enabled", new RectTransform()).With(new Canvas { Order = int.MaxValue }, new CanvasScaler());
        shown.Add(words);
        // Destroys the root, which takes the canvas and the words with it.
        FrameTasks.After(label, Wait.Seconds(SecondsShown), () => Scene.Destroy(shown));
    }
}
