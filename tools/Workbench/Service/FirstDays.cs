using HouseServer;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace Workbench.Service;

/// <summary>Simulates a new player who plays four times a day and does everything that is possible.</summary>
sealed class FirstDays(ServiceClient client, int seed)
{
    const int VisitsADay = 4;
    const int RaidsAVisit = 2;
    const int RichInCrystals = 300;

    readonly Random random = new(seed);
    readonly SortedDictionary<string, int> done = [];

    static PlayerProfile Profile => ServiceClient.Profile;

    public void Play(int days, Action<string> tell)
    {
        for (var day = 1; day <= days; day++)
        {
            for (var visit = 0; visit < VisitsADay; visit++)
            {
                Visit();
                Clock.MoveOn(TimeSpan.FromHours(24 / VisitsADay) - TimeSpan.FromMinutes(random.Next(60)));
            }
            tell(Describe(day));
        }
    }

    public void Visit()
    {
        client.SignIn();
        TakeRevenge();
        client.Ask<GetProductListResponse>("GetProductList", (backend, done) => backend.GetProductList(done, null, true));
        Do(
            "daily gifts",
            client.Ask<GetDailyBonusResponse>("GetDailyBonus", (backend, done) => backend.GetDailyBonus(done)).Rewards.Count > 0);
        foreach (var harvester in Profile.Harvesters.ToArray())
            client.Ask<BasicResponse>("CollectFromHarvester", (backend, done) => backend.CollectFromHarvester(harvester.RoomId, done));
        OpenVaults();
        Campaign();
        for (var raid = 0; raid < RaidsAVisit; raid++) Fight("raids", (backend, found) => backend.FindOpponent(found));
        OpenVaults();
        UpgradeCards();
        Defend();
        Missions();
        if (Profile.FeatureIsUnlocked(Constants.LevelToEnterKingdomMap)) VisitMap();
        client.Ask<BasicResponse>("SaveFortress", (backend, done) =>
            backend.SaveFortress(Profile.PlayerName!, Profile.Fortress!.RawData!, done));
        if (Profile.Crowns > 60)
        {
            client.Ask<PurchaseWithSoftCurrencyResponse>("Purchase", (backend, done) =>
                backend.PurchaseWithSoftCurrency("a-pot-of-gold", done));
        }
    }

    void TakeRevenge()
    {
        var raids = client.Ask<GetActivityLogResponse>("GetActivityLog", (backend, done) => backend.GetActivityLog(done)).DefenseLog;
        if (raids.Find(raid => raid.Revengeable) is { } raid) Fight("revenges", (backend, found) => backend.RevengeAttack(raid.Id, found));
    }

    /// <summary>Plays one level after the other, until he loses.</summary>
    void Campaign()
    {
        var structure = CampaignStructureSharedDataFacade.Instance;
        for (var chapter = 0; chapter < structure.Count; chapter++)
        {
            for (var level = 0; level < structure.GetLevelCount(chapter); level++)
            {
                var (chapterId, levelId) = (structure.GetChapterID(chapter), structure.GetLevelID(chapter, level));
                if (Profile.CampaignInfo.Results.Exists(result => result.ChapterId == chapterId && result.LevelId == levelId)) continue;
                Fight("campaign levels", (backend, found) => backend.FindCampaignOpponent(chapterId, levelId, found));
                return;
            }
        }
    }

    void Fight(string kind, Action<IBackendCommunicator, Action<FindOpponentResponse>> find)
    {
        var opponent = client.Ask("FindOpponent", find);
        if (opponent.PlayerProfile is null) return;
        var battle = FoughtBattle.Fight(opponent, Profile);
        AttackingPlayer.SetInstance(LocalPlayer.Instance);
        client.Ask<CombatCompleteResponse>("CombatComplete", (backend, done) => backend.CombatComplete(battle, done));
        Do(kind, true);
        Do($"{kind} won", battle.AttackerStars > battle.DefenderStars);
        ServiceClient.Rest();
        // a raid may have cost him his place on the map meanwhile
        if (Profile.KingdomMap is { FortressInfo: null })
            client.Ask<BasicResponse>("GetPlayerKingdomMapData", (backend, done) => backend.GetPlayerKingdomMapData(done));
    }

