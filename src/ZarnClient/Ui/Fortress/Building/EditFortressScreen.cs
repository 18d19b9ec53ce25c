/*
 * Drives the build mode screen and keeps its deck, points, layout row, buttons and place markers
 * in step with what the player drags, selects and removes. InitViews connects the buttons and the
 * drag events once; OnShowBegin then fills the screen with its buttons disabled, OnShowEnd adds
 * the selection and item listeners and enables the buttons, and OnHideBegin empties the pools.
 * Placing, undoing and deleting are left to BuildItemPlacerComponent, and saving or reverting to
 * BuildModeSerialization. The markers for a held item and for a pressed card share one pool, and
 * showingValidPlacementPositions tells which of them holds it.
 */
using Engine;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>The tools of build mode were shown (true), or hidden because the player is dragging something (false).</summary>
public sealed class EditFortressScreenShown : StaticBaseEvent<EditFortressScreenShown, bool>;

/// <summary>The tools of build mode: the deck, the points, the layouts, and the buttons that save or cancel.</summary>
public sealed class EditFortressScreen : GameScreen
{
    public required FluidToggle roomsButton, spellsButton;
    public required FluidButton saveAndFinishButton, cancelAndRevertButton;
    public required RemoveFortressButton deleteRoomButton;
    public required FortressLayoutSelectionWidget multiLayoutWidget;
    public required BuildPointDisplay roomPoints, spellPoints;
    public required BuildModeDeck cardList;
    public required RoomOverlayPool roomOverlayPool;
    public required RectTransform roomOverlayParent;
    public required ValidPlacementsPool validPlacementsPool;

    /// <summary>
    /// The first flag is true from MarkPlaces until ClearMarkers and keeps card previews out of the
    /// shared marker pool. The second is true while the question about closing the window is
    /// unanswered.
    /// </summary>
    bool showingValidPlacementPositions, isAskedBeforeClosing;

    /// <summary>Whether the screen opens with the spells selected.</summary>
    public bool IsShowingSpells { get; set; }

    /// <summary>False while an item has no valid place.</summary>
    public static bool CanExit => BuildItemPlacerComponent.Instance is { ResolvingInvalidPlacement: false };

    /// <summary>
    /// Null if nothing is selected or there is no selection component.
    /// </summary>
    static IBuildItem? Selected => RoomSelectionComponent.Instance?.Selected;

    protected override void InitViews()
    {
        roomsButton.Changed.Add(OnRoomsToggle);
        spellsButton.Changed.Add(OnSpellsToggle);
        saveAndFinishButton.Clicked.Add(SaveAndFinish);
        cancelAndRevertButton.Clicked.Add(AskAndLeave);
        deleteRoomButton.Clicked.Add(DeleteRoom);
        EventManager.Instance.AddListener<BuildModeDragEditingEvent>(this, OnDragEditing);
        EventManager.Instance.AddListener<RoomDragEditingSelectedGridPosChangedEvent>(this, OnStep);
        EventManager.Instance.AddListener<BuildModeTrashedRoom>(this, OnTrashed);
        EventManager.Instance.AddListener<BuildModeFortressChangedEvent>(this, OnOtherFortress);
        EventManager.Instance.AddListener<BuildModeFortressClearedEvent>(this, OnOtherFortress);
        SetBuildModePalette.AddListener(this, SelectPalette);
        BuildModeCardPreviewToggled.AddListener(this, OnCardPreview);
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        GameMenu.SafeAreaInverse(roomOverlayParent);
        UpdateDeleteButtonVisibility(Selected);
        roomPoints.UpdateLock();
        spellPoints.UpdateLock();
        RefreshPoints(immediate: true);
        // Read once, before SelectPalette touches the toggles, because OnSpellsToggle writes
        // IsShowingSpells.
        var palette = IsShowingSpells ? CardType.Spell : CardType.Room;
        cardList.Init(palette);
        roomOverlayPool.Populate(roomOverlayParent, palette);
        SelectPalette(palette);
        // The buttons stay disabled during the opening; OnShowEnd enables them.
        EnableButtons(false);
    }

