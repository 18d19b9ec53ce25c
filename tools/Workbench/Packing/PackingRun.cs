using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Workbench.Packing;

/// <summary>
/// One run of a packer: the files it reads and the folder it writes. Files that the run neither writes nor keeps are deleted after it.
/// </summary>
sealed class PackingRun
{
    const string Whole = "", Build = "/build", Code = "/code";

    readonly string folder;
    readonly string code;
    readonly string stampFile;
    readonly Dictionary<string, string> before;
    readonly Dictionary<string, string> made = [];
    readonly HashSet<string> present = [];

    public PackingRun(PackerAttribute packer, MethodInfo method, string pieces)
    {
        folder = Path.Combine(pieces, packer.Name);
        stampFile = Path.Combine(folder, ".stamp");
        Sources = [.. packer.Reads.Select(Repository.PathOf).SelectMany(FilesAt)];
        before = File.Exists(stampFile)
            ? File.ReadLines(stampFile).Select(line => line.Split('\t')).ToDictionary(parts => parts[0], parts => parts[1])
            : [];
        var isSameBuild = before.GetValueOrDefault(Build) == ReachedCode.Build;
        code = isSameBuild ? before[Code] : ReachedCode.HashOf(method);
        Stamp = code + HashOf(Sources);
        IsUpToDate = before.GetValueOrDefault(Whole) == Stamp;
        if (IsUpToDate && !isSameBuild) WriteStamps(before);
    }

    public IReadOnlyList<string> Sources { get; }

    public bool IsUpToDate { get; }

    string Stamp { get; }

    public void Write(string name, string text) => Write(name, Encoding.UTF8.GetBytes(text));

    public void Write(string name, ReadOnlySpan<byte> content)
    {
        var path = Path.Combine(folder, name);
        // what stays the same keeps its time, so that no bundle with it is written again
        if (!File.Exists(path) || !content.SequenceEqual(File.ReadAllBytes(path)))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, content);
        }
        lock (present) present.Add(Path.GetFullPath(path));
    }

    /// <summary>
    /// Makes a file that takes long, unless its sources and the packer's code are the same as in the last run. Can be called from several
    /// threads.
    /// </summary>
    public void Make(string name, IEnumerable<string> sources, Func<byte[]> make) => Make(name, code + HashOf(sources), make);

    /// <summary>Makes a file, unless the stamp is the same as in the last run.</summary>
    public void Make(string name, string stamp, Func<byte[]> make)
    {
        var path = Path.GetFullPath(Path.Combine(folder, name));
        if (before.GetValueOrDefault(name) == stamp && File.Exists(path))
            lock (present) present.Add(path);
        else
            Write(name, make());
        lock (made) made[name] = stamp;
    }

    public void Finish()
    {
        Directory.CreateDirectory(folder);
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            if (!present.Contains(Path.GetFullPath(file))) File.Delete(file);
        WriteStamps(made);
    }

    void WriteStamps(Dictionary<string, string> stamps)
    {
        stamps[Whole] = Stamp;
        stamps[Build] = ReachedCode.Build;
        stamps[Code] = code;
        File.WriteAllLines(
            stampFile, stamps.OrderBy(entry => entry.Key, StringComparer.Ordinal).Select(entry => $"{entry.Key}\t{entry.Value}"));
    }

    static IEnumerable<string> FilesAt(string path) =>
        File.Exists(path) ? [path] : Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    static string HashOf(IEnumerable<string> files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in files)
        {
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(Repository.Root, file) + '\n'));
            hash.AppendData(File.ReadAllBytes(file));
        }
        return Convert.ToHexString(hash.GetHashAndReset(), 0, 12);
    }
}
