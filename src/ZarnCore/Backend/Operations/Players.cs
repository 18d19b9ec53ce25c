/*
 * Requests player profiles, the log of battles and the records of seasons. The log is kept in its
 * response for the caller, whereas season data goes to SeasonDataComponent while the answer is
 * being completed. The season request names each event type in camel case, so a value FooBar would
 * be sent as fooBar.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    Task<GetAnyPlayerProfileResponse> GetAnyPlayerProfile(string id) => Ask<GetAnyPlayerProfileResponse>("GetAnyPlayerProfile", new { id });

    /// <summary>The battles that the player has fought.</summary>
    Task<GetActivityLogResponse> GetActivityLog() => Ask<GetActivityLogResponse>("GetActivityLog");

    /// <summary>Requests the full records of these seasons and stores them.</summary>
    Task<GetSeasonInfoResponse> GetSeasonInfo(IEnumerable<SeasonLightData> lightData) =>
        Ask<GetSeasonInfoResponse>(
            "GetSeasonInfo",
            new
            {
                data = new
                {
                    lightData = lightData.Select(season =>
                        new { season.SeasonId, eventType = JsonNamingPolicy.CamelCase.ConvertName($"{season.EventType}") }),
                },
            });
}

public partial class BackendResponse
{
    public sealed class GetActivityLogResponse : BackendResponse
    {
        [JsonIgnore] public List<BattleSummary> DefenseLog { get; private set; } = [];
        [JsonIgnore] public List<BattleSummary> AttackLog { get; private set; } = [];

        /// <summary>
        /// The two lists lie one level down, inside activityLog, so they are read here by name
        /// instead of by the JSON reader.
        /// </summary>
        protected internal override void Complete(JsonElement scriptData)
        {
            DefenseLog = Log("defenseLog");
            AttackLog = Log("attackLog");

            // A missing activityLog or list gives an empty list, independently of the other one.
            // Inside this method, the name Log means this function and not the logger.
            List<BattleSummary> Log(string name) =>
                scriptData.Member("activityLog")?.Member(name) is { } battles ? ModelJson.Read<List<BattleSummary>>(battles) : [];
        }
    }

    public sealed class GetSeasonInfoResponse : BackendResponse
    {
        /// <summary>A battle that can't be read is left out.</summary>
        protected internal override void Complete(JsonElement scriptData)
        {
            // The light data is stored before the full records that follow in the same answer.
            if (scriptData.Member("seasonLightData") is { } named)
                SeasonDataComponent.Instance?.SetSeasonLightData(ModelJson.Read<List<SeasonLightData>>(named));
            // If there is no seasons member, the default enumerator is empty and the loop does
            // nothing.
            foreach (var season in scriptData.Member("seasons")?.EnumerateArray() ?? default)
            {
                // The try is inside the loop so that one unreadable season doesn't stop the rest:
                // of three with a broken second one, the first and third are stored. Other
                // exceptions than JsonException still end the loop.
                try
                {
                    // Without an instance, the arguments aren't evaluated either, so the season
                    // isn't even parsed.
                    SeasonDataComponent.Instance?.InsertSeasonData(ModelJson.Read<Season>(season), season.GetRawText());
                }
                catch (JsonException failure)
                {
                    Log.Warning($"Skipped a season: {failure.Message}");
                }
            }
        }
    }
}
