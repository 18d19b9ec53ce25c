/*
 * Leads the player through one change to the fortress in build mode. Run looks up the card, the
 * item and the room, and completes at once if a needed one is missing; otherwise it opens the
 * overlay and locks other controls. Events about items keep sourceBuildItem up to date, which is
 * null while the card still lies in the deck, and Update draws the pointer from the source that
 * follows from it. The command finishes when the item is dropped in the right place or, in Deck
 * mode, trashed, and Abort lifts the locks.
 */
using System.Numerics;
using Engine;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using XnaGeometry;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using Nodes = ZarnCore.FortressMap.GridSpaceConvertor;
using Utility = TolmCommon.Client.UI.Utility;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>
/// Shows in build mode how to place a card, or how to move or remove an item. The player can't do anything else meanwhile.
/// </summary>
public sealed class FTUECommandInstructPlaceCard : FTUELastingCommand
{
    public enum TargetingMode
    {
        GridPosition, Room, Anywhere,

        /// <summary>Removes the item.</summary>
        Deck,
    }

    /// <summary>
    /// Marks a card that comes from the deck instead of an item already placed.
    /// </summary>
    static readonly Int2 FromDeck = new(-1, -1);

    TutorialOverlayWidget? widget;
    BuildModeDeck? buildModeDeck;
    /// <summary>
    /// Where the pointer starts: the card in the deck, the overlay of the placed item, or the
    /// delete button.
    /// </summary>
    RectTransform? source;
    IBuildItem? sourceBuildItem;
    Vector3 worldEnd;
    Int2 goal;
    /// <summary>
    /// Tells which newly created item belongs to the card, by comparison with its TypeId.
    /// </summary>
    int targetId;
    bool isRunning;

    public TargetingMode Mode { get; set; }
    public int CardId { get; set; }

    /// <summary>The target cell. If it isn't set, the hand points to a position relative to the room or the card.</summary>
    public Int2 GridPos { get; set; }

    /// <summary>The point within the cell, or the id of the room.</summary>
    public int GoalData { get; set; }

    /// <summary>The cell of the item that should be moved or removed.</summary>
    public Int2 SourceGridPos { get; set; } = FromDeck;

    public float AnimationTime { get; set; }
    public float PointerRotationStart { get; set; }
    public float PointerRotationEnd { get; set; }
    public float SourceAreaExponent { get; set; }
    public float SourceAreaFalloff { get; set; }
    public float CrossfadeValue { get; set; }
    public float CrossfadeTime { get; set; }
    public bool ShowDottedArea { get; set; }

    bool HasPlace => Mode is TargetingMode.GridPosition or TargetingMode.Room;
    static IBuildItem? Selected => RoomSelectionComponent.Instance?.Selected;
    static bool IsEnding => AppState.Instance.OnQuitting || AppResetStateController.IsDeinit;

    public override void Run()
    {
        var screen = Menu.Screen as EditFortressScreen;
        var card = Tables.Cards.Find(CardId);
        var room = Mode == TargetingMode.Room ? FTUEBattle.FindRoom(GoalData) : null;
        buildModeDeck = screen?.cardList;
        sourceBuildItem = SourceGridPos == FromDeck || card is null ? null : FindPlaced(card.Type);
        // Checked before anything is changed, so the failed case has nothing to undo.
        var isPossible = screen is not null
            && card is not null
            && (SourceGridPos == FromDeck || sourceBuildItem is not null)
            && (Mode != TargetingMode.Room || room is not null);
        if (!isPossible)
        {
            Log.Error($"{nameof(FTUECommandInstructPlaceCard)}: the fortress or the screen isn't ready for card {CardId}");
            Complete();
            return;
        }
        isRunning = true;
        targetId = card!.TargetId;
        // In Room mode the item must land on the room's own cell; GridPos then just shifts the
        // point that the hand shows.
        goal = room?.GridPos ?? GridPos;
        if (Mode == TargetingMode.GridPosition) worldEnd = Nodes.ToWorldSpacePosition(GridPos, (Nodes.SubCellPositions)GoalData);
        else if (room is not null)
        {
            // With a GridPos of (2, 1) the hand points two node distances along x and one along y
            // from the room's position.
            worldEnd = (Vector3)Nodes.ToWorldSpacePosition(room.GridPos)
                + AStarInterface.NodeDistance * new Vector3(GridPos.x, GridPos.y, 0);
        }

        EventManager.Instance.SendEvent(new RestrictBuildableCards { CardIds = [CardId] });
        widget = GameMenu.Instance!.OpenTutorialOverlayWidget();
        widget.CrossfadeAlpha(CrossfadeValue, CrossfadeTime);
        ChooseSource();
        Listen();
        StartUpdating();
        // Anywhere leaves the camera free, so that the player can look for a place.
        CameraEventForceInputDisabled.SendMessage(Mode != TargetingMode.Anywhere, Mode != TargetingMode.Anywhere);
        LessonHands.AreLent = true;
        Utility.MakeButtonsAndTogglesClickable(false, Mode == TargetingMode.Deck ? screen!.deleteRoomButton : null);
        if (Mode == TargetingMode.Deck) return;
        // This cell and the room below are static and outlast the command, so Abort has to clear
        // them.
        RoomPlacementOperations.TargetCell = HasPlace ? Grid.Instance.CellVerified(goal.x, goal.y) : null;
        SpellBuildItem.StaticFTUERoom = room;
    }

