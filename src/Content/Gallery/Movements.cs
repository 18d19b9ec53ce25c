/*
 * Sets up a small world scene with its own camera, in which each effect component runs on a model.
 * Put makes and places the objects, Sometimes wraps a flag that may or may not appear, and Thrown
 * moves the spool. Thrown also sends the Landed message, the key under which the flag's clip is
 * stored, so the wave depends on both using the same constant.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using ZarnClient;

namespace Content.Gallery;

/// <summary>
/// What things in the world do without being told. From the left: they turn, each at its own speed; stay upright on what turns; are there
/// only with luck; wave when something has landed; and look after what flies.
/// </summary>
static class Movements
{
    [Template]
    public static SceneObject GalleryMovements()
    {
        // Begins and ends at 0 degrees, so the cloth doesn't jump when the clip is over.
        var swing = new Clip(1.4f).Turn("Cloth", y: Curve.Through((0, 0), (0.4f, 30), (0.9f, -24), (1.4f, 0)));
        var flag = new ClipPlayer((Thrown.Landed, swing));
        // The 20 holds only until the first update, when Thrown sets the position from its curve.
        var spool = Put("winch", 20).With(new Thrown());
        var carousel = Put("dicers-wheel", -12).With(new RotateThisVFX { rotationSpeedX = 0, rotationSpeedZ = 50 });
        carousel.Add(Put("flag-Jade", 3).With(new NegateRotate()));
        return new SceneObject("movements").Add(
            Put("", 0, 9, -70).With(new Camera { FieldOfView = 40 }),
            Put("winch", -36).With(new RotateSystems { min = 20, max = 90, x = false, z = false }),
            Put("winch", -26).With(new RotateSystems { min = 20, max = 90, x = false, z = false }),
            carousel, Sometimes(-1), Sometimes(3),
            Put("flag-Bronze", 10).With(flag, new PlayAnimationClip { myAnimation = flag }),
            spool,
            Put("marda-quill", 38).With(new PointAtVFX { target = spool.Transform }));
    }

    static SceneObject Sometimes(float x)
    {
        var flag = Put("flag-Ruby", 0);
        // Starts switched off, so the flag shows only if RandomVFXEnable turns it on.
        flag.SetActive(false);
        return Put("", x).Add(flag).With(new RandomVFXEnable { maxExclusive = 2, vfxObject = flag });
    }

    static SceneObject Put(string model, float x, float y = 0, float z = 0)
    {
        // An empty name gives a bare object, used for the camera and as a holder; another name
        // must be that of a template.
        var thing = model.Length == 0 ? new SceneObject("") : Templates.Copy(Templates.Find(model)!);
        thing.Transform.LocalPosition = new(x, y, z);
        return thing;
    }

    sealed class Thrown : Component
    {
        public const string Landed = "Landed";
        const float Seconds = 3;

        readonly ThreePointKinematicCurve way = new(new(16, 2, 0), new(24, 18, -6), new(32, 2, 0));
        float time;

        protected override void OnUpdate()
        {
            time += GameTime.Delta;
            (Transform.LocalPosition, Transform.LocalRotation) = (way.Evaluate(time), Maths.LookRotation(way.EvaluateTangent(time)));
            // After three seconds the flight starts over from the beginning and the landing is
            // announced, once for each flight.
            if (time < Seconds) return;
            time = 0;
            PlayAnimationClipEvent.SendMessage(Landed);
        }
    }
}
