using TolmCommon.Client;

namespace ZarnClient.UI;

public sealed partial class GameMenu
{
    /// <summary>The first loaded layout of that name that the caller can use, or a new one: so one kind of dialog can be there more than once.</summary>
    public T GetFreeDialogue<T>(Predicate<T> isFree, string? name = null) where T : FluidLayout
    {
        var copyName = CopyName<T>(name);
        return GetLoadedLayout<T>(loaded => loaded.SceneObject.Name == copyName && isFree(loaded)) ?? LoadLayoutFromBundle<T>(name);
    }

    /// <summary>A dialog over everything, also over other dialogs. The caller fills it.</summary>
    public MultiOptionDialog OpenErrorDialog()
    {
        var dialog = GetFreeDialogue<MultiOptionDialog>(loaded => !loaded.IsActive && loaded.LayoutStack is null);
        dialog.depth = Depths.Error;
        Misc.AddLayoutToGroup(dialog);
        return dialog;
    }

    public void CloseErrorDialog(MultiOptionDialog dialog)
    {
        Misc.RemoveLayoutFromGroup(dialog);
        dialog.depth = Depths.Dialog;
    }

    void ShowError(string title, string message, string button, Action? onButton)
    {
        BlockInputForceUnblock.SendMessage();
        var dialog = OpenErrorDialog();
        dialog.SetData(title, message, button, Close, Close);

        void Close()
        {
            CloseErrorDialog(dialog);
            onButton?.Invoke();
        }
    }
}
