using TolmCommon.Core;
using Workbench.Battles;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace Workbench.Service;

/// <summary>What somebody does in the game who plays it through the game service, without a screen.</summary>
abstract class SimulatedPlayer(ServiceClient client, int seed)
{
    protected ServiceClient Client => client;
    protected Random Random { get; } = new(seed);

    protected static PlayerProfile Profile => ServiceClient.Profile;

    protected bool TakeDailyGifts() =>
        client.Ask<GetDailyBonusResponse>("GetDailyBonus", (backend, done) => backend.GetDailyBonus(done)).Rewards.Count > 0;

    protected void JoinTours()
    {
        if (Profile is { WeeklyTourUnlocked: true, JoinsTours: false })
            client.Ask<BasicResponse>("FeatureStatus", (backend, done) => backend.ChangeFeatureStatus("seasons", true, done));
    }

    protected void Harvest()
    {
        foreach (var harvester in Profile.Harvesters.ToArray())
            client.Ask<BasicResponse>("CollectFromHarvester", (backend, done) => backend.CollectFromHarvester(harvester.RoomId, done));
    }

    protected void SaveFortress(string layout) =>
        client.Ask<BasicResponse>("SaveFortress", (backend, done) => backend.SaveFortress(Profile.PlayerName!, layout, done));

    /// <summary>The first level of the campaign that he hasn't won.</summary>
    protected static (int ChapterId, int LevelId)? NextCampaignLevel()
    {
        var structure = CampaignStructureSharedDataFacade.Instance;
        for (var chapter = 0; chapter < structure.Count; chapter++)
        {
            for (var level = 0; level < structure.GetLevelCount(chapter); level++)
            {
                var (chapterId, levelId) = (structure.GetChapterID(chapter), structure.GetLevelID(chapter, level));
                if (!Profile.CampaignInfo.Results.Exists(result => result.ChapterId == chapterId && result.LevelId == levelId))
                    return (chapterId, levelId);
            }
        }
        return null;
    }

    protected FoughtBattle? Fight(Action<IBackendCommunicator, Action<FindOpponentResponse>> find, int? door = null)
    {
        var opponent = client.Ask("FindOpponent", find);
        if (opponent.PlayerProfile is null) return null;
        var battle = FoughtBattle.Fight(opponent, Profile, door);
        AttackingPlayer.SetInstance(LocalPlayer.Instance);
        client.Ask<CombatCompleteResponse>("CombatComplete", (backend, done) => backend.CombatComplete(battle, done));
        client.Rest();
        // a raid may have cost him his place on the map meanwhile
        if (Profile.KingdomMap is { FortressInfo: null })
            client.Ask<BasicResponse>("GetPlayerKingdomMapData", (backend, done) => backend.GetPlayerKingdomMapData(done));
        return battle;
    }

    /// <summary>Plays the daily challenge at one of the portals where it hasn't been won yet. Null if there is none.</summary>
    protected bool? Defend()
    {
        var held = Enumerable.Range(0, 4).Count(Profile.HasHeldPortal);
        if (Profile.ActiveChallenge == 0 || held > 1) return null;
        var (isHeld, portal) = FoughtBattle.Defend(Profile, held, Random.Next());
        if (!isHeld || Profile.HasHeldPortal(portal)) return isHeld;
        client.Ask<DefensiveCombatCompleteResponse>("ChallengeComplete", (backend, done) => backend.GoddessChallengeComplete(portal, done));
        return true;
    }

    protected int CollectMissions()
    {
        var done = Profile.MissionsPlus.Where(mission => mission is { Completed: true, Collected: false }).ToArray();
        foreach (var mission in done)
            client.Ask<OpenVaultResponse>("CollectMission", (backend, done) => backend.CollectMission(mission.InternalId, done));
        return done.Length;
    }

    /// <summary>Begins to unlock a vault that waits, and opens those that are ready.</summary>
    protected int OpenVaults()
    {
        var opened = 0;
        foreach (var vault in Profile.Vaults.ToArray())
        {
            if (vault.State == VaultState.Locked
                && !Profile.Vaults.Exists(other => other.Type == VaultType.Raid && other.State == VaultState.Unlocking))
            {
                client.Ask<BasicResponse>("StartUnlockingVault", (backend, done) => backend.StartUnlockingVault(vault.Id, done));
            }
            var ready = vault.State is VaultState.Unlocked or VaultState.Opened
                || vault.State == VaultState.Unlocking && vault.ExpirationTimestamp <= BackendManager.UtcNowServerAdjustedTs;
            if (!ready && vault.State == VaultState.Unlocking && PaysForHaste())
            {
                client.Ask<BasicResponse>("EarlyUnlockVault", (backend, done) => backend.EarlyUnlockVault(vault.Id, done));
                ready = Profile.Vaults.Exists(known => known.Id == vault.Id && known.State == VaultState.Unlocked);
            }
            if (!ready) continue;
            client.Ask<OpenVaultResponse>("StartOpenVault", (backend, done) => backend.StartOpenVault(vault.Id, done));
            var rules = VaultRewardProgressionDataFacade.Instance;
            var price = rules.GetIndex(vault.Tier, vault.PlayerLeagueLevel) is >= 0 and var offer ? rules.GetJuiceCost(offer) : 0;
            var takesMore = price > 0 && PaysForMore(price);
            var costs = Profile.CalculateExpectedCosts(RewardType.Crystals, takesMore ? price : 0);
            client.Ask<OpenVaultResponse>("CompleteOpenVault", (backend, done) =>
                backend.CompleteOpenVault(vault.Id, takesMore, costs, done));
            opened++;
        }
        return opened;
    }

