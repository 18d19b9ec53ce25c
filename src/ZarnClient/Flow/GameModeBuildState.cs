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
    }

    public void Destroy()
    {
        Components.DestroyComponent<BuildModeVFXManager>();
        Components.DestroyComponent<BuildItemPlacerComponent>();
        Components.DestroyComponent<BuildModeSerialization>();
    }
}
