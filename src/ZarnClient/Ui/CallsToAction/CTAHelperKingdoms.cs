/*
 * Works out the flags of the kingdom button from the player's map, stone, vaults and seasons, and
 * lets other code ask whether the walls can be raised or repaired. Events and a timer all lead to
 * UpdateCTAs, which recalculates the flags for that one key. What the player has already looked at
 * is kept in fields for buildings, harvesters and walls, and as custom user data for gatekeeper
 * seasons. MarkWallsAsSeen and MarkGateKeeperEventAsSeen record such looks; for buildings the
 * inventory mode event does so.
 */
using Engine;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnClient.UI.CTATypeKingdom;

namespace ZarnClient.UI;

/// <summary>
/// Sets the markers for what the player can do on the kingdom map. Nobody has to build or gather, so the ways there stop calling once he
/// has looked.
/// </summary>
public sealed class CTAHelperKingdoms : IGameComponent
{
    const float SecondsBetweenLooks = 10;

    static readonly CTAKey Key = new(CTACategory.KingdomRootButton);
    /// <summary>
    /// SeenKey turns the position in this array into a saved key, so swapping the two would swap
    /// their last seen seasons.
    /// </summary>
    static readonly EventType[] GateKeepers = [EventType.GateKeeper1, EventType.GateKeeper2];

    /// <summary>What could be built when the player last looked at his buildings, and which of them were full.</summary>
    HashSet<int> offeredBuildings = [];
    /// <summary>
    /// Harvesters that were full when the map was last looked at. HasNewHarvest drops those that
    /// are no longer full.
    /// </summary>
    HashSet<Hex> seenHarvests = [];

    (int Level, int Health) seenWalls;
    double nextLook;

    public static CTAHelperKingdoms? Instance { get; private set; }

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static int StonePerHealth => Tuning.Kingdom.StonePerHealth;

    /// <summary>
    /// Raising needs a wall row for the next level: if there is none, Cost is null and the
    /// comparison is false, so the top level can't be raised.
    /// </summary>
    public static bool CanUpgradeFortress => Player.KingdomMap?.FortressInfo is { } fortress && fortress.FortressLevel < Player.Level
        && Player.StoneUnlocked && Player.Stone >= Tables.Walls.Find(fortress.FortressLevel + 1)?.Cost;

    /// <summary>More than half of the walls is gone, and there is stone for at least a bit of them.</summary>
    public static bool CanRepairBrokenFortress => Player.KingdomMap?.FortressInfo is { } fortress
        && fortress.FortressHealth * 2 < Tables.Walls[fortress.FortressLevel].Health && Player.Stone >= StonePerHealth;

    /// <summary>
    /// A capacity of 0 is left out, since a count of 0 would otherwise pass as full.
    /// </summary>
    static IEnumerable<Hex> FullHarvesters => (CoreUtilities.GetKingdomCardsPlaced(Player) ?? []).Where(placed =>
        placed.Harvester is { } harvester
        && CoreUtilities.GetKingdomHarvesterInfo(Player, harvester) is { Capacity: > 0 } now
        && now.CurrentCount >= now.Capacity).Select(placed => placed.Hex!);

