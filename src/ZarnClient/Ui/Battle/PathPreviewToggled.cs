using TolmCommon.Core;

namespace ZarnClient;

/// <summary>The preview of the paths that attackers would take was switched on (true) or off (false).</summary>
public sealed class PathPreviewToggled : StaticBaseEvent<PathPreviewToggled, bool>;

/// <summary>The fortress is about to change, so the shown paths are no longer valid.</summary>
public sealed class KillPathPreview : StaticBaseEvent<KillPathPreview>;
