using Engine;
using TolmCommon.Client;

namespace Content.Gallery;

/// <summary>Shows a layout without a menu and then calls the action, to bring it into the state that is to be seen.</summary>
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
