using TolmCommon.Core;

namespace ZarnCore;

/// <summary>A fortress was loaded and can be shown.</summary>
public sealed class GameStateDeserialized : GameEvent;