    public static bool CheckHasUnseenGateKeeperSeason(EventType kind) =>
        SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, kind) is { } season
        && CTAComponent.Instance?.GetCustomUserData(SeenKey(kind)) != season.SeasonId;

    public static void MarkGateKeeperEventAsSeen(EventType kind, int seasonId) =>
        CTAComponent.Instance?.SetCustomUserData(SeenKey(kind), seasonId);

    public void Create()
    {
        Instance = this;
        CardsOrganized.AddListener(this, UpdateCTAs);
        CTACustomUserDataChangedEvent.AddListener(this, (_, _) => UpdateCTAs());
        KingdomFortressPointsChanged.AddListener(this, UpdateCTAs);
        KingdomMapInventoryMode.AddListener(this, _ =>
        {
            offeredBuildings = [.. CTAHelperBuildMode.Affordable(CardType.Kingdom).Select(card => card.CardId)];
            UpdateCTAs();
        });
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, UpdateCTAs);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, UpdateCTAs);
        EventManager.Instance.AddListener<KingdomMapRaidSync>(this, UpdateCTAs);
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, () =>
        {
            // buildings fill up by themselves
            if (GameTime.Now >= nextLook) UpdateCTAs();
        });
    }

    public void Destroy() => Instance = null;

    /// <summary>The player has looked at his hold on the map.</summary>
    public void MarkWallsAsSeen(FortressInfo hold)
    {
        if (seenWalls == (hold.FortressLevel, hold.FortressHealth)) return;
        seenWalls = (hold.FortressLevel, hold.FortressHealth);
        UpdateCTAs();
    }

    void UpdateCTAs()
    {
        // Set before the early return, so that the timer waits 10 seconds even when nothing can be
        // worked out yet. Updates caused by events push the next timed look back as well.
        nextLook = GameTime.Now + SecondsBetweenLooks;
        if (CTAComponent.Instance is null || CombatMetadataComponent.Instance is not null
            || LocalPlayer.Instance?.Profile?.KingdomMap is not { FortressInfo: { } fortress } map) return;
        var full = Tables.Walls[fortress.FortressLevel].Health;
        // Walls of 1000 with 400 left, at 2 stone per health, need 1200 stone. Twice 400 is at
        // most 1000, so they count as broken: unless already seen, they set the primary flag with
        // 1200 stone and the secondary one with less.
        var stoneToRepair = (full - fortress.FortressHealth) * StonePerHealth;
        // Level and health are compared as a pair, so any further damage, repair or raise makes
        // the walls unseen again.
        var hasSeenWalls = seenWalls == (fortress.FortressLevel, fortress.FortressHealth);
        var needsRepair = fortress.FortressHealth * 2 <= full && !hasSeenWalls;
        var canRaiseWalls = CanUpgradeFortress && !hasSeenWalls;
        var seasons = GateKeepers.Where(kind => IsUnlocked(kind) && CheckHasUnseenGateKeeperSeason(kind)).ToList();
        Toggle(CanRaiseWalls, canRaiseWalls);
        Toggle(PrimaryActivity, canRaiseWalls || seasons.Count > 0 || HasNewHarvest());
        Toggle(HasKingdomGamesVault, Player.GetBossVault(EventType.KingdomGames) is not null);
        Toggle(CanSpendKingdomBuildPoints, HasNewBuilding());
        Toggle(RaidPartyHasReachedDestination, map.RaidParties?.Exists(party => party.Status == RaidPartyStatus.sieging) == true);
        Toggle(RepairNeededPrimary, needsRepair && Player.Stone >= stoneToRepair);
        Toggle(RepairNeededSecondary, needsRepair && Player.Stone < stoneToRepair);
        Toggle(GateKeeperEventStarted, seasons.Count > 0);
        Toggle(GateKeeperRewardReady, GateKeepers.Any(kind => Player.GetBossVault(kind) is not null));
        Toggle(HasGateKeeperMilestoneReward, Player.Vaults.Exists(vault =>
            vault.Type is VaultType.GateKeeperDamageMilestone or VaultType.GateKeeper2DamageMilestone));
    }

    /// <summary>On the map itself, a sign hangs over every building.</summary>
    bool HasNewHarvest()
    {
        var full = FullHarvesters.ToHashSet();
        // After this the seen set lies within the full one, so comparing counts is enough: with A
        // and B full and A and C seen, only A stays seen, and 2 > 1 calls.
        seenHarvests.IntersectWith(full);
        if (KingdomMapHelper.KingdomMap is { Initialized: true }) seenHarvests = full;
        return full.Count > seenHarvests.Count;
    }

    /// <summary>Only the map knows whether there is still room.</summary>
    bool HasNewBuilding() =>
        KingdomMapHelper.MapCardPlacement is null or { TilesAvailableForPlacement: > 0 }
        && CTAHelperBuildMode.Affordable(CardType.Kingdom).Any(card => !offeredBuildings.Contains(card.CardId));

    static bool IsUnlocked(EventType kind) =>
        Player.Guild is not null && (kind == EventType.GateKeeper1 ? Player.GatekeeperUnlocked : Player.Gatekeeper2Unlocked);

    /// <summary>
    /// GateKeeper1 gets 100 and GateKeeper2 gets 101. Another kind would give index -1 and key 99,
    /// so only pass kinds from GateKeepers.
    /// </summary>
    static CTACustomUserDataKey SeenKey(EventType kind) =>
        CTACustomUserDataKey.LastSeenGKSeasonIdStart + Array.IndexOf(GateKeepers, kind);

    static void Toggle(CTATypeKingdom flag, bool on) => CTAComponent.Instance!.Toggle(Key, (int)flag, on, sessionOnly: true);
}