    protected override void OnShowEnd()
    {
        base.OnShowEnd();
        // Paired with RemoveIgnoreObject in OnHideBegin.
        RoomOverlay.AddIgnoreObject(deleteRoomButton.SceneObject);
        RoomSelected.AddListener(this, OnRoomSelected);
        RoomDeSelected.AddListener(this, OnRoomDeSelected);
        DraggingCardFromDeck.AddListener(this, OnDraggingCardFromDeck);
        BuildModeResolvingInvalidPlacement.AddListener(this, OnResolvingInvalidPlacement);
        // From here on Follow adjusts the overlay pool that OnShowBegin has populated.
        EventManager.Instance.AddListener<RoomInstantiationEvent>(this, OnRoomInstantiation);
        EventManager.Instance.AddListener<HatchInstantiationEvent>(this, OnHatchInstantiation);
        EventManager.Instance.AddListener<SpellInstantiationEvent>(this, OnSpellInstantiation);
        EventManager.Instance.AddListener<RoomPlacingEvent>(this, OnPlacing);
        Host.WindowClosing.Add(this, OnWindowClosing);
        EnableButtons(true);
        // whoever has read about a room that can't stay still holds it
        if (Selected is { InvalidPlacement: true }) MarkPlaces();
        // If MarkPlaces has just run, or an item is being dragged, the tools stay hidden and
        // listeners are told so. Otherwise they appear, and OnShowAnimationEnd reports it later.
        SetShowing(!showingValidPlacementPositions && BuildItemPlacerComponent.Instance is not { IsDragging: true });
    }

    protected override void OnHideBegin()
    {
        base.OnHideBegin();
        EnableButtons(false);
        RoomOverlay.RemoveIgnoreObject(deleteRoomButton.SceneObject);
        ClearMarkers();
        roomOverlayPool.Depopulate();
        AudioManager.Instance?.PlayUIAudio(UIAudioClipID.BuildModeExitBuildMode);
    }

    /// <summary>Called at the end of the animation that shows the deck.</summary>
    public void OnShowAnimationEnd() => EditFortressScreenShown.SendMessage(true);

    /// <summary>
    /// Undoes the current placement first, or closes the card of the selected room or a layout's options, and then leaves build mode. Asks
    /// for confirmation if there are unsaved changes.
    /// </summary>
    protected override bool OnBackButtonPressed()
    {
        // Without a placer, or in the middle of a drag, the press is swallowed. Every path returns
        // true, so the press counts as handled here.
        if (BuildItemPlacerComponent.Instance is not { IsDragging: false } placer) return true;
        if (placer.Held is { } held)
        {
            if (placer.CanUndoPlacement)
            {
                placer.UnDoPlacement();
                return true;
            }
            // Reached only if there is nothing to undo: an item from the deck without a valid
            // place is removed. Any other held item falls through to the steps below.
            if (placer.DraggedFromDeck && held.InvalidPlacement)
            {
                placer.DeleteSelectedBuildItem();
                return true;
            }
        }
        // Both calls act and report whether they had something to close, so one press closes at
        // most one thing. With a layout's options open, the first call closes them and the
        // selection stays; the next press lets go of the room.
        if (!multiLayoutWidget.HideOptions() && !RoomSelectionComponent.LetGo()) AskAndLeave();
        return true;
    }

    /// <summary>Nobody loses his changes without a question.</summary>
    async void AskAndLeave()
    {
        // A missing serialization counts as unchanged, so leaving needs no question then.
        var isAsBefore = BuildModeSerialization.Instance is not { HasPendingFortressEdits: true };
        if (isAsBefore || await MayEditsBeLost("$DLG_EXIT_BUILD_MODE_TITLE")) CancelAndRevert();
    }

    /// <summary>Whoever closes the window a second time, instead of answering, means it.</summary>
    async void OnWindowClosing(WindowClosing closing)
    {
        // With the question still open, the second closing returns here without being put off, and
        // so goes through.
        if (isAskedBeforeClosing || BuildModeSerialization.Instance is not { HasPendingFortressEdits: true }) return;
        // Has to be set before the await: an async handler returns to its caller there, and the
        // caller would find the closing not put off.
        closing.IsPutOff = isAskedBeforeClosing = true;
        if (await MayEditsBeLost("$DLG_EXIT_GAME_TITLE")) AppState.ApplicationQuit();
        else isAskedBeforeClosing = false;
    }

    static Task<bool> MayEditsBeLost(string title) => Menu.Ask(title, "$DLG_EXIT_BUILD_MODE_MSG", "$BTN_EXIT");

    void SaveAndFinish()
    {
        // CanExit is also false if there is no placer, so nothing is saved then either.
        if (!CanExit) return;
        // The next opening starts with the rooms again unless the property is set before it.
        IsShowingSpells = false;
        BuildModeSerialization.Instance?.SaveAndQuit();
    }

