using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>The player rebuilds his fortress.</summary>
public sealed class GameModeBuildState : IGameComponent
{
    static GameComponentFactory Components => GameComponentFactory.Instance;

    public void Create()
    {
        Components.CreateComponent<BuildModeSerialization>();
        Components.CreateComponent<BuildItemPlacerComponent>();
        Components.CreateComponent<BuildModeVFXManager>();
        // so that the player sees the path that raiders will take
        if (!PortalPlacementRegister.Instance.SelectedPortalHasPathToThrone) PortalPlacementRegister.Instance.SelectedPortalIndex = 0;
    }

    public void Destroy()
    {
        Components.DestroyComponent<BuildModeVFXManager>();
        Components.DestroyComponent<BuildItemPlacerComponent>();
        Components.DestroyComponent<BuildModeSerialization>();
    }
}