    protected virtual bool PaysForHaste() => false;

    /// <summary>Whether he adds cards to a vault for this price.</summary>
    protected virtual bool PaysForMore(int crystals) => false;

    protected void Upgrade(Card card)
    {
        var costs = CardUtilities.GetUpgradeCost(card) is var (currency, price)
            ? Profile.CalculateExpectedCosts((RewardType)currency, price)
            : [];
        client.Ask<BasicResponse>("UpgradeCard", (backend, done) => backend.UpgradeCard(card.CardId, costs, done));
    }

    /// <summary>Looks around his place on the kingdom map, gathers what his building there has brought, or builds it.</summary>
    protected (int Harvests, int Buildings) TendTheMap()
    {
        client.Ask<BasicResponse>("JoinKingdomMap", (backend, done) => backend.JoinKingdomMap(done));
        client.Ask<BasicResponse>("GetPlayerKingdomMapData", (backend, done) => backend.GetPlayerKingdomMapData(done));
        var (hold, around) = (Profile.KingdomMap!.FortressInfo!, 12);
        client.Ask<GetKingdomMapDataResponse>("GetMapData", (backend, done) =>
            backend.GetKingdomMapData(1, hold.X - around, hold.Y - around, hold.X + around, hold.Y + around, done));
        var harvested = hold.KingdomCardsPlaced.Where(placed => placed.Harvester is not null).ToArray();
        foreach (var placed in harvested)
        {
            client.Ask<BasicResponse>("CollectFromMap", (backend, done) =>
                backend.CollectFromKingdomMapHarvester(placed.CardId, hold.X + placed.Hex!.X, hold.Y + placed.Hex.Y, done));
        }
        if (hold.KingdomCardsPlaced.Count > 0) return (harvested.Length, 0);
        var building = Profile.PlayerCards.First(card => card.CardType == CardType.Kingdom);
        client.Ask<BasicResponse>("PlaceKingdomCard", (backend, done) =>
            backend.PlaceKingdomCard(building.CardId, hold.X, hold.Y + 2, done));
        return (harvested.Length, 1);
    }

    /// <summary>
    /// Sends his party to the nearest camp, or to the hold that is offered first, and fights there. Returns whether it was beaten, or null
    /// if nobody could go because the heroes are on their way home or too tired.
    /// </summary>
    protected bool? RaidTheMap(bool hold)
    {
        if ((Profile.KingdomMap!.RaidParties is [var known, ..] ? known : SendParty(hold)) is not { Id: { } id } party) return null;
        if (party.Status == RaidPartyStatus.attacking)
        {
            Clock.MoveOn(TimeSpan.FromSeconds(party.TravelTime));
            client.Rest();
        }
        if (Profile.GetKingdomRaidParty(id)?.Status != RaidPartyStatus.sieging) return null;
        var opponent = client.Ask<FindOpponentResponse>("Assault", (backend, done) =>
        {
            if (hold) backend.AssaultFortress(done, id);
            else backend.AssaultOutpost(done, id);
        });
        var battle = FoughtBattle.Fight(opponent, Profile, target: new()
        {
            AttackType = hold ? KingdomBattleInfo.KingdomAttackType.Fortress : KingdomBattleInfo.KingdomAttackType.Camp,
            OutpostLevel = hold ? -1 : opponent.PlayerProfile!.Level,
            OutpostLeaderId = hold ? -1 : Arena.MarauderCaptain,
            RaidPartyId = id,
        });
        AttackingPlayer.SetInstance(LocalPlayer.Instance);
        client.Ask<CombatCompleteResponse>("AssaultFinished", (backend, done) =>
        {
            if (hold) backend.AssaultFortressFinished(battle, done);
            else backend.AssaultOutpostFinished(battle, done);
        });
        client.Rest();
        return hold ? battle.IsWon : battle.ObjectivesDestroyed == battle.ObjectivesPossible;
    }

    KingdomRaidParty? SendParty(bool hold)
    {
        var party = Profile.CurrentCoreRaidParty.Cards.OfType<Card>().ToList();
        var needed = Tuning.Kingdom.HealthPercentToRaid / 100f;
        if (party.Exists(card => card.CardType == CardType.Hero && KingdomsCoreHelper.GetHeroHealth(card).CurrentHealthPercentage < needed))
            return null;
        var target = hold
            ? client.Ask<SearchForNearbyOpponentResponse>("SearchForOpponent", (backend, done) => backend.SearchForNearbyOpponent(done))
                .Results[0].DefenderProfile!.KingdomMap!.FortressInfo!.Position
            : client.Ask<SearchForNearbyOutpostResponse>("SearchForNearbyOutpost", (backend, done) => backend.SearchForNearbyOutpost(done))
                .OutpostPosition;
        Profile.KingdomRaidParty = [new() { Cards = [.. party] }];
        client.Ask<BasicResponse>("UpdateKingdomRaidParty", (backend, done) =>
            backend.UpdateKingdomRaidParty(0, Profile.KingdomRaidParty[0], true, done));
        var id = "";
        client.Ask<BasicResponse>("SendRaidParty", (backend, done) => backend.SendRaidParty(
            (answer, sent) =>
            {
                id = sent;
                done(answer);
            },
            Profile.PlayerId!, [.. party.Select(card => card.CardId)], target.x, target.y, false, []));
        return Profile.GetKingdomRaidParty(id);
    }
}