    void CancelAndRevert()
    {
        // Removes held items without a valid place one after another before reverting. The loop
        // ends when nothing is held or nothing is left to resolve, so each deletion has to change
        // one of the two.
        while (BuildItemPlacerComponent.Instance is { ResolvingInvalidPlacement: true, Held: not null } placer)
            placer.DeleteSelectedBuildItem();
        IsShowingSpells = false;
        BuildModeSerialization.Instance?.RevertAndQuit();
    }

    static void DeleteRoom() => BuildItemPlacerComponent.Instance?.DeleteSelectedBuildItem();

    void EnableButtons(bool enable)
    {
        roomsButton.Enabled = saveAndFinishButton.Enabled = cancelAndRevertButton.Enabled = deleteRoomButton.Enabled = enable;
        // A spells toggle that can't be used is left as it is instead of being enabled along with
        // the rest.
        if (spellsButton.Interactable) spellsButton.Enabled = enable;
        // While an item has no valid place the row keeps its state, so enabling the buttons
        // doesn't bring back a row that OnResolvingInvalidPlacement has hidden.
        if (CanExit) multiLayoutWidget.Show = enable;
    }

    /// <summary>A lesson about building is no time to remove something, unless the lesson is about that.</summary>
    static bool IsRemovingHidden => FTUEComponent.Instance is { HasActiveTutorial: true } lessons
        && !lessons.ActiveTutorialHasFlags((int)FTUEMetadataFlags.ShowEditFortressRemoveButton);

    /// <summary>Items that can't be removed have no delete button.</summary>
    void UpdateDeleteButtonVisibility(IBuildItem? item)
    {
        // The comparison with true makes a missing placer mean "not removable". The next line uses
        // the item without a null check, so IsRemovable has to be false for null.
        var isRemovable = !IsRemovingHidden && BuildItemPlacerComponent.Instance?.IsRemovable(item) == true;
        deleteRoomButton.Offer(isRemovable ? SelectedRoomInfo.GetCard(item!) : null);
    }

    /// <summary>
    /// The single | is needed because both displays must refresh. With || a change of the room
    /// points would skip the spell points.
    /// </summary>
    bool RefreshPoints(bool immediate) => roomPoints.RefreshPoints(immediate) | spellPoints.RefreshPoints(immediate);

    /// <summary>
    /// Hiding is announced at once, but showing only when the animation is over, through
    /// OnShowAnimationEnd.
    /// </summary>
    void SetShowing(bool showing)
    {
        Animator!.SetBool("Show", showing);
        if (!showing) EditFortressScreenShown.SendMessage(false);
    }

    // selection of rooms or spells

    void SelectPalette(CardType palette)
    {
        if (palette == CardType.Spell) spellsButton.IsOn = true;
        else if (palette == CardType.Room) roomsButton.IsOn = true;
    }

    /// <summary>
    /// Both toggles report being switched off as well; only the one that was switched on fills the
    /// deck.
    /// </summary>
    void OnRoomsToggle(bool on)
    {
        if (!on) return;
        ClearMarkers();
        RefreshPoints(immediate: true);
        cardList.OnSelectRooms();
    }

    void OnSpellsToggle(bool on)
    {
        // Stored before the early return, so switching to the rooms also resets the property.
        IsShowingSpells = on;
        if (!on) return;
        ClearMarkers();
        RefreshPoints(immediate: true);
        cardList.OnSelectSpells();
    }

    // markers for valid places

    void ClearMarkers()
    {
        // Removes the markers of a card preview too, since they come from the same pool.
        validPlacementsPool.Depopulate();
        showingValidPlacementPositions = false;
    }

    /// <summary>
    /// Also used to rebuild: the old markers are released first, or they would pile up. For a held
    /// spell Populate adds none, yet the flag is set.
    /// </summary>
    void MarkPlaces()
    {
        showingValidPlacementPositions = true;
        validPlacementsPool.Depopulate();
        validPlacementsPool.Populate(RectTransform);
    }

    /// <summary>
    /// Works the markers out again whenever the dragged item's grid position changes, but only if
    /// they are on show.
    /// </summary>
    void OnStep()
    {
        if (showingValidPlacementPositions) MarkPlaces();
    }

    void OnCardPreview(Card card, bool on)
    {
        // Markers for a held item take precedence over the preview of a pressed card.
        if (showingValidPlacementPositions) return;
        validPlacementsPool.Depopulate();
        if (on) validPlacementsPool.PopulateMatchingBuildItems(RectTransform, card);
    }

