using System.Numerics;
using Engine;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using Masks = ZarnCore.FortressMap.GridCell.PropertiesMasks;

namespace ZarnClient.UI;

/// <summary>Marks a place in the fortress: one that is free, or one where others would make room.</summary>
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

    protected override void OnLateUpdate() => ScreenRects.Cover(RectTransform, worldPos, worldSize);
}

/// <summary>Marks where the held item may stand, or where the copies of a card do.</summary>
public sealed class ValidPlacementsPool(ValidRoomPlacement? template = null) : FluidViewPool<ValidRoomPlacement>(template)
{
    RectTransform? parent;

    public void Populate(RectTransform screen)
    {
        if (BuildItemPlacerComponent.Instance?.Held is not { } held || held is ISpell) return;
        for (var y = 0; y < Grid.Instance.Height; y++)
            for (var x = 0; x < Grid.Instance.Width; x++)
                if (Grid.Instance.Cell(x, y) is var cell && MayStandAt(held, cell))
                    Mark(screen, GridSpaceConvertor.ToWorldSpacePosition(cell.Pos), GridSpaceConvertor.ToWorldSpaceScale(held), held is IHatch || cell.Room is null);
    }

    public void PopulateMatchingBuildItems(RectTransform screen, Card card)
    {
        IEnumerable<IBuildItem> items = card.CardType switch
        {
            CardType.Spell => SpellPlacementRegister.Instance,
            CardType.Room when CardUtilities.IsHatch(card) => HatchPlacementRegister.Instance,
            CardType.Room => RoomPlacementRegister.Instance,
            _ => [],
        };
        foreach (var item in items)
            if (item.TypeId == card.TargetId) Mark(screen, GridSpaceConvertor.ToWorldSpacePosition(item) with { Z = 0 }, GridSpaceConvertor.ToWorldSpaceScale(item), true);
    }

    public void Depopulate() => ReleaseAll();

    /// <summary>With its lower left corner in that cell.</summary>
    static bool MayStandAt(IBuildItem held, GridCell cell)
    {
        if (cell.HasProperty(Masks.NoRoomPlacement) || held is IRoom && cell.HasProperty(Masks.Stairwell)) return false;
        var place = new RoomPlacementPreviewParams();
        place.Set(held);
        (place.ApplyRaisedRooms, place.GridPos, place.BuildItemToIgnore) = (false, cell.Pos, held);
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
            parent.SetAsFirstSibling();
            GameMenu.SafeAreaInverse(parent.Stretch());
        }
        Acquire(parent, marker => marker.SetData(corner, size, isFree));
    }
}

/// <summary>Frames the cell that a dragged spell will go to.</summary>
public sealed class ValidSpellPlacement : Component
{
    public required RectTransform rootContainer;

    protected override void OnLateUpdate()
    {
        var spell = RoomSelectionComponent.Instance?.Selected is ISpell { IsPlacing: true, InvalidPlacement: false } held ? held : null;
        rootContainer.SceneObject.SetActive(spell is not null);
        if (spell is not null) ScreenRects.Cover(rootContainer, GridSpaceConvertor.ToWorldSpacePosition(spell.GridPos), GridSpaceConvertor.ToWorldSpaceScale(spell.GridPos) with { Z = 0 });
    }
}
