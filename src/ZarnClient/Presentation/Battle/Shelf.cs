namespace ZarnClient;

/// <summary>Keeps used things for others that need the same kind. Those that weren't needed for some time are destroyed.</summary>
sealed class Shelf<T>(Action<T> dispose) where T : class
{
    const int TurnsUnused = 60;

    sealed class Entry(T thing)
    {
        public T Thing => thing;
        public bool InUse { get; set; } = true;
        public int TickLastUsed { get; set; }
    }

    readonly Dictionary<string, List<Entry>> kinds = [];

    public IEnumerable<(string Kind, int Count)> Counts => kinds.Select(kind => (kind.Key, kind.Value.Count));

    /// <summary>Null if there is no free thing of this kind.</summary>
    public T? Take(string kind)
    {
        if (kinds.GetValueOrDefault(kind)?.Find(static parked => !parked.InUse) is not { } free) return null;
        free.InUse = true;
        return free.Thing;
    }

    /// <summary>Adds a new thing that is already in use.</summary>
    public void Add(string kind, T thing)
    {
        if (!kinds.TryGetValue(kind, out var same)) kinds[kind] = same = [];
        same.Add(new(thing));
    }

    /// <summary>Returns false if the thing wasn't added here.</summary>
    public bool Return(T thing, int turn)
    {
        foreach (var same in kinds.Values)
        {
            foreach (var lent in same)
            {
                if (!lent.InUse || lent.Thing != thing) continue;
                (lent.InUse, lent.TickLastUsed) = (false, turn);
                return true;
            }
        }
        return false;
    }

    /// <summary>Destroys at most one thing of each kind.</summary>
    public void Age(int turn)
    {
        foreach (var same in kinds.Values)
        {
            var old = 0;
            while (old < same.Count && (same[old].InUse || turn - same[old].TickLastUsed <= TurnsUnused)) old++;
            if (old == same.Count) continue;
            dispose(same[old].Thing);
            same.RemoveAt(old);
        }
    }

    public void Clear()
    {
        foreach (var known in kinds.Values.SelectMany(same => same)) dispose(known.Thing);
        kinds.Clear();
    }
}