    /// <summary>
    /// A drag that starts without markers sets them, disables the buttons and hides the tools.
    /// Ending it on a valid place clears the markers and brings the tools back. Ending it on an
    /// invalid place enables the buttons but keeps the markers, and the tools and the layout row
    /// stay hidden until the item is resolved or trashed.
    /// </summary>
    void OnDragEditing(BuildModeDragEditingEvent drag)
    {
        if (drag.Dragging && !showingValidPlacementPositions) MarkPlaces();
        else if (drag.ValidPreviewPlacementPosition) ClearMarkers();
        EnableButtons(!drag.Dragging);
        // Comes after EnableButtons, which may just have shown the row.
        if (!drag.ValidPreviewPlacementPosition) multiLayoutWidget.Show = false;
        Animator!.SetBool("Dragging", drag.Dragging);
        if (drag.Dragging) SetShowing(false);
        else if (drag.ValidPreviewPlacementPosition) SetShowing(true);
    }

    // changes of the fortress

    void OnRoomSelected(IBuildItem item)
    {
        ClearMarkers();
        UpdateDeleteButtonVisibility(item);
    }

    void OnRoomDeSelected()
    {
        UpdateDeleteButtonVisibility(null);
        // The check spares the markers of a card preview, which may be on show without a held
        // item.
        if (showingValidPlacementPositions) ClearMarkers();
    }

    void OnDraggingCardFromDeck(bool begins) => EnableButtons(!begins);
    void OnResolvingInvalidPlacement(bool begins) => multiLayoutWidget.Show = !begins;

    /// <summary>
    /// Brings back the tools that the drag has hidden; the layout row follows only if no other item
    /// still lacks a valid place.
    /// </summary>
    void OnTrashed()
    {
        SetShowing(true);
        if (CanExit) multiLayoutWidget.Show = true;
    }

    void OnOtherFortress() => RefreshPoints(immediate: true);

    void OnRoomInstantiation(RoomInstantiationEvent change)
    {
        // Rooms that can't be selected get no overlay. Destruction is followed whatever the
        // options, because it also changes the points and the deck.
        if (change.EventType == InstantiationEvent.Type.Destroy || change.Room.HasOptions(RoomOptions.Selectable))
            Follow(change.Room, change.EventType);
    }

    void OnHatchInstantiation(HatchInstantiationEvent change) => Follow(change.Hatch, change.EventType);
    void OnSpellInstantiation(SpellInstantiationEvent change) => Follow(change.Spell, change.EventType);

    void Follow(IBuildItem item, InstantiationEvent.Type type)
    {
        if (type == InstantiationEvent.Type.Create)
        {
            // Creation refreshes no points; for an item from the deck, OnPlacing does that when
            // the placing ends.
            roomOverlayPool.Acquire(item, cardList.IsOfSelectedKind(item));
            return;
        }
        // The overlay lets go of its item before it returns to the pool. An item without an
        // overlay skips this step.
        if (roomOverlayPool.GetRoomOverlay(item) is { } overlay) roomOverlayPool.Release(overlay, static gone => gone.SetData(null, false));
        // Rooms with the StairwellPlaceable option leave points and cards as they are.
        if (item is not IRoom room || !room.HasOptions(RoomOptions.StairwellPlaceable)) RefreshPointsAndCards(item);
    }

    void OnPlacing(RoomPlacingEvent change)
    {
        if (change is not { Placing: RoomPlacingEvent.State.End, BuildItem: { } item }) return;
        // Moving an item that was already placed needs no refresh, only one that came from the
        // deck.
        if (BuildItemPlacerComponent.Instance is { DraggedFromDeck: true }) RefreshPointsAndCards(item);
        UpdateDeleteButtonVisibility(item);
    }

    void RefreshPointsAndCards(IBuildItem item)
    {
        // Destroyed items lead here as well, including those that go while the game quits or
        // resets, when the registers may be gone.
        var isGone = !RoomPlacementRegister.Initialized || !HatchPlacementRegister.Initialized || !SpellPlacementRegister.Initialized;
        if (isGone || AppState.Instance.OnQuitting || AppResetStateController.IsDeinit) return;
        // The animation plays only if at least one of the two displays returned true.
        if (RefreshPoints(immediate: false)) Animator!.Play("PointsChanged", Animator.LayerIndex("PointsChanged"));
        cardList.Refresh(item);
    }
}
