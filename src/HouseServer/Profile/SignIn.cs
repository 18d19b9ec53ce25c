/*
 * Brings a player into the service and tells his client what went on without him. Enter first
 * finds or makes the player, because all later steps work on his profile and notes. It then moves
 * raids, tour and guild forward and puts the news into the answer, beside the full profile that
 * the attributes ask for. The other two handlers send that profile again and keep the client's
 * version text.
 */
using TolmCommon.Core;
using ZarnCore;

namespace HouseServer;

static class SignIn
{
    /// <summary>All ways to sign in lead to the same player: the one of this device, or else the one of this account.</summary>
    [Answers("AuthenticationRequest", ProfileShape.Full)]
    [Answers("GooglePlayConnectRequest", ProfileShape.Full)]
    [Answers("GameCenterConnectRequest", ProfileShape.Full)]
    public static void Enter(Visit visit, Fields request)
    {
        var client = request.Object("scriptData");
        // These three may be missing and then count as 0 or empty; scriptData and deviceId may
        // not, and their absence refuses the request.
        var utcOffset = client.Has("utcOffset") ? client.Number("utcOffset") : 0;
        var account = client.Has("accountCode") ? client.Text("accountCode") : "";
        var language = client.Has("lcid") ? client.Text("lcid") : "";
        if (!visit.Players.SignIn(client.Text("deviceId"), account))
        {
            // Add stores the new player under the device that the failed SignIn has just
            // remembered, so it has to come after that call.
            visit.Players.Add(account, id => NewPlayer.Make(id, visit.Now, utcOffset, visit.Players.FirstHold, language));
            visit.Welcome();
        }
        RaidParties.LeaveAssaults(visit);
        RaidParties.GoOn(visit);
        visit.Notes.HasSeenMap = false;
        // A new player has 0 here, and his client gets no such field.
        if (visit.Notes.LastSeen > 0) visit.Answer["lastSeenTs"] = visit.Notes.LastSeen;
        visit.Answer["offlineAttacks"] = RaidsWhileAway.CatchUp(visit);
        InboundRaid.Expect(visit);
        visit.CountPlays();

        if (string.IsNullOrEmpty(visit.Profile.Tag)) visit.Profile.Tag = Rivals.TagFrom(visit.Chance.For("own tag", visit.Player.Id));
        visit.Profile.UtcOffset = utcOffset;
        // designers may have given everybody more of them since
        visit.Profile.VaultSlotCount = Math.Max(visit.Profile.VaultSlotCount, Tuning.Game.VaultSlots);
        Audit.Shorten(visit.Database, visit.Player.Id, visit.Now);
        // Mistakes are only logged; the player still gets in.
        foreach (var mistake in Audit.Mistakes(visit.Database, visit.Player.Id, visit.Profile))
            Log.Error($"The ledger of player {visit.Player.Id} is wrong: {mistake}");
        visit.Notes.Language = language;
        visit.Answer.UserId = visit.Profile.PlayerId;
        visit.Answer["enabledGameFeatures"] = Features().ToArray();
        TourGroup.Settle(visit);
        if (visit.Profile.Guild?.Hash is { } hash && AllGuilds.TryFind(visit, hash) is { } guild)
        {
            GuildNews.GoOn(visit, guild);
            JoinGuild.Tell(visit, guild);
        }
        GateKeepers.TellAbsence(visit);
        JoinGuild.Woo(visit);
        visit.Answer["wywa"] = visit.Away;
        visit.Answer["seasonLightData"] = SeasonRecords.LightData(visit.Now);
        if (TourGroup.Entries(visit).Find(entry => entry.PlayerId == visit.Profile.PlayerId) is { } own)
            visit.Answer["currentTourData"] = new { entry = new { own.Rank } };
    }

    /// <summary>What designers can switch off for everybody.</summary>
    static IEnumerable<string> Features()
    {
        if (Tuning.Game.HasGuilds) yield return "guilds";
        if (Tuning.Game.HasMapChat) yield return "kingdomMapGlobalChat";
        if (Tuning.Game.StartsOnMap) yield return "startInKingdoms";
    }

    /// <summary>
    /// Nothing to do here: the shape in the attribute makes the answer carry the whole profile.
    /// </summary>
    [Answers("SyncCompleteProfile", ProfileShape.Full)]
    public static void SyncCompleteProfile(Visit visit, Fields request) { }

    /// <summary>
    /// Kept as raw JSON, which Notes.RulesDataVersions parses when it is needed.
    /// </summary>
    [Answers("SetVersionInfo")]
    public static void SetVersionInfo(Visit visit, Fields request) => visit.Notes.VersionInfo = request.Raw("versionInfo");
}
