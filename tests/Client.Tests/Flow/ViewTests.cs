/*
 * Moves the view as far as input allows and checks what the camera still shows. One test drags it
 * in six directions, at home and in build mode, and looks for a room in the picture; the other
 * turns the wheel until the view stops at the ends of the land. Input goes in frame by frame
 * through Host.Frame.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using ZarnClient;
using ZarnClient.UI;
using ZarnCore;
using Modes = ZarnCore.GameModes;

namespace Client.Tests.Flow;

public class ViewTests : GameTest
{
    [Fact]
    public void HoweverFarTheViewIsDraggedSomeOfTheHoldStaysInIt()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        Drag();
        GameMenu.TransitionToBuildMode();
        PlayUntil(IsIn<Modes.GameModeBuildState>, "Build mode");
        Drag();

        void Drag()
        {
            var middle = Screen.Size / 2;
            foreach (var way in (Vector2[])[new(1, 0), new(0, 1), new(-1, 0), new(0, -1), new(1, 1), new(-1, -1)])
            {
                // Twelve pulls of a fifth of the screen's height make 2.4 heights in each
                // direction.
                for (var pull = 0; pull < 12; pull++)
                {
                    Host.Frame(1 / 30f, InputEvent.Press(middle));
                    Host.Frame(1 / 30f, InputEvent.Move(middle + way * Screen.Height * 0.2f));
                    Host.Frame(1 / 30f, InputEvent.Release(middle + way * Screen.Height * 0.2f));
                }
                // Two seconds without input let the view come to rest before it is judged.
                for (var frame = 0; frame < 60; frame++) Host.Frame(1 / 30f);
                Assert.Contains(RoomPlacementRegister.Instance, room =>
                    World.Camera!.ToPicture(room.CentrePoint) is { X: > 0 and < 1, Y: > 0 and < 1 });
            }
        }
    }

    [Fact]
    public void HoweverFarThePlayerStepsBackHeDoesNotSeeWhereTheLandEnds()
    {
        PlayUntil(() => YourFortressScreenFlow.Instance is { IsIdle: true }, "Some rest at home");
        new SceneObject("island").Add(new LandEnds(100, 300));
        for (var frame = 0; frame < 90; frame++) Host.Frame(1 / 30f, InputEvent.Wheel(Screen.Size / 2, -1));
        for (var frame = 0; frame < 60; frame++) Host.Frame(1 / 30f);
        var height = World.Camera!.Transform.Position.Y;
        // Picture coordinates run from 0 to 1. The land's left end must lie at the edge or up to
        // 0.05 outside it, which also proves that the view went back as far as it could.
        Assert.InRange(World.Camera.ToPicture(new(100, height, 0)).X, -0.05f, 0.001f);
        Assert.InRange(World.Camera.ToPicture(new(300, height, 0)).X, 0.999f, 1.05f);
    }
}
