using TolmCommon.Core;

namespace ZarnCore;

/// <summary>All tables of the content were loaded.</summary>
public sealed class RulesDataSetsLoaded : GameEvent;
