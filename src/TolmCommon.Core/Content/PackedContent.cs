namespace TolmCommon.Core;

/// <summary>
/// All packed content by name, wherever it lies: in a bundle or in a file of its own. <c>workbench pack</c> puts it into the folder named
/// "packed", the first one on the way up from the program's folder. Newer bundles can be opened, and are then used in place of those.
/// </summary>
public static class PackedContent
{
    const string Bundles = "/AssetBundles/";

    static readonly Lazy<string> Found = new(FindFolder);
    static readonly Lazy<ContentFile[]> Beside = new(() => [.. FilesBeside()]);
    static readonly List<ContentFile[]> Opened = [];
    static readonly Lock Gate = new();

    /// <summary>Files by full and by bare name. It is never changed, only replaced as a whole, so any thread may read it.</summary>
    static volatile Dictionary<string, ContentFile>? index;

    public static string Folder => Found.Value;

    static Dictionary<string, ContentFile> Index => index ?? MakeIndex();

    /// <summary>The path of a file that isn't in a bundle, because others than the game read it too.</summary>
    public static string PathOf(string name) => Path.Combine(Folder, name);

    /// <summary>Finds a file by its full name, such as "world/land-earth.model", or only by "land-earth".</summary>
    public static ContentFile? Find(string name) => Index.GetValueOrDefault(name);

    /// <summary>The content of a file that must exist.</summary>
    public static byte[] Read(string name) => Demand(name).Read();

    public static string ReadText(string name) => Demand(name).Text;

    public static IEnumerable<ContentFile> In(string folder) =>
        from entry in Index
        where entry.Key == entry.Value.Name && entry.Key.StartsWith(folder + "/", StringComparison.Ordinal)
        select entry.Value;

    /// <summary>From now on the files of this bundle are used.</summary>
    public static void Open(string bundle)
    {
        ContentFile[] files = [.. ContentFile.AllIn(bundle)];
        lock (Gate)
        {
            Opened.RemoveAll(known => known is [var first, ..] && first.Bundle == bundle);
            Opened.Add(files);
            index = null;
        }
        Shelves.Forget(files.Select(file => file.Name));
    }

    /// <summary>From now on only the files beside the program are used again.</summary>
    public static void CloseAll()
    {
        ContentFile[] files;
        lock (Gate)
        {
            files = [.. Opened.SelectMany(known => known)];
            if (files.Length == 0) return;
            Opened.Clear();
            index = null;
        }
        Shelves.Forget(files.Select(file => file.Name));
    }

    static ContentFile Demand(string name) =>
        Find(name) ?? throw new FileNotFoundException($"There is no packed content called {name}");

    static Dictionary<string, ContentFile> MakeIndex()
    {
        lock (Gate)
        {
            var made = new Dictionary<string, ContentFile>();
            foreach (var file in Enumerable.Reverse(Opened).SelectMany(files => files).Concat(Beside.Value))
            {
                made.TryAdd(file.Name, file);
                made.TryAdd(Path.GetFileNameWithoutExtension(file.Name), file);
            }
            return index = made;
        }
    }

    static IEnumerable<ContentFile> FilesBeside() =>
        from path in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        let name = '/' + Path.GetRelativePath(Folder, path).Replace('\\', '/')
        where !name.Contains("/.")
        from file in name.StartsWith(Bundles, StringComparison.Ordinal) && !name.EndsWith(".json", StringComparison.Ordinal)
            ? ContentFile.AllIn(path)
            : [new(null, name[1..])]
        select file;

    static string FindFolder()
    {
        for (var above = new DirectoryInfo(AppContext.BaseDirectory); above is not null; above = above.Parent)
            if (Path.Combine(above.FullName, "packed") is var folder && Directory.Exists(folder)) return folder;
        throw new DirectoryNotFoundException("There is no packed content yet: run ./workbench pack");
    }
}
