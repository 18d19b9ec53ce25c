/*
 * Brings the game back to the home screen by trial. Find waits a second, stops if IsHome holds,
 * and otherwise makes one move: Escape, or what GoOn picks from the screen as it is now.
 */
using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Halvane.Pilot;

/// <summary>Leads home from any place, as somebody finds it who doesn't read: by what is lit, Escape, and whatever ends a thing.</summary>
static class WayHome
{
    /// <summary>
    /// The order is a ranking: GoOn presses the first of these that is on the screen, so "claim"
    /// goes before "close".
    /// </summary>
    static readonly string[] Ends =
    [
        "answer-0", "claim", "no-more", "next", "skip", "continue", "confirm", "ready", "start",
        "close", "cancel", "exit", "back", "done", "home",
    ];

    public static bool IsAskedToQuit =>
        StringTableComponent.Instance?.Localize("$DLG_EXIT_GAME_TITLE") is { } question && Elements.Says(question);

    static bool IsHome =>
        GameMenu.Instance?.Screens.TopLayout is YourFortressScreen { IsInShownState: true }
        && Guidance.Next() is null && Elements.Reach("raid", out _) is null;

    public static IEnumerable<object?> Find(Hand hand)
    {
        const float patience = 600;
        for (var (end, tries) = (GameTime.RealNow + patience, 0); ; tries++)
        {
            foreach (var frame in Waiting.Seconds("1")) yield return frame;
            if (IsHome) yield break;
            if (GameTime.RealNow > end) throw new PilotException("there is no way home");
            // Tries 0, 3, 6 and so on press Escape. So does each try while the game asks about
            // quitting, where GoOn might press a "confirm".
            foreach (var frame in IsAskedToQuit || tries % 3 == 0 ? hand.PressKey("Escape") : GoOn(hand)) yield return frame;
        }
    }

    static IEnumerable<object?> GoOn(Hand hand)
    {
        if (Guidance.Next() is { } shown) return hand.Draw(shown.From, shown.To);
        // A lookup yields nothing for a missing key, so ends that aren't on the screen drop out,
        // and with none left this try does nothing.
        var controls = Elements.Pressable().ToLookup(control => control.Name.Split(' ')[0], control => control.At);
        return Ends.SelectMany(end => controls[end]).Take(1).SelectMany(end => hand.Draw(end, end));
    }
}
