using Engine;
using Engine.Input;

namespace ZarnClient.UI;

/// <summary>Shows what a button without words does, while the pointer rests on it.</summary>
public sealed class NameOnHover : Component, IPointerEnter, IPointerExit
{
    public required SceneObject name;

    protected override void OnDisable() => name.SetActive(false);

    public void OnPointerEnter(PointerEvent pointer) => name.SetActive(true);
    public void OnPointerExit(PointerEvent pointer) => name.SetActive(false);
}
