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
        Profile.LoginBonus is { IsDue: true }
        && client.Ask("GetDailyBonus", backend => backend.GetDailyBonus()).Rewards.Count > 0;

    protected void JoinTours()
    {
        if (Profile is { WeeklyTourUnlocked: true, JoinsTours: false })
            client.Ask("FeatureStatus", backend => backend.ChangeFeatureStatus("seasons", true));
    }

    protected void Harvest()
    {
        foreach (var harvester in Profile.Harvesters.ToArray())
            client.Ask("CollectFromHarvester", backend => backend.CollectFromHarvester(harvester.RoomId));
    }

    protected void SaveFortress(string layout) =>
        client.Ask("SaveFortress", backend => backend.SaveFortress(Profile.PlayerName!, layout));

    /// <summary>The first level of the campaign that he hasn't won.</summary>
    protected static CampaignLevel? NextCampaignLevel() =>
        Tables.Chapters.Rows.SelectMany(chapter => chapter.Levels).FirstOrDefault(level =>
            !Profile.CampaignInfo.Results.Exists(result => result.ChapterId == level.Chapter.Id && result.LevelId == level.Id));

    protected FoughtBattle? Fight(Func<IBackendCommunicator, Task<FindOpponentResponse>> find, int? door = null)
    {
        var opponent = client.Ask("FindOpponent", find);
        if (opponent.PlayerProfile is null) return null;
        var battle = FoughtBattle.Fight(opponent, Profile, door);
        client.Ask("CombatComplete", backend => backend.CombatComplete(battle));
        client.Rest();
        // a raid may have cost him his place on the map meanwhile
        if (Profile.KingdomMap is { FortressInfo: null })
            client.Ask("GetPlayerKingdomMapData", backend => backend.GetPlayerKingdomMapData());
        return battle;
    }

    /// <summary>Plays the daily challenge at one of the portals where it hasn't been won yet. Null if there is none.</summary>
    protected bool? Defend()
    {
        var held = Enumerable.Range(0, 4).Count(Profile.HasHeldPortal);
        if (Profile.ActiveChallenge == 0 || held > 1) return null;
        var (outcome, _, portal) = FoughtBattle.Defend(Profile, Tables.Challenges[Profile.ActiveChallenge], Random.Next(), held);
        if (outcome != CombatOutcome.Victory || Profile.HasHeldPortal(portal)) return outcome == CombatOutcome.Victory;
        client.Ask("ChallengeComplete", backend => backend.GoddessChallengeComplete(portal));
        return true;
    }

    /// <returns>False if it is no level in which others come to him.</returns>
    protected bool DefendsInCampaign(CampaignLevel level)
    {
        if (!level.IsDefence) return false;
        var (outcome, results, _) = FoughtBattle.Defend(Profile, Tables.Challenges[level.ChallengeId], Random.Next(), 0, level.Portal);
        client.Rest();
        if (outcome == CombatOutcome.Victory)
            client.Ask("TrialsComplete", backend =>
                backend.TrialsDefensiveCombatComplete(level.Chapter.Id, level.Id, results.AttackerStars, results.DefenderStars));
        return true;
    }

    protected int CollectMissions()
    {
        var done = Profile.MissionsPlus.Where(mission => mission is { Completed: true, Collected: false }).ToArray();
        foreach (var mission in done)
            client.Ask("CollectMission", backend => backend.CollectMission(mission.InternalId));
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
                client.Ask("StartUnlockingVault", backend => backend.StartUnlockingVault(vault.Id));
            }
            var ready = vault.State is VaultState.Unlocked or VaultState.Opened
                || vault.State == VaultState.Unlocking && vault.ExpirationTimestamp <= BackendManager.UtcNowServerAdjustedTs;
            var left = Math.Max(0, vault.ExpirationTimestamp - BackendManager.UtcNowServerAdjustedTs) / 1000;
            if (!ready && vault.State == VaultState.Unlocking && PaysForHaste(Tables.UnlockPrices.GetCrownCosts((int)left)))
            {
                client.Ask("EarlyUnlockVault", backend => backend.EarlyUnlockVault(vault.Id));
                ready = Profile.Vaults.Exists(known => known.Id == vault.Id && known.State == VaultState.Unlocked);
            }
            if (!ready) continue;
            client.Ask("StartOpenVault", backend => backend.StartOpenVault(vault.Id));
            var price = Tables.VaultContents.Find(vault.Tier, vault.PlayerLeagueLevel)?.JuiceCost ?? 0;
            var takesMore = price > 0 && PaysForMore(price);
            var costs = Profile.CalculateExpectedCosts(RewardType.Crystals, takesMore ? price : 0);
            client.Ask("CompleteOpenVault", backend =>
                backend.CompleteOpenVault(vault.Id, takesMore, costs));
            opened++;
        }
        return opened;
    }

    protected virtual bool PaysForHaste(int crowns) => false;

    /// <summary>Whether he adds cards to a vault for this price.</summary>
    protected virtual bool PaysForMore(int crystals) => false;

    protected void Upgrade(Card card)
    {
        var costs = CardUtilities.GetUpgradeCost(card) is var (currency, price)
            ? Profile.CalculateExpectedCosts((RewardType)currency, price)
            : [];
        client.Ask("UpgradeCard", backend => backend.UpgradeCard(card.CardId, costs));
    }

    /// <summary>Looks around his place on the kingdom map, gathers what his building there has brought, or builds it.</summary>
    protected (int Harvests, int Buildings) TendTheMap()
    {
        client.Ask("JoinKingdomMap", backend => backend.JoinKingdomMap());
        client.Ask("GetPlayerKingdomMapData", backend => backend.GetPlayerKingdomMapData());
        var (hold, around) = (Profile.KingdomMap!.FortressInfo!, 12);
        client.Ask("GetMapData", backend =>
            backend.GetKingdomMapData(1, hold.X - around, hold.Y - around, hold.X + around, hold.Y + around));
        var harvested = hold.KingdomCardsPlaced.Where(placed => placed.Harvester is not null).ToArray();
        foreach (var placed in harvested)
        {
            client.Ask("CollectFromMap", backend =>
                backend.CollectFromKingdomMapHarvester(placed.CardId, hold.X + placed.Hex!.X, hold.Y + placed.Hex.Y));
        }
        if (hold.KingdomCardsPlaced.Count > 0) return (harvested.Length, 0);
        var building = Profile.PlayerCards.First(card => card.CardType == CardType.Kingdom);
        client.Ask("PlaceKingdomCard", backend =>
            backend.PlaceKingdomCard(building.CardId, hold.X, hold.Y + 2));
        return (harvested.Length, 1);
    }

    /// <summary>
    /// Sends his party to the nearest camp, or to the hold that is offered first, and fights there. Returns whether it was beaten, or null
    /// if there was no fight: the heroes are on their way home or too tired, or the target can't be attacked any more when they arrive.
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
        var opponent = client.Ask("Assault", async backend =>
        {
            var found = await (hold ? backend.AssaultFortress(id) : backend.AssaultOutpost(id));
            found.BaseResponse.ErrorsHandled =
                found.BaseResponse.ErrorContainer.ErrorCode is ErrorCode.KingdommapShieldsUp or ErrorCode.KingdommapHexNotAttackable;
            return found;
        });
        if (opponent.PlayerProfile is null)
        {
            client.Ask("ReturnRaidParty", backend => backend.ReturnRaidParty(id));
            return null;
        }
        var battle = FoughtBattle.Fight(opponent, Profile, target: new()
        {
            AttackType = hold ? KingdomBattleInfo.KingdomAttackType.Fortress : KingdomBattleInfo.KingdomAttackType.Camp,
            OutpostLevel = hold ? -1 : opponent.PlayerProfile!.Level,
            OutpostLeaderId = hold ? -1 : Arena.MarauderCaptain,
            RaidPartyId = id,
        });
        client.Ask("AssaultFinished", backend =>
            hold ? backend.AssaultFortressFinished(battle) : backend.AssaultOutpostFinished(battle));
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
            ? client.Ask("SearchForOpponent", backend => backend.SearchForNearbyOpponent())
                .Results[0].DefenderProfile!.KingdomMap!.FortressInfo!.Position
            : client.Ask("SearchForNearbyOutpost", backend => backend.SearchForNearbyOutpost())
                .OutpostPosition;
        Profile.KingdomRaidParty = [new() { Cards = [.. party] }];
        client.Ask("UpdateKingdomRaidParty", backend =>
            backend.UpdateKingdomRaidParty(0, Profile.KingdomRaidParty[0], true));
        var sent = client.Ask("SendRaidParty", backend =>
            backend.SendRaidParty(Profile.PlayerId!, [.. party.Select(card => card.CardId)], target.x, target.y, false, []));
        return Profile.GetKingdomRaidParty(sent.RaidParty?.Id ?? "");
    }
}
