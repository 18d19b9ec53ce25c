/*
 * Settles a reported battle once and turns it into rewards, medals, experience, mission counts and
 * a stored summary. Complete finds the battle, lets ReportCheck judge the report, and hands over
 * to FinishOutpost or FinishFortress, which work from the judge's figures. The answer is then
 * stored with the closed battle, so that a repeated request gets the same answer without a second
 * payment. Along the fortress path one list of rewards is passed on: Loot creates it, and medals
 * and Win add to it.
 */
using System.Text.Json;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// Pays the reward for a battle that the client reports. A report that claims too much lowers the reward, but is never refused.
/// </summary>
static class CombatComplete
{
    /// <summary>
    /// This is 524288 characters of Base64, which hold at most 393216 bytes.
    /// </summary>
    const int LongestRecording = 1 << 19;

    /// <summary>Fifteen perfect raids are worth a level, but twice as many from this level on.</summary>
    const int GrownFrom = 10;

    /// <summary>
    /// Three requests end here. The kind of the stored battle, not the name of the request, decides
    /// how it is settled.
    /// </summary>
    [Answers("CombatComplete", ProfileShape.Core)]
    [Answers("AssaultFortressFinish", ProfileShape.Core)]
    [Answers("AssaultOutpostFinish", ProfileShape.Core)]
    public static void Complete(Visit visit, Fields request)
    {
        var report = request.Object("battleResults");
        var book = new StoredBattles(visit.Database);
        var battle = book.Find(visit.Player.Id, report.Text("battleId")) ?? throw Refusal.BadData("no such battle");
        // A battle that was closed without a stored answer is answered with an empty list of
        // rewards.
        if (battle.State != BattleState.Open)
        {
            // The client asks again because the answer was lost on its way. The reward has been paid already.
            Reply(visit, JsonElement.Parse(battle.Answer ?? """{"rewards":[]}"""));
            return;
        }

        // Doubts are only logged. From here on the judge's figures count.
        var judge = new ReportCheck(battle, visit.Profile, report, visit.Now);
        foreach (var doubt in judge.Doubts) Log.Warning($"Battle {battle.Id} of player {visit.Player.Id}: {doubt}");
        SpendBoosts(visit.Profile, report);
        var (answer, summary) = AssaultOutpost.IsKindOf(battle)
            ? FinishOutpost(visit, battle, judge)
            : FinishFortress(visit, battle, judge);
        // There is no summary for an outpost without a gatekeeper.
        if (summary is not null) summary.Attacker!.RulesDataVersions = visit.Notes.RulesDataVersions;
        var text = ModelJson.Write(answer);
        // The battle must be closed with this very text: the state stops a second payment, and the
        // text is what a repeated request is answered with.
        book.Close(battle, visit.Now, summary, text, Recording(report));
        Reply(visit, JsonElement.Parse(text));
    }

    /// <summary>Only battles against gatekeepers are kept for the player to see again.</summary>
    static (object Answer, BattleSummary? Summary) FinishOutpost(Visit visit, OpenBattle battle, ReportCheck judge)
    {
        var (points, rewards) = AssaultOutpost.Finish(visit, battle, judge);
        visit.Count(MissionPlusRequirementType.DoBattle, category: MissionCategory.Kingdom);
        visit.Count(MissionPlusRequirementType.DefeatMinions, judge.EnemiesKilled);
        return (
            new { rewards, kingdomGameVictoryPoints = points },
            AssaultOutpost.GateKeeperOf(battle) is not null ? Summarise(battle, judge, visit.Now, rewards) : null);
    }

    static (object Answer, BattleSummary Summary) FinishFortress(Visit visit, OpenBattle battle, ReportCheck judge)
    {
        // Medals has to run before Win, because it can change the league, and Win picks the vault
        // by the league after this battle.
        var rewards = Loot(visit, battle, judge);
        var medals = IsRaid(battle) ? Medals(visit, battle, judge) : 0;
        // The count is negative after a defeat that cost medals.
        if (medals != 0) rewards.Add(new() { Type = RewardType.Medals, Count = medals });
        // A victory sets the row of losses back to 0, a defeat adds one, and a tie leaves it as it
        // was.
        if (judge.Won) Win(visit, battle, judge, rewards);
        else visit.Notes.LossesInARow += judge.Tie ? 0 : 1;

        CountDeeds(visit, battle, judge, medals);

        // The summary adds up the rewards as they stand here, before AssaultFortress.Finish is
        // given the list.
        var summary = Summarise(battle, judge, visit.Now, rewards);
        if (!AssaultFortress.IsKindOf(battle)) return (new { rewards, defenderMedalChange = -medals }, summary);
        var (points, damage) = AssaultFortress.Finish(visit, battle, judge, rewards);
        return (new { rewards, kingdomGameVictoryPoints = points, kingdomMapDamageDoneToFortress = damage }, summary);
    }