    void OpenVaults()
    {
        foreach (var vault in Profile.Vaults.ToArray())
        {
            if (vault.State == (int)VaultState.Locked
                && !Profile.Vaults.Exists(other => other.Type == (int)VaultType.Raid && other.State == (int)VaultState.Unlocking))
            {
                client.Ask<BasicResponse>("StartUnlockingVault", (backend, done) => backend.StartUnlockingVault(vault.Id, done));
            }
            var ready = vault.State is (int)VaultState.Unlocked or (int)VaultState.Opened
                || vault.State == (int)VaultState.Unlocking && vault.ExpirationTimestamp <= BackendManager.UtcNowServerAdjustedTs;
            if (!ready && vault.State == (int)VaultState.Unlocking && random.Next(8) == 0)
            {
                client.Ask<BasicResponse>("EarlyUnlockVault", (backend, done) => backend.EarlyUnlockVault(vault.Id, done));
                ready = Profile.Vaults.Exists(known => known.Id == vault.Id && known.State == (int)VaultState.Unlocked);
            }
            if (!ready) continue;
            client.Ask<OpenVaultResponse>("StartOpenVault", (backend, done) => backend.StartOpenVault(vault.Id, done));
            var (rules, offer) = (VaultRewardProgressionDataFacade.Instance, -1);
            if (Profile.Crystals > RichInCrystals) offer = rules.GetIndex(vault.Tier, vault.PlayerLeagueLevel);
            var costs = Profile.CalculateExpectedCosts(RewardType.Crystals, offer < 0 ? 0 : rules.GetJuiceCost(offer));
            client.Ask<OpenVaultResponse>("CompleteOpenVault", (backend, done) =>
                backend.CompleteOpenVault(vault.Id, offer >= 0, costs, done));
            Do("vaults opened", true);
        }
    }

    /// <summary>Plays the daily challenge at the first portal where it hasn't been won yet.</summary>
    void Defend()
    {
        var portal = Enumerable.Range(0, 2).FirstOrDefault(portal => (Profile.CompletedChallengePortals & 1 << portal) == 0, -1);
        if (Profile.ActiveChallenge == 0 || portal < 0) return;
        Do("challenges", true);
        if (!FoughtBattle.Defend(Profile, portal, random.Next())) return;
        client.Ask<DefensiveCombatCompleteResponse>("ChallengeComplete", (backend, done) => backend.GoddessChallengeComplete(portal, done));
        Do("challenges held", true);
    }

    void Missions()
    {
        foreach (var mission in Profile.MissionsPlus.Where(mission => mission is { Completed: true, Collected: false }).ToArray())
        {
            client.Ask<OpenVaultResponse>("CollectMission", (backend, done) => backend.CollectMission(mission.InternalId, done));
            Do("missions done", true);
        }
        OpenVaults();
    }

    /// <summary>Looks around his place on the kingdom map, gathers what his building there has brought, or builds it.</summary>
    void VisitMap()
    {
        client.Ask<BasicResponse>("JoinKingdomMap", (backend, done) => backend.JoinKingdomMap(done));
        client.Ask<BasicResponse>("GetPlayerKingdomMapData", (backend, done) => backend.GetPlayerKingdomMapData(done));
        var (hold, around) = (Profile.KingdomMap!.FortressInfo!, 12);
        client.Ask<GetKingdomMapDataResponse>("GetMapData", (backend, done) =>
            backend.GetKingdomMapData(1, hold.X - around, hold.Y - around, hold.X + around, hold.Y + around, done));
        foreach (var placed in hold.KingdomCardsPlaced.Where(placed => placed.Harvester is not null).ToArray())
        {
            client.Ask<BasicResponse>("CollectFromMap", (backend, done) =>
                backend.CollectFromKingdomMapHarvester(placed.CardId, hold.X + placed.Hex!.X, hold.Y + placed.Hex.Y, done));
            Do("harvests on the map", true);
        }
        if (hold.KingdomCardsPlaced.Count > 0) return;
        var building = Profile.PlayerCards.First(card => card.CardType == CardType.Kingdom);
        client.Ask<BasicResponse>("PlaceKingdomCard", (backend, done) =>
            backend.PlaceKingdomCard(building.CardId, hold.X, hold.Y + 2, done));
        Do("buildings on the map", true);
    }

    void UpgradeCards()
    {
        var rules = CardProgressionDataFacade.Instance;
        foreach (var card in Profile.PlayerCards.ToArray())
        {
            if (rules.GetIndex(card.Rarity, card.Level + 1) is not (>= 0 and var row) || card.CardType == CardType.Ability) continue;
            var price = rules.GetUpgradeCostGold(row);
            if (card.Count < rules.GetCardsToThisLevel(row) || Profile.Gold < price) continue;
            var costs = Profile.CalculateExpectedCosts(RewardType.Gold, price);
            client.Ask<BasicResponse>("UpgradeCard", (backend, done) => backend.UpgradeCard(card.CardId, costs, done));
            Do("cards upgraded", true);
        }
    }

    void Do(string what, bool happened) => done[what] = done.GetValueOrDefault(what) + (happened ? 1 : 0);

    string Describe(int day)
    {
        var profile = Profile;
        var group = client.Ask<LeaderboardEntriesResponse>("Leaderboard", (backend, done) =>
            backend.GetLeaderboardEntries(LeaderboardType.Bracket, -1, "", done));
        var deeds = string.Join(", ", done.Select(entry => $"{entry.Value} {entry.Key}"));
        return $"day {day}: level {profile.Level}, {profile.Gold} gold, {profile.Crystals} crystals, {profile.Crowns} crowns, "
            + $"{profile.Medals} medals, "
            + (group.ThisPlayerEntry is { } own ? $"rank {own.Rank} with title {own.Title}, " : "")
            + $"{profile.PlayerCards.Count} cards; {deeds}; {ProfileComparison.Mark(profile)}";
    }
}
