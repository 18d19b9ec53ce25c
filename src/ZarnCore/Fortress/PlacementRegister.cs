/*
 * Keeps the live items of one kind in a list that is filled by events, not by direct calls. An
 * item announces its creation and its end with an InstantiationEvent, and OnInstantiation adds or
 * removes it. Create has to run before the first item is made, or that item is missed. Subclasses
 * define in End how an item is ended, and RemoveAll relies on it.
 */
using System.Collections;
using TolmCommon.Core;

namespace ZarnCore.FortressMap;

/// <summary>All items of one kind in the fortress, in the order in which they were made.</summary>
public abstract class PlacementRegister<TRegister, TItem, TEvent> : IGameComponent, IReadOnlyCollection<TItem>
    where TRegister : PlacementRegister<TRegister, TItem, TEvent>
    where TItem : class
    where TEvent : InstantiationEvent<TEvent, TItem>, new()
{
    private protected readonly List<TItem> register = [];

    /// <summary>Null while no fortress is loaded.</summary>
    public static TRegister Instance { get => own.Value; private set => own.Value = value; }
    static readonly PerWorld<TRegister> own = new();

    public static bool Initialized => Instance is not null;

    public int Count => register.Count;

    public virtual void Create()
    {
        EventManager.Instance.AddListener<TEvent>(this, OnInstantiation);
        Instance = (TRegister)this;
    }

    public virtual void Destroy()
    {
        // Instance is already null while the items are being ended, so code that runs in response
        // finds no register.
        Instance = null!;
        RemoveAll();
    }

    public void RemoveAll()
    {
        // Ending an item can lead back to OnInstantiation, which removes it from the list. A loop
        // over the list itself would then throw, so this one runs over a copy.
        foreach (var item in register.ToArray()) End(item);
        register.Clear();
    }

    public List<TItem>.Enumerator GetEnumerator() => register.GetEnumerator();
    IEnumerator<TItem> IEnumerable<TItem>.GetEnumerator() => register.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => register.GetEnumerator();

    public bool Exists(Predicate<TItem> match) => register.Exists(match);

    private protected abstract void End(TItem item);

    /// <summary>
    /// Runs after the list has changed, so Count is already the new number.
    /// </summary>
    private protected virtual void CountChanged() { }

    void OnInstantiation(TEvent change)
    {
        if (change.EventType == InstantiationEvent.Type.Create) register.Add(change.Item);
        else register.Remove(change.Item);
        CountChanged();
    }
}

/// <summary>The base for items that the owner places and that have a type.</summary>
public abstract class BuildItemRegister<TRegister, TItem, TEvent> : PlacementRegister<TRegister, TItem, TEvent>
    where TRegister : BuildItemRegister<TRegister, TItem, TEvent>
    where TItem : class, IBuildItem
    where TEvent : InstantiationEvent<TEvent, TItem>, new()
{
    public TItem? Find(int typeId) => register.Find(item => item.TypeId == typeId);

    private protected override void End(TItem item) => item.Deinit();
}
