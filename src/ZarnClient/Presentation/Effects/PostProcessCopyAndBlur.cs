/*
 * Orders a still through Still.Ordered and tells those waiting when it is done. Capture enables
 * the component, and OnUpdate disables it from the next frame on and hands out the texture, so
 * Enabled also serves as the sign of a running capture.
 */
using Engine;
using Engine.Graphics;

namespace ZarnClient;

/// <summary>Makes the blurred picture of the screen that is shown behind windows.</summary>
public sealed class PostProcessCopyAndBlur : Component
{
    public enum Target { World, WorldAndUI }

    readonly List<Action<Texture>> onCaptureComplete = [];
    int deactivationFrame;

    /// <summary>Weak machines have it too: a still is drawn only once, and much smaller.</summary>
    public static PostProcessCopyAndBlur? Instance { get; private set; }

    public int scaleReductionFactor = 4;
    public int blurPasses = 3;

    public Texture Texture { get; } = new("still", 1, 1);
    public bool IsCapturing => Enabled;

    /// <param name="clear">Gets the picture without blur.</param>
    public void Capture(Target target, float saturation = 1, float brightness = 1, Texture? clear = null)
    {
        // A second call before completion replaces the order and postpones the end. Waiting
        // actions still run only once.
        deactivationFrame = GameTime.Frame + 1;
        Still.Ordered = new(Texture)
        {
            WithInterface = target == Target.WorldAndUI, Reduction = scaleReductionFactor, BlurPasses = blurPasses,
            Saturation = Math.Clamp(saturation, 0, 1), Brightness = Math.Clamp(brightness, 0, 1), Clear = clear,
        };
        Enabled = true;
    }

    public void DoOnNextCaptureComplete(Action<Texture> action) => onCaptureComplete.Add(action);

    protected override void OnWake()
    {
        Enabled = false;
        Instance = this;
    }

    protected override void OnUpdate()
    {
        if (GameTime.Frame < deactivationFrame) return;
        Enabled = false;
        var waiting = onCaptureComplete.ToArray();
        // Cleared before the calls, so that an action which registers again waits for the next
        // capture.
        onCaptureComplete.Clear();
        foreach (var action in waiting) action(Texture);
    }

    protected override void OnDestroy()
    {
        // An instance that woke later may have taken over and must stay registered.
        if (Instance == this) Instance = null;
    }
}