    /// <summary>
    /// Decides about medals, the raid boost and the raid missions. Assaults on a fortress count as
    /// raids too, so code that tells them apart must ask for the fortress first.
    /// </summary>
    static bool IsRaid(OpenBattle battle) =>
        battle.Kind is FindOpponent.Raid or FindOpponent.Vengeance || AssaultFortress.IsKindOf(battle);

    /// <summary>Only on the map can the player choose a hold that is too weak for him.</summary>
    static bool IsWorthIt(Visit visit, OpenBattle battle) =>
        !AssaultFortress.IsKindOf(battle) || CoreUtilities.IsWorthARaid(visit.Profile, battle.Defender.Level);

    /// <summary>
    /// Copies the members one by one, so that they stand at the top of the answer and not inside an
    /// object of their own.
    /// </summary>
    static void Reply(Visit visit, JsonElement answer)
    {
        foreach (var member in answer.EnumerateObject()) visit.Answer[member.Name] = member.Value;
    }

    /// <summary>Null outside the campaign.</summary>
    static CampaignLevel? LevelOf(OpenBattle battle) =>
        battle.Kind.Split(' ') is [FindOpponent.Campaign, var chapter, var level]
            ? Tables.Chapters.Find(int.Parse(chapter), int.Parse(level))
            : null;

    /// <summary>
    /// The list stays empty for a campaign level that was already paid today and for a hold that is
    /// too weak.
    /// </summary>
    static List<Reward> Loot(Visit visit, OpenBattle battle, ReportCheck judge)
    {
        var rewards = new List<Reward>();
        if (LevelOf(battle) is { } level && CampaignProgress.PaidToday(visit, level)) return rewards;
        if (!IsWorthIt(visit, battle)) return rewards;
        var isOnMap = AssaultFortress.IsKindOf(battle);
        // Loot from the map is counted in an object that is thrown away, so it leaves the player's
        // daily totals alone.
        var today = isOnMap ? new() : visit.Profile.DailyAccumulators!;
        var boost = IsRaid(battle) ? 1 + TourGroup.RaidBoost(visit.Profile, isOnMap) : 1;
        foreach (var (currency, loot) in judge.Loot)
        {
            if (loot == 0) continue;
            // Loot of 300 with a boost of 1.5 makes 450, but with room for only 200 the player
            // gets 200.
            var amount = Math.Min((int)(loot * boost), CoreUtilities.GetFreeCapacity(visit.Profile, currency));
            // Audit reports two ledger lines with the same "battle" cause and currency as a double
            // payment, so a currency may be earned only once a battle under this cause.
            visit.Earn(currency, amount, $"battle {battle.Id}");
            // The cast needs both enums to use the same numbers for currencies.
            rewards.Add(new() { Type = (RewardType)currency, Count = amount });
            // The switch is there for its assignments and its value is dropped. Any currency not
            // named goes to RaidPEP.
            _ = currency switch
            {
                CurrencyType.Gold => today.RaidGold += amount,
                CurrencyType.Crystals => today.RaidCrystals += amount,
                CurrencyType.Stone => today.RaidStone += amount,
                _ => today.RaidPEP += amount,
            };
        }
        return rewards;
    }

    /// <summary>Beating a player with more medals brings more. A defeat costs a part of what a victory would have brought.</summary>
    public static int MedalsFor(PlayerProfile profile, PlayerProfile defender, bool won)
    {
        // Counts whole steps of 25 medals, rounded towards zero, and is negative if the defender
        // has fewer.
        var ahead = (defender.Medals - profile.Medals) / 25;
        // If the defender has 100 medals more, ahead is 4: a victory brings 22, and a defeat costs
        // 14 * 6 / 10, which is 8. Victories stay between 10 and 26, and the lowest league loses
        // nothing.
        var change = won ? Math.Clamp(18 + ahead, 10, 26) : profile.LeagueLevel == 0 ? 0 : -Math.Clamp(18 - ahead, 10, 26) * 6 / 10;
        // Nobody falls below zero: with 5 medals left, a loss of 10 becomes 5.
        return Math.Max(change, -profile.Medals);
    }

