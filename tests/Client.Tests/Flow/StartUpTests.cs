/*
 * Checks that the game reaches the fortress and gets back there after a restart, whether an
 * AppReset event asks for it or a long pause causes it. The first test also compares the
 * components and scene roots after each restart with those of the first start.
 */
using Client.Tests.Scenes;
using Engine;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class StartUpTests : GameTest
{
    static IEnumerable<string> Components =>
        ProgramTypes.All.Where(GameComponentFactory.Instance.HasComponent).Select(type => type.FullName!).Order();

    [Fact]
    public void TheGameComesToTheFortressAndRestartsAsOftenAsAsked()
    {
        PlayUntil(IsIn<GameModeYourFortressState>, "The fortress");
        Assert.True(RoomPlacementRegister.Instance.Count > 0);
        // Taken once, before the loop, so that whatever restarts leave behind adds up and shows by
        // the third round.
        var (components, objects) = (Components.ToList(), Scene.Roots.Count);

        for (var reset = 1; reset <= 3; reset++)
        {
            var before = AppResetStateController.Count;
            EventManager.Instance.SendEvent(new AppReset());
            PlayUntil(() => AppResetStateController.Count > before, "The restart");
            PlayUntil(IsIn<GameModeYourFortressState>, "The fortress");
            Assert.Equal(components, Components);
            Assert.Equal(objects, Scene.Roots.Count);
            PlayUntil(() => RunningTasks.Count == 0, "The end of all that a start sets going");
        }
        // A slow machine causes warnings, but isn't a fault of the game.
        Assert.DoesNotContain(Complaints, line => !line.EndsWith(" ms", StringComparison.Ordinal));
    }

    /// <summary>
    /// The limits lie between 29 and 31 and between 299 and 301 seconds: a short pause does
    /// nothing, a longer one fetches the profile, and a still longer one restarts the game, as does
    /// a clock that went back by 5 seconds.
    /// </summary>
    [Theory]
    [InlineData(29, false, false)]
    [InlineData(31, true, false)]
    [InlineData(299, true, false)]
    [InlineData(301, false, true)]
    [InlineData(-5, false, true)]
    public void AfterAnAbsenceTheProfileIsFetchedOrTheGameStartsAnew(int seconds, bool fetches, bool restarts)
    {
        PlayUntil(IsIn<GameModeYourFortressState>, "The fortress");
        Breadcrumbs.Add("Away");

        Host.Paused.Send(true);
        Clock.MoveOn(TimeSpan.FromSeconds(seconds));
        Host.Paused.Send(false);

        // Index 1 is the text after the marker, so crumbs from before the pause don't count. The
        // marker itself must be among the last five.
        Assert.Equal(fetches, BreadcrumbStore.Instance.TakeLast(5).Split("Away")[1].Contains("SyncCompleteProfile:OnAppResumed"));
        Assert.Equal(restarts, !AppResetStateController.IsIdle);
        PlayUntil(() => AppResetStateController.IsIdle && IsIn<GameModeYourFortressState>(), "The fortress");
    }
}
