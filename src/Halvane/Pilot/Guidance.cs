using System.Numerics;
using Engine;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Halvane.Pilot;

/// <summary>What a lesson shows at the moment: where to press and where to release.</summary>
sealed record Guidance(Vector2 From, Vector2 To, string Speech = "")
{
    /// <summary>
    /// Does only what the lesson shows next: reads on, presses what is lit, or drags it. Repeats this if nothing changes.
    /// </summary>
    public static IEnumerable<object?> Follow(Hand hand, string seconds)
    {
        const float lookingTime = 0.4f, waitingTime = 3;
        Guidance? seen = null;
        var (since, acted) = (GameTime.RealNow, false);
        foreach (var frame in Waiting.Until(static () => "no lesson shows what to do", seconds))
        {
            yield return frame;
            var next = Next();
            if (next is null ? seen is not null : !next.IsLike(seen))
            {
                if (acted) yield break;
                (seen, since) = (next, GameTime.RealNow);
            }
            if (next is null || GameTime.RealNow - since < (acted ? waitingTime : lookingTime)) continue;
            foreach (var step in hand.Draw(next.From, next.To)) yield return step;
            (acted, since) = (true, GameTime.RealNow);
        }
    }

    /// <summary>Null while the lesson shows nothing, what it lights is still on its way, or clouds cover the screen.</summary>
    public static Guidance? Next()
    {
        if (GameMenu.Instance is not { } menu) return null;
        if (menu.TryGetLayout<DialogueWidget>(out var speech) && speech is { IsInShownState: true, IsFullyRead: true, Interactive: true })
            return new(Screen.Size / 2, Screen.Size / 2, speech.SceneObject.GetBelow<DialogueBubble>()?.Line ?? "");
        if (!menu.TryGetLayout<TutorialOverlayWidget>(out var overlay) || !overlay.IsInShownState || !overlay.IsPointing) return null;
        var lit = overlay.dottedArea.RectTransform.ScreenRect.Center;
        Guidance shown = overlay.IsAnimating ? new(overlay.PathAt(0), overlay.PathAt(1)) : new(lit, lit);
        var isHidden = !Elements.IsInView(shown.From) || Canvas.TopmostAt(shown.From)?.GetAbove<FluidLayout>() is { depth: > Depths.Toast };
        return isHidden ? null : shown;
    }

    /// <summary>What they point at may have moved with the camera.</summary>
    public bool IsLike(Guidance? other)
    {
        const float near = 40;
        return other is not null
            && Speech == other.Speech && Vector2.Distance(From, other.From) < near && Vector2.Distance(To, other.To) < near;
    }
}
