using System.Numerics;
using Engine.Input;
using TolmCommon.Core;
using XnaGeometry;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;
using static ZarnCore.FortressMap.BuildModeBackendEvent;

namespace ZarnClient;

/// <summary>
/// Moves rooms, hatches and spells in build mode: picks them up, drags them from cell to cell as the rules allow, and puts them down. It
/// changes the fortress and sends events; the renderers react to these.
/// </summary>
public sealed partial class BuildItemPlacerComponent : IGameComponent
{
    /// <summary>A dragged item is in front of all others, and so looks a little larger.</summary>
    const float CarryingDepth = -30;

    static readonly Int2 OutOfTheDeck = new(-1, -1);

    readonly StairPlacementOperations stairPlacement = new();
    RoomPlacementPreviewParams validationParameters;

    /// <summary>The distance from the item's lower left corner to the point where it was picked up.</summary>
    Vector3 selectBuildItemOffset;

    Int2 heldInitialGridPos, heldCurrentCenteredGridPos;
    bool forcedPlacement, forceUpdateStairs, deletingBuildItem, adjustingBuildItemPosition;

    /// <summary>Null outside build mode.</summary>
    public static BuildItemPlacerComponent? Instance { get; private set; }

    public IBuildItem? Held => RoomSelectionComponent.Instance?.Selected;
    public bool IsDragging { get; private set; }
    public bool DraggedFromDeck => heldInitialGridPos == OutOfTheDeck;

    /// <summary>Until an item has had a place, it can be deleted, whatever its type.</summary>
    public bool IsHeldItemBeingPlacedForFirstTime { get; private set; }

    public Vector3 BuildItemBottomLeftWorldPos { get; private set; }
    public Vector3 BuildItemCenterWorldPos => BuildItemBottomLeftWorldPos + BuildItemWorldSize / 2;
    public Vector3 BuildItemWorldSize => Held is { } item ? GridSpaceConvertor.ToWorldSpaceScale(item) : default;

