using Engine;

namespace ZarnClient;

/// <summary>How fast views change, and how they can shake.</summary>
public sealed class CameraControllerConfiguration(params CameraShakeParameters[] shakeParameters) : Component
{
    readonly Dictionary<string, CameraShakeParameters> shakeParametersMap = shakeParameters.ToDictionary(shake => shake.Id);

    /// <summary>Units a second across the picture.</summary>
    public float TransformPositionTransitionSpeed { get; init; } = 120;

    /// <summary>Degrees a second.</summary>
    public float TransformRotationTransitionSpeed { get; init; } = 10;

    /// <summary>Units a second into the picture.</summary>
    public float TransformZoomTransitionSpeed { get; init; } = 200;

    public float OrthographicTransitionTime { get; init; } = 0.3f;

    public CameraShakeParameters? ShakeParameters(string id) => shakeParametersMap.GetValueOrDefault(id);
}
