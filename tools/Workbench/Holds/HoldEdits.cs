/*
 * Puts a seeded series of random edits through the fortress held by the global registers and grid,
 * and has HoldOrder check the result after each one. Run calls Edit, which places a new item or
 * moves or deletes a standing one. An item must go through PickUp before DragTo, because PickUp
 * fills the shared `place` that DragTo reads. PutDown and Delete then recompute the stairs and
 * call SeeToTheRest, which may place a further item and so come back to PutDown or Delete until
 * nothing is left hanging.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Workbench.Holds;

/// <summary>
/// Edits a fortress at random, like a player without a plan: takes things, drags, drops and removes them, and repairs what no longer fits,
/// as the game demands.
/// </summary>
sealed class HoldEdits
{
    const int StepsOfADrag = 3;
    const int TriesToPlace = 20;

    /// <summary>
    /// The choices of an edit are drawn from here, so the seed named in a failure repeats the run
    /// if the fortress starts out the same.
    /// </summary>
    readonly CombatRandom random;
    readonly StairPlacementOperations stairs = new();
    readonly SortedDictionary<string, int> made = [];
    /// <summary>
    /// Belongs to the item picked up last, so only one drag can be under way. The nested Place in
    /// SeeToTheRest may overwrite it because the outer drag is over by then.
    /// </summary>
    RoomPlacementPreviewParams place;

    HoldEdits(int seed)
    {
        random = new(seed);
        stairs.Init();
        // SeeToTheRest takes a spell without a parent for a loose one, so spells that already lie
        // in a room are attached before the first edit.
        foreach (var room in RoomPlacementRegister.Instance) Adopt(room);
    }

    /// <summary>Stops after the first edit that leaves the fortress in an invalid state, and returns which one and why.</summary>
    public static string? Run(int count, int seed, out string summary)
    {
        var edits = new HoldEdits(seed);
        string? disorder = null;
        for (var i = 1; i <= count && disorder is null; i++)
        {
            var edit = edits.Edit();
            // Counted before the check, so the summary includes the edit that broke the fortress.
            edits.made[edit] = edits.made.GetValueOrDefault(edit) + 1;
            if (HoldOrder.Disorder() is { } fault) disorder = $"edit {i} of seed {seed} ({edit}): {fault}";
        }
        summary = string.Join(", ", edits.made.Select(edit => $"{edit.Value} {edit.Key}"));
        return disorder;
    }

    /// <summary>
    /// One edit in three tries a new item. Of the others, four in five move a standing item and one
    /// in five tries to remove it, which makes 8/15 moves and 2/15 removals overall.
    /// </summary>
    string Edit()
    {
        if (random.Next(3) == 0) return NewItem() is not { } item ? "not affordable" : Place(item) ? "built" : "given up";

        IBuildItem[] standing =
        [
            .. RoomPlacementRegister.Instance.Where(room => !room.HasOptions(RoomOptions.StairwellPlaceable)),
            .. HatchPlacementRegister.Instance,
            .. SpellPlacementRegister.Instance,
        ];
        var chosen = standing[random.Next(standing.Length)];
        if (random.Next(5) > 0) return Move(chosen) ? "moved" : "put back";
        if (!IsRemovable(chosen)) return "kept";
        Delete(chosen);
        return "torn down";
    }

    /// <summary>
    /// One draw covers both tables: with 10 rooms and 5 spells, 0 to 9 are room rows and 12 is
    /// spell row 2. A null result is counted by Edit as "not affordable".
    /// </summary>
    IBuildItem? NewItem()
    {
        var (rooms, spells) = (Tables.Rooms.Rows, Tables.Spells.Rows);
        var drawn = random.Next(rooms.Length + spells.Length);
        var (kind, type) =
            drawn >= rooms.Length ? (BuildItemType.Spell, spells[drawn - rooms.Length].Id)
            : !rooms[drawn].IsRemovable ? (BuildItemType.Invalid, 0)
            : (rooms[drawn].IsStairwellPlaceable ? BuildItemType.Hatch : BuildItemType.Room, rooms[drawn].Id);
        var item = BuildItemFactory.CreateBuildItem(kind, type, level: 1);
        // The points left are read while the new item exists. If they are below zero, the item is
        // taken back with Deinit.
        if (item is null || PlayerGamePointsCounter.PointsLeft(CardUtilities.GetCardType(item)) >= 0) return item;
        item.Deinit();
        return null;
    }

    bool Place(IBuildItem item)
    {
        PickUp(item);
        if (DragAbout(item, TriesToPlace)) return PutDown(item);
        Delete(item);
        return false;
    }

    /// <summary>
    /// Falls back step by step: a short drag, the old cell, a longer drag, then every cell. The old
    /// cell has to be checked again, since the drag may have dropped or changed what the item needs
    /// there. An item that fits nowhere is deleted, which still counts as moved.
    /// </summary>
    bool Move(IBuildItem item)
    {
        var before = item.GridPos;
        PickUp(item);
        if (!DragAbout(item, StepsOfADrag)) DragTo(item, before);
        if (item.InvalidPlacement && !DragAbout(item, TriesToPlace) && !TryEveryCell(item))
        {
            Delete(item);
            return true;
        }
        PutDown(item);
        return item.GridPos != before;
    }

    /// <summary>
    /// A spell leaves its room here and gets one again only through Adopt, once it is put down.
    /// </summary>
    void PickUp(IBuildItem item)
    {
        (item as ISpell)?.Parent?.RemoveChild((ISpell)item);
        item.IsPlacing = true;
        place.Set(item);
        EventManager.Instance.SendEvent(new RoomPlacingEvent { Placing = RoomPlacingEvent.State.Begin, BuildItem = item });
    }

    /// <summary>Drags the item some steps across the fortress, and drops it earlier if it fits.</summary>
    bool DragAbout(IBuildItem item, int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            DragTo(item, new(random.Next(Grid.Instance.Width), random.Next(Grid.Instance.Height)));
            // A fitting cell ends the drag only half the time, so items also pass over valid
            // cells. What counts is the last cell: an item that fitted at step 1 but not at the
            // last step returns false.
            if (!item.InvalidPlacement && random.Next(2) == 0) break;
        }
        return !item.InvalidPlacement;
    }

    bool TryEveryCell(IBuildItem item)
    {
        // Both loops test the placement, so the item stays on the first cell that fits.
        for (var x = 0; x < Grid.Instance.Width && item.InvalidPlacement; x++)
            for (var y = 0; y < Grid.Instance.Height && item.InvalidPlacement; y++) DragTo(item, new(x, y));
        return !item.InvalidPlacement;
    }

    void DragTo(IBuildItem item, Int2 cell)
    {
        var changesStairs = false;
        // The first pass always runs. The second runs only if something dropped, because that can
        // change whether the item fits this cell.
        for (var (pass, dropped) = (0, true); pass < 2 && dropped; pass++)
        {
            var wasValid = !item.InvalidPlacement;
            item.InvalidPlacement = !item.HasValidLocationAtNewPosition(ref place, out var position, cell);
            item.SetGridPosition(position.x, position.y, false, true);
            dropped = RoomPlacementOperations.DropUnsupported(!item.InvalidPlacement);
            // Stairs are left alone only if the item was invalid before and after each pass, as it
            // then neither gave up nor took a valid place.
            changesStairs |= wasValid || !item.InvalidPlacement;
        }
        if (changesStairs && item.ModifiesStairs) UpdateStairs();
    }

    bool PutDown(IBuildItem item)
    {
        item.IsPlacing = false;
        EventManager.Instance.SendEvent(new RoomPlacingEvent { Placing = RoomPlacingEvent.State.End, BuildItem = item });
        var hatchHangs = UpdateStairs();
        // A room takes in the spells it now covers. For other items, the room in their cell does
        // so.
        if ((item as IRoom ?? Grid.Instance.Cell(item.GridPos).Room) is { } room) Adopt(room);
        SeeToTheRest(hatchHangs);
        return true;
    }

    void Delete(IBuildItem item)
    {
        // Children are detached, not deleted. SeeToTheRest finds those without a valid place
        // afterwards.
        if (item is ISpell spell) spell.Parent?.RemoveChild(spell);
        (item as IRoom)?.RemoveAllChildren();
        item.InvalidPlacement = false;
        item.Deinit();
        RoomPlacementOperations.DropUnsupported(true);
        SeeToTheRest(UpdateStairs());
    }

    /// <summary>Moves or removes hatches whose stairs nothing else needs, and traps without a floor.</summary>
    void SeeToTheRest(bool hatchHangs)
    {
        var hanging = from stair in RoomPlacementRegister.Instance
                      where stair.TemporarilySupportingHatch
                      select HatchPlacementRegister.Instance.FindWithGridPos(stair.GridPos);
        // Handles one hatch and returns, because Place ends in PutDown or Delete, and both call
        // this method again with fresh stairs. The query runs only if a hatch hangs.
        if (hatchHangs && hanging.FirstOrDefault(hatch => hatch is not null) is { } lost)
        {
            Place(lost);
            return;
        }
        foreach (var spell in SpellPlacementRegister.Instance)
        {
            if (spell.Parent is not null) continue;
            spell.Revalidate();
            if (!spell.InvalidPlacement) continue;
            Place(spell);
            // Leaves the loop at once, since Place may have changed the register it runs over. The
            // nested call looks for the next loose spell.
            return;
        }
    }

    bool UpdateStairs()
    {
        var hatchHangs = stairs.UpdateStairPlacements();
        NavCreationOperations.UpdateNavPlacement();
        return hatchHangs;
    }

    static void Adopt(IRoom room)
    {
        if (room.HasOptions(RoomOptions.StairwellPlaceable)) return;
        foreach (var spell in SpellPlacementRegister.Instance)
        {
            if (spell.Parent == room || !room.ContainsGridPos(spell.GridPos)) continue;
            spell.Revalidate();
            // The offset is relative to the room: a spell at 5, 2 in a room at 4, 2 is stored as
            // 1, 0. HoldOrder.Traps checks the same difference.
            if (!spell.InvalidPlacement) room.AddChild(spell, spell.GridPos - room.GridPos);
        }
    }

    static bool IsRemovable(IBuildItem item) => item is ISpell || Tables.Rooms[item.TypeId].IsRemovable;
}
