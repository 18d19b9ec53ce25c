using TolmCommon.Core;

namespace ZarnCore;

/// <summary>One set is bound.</summary>
public sealed class RulesDataSetLoaded(string id) : GameEvent
{
    public string Id => id;
}

/// <summary>All sets that the content holds are bound.</summary>
public sealed class RulesDataSetsLoaded : GameEvent;
