using TolmCommon.Core;

namespace ZarnCore;

/// <summary>The fortress is about to be saved. Listeners apply their postponed changes now.</summary>
[Offered] public sealed class GameStateSerialize : GameEvent;

/// <summary>A fortress was loaded and can be shown.</summary>
public sealed class GameStateDeserialized : GameEvent;
