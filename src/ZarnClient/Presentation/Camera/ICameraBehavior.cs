using System.Numerics;

namespace ZarnClient;

/// <summary>
/// A way of moving the camera. The controller asks the active behaviour for its position in every frame, and passes the player's gestures
/// to it.
/// </summary>
public interface ICameraBehavior
{
    string Id { get; set; }

    /// <summary>Whether things look equally large at every distance.</summary>
    bool Orthographic => false;

    /// <summary>Whether the view moves while a finger is near an edge of the screen.</summary>
    bool EnableAutoPanning { get; set; }

    Vector3 FocalPoint { get; }

    /// <summary>Set from the first activation on.</summary>
    CameraTransform CameraTransform { get; }

    /// <summary>Begins at the position of the previous behaviour, if there is one.</summary>
    void Activate(ICameraBehavior? previous);

    /// <summary>Another one follows, so what it looked at may go.</summary>
    void Deactivate() { }

    void OnDragStart() { }
    void OnDragUpdate(Vector2 dragScreenPositionStart, Vector2 dragScreenPositionEnd) { }
    void OnDragStop() { }

    /// <summary>The change of the distance between the fingers since the last frame.</summary>
    void OnPinch(float amount) { }

    void UpdateCamera() { }
}
