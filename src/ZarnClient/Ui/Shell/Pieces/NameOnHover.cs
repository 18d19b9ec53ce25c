using Engine;
using Engine.Input;

namespace ZarnClient.UI;

/// <summary>Shows for some seconds what a button without words does, when the pointer comes to rest on it.</summary>
public sealed class NameOnHover : Component, IPointerEnter, IPointerExit
{
    const float Seconds = 3;

    float left;

    public required SceneObject name;

    protected override void OnDisable() => name.SetActive(false);

    protected override void OnUpdate()
    {
        left -= GameTime.RealDelta;
        if (left <= 0) name.SetActive(false);
    }

    public void OnPointerEnter(PointerEvent pointer)
    {
        left = Seconds;
        name.SetActive(true);
    }

    public void OnPointerExit(PointerEvent pointer) => name.SetActive(false);
}
