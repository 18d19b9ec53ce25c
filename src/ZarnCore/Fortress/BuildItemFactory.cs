namespace ZarnCore.FortressMap;

public static class BuildItemFactory
{
    /// <summary>The item belongs to the fortress at once; whoever made it places it.</summary>
    public static IBuildItem? CreateBuildItem(BuildItemType buildItemType, int definitionId, int level)
    {
        IBuildItem? item = buildItemType switch
        {
            BuildItemType.Spell => SpellBuildItem.CreateSpell(definitionId),
            BuildItemType.Hatch => Hatch.CreateHatch(definitionId, level),
            BuildItemType.Room => Room.CreateRoom(definitionId),
            _ => null,
        };
        if (item is not null) item.Level = level;
        return item;
    }
}
