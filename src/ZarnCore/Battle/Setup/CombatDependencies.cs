using TolmCommon.Core;

namespace ZarnCore;

public enum CombatDependencyType { All = -1, Character, Stationary, Ability, Room, Spell }

/// <summary>Why something is needed.</summary>
public enum CombatDependencySource { Update, Fortress, Raid }

/// <summary>The rows or ids that a battle needs; abilities are listed by their keys.</summary>
public sealed class CombatDependenciesAddedEvent
    : StaticBaseEvent<CombatDependenciesAddedEvent, IReadOnlyList<int>, CombatDependencyType, CombatDependencySource>;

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

    public bool Process(CombatDependencySource source, bool isAnnounced)
    {
        if (announced == items.Count) return false;
        int[] added = [.. items.Skip(announced).Select(item => item.Index)];
        announced = items.Count;
        if (isAnnounced) CombatDependenciesAddedEvent.SendMessage(added, type, source);
        return true;
    }

    public void Clear()
    {
        items.Clear();
        known.Clear();
        announced = 0;
    }
}
