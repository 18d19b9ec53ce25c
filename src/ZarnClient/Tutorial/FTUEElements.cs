using Engine;
using Engine.Interface;
using ZarnClient.UI;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>Finds visible elements of the interface.</summary>
public static class FTUEElements
{
    /// <param name="className">The full class name of a layout; empty for all open layouts.</param>
    public static IEnumerable<FluidLayout> InLayouts(string className) =>
        from layout in GameMenu.Instance?.LoadedLayouts ?? []
        where layout.SceneObject.ActiveInHierarchy && (className.Length == 0 || layout.GetType().FullName == className)
        select layout;

    /// <summary>What lies in front among the screens or among the dialogs.</summary>
    public static FluidLayout? InFront(GameMenuLayoutCollectionID where) =>
        where == GameMenuLayoutCollectionID.Dialog ? Menu.Dialog : Menu.Screen;

    public static IEnumerable<SceneObject> Below(FluidLayout layout) => Below(layout.SceneObject);

    static IEnumerable<SceneObject> Below(SceneObject element) =>
        element.ActiveSelf && element.Get<CanvasGroup>() is not { Alpha: 0 }
            ? [element, .. element.Transform.Children.SelectMany(child => Below(child.SceneObject))]
            : [];
}
