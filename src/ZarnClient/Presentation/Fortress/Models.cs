using Engine;
using ZarnCore;

namespace ZarnClient;

/// <summary>Finds the template of a model, which can have a different one for each upgrade.</summary>
public static class Models
{
    /// <summary>The model for an upgrade, or -1 if it has none. If there is no template for it, the basic one is used.</summary>
    public static string At(string model, int step) =>
        step >= 0
        && model.Length > 0
        && AssetsLoadListBuilder.CreateVisualUpgradeName(model, step) is var upgraded
        && Templates.Exists(upgraded)
            ? upgraded
            : model;
}
