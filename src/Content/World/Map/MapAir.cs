using System.Numerics;
using Engine;
using Scene = Engine.Graphics.World;

namespace Content.World.Map;

/// <summary>Lets light, haze and shadows follow the camera over the map.</summary>
sealed class MapAir : Component
{
    /// <summary>A way that short, as a share of the distance, moves the picture by less than half a pixel.</summary>
    const float ShortestWay = 0.0003f;

    Vector3 eye;

    protected override void OnLateUpdate()
    {
        if (Scene.Camera is not { } camera || Vector3.Distance(camera.Transform.Position, eye) <= ShortestWay * eye.Y) return;
        eye = camera.Transform.Position;
        var ahead = camera.Transform.Forward;
        if (ahead.Y >= 0) return;
        var distance = eye.Y / -ahead.Y;
        Scene.Stage.Air = MapLight.Over(eye + ahead * distance, distance);
    }

    protected override void OnDisable() => Scene.Stage.Air = new();
}
