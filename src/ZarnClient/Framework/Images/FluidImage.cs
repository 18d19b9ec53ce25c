using Engine;
using Engine.Animation;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>An image that can be filled over time.</summary>
public class FluidImage : Image
{
    /// <summary>Changes the fill amount over some game time. Only the last caller is told about the end.</summary>
    public void SetFillAmountTimed(float value, float duration, Easing? easing = null, Action? onComplete = null) =>
        SceneObject.GetOrAdd<FillMotion>().Start(this, Math.Clamp(value, 0, 1), duration, easing, onComplete);
}

/// <summary>Animates the fill amount of the image on the same object.</summary>
sealed class FillMotion : Component
{
    readonly FloatTween tweener = new();
    FluidImage? image;
    Action? onCompleteFill;

    public void Start(FluidImage filled, float value, float duration, Easing? easing, Action? onComplete)
    {
        (image, onCompleteFill) = (filled, onComplete);
        tweener.Start(filled.FillAmount, value, duration, easing);
        filled.FillAmount = tweener.Value;
        Enabled = true;
    }

    protected override void OnUpdate()
    {
        tweener.Advance(GameTime.Delta);
        image!.FillAmount = tweener.Value;
        if (tweener.IsRunning) return;
        Enabled = false;
        onCompleteFill?.Invoke();
    }
}
