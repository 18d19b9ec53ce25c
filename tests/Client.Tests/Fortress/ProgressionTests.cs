/*
 * Checks how FortressProgression shows and hides scenery by player level, and how a level told by
 * message holds until the unlock animation has ended. Each test gives it four objects named 0 to
 * 3, attaches it to a scene object and reads back the names still active.
 */
using Engine;
using ZarnClient;
using ZarnCore.FortressMap;

namespace Client.Tests.Fortress;

public class ProgressionTests : CoreTest
{
    protected override void End()
    {
        Host.Reset();
        base.End();
    }

    /// <summary>
    /// Counting from 0, a coming thing is active when its index is below the level, and a going
    /// thing only while its index is above it. At level 1 that leaves 0 of the first four, and 2
    /// and 3 of the second.
    /// </summary>
    [Theory]
    [InlineData(1, "come 0", "go 2 3")]
    [InlineData(3, "come 0 1 2", "go")]
    public void SceneryComesAndGoesWithThePlayersLevel(int level, string come, string go)
    {
        var (coming, going) = (Four(), Four());
        var progression = new FortressProgression
        {
            sceneObjectsEnabledPerPlayerLevel = [.. coming.Select(thing => new EnabledSceneObjectsList(thing, null))],
            sceneObjectsDisabledPerPlayerLevel = [.. going.Select(thing => new EnabledSceneObjectsList(thing))],
        };
        new SceneObject("land").With(progression);
        progression.UpdatePlayerLevel(level);
        Assert.Equal((come, go), ($"come{Shown(coming)}", $"go{Shown(going)}"));
    }

    [Fact]
    public void TheTutorialsLevelHoldsUntilTheGroundHasOpened()
    {
        var stakes = new SceneObject("stakes").With(new Engine.Animation.Animator(new Engine.Animation.AnimatorState(
            "Rise", new Engine.Animation.Clip(0.5f))));
        var houses = Four();
        var progression = new FortressProgression
        {
            sceneObjectsEnabledPerPlayerLevel = [.. houses.Select(thing => new EnabledSceneObjectsList(thing))],
            fortressUnlockModels = [stakes],
            fortressUnlockClips = ["Rise"],
        };
        new SceneObject("land").With(progression);
        var finished = 0;
        void Count() => finished++;
        FortressUnlockAnimationFinished.AddListener(Count);

        // The message sets level 3, so the direct call with 1 changes nothing yet and houses 0, 1
        // and 2 stay.
        UpdateFortressProgressionPlayerLevel.SendMessage(3);
        progression.UpdatePlayerLevel(1);
        Assert.Equal(" 0 1 2", Shown(houses));

        PlayFortressUnlockAnimation.SendMessage(0);
        Host.Frame(0.1f);
        Assert.Equal(0, finished);
        // The clip lasts 0.5 seconds. One frame of 0.1 is too short; ten more bring it to 1.1,
        // past the end, and level 1 then takes hold.
        for (var i = 0; i < 10; i++) Host.Frame(0.1f);
        progression.UpdatePlayerLevel(1);
        Assert.Equal((1, " 0"), (finished, Shown(houses)));
        FortressUnlockAnimationFinished.RemoveListener(Count);
    }

    static SceneObject[] Four() => [.. Enumerable.Range(0, 4).Select(i => new SceneObject($"{i}"))];

    /// <summary>
    /// Each name brings its own leading space, so an empty result leaves the bare word "go".
    /// </summary>
    static string Shown(SceneObject[] things) =>
        string.Concat(things.Where(thing => thing.ActiveInHierarchy).Select(thing => $" {thing.Name}"));
}
