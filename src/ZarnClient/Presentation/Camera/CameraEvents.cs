using System.Numerics;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Core;
using XnaGeometry;

namespace ZarnClient;

/// <summary>The view's id, whether it begins where the last one ends, and whether it is led there smoothly.</summary>
public sealed class CameraEventEnableCamera : StaticBaseEvent<CameraEventEnableCamera, string, bool, bool>;
/// <summary>The last one is handed the behaviour that is active now; none for an unknown id.</summary>
public sealed class CameraEventEnableCameraAndConfigure : StaticBaseEvent<CameraEventEnableCameraAndConfigure, string, bool, bool, Action<ICameraBehavior?>?>;
/// <summary>The view's id, whether it begins where the last one ends, and the seconds to get there.</summary>
public sealed class CameraEventEnableCameraOverTime : StaticBaseEvent<CameraEventEnableCameraOverTime, string, bool, float>;
/// <summary>Leads to a pose within some seconds and stays; the transition can be prepared by the sender.</summary>
public sealed class CameraEventStartTransition : StaticBaseEvent<CameraEventStartTransition, string, CameraTransform, float, Action<ICameraTransition>?>;
public sealed class CameraEventStopTransition : StaticBaseEvent<CameraEventStopTransition>;
/// <summary>Id, strength along each axis, speed and seconds.</summary>
public sealed class CameraEventShake : StaticBaseEvent<CameraEventShake, string, Vector3, float, float>;
/// <summary>From, to and seconds.</summary>
public sealed class CameraEventAnimateFieldOfViewDelta : StaticBaseEvent<CameraEventAnimateFieldOfViewDelta, float, float, float, Easing>;
/// <summary>Whether the player may neither drag nor zoom.</summary>
public sealed class CameraEventForceInputDisabled : StaticBaseEvent<CameraEventForceInputDisabled, bool, bool>;
public sealed class CameraEventResetToStateDefault : StaticBaseEvent<CameraEventResetToStateDefault>;
public sealed class CameraEventGetUiCamera : StaticBaseEvent<CameraEventGetUiCamera, Action<Camera>>;
public sealed class CameraEventSetWorldCameraEnabled : StaticBaseEvent<CameraEventSetWorldCameraEnabled, bool>;
public sealed class CameraEventSetWorldCameraLayerVisibility : StaticBaseEvent<CameraEventSetWorldCameraLayerVisibility, uint>;
public sealed class CameraEventResetWorldCameraLayerVisibility : StaticBaseEvent<CameraEventResetWorldCameraLayerVisibility>;
public sealed class CameraEventSetFollowCameraAutoSwapEnabled : StaticBaseEvent<CameraEventSetFollowCameraAutoSwapEnabled, bool>;

/// <summary>0 at the nearest, 1 at the farthest.</summary>
public sealed class CameraZoomLevelChanged : StaticBaseEvent<CameraZoomLevelChanged, float>;

public sealed class AnimatedCameraPlayAnimation : StaticBaseEvent<AnimatedCameraPlayAnimation, int>;
/// <summary>The animation, the place that it is played around, and what it looks at.</summary>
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
public sealed class CenterOnRaidParty : StaticBaseEvent<CenterOnRaidParty>;

/// <summary>A party on its way, by its id.</summary>
public sealed class FocusOnRaidParty : StaticBaseEvent<FocusOnRaidParty, string>;
