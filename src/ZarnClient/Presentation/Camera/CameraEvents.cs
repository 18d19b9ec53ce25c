using System.Numerics;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;
using XnaGeometry;

namespace ZarnClient;

/// <summary>The id of the view, whether it begins where the last one ends, and whether the change is smooth.</summary>
public sealed class CameraEventEnableCamera : StaticBaseEvent<CameraEventEnableCamera, string, bool, bool>;
/// <summary>The last argument is called with the new behaviour, or null for an unknown id.</summary>
public sealed class CameraEventEnableCameraAndConfigure
    : StaticBaseEvent<CameraEventEnableCameraAndConfigure, string, bool, bool, Action<ICameraBehavior?>?>;
/// <summary>The id of the view, whether it begins where the last one ends, and the duration of the change in seconds.</summary>
public sealed class CameraEventEnableCameraOverTime : StaticBaseEvent<CameraEventEnableCameraOverTime, string, bool, float>;
/// <summary>Moves the camera to a position within some seconds and keeps it there. The sender can prepare the transition.</summary>
public sealed class CameraEventStartTransition
    : StaticBaseEvent<CameraEventStartTransition, string, CameraTransform, float, Action<ICameraTransition>?>;
public sealed class CameraEventStopTransition : StaticBaseEvent<CameraEventStopTransition>;
/// <summary>The id, the strength along each axis, the speed and the duration in seconds.</summary>
public sealed class CameraEventShake : StaticBaseEvent<CameraEventShake, string, Vector3, float, float>;
/// <summary>From, to and seconds.</summary>
public sealed class CameraEventAnimateFieldOfViewDelta : StaticBaseEvent<CameraEventAnimateFieldOfViewDelta, float, float, float, Easing>;
/// <summary>Whether the player can't drag or zoom.</summary>
public sealed class CameraEventForceInputDisabled : StaticBaseEvent<CameraEventForceInputDisabled, bool, bool>;
public sealed class CameraEventResetToStateDefault : StaticBaseEvent<CameraEventResetToStateDefault>;
public sealed class CameraEventGetUiCamera : StaticBaseEvent<CameraEventGetUiCamera, Action<Camera>>;
public sealed class CameraEventSetWorldCameraEnabled : StaticBaseEvent<CameraEventSetWorldCameraEnabled, bool>;
public sealed class CameraEventSetWorldCameraLayerVisibility : StaticBaseEvent<CameraEventSetWorldCameraLayerVisibility, uint>;
public sealed class CameraEventResetWorldCameraLayerVisibility : StaticBaseEvent<CameraEventResetWorldCameraLayerVisibility>;
public sealed class CameraEventSetFollowCameraAutoSwapEnabled : StaticBaseEvent<CameraEventSetFollowCameraAutoSwapEnabled, bool>;

/// <summary>0 is the nearest view, 1 the farthest.</summary>
[Offered]
public sealed class CameraZoomLevelChanged : StaticBaseEvent<CameraZoomLevelChanged, float>;

public sealed class AnimatedCameraPlayAnimation : StaticBaseEvent<AnimatedCameraPlayAnimation, int>;
/// <summary>The animation, the place that it is relative to, and the point that the camera looks at.</summary>
public sealed class AnimatedCameraPlayAnimationAtCenter : StaticBaseEvent<AnimatedCameraPlayAnimationAtCenter, int, Vector3, Vector3>;
public sealed class AnimatedCameraFinished : StaticBaseEvent<AnimatedCameraFinished>;

// the view of the kingdom map

/// <summary>Whether the player can't drag the map.</summary>
public sealed class CameraLockPosition : StaticBaseEvent<CameraLockPosition, bool>;

/// <summary>Where the middle of the view can be.</summary>
public sealed class CameraSetBounds : StaticBaseEvent<CameraSetBounds, Bounds>;

/// <summary>The middle of the view.</summary>
public sealed class CameraSetFocalPoint : StaticBaseEvent<CameraSetFocalPoint, Vector3>;

public sealed class CenterOnFortressEvent : StaticBaseEvent<CenterOnFortressEvent>;
public sealed class CenterOnHexEvent : StaticBaseEvent<CenterOnHexEvent, Int2>;

/// <summary>A party on its way, by its id.</summary>
public sealed class FocusOnRaidParty : StaticBaseEvent<FocusOnRaidParty, string>;
