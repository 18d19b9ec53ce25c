using TolmCommon.Client;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;

namespace ZarnCore;

/// <summary>Everything that the current fortress needs is loaded. The argument is its owner's league level, or -1.</summary>
public sealed class LoadFortressDependenciesComplete : StaticBaseEvent<LoadFortressDependenciesComplete, int>;

/// <summary>
/// Loads what a mode needs and calls back, always in a later frame. Models and templates are made by code when they are first shown, so
/// only tables and texts are loaded from files.
/// </summary>
public sealed class OnDemandAssetLoadOp : IGameComponent
{
    readonly LaterCalls later = new();

    public static OnDemandAssetLoadOp Instance { get; private set; } = null!;

    public void Create()
    {
        later.Begin();
        Instance = this;
    }

    public void Destroy()
    {
        Instance = null!;
        later.End();
    }

    /// <summary>What every start needs.</summary>
    public void PreLoad(Action manifestsDone, Action done) => AssetBundleLoader.Instance.LoadManifestsCategory(() =>
    {
        manifestsDone();
        AssetBundleLoader.Instance.LoadPreloadCategory(done);
    });

    public void LoadKingdomMapBundle(Action done) => later.Add(done);

    public void LoadCampaignMap(Action done) => later.Add(done);

    /// <summary>For the fortress that was just loaded. The levels are those of its owner.</summary>
    public void LoadFortressDependencies(Action done, int leagueLevel, int playerLevel) => later.Add(() =>
    {
        LoadFortressDependenciesComplete.SendMessage(leagueLevel);
        StartAStarScanEvent.SendMessage();
        done();
    });

    public void LoadRaidDependancies(Action done) => later.Add(done);

    /// <summary>Restores the player's own fortress after a battle.</summary>
    public void CombatToFortressTransition(Action done, int leagueLevel, int playerLevel)
    {
        GameModeStateMachineContainer.SetNextState(typeof(GameModeCombatToFortressTransition));
        FortressJSONSerialization.DeserializeFromMemoryBuffer(announce => LoadFortressDependencies(() =>
        {
            announce();
            done();
        }, leagueLevel, playerLevel));
    }

    public void TransitionFromKingdomsToFortress(Action done, int leagueLevel, int playerLevel) =>
        CombatToFortressTransition(done, leagueLevel, playerLevel);

    /// <summary>The player may build whatever he has cards for.</summary>
    public void TransitionFromFortressEnvToBuildMode(Action done)
    {
        CombatDependencyBuilder.Instance?.Refresh(LocalPlayer.LocalProfile.PlayerCards);
        GameModeStateMachineContainer.Instance.StateMachine.SetNextState(typeof(GameModeBuildStateEntering));
        later.Add(done);
    }
}