    static int Medals(Visit visit, OpenBattle battle, ReportCheck judge)
    {
        if (judge.Tie) return 0;
        var profile = visit.Profile;
        var change = MedalsFor(profile, battle.Defender, judge.Won);
        profile.Medals += change;
        var earned = Rivals.LeagueOf(profile.Medals);
        // The league rises as soon as the medals reach a higher one, but falls only below the
        // present league's DemotionMedals. Between the two it stays, so one defeat just after a
        // rise needn't undo it.
        if (earned > profile.LeagueLevel || profile.Medals < Tables.Leagues[profile.LeagueLevel].DemotionMedals)
            profile.LeagueLevel = earned;
        profile.Stats!.HighestMedals = Math.Max(profile.HighestMedals, profile.Medals);
        profile.Stats.HighestLeagueLevel = Math.Max(profile.HighestLeagueLevel, profile.LeagueLevel);
        return change;
    }

    static void Win(Visit visit, OpenBattle battle, ReportCheck judge, List<Reward> rewards)
    {
        var profile = visit.Profile;
        visit.Notes.LossesInARow = 0;

        var starsALevel = 3 * (profile.Level < GrownFrom ? 15 : 30);
        var needed = Tables.PlayerLevels[profile.Level].XpToNextLevel;
        // Rounds up, so any star brings something. If 1000 XP are needed, three stars at level 5
        // give (3000 + 44) / 45 = 67, and one star at level 10 gives (1000 + 89) / 90 = 12. No
        // stars give 0, and then no reward is listed.
        var xp = (needed * judge.AttackerStars + starsALevel - 1) / starsALevel;
        if (xp > 0)
        {
            visit.GainXp(xp);
            rewards.Add(new() { Type = RewardType.Xp, Count = xp });
        }
        if (LevelOf(battle) is { } level)
        {
            var won = CampaignProgress.Complete(visit, level, judge.AttackerStars);
            // This cause doesn't begin with "battle", so Audit doesn't take the grant for a second
            // payment of the loot.
            visit.Grant(won, $"campaign {level.Chapter.Id}.{level.Id}");
            rewards.AddRange(won);
            // Campaign battles leave here and never count as won raids or bring a raid vault.
            return;
        }
        profile.Stats!.RaidsWon++;
        // Leaves before the sequence moves on, so a victory without a vault doesn't use up the
        // player's next tier.
        if (!profile.HasRoomForVault || !IsWorthIt(visit, battle)) return;
        profile.RaidVaultSequence = profile.RaidVaultSequence!.Next(profile.LeagueLevel);
        var vault = visit.AddVault(VaultType.Raid, profile.RaidVaultSequence.Tier, VaultState.Locked, ++visit.Notes.RaidVaults);
        rewards.Add(new() { Type = RewardType.Vault, Count = 1, TypeId = vault.Tier });
    }

    /// <summary>Counts what happened in the battle for the player's missions.</summary>
    static void CountDeeds(Visit visit, OpenBattle battle, ReportCheck judge, int medals)
    {
        var isRaid = IsRaid(battle);
        // The fortress is asked for first because isRaid is true for it as well.
        visit.Count(
            MissionPlusRequirementType.DoBattle,
            category: AssaultFortress.IsKindOf(battle) ? MissionCategory.Kingdom : isRaid ? MissionCategory.Pvp : MissionCategory.Campaign);
        visit.Count(MissionPlusRequirementType.DefeatMinions, judge.EnemiesKilled);
        if (!isRaid) return;

        TourGroup.CountRaid(visit, medals);
        visit.Count(MissionPlusRequirementType.CollectBattleStars, judge.AttackerStars);
        visit.Count(MissionPlusRequirementType.CollectMedals, medals);
        visit.Count(MissionPlusRequirementType.KillTroopsInAttack, judge.EnemiesKilled);
        // A destroyed room counts towards two kinds of mission, one for the room itself and one
        // for its category.
        foreach (var room in judge.RoomsDestroyed)
        {
            visit.Count(MissionPlusRequirementType.Destroy, target: room);
            visit.Count(MissionPlusRequirementType.DestroyWithCategory, context: (int)Tables.Cards[room].Look.Category);
        }
        var heroes = battle.Attacker.RaidParties[0].Cards.OfType<Card>()
            .Where(card => card.CardType == CardType.Hero)
            .Select(hero => hero.Look).ToList();
        // Two heroes of the same range count once a battle, and the same goes for categories
        // below.
        foreach (var range in heroes.Select(hero => hero.Range).Distinct())
            visit.Count(MissionPlusRequirementType.UseHeroWithRange, context: (int)range);
        foreach (var category in heroes.Select(hero => hero.Category).Distinct())
            visit.Count(MissionPlusRequirementType.UseHeroWithCategory, context: (int)category);
    }

