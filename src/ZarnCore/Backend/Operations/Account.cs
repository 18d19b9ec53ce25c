using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    void UpdatePlayerName(string playerName, Action<BasicResponse> onComplete) => Ask("UpdatePlayerName", new { playerName }, onComplete);
    void UpdateAvatar(string avatarName, Action<BasicResponse> onComplete) =>
        Ask("UpdateAvatar", new { data = new { avatarName } }, onComplete);

    /// <summary>Tells the service the version of the rules that this client uses.</summary>
    void SetVersionInfo(string rulesVersionReport, Action<BasicResponse> onComplete)
    {
        var versionInfo = JsonNode.Parse(rulesVersionReport)!.AsObject();
        versionInfo["assetBundleVersions"] = new JsonObject();
        Ask("SetVersionInfo", new { versionInfo }, onComplete);
    }

    void EngineLogMessageRequest(string logData, Action<BasicResponse> onComplete) =>
        Ask("EngineLogMessage", new { @params = Json(logData) }, onComplete);

    void SystemInfoReportRequest(string report, Action<BasicResponse> onComplete) => EngineLogMessageRequest(report, onComplete);
    void ResetPlayer(Action<BasicResponse> onComplete) => Ask("ResetPlayer", null, onComplete);
    void AdminUpdatePlayer(string adminData, Action<BasicResponse> onComplete) =>
        Ask("AdminUpdatePlayer", new { data = Json(adminData) }, onComplete);
    void MarkTutorialComplete(string tutorialKey, Action<BasicResponse> onComplete) =>
        Ask("MarkTutorialComplete", new { tutorialKey }, onComplete);
    void StartTutorial(string tutorialKey, Action<BasicResponse> onComplete) => Ask("StartTutorial", new { tutorialKey }, onComplete);
    void GetRulesOverride(Action<RuleOverrideResponse> onComplete) => Ask("RulesOverride", null, onComplete);
    void GetRulesABTestOverride(Action<RuleABTestOverrideResponse> onComplete) => Ask("ABTestOverride", null, onComplete);

    /// <summary>Requests the whole profile. The context is logged to show who asked for it.</summary>
    void SyncCompleteProfile(string context, Action<BasicResponse> onComplete)
    {
        Breadcrumbs.Add($"SyncCompleteProfile:{context}", false, true);
        Ask("SyncCompleteProfile", null, onComplete);
    }

    void ChangeFeatureStatus(string feature, bool state, Action<BasicResponse> onComplete) =>
        Ask("FeatureStatus", new { data = new { feature, state } }, onComplete);

    void SendAnalyticEvent(string? eventData, bool end, string key, bool start)
    {
        var data = string.IsNullOrEmpty(eventData) ? [] : JsonNode.Parse(eventData)!.AsObject();
        data["clientTime"] = BackendManager.UtcNowServerAdjusted.ToString("yyyy-MM-ddTHH:mm:ss", CultureInfo.InvariantCulture);
        SendDirectly(new("AnalyticsRequest", "AnalyticsRequest", ModelJson.Write(new
        {
            data,
            key,
            end = end ? end : (bool?)null,
            start = start ? start : (bool?)null,
        })));
    }

    void SendPushRegistrationRequest(string pushId) =>
        SendDirectly(new("PushRegistrationRequest", "PushRegistrationRequest", ModelJson.Write(new { pushId })));
}

public partial class BackendResponse
{
    /// <summary>Tuning values that the service changes for all players.</summary>
    public sealed class RuleOverrideResponse : BackendResponse
    {
        public JsonElement? KingdomTuningData { get; set; }
        public JsonElement? KingdomGateKeeperTuningData { get; set; }
        public JsonElement? GameTuningData { get; set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            var overrides = scriptData.Member("overrides");
            KingdomTuningData = overrides?.Member("_KingdomMap");
            KingdomGateKeeperTuningData = overrides?.Member("_KingdomGateKeeper");
            GameTuningData = overrides?.Member("_GameTuning");
        }
    }

    /// <summary>Rows of the rules that are different for the player's test groups.</summary>
    public sealed class RuleABTestOverrideResponse : BackendResponse
    {
        public List<JsonElement>? PlayBoostsTuningData { get; set; }
        public List<JsonElement>? KingdomMapTuningData { get; set; }

        protected internal override void Complete(JsonElement scriptData)
        {
            var overrides = scriptData.Member("abTestRuleOverrides");
            PlayBoostsTuningData = overrides?.Member("playBoostsData")?.EnumerateArray().ToList();
            KingdomMapTuningData = overrides?.Member("kingdomMapTuning")?.EnumerateArray().ToList();
        }
    }
}
