/*
 * Keeps a frame on the item that RoomSelectionComponent holds as selected. The selection messages
 * show or hide it through Show, and OnLateUpdate renews its colour, cancel button, reason and
 * place in each frame, with the help of BuildItemPlacerComponent. While enabled, the widget offers
 * itself as Instance, because overlays of spells in the selected room hang in its rotating
 * container. In build mode these must be handed back to the pool's parent when the room is
 * deselected or loses its children.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using XnaGeometry;
using ZarnClient.Audio;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>
/// Draws a frame around the selected item. If the item can't stay there, the frame shows the reason and a button that undoes the placement.
/// </summary>
public sealed class RoomSelectedWidget : Component
{
    public required SceneObject rootContainer;

    /// <summary>Follows the rotation and size of the item.</summary>
    public required RectTransform rotatingContainer;

    public required Graphic[] frame;

    /// <summary>Shows why the item can't stay in its place.</summary>
    public SceneObject? reason;

    /// <summary>Null on screens where the player can't build.</summary>
    public FluidButton? cancelButton;

    public Color validColor = Ui.Cream, invalidColor = "#FF6A5A";
    public UIAudioClipID selectionAudio = UIAudioClipID.CardTap;

    /// <summary>
    /// Null for a spell or an item without a model. The frame then keeps a neutral rotation and
    /// scale.
    /// </summary>
    Transform? selectedRenderTransform;
    (IBuildItem Item, Int2 Cell)? explained;

    public static RoomSelectedWidget? Instance { get; private set; }

    public RectTransform RotatingContainer => rotatingContainer;

    static IBuildItem? Selected => RoomSelectionComponent.Instance?.Selected;

    /// <summary>What a lesson has put into the player's hand doesn't go back into the deck.</summary>
    static bool CanCancel => BuildItemPlacerComponent.Instance is { IsDragging: false } placer
        && (placer.CanUndoPlacement || placer.CanReturnToDeck && FTUEComponent.Instance is not { HasActiveTutorial: true });

    protected override void OnEnable()
    {
        Instance = this;
        // An item may have been selected before the widget was enabled, and no message would come
        // for it.
        Show(Selected);
        if (cancelButton is not null)
        {
            cancelButton.Clicked.Add(this, OnCancel);
            // Otherwise a press on the button would take the focus from the item's overlay, which
            // would then ask to clear the selection.
            RoomOverlay.AddIgnoreObject(cancelButton.SceneObject);
        }
        RoomSelected.AddListener(this, OnRoomSelected);
        RoomDeSelected.AddListener(this, OnRoomDeselected);
        RemovingAllChildrenFromRoom.AddListener(this, OnRemovingAllChildrenFromRoom);
    }

    protected override void OnDisable()
    {
        // Another widget may have taken the place already, and its entry must stay.
        if (Instance == this) Instance = null;
        if (cancelButton is null) return;
        RoomOverlay.RemoveIgnoreObject(cancelButton.SceneObject);
    }

    protected override void OnLateUpdate()
    {
        if (Selected is not { } item) return;
        foreach (var part in frame) part.Color = item.InvalidPlacement ? invalidColor : validColor;
        cancelButton?.SceneObject.SetActive(CanCancel);
        ExplainWrongPlace(item);
        var size = GridSpaceConvertor.ToWorldSpaceScale(item);
        // A model's position is its middle, so half the size is taken off: a middle at 50 and a
        // width of 20 give 40. Otherwise the placer knows the corner, and without a placer the
        // grid does.
        var corner = selectedRenderTransform is { } model && item is not ISpell
            ? model.Position - size / 2 - new Vector3(0, 0, GridSpaceConvertor.CentreOf(item).Z)
            : BuildItemPlacerComponent.Instance?.BuildItemBottomLeftWorldPos
                ?? GridSpaceConvertor.ToWorldSpacePosition(item) with { Z = 0 };
        ScreenRects.Cover(rootContainer.RectTransform, corner, size);
        rotatingContainer.LocalRotation = selectedRenderTransform?.LocalRotation ?? Quaternion.Identity;
        rotatingContainer.LocalScale = selectedRenderTransform?.LocalScale ?? Vector3.One;
    }

    void ExplainWrongPlace(IBuildItem item)
    {
        if (reason is null || BuildItemPlacerComponent.Instance is not { } placer) return;
        reason.SetActive(item.InvalidPlacement);
        var cell = GridSpaceConvertor.GridPosFromWorldSpace(placer.BuildItemCenterWorldPos);
        // The text is made anew only for another item or cell. Dragging within one cell keeps it,
        // and a step from cell (3, 2) to (4, 2) replaces it.
        if (!item.InvalidPlacement || explained == (item, cell)) return;
        explained = (item, cell);
        reason.Part<FluidText>().Text = PlacementFaults.Tell(item, cell);
    }

    void Show(IBuildItem? item)
    {
        rootContainer.SetActive(item is not null);
        // OnLateUpdate returns early when nothing is selected, so the button has to be switched
        // off here. With an item, it decides again in each frame.
        cancelButton?.SceneObject.SetActive(false);
        selectedRenderTransform = item is ISpell ? null : BuildItemUtilities.GetRootModelTransform(item);
    }

    void OnRoomSelected(IBuildItem item)
    {
        Show(item);
        AudioManager.Instance?.PlayUIAudio(selectionAudio);
    }

    void OnRoomDeselected()
    {
        // The spells leave before the frame is hidden. For an item that isn't a room the cast
        // gives null, and nothing moves.
        LetSpellsGo(Selected as IRoom);
        Show(null);
    }

    void OnRemovingAllChildrenFromRoom(IRoom room)
    {
        if (room == Selected) LetSpellsGo(room);
    }

    static void LetSpellsGo(IRoom? room)
    {
        if (room?.Children is not { } spells || !BuildItemUtilities.InBuildMode) return;
        // The argument sends each overlay to the pool's parent even while the spell still names
        // this room as its own.
        foreach (var spell in spells.Keys) RoomOverlayPool.Instance?.GetRoomOverlay(spell)?.UpdateParent(true);
    }

    static void OnCancel() => BuildItemPlacerComponent.Instance?.UnDoPlacement();
}
