namespace ZarnCore;

/// <summary>Life in the player's own fortress while nobody attacks it.</summary>
public sealed class FortressEnvStateContainer() : ModeCategoryContainer(GameModeStateCategory.FortressEnvSim)
{
    protected override void Activate()
    {
        Populate([new("ZarnClient.FortressEnvSimMode"), new("ZarnClient.PathPreview")]);
        CreateTypes();
    }
}
