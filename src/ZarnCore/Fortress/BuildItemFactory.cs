namespace ZarnCore.FortressMap;

public static class BuildItemFactory
{
    /// <summary>Makes an item and adds it to the fortress. The caller has to place it.</summary>
    public static IBuildItem? CreateBuildItem(BuildItemType buildItemType, int definitionId, int level)
    {
        IBuildItem? item = buildItemType switch
        {
            BuildItemType.Spell => SpellBuildItem.CreateSpell(definitionId, level),
            BuildItemType.Hatch => Hatch.CreateHatch(definitionId, level),
            BuildItemType.Room => Room.CreateRoom(definitionId),
            _ => null,
        };
        if (item is not null) item.Level = level;
        return item;
    }
}
