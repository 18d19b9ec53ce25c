using Engine;
using Engine.Interface;
using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Finds the texts on the screen that a player can't read whole.</summary>
public static class UnreadableTexts
{
    /// <summary>Each with what is wrong about it.</summary>
    public static IEnumerable<string> Find()
    {
        var cut = from text in Scene.Roots.SelectMany(root => root.GetAllBelow<Label>())
                  where text.IsCut
                  select $"cut off: {text.ShownText}";
        var hidden = from found in HiddenTexts.Find()
                     where !IsOpenedOver(found.Text, found.Cover)
                     select $"half hidden: {found.Text.ShownText}, by {found.Cover.SceneObject}";
        return cut.Concat(hidden).Distinct();
    }

    /// <summary>Windows, lessons and news may lie over everything else.</summary>
    static bool IsOpenedOver(Label text, Graphic cover) => cover.SceneObject.GetAbove<FluidLayout>() is { } layout
        && Math.Max(layout.depth, layout.Level) >= Depths.Opened && layout != text.SceneObject.GetAbove<FluidLayout>();
}