    /// <summary>After an edit something can't stay where it is, and the player has to find another place for it.</summary>
    public bool ResolvingInvalidPlacement
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            BuildModeResolvingInvalidPlacement.SendMessage(value);
        }
    }

    public void Create()
    {
        stairPlacement.Init();
        RoomSelected.AddListener(this, OnRoomSelected);
        RoomDeSelected.AddListener(OnRoomDeSelected);
        BuildItemBeginDrag.AddListener(this, OnBeginDrag);
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, OnModeEntered);
        Fingers.Held.Add(this, OnFingerHeld);
        Fingers.Up.Add(this, OnFingerUp);
        Instance = this;
        GameComponentFactory.Instance.GetComponent<PortalsColliders>().Activate();
        if (Held is { } item) BuildItemBottomLeftWorldPos = CornerOf(item);
        foreach (var room in RoomPlacementRegister.Instance)
            if (!room.HasOptions(RoomOptions.StairwellPlaceable)) Adopt(room, static spell => spell.Parent is null);
    }

    public void Destroy()
    {
        // this takes an item that was still in the hand back to its place
        RoomSelectionComponent.Instance?.RequestNewSelection(null, false);
        RoomDeSelected.RemoveListener(OnRoomDeSelected);
        Instance = null;
        stairPlacement.Deinit();
    }

    /// <summary>Puts a new item under the finger.</summary>
    public void BeginPlacementFromDeck(IBuildItem item, Vector2 screenPosition)
    {
        item.InvalidPlacement = true;
        IsHeldItemBeingPlacedForFirstTime = true;
        RoomSelectionComponent.Instance!.RequestNewSelection(item, false);
        var touched = ScreenInputTransform.GetTouchWorldPosition(screenPosition);
        BuildItemBottomLeftWorldPos = touched - BuildItemWorldSize / 2;
        BeginDrag(touched, true);
        heldInitialGridPos = OutOfTheDeck;
        BuildItemRenderWorldPosition.SendMessage(item, BuildItemCenterWorldPos, false);
    }

    /// <param name="verifyHitPointInBounds">Whether the player has started the drag, so that he must have touched the item.</param>
    public void BeginDrag(Vector3 hitPoint, bool verifyHitPointInBounds)
    {
        if (Held is not { } item || verifyHitPointInBounds && !IsOnHeldItem(hitPoint)) return;
        var wasPlacing = item.IsPlacing;
        if (item is not ISpell && !ResolvingInvalidPlacement && !wasPlacing) NotifyFortressStateChanging(true);
        Detach(item as ISpell);
        selectBuildItemOffset = (hitPoint - BuildItemBottomLeftWorldPos) with { Z = 0 };
        if (!wasPlacing)
        {
            item.IsPlacing = true;
            heldInitialGridPos = item.GridPos;
            heldCurrentCenteredGridPos = item.GridPos + new Int2(item.GridSize.x / 2, item.GridSize.y / 2);
            validationParameters.Set(item);
        }
        IsDragging = true;
        forcedPlacement = !verifyHitPointInBounds;
        SendPlacing(item, RoomPlacingEvent.State.Begin);
        SendDragEditing(item, dragging: true, valid: false);
        Carry(item);
    }

    /// <summary>
    /// Tries to put the item into the cells around this one. Rooms in the way are raised; those that lose their support are lowered.
    /// </summary>
    public void OnDrag(Int2 draggedCenterPosition, bool force)
    {
        if (Held is not { } item || !force && draggedCenterPosition == heldCurrentCenteredGridPos) return;
        var needsStairs = false;
        // after rooms have been lowered there may be another valid position
        for (var (tries, again) = (0, true); again && tries < 2; tries++)
        {
            needsStairs |= !item.InvalidPlacement;
            item.InvalidPlacement = !item.HasValidLocationAtNewPosition(ref validationParameters, out var gridPos, draggedCenterPosition);
            needsStairs |= !item.InvalidPlacement;
            item.SetGridPosition(gridPos.x, gridPos.y, interpolate: false, skipRenderUpdate: true);
            again = RoomPlacementOperations.DropUnsupported(includePlacingRoomAsASupport: !item.InvalidPlacement);
        }
        if (needsStairs) UpdateStairsAndNav(item, false);
        if (item is not ISpell)
            EventManager.Instance.SendEvent(new RoomDragEditingSelectedGridPosChangedEvent { SelectedGridPos = item.GridPos });
        heldCurrentCenteredGridPos = draggedCenterPosition;
    }

    public void EndDrag()
    {
        IsDragging = false;
        if (Held is not { } item) return;
        var (invalid, changesOutside, stairsChanged) = (item.InvalidPlacement, item.ModifiesSkinning, false);
        if (!invalid)
        {
            ResolvingInvalidPlacement = IsHeldItemBeingPlacedForFirstTime = false;
            BuildItemRenderSetGridPosition.SendMessage(item);
            BuildItemBottomLeftWorldPos = CornerOf(item);
            item.IsPlacing = false;
            SendPlacing(item, RoomPlacingEvent.State.End);
            changesOutside |= forceUpdateStairs;
            stairsChanged = UpdateStairsAndNav(item, forceUpdateStairs);
            Attach(item);
            Report(item, DraggedFromDeck ? PlacementEventTypes.Place : PlacementEventTypes.Move, heldInitialGridPos, item.GridPos);
        }
        SendDragEditing(item, dragging: false, valid: !invalid);
        if (changesOutside) EventManager.Instance.SendEvent(new RoomOnEndPlacementEvent { BuildItem = item });
        if (!invalid) ResolveWhatCantStay(item, stairsChanged);
        else if (!adjustingBuildItemPosition) AdjustBuildItemPositionToStayInCamera(item);
        if (!invalid || IsHeldItemInBuildableArea || !IsRemovable(item)) return;
        // it goes back into the deck, and nobody should wonder why
        if (DraggedFromDeck)
            GameMenu.Instance?.QueueToast(
                PlacementFaults.Tell(item, GridSpaceConvertor.GridPosFromWorldSpace(BuildItemCenterWorldPos)), duplicatesAllowed: false);
        DeleteSelectedBuildItem();
    }

    void OnRoomSelected(IBuildItem item) => BuildItemBottomLeftWorldPos = CornerOf(item);

    void OnRoomDeSelected()
    {
        if (CanUndoPlacement) UnDoPlacement();
    }

    void OnBeginDrag(Vector3 touched) => BeginDrag(touched, true);

    /// <summary>An item that the player was already holding when he entered build mode is picked up at once.</summary>
    void OnModeEntered(GameModeStateEnteredEvent entered)
    {
        if (entered.StateType == typeof(GameModeBuildState) && Held is not null && Fingers.List.Count > 0)
            BeginDrag(RoomSelectionComponent.Instance!.HitPoint, true);
    }

    /// <summary>Called every frame, because the view may move under a finger that doesn't.</summary>
    void OnFingerHeld(Finger finger)
    {
        if (!IsDragging || finger.Index != 0 || Held is not { } item) return;
        BuildItemBottomLeftWorldPos = ScreenInputTransform.GetTouchWorldPosition(finger.Position) - selectBuildItemOffset;
        Carry(item);
        var wasInvalid = item.InvalidPlacement;
        OnDrag(GridSpaceConvertor.GridPosFromWorldSpace(BuildItemCenterWorldPos), false);
        EventManager.Instance.SendEvent(new BuildModeDragUpdateEvent
        {
            Category = CategoryOf(item),
            CardId = Tables.Cards.Find(item.TypeId, CategoryOf(item))?.Id ?? 0,
            ScreenPoint = new((int)finger.Position.X, (int)finger.Position.Y),
            ValidPlacementPosition = !item.InvalidPlacement,
            ValidPlacementPositionChanged = item.InvalidPlacement != wasInvalid,
        });
    }

    void OnFingerUp(Finger finger)
    {
        if (IsDragging && finger.Index == 0) EndDrag();
    }

    /// <summary>The model follows the finger smoothly, while the item itself moves from cell to cell.</summary>
    void Carry(IBuildItem item) =>
        BuildItemRenderWorldPosition.SendMessage(item, ScreenInputTransform.BringTo(CarryingDepth, BuildItemCenterWorldPos), false);

    bool IsOnHeldItem(Vector3 point)
    {
        var (away, size) = (Vector3.Abs(point - BuildItemCenterWorldPos), BuildItemWorldSize / 2);
        return away.X <= size.X && away.Y <= size.Y;
    }

    static Vector3 CornerOf(IBuildItem item) => GridSpaceConvertor.ToWorldSpacePosition(item) with { Z = 0 };

    static CardType CategoryOf(IBuildItem item) => item is ISpell ? CardType.Spell : CardType.Room;

    static void Report(IBuildItem item, string edit, Int2 from, Int2 to)
    {
        if (item is IRoom) SendBackendFortressBuildEvent(edit, item.TypeId, from, to);
    }

    void SendPlacing(IBuildItem item, RoomPlacingEvent.State state) =>
        EventManager.Instance.SendEvent(new RoomPlacingEvent { ForcedPlacement = forcedPlacement, Placing = state, BuildItem = item });

    static void SendDragEditing(IBuildItem item, bool dragging, bool valid) => EventManager.Instance.SendEvent(new BuildModeDragEditingEvent
    {
        Category = CategoryOf(item),
        Dragging = dragging,
        ValidPreviewPlacementPosition = valid,
        BuildItem = item,
    });
}
