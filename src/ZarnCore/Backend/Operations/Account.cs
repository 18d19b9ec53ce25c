/*
 * Adds requests for the account, tutorials, diagnostics and rule overrides to IBackendCommunicator
 * as default methods, so that its implementations share them. Most wrap their arguments in an
 * anonymous object, whose member names are part of the request, and await an answer through Ask.
 * Analytics and push registration go through SendDirectly instead and give the caller nothing to
 * wait for. The response classes at the end pick their parts out of the answer's script data in
 * Complete.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    Task<BasicResponse> UpdatePlayerName(string playerName) => Ask("UpdatePlayerName", new { playerName });
    Task<BasicResponse> UpdateAvatar(string avatarName) => Ask("UpdateAvatar", new { data = new { avatarName } });

    /// <summary>Tells the service the version of the rules that this client uses.</summary>
    Task<BasicResponse> SetVersionInfo(string rulesVersionReport)
    {
        // The report must be the text of a JSON object; an array or a plain value throws here,
        // before anything is sent.
        var versionInfo = JsonNode.Parse(rulesVersionReport)!.AsObject();
        // Sets an empty object, which replaces an entry of this name if the report has one.
        versionInfo["assetBundleVersions"] = new JsonObject();
        return Ask("SetVersionInfo", new { versionInfo });
    }

    /// <summary>
    /// The @ only allows a C# keyword as a name; the member is called params.
    /// </summary>
    Task<BasicResponse> EngineLogMessageRequest(string logData) => Ask("EngineLogMessage", new { @params = Json(logData) });

    /// <summary>
    /// Uses the same request as log messages, so the service can tell a report only by its content.
    /// </summary>
    Task<BasicResponse> SystemInfoReportRequest(string report) => EngineLogMessageRequest(report);
    Task<BasicResponse> ResetPlayer() => Ask("ResetPlayer");
    Task<BasicResponse> AdminUpdatePlayer(string adminData) => Ask("AdminUpdatePlayer", new { data = Json(adminData) });
    Task<BasicResponse> MarkTutorialComplete(string tutorialKey) => Ask("MarkTutorialComplete", new { tutorialKey });
    Task<BasicResponse> StartTutorial(string tutorialKey) => Ask("StartTutorial", new { tutorialKey });
    Task<RuleOverrideResponse> GetRulesOverride() => Ask<RuleOverrideResponse>("RulesOverride");
    Task<RuleABTestOverrideResponse> GetRulesABTestOverride() => Ask<RuleABTestOverrideResponse>("ABTestOverride");

    /// <summary>Requests the whole profile. The context is logged to show who asked for it.</summary>
    Task<BasicResponse> SyncCompleteProfile(string context)
    {
        Breadcrumbs.Add($"SyncCompleteProfile:{context}", alwaysLog: true);
        return Ask("SyncCompleteProfile");
    }

    Task<BasicResponse> ChangeFeatureStatus(string feature, bool state) => Ask("FeatureStatus", new { data = new { feature, state } });

    /// <param name="eventData">A JSON object, or nothing.</param>
    void SendAnalyticEvent(string? eventData, bool end, string key, bool start)
    {
        // Without event data an empty object is used, so that the time can still be added. Text
        // that isn't a JSON object throws.
        var data = string.IsNullOrEmpty(eventData) ? [] : JsonNode.Parse(eventData)!.AsObject();
        // Taken from the clock adjusted to the service, and overwrites a clientTime in the event
        // data. The invariant culture keeps the colons, which some cultures would replace by
        // another separator, as in 12.30.00.
        data["clientTime"] = BackendManager.UtcNowServerAdjusted.ToString("yyyy-MM-ddTHH:mm:ss", CultureInfo.InvariantCulture);
        // A flag is passed on only as true; false turns into null, so an event that is neither
        // start nor end carries no false values.
        SendDirectly(new("AnalyticsRequest", "AnalyticsRequest", ModelJson.Write(new
        {
            data,
            key,
            end = end ? end : (bool?)null,
            start = start ? start : (bool?)null,
        })));
    }

    /// <summary>
    /// Returns no task, so the caller doesn't learn whether the registration arrived.
    /// </summary>
    void SendPushRegistrationRequest(string pushId) =>
        SendDirectly(new("PushRegistrationRequest", "PushRegistrationRequest", ModelJson.Write(new { pushId })));
}

public partial class BackendResponse
{
    /// <summary>Tuning values that the service changes for all players.</summary>
    public sealed class RuleOverrideResponse : BackendResponse
    {
        /// <summary>
        /// Left as raw JSON for whoever applies it. Null means that there is nothing to override.
        /// </summary>
        public JsonElement? KingdomTuningData { get; set; }
        public JsonElement? KingdomGateKeeperTuningData { get; set; }
        public JsonElement? GameTuningData { get; set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            // The question marks carry a missing "overrides" through to all three properties,
            // which are then null without an exception.
            var overrides = scriptData.Member("overrides");
            KingdomTuningData = overrides?.Member("_KingdomMap");
            KingdomGateKeeperTuningData = overrides?.Member("_KingdomGateKeeper");
            GameTuningData = overrides?.Member("_GameTuning");
        }
    }

    /// <summary>Rows of the rules that are different for the player's test groups.</summary>
    public sealed class RuleABTestOverrideResponse : BackendResponse
    {
        /// <summary>
        /// Null when the answer has no such member, which differs from an empty list that was sent.
        /// </summary>
        public List<JsonElement>? PlayBoostsTuningData { get; set; }
        public List<JsonElement>? KingdomMapTuningData { get; set; }

        /// <summary>
        /// A member that is present must be an array, otherwise EnumerateArray throws. ToList reads
        /// the rows at once, so the properties hold finished lists.
        /// </summary>
        protected internal override void Complete(JsonElement scriptData)
        {
            var overrides = scriptData.Member("abTestRuleOverrides");
            PlayBoostsTuningData = overrides?.Member("playBoostsData")?.EnumerateArray().ToList();
            KingdomMapTuningData = overrides?.Member("kingdomMapTuning")?.EnumerateArray().ToList();
        }
    }
}
