/*
 * Simulates a player's days against the service and tells one line about each. Play repeats Visit
 * and moves the clock between visits; Visit goes through a fixed round of gifts, vaults, fights,
 * upgrades and the map, mostly with methods of the base class. Do adds up what was achieved, and
 * Describe prints these sums with the state of the profile.
 */
using HouseServer;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace Workbench.Service;

/// <summary>A new player who plays four times a day and does everything that is possible.</summary>
sealed class FirstDays(ServiceClient client, int seed) : SimulatedPlayer(client, seed)
{
    const int VisitsADay = 4;
    const int RaidsAVisit = 2;
    const int RichInCrystals = 300;

    /// <summary>
    /// Sums since the first day, not for one day: they are never cleared. Sorting keeps the deeds
    /// in a steady order in the report.
    /// </summary>
    readonly SortedDictionary<string, int> done = [];
    /// <summary>
    /// Counts only visits at which the map is unlocked.
    /// </summary>
    int visits;

    public void Play(int days, Action<string> tell)
    {
        for (var day = 1; day <= days; day++)
        {
            for (var visit = 0; visit < VisitsADay; visit++)
            {
                Visit();
                // 24 / 4 gives 6 hours, less 0 to 59 minutes, so between 5:01 and 6:00 pass here.
                // Battles move the clock as well.
                Clock.MoveOn(TimeSpan.FromHours(24 / VisitsADay) - TimeSpan.FromMinutes(Random.Next(60)));
            }
            tell(Describe(day));
        }
    }

    void Visit()
    {
        Client.SignIn();
        TakeRevenge();
        Client.Ask("GetProductList", backend => backend.GetProductList(null, true));
        Do("daily gifts", TakeDailyGifts() ? 1 : 0);
        Harvest();
        Do("vaults opened", OpenVaults());
        JoinTours();
        // A level for which DefendsInCampaign is true isn't fought here.
        if (NextCampaignLevel() is { } level && !DefendsInCampaign(level))
            Fight("campaign levels", backend => backend.FindCampaignOpponent(level.Chapter.Id, level.Id));
        for (var raid = 0; raid < RaidsAVisit; raid++) Fight("raids", backend => backend.FindOpponent());
        Do("vaults opened", OpenVaults());
        UpgradeCards();
        // Null means that no challenge was fought, and then neither sum changes.
        if (Defend() is { } held)
        {
            Do("challenges", 1);
            Do("challenges held", held ? 1 : 0);
        }
        Do("missions done", CollectMissions());
        Do("vaults opened", OpenVaults());
        if (Profile.Level >= Tuning.Unlocks.KingdomMap)
        {
            var (harvests, buildings) = TendTheMap();
            Do("harvests on the map", harvests);
            Do("buildings on the map", buildings);
            // The count goes up first, so the first visit to the map goes to a camp, the second to
            // a neighbour, and so on in turn.
            var hold = ++visits % 2 == 0;
            if (RaidTheMap(hold) is { } isWon)
            {
                Do(hold ? "neighbours raided" : "camps raided", 1);
                Do(hold ? "neighbours beaten" : "camps burned", isWon ? 1 : 0);
            }
        }
        SaveFortress(Profile.Fortress!.RawData!);
        if (Profile.Crowns > 60)
        {
            Client.Ask("Purchase", backend =>
                backend.PurchaseWithSoftCurrency("a-pot-of-gold"));
        }
    }

    /// <summary>
    /// Takes at most one revenge a visit, for the first raid in the log that allows it.
    /// </summary>
    void TakeRevenge()
    {
        var raids = Client.Ask("GetActivityLog", backend => backend.GetActivityLog()).DefenseLog;
        if (raids.Find(raid => raid.Revengeable) is { } raid) Fight("revenges", backend => backend.RevengeAttack(raid.Id));
    }

    /// <summary>
    /// Without a battle nothing is counted. A lost one still adds 0 to the wins, so that they show
    /// up in the report.
    /// </summary>
    void Fight(string kind, Func<IBackendCommunicator, Task<FindOpponentResponse>> find)
    {
        if (Fight(find) is not { } battle) return;
        Do(kind, 1);
        Do($"{kind} won", battle.IsWon ? 1 : 0);
    }

    /// <summary>
    /// Goes over a copy, so the loop holds even if an upgrade changes the list. What a card costs
    /// is checked when its turn comes, after earlier upgrades have been paid, and each card rises
    /// at most once a visit.
    /// </summary>
    void UpgradeCards()
    {
        foreach (var card in Profile.PlayerCards.ToArray())
        {
            if (card.CardType == CardType.Ability || !CardUtilities.CheckCanUpgrade(card) || !CardUtilities.CheckCanAfford(card)) continue;
            Upgrade(card);
            Do("cards upgraded", 1);
        }
    }

    /// <summary>
    /// One time in eight, if the crowns suffice. The random number is drawn only in that case, so
    /// the crowns also influence how many numbers are used up.
    /// </summary>
    protected override bool PaysForHaste(int crowns) => Profile.Crowns >= crowns && Random.Next(8) == 0;

    /// <summary>
    /// The price plays no part: 301 crystals are enough for a yes, 300 are not.
    /// </summary>
    protected override bool PaysForMore(int crystals) => Profile.Crystals > RichInCrystals;

    void Do(string what, int times) => done[what] = done.GetValueOrDefault(what) + times;

    /// <summary>
    /// Sends a request of its own for the rank, which is left out if the player has no entry in the
    /// group.
    /// </summary>
    string Describe(int day)
    {
        var profile = Profile;
        var group = Client.Ask("Leaderboard", backend =>
            backend.GetLeaderboardEntries(LeaderboardType.Bracket, -1, ""));
        var deeds = string.Join(", ", done.Select(entry => $"{entry.Value} {entry.Key}"));
        return $"day {day}: level {profile.Level}, {profile.Gold} gold, {profile.Crystals} crystals, {profile.Crowns} crowns, "
            + $"{profile.Medals} medals, "
            + (group.ThisPlayerEntry is { } own ? $"rank {own.Rank} with title {own.Title}, " : "")
            + $"{profile.PlayerCards.Count} cards; {deeds}; {ProfileComparison.Mark(profile)}";
    }
}
