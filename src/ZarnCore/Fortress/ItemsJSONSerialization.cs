using XnaGeometry;
using ZarnCore.Backend.Model;

namespace ZarnCore.FortressMap;

/// <summary>Loads and saves hatches, then spells and traps.</summary>
public static class ItemsJSONSerialization
{
    public static StoredItem[] Serialize() =>
    [
        .. from item in HatchPlacementRegister.Instance.Concat<IBuildItem>(SpellPlacementRegister.Instance)
           where !item.InvalidPlacement
           select new StoredItem(item.TypeId, item.BuildItemType, item.GridPos.x, item.GridPos.y),
    ];

    public static void Deserialize(IEnumerable<StoredItem> items, PlayerProfile owner)
    {
        foreach (var stored in items)
        {
            // Older layouts store world units. Their spells come last, because they can't be recognised by their position.
            var isOld = stored.Z is not null;
            if (isOld && stored.BuildItemType == BuildItemType.Spell) return;
            var cell = isOld ? GridSpaceConvertor.FromWorldSpace(new(stored.X, stored.Y, 0)) : new Int2(stored.X, stored.Y);
            var item = BuildItemFactory.CreateBuildItem(stored.BuildItemType, stored.TypeHashId, owner.RoomLevel(stored.TypeHashId));
            item!.SetGridPosition(cell, false);
        }
    }
}
