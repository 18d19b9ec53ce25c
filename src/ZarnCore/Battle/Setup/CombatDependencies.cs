using TolmCommon.Core;

namespace ZarnCore;

public enum CombatDependencyType { All = -1, Character, Stationary, Ability, Room, Spell }

/// <summary>Why something was found to be needed.</summary>
public enum CombatDependencySource { Update, Fortress, Raid }

/// <summary>Rows or ids that a battle needs; abilities go by their keys.</summary>
public sealed class CombatDependenciesAddedEvent
    : StaticBaseEvent<CombatDependenciesAddedEvent, IReadOnlyList<int>, CombatDependencyType, CombatDependencySource>;

/// <summary>The same, when a fortress is only built and no battle will follow.</summary>
public sealed class CombatDependenciesBuildEvent
    : StaticBaseEvent<CombatDependenciesBuildEvent, IReadOnlyList<int>, CombatDependencyType, CombatDependencySource>;

public sealed class CombatDependenciesSetEvent : StaticBaseEvent<CombatDependenciesSetEvent, CombatDependencySource>;

/// <summary>True when the fortress's skin may go too.</summary>
public sealed class CombatDependenciesClearedEvent : StaticBaseEvent<CombatDependenciesClearedEvent, bool>;

/// <summary>Things of one type, each with the level at which it is needed. What was announced comes first.</summary>
sealed class CombatDependencies(CombatDependencyType type)
{
    readonly List<(int Index, int Level)> items = [];
    readonly HashSet<(int, int)> known = [];
    int announced;

    public int Count => items.Count;
    public (int Index, int Level) this[int i] => items[i];

    public bool Add(int index, int level)
    {
        if (!known.Add((index, level))) return false;
        items.Add((index, level));
        return true;
    }

    public bool Contains(int index, int level) => known.Contains((index, level));

    public bool Process(CombatDependencySource source, bool build)
    {
        if (announced == items.Count) return false;
        int[] added = [.. items.Skip(announced).Select(item => item.Index)];
        announced = items.Count;
        if (build) CombatDependenciesBuildEvent.SendMessage(added, type, source);
        else CombatDependenciesAddedEvent.SendMessage(added, type, source);
        return true;
    }

    public void Clear()
    {
        items.Clear();
        known.Clear();
        announced = 0;
    }
}
