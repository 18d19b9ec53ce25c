using TolmCommon.Core;

namespace ZarnCore;

/// <summary>The fortress is about to be written; whoever holds back changes makes them now.</summary>
public sealed class GameStateSerialize : GameEvent;

/// <summary>A fortress has been read and is ready to be shown.</summary>
public sealed class GameStateDeserialized : GameEvent;
