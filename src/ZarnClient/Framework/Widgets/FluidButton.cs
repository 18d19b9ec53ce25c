/*
 * Sets a caption through the FluidText below the button, even an inactive one.
 */
using Engine.Interface;

namespace TolmCommon.Client;

public class FluidButton : Button
{
    public void SetText(string text)
    {
        if (SceneObject.GetBelow<FluidText>(inactiveToo: true) is { } caption) caption.Text = text;
    }
}
