/*
 * Checks how messages from the service change the local profile. Receive and Push queue a message
 * at the fake service and run a frame, after which LocalPlayer.LocalProfile and the raised events
 * show the effect. A message can carry a whole profile, which is merged with the previous one, or
 * a list of single changes in syncData. Most tests begin with First, the profile that later
 * messages build on.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace Core.Tests.Backend;

public class ProfileSyncTests : BackendTest
{
    const string First = """
        {"playerProfile":{"createdTs":1,"gold":10,"level":3,"playerCards":[{"cardId":1,"level":1},{"cardId":2,"level":1}],
         "vaults":[{"_id":{"$oid":"v-1"},"state":1}],"missionsPlus":[{"internalId":4}],"completedTutorials":["introDone"],
         "subscriptions":{"vaultSpeedUp":{"expirationTs":9,"subscribedTs":4}},"stats":{"raidsWon":7},"bonusVault":{"mission":{"points":2}},
         "guild":{"hash":"g","guildVault":{"endTs":5}},"fortress":{"layoutKey":"default_fort","data":{"Rooms":[]}},
         "dailyAccumulators":{"raidStone":3},"kingdomMap":{"cardHealth":[{"cardId":1,"health":50}]}}}
        """;

    /// <summary>
    /// Plain values missing from the new copy fall to zero: gold goes from 10 to 0 and level from 3
    /// to 0. Cards and subscriptions that arrive empty keep their old entries, as do guild,
    /// fortress and map when absent, and stats are merged member by member, so raidsWon stays 7
    /// beside the new defenseWon.
    /// </summary>
    [Fact]
    public void WhatACopyLeavesOutIsCarriedOverButBalancesAreNot()
    {
        Receive(First);
        var before = LocalPlayer.LocalProfile;
        Receive("""{"playerProfile":{"createdTs":2,"playerCards":[],"subscriptions":{},"stats":{"defenseWon":1}}}""");

        var now = LocalPlayer.LocalProfile;
        Assert.NotSame(before, now);
        Assert.Equal((1L, 0, 0), (now.CreatedTs, now.Gold, now.Level));
        Assert.Equal([1, 2], now.PlayerCards.Select(card => card.CardId));
        Assert.Equal((7, 1), (now.Stats!.RaidsWon, now.Stats.DefenseWon));
        Assert.Equal(
            ("g", 3, "default_fort", 50),
            (now.Guild!.Hash, now.DailyAccumulators!.RaidStone, now.Fortress!.LayoutKey, now.KingdomMap!.CardHealth![0].Health));
        Assert.True(now.PlayerSubscriptions.ContainsKey(SubscriptionType.VaultSpeedUp));
        // The new profile has to own its list of vaults; if it shared the old one, this would
        // empty the earlier profile too.
        now.Vaults.Clear();
        Assert.Single(before.Vaults);
    }

    [Fact]
    public void SingleChangesApplyInOrderAndOneThatCannotLeavesTheOthers()
    {
        Receive(First);
        var collected = new List<string?>();
        PlayerProfileUpdated? update = null;
        EventManager.Instance.AddListener<VaultCollected>(vault => collected.Add(vault.Vault?.Id));
        EventManager.Instance.AddListener<PlayerProfileUpdated>(sent => update = sent);
        // v-1 is removed before v-2 is added, so one vault is left and VaultCollected is raised
        // once. The removal of type 9 has no data, type 7 can't be added and cardId "x" is no
        // number; each of these is reported as an error, and the changes after it still apply,
        // such as level 5 for card 2.
        Receive("""
            {"playerProfile":{},"syncData":{
             "remove":[{"type":6,"data":"v-1"},{"type":9}],
             "add":[{"type":6,"data":{"_id":{"$oid":"v-2"}}},{"type":7,"data":{}},{"type":5,"data":{"cardId":"x"}}],
             "update":[{"type":4,"data":{}},{"type":5,"data":{"cardId":2,"level":5}},{"type":12,"data":{"guildVault":{"endTs":0}}},
                       {"type":14,"data":{"category":"goddessChallenge","amount":5}},{"type":15,"data":{"bgPath":"p","bgBundle":"b"}}]}}
            """);

        var now = LocalPlayer.LocalProfile;
        Assert.Equal(["v-2"], now.Vaults.Select(vault => vault.Id));
        Assert.Equal(["v-2"], collected);
        Assert.Equal([1, 5], now.PlayerCards.Select(card => card.Level));
        Assert.Equal((2, 5), (now.BonusVault!.Mission!.Points, now.BonusVault.GoddessChallenge!.Points));
        // An endTs of 0 takes the guild vault away, while the guild itself stays.
        Assert.Null(now.Guild!.GuildVault);
        Assert.Equal("""{"Rooms":[],"bgPath":"p","bgBundle":"b"}""", now.Fortress!.RawData);
        // Type 6 is listed once for its removal and addition, and 9 is listed although its removal
        // failed; 4 and 7 are left out.
        Assert.Equal([5, 6, 9, 12, 14, 15], update!.SyncedElements.Select(element => (int)element).Order());
        ExpectError("Unsupported add sync element 7");
        ExpectError("add sync element");
        ExpectError("Mission+ Remove Sync Error");
    }

    [Fact]
    public void TheClockFollowsTheService()
    {
        // The service is 60 seconds ahead. The ranges reach a little below that because real time
        // passes between writing the timestamp and receiving it.
        Receive($$$"""{"playerProfile":{"serverTime":{{{BackendManager.ToServerTimestamp(Clock.UtcNow) + 60_000}}}}}""");
        Assert.InRange(Backend.ServerTimeDiff, 59_000, 60_000);
        Assert.InRange(BackendManager.UtcNowServerAdjusted - Clock.UtcNow, TimeSpan.FromSeconds(58), TimeSpan.FromSeconds(60));
    }

    [Fact]
    public void OnlyANewerGuildTakesThePlaceOfTheKnownOne()
    {
        Receive(First);
        var updates = 0;
        EventManager.Instance.AddListener<GuildUpdated>(() => updates++);
        // The second message has the same generation time, 20, so it is ignored: the name stays
        // "new" and one update is counted.
        Push("GuildSync", """{"dataGenerationTime":20,"guild":{"hash":"g","name":"new"}}""");
        Push("GuildSync", """{"dataGenerationTime":20,"guild":{"hash":"g","name":"same age"}}""");
        Assert.Equal(("new", 1), (LocalPlayer.LocalProfile.Guild!.Name, updates));

        // The answer's serverTime of 30 is newer than 20, so its empty guild replaces the known
        // one and means no guild at all.
        TheService.Answers = _ => """{"scriptData":{"playerProfile":{"serverTime":30},"guild":{}}}""";
        // Starts out as a guild, so that null afterwards proves the callback ran.
        Guild? left = new();
        Hear(Backend.LeaveGuild(null), answer => left = answer.Guild);
        Frames(5);
        Assert.Null(left);
        Assert.Null(LocalPlayer.LocalProfile.Guild);
    }

    void Receive(string data) => Push("Sync", data);

    void Push(string extCode, string data)
    {
        TheService.Messages.Add((extCode, data));
        Frames();
    }
}
