using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using static ZarnCore.Backend.BackendResponse;
using static ZarnClient.UI.FortressLayoutButtonState;
using Component = Engine.Component;

namespace ZarnClient.UI;

/// <summary>A row with the player's layouts. One of them is active, and others can be bought for crowns.</summary>
public sealed class FortressLayoutSelectionWidget : Component
{
    public required FluidViewPool<FortressLayoutButton> buttonPool;
    public required CanvasGroup canvasGroup;

    readonly Dictionary<string, FortressLayoutButton> buttons = [];

    /// <summary>What the player calls his layouts.</summary>
    readonly Dictionary<string, string?> names = [];

    public bool Show
    {
        get => canvasGroup.Interactable;
        set => (canvasGroup.Interactable, canvasGroup.CatchesTouches, canvasGroup.Alpha) = (value, value, value ? 1 : 0);
    }

    static PlayerProfile Profile => LocalPlayer.LocalProfile;
    static MultipleLayoutsUnlockFacade Layouts => MultipleLayoutsUnlockFacade.Instance;
    static FluidLayoutStack Dialogs => GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Dialog);

    /// <summary>The price of the next layout, whichever it is. 0 if the player has all of them.</summary>
    static int NextPrice => Layouts.GetNextCost(Profile.OwnedLayouts) is { Key: not null } next ? next.Cost : 0;

    public void RenameFort()
    {
        if (Profile.Fortress is not { } fortress) return;
        var dialog = GameMenu.Instance!.GetLayout<TextInputOptionDialog>();
        dialog.SetData(
            "$TEXT_FORTRESS_RENAME_HEADER",
            fortress.FortressName ?? "",
            "$BTN_CANCEL",
            _ => Dialogs.PopLayout(),
            "$BTN_ACCEPT",
            name =>
            {
                Dialogs.PopLayout();
                if (name == fortress.FortressName) return;
                fortress.FortressName = FortressJSONSerialization.FortressName = names[Profile.GetLayoutKey()] = name;
                Refresh();
                BuildModeSerialization.Instance?.MarkDirty();
            });
        Dialogs.PushLayout(dialog);
    }

    protected override async void OnEnable()
    {
        Profile.OwnedLayouts ??= [FortressJSONSerialization.DefaultFortKey];
        foreach (var key in Layouts.GetUnlockData()
            .Select(layout => layout.Key!)
            .Prepend(FortressJSONSerialization.DefaultFortKey).Distinct())
        {
            buttons[key] = buttonPool.Acquire(Transform, button =>
            {
                button.Clicked.Add(() => OnLayoutButtonClicked(key));
                button.renameButton.Clicked.Add(RenameFort);
            });
        }
        names[Profile.GetLayoutKey()] = Profile.Fortress?.FortressName;
        Refresh();
        if (Profile.OwnedLayouts.Length > 1) OnNames(await House.Service.GetPlayerFortMetaData());
    }

    void OnNames(GetPlayerFortMetaDataResponse answer)
    {
        if (!IsRunning) return;
        foreach (var layout in answer.Fortresses)
            if (layout.LayoutKey is { } key && key != Profile.GetLayoutKey()) names[key] = layout.FortressName;
        Refresh();
    }

    protected override void OnDisable()
    {
        buttonPool.ReleaseAll(static button =>
        {
            button.Clicked.Clear();
            button.renameButton.Clicked.Clear();
        });
        buttons.Clear();
    }

    void Refresh()
    {
        var number = 0;
        foreach (var (key, button) in buttons)
        {
            number++;
            var state = key == Profile.GetLayoutKey() ? OwnedAndActivated
                : Profile.OwnedLayouts.Contains(key) ? Owned
                : Profile.Level < Layouts.GetUnlockData()[Layouts.GetIndex(key)].Level ? Locked : Unpurchased;
            button.SetData(
                state,
                state == Unpurchased
                    ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_FORTRESS_COST_BUTTON", NextPrice)
                    : $"{number}",
                state is Owned or OwnedAndActivated ? names.GetValueOrDefault(key) : null);
        }
    }

    void OnLayoutButtonClicked(string key)
    {
        if (key == Profile.GetLayoutKey()) return;
        if (buttons[key].ActiveState == Locked)
        {
            var level = Layouts.GetUnlockData()[Layouts.GetIndex(key)].Level;
            GameMenu.Instance!.QueueToast(StringTableComponent.Instance!.LocalizeFormat("$TEXT_FORTRESS_FROM_LEVEL", level), false);
            return;
        }
        BuildItemPlacerComponent.Instance?.DeleteSelectedBuildItem();
        if (buttons[key].ActiveState == Unpurchased) StartPurchaseLayout();
        else SaveOrDiscardBefore(() => ActivateLayout(key));
    }

    /// <summary>Another layout replaces the edited one, so the player decides first what becomes of his edits.</summary>
    static void SaveOrDiscardBefore(Action replace)
    {
        if (BuildModeSerialization.Instance is not { HasPendingFortressEdits: true } edits) replace();
        else
        {
            Ask(
                "$TEXT_FORTRESS_ACTIVATE_HEADER",
                "$TEXT_FORTRESS_ACTIVATE_MESSAGE",
                "$TEXT_FORTRESS_ACTIVATE_BUTTON_SAVE",
                () => edits.SaveFortress(replace, BuildModeSerialization.Quit, null),
                "$TEXT_FORTRESS_ACTIVATE_BUTTON_DISCARD",
                replace);
        }
    }

    void StartPurchaseLayout()
    {
        var (price, texts) = (NextPrice, StringTableComponent.Instance!);
        if (Profile.Crowns < price)
        {
            GameMenu.Instance!.QueueToast(texts.LocalizeFormat("$TEXT_FORTRESS_TOO_DEAR", price, price - Profile.Crowns), false);
            return;
        }
        Ask(
            "$TEXT_FORTRESS_BUY_HEADER",
            texts.LocalizeFormat("$TEXT_FORTRESS_BUY_MESSAGE", price),
            "$BTN_ACCEPT",
            () => SaveOrDiscardBefore(Buy),
            "$BTN_CANCEL",
            null);
    }

    static void Ask(string title, string message, string first, Action onFirst, string second, Action? onSecond)
    {
        var dialog = GameMenu.Instance!.GetFreeDialogue<MultiOptionDialog>(loaded => !loaded.IsActive);
        dialog.SetData(title, message, first, () => Answer(onFirst), second, () => Answer(onSecond), () => Answer(null));
        Dialogs.PushLayout(dialog);

        static void Answer(Action? action)
        {
            Dialogs.PopLayout();
            action?.Invoke();
        }
    }

    async void Buy()
    {
        Wait();
        var answer = await House.Service.BuyFortressLayout();
        ActivateFort(answer.Fortress, isNew: true);
    }

    async void ActivateLayout(string key)
    {
        Wait();
        var answer = await House.Service.ActivateFortressLayout(key);
        ActivateFort(answer.Fortress, isNew: false);
    }

    static void Wait() => BlockInputCountIncWithMessage.SendMessage("$DLG_WAIT_MSG_ACTIVATING_FORTRESS", 0);

    /// <summary>An answer without a layout is an error, which the backend's error handler shows.</summary>
    void ActivateFort(Fortress? fortress, bool isNew)
    {
        BlockInputCountDecWithMessage.SendMessage();
        if (fortress is not { LayoutKey: { } key, RawData: not null }) return;
        Profile.ActiveLayout = key;
        FortressJSONSerialization.LayoutKey = key;
        FortressJSONSerialization.FortressName = names[key] = fortress.FortressName;
        if (!Profile.OwnedLayouts.Contains(key)) Profile.OwnedLayouts = [.. Profile.OwnedLayouts, key];
        TelemetryFortressLayoutSwapped.SendMessage(key);
        Refresh();
        BuildModeSerialization.Instance?.SwapActiveFortressLayout(fortress);
        if (!isNew) return;
        foreach (var card in Profile.FortressDeck ?? []) FortressEdited.SendMessage(card, false, key);
    }
}
