/*
 * Moves one list element to an edge of the viewport and back again. Its parent, child index,
 * anchors, position and pivot are recorded on construction, so the object has to be made while the
 * element still lies in its place in the list. PinElement changes parent and anchors, and
 * ReturnToParent restores them from that record.
 */
using System.Numerics;
using Engine;

namespace TolmCommon.Client;

/// <summary>An element of a list that stays visible at the edge while its own place is out of sight.</summary>
public sealed class PinnedElement(RectTransform element, float pinLocation, float topRange, float bottomRange, Action? onPinEnd)
{
    readonly RectTransform? originalParent = element.Parent as RectTransform;
    readonly int originalChildIndex = element.SiblingIndex;
    readonly (Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Position, float Pivot) original =
        (element.AnchorMin, element.AnchorMax, element.AnchoredPosition, element.Pivot.Y);

    public RectTransform Element => element;
    public float TopRange => topRange;
    public float BottomRange => bottomRange;
    public bool Pinned { get; private set; }

    /// <summary>Puts the element at the upper (1) or lower (0) edge of the window.</summary>
    public void PinElement(RectTransform viewport)
    {
        // Read before parent and anchors change, so that SetSize can give the element the same
        // height afterwards.
        var height = element.Size.Y;
        element.SetParent(viewport, Keep.World);
        (element.AnchorMin, element.AnchorMax) = (element.AnchorMin with { Y = pinLocation }, element.AnchorMax with { Y = pinLocation });
        element.SetSize(1, height);
        element.Pivot = element.Pivot with { Y = pinLocation };
        element.AnchoredPosition = element.AnchoredPosition with { Y = 0 };
        Pinned = true;
    }

    public void ReturnToParent()
    {
        element.SetParent(originalParent, Keep.World);
        // The index counts among the old parent's children, so the parent has to be restored
        // first.
        element.SiblingIndex = originalChildIndex;
        (element.AnchorMin, element.AnchorMax, element.AnchoredPosition) = (original.AnchorMin, original.AnchorMax, original.Position);
        element.Pivot = element.Pivot with { Y = original.Pivot };
        // Runs while Pinned is still true, but with the element already back in its place.
        onPinEnd?.Invoke();
        Pinned = false;
    }
}
