/*
 * Sends the combat messages of two heroes to a camera trigger and records the views it asks for.
 * The enter view is due when the whole living party is inside the area, the exit view when that
 * ends. A frame follows each move or death before the views are read.
 */
using System.Numerics;
using Engine;
using ZarnClient;
using ZarnClient.GameModes;

namespace Client.Tests.Scenes;

public class CameraTriggerTests : SceneFixture
{
    [Fact]
    public void AHallHasItsOwnViewWhileTheWholePartyStandsInIt()
    {
        var views = new List<string>();
        CameraEventEnableCamera.AddListener(this, (id, _, _) => views.Add(id));
        new SceneObject("hall").With(new CameraTrigger
        {
            Area = new(new(100, 0, -10), new(150, 20, 10)), EnterCamera = "Hall", ExitCamera = "Follow",
        });
        EnteringCombatEvent.SendMessage();
        Host.Frame(0.1f);
        Assert.Empty(views);

        CombatRendererEventsHeroCreated.SendMessage(1);
        CombatRendererEventsHeroCreated.SendMessage(2);
        Go(1, 120);
        // Hero 2 was created but has not yet come in, so one hero inside is not enough.
        Assert.Empty(views);
        Go(2, 110);
        Go(2, 115);
        // The second move within the area must not ask for the same view again.
        Assert.Equal(["Hall"], views);
        Go(1, 90);
        Assert.Equal(["Hall", "Follow"], views);

        // who has fallen counts no more, and the last one who falls changes nothing
        CombatRendererEventsHeroKilled.SendMessage(1);
        Host.Frame(0.1f);
        CombatRendererEventsHeroKilled.SendMessage(2);
        Host.Frame(0.1f);
        Assert.Equal(["Hall", "Follow", "Hall"], views);
        ExitingCombatEvent.SendMessage();

        void Go(int hero, float x)
        {
            CombatRendererEventsHeroMoved.SendMessage(hero, new Vector3(x, 5, 0));
            Host.Frame(0.1f);
        }
    }
}
