/*
 * Draws markers over the fortress: where the held item fits, where copies of a card stand, and
 * where a dragged spell would land. ValidPlacementsPool tests the grid or walks a placement
 * register, and Mark takes a marker from the pool for each hit. Markers store world positions and
 * place themselves on the screen in each late update. Populate only adds markers, so callers have
 * to call Depopulate first.
 */
using System.Numerics;
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using Masks = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace ZarnClient.UI;

/// <summary>Marks a place in the fortress. Either it is free, or other rooms there would have to move.</summary>
public sealed class ValidRoomPlacement : Component
{
    public required SceneObject free, taken;

    Vector3 worldPos, worldSize;

    public void SetData(Vector3 corner, Vector3 size, bool isFree)
    {
        (worldPos, worldSize) = (corner, size);
        free.SetActive(isFree);
        taken.SetActive(!isFree);
    }

    /// <summary>
    /// Repeated each time, so that the marker stays on its place when the camera moves.
    /// </summary>
    protected override void OnLateUpdate() => ScreenRects.Cover(RectTransform, worldPos, worldSize);
}

/// <summary>Marks the places where the held item can be put, or all placed copies of a card.</summary>
public sealed class ValidPlacementsPool(ValidRoomPlacement? template = null) : FluidViewPool<ValidRoomPlacement>(template)
{
    /// <summary>
    /// Created by the first Mark under the screen given then, and reused afterwards.
    /// </summary>
    RectTransform? parent;

    public void Populate(RectTransform screen)
    {
        // Held spells get no markers here; ValidSpellPlacement frames their cell instead.
        if (BuildItemPlacerComponent.Instance?.Held is not { } held || held is ISpell) return;
        for (var y = 0; y < Grid.Instance.Height; y++)
            for (var x = 0; x < Grid.Instance.Width; x++)
                if (Grid.Instance.Cell(x, y) is var cell && MayStandAt(held, cell))
                {
                    // Each marker has the full size of the item, so markers of neighbouring cells
                    // can overlap. Only the corner cell decides between free and taken, and a
                    // hatch always counts as free.
                    Mark(
                        screen,
                        GridSpaceConvertor.ToWorldSpacePosition(cell.Pos),
                        GridSpaceConvertor.ToWorldSpaceScale(held),
                        held is IHatch || cell.Room is null);
                }
    }

    public void PopulateMatchingBuildItems(RectTransform screen, Card card)
    {
        // Hatches are room cards as well, so their case has to come before the general one.
        IEnumerable<IBuildItem> items = card.CardType switch
        {
            CardType.Spell => SpellPlacementRegister.Instance,
            CardType.Room when CardUtilities.IsHatch(card) => HatchPlacementRegister.Instance,
            CardType.Room => RoomPlacementRegister.Instance,
            _ => [],
        };
        foreach (var item in items)
            if (item.TypeId == card.TargetId)
            {
                Mark(
                    screen, GridSpaceConvertor.ToWorldSpacePosition(item) with { Z = 0 }, GridSpaceConvertor.ToWorldSpaceScale(item), true);
            }
    }

    public void Depopulate() => ReleaseAll();

    /// <summary>Whether the item's lower left corner can be in this cell.</summary>
    static bool MayStandAt(IBuildItem held, GridCell cell)
    {
        // The first property bars every item, the second only rooms, since && binds tighter than
        // ||.
        if (cell.HasProperty(Masks.NoRoomPlacement) || held is IRoom && cell.HasProperty(Masks.Stairwell)) return false;
        var place = new RoomPlacementPreviewParams();
        // Set comes first, so that the next line can replace the item's own position with the cell
        // under test. The item itself is ignored, or it would block the places it covers now.
        place.Set(held);
        (place.ApplyRaisedRooms, place.GridPos, place.BuildItemToIgnore) = (false, cell.Pos, held);
        // A room has to fit into the grid with its whole size before its placement is tested.
        // Other items judge the position themselves.
        return held is IRoom
            ? Grid.BoundsCheck(cell.Pos, held.GridSize) && RoomPlacementOperations.IsValidRoomPreviewPlacement(place)
            : held.HasValidLocationAtNewPosition(ref place, out _, cell.Pos);
    }

    void Mark(RectTransform screen, Vector3 corner, Vector3 size, bool isFree)
    {
        if (parent is null)
        {
            parent = new SceneObject("ValidPlacementsPoolParent", new RectTransform()).RectTransform;
            parent.SetParent(screen);
            // As the first sibling the markers lie behind the rest of the screen.
            parent.SetAsFirstSibling();
            GameMenu.SafeAreaInverse(parent.Stretch());
        }
        Acquire(parent, marker => marker.SetData(corner, size, isFree));
    }
}

/// <summary>Draws a frame around the cell in which a dragged spell would be placed.</summary>
public sealed class ValidSpellPlacement : Component
{
    public required RectTransform rootContainer;

    protected override void OnLateUpdate()
    {
        // Only a selected spell that is being placed, and whose place is valid, gets the frame; in
        // all other cases it is hidden.
        var spell = RoomSelectionComponent.Instance?.Selected is ISpell { IsPlacing: true, InvalidPlacement: false } held ? held : null;
        rootContainer.SceneObject.SetActive(spell is not null);
        if (spell is not null)
        {
            ScreenRects.Cover(
                rootContainer,
                GridSpaceConvertor.ToWorldSpacePosition(spell.GridPos),
                GridSpaceConvertor.ToWorldSpaceScale(spell.GridPos) with { Z = 0 });
        }
    }
}
