namespace Workbench;

/// <summary>The folder of the sources that this workbench was built from.</summary>
static class Repository
{
    public static string Root { get; } = Find();

    public static string PathOf(string name) => Path.Combine(Root, name);

    static string Find()
    {
        for (var above = new DirectoryInfo(AppContext.BaseDirectory); above is not null; above = above.Parent)
            if (File.Exists(Path.Combine(above.FullName, "Halvane.slnx"))) return above.FullName;
        throw new UsageException("the workbench works on the sources and can't find them");
    }
}
