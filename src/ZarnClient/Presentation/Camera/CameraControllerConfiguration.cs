using Engine;

namespace ZarnClient;

/// <summary>The speed of changes between views, and the possible shakes.</summary>
public sealed class CameraControllerConfiguration(params CameraShakeParameters[] shakeParameters) : Component
{
    readonly Dictionary<string, CameraShakeParameters> shakeParametersMap = shakeParameters.ToDictionary(shake => shake.Id);

    /// <summary>Units per second, parallel to the screen.</summary>
    public float TransformPositionTransitionSpeed { get; init; } = 120;

    /// <summary>Degrees per second.</summary>
    public float TransformRotationTransitionSpeed { get; init; } = 10;

    /// <summary>Units per second, towards or away from the scene.</summary>
    public float TransformZoomTransitionSpeed { get; init; } = 200;

    public float OrthographicTransitionTime { get; init; } = 0.3f;

    public CameraShakeParameters? ShakeParameters(string id) => shakeParametersMap.GetValueOrDefault(id);
}
