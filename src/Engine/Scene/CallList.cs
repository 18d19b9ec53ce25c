namespace Engine;

/// <summary>Components to call, in the order in which they were added. They may be added and removed during a call.</summary>
sealed class CallList(Hooks hook)
{
    const int Gone = -1, Started = -2;

    Component?[] slots = new Component?[64];
    int count, holes;

    /// <summary>Adds a component if it has the callback and isn't in the list yet.</summary>
    public void Add(Component component)
    {
        ref var slot = ref SlotOf(component);
        if ((component.Hooks & hook) == 0 || slot != Gone) return;
        if (count == slots.Length) Array.Resize(ref slots, count * 2);
        slots[slot = count++] = component;
    }

    public void Remove(Component component)
    {
        ref var slot = ref SlotOf(component);
        if (slot < 0) return;
        slots[slot] = null;
        slot = Gone;
        holes++;
    }

    /// <summary>Calls all components that are in the list at the beginning.</summary>
    public void Call()
    {
        Tighten();
        for (int i = 0, end = count; i < end; i++) slots[i]?.Call(hook);
    }

    /// <summary>Calls each component once, also those added meanwhile, and removes it.</summary>
    public void CallAndForget()
    {
        for (var i = 0; i < count; i++)
        {
            if (slots[i] is not { } component) continue;
            slots[i] = null;
            SlotOf(component) = Started;
            component.Call(hook);
        }
        count = holes = 0;
    }

    void Tighten()
    {
        if (holes == 0) return;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            if (slots[i] is not { } component) continue;
            slots[i] = null;
            slots[kept] = component;
            SlotOf(component) = kept++;
        }
        (count, holes) = (kept, 0);
    }

    ref int SlotOf(Component component)
    {
        switch (hook)
        {
            case Hooks.Start: return ref component.StartSlot;
            case Hooks.Update: return ref component.UpdateSlot;
            case Hooks.Animate: return ref component.AnimateSlot;
            default: return ref component.LateSlot;
        }
    }
}
