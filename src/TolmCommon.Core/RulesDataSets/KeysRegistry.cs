using System.Collections;

namespace TolmCommon.Core.RulesDataSets;

/// <summary>Names a rules data set and the facade that holds it.</summary>
public abstract class KeyBase
{
    /// <summary>Also the name of the set's asset in the content.</summary>
    public abstract string Id { get; }
    public abstract object Facade { get; }
}

public sealed class Key<TFacade>(string id) : KeyBase where TFacade : Singleton<TFacade>, new()
{
    public override string Id => id;
    public override object Facade => Singleton<TFacade>.Instance;
}

/// <summary>The keys in the order in which sets are loaded and reported.</summary>
public sealed class KeysRegistry(int capacity) : IEnumerable<KeyBase>
{
    List<KeyBase>? rulesDataSetsKeys = new(capacity);

    List<KeyBase> Keys => rulesDataSetsKeys ?? throw new InvalidOperationException("The keys registry was flushed");

    public void Add(KeyBase key) => Keys.Add(key);
    [Offered] public void Remove(KeyBase key) => Keys.Remove(key);
    public void Flush() => rulesDataSetsKeys = null;

    public IEnumerator<KeyBase> GetEnumerator() => Keys.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