    public override void Abort()
    {
        // The listeners go in any case; the rest is undone just once, and not if Run gave up.
        base.Abort();
        if (!isRunning) return;
        isRunning = false;
        GameMenu.Instance?.CloseTutorialOverlayWidget();
        LessonHands.AreLent = false;
        Utility.MakeButtonsAndTogglesClickable(true);
        CameraEventForceInputDisabled.SendMessage(false, false);
        RoomPlacementOperations.TargetCell = null;
        SpellBuildItem.StaticFTUERoom = null;
        EventManager.Instance.SendEvent(new RestrictBuildableCards());
    }

    protected override void Update()
    {
        if (sourceBuildItem is null) buildModeDeck!.ShowCard(CardId);
        // A card or an overlay can be destroyed while the command runs. If no replacement is
        // found, this frame is skipped and the next one tries again.
        if (source is not { SceneObject.IsDestroyed: false }) ChooseSource();
        if (source is not { SceneObject.IsDestroyed: false }) return;
        var (overlay, area) = (widget!, source.ScreenRect);
        overlay.HighlightWidget.HighlightScreenRect(area, SourceAreaExponent, SourceAreaFalloff);
        overlay.HighlightWidget.BlockRaycastAroundFocusRect = sourceBuildItem is null || Mode != TargetingMode.Anywhere;
        overlay.SetDottedAreaRect(area);
        ShowWay(overlay, area);
    }

    void ShowWay(TutorialOverlayWidget overlay, Rect from)
    {
        // While the item isn't selected, or in Deck mode, the pointer asks for a press instead of
        // a drag. For a source from x 100 to 300 with its middle at y 100, it points at (100, 100)
        // turned by 90 or, once the item is selected, at (300, 100) turned by -90.
        if (sourceBuildItem is not null && sourceBuildItem != Selected || Mode == TargetingMode.Deck)
        {
            var isRemoving = sourceBuildItem == Selected;
            overlay.PositionPointer(new(isRemoving ? from.Max.X : from.X, from.Center.Y), isRemoving ? -90 : 90);
            overlay.SetPointerState(TutorialPointer.AnimState.Bounce);
            overlay.SetDottedAreaState(
                !isRemoving && ShowDottedArea ? TutorialDottedArea.AnimState.Idle : TutorialDottedArea.AnimState.Hidden);
            return;
        }
        overlay.SetDottedAreaState(HasPlace && ShowDottedArea ? TutorialDottedArea.AnimState.Bounce : TutorialDottedArea.AnimState.Hidden);
        // A place in the world is shown by an arc; if it can't be projected, the arc ends at the
        // source. Without such a place GridPos counts canvas units: (0, 150) at a scale factor of
        // 2 ends 300 pixels from the source along y.
        if ((HasPlace ? worldEnd : OnTheWayOfRaiders()) is { } end)
        {
            overlay.ConfigureParabolicAnimation(
                from.Center, PointerRotationStart, FTUEBattle.OnScreen(end) ?? from.Center, PointerRotationEnd);
        }
        else
        {
            var scale = GameMenu.Instance!.GetCanvas(GameMenuCanvasID.Default).ScaleFactor;
            overlay.ConfigureLinearAnimation(
                from.Center, PointerRotationStart, from.Center + scale * new Vector2(GridPos.x, GridPos.y), PointerRotationEnd);
        }
        // With a fixed place the hand goes on showing the way during the drag; for Anywhere it
        // hides until the drag is over.
        var isOnItsWay = Mode == TargetingMode.Anywhere && BuildItemPlacerComponent.Instance is { IsDragging: true };
        if (!overlay.IsAnimating && !isOnItsWay)
        {
            overlay.StartAnimation(AnimationTime);
            overlay.SetPointerState(TutorialPointer.AnimState.ShownHand);
        }
        else if (overlay.IsAnimating && isOnItsWay)
        {
            overlay.StopAnimation();
            overlay.SetPointerState(TutorialPointer.AnimState.Hidden);
        }
    }

