using XnaGeometry;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>The type and position of an item, by which it can be made again.</summary>
public readonly record struct BuildItemSummary(int TypeHashId, BuildItemType BuildItemType, Int2 GridPos)
{
    public BuildItemSummary(IBuildItem item) : this(item.TypeId, item.BuildItemType, item.GridPos) { }

    public IBuildItem? Create()
    {
        var item = BuildItemFactory.CreateBuildItem(BuildItemType, TypeHashId, LocalPlayer.LocalProfile.RoomLevel(TypeHashId));
        item?.SetGridPosition(GridPos, false);
        return item;
    }
}