    static void SpendBoosts(PlayerProfile profile, Fields report)
    {
        var most = Tuning.Game.PlayBoostsPerBattle;
        var inventory = profile.PlayBoostInfo.Inventory;
        // Takes no more than the player owns or a battle allows: with 2 owned and 5 reported, at
        // most 2 go. A negative number counts as 0, so a report can't add boosts, and boosts
        // missing from the inventory are passed over.
        foreach (var (boost, uses) in report.Amounts("playBoostUsage"))
            if (inventory.TryGetValue(boost, out var owned)) inventory[boost] = owned - Math.Clamp(uses, 0, Math.Min(owned, most));
    }

    /// <summary>
    /// Null if no turn was played or the recording is missing or unusable. The battle is closed all
    /// the same, and SaveReplay can bring a recording later.
    /// </summary>
    static string? Recording(Fields report)
    {
        if (report.Number("turnCount") < 1 || !report.Has("replayData")) return null;
        var recording = report.Object("replayData").Text("data");
        return IsRecording(recording) ? recording : null;
    }

    /// <summary>
    /// The length is tested first, which limits the buffer. Decoded bytes are always fewer than the
    /// characters, so the buffer can't be too small and only bad Base64 fails.
    /// </summary>
    public static bool IsRecording(string text) =>
        text.Length <= LongestRecording && Convert.TryFromBase64String(text, new byte[text.Length], out _);

    /// <summary>
    /// Rewards of one type are added up, since loot and a campaign grant may both hold gold: 100
    /// and 50 become 150. Without the grouping, the second entry would make ToDictionary throw.
    /// </summary>
    static BattleSummary Summarise(OpenBattle battle, ReportCheck judge, long now, List<Reward> rewards) => new()
    {
        Id = StoredBattles.NameOf(battle.Id),
        CompletedTs = now,
        BattleType = TypeOf(battle),
        CompleteCondition = judge.CompleteCondition,
        AttackerStars = judge.AttackerStars,
        DefenderStars = judge.DefenderStars,
        Attacker = SideOf(battle.Attacker),
        Defender = SideOf(battle.Defender),
        TurnCount = judge.TurnCount,
        HeroesKilled = judge.HeroesKilled,
        IsRevengeAttack = battle.Kind == FindOpponent.Vengeance,
        GateKeeper = AssaultOutpost.GateKeeperOf(battle),
        Damage = judge.BossDamage,
        Rewards = rewards.GroupBy(reward => reward.Type)
            .ToDictionary(reward => reward.Key, reward => reward.Sum(amount => amount.Count)),
    };

    /// <summary>
    /// The first match wins, so the fortress must stand before the raid. Campaign battles and
    /// outposts without a gatekeeper are left for WithoutReplay.
    /// </summary>
    public static BattleType TypeOf(OpenBattle battle) =>
        AssaultFortress.IsKindOf(battle) ? BattleType.Fortress
        : AssaultOutpost.GateKeeperOf(battle) is not null ? BattleType.GateKeeper
        : IsRaid(battle) ? BattleType.Raid
        : BattleType.WithoutReplay;

    /// <summary>
    /// Reduces a profile to what the battle lists show. Without a guild or a raid party, those
    /// fields are null.
    /// </summary>
    public static ProfileSummary SideOf(PlayerProfile profile) => new()
    {
        PlayerName = profile.PlayerName,
        PlayerId = profile.PlayerId,
        PlayerType = profile.PlayerType,
        GuildName = profile.Guild?.Name,
        AvatarId = profile.Avatar,
        Level = profile.Level,
        LeagueLevel = profile.LeagueLevel,
        Medals = profile.Medals,
        RaidDeck = profile.RaidParties.FirstOrDefault(),
    };
}
