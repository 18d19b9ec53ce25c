using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using ZarnCore.GameModes;

namespace ZarnCore;

/// <summary>Everything that the current fortress needs is loaded. The argument is its owner's league level, or -1.</summary>
public sealed class LoadFortressDependenciesComplete : StaticBaseEvent<LoadFortressDependenciesComplete, int>;

/// <summary>
/// Loads what each place in the game needs, and lets go of what the player has left behind. Nothing breaks if a load is forgotten: then the
/// files are read when they are first shown.
/// </summary>
public sealed class OnDemandAssetLoadOp : IGameComponent
{
    const string OnDemand = "ondemand", KingdomMap = "kingdommap";

    readonly LoadedArea fortress = new(OnDemand, "LoadFortressDependencies"), raidParty = new(OnDemand, "LoadRaidDependencies");
    readonly LoadedArea cardDetail = new(OnDemand, "Load3DUI"), campaignMap = new(OnDemand, "LoadCampaignMap");
    readonly LoadedArea kingdomMap = new(KingdomMap, "LoadKingdomMapBundle"), lessons = new("ftueaudio", "FTUEBundle");

    public static OnDemandAssetLoadOp Instance { get; private set; } = null!;

    public void Create() => Instance = this;
    public void Destroy() => Instance = null!;

    /// <summary>What every start needs.</summary>
    public void PreLoad(Action manifestsDone, Action done) => AssetBundleLoader.Instance.LoadManifestsCategory(() =>
    {
        manifestsDone();
        AssetBundleLoader.Instance.LoadPreloadCategory(done);
    });

    public void LoadKingdomMapBundle(Action done) => kingdomMap.Load(null, done);

    /// <param name="map">The name of the chapter's map.</param>
    public void LoadCampaignMap(string map, Action done) => campaignMap.Load([map.ToLowerInvariant()], done);

    public void UnloadCampaignMap() => campaignMap.Unload();

    /// <summary>The music of lessons.</summary>
    public void LoadFTUEBundle(Action done) => lessons.Load(null, done);

    /// <summary>For a page that shows the card's model.</summary>
    public void Load3DUI(Card card, Action done) => cardDetail.Load(AssetsLoadListBuilder.CardBundles3DUI(card), done);

    public void Unload3DUI() => cardDetail.Unload();

    /// <summary>For the fortress that was just loaded. The levels are those of its owner.</summary>
    public void LoadFortressDependencies(Action done, int leagueLevel, int playerLevel) => fortress.Load(
        [
            .. AssetsLoadListBuilder.TroopBundleListFromDependencies(),
            .. AssetsLoadListBuilder.RoomsBundleListFromFortressLayout(),
            .. AssetsLoadListBuilder.SkinAndLeagueProps(leagueLevel, playerLevel),
        ],
        () =>
        {
            AssetBundleLoader.Instance.ForgetStrays(OnDemand, KingdomMap);
            LoadFortressDependenciesComplete.SendMessage(leagueLevel);
            StartAStarScanEvent.SendMessage();
            done();
        });

    /// <summary>For a battle whose attackers are known.</summary>
    public void LoadRaidDependancies(Action done) => raidParty.Load(AssetsLoadListBuilder.TroopBundleListFromDependencies(), done);

    /// <summary>Restores the player's own fortress after a battle.</summary>
    public void CombatToFortressTransition(Action done, int leagueLevel, int playerLevel)
    {
        GameModeStateMachineContainer.SetNextState(typeof(GameModeCombatToFortressTransition));
        raidParty.Unload();
        FortressJSONSerialization.DeserializeFromMemoryBuffer(announce => LoadFortressDependencies(() =>
        {
            announce();
            done();
        }, leagueLevel, playerLevel));
    }

    public void TransitionFromKingdomsToFortress(Action done, int leagueLevel, int playerLevel)
    {
        kingdomMap.Unload();
        CombatToFortressTransition(done, leagueLevel, playerLevel);
    }

    /// <summary>The player may build whatever he has cards for.</summary>
    public void TransitionFromFortressEnvToBuildMode(Action done)
    {
        CombatDependencyBuilder.Instance?.Refresh(LocalPlayer.LocalProfile.PlayerCards);
        GameModeStateMachineContainer.Instance.StateMachine.SetNextState(typeof(GameModeBuildStateEntering));
        fortress.Load(
            [
                .. AssetsLoadListBuilder.TroopBundleListFromDependencies(),
                .. AssetsLoadListBuilder.RoomsBundlesFromLocalPlayerCards(),
                .. OwnProps,
            ],
            done);
    }

    /// <summary>From now on only what stands in the fortress is needed.</summary>
    public void TransitionFromBuildModeToFortressEnv()
    {
        CombatDependencyBuilder.Instance?.Clear();
        CombatDependencyBuilder.Instance?.BuildDependenciesOnly();
        fortress.Load(
            [
                .. AssetsLoadListBuilder.TroopBundleListFromDependencies(),
                .. AssetsLoadListBuilder.RoomsBundleListFromFortressLayout(),
                .. OwnProps,
            ],
            () => { });
    }

    static IEnumerable<string> OwnProps =>
        AssetsLoadListBuilder.SkinAndLeagueProps(LocalPlayer.LocalProfile.LeagueLevel, LocalPlayer.LocalProfile.Level);
}
