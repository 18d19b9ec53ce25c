using Engine.Graphics;

namespace Engine.Interface;

/// <summary>Sets the opacity of everything below it, and can disable it.</summary>
public class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>When false, all controls below look and behave as if they were disabled.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>When false, touches go through to what is behind.</summary>
    public bool CatchesTouches { get; set; } = true;

    internal override void Joined() => RectTransform.Group = this;
    internal override void Left() => RectTransform.Group = null;
}

/// <summary>Shows its children only inside its rectangle, or inside the shape of a picture that is stretched over it.</summary>
public class Mask : Component
{
    public Sprite? Shape { get; set; }

    internal override void Joined() => RectTransform.Mask = this;
    internal override void Left() => RectTransform.Mask = null;
}
