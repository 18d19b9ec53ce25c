using TolmCommon.Core;
using ZarnCore;

namespace ZarnClient.GameModes;

/// <summary>The player rebuilds his fortress.</summary>
public sealed class GameModeBuildState : IGameComponent
{
    /// <summary>The player hasn't chosen a portal, so one is chosen for as long as he builds.</summary>
    bool choseForHim;

    static GameComponentFactory Components => GameComponentFactory.Instance;
    static PortalPlacementRegister Portals => PortalPlacementRegister.Instance;

    public void Create()
    {
        Components.CreateComponent<BuildModeSerialization>();
        Components.CreateComponent<BuildItemPlacerComponent>();
        Components.CreateComponent<BuildModeVFXManager>();
        // so that the player sees the path that raiders will take
        choseForHim = !Portals.SelectedPortalHasPathToThrone;
        if (choseForHim) Portals.SelectedPortalIndex = 0;
    }

    public void Destroy()
    {
        if (choseForHim && PortalPlacementRegister.Initialized && Portals.SelectedPortalIndex == 0) Portals.SelectedPortal = null;
        Components.DestroyComponent<BuildModeVFXManager>();
        Components.DestroyComponent<BuildItemPlacerComponent>();
        Components.DestroyComponent<BuildModeSerialization>();
    }
}
