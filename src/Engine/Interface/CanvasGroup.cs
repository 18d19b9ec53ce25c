using Engine.Graphics;

namespace Engine.Interface;

/// <summary>Fades everything below it, and can take it out of play.</summary>
public class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Off: controls below look and act as if they were switched off.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Off: pointers go through to what lies behind.</summary>
    public bool CatchesTouches { get; set; } = true;

    internal override void Joined() => RectTransform.Group = this;
    internal override void Left() => RectTransform.Group = null;
}

/// <summary>Shows what lies below it in the tree only inside its rectangle, or inside a picture's shape stretched over that.</summary>
public class Mask : Component
{
    public Sprite? Shape { get; set; }

    internal override void Joined() => RectTransform.Mask = this;
    internal override void Left() => RectTransform.Mask = null;
}
