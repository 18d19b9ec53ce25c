namespace Workbench.Lint;

/// <summary>Finds lines of code that don't fit on a screen beside other windows.</summary>
static class LongLines
{
    const int Width = 140;

    static readonly string[] Folders = ["src", "tools", "tests"];

    public static IEnumerable<string> Find() =>
        from folder in Folders
        from file in Directory.EnumerateFiles(Repository.PathOf(folder), "*.cs", SearchOption.AllDirectories).Order()
        from line in File.ReadLines(file).Index()
        where line.Item.Length > Width
        select $"{Path.GetRelativePath(Repository.Root, file)}:{line.Index + 1}: {line.Item.Length} characters instead of at most {Width}";
}
