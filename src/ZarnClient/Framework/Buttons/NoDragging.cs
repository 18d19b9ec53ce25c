using Engine;
using Engine.Input;

namespace TolmCommon.Client;

/// <summary>Beside a button as large as the screen: whoever drags something across it doesn't press it.</summary>
public sealed class NoDragging : Component, IBeginDrag
{
    public void OnBeginDrag(PointerEvent pointer) { }
}
