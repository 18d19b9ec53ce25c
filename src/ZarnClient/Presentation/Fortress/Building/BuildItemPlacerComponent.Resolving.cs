/*
 * Carries out what follows when an item is deleted, put back or dropped. Deleting an item, like a
 * valid drop in EndDrag, updates the stairs and then calls ResolveWhatCantStay, which picks a
 * stranded hatch or spell and makes it the held item through the usual BeginDrag and EndDrag. The
 * flags ResolvingInvalidPlacement, deletingBuildItem and adjustingBuildItemPosition stop these
 * nested calls from undoing or repeating each other, so the order in which they are set matters.
 */
using System.Numerics;
using Engine.Graphics;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using static ZarnCore.FortressMap.GridSpaceConvertor;

namespace ZarnClient;

/// <summary>The consequences of an edit: spells that move with a room, stairs, items that can't stay where they are, and undoing.</summary>
public sealed partial class BuildItemPlacerComponent
{
    /// <summary>Only an item that already had a place can return there. If a tutorial needs it in its new place, it can't.</summary>
    public bool CanUndoPlacement =>
        !ResolvingInvalidPlacement && !deletingBuildItem && Held is { IsPlacing: true } && !DraggedFromDeck
        && (RoomPlacementOperations.TargetCell is not { } target || target.Pos == heldInitialGridPos);

    /// <summary>Something new was dropped where it can't stay.</summary>
    public bool CanReturnToDeck => !IsDragging && DraggedFromDeck && Held is { InvalidPlacement: true };

    public void UnDoPlacement()
    {
        // A new item has no cell to go back to. Any other goes through the same steps as a drag by
        // the player, so that stairs, spells and the model follow.
        if (DraggedFromDeck)
        {
            DeleteSelectedBuildItem();
            return;
        }
        OnDrag(heldInitialGridPos, false);
        EndDrag();
    }

    public void DeleteSelectedBuildItem()
    {
        if (Held is not { } item) return;
        // While something is being resolved, the edit that caused it has already announced the
        // change.
        if (item is not ISpell && !ResolvingInvalidPlacement) NotifyFortressStateChanging(true);
        // Deselecting the item below raises RoomDeSelected, whose handler would try to undo the
        // placement if this flag weren't set.
        deletingBuildItem = true;
        // Read before the next line clears the flag; an item that never had a place isn't reported
        // as removed.
        var wasPlaced = !IsHeldItemBeingPlacedForFirstTime;
        IsHeldItemBeingPlacedForFirstTime = ResolvingInvalidPlacement = false;
        // A deleted spell leaves its room, and a deleted room lets go of its spells. Without a
        // parent, these are checked in ResolveWhatCantStay.
        Detach(item as ISpell);
        (item as IRoom)?.RemoveAllChildren();
        EventManager.Instance.SendEvent(new BuildModeTrashedRoom { BuildItem = item });
        item.InvalidPlacement = false;
        item.Deinit();
        RoomPlacementOperations.DropUnsupported(includePlacingRoomAsASupport: true);
        if (wasPlaced) Report(item, BuildModeBackendEvent.PlacementEventTypes.Remove, item.GridPos, OutOfTheDeck);
        var stairsChanged = UpdateStairsAndNav(item, forceUpdateStairs);
        RoomSelectionComponent.Instance!.RequestNewSelection(null, true);
        EventManager.Instance.SendEvent(new RoomOnEndPlacementEvent());
        deletingBuildItem = false;
        ResolveWhatCantStay(item, stairsChanged);
    }

    /// <summary>
    /// Spells can go at any time, other items if their table entry allows it or while the held item
    /// has never had a place. Null gives false.
    /// </summary>
    public bool IsRemovable(IBuildItem? item) =>
        item is ISpell
        || item is not null && (IsHeldItemBeingPlacedForFirstTime || Tables.Rooms[item.TypeId].IsRemovable);

    /// <summary>Whether the middle of the item is over ground that the player has unlocked.</summary>
    public bool IsHeldItemInBuildableArea
    {
        get
        {
            var (at, grid) = (BuildItemCenterWorldPos, Grid.Instance);
            var isAbove = at.Y >= grid.AbovegroundStartInWorldHeight;
            var columns = isAbove ? grid.AboveGroundValidColumnRange : grid.BelowGroundValidColumnRange;
            // A negative column means that nothing is unlocked on this side of the ground.
            if (Held is null || columns.x < 0 || columns.y < 0 || !isAbove && at.Y < grid.UndergroundStartInWorldHeight) return false;
            var (min, max) = (grid.MinBuildableGridPos, grid.MaxBuildableGridPos);
            // The narrower of the two ranges counts: with columns 2 to 9 unlocked and 4 to 12
            // buildable, 4 to 9 remain. The upper corner is taken at the right and top of its
            // cell, so that the last cell belongs to the area.
            var lower = GridSpaceConvertor.ToWorldSpacePosition(new Int2(Math.Max(columns.x, min.x), min.y));
            var upper = GridSpaceConvertor.ToWorldSpacePosition(
                new Int2(Math.Min(columns.y, max.x), max.y), SubCellPositions.RightVertical | SubCellPositions.TopHoriz);
            return at.X >= lower.X && at.Y >= lower.Y && at.X <= upper.X && at.Y <= upper.Y;
        }
    }

