/*
 * Lets a component throw in its update during a single frame and reads the one report written for
 * it, which must name player, build and failing method.
 */
using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class CrashTests : GameTest
{
    sealed class Broken : Component
    {
        protected override void OnUpdate() => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void TheReportOfACrashNamesBuildAndPlayer()
    {
        ExpectError("Update of Broken");
        PlayUntil(IsIn<GameModeYourFortressState>, "The fortress");
        CrashReports.Start();
        new SceneObject().Add<Broken>();
        Host.Frame(0.1f);
        CrashReports.Stop();

        var report = File.ReadAllText(Assert.Single(Directory.GetFiles(CrashReports.Folder)));
        Assert.Contains($"\nplayerId:{LocalPlayer.LocalProfile.PlayerId}\n", report);
        // Wants at least two digits and no leading zero, so a placeholder such as "0" doesn't
        // pass.
        Assert.Matches(@"\nscmCommitId:[1-9]\d+\n", report);
        Assert.Contains("Broken.OnUpdate", report);
    }
}
