using System.Text;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>
/// A battle without a running game, between a stored fortress and a raid party, or a replay. Beside a running game or another battle it
/// needs a <see cref="GameWorld"/> of its own, because all code finds the running battle in the same static property.
/// </summary>
public sealed class HeadlessBattle : IDisposable, CombatMetadataComponent.IDataProvider
{
    readonly bool isReplay;
    readonly ChallengeRow? challenge;
    readonly KingdomBattleInfo? target;
    CombatOutcome outcome;

    /// <param name="layout">The stored layout of the fortress.</param>
    /// <param name="challenge">The challenge whose attackers replace the raid party.</param>
    /// <param name="target">What is attacked on the kingdom map, if the battle is fought there.</param>
    /// <exception cref="LayoutRefusedException">The layout is invalid.</exception>
    public HeadlessBattle(
        string layout, PlayerProfile defender, PlayerProfile attacker, int seed, bool isReplay = false, ChallengeRow? challenge = null,
        KingdomBattleInfo? target = null)
    {
        (this.isReplay, this.challenge, this.target) = (isReplay, challenge, target);
        var components = GameComponentFactory.Instance;
        if (!EventManager.Instance.IsActive) EventManager.Instance.Init();
        CombatStateContainer.RandomSeed = seed;
        components.CreateComponent<CombatMetadataComponent>().SetDataProvider(this);
        components.CreateComponent<CombatDependencyBuilder>();
        components.CreateComponent<FortressGridManager>();
        PlayerFortressStateContainer.IsShown = false;
        components.CreateComponent<PlayerFortressStateContainer>();
        components.CreateComponent<DefendingPlayer>().Profile = defender;
        AttackingPlayer.SetInstance(new Attacker { Profile = attacker });
        CombatEventsGameFinished.AddListener(Finish);
        Sim = new();
        try
        {
            Build(layout, defender);
            Begin(attacker);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public CombatSim Sim { get; }
    public CombatResults Results => Sim.VictoryConditions.CombatResults;

    /// <summary><see cref="CombatOutcome.InProgress"/> while the battle goes on.</summary>
    public CombatOutcome Outcome => outcome;

    bool CombatMetadataComponent.IDataProvider.IsAttackMode => challenge is null;
    bool CombatMetadataComponent.IDataProvider.IsReplay => isReplay;
    bool CombatMetadataComponent.IDataProvider.SkipMulligan { get; set; } = true;
    CampaignLevel? CombatMetadataComponent.IDataProvider.CampaignLevel => null;
    ChallengeRow? CombatMetadataComponent.IDataProvider.Challenge => challenge;
    int CombatMetadataComponent.IDataProvider.SelectedPortal => -1;
    string CombatMetadataComponent.IDataProvider.RevengeBattleId => "";
    KingdomBattleInfo? CombatMetadataComponent.IDataProvider.KingdomBattleInfo => target;
    bool CombatMetadataComponent.IDataProvider.UseIntro => false;

    /// <summary>Lets the attackers enter in the next turn, through the first open portal if none is given.</summary>
    public void Enter(int? portal = null)
    {
        PortalPlacementRegister.Instance.AssignDefaultPortal();
        var entrance = portal ?? PortalPlacementRegister.Instance.SelectedPortalIndex;
        if (challenge is { } attackers) CombatExternalActionBeginDefenseAtPortal.SendMessage(attackers, entrance);
        else CombatExternalActionSpawnSquadAtPortal.SendMessage(entrance);
    }

    public void AdvanceTurn() => Sim.AdvanceTurn();

    public void Dispose()
    {
        if (Accessors.CombatSim is not null) Sim.Deinit();
        (Accessors.Sim, Accessors.CombatSim) = (null, null);
        CombatEventsGameFinished.RemoveListener(Finish);
        AttackingPlayer.SetInstance(null);
        var components = GameComponentFactory.Instance;
        components.DestroyComponent<DefendingPlayer>();
        components.DestroyComponent<PlayerFortressStateContainer>();
        PlayerFortressStateContainer.IsShown = true;
        components.DestroyComponent<FortressGridManager>();
        components.DestroyComponent<CombatDependencyBuilder>();
        components.DestroyComponent<CombatMetadataComponent>();
    }

    static void Build(string layout, PlayerProfile defender)
    {
        string? reason = null;
        EventManager.Instance.AddListener<SceneLoaderEvent>(ShowNoScene);
        try
        {
            FortressJSONSerialization.Deserialize(
                Encoding.UTF8.GetBytes(layout), false, defender, null, 0, announce => announce(), refusal => reason = refusal);
        }
        finally
        {
            EventManager.Instance.RemoveListener<SceneLoaderEvent>(ShowNoScene);
        }
        if (reason is not null) throw new LayoutRefusedException(reason);
        StartAStarScanEvent.SendMessage();
    }

    void Begin(PlayerProfile attacker)
    {
        if (challenge is { } attackers) CombatDependencyBuilder.Instance!.AddAttackers(attackers);
        else CombatDependencyBuilder.Instance!.AddDependenciesAndSetDeck(attacker, attacker.CurrentRaidParty!);
        (Accessors.Sim, Accessors.CombatSim) = (Sim, Sim);
        Sim.Init(isReplay ? CombatConfigOptions.Replay : challenge is null ? CombatConfigOptions.Base : CombatConfigOptions.Defense);
        Sim.FinalizeInit();
        Sim.ResetRandom();
        SimInitializationComplete.SendMessage();
    }

    void Finish(CombatOutcome reached) => outcome = reached;

    static void ShowNoScene(SceneLoaderEvent request) => request.OnComplete?.Invoke();

    sealed class Attacker : IPlayer
    {
        public PlayerProfile? Profile { get; set; }
    }
}
