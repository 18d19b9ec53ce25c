using Engine;

namespace ZarnClient;

/// <summary>Models that grow with their owner have a template for each step.</summary>
public static class Models
{
    /// <summary>The model at an upgrade step; -1 stands for one that has none. The plain model stands in for a step that nobody has built.</summary>
    public static string At(string model, int step) =>
        step >= 0 && model.Length > 0 && $"{model}_upgrade{step + 1}" is var upgraded && Templates.Exists(upgraded) ? upgraded : model;
}
