/*
 * Checks how the camera controller passes from a perspective to a flat view, and in which frames a
 * shake trigger fires. Both tests advance by the same fixed step and count on its multiples. The
 * controller's component lives in a shared factory and the shake listener is registered for this
 * instance, so Dispose removes both.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Core;
using ZarnClient;

namespace Client.Tests.Scenes;

public class CameraTests : SceneFixture
{
    /// <summary>
    /// An eighth of a second is exact in binary, so sums such as 4 × 0.125 = 0.5 meet the delays
    /// without rounding.
    /// </summary>
    const float Frame = 0.125f;

    public override void Dispose()
    {
        Listening.End(this);
        GameComponentFactory.Instance.DestroyComponent<CameraControllerComponent>();
        base.Dispose();
    }

    [Fact]
    public void ThingsKeepTheirSizeWhileTheViewLosesItsPerspective()
    {
        var controller = GameComponentFactory.Instance.CreateComponent<CameraControllerComponent>();
        var (flat, camera) = ((BasicCameraBehavior)controller.ActiveCameraBehavior, controller.WorldCamera);
        Pass();
        // Another behaviour is active while the default one is made flat, so switching back meets
        // the new settings all at once.
        controller.SwitchCamera(CameraBehaviorID.AnimatedCamera, matchPrevious: false, smoothTransition: false);
        (flat.Orthographic, flat.CameraTransform.FocalDistance) = (true, 100);
        controller.SwitchCamera(CameraBehaviorID.Default, matchPrevious: false, smoothTransition: false);
        var wanted = CameraUtilities.PerspectiveFovAndDistToOrthographicSize(flat.CameraTransform.FieldOfView, 100);
        // The depth 100 ahead of the camera, at which the size of things must not change.
        var goal = flat.CameraTransform.Position.Z + 100;

        Pass();
        Pass();
        Assert.False(camera.Orthographic);
        Assert.InRange(camera.FieldOfView, 1, 0.7f * flat.CameraTransform.FieldOfView);
        // As the field of view narrows the camera has to draw back, so the distance is measured
        // anew; with the narrower angle it must give the same size at the goal.
        var distance = goal - camera.Transform.Position.Z;
        Assert.Equal(wanted, CameraUtilities.PerspectiveFovAndDistToOrthographicSize(camera.FieldOfView, distance), 0.1f);

        Pass();
        Assert.Equal((true, wanted), (camera.Orthographic, camera.OrthographicSize));

        // Runs a frame and then invokes the late step itself, in that order.
        static void Pass()
        {
            Host.Frame(Frame);
            GameLoopEventInvoker.Instance.InvokeEvent(UpdateEvent.LateStep, Frame);
        }
    }

    /// <summary>
    /// Frame 0 stands for the moment of creation, before the loop. A delay of 0.5 falls in frame 4,
    /// a pause of 0.5 repeats in frames 4 and 8, and the deactivation after the loop is still
    /// counted as frame 9.
    /// </summary>
    [Theory]
    [InlineData(CameraShakeTriggerTypes.OnEnable, 0, 0, "0")]
    [InlineData(CameraShakeTriggerTypes.OnEnable, 0.5f, 0.25f, "4")]
    [InlineData(CameraShakeTriggerTypes.OnUpdate, 0, 0.5f, "4 8")]
    [InlineData(CameraShakeTriggerTypes.OnEnable | CameraShakeTriggerTypes.OnDisable, 0, 0, "0 9")]
    public void TheGroundShakesWhenItIsMeantTo(CameraShakeTriggerTypes triggers, float delay, float pause, string frames)
    {
        List<int> shaken = [];
        var frame = 0;
        CameraEventShake.AddListener(this, (_, _, _, _) => shaken.Add(frame));
        new SceneObject("camera").Add(new Camera());
        var thing = new SceneObject("thing").With(
            new CameraShakeTrigger { Id = "Hit", Triggers = triggers, EnableDelay = delay, UpdateDelay = pause });
        while (frame < 9)
        {
            frame++;
            Host.Frame(Frame);
        }
        thing.SetActive(false);
        Assert.Equal(frames, string.Join(' ', shaken));
    }
}
