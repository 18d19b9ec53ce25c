using TolmCommon.Core;

namespace ZarnCore;

public enum CombatDependencyType { All = -1, Character, Stationary, Ability, Room, Spell }

/// <summary>Why something is needed.</summary>
public enum CombatDependencySource { Update, Fortress, Raid }

/// <summary>The rows or ids that a battle needs; abilities are listed by their keys.</summary>
public sealed class CombatDependenciesAddedEvent
    : StaticBaseEvent<CombatDependenciesAddedEvent, IReadOnlyList<int>, CombatDependencyType, CombatDependencySource>;

/// <summary>The same for a fortress that is only shown, without a battle.</summary>
[Offered]
public sealed class CombatDependenciesBuildEvent
    : StaticBaseEvent<CombatDependenciesBuildEvent, IReadOnlyList<int>, CombatDependencyType, CombatDependencySource>;

/// <summary>All that the fortress or the raid needs has been announced.</summary>
[Offered] public sealed class CombatDependenciesSetEvent : StaticBaseEvent<CombatDependenciesSetEvent, CombatDependencySource>;

/// <summary>Nothing is needed any more.</summary>
[Offered] public sealed class CombatDependenciesClearedEvent : StaticBaseEvent<CombatDependenciesClearedEvent>;

/// <summary>The needed things of one type, with their levels. Those that were already announced come first.</summary>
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

    public bool Process(CombatDependencySource source, bool isOnlyShown)
    {
        if (announced == items.Count) return false;
        int[] added = [.. items.Skip(announced).Select(item => item.Index)];
        announced = items.Count;
        if (isOnlyShown) CombatDependenciesBuildEvent.SendMessage(added, type, source);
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
