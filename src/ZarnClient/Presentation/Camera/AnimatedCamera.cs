using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>A camera that is moved by an animation, relative to a place in the world. Each activation plays one animation.</summary>
public sealed class AnimatedCamera : Component, ICameraBehavior
{
    /// <summary>The shape of the picture for which flights are made. In a narrower one the camera stands back until as much fits.</summary>
    const float Shape = 16f / 9;

    Animator? cameraAnimator;
    Vector3 positionRoot;
    bool isAtCenter;
    int animNameHash;

    public string Id { get; set; } = CameraBehaviorID.AnimatedCamera;
    public bool EnableAutoPanning { get; set; }
    public Vector3 FocalPoint { get; private set; }
    public CameraTransform CameraTransform { get; } = new();

    // set by animations
    public Vector3 Position { get; set; }
    public Vector3 Rotation { get; set; }
    public float Fov { get; set; } = 40;

    public void Activate(ICameraBehavior? previous)
    {
        Listening.End(this);
        AnimatedCameraPlayAnimation.AddListener(this, PlayAnim);
        AnimatedCameraPlayAnimationAtCenter.AddListener(this, PlayAnimAtCenter);
        cameraAnimator = SceneObject.Get<Animator>();
    }

    public void PlayAnim(int stateHash)
    {
        positionRoot = FocalPoint = default;
        isAtCenter = false;
        Listening.End(this);
        animNameHash = stateHash;
        cameraAnimator?.Play(stateHash);
    }

    public void PlayAnimAtCenter(int stateHash, Vector3 center, Vector3 focalPoint)
    {
        PlayAnim(stateHash);
        (positionRoot, FocalPoint, isAtCenter) = (center, focalPoint, true);
    }

    public void UpdateCamera()
    {
        var back = isAtCenter ? Math.Max(1, Shape / CameraControllerComponent.Instance!.WorldCamera.Aspect) : 1;
        CameraTransform.Position = Position * back + positionRoot;
        CameraTransform.Rotation = Maths.Euler(Rotation);
        CameraTransform.FieldOfView = Fov;
        if (cameraAnimator?.CurrentTag != animNameHash) AnimatedCameraFinished.SendMessage();
    }
}