    /// <summary>Guards are removed while the fortress is being changed.</summary>
    public static void NotifyFortressStateChanging(bool start)
    {
        if (start) KillPathPreview.SendMessage();
        FortressStateChanging.SendMessage(start);
    }

    /// <summary>Hatches without stairs come first, then spells without a floor, one at a time.</summary>
    void ResolveWhatCantStay(IBuildItem edited, bool stairsChanged)
    {
        if (stairsChanged)
        {
            var stairs = RoomPlacementRegister.Instance.Where(room => room.TemporarilySupportingHatch)
                .Select(room => room.GridPos).ToList();
            foreach (var cell in stairs)
            {
                if (HatchPlacementRegister.Instance.FirstOrDefault(hatch => hatch.GridPos == cell) is not { } stranded) continue;
                ResolveInvalidPlacement(stranded);
                break;
            }
            // Spells and the closing notice wait: they have their turn when a later edit leaves
            // the stairs unchanged.
            return;
        }
        foreach (var spell in SpellPlacementRegister.Instance)
        {
            // A spell with a parent has moved along with its room.
            if (spell.Parent is not null) continue;
            spell.Revalidate();
            if (!spell.InvalidPlacement) continue;
            SetBuildModePalette.SendMessage(CardType.Spell);
            ResolveInvalidPlacement(spell);
            break;
        }
        // Also reached after a stranded spell was picked up, as the break only leaves the loop.
        // Editing a spell announces no start, so it announces no end.
        if (edited is not ISpell) NotifyFortressStateChanging(false);
    }

    void ResolveInvalidPlacement(IBuildItem item)
    {
        // Set first, so that the change of selection undoes nothing and BeginDrag doesn't announce
        // the change a second time.
        ResolvingInvalidPlacement = true;
        RoomSelectionComponent.Instance!.RequestNewSelection(item, false);
        BeginDrag(default, false);
        // BeginDrag has just stored this cell as the current one, so without force OnDrag would
        // return before checking the hatch. Spells were checked by the caller.
        if (item is IHatch) OnDrag(GridSpaceConvertor.GridPosFromWorldSpace(BuildItemCenterWorldPos), true);
        EndDrag();
        // Makes the next drop update the stairs even if the hatch itself doesn't modify them,
        // which finds further stranded hatches. It follows EndDrag because a stair update there
        // clears the flag.
        forceUpdateStairs |= item is IHatch;
    }

    /// <summary>An item that was dropped outside the screen is moved back by half a cell.</summary>
    void AdjustBuildItemPositionToStayInCamera(IBuildItem item)
    {
        if (World.Camera is not { } camera) return;
        // The position is a share of the picture: at 1.1 across, Inwards gives -1 and the item
        // moves left; between 0 and 1 it gives 0.
        var at = camera.ToPicture(BuildItemCenterWorldPos);
        var (step, cell) = (AStarInterface.NodeDistance / 2, item.GridCellToNavNodeScaler);
        var shift = new Vector3(step * cell.x * Inwards(at.X), step * cell.y * Inwards(at.Y), 0);
        if (shift == default) return;
        // Keeps EndDrag from calling this method again if the new position is invalid too, so
        // there is one step for each drop.
        adjustingBuildItemPosition = true;
        BeginDrag(default, false);
        BuildItemBottomLeftWorldPos += shift;
        Carry(item);
        OnDrag(GridSpaceConvertor.GridPosFromWorldSpace(BuildItemCenterWorldPos), false);
        EndDrag();
        adjustingBuildItemPosition = false;

        static int Inwards(float share) => share <= 0 ? 1 : share >= 1 ? -1 : 0;
    }

    /// <summary>Returns whether some stairs now exist only because of a hatch.</summary>
    bool UpdateStairsAndNav(IBuildItem item, bool force)
    {
        // An early return leaves a pending forceUpdateStairs as it is, for a later call to meet.
        if (!force && !item.ModifiesStairs) return false;
        var stairsChanged = stairPlacement.UpdateStairPlacements();
        NavCreationOperations.UpdateNavPlacement();
        forceUpdateStairs = false;
        return stairsChanged;
    }

    // spells move with the room that they are in

    static void Attach(IBuildItem item)
    {
        if (item is IRoom room)
        {
            Adopt(room, spell =>
            {
                // It is already a child of this room and must not be added twice.
                if (spell.Parent == room) return false;
                spell.Revalidate();
                return !spell.InvalidPlacement;
            });
        }
        else if (item is ISpell spell)
        {
            // The old room has to let go first. In a stairwell, or outside any room, the spell
            // then stays without a parent.
            Detach(spell);
            if (Grid.Instance.CellVerified(spell.GridPos) is { Room: { } home } cell
                && !cell.HasProperty(GridCell.PropertiesMasks.Stairwell))
            {
                home.AddChild(spell, spell.GridPos - home.GridPos);
            }
        }
    }

    static void Adopt(IRoom room, Func<ISpell, bool> which)
    {
        // The child's place is relative to the room: a spell at (7, 3) in a room at (5, 3) gets
        // (2, 0).
        foreach (var spell in SpellPlacementRegister.Instance)
            if (room.ContainsGridPos(spell.GridPos) && which(spell)) room.AddChild(spell, spell.GridPos - room.GridPos);
    }

    static void Detach(ISpell? spell) => spell?.Parent?.RemoveChild(spell);
}
