using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>
/// The words in which the game speaks of its screens, windows and dialogs. Each of these knows by its base class where it belongs. What is
/// open isn't opened a second time, and what opens last lies in front.
/// </summary>
public static class Menu
{
    /// <summary>The screen in front, or the window over it.</summary>
    public static FluidLayout? Screen => GameMenu.Instance?.Screens.TopLayout;

    /// <summary>The dialog in front of all screens, if there is one.</summary>
    public static FluidLayout? Dialog => GameMenu.Instance?.Dialogs.TopLayout;

    public static bool IsOpen<T>() where T : FluidLayout =>
        GameMenu.Instance is { } menu && (menu.Screens.IsLayoutOnStack(typeof(T)) || menu.Dialogs.IsLayoutOnStack(typeof(T)));

    /// <param name="prepare">Tells the layout what to show, before it is seen.</param>
    public static T Open<T>(Action<T>? prepare = null) where T : FluidLayout
    {
        var layout = GameMenu.Instance!.GetLayout<T>();
        prepare?.Invoke(layout);
        GameMenu.Instance.Open(layout);
        return layout;
    }

    /// <summary>Opens a screen in place of the one in front, without a look at what lies below.</summary>
    public static void OpenInstead<T>(Action<T>? prepare = null) where T : FluidLayout
    {
        var layout = GameMenu.Instance!.GetLayout<T>();
        prepare?.Invoke(layout);
        GameMenu.Instance.Screens.PopOneAndPushLayout(layout);
    }

    /// <summary>Closes it if it is in front.</summary>
    public static void Close<T>() where T : FluidLayout
    {
        if (Screen is T screen) screen.Close();
        else if (Dialog is T dialog) dialog.Close();
    }

    /// <summary>Closes everything that was opened over this screen.</summary>
    public static void GoBackTo<T>() where T : FluidLayout => GameMenu.Instance!.Screens.PopLayoutsUntil(GameMenu.Instance.GetLayout<T>());

    /// <summary>Asks the player, and closes the question by itself. Escape means no.</summary>
    /// <param name="no">Null shows a cross instead of a button.</param>
    /// <param name="asLongAs">When this isn't true any more, there is nothing to ask, and the answer is no.</param>
    public static async Task<bool> Ask(
        string title, string message, string yes, string? no = "$BTN_CANCEL", Func<bool>? asLongAs = null) =>
        await Choose(title, message, [yes], no, asLongAs) == 0;

    /// <summary>The same with several answers. Returns the number of the one that was chosen, or null for none of them.</summary>
    public static Task<int?> Choose(
        string title, string message, string[] answers, string? none = null, Func<bool>? asLongAs = null)
    {
        var dialog = GameMenu.Instance!.FreeDialog();
        var answer = dialog.Ask(title, message, answers, none, asLongAs);
        GameMenu.Instance.Open(dialog);
        return answer;
    }

    /// <summary>Tells the player something. Whoever awaits it goes on when he has read it.</summary>
    public static Task Tell(string title, string message, string button = "$BTN_OK") => Choose(title, message, [], button);
}
