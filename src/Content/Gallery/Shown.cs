using Engine;
using TolmCommon.Client;

namespace Content.Gallery;

/// <summary>Brings a layout to the screen without a menu, in one of its states.</summary>
sealed class Shown<T>(Action<T> state) : Component where T : FluidLayout
{
    protected override void OnWake()
    {
        var layout = SceneObject.Get<T>()!;
        layout.Init();
        layout.ShowLayout();
        state(layout);
    }
}
