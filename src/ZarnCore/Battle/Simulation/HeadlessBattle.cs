using System.Text;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>
/// A battle without a screen, between a stored fortress and a raid party, or a replay. It has a world of its own, so it disturbs neither
/// the running game nor other battles. What asks for the running battle, such as <see cref="CombatUtilities"/>, has to enter that world.
/// </summary>
public sealed class HeadlessBattle : CombatMetadataComponent.IDataProvider
{
    readonly string layout;
    readonly bool isReplay;
    readonly ChallengeRow? challenge;
    readonly KingdomBattleInfo? target;

    /// <param name="layout">The stored layout of the fortress.</param>
    /// <param name="challenge">The challenge whose attackers replace the raid party.</param>
    /// <param name="target">What is attacked on the kingdom map, if the battle is fought there.</param>
    /// <exception cref="LayoutRefusedException">The layout is invalid.</exception>
    public HeadlessBattle(
        string layout, PlayerProfile defender, PlayerProfile attacker, int seed, ChallengeRow? challenge = null,
        KingdomBattleInfo? target = null)
        : this(layout, defender, attacker, seed, null, challenge, target) { }

    HeadlessBattle(
        string? layout, PlayerProfile defender, PlayerProfile attacker, int seed, byte[]? recording, ChallengeRow? challenge,
        KingdomBattleInfo? target)
    {
        (isReplay, this.challenge, this.target) = (recording is not null, challenge, target);
        using var inside = World.Enter();
        Sim = new();
        this.layout = layout ?? Encoding.UTF8.GetString(recording.AsSpan(CombatReplaySerialization.Unwrap(recording!)));
        EventManager.Instance.Init();
        PrepareComponents(defender, attacker);
        CombatStateContainer.RandomSeed = seed;
        KingdomsStateContainer.IsInKingdoms = target is not null;
        CombatEventsGameFinished.AddListener(outcome => Outcome = outcome);
        Build(defender);
        Begin(attacker);
    }

    public GameWorld World { get; } = new();
    public CombatSim Sim { get; }
    public CombatResults Results => Sim.VictoryConditions.CombatResults;

    /// <summary><see cref="CombatOutcome.InProgress"/> while the battle goes on.</summary>
    public CombatOutcome Outcome { get; private set; }

    /// <summary>The checksum of all that must be equal in a replay at this moment.</summary>
    public string Checksum
    {
        get
        {
            using var inside = World.Enter();
            return Convert.ToHexStringLower(CombatReplaySerialization.GetEndOfTickCheckSum());
        }
    }

    /// <summary>The indexes of the portals that raiders can use.</summary>
    public List<int> OpenPortals
    {
        get
        {
            using var inside = World.Enter();
            var portals = PortalPlacementRegister.Instance;
            return [.. portals.Where(portal => portal.Enabled).Select(portals.PortalIndex)];
        }
    }

    /// <summary>The same, beginning with the one from which the way to the seat is the shortest.</summary>
    public List<int> PortalsByWay
    {
        get
        {
            using var inside = World.Enter();
            return [.. OpenPortals.OrderBy(portal => LengthOfWay(PortalPlacementRegister.Instance.PortalByIndex(portal)!))];
        }
    }

    bool CombatMetadataComponent.IDataProvider.IsAttackMode => challenge is null;
    bool CombatMetadataComponent.IDataProvider.IsReplay => isReplay;
    bool CombatMetadataComponent.IDataProvider.SkipMulligan { get; set; } = true;
    CampaignLevel? CombatMetadataComponent.IDataProvider.CampaignLevel => challenge is { IsCampaignBattle: true }
        ? Tables.Chapters.Rows.SelectMany(chapter => chapter.Levels).FirstOrDefault(level => level.ChallengeId == challenge.Id)
        : null;

    ChallengeRow? CombatMetadataComponent.IDataProvider.Challenge => challenge;
    int CombatMetadataComponent.IDataProvider.SelectedPortal => -1;
    string CombatMetadataComponent.IDataProvider.RevengeBattleId => "";
    KingdomBattleInfo? CombatMetadataComponent.IDataProvider.KingdomBattleInfo => target;
    bool CombatMetadataComponent.IDataProvider.UseIntro => false;

    /// <summary>Repeats a recorded battle between the same two.</summary>
    /// <exception cref="TolmCommon.Core.Records.RecordException">The recording is incomplete or damaged.</exception>
    public static HeadlessBattle Replay(
        byte[] recording, PlayerProfile defender, PlayerProfile attacker, int seed, KingdomBattleInfo? target = null) =>
        new(null, defender, attacker, seed, recording, null, target);

    /// <summary>Lets the attackers enter in the next turn, through the first open portal if none is given.</summary>
    public void Enter(int? portal = null)
    {
        using var inside = World.Enter();
        PortalPlacementRegister.Instance.AssignDefaultPortal();
        var entrance = portal ?? PortalPlacementRegister.Instance.SelectedPortalIndex;
        if (challenge is { } attackers) CombatExternalActionBeginDefenseAtPortal.SendMessage(attackers, entrance);
        else CombatExternalActionSpawnSquadAtPortal.SendMessage(entrance);
    }

    /// <param name="cards">Whoever plays the attacker's cards, before the turn begins.</param>
    public void AdvanceTurn(ICardPlayer? cards = null)
    {
        using var inside = World.Enter();
        cards?.Play(Sim);
        Sim.AdvanceTurn();
    }

    public void FightToTheEnd(ICardPlayer? cards = null)
    {
        while (Outcome == CombatOutcome.InProgress) AdvanceTurn(cards);
    }

    /// <summary>What a replay needs beside the two players and the seed. The recording ends with it.</summary>
    public byte[] TakeRecording()
    {
        using var inside = World.Enter();
        return CombatReplaySerialization.Wrap(CombatReplaySerialization.Serialize(), layout);
    }

    int LengthOfWay(IPortal portal)
    {
        Sim.TargetingManager.GetBestPathFromPortal(portal, static _ => { });
        Accessors.AStarManager!.CompletePaths();
        return Sim.TargetingManager.GetBestPathFromPortal(portal, static _ => { }) is { Count: > 0 } way ? way.Count : int.MaxValue;
    }

    void PrepareComponents(PlayerProfile defender, PlayerProfile attacker)
    {
        var components = GameComponentFactory.Instance;
        components.CreateComponent<CombatMetadataComponent>().SetDataProvider(this);
        components.CreateComponent<CombatDependencyBuilder>();
        components.CreateComponent<FortressGridManager>();
        components.CreateComponent<PlayerFortressStateContainer>();
        components.CreateComponent<DefendingPlayer>().Profile = defender;
        AttackingPlayer.SetInstance(new Attacker { Profile = attacker });
    }

    void Build(PlayerProfile defender)
    {
        string? reason = null;
        EventManager.Instance.AddListener<SceneLoaderEvent>(request => request.OnComplete?.Invoke());
        FortressJSONSerialization.Deserialize(
            Encoding.UTF8.GetBytes(layout), false, defender, 0, announce => announce(), refusal => reason = refusal);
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

    sealed class Attacker : IPlayer
    {
        public PlayerProfile? Profile { get; set; }
    }
}
