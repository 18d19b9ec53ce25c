/*
 * Reports one room edit to the backend as JSON, but only in builds where both override switches
 * are on, and logs the error if the server answers with one.
 */
using System.Text.Json;
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend;

namespace ZarnCore.FortressMap;

/// <summary>Lets the game service follow every edit of a room in makers' builds.</summary>
public static class BuildModeBackendEvent
{
    public static class PlacementEventTypes
    {
        public const string Place = "place";
        public const string Remove = "remove";
        public const string Move = "move";
    }

    public static async void SendBackendFortressBuildEvent(string eventId, int roomTypeId, Int2 startGridPos, Int2 endGridPos)
    {
        // Equal start and end cells stop the report for every event id, so a caller has to pass
        // two different positions even for a placement or removal.
        if (!BuildConfigurator.OverridesEnabled || !BuildConfigurator.BuildModeSimOnServer || startGridPos == endGridPos) return;
        // Runs before the first await, so the checksum describes the fortress at the moment of the
        // call.
        var report = JsonSerializer.Serialize(new
        {
            id = eventId,
            roomTypeId,
            checksum = FortressChecksum.Generate(),
            cbn = Versioning.Instance.BuildManifest.buildNumber,
            @params = new { x0 = startGridPos.x, y0 = startGridPos.y, x1 = endGridPos.x, y1 = endGridPos.y },
        });
        var answer = await BackendManager.Instance!.Communicator!.FortressBuildEvent(report, Grid.Instance.Title ?? "");
        if (answer.BaseResponse.HasErrors) Log.Error(answer.BaseResponse.ErrorContainer.Message);
    }
}
