namespace Engine;

/// <summary>Components to call in the order they came. They may come and go while the list is walked, and leaving costs nothing.</summary>
sealed class CallList(Hooks hook)
{
    const int Gone = -1, Started = -2;

    Component?[] slots = new Component?[64];
    int count, holes;

    public void Add(Component component, ref int slot)
    {
        if (count == slots.Length) Array.Resize(ref slots, count * 2);
        slots[slot = count++] = component;
    }

    public void Remove(ref int slot)
    {
        if (slot < 0) return;
        slots[slot] = null;
        slot = Gone;
        holes++;
    }

    /// <summary>Calls everyone who was there when the call began.</summary>
    public void Call()
    {
        Tighten();
        for (int i = 0, end = count; i < end; i++) slots[i]?.Call(hook);
    }

    /// <summary>Calls each one once, latecomers too, and drops it.</summary>
    public void CallAndForget()
    {
        for (var i = 0; i < count; i++)
        {
            if (slots[i] is not { } component) continue;
            slots[i] = null;
            component.StartSlot = Started;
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
            if (hook == Hooks.Update) component.UpdateSlot = kept;
            else component.LateSlot = kept;
            kept++;
        }
        (count, holes) = (kept, 0);
    }
}
