using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnClient.UI.CTATypeKingdom;

namespace ZarnClient.UI;

/// <summary>Sets the markers for what the player can do on the kingdom map.</summary>
public sealed class CTAHelperKingdoms : IGameComponent
{
    static readonly CTAKey Key = new(CTACategory.KingdomRootButton);
    static readonly EventType[] GateKeepers = [EventType.GateKeeper1, EventType.GateKeeper2];

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static int StonePerHealth => Tuning.Kingdom.StonePerHealth;

    public static bool CanUpgradeFortress => Player.KingdomMap?.FortressInfo is { } fortress && fortress.FortressLevel < Player.Level
        && Player.StoneUnlocked && Player.Stone >= Tables.Walls.Find(fortress.FortressLevel + 1)?.Cost;

    /// <summary>More than half of the walls is gone, and there is stone for at least a bit of them.</summary>
    public static bool CanRepairBrokenFortress => Player.KingdomMap?.FortressInfo is { } fortress
        && fortress.FortressHealth * 2 < Tables.Walls[fortress.FortressLevel].Health && Player.Stone >= StonePerHealth;

    static bool IsAnyHarvesterFull => (CoreUtilities.GetKingdomCardsPlaced(Player) ?? []).Any(placed =>
        placed.Harvester is { } harvester
        && CoreUtilities.GetKingdomHarvesterInfo(Player, harvester) is { Capacity: > 0 } now
        && now.CurrentCount >= now.Capacity);

    public static bool CheckHasUnseenGateKeeperSeason(EventType kind) =>
        SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, kind) is { } season
        && CTAComponent.Instance?.GetCustomUserData(SeenKey(kind)) != season.SeasonId;

    public static void MarkGateKeeperEventAsSeen(EventType kind, int seasonId) =>
        CTAComponent.Instance?.SetCustomUserData(SeenKey(kind), seasonId);

    public void Create()
    {
        CardsOrganized.AddListener(this, UpdateCTAs);
        CTACustomUserDataChangedEvent.AddListener(this, (_, _) => UpdateCTAs());
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, UpdateCTAs);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, UpdateCTAs);
        EventManager.Instance.AddListener<KingdomMapRaidSync>(this, UpdateCTAs);
    }

    static void UpdateCTAs()
    {
        if (CTAComponent.Instance is null || CombatMetadataComponent.Instance is not null
            || LocalPlayer.Instance?.Profile?.KingdomMap is not { FortressInfo: { } fortress } map) return;
        var full = Tables.Walls[fortress.FortressLevel].Health;
        var stoneToRepair = (full - fortress.FortressHealth) * StonePerHealth;
        var needsRepair = fortress.FortressHealth * 2 <= full;
        var seasons = GateKeepers.Where(kind => IsUnlocked(kind) && CheckHasUnseenGateKeeperSeason(kind)).ToList();
        Toggle(PrimaryActivity, CanUpgradeFortress || seasons.Count > 0 || IsAnyHarvesterFull);
        Toggle(HasKingdomGamesVault, Player.GetBossVault(EventType.KingdomGames) is not null);
        Toggle(CanSpendKingdomBuildPoints, CTAHelperBuildMode.CanAffordToPlace(CardType.Kingdom));
        Toggle(RaidPartyHasReachedDestination, map.RaidParties?.Exists(party => party.Status == RaidPartyStatus.sieging) == true);
        Toggle(RepairNeededPrimary, needsRepair && Player.Stone >= stoneToRepair);
        Toggle(RepairNeededSecondary, needsRepair && Player.Stone < stoneToRepair);
        Toggle(GateKeeperEventStarted, seasons.Count > 0);
        Toggle(GateKeeperRewardReady, GateKeepers.Any(kind => Player.GetBossVault(kind) is not null));
        Toggle(HasGateKeeperMilestoneReward, Player.Vaults.Exists(vault =>
            vault.Type is VaultType.GateKeeperDamageMilestone or VaultType.GateKeeper2DamageMilestone));
    }

    static bool IsUnlocked(EventType kind) =>
        Player.Guild is not null && (kind == EventType.GateKeeper1 ? Player.GatekeeperUnlocked : Player.Gatekeeper2Unlocked);

    static CTACustomUserDataKey SeenKey(EventType kind) =>
        CTACustomUserDataKey.LastSeenGKSeasonIdStart + Array.IndexOf(GateKeepers, kind);

    static void Toggle(CTATypeKingdom flag, bool on) => CTAComponent.Instance!.Toggle(Key, (int)flag, on, sessionOnly: true);
}
