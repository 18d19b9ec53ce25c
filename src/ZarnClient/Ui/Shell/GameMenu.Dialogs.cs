namespace ZarnClient.UI;

public sealed partial class GameMenu
{
    /// <summary>Several questions can be open at once, so this is one that nobody uses.</summary>
    public MultiOptionDialog FreeDialog() =>
        GetLoadedLayout<MultiOptionDialog>(loaded => loaded.IsUnloadable && loaded.SceneObject.Name == CopyName<MultiOptionDialog>(null))
            ?? LoadLayoutFromBundle<MultiOptionDialog>();

    /// <summary>Over everything else, including other dialogs.</summary>
    async void ShowError(string title, string message, string button, Action? onButton)
    {
        var dialog = FreeDialog();
        dialog.depth = Depths.Error;
        // a lesson may have switched off all buttons but the one it shows
        dialog.buttons[0].OverrideIgnoreClicks = true;
        var read = dialog.Ask(title, message, [], button);
        Misc.AddLayoutToGroup(dialog);
        await read;
        Misc.RemoveLayoutFromGroup(dialog);
        dialog.depth = Depths.Opened;
        dialog.buttons[0].OverrideIgnoreClicks = false;
        onButton?.Invoke();
    }
}
