using TolmCommon.Core;

namespace ZarnClient;

/// <summary>The ways of a raid are tried out in a hidden walk (true), or all is as it was again.</summary>
public sealed class PathPreviewToggled : StaticBaseEvent<PathPreviewToggled, bool>;

/// <summary>The hold is about to change: no way that is shown holds any longer.</summary>
public sealed class KillPathPreview : StaticBaseEvent<KillPathPreview>;
