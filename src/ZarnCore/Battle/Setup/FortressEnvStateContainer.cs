namespace ZarnCore;

/// <summary>The components for the player's own fortress between battles.</summary>
public sealed class FortressEnvStateContainer() : ModeCategoryContainer(GameModeStateCategory.FortressEnvSim)
{
    protected override void Activate()
    {
        Populate([new("ZarnClient.FortressEnvSimMode"), new("ZarnClient.PathPreview")]);
        CreateTypes();
    }
}