    /// <summary>The middle of all places for a trap along the way that is shown; null for rooms.</summary>
    Vector3? OnTheWayOfRaiders()
    {
        if (Tables.Cards.Find(CardId)?.Type != CardType.Spell
            || !GameComponentFactory.Instance.TryGetComponent<NavRouteRendererComponent>(out var way)) return null;
        // Several points of the path may fall into the same cell, so duplicates go before
        // counting. The cells keep the order of the path, so the middle index lies about half way
        // through them: index 2 of 5 places, and also of 4.
        var places = way.VectorArrayDoublePath.Select(point => Nodes.FromWorldSpace((Int3)point)).Distinct()
            .Where(cell => Grid.Instance.CellVerified(cell)?.Room is not null && SpellBuildItem.IsFree(cell)).ToList();
        return places.Count == 0 ? null
            : (Vector3)Nodes.ToWorldSpacePosition(
                places[places.Count / 2], Nodes.SubCellPositions.MiddleVertical | Nodes.SubCellPositions.MiddleHoriz);
    }

    /// <summary>
    /// Finds the item at SourceGridPos. Null, for another type or an empty cell, makes Run give up.
    /// </summary>
    IBuildItem? FindPlaced(CardType type) => type switch
    {
        CardType.Spell => SpellPlacementRegister.Instance.FirstOrDefault(spell => spell.GridPos == SourceGridPos),
        CardType.Room => RoomPlacementRegister.Instance.FirstOrDefault(room => room.GridPos == SourceGridPos),
        _ => null,
    };

    /// <summary>
    /// Depends on sourceBuildItem and, in Deck mode, on the selection, so it must be called again
    /// when either changes. The last case keeps the old source while the item has no overlay.
    /// </summary>
    void ChooseSource()
    {
        if (sourceBuildItem is null) source = buildModeDeck!.GetCardRectTransform(CardId);
        else if (Mode == TargetingMode.Deck && sourceBuildItem == Selected)
            source = ((EditFortressScreen)buildModeDeck!.SceneObject.GetAbove<FluidLayout>()!).deleteRoomButton.RectTransform;
        else source = RoomOverlayPool.Instance?.GetRoomOverlay(sourceBuildItem)?.RectTransform ?? source;
    }

    void RefreshOverlay()
    {
        ChooseSource();
        widget!.CrossfadeAlpha(sourceBuildItem is null ? 0 : CrossfadeValue, CrossfadeTime);
    }

    // handles what the player does with the item

    void Listen()
    {
        EventManager.Instance.AddListener<BuildModeTrashedRoom>(this, OnTrashed);
        EventManager.Instance.AddListener<BuildModeDragEditingEvent>(this, OnDragEditing);
        EventManager.Instance.AddListener<RoomInstantiationEvent>(this, OnRoom);
        EventManager.Instance.AddListener<HatchInstantiationEvent>(this, OnHatch);
        EventManager.Instance.AddListener<SpellInstantiationEvent>(this, OnSpell);
        RoomSelected.AddListener(this, OnSelected);
        RoomDeSelected.AddListener(this, OnDeselected);
    }

    void OnRoom(RoomInstantiationEvent change) => Follow(change.Room, change.EventType);
    void OnHatch(HatchInstantiationEvent change) => Follow(change.Hatch, change.EventType);
    void OnSpell(SpellInstantiationEvent change) => Follow(change.Spell, change.EventType);

    void Follow(IBuildItem item, InstantiationEvent.Type type)
    {
        // Items may also be destroyed while the app quits or resets, and the overlay isn't touched
        // then.
        if (IsEnding) return;
        // The first item of the card's type is adopted as the source, and others are ignored while
        // it exists. When it is destroyed, the deck becomes the source again.
        if (type == InstantiationEvent.Type.Create && sourceBuildItem is null && item.TypeId == targetId) sourceBuildItem = item;
        else if (type == InstantiationEvent.Type.Destroy && item == sourceBuildItem) sourceBuildItem = null;
        else return;
        RefreshOverlay();
    }

    void OnSelected(IBuildItem item) => OnDeselected();

    void OnDeselected()
    {
        if (Mode == TargetingMode.Deck) RefreshOverlay();
    }

    void OnTrashed(BuildModeTrashedRoom trashed)
    {
        // Compares cards, not items, so trashing another copy of the same card counts too.
        if (Mode == TargetingMode.Deck && trashed.BuildItem is { } item && CardUtilities.GetCardId(item) == CardId)
            Finish();
    }

    void OnDragEditing(BuildModeDragEditingEvent drag)
    {
        if (drag.BuildItem is not { } item || item != sourceBuildItem) return;
        RefreshOverlay();
        // whoever only takes hold of it has moved nothing
        var isElsewhere = item.GridPos != SourceGridPos;
        // Needs a release on a valid spot. With a goal of (6, 4), a release at (5, 4) keeps the
        // lesson going. For Anywhere the item must have left SourceGridPos; for a card from the
        // deck that is (-1, -1), so a real cell differs from it.
        if (!drag.Dragging && !item.InvalidPlacement && (Mode == TargetingMode.Anywhere ? isElsewhere : item.GridPos == goal)) Finish();
    }
}
