/*
 * Shows a button for each layout and lets the player switch to, buy or rename one. OnEnable
 * creates the buttons and fetches the names, and Refresh works out the state of each button from
 * the profile and the layout table. A click may ask about buying and about unsaved edits before it
 * calls the backend. ActivateFort then writes the answer into the profile and the serialization,
 * and swaps the edited fortress. Buttons and names are both kept by layout key, and Refresh has to
 * run after a change to the names or the profile.
 */
using Engine.Interface;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using static ZarnClient.UI.FortressLayoutButtonState;
using static ZarnCore.Backend.BackendResponse;
using Component = Engine.Component;

namespace ZarnClient.UI;

/// <summary>A row with the player's layouts. One of them is active, and others can be bought for crowns.</summary>
public sealed class FortressLayoutSelectionWidget : Component
{
    const string Activating = "$DLG_WAIT_MSG_ACTIVATING_FORTRESS";

    public required FluidViewPool<FortressLayoutButton> buttonPool;
    public required CanvasGroup canvasGroup;

    readonly Dictionary<string, FortressLayoutButton> buttons = [];

    /// <summary>What the player calls his layouts.</summary>
    readonly Dictionary<string, string?> names = [];

    /// <summary>
    /// Hides the row by its transparency and blocks touches, but leaves the object active, so the
    /// buttons and their handlers stay in place.
    /// </summary>
    public bool Show
    {
        get => canvasGroup.Interactable;
        set => (canvasGroup.Interactable, canvasGroup.CatchesTouches, canvasGroup.Alpha) = (value, value, value ? 1 : 0);
    }

    static PlayerProfile Profile => LocalPlayer.LocalProfile;

    /// <summary>The price of the next layout, whichever it is. 0 if the player has all of them.</summary>
    static int NextPrice => Tables.Layouts.Next(Profile.OwnedLayouts)?.Cost ?? 0;

    /// <returns>Whether the options of a layout were open.</returns>
    public bool HideOptions()
    {
        var open = buttons.Values.FirstOrDefault(button => button.extraOptions.ActiveSelf);
        open?.extraOptions.SetActive(false);
        return open is not null;
    }

    public async void RenameFort()
    {
        if (BuildModeSerialization.Instance is not { } edits) return;
        var before = edits.Name ?? "";
        var name = await Menu.Open<TextInputOptionDialog>().Ask("$TEXT_FORTRESS_RENAME_HEADER", before);
        // Null or the old name changes nothing, so no edit arises from it.
        if (name is null || name == before) return;
        // Only the active layout can be renamed. The name goes into the edits and into the local
        // list, from which Refresh takes the label.
        edits.Name = names[Profile.GetLayoutKey()] = name;
        Refresh();
    }

    protected override async void OnEnable()
    {
        Profile.OwnedLayouts ??= [FortressJSONSerialization.DefaultFortKey];
        // The default layout comes first even if the table lists it too, because Distinct keeps
        // the first occurrence: a table of A, default, B gives default, A, B.
        foreach (var key in Tables.Layouts.ByLevel
            .Select(layout => layout.Key)
            .Prepend(FortressJSONSerialization.DefaultFortKey).Distinct())
        {
            buttons[key] = buttonPool.Acquire(Transform, button =>
            {
                button.Clicked.Add(() => OnLayoutButtonClicked(key));
                button.renameButton.Clicked.Add(RenameFort);
            });
        }
        // The edits come before the profile, since they may hold a name that isn't saved yet.
        names[Profile.GetLayoutKey()] = BuildModeSerialization.Instance?.Name ?? Profile.Fortress?.FortressName;
        Refresh();
        // The row is already drawn with what is known. The other names are fetched only if there
        // is more than one layout, and drawn when they arrive.
        if (Profile.OwnedLayouts.Length > 1) OnNames(await House.Service.GetPlayerFortMetaData());
    }

    void OnNames(GetPlayerFortMetaDataResponse answer)
    {
        // The widget may have stopped during the wait for the answer.
        if (!IsRunning) return;
        // The active layout is left out, because the backend's name could overwrite an unsaved
        // one.
        foreach (var layout in answer.Fortresses)
            if (layout.LayoutKey is { } key && key != Profile.GetLayoutKey()) names[key] = layout.FortressName;
        Refresh();
    }

    protected override void OnDisable()
    {
        // Pooled buttons are used again, so their handlers must go. Otherwise a button would also
        // react for the key it had before.
        buttonPool.ReleaseAll(static button =>
        {
            button.Clicked.Clear();
            button.renameButton.Clicked.Clear();
        });
        buttons.Clear();
    }

