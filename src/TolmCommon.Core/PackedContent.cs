namespace TolmCommon.Core;

/// <summary>
/// The folder that <c>workbench pack</c> fills and the game loads: the first one named "packed" on the way up from the program's folder.
/// </summary>
public static class PackedContent
{
    static readonly Lazy<string> Found = new(Find);
    static readonly Lazy<ILookup<string, string>> FilesByName = new(() =>
        Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories).ToLookup(path => Path.GetFileNameWithoutExtension(path)));

    public static string Folder => Found.Value;

    public static string PathOf(string name) => Path.Combine(Folder, name);

    public static bool Has(string asset) => FilesByName.Value.Contains(asset);

    /// <summary>Finds an asset's file by its name, in any of the packed folders.</summary>
    public static string FileOf(string asset) =>
        FilesByName.Value[asset].FirstOrDefault() ?? throw new FileNotFoundException($"There is no packed content called {asset}");

    static string Find()
    {
        for (var above = new DirectoryInfo(AppContext.BaseDirectory); above is not null; above = above.Parent)
            if (Path.Combine(above.FullName, "packed") is var folder && Directory.Exists(folder)) return folder;
        throw new DirectoryNotFoundException("There is no packed content yet: run ./workbench pack");
    }
}
