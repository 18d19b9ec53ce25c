/*
 * Drives AppResetStateController by hand, one Update per Step, and records in steps the order in
 * which it calls back. A reset ends the game, releases it, waits for the done callback kept in
 * released, and then starts again. The second test covers blocking, which is counted down in
 * frames.
 */
using TolmCommon.Core;

namespace Core.Tests.Common;

public class SoftResetTests : CoreTest
{
    readonly List<string> steps = [];
    Action released = () => { };

    /// <summary>
    /// The end callback also notes whether IsDeinit is already true while it runs.
    /// </summary>
    void Step() => AppResetStateController.Update(
        () => { steps.Add("start"); return 0; },
        done => { steps.Add("release"); released = done; },
        () => steps.Add(AppResetStateController.IsDeinit ? "end" : "end unseen"));

    [Fact]
    public void AResetEndsReleasesAndStartsOverSeveralFrames()
    {
        var before = AppResetStateController.Count;
        AppResetStateController.FlagReset("the reason");
        // The first reason is kept.
        AppResetStateController.FlagReset("too late");
        Step();
        Step();
        Assert.Equal(["end", "release"], steps);

        released();
        Step();
        Step();
        Assert.Equal(["end", "release", "start"], steps);
        Assert.Equal(before + 1, AppResetStateController.Count);
        Assert.Equal("the reason", AppResetStateController.Error);
    }

    [Fact]
    public void ABlockIsLiftedAfterItsFramesEvenWhenAnEarlierCountdownWasCutShort()
    {
        AppResetStateController.Block();
        AppResetStateController.UnBlock(5);
        GameLoopEventInvoker.Instance.OnUpdateEvent -= AppResetStateController.OnUpdateToUnblock;

        // The countdown begins anew at 2 instead of going on from 5: two frames later the block
        // still holds and the flagged reset leaves the controller idle, and the next call lifts
        // it.
        AppResetStateController.UnBlock(2);
        Frames(2);
        AppResetStateController.FlagReset();
        Assert.True(AppResetStateController.IsBlocked && AppResetStateController.IsIdle);
        Frames();
        Assert.False(AppResetStateController.IsBlocked);
    }
}