    void Refresh()
    {
        // Every button counts, including those that show a price or a lock. If the second of three
        // is for sale, the third still shows 3.
        var number = 0;
        foreach (var (key, button) in buttons)
        {
            number++;
            // The order matters: an owned layout stays usable whatever the player's level, and the
            // table is asked only about layouts he doesn't own.
            var state = key == Profile.GetLayoutKey() ? OwnedAndActivated
                : Profile.OwnedLayouts.Contains(key) ? Owned
                : Profile.Level < Tables.Layouts[key].Level ? Locked : Unpurchased;
            button.SetData(
                state,
                state == Unpurchased
                    ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_FORTRESS_COST_BUTTON", NextPrice)
                    : $"{number}",
                state is Owned or OwnedAndActivated ? names.GetValueOrDefault(key) : null);
        }
    }

    async void OnLayoutButtonClicked(string key)
    {
        // A click on the active layout is left to FortressLayoutButton, which opens its options.
        if (key == Profile.GetLayoutKey()) return;
        if (buttons[key].ActiveState == Locked)
        {
            var level = Tables.Layouts[key].Level;
            GameMenu.Instance!.QueueToast(StringTableComponent.Instance!.LocalizeFormat("$TEXT_FORTRESS_FROM_LEVEL", level), false);
            return;
        }
        // Happens before MayBeReplaced looks for pending edits.
        BuildItemPlacerComponent.Instance?.DeleteSelectedBuildItem();
        if (buttons[key].ActiveState == Unpurchased)
        {
            // Both questions come before the purchase, so a refusal costs nothing.
            if (!await WantsToBuy() || !await MayBeReplaced()) return;
            // The request names no layout. The key in the answer decides which one becomes active,
            // not the button that was clicked.
            var bought = await House.WhileHandsAreTied(service => service.BuyFortressLayout(), Activating);
            ActivateFort(bought.Fortress, isNew: true);
        }
        else if (await MayBeReplaced())
        {
            var chosen = await House.WhileHandsAreTied(service => service.ActivateFortressLayout(key), Activating);
            ActivateFort(chosen.Fortress, isNew: false);
        }
    }

    static async Task<bool> WantsToBuy()
    {
        // Read once, so that the check, the offer and the question all use the same price.
        var price = NextPrice;
        if (Profile.Crowns < price)
        {
            SpecialOfferDialog.OfferCrowns(price);
            return false;
        }
        return await Menu.Ask(
            "$TEXT_FORTRESS_BUY_HEADER", StringTableComponent.Instance!.LocalizeFormat("$TEXT_FORTRESS_BUY_MESSAGE", price), "$BTN_ACCEPT");
    }

    /// <summary>Another layout replaces the edited one, so the player decides first what becomes of his edits.</summary>
    async Task<bool> MayBeReplaced()
    {
        if (BuildModeSerialization.Instance is not { HasPendingFortressEdits: true } edits) return true;
        var chosen = await Menu.Choose(
            "$TEXT_FORTRESS_ACTIVATE_HEADER",
            "$TEXT_FORTRESS_ACTIVATE_MESSAGE",
            ["$TEXT_FORTRESS_ACTIVATE_BUTTON_SAVE", "$TEXT_FORTRESS_ACTIVATE_BUTTON_DISCARD"]);
        // The switch goes ahead only if saving reports success.
        if (chosen == 0) return await edits.SaveFortress();
        // Discarding also takes back an unsaved name, in the edits and on the button. Any answer
        // other than the two buttons keeps the current layout.
        if (chosen == 1) edits.Name = names[Profile.GetLayoutKey()] = edits.SavedName;
        return chosen == 1;
    }

    /// <summary>An answer without a layout is an error, which the backend's error handler shows.</summary>
    void ActivateFort(Fortress? fortress, bool isNew)
    {
        if (fortress is not { LayoutKey: { } key, RawData: not null }) return;
        // Profile and names are updated before Refresh, which reads both to find the active button
        // and its label.
        Profile.ActiveLayout = key;
        FortressJSONSerialization.LayoutKey = key;
        FortressJSONSerialization.FortressName = names[key] = fortress.FortressName;
        if (!Profile.OwnedLayouts.Contains(key)) Profile.OwnedLayouts = [.. Profile.OwnedLayouts, key];
        TelemetryFortressLayoutSwapped.SendMessage(key);
        Refresh();
        BuildModeSerialization.Instance?.SwapActiveFortressLayout(fortress);
        if (!isNew) return;
        // Reports each card of the profile's deck under the new layout's key; without a deck
        // nothing is sent.
        foreach (var card in Profile.FortressDeck ?? []) FortressEdited.SendMessage(card, false, key);
    }
}
