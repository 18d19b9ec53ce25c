using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>The type and position of an item.</summary>
public readonly record struct BuildItemSummary(int TypeHashId, BuildItemType BuildItemType, Int2 GridPos)
{
    public BuildItemSummary(IBuildItem item) : this(item.TypeId, item.BuildItemType, item.GridPos) { }
}
