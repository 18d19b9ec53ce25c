namespace ZarnCore;

/// <summary>What the modes outside battle share: choosing rooms and seeing ways.</summary>
public sealed class NonCombatStateContainer() : ModeCategoryContainer(GameModeStateCategory.NonCombat)
{
    protected override void Activate()
    {
        Populate([new("ZarnClient.RoomSelectionComponent"), new("ZarnClient.NavRouteRendererComponent")]);
        CreateTypes();
    }
}
