using TolmCommon.Client;

namespace ZarnClient.UI;

public sealed partial class GameMenu
{
    /// <summary>
    /// Returns the first loaded layout with this name that the caller can use, or a new one. So several dialogs of the same type can be
    /// open at once.
    /// </summary>
    public T GetFreeDialogue<T>(Predicate<T> isFree, string? name = null) where T : FluidLayout
    {
        var copyName = CopyName<T>(name);
        return GetLoadedLayout<T>(loaded => loaded.SceneObject.Name == copyName && isFree(loaded)) ?? LoadLayoutFromBundle<T>(name);
    }

    /// <summary>Opens a dialog over everything else, including other dialogs. The caller has to set its texts.</summary>
    public MultiOptionDialog OpenErrorDialog()
    {
        var dialog = GetFreeDialogue<MultiOptionDialog>(loaded => !loaded.IsActive && loaded.LayoutStack is null);
        dialog.depth = Depths.Error;
        // a lesson may have switched off all buttons but the one it shows
        LetAnswer(dialog, always: true);
        Misc.AddLayoutToGroup(dialog);
        return dialog;
    }

    public void CloseErrorDialog(MultiOptionDialog dialog)
    {
        Misc.RemoveLayoutFromGroup(dialog);
        dialog.depth = Depths.Opened;
        LetAnswer(dialog, always: false);
    }

    static void LetAnswer(MultiOptionDialog dialog, bool always)
    {
        foreach (var button in dialog.buttons) button.OverrideIgnoreClicks = always;
        dialog.cancelButton?.OverrideIgnoreClicks = always;
    }

    void ShowError(string title, string message, string button, Action? onButton)
    {
        var dialog = OpenErrorDialog();
        dialog.SetData(title, message, button, Close, Close);

        void Close()
        {
            CloseErrorDialog(dialog);
            onButton?.Invoke();
        }
    }
}
