using System.Numerics;
using Engine;
using Engine.Animation;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>A camera that is moved by an animation, relative to a place in the world. Each activation plays one animation.</summary>
public sealed class AnimatedCamera : Component, ICameraBehavior
{
    Animator? cameraAnimator;
    Vector3 positionRoot;
    int animNameHash;

    public string Id { get; set; } = CameraBehaviorID.AnimatedCamera;
    public bool Orthographic => false;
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

    public void OnDragStart() { }
    public void OnDragUpdate(Vector2 dragScreenPositionStart, Vector2 dragScreenPositionEnd) { }
    public void OnDragStop() { }
    public void OnPinch(float amount) { }

    public void PlayAnim(int stateHash)
    {
        positionRoot = FocalPoint = default;
        Listening.End(this);
        animNameHash = stateHash;
        cameraAnimator?.Play(stateHash);
    }

    public void PlayAnimAtCenter(int stateHash, Vector3 center, Vector3 focalPoint)
    {
        PlayAnim(stateHash);
        (positionRoot, FocalPoint) = (center, focalPoint);
    }

    public void UpdateCamera()
    {
        CameraTransform.Position = Position + positionRoot;
        CameraTransform.Rotation = Maths.Euler(Rotation);
        CameraTransform.FieldOfView = Fov;
        if (cameraAnimator?.CurrentTag() != animNameHash) AnimatedCameraFinished.SendMessage();
    }
}
