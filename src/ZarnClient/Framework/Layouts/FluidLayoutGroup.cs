/*
 * Keeps a list without duplicates in step with what is shown: adding a layout shows it and
 * removing one hides it. Single changes are wrapped in a pre and a post event, which listeners use
 * to prepare a layout or react to it.
 */
using Engine;
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Layouts that are visible at the same time.</summary>
public sealed class FluidLayoutGroup
{
    readonly List<FluidLayout> group = [];

    public BaseEvent<FluidLayoutGroup, FluidLayout> OnPreAddLayout { get; } = new();
    public BaseEvent<FluidLayoutGroup, FluidLayout> OnPostAddLayout { get; } = new();
    public BaseEvent<FluidLayoutGroup, FluidLayout> OnPreRemoveLayout { get; } = new();
    public BaseEvent<FluidLayoutGroup, FluidLayout> OnPostRemoveLayout { get; } = new();

    public bool IsLayoutInGroup(FluidLayout layout) => group.Contains(layout);
    public FluidLayout? GetLayoutInGroup(Predicate<FluidLayout> wanted) => group.Find(wanted);

    public bool AddLayoutToGroup(FluidLayout layout)
    {
        if (IsLayoutInGroup(layout)) return false;
        // Sent before the layout is shown, so that a listener can first put it on its canvas, as
        // FluidMenu does.
        OnPreAddLayout.SendMessage(this, layout);
        group.Add(layout);
        layout.ShowLayout();
        OnPostAddLayout.SendMessage(this, layout);
        return true;
    }

    public int AddLayoutsToGroup(IEnumerable<FluidLayout> layouts) => layouts.Count(AddLayoutToGroup);

    public bool RemoveLayoutFromGroup(FluidLayout layout)
    {
        if (!IsLayoutInGroup(layout)) return false;
        OnPreRemoveLayout.SendMessage(this, layout);
        // A destroyed layout is not hidden any more, but still leaves the list.
        if (layout.IsAlive()) layout.HideLayout();
        group.Remove(layout);
        OnPostRemoveLayout.SendMessage(this, layout);
        return true;
    }

    /// <summary>Removes layouts without an event for each of them.</summary>
    public int RemoveLayoutsFromGroup(Predicate<FluidLayout> unwanted)
    {
        // FindAll returns a separate list, so hiding may change the group meanwhile. The predicate
        // runs again in RemoveAll and must give the same answers.
        foreach (var layout in group.FindAll(unwanted))
            if (layout.IsAlive()) layout.HideLayout();
        return group.RemoveAll(unwanted);
    }
}
