/*
 * Checks which fortress edits are reported to the backend. Of three reports one may arrive: the
 * first comes before the two switches are on, and the second moves the room to where it already
 * is.
 */
using Core.Tests.Backend;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Core.Tests.Fortress;

public class EditReportTests : BackendTest
{
    [Fact]
    public void OnlyMakersBuildsReportEditsAndOnlyRealOnes()
    {
        using var site = new FortressSite();
        FortressSite.PutAll("Hall 5,4");
        Versioning.Instance.ParseCloudBuildManifest("""{"buildNumber":"1234"}""");
        Report(5);
        BuildConfigurator.OverridesEnabled = BuildConfigurator.BuildModeSimOnServer = true;
        Report(2);
        Report(5);
        BuildConfigurator.OverridesEnabled = BuildConfigurator.BuildModeSimOnServer = false;
        Frames(3);

        // The checksum describes the standing layout, Hall at 5,4: 1 + 5 + 4 = 10.
        Assert.Contains("""{"id":"move","roomTypeId":1,"checksum":10,"cbn":"1234","params":{"x0":2,"y0":4,"x1":5,"y1":4}}""",
            Assert.Single(TheService.Received).Request.ToString());

        static void Report(int x) =>
            BuildModeBackendEvent.SendBackendFortressBuildEvent(
                BuildModeBackendEvent.PlacementEventTypes.Move, FortressSite.Hall, new(2, 4), new(x, 4));
    }
}
