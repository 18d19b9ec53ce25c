using System.Numerics;
using Engine;
using ZarnClient.UI;

namespace Halvane.Pilot;

/// <summary>What somebody sees of a lesson who knows nothing else.</summary>
static class Guidance
{
    /// <summary>Where to press and where to let go; none while there is nothing to do.</summary>
    public static (Vector2 From, Vector2 To)? Next()
    {
        if (GameMenu.Instance is not { } menu) return null;
        if (menu.TryGetLayout<DialogueWidget>(out var speech) && speech is { IsInShownState: true, IsFullyRead: true, Interactive: true }) return Press(Screen.Size / 2);
        if (!menu.TryGetLayout<TutorialOverlayWidget>(out var overlay) || !overlay.IsInShownState || !overlay.IsPointing) return null;
        return overlay.IsAnimating ? (overlay.PathAt(0), overlay.PathAt(1)) : Press(overlay.dottedArea.RectTransform.ScreenRect.Center);
    }

    static (Vector2, Vector2) Press(Vector2 place) => (place, place);
}
