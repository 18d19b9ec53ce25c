using TolmCommon.Core;

namespace ZarnCore;

/// <summary>A table was loaded.</summary>
[Offered]
public sealed class RulesDataSetLoaded(string id) : GameEvent
{
    public string Id => id;
}

/// <summary>All tables of the content were loaded.</summary>
public sealed class RulesDataSetsLoaded : GameEvent;
