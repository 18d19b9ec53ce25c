/*
 * Tests whether a given layout is in place and shows the right elements. IsTriggered takes the
 * layout from the Layout property, which searches a whole group or looks only at the frontmost
 * layout of a collection, and then compares the names of the elements below it with two lists.
 */
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.UI;
using Utility = TolmCommon.Client.UI.Utility;

namespace ZarnClient.FirstTimeUserExperience;

/// <summary>A layout is open and not moving any more, certain elements are visible, and others aren't.</summary>
public sealed class FTUETriggerWhenLayoutActiveWithElementsInState : FTUEPollingTrigger
{
    /// <summary>The name of the template. Everything up to the last dot is ignored.</summary>
    public string LayoutName { get; set; } = "";

    public GameMenuLayoutCollectionID CollectionID { get; set; }
    public string[] ActiveElementNames { get; set; } = [];
    public string[] InactiveElementNames { get; set; } = [];
    public bool TargetGroupNotStack { get; set; }

    public override bool IsTriggered()
    {
        if (Layout is not { IsTransitioning: false, SceneObject.ActiveInHierarchy: true } layout) return false;
        // Without names the open layout is enough, and its elements needn't be gathered.
        if (ActiveElementNames.Length + InactiveElementNames.Length == 0) return true;
        var seen = FTUEElements.Below(layout).Select(element => element.Name).ToHashSet();
        // A name in both lists counts as wanted: with A active and A and B inactive, seeing only A
        // passes, seeing B too fails.
        return Array.TrueForAll(ActiveElementNames, seen.Contains)
            && !Array.Exists(InactiveElementNames, name => seen.Contains(name) && !ActiveElementNames.Contains(name));
    }

    /// <summary>
    /// Null without a menu or a match, which makes IsTriggered false.
    /// </summary>
    FluidLayout? Layout
    {
        get
        {
            if (GameMenu.Instance is not { } menu) return null;
            var name = Utility.CloneName(LayoutName);
            if (TargetGroupNotStack)
                return menu.GetGroup(CollectionID).GetLayoutInGroup(layout => Utility.WasLayoutCreatedFromTemplateClone(layout, name));
            return FTUEElements.InFront(CollectionID) is { } top && Utility.WasLayoutCreatedFromTemplateClone(top, name) ? top : null;
        }
    }
}
