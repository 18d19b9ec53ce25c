namespace ZarnCore;

/// <summary>The components of modes outside battles: selecting rooms and showing paths.</summary>
public sealed class NonCombatStateContainer() : ModeCategoryContainer(GameModeStateCategory.NonCombat)
{
    protected override void Activate()
    {
        Populate([new("ZarnClient.RoomSelectionComponent"), new("ZarnClient.NavRouteRendererComponent")]);
        CreateTypes();
    }
}
