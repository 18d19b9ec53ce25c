using System.Numerics;

namespace ZarnClient;

/// <summary>A way of looking at the world. The controller asks the active one for its pose in every frame, and hands it the player's gestures.</summary>
public interface ICameraBehavior
{
    string Id { get; set; }
    bool Orthographic { get; }

    /// <summary>The view slides while a finger rests near an edge of the screen.</summary>
    bool EnableAutoPanning { get; set; }

    Vector3 FocalPoint { get; }

    /// <summary>There from the first activation on.</summary>
    CameraTransform CameraTransform { get; }

    /// <summary>Begins where another one ends, if there is one to match.</summary>
    void Activate(ICameraBehavior? previous);

    void OnDragStart();
    void OnDragUpdate(Vector2 dragScreenPositionStart, Vector2 dragScreenPositionEnd);
    void OnDragStop();

    /// <summary>How much wider the fingers are apart than in the frame before.</summary>
    void OnPinch(float amount);

    void UpdateCamera();
}
