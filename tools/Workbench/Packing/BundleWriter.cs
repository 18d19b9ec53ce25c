/*
 * Turns the folder of pieces into zip bundles, manifests and loose copies in the packed folder.
 * The parameterless Write leads through the steps: it brings the bundle folder to the current
 * build, groups the files by what Bundles.Of answers, adds the configuration to the loading
 * bundle, writes the bundles in parallel, then the manifests and the loose files. The dictionary
 * of stamps links these steps and also one run to the next: the parallel writes fill it, the
 * manifests read hashes and sizes from it, and it is saved at the end.
 */
using System.Collections.Concurrent;
using System.IO.Compression;
using System.IO.Hashing;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Workbench.Packing;

/// <summary>
/// The last step of packing: fills the folder that the game reads. Only bundles whose files have changed, or which are damaged, are written
/// again.
/// </summary>
sealed class BundleWriter(string pieces, string packed)
{
    /// <summary>
    /// The stamp file begins with a dot, so FilesIn passes over it and CopyOthers doesn't delete it
    /// from the packed folder.
    /// </summary>
    const string Variant = "hd", Platform = "Android", StampFile = ".bundles", Lists = "lists/";

    /// <summary>Bundles hold no times of their own, so that the same content always gives the same bytes.</summary>
    static readonly DateTimeOffset NoTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// These formats are compressed already, so deflating them again would take time and save next
    /// to nothing.
    /// </summary>
    static readonly string[] Stored = [".png", ".qoa"];

    /// <summary>
    /// Files are paths relative to the pieces, with forward slashes, in the order in which they
    /// enter the zip.
    /// </summary>
    sealed record Bundle(string Name, string Category, string[] Files);

    /// <param name="Files">Names, sizes and times of what is in it.</param>
    sealed record Written(string Files, string Hash, uint Crc, long Size);

    /// <summary>
    /// Read while the object is constructed, so CloudBuildManifest.json must be in the packed
    /// folder before that.
    /// </summary>
    readonly string build = BuildOf(packed);
    /// <summary>
    /// Keyed by the bundle's name without the variant. It is concurrent because bundles are written
    /// on several threads.
    /// </summary>
    readonly ConcurrentDictionary<string, Written> known = Stamps(packed);

    string Place => Path.Combine(packed, "AssetBundles", Platform, build, Variant);

    public void Write()
    {
        MoveToBuild();
        // The lists are left out here because WriteConfiguration makes them anew and they are
        // added by hand below. The ordinal order keeps stamps and zips independent of the order in
        // which the file system names files.
        var files = FilesIn(pieces).Where(file => !file.StartsWith(Lists, StringComparison.Ordinal))
            .Order(StringComparer.Ordinal).ToArray();
        // A file with several places goes into several groups: land-citadel-hill ends up in four
        // bundles. From "scenes/lamp-coast" come the category "scenes" and the name "lamp-coast".
        // Paths and stamps use the name alone, so a name must not occur in two categories.
        var bundles = (
            from file in files
            from place in Bundles.Of(file)
            group file by place into content
            let parts = content.Key.Split('/')
            select new Bundle(parts[1], parts[0], [.. content])).ToList();
        // Needs at least one file in pictures/scenes, which is what brings this bundle about;
        // without it the index is -1 and the next line throws.
        var loading = bundles.FindIndex(bundle => bundle.Name == "loading");
        // The configuration is made before its files join the bundle, so the loading bundle's own
        // list doesn't name them.
        bundles[loading] = bundles[loading] with { Files = [.. WriteConfiguration(bundles), .. bundles[loading].Files] };
        Parallel.ForEach(bundles, Write);

        WriteManifests(bundles);
        CopyOthers(files.Where(file => Bundles.Of(file) is []));
        // What is left in the stamps but got no files this time is a bundle of an earlier run.
        // Keys is a snapshot, so entries can be removed inside the loop.
        foreach (var bundle in known.Keys.Except(bundles.Select(bundle => bundle.Name)))
        {
            File.Delete(PathOf(bundle));
            known.TryRemove(bundle, out _);
        }
        // Saved last: if a run breaks off earlier, the old stamps stay, and bundles whose files
        // have changed since are written again.
        var stamps = new SortedDictionary<string, Written>(known, StringComparer.Ordinal);
        WriteText(Path.Combine(packed, StampFile), JsonSerializer.Serialize(stamps));
    }

    static string FileOf(string bundle) => $"{bundle}.{Variant}";

    string PathOf(string bundle) => Path.Combine(Place, FileOf(bundle));

    /// <summary>
    /// Only the file's own name is tested for the dot, not the folders above it. This keeps out the
    /// packers' .stamp files and the .lock.
    /// </summary>
    static IEnumerable<string> FilesIn(string folder) =>
        from path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
        where !Path.GetFileName(path).StartsWith('.')
        select Path.GetRelativePath(folder, path).Replace('\\', '/');

    /// <summary>The number of the commit that the program was built from.</summary>
    static string BuildOf(string packed)
    {
        using var manifest = JsonDocument.Parse(File.ReadAllText(Path.Combine(packed, "CloudBuildManifest.json")));
        return manifest.RootElement.GetProperty("scmCommitId").GetString()!;
    }

    /// <summary>
    /// Without a stamp file nothing is known, so each bundle is written.
    /// </summary>
    static ConcurrentDictionary<string, Written> Stamps(string packed)
    {
        var file = Path.Combine(packed, StampFile);
        return File.Exists(file) ? new(JsonSerializer.Deserialize<Dictionary<string, Written>>(File.ReadAllText(file))!) : [];
    }

    /// <summary>After a new commit the bundles of the one before are used again, as far as they are the same.</summary>
    void MoveToBuild()
    {
        var builds = Directory.CreateDirectory(Path.Combine(packed, "AssetBundles", Platform)).FullName;
        foreach (var other in Directory.EnumerateDirectories(builds))
        {
            if (Path.GetFileName(other) == build || Path.GetFileName(other) == "manifest") continue;
            // With folder 100 there and build 101 wanted, 100 is renamed to 101, and its bundles
            // are found at their new path. Any further folder is deleted, as is each other one if
            // 101 exists already.
            if (!Directory.Exists(Path.Combine(builds, build))) Directory.Move(other, Path.Combine(builds, build));
            else Directory.Delete(other, true);
        }
        Directory.CreateDirectory(Place);
    }

    void Write(Bundle bundle)
    {
        var (path, files) = (PathOf(bundle.Name), StampOf(bundle));
        // The cheap tests come first; the bundle itself is read and hashed only if its files seem
        // unchanged. That last test finds damaged bundles.
        if (known.TryGetValue(bundle.Name, out var before) && before.Files == files && File.Exists(path) && HashOf(path) == before.Hash)
            return;
        // Written under another name, so a run that breaks off leaves no half bundle in place. The
        // block must end before the move, because the zip's directory is written on disposal.
        using (var zip = new ZipArchive(File.Create(path + ".new"), ZipArchiveMode.Create))
        {
            foreach (var file in bundle.Files)
            {
                var entry = zip.CreateEntry(
                    file, Stored.Contains(Path.GetExtension(file)) ? CompressionLevel.NoCompression : CompressionLevel.Fastest);
                // Must be set before the entry is opened, since a zip that is being created
                // refuses it afterwards.
                entry.LastWriteTime = NoTime;
                using var to = entry.Open();
                to.Write(File.ReadAllBytes(Path.Combine(pieces, file)));
            }
        }
        File.Move(path + ".new", path, true);
        known[bundle.Name] = new(files, HashOf(path), Crc32.HashToUInt32(File.ReadAllBytes(path)), new FileInfo(path).Length);
    }

    /// <summary>
    /// Takes lengths and times instead of contents, which spares reading the files. It relies on
    /// PackingRun.Write and WriteText leaving unchanged files untouched. Twelve bytes of the hash
    /// give 24 digits.
    /// </summary>
    string StampOf(Bundle bundle) => Convert.ToHexString(SHA256.HashData(JsonSerializer.SerializeToUtf8Bytes(
        from file in bundle.Files
        let found = new FileInfo(Path.Combine(pieces, file))
        select $"{file} {found.Length} {found.LastWriteTimeUtc.Ticks}")), 0, 12);

    static string HashOf(string path)
    {
        using var file = File.OpenRead(path);
        return Convert.ToHexStringLower(SHA256.HashData(file), 0, 16);
    }

    /// <summary>Tells the game which bundle has what, in three files. Returns their names.</summary>
    string[] WriteConfiguration(List<Bundle> bundles) =>
    [
        .. from part in bundles.GroupBy(bundle => bundle.Category switch { "scenes" => "Scenes", "kingdommap" => "Kingdoms", _ => "" })
           select WriteIfNew($"{Lists}AssetBundleBuildConfig{part.Key}.json", new JsonObject
           {
               ["bundles"] = new JsonArray([.. part.Select(bundle => new JsonObject
               {
                   ["name"] = bundle.Name,
                   ["dependency"] = false,
                   ["category"] = bundle.Category,
                   ["glob"] = new JsonArray([.. bundle.Files.Select(file => JsonValue.Create(file))]),
               })]),
           }),
    ];

    /// <summary>
    /// Returns the name relative to the pieces, ready to be put among a bundle's files.
    /// </summary>
    string WriteIfNew(string name, JsonObject content)
    {
        WriteText(Path.Combine(pieces, name), content.ToJsonString());
        return name;
    }

    void WriteManifests(List<Bundle> bundles)
    {
        // The commit must be a plain number, or this throws.
        var number = long.Parse(build);
        var records = bundles.Select(bundle => KeyValuePair.Create(FileOf(bundle.Name), (JsonNode?)new JsonObject
        {
            ["buildcl"] = number,
            ["appdepend"] = 0,
            ["crc"] = known[bundle.Name].Crc,
            ["size"] = known[bundle.Name].Size,
            ["category"] = bundle.Category,
            ["hash"] = known[bundle.Name].Hash,
        }));
        // This folder lies beside those of the builds, which is why MoveToBuild spares its name.
        var folder = Path.Combine(packed, "AssetBundles", Platform, "manifest");
        WriteText(Path.Combine(folder, $"{Variant}manifest.json"), new JsonObject
        {
            ["version"] = number,
            ["versions"] = new JsonArray(new JsonObject
            {
                ["cl"] = number,
                ["engineVersion"] = typeof(Bundles).Assembly.GetName().Version!.ToString(3),
                ["assetbundles"] = new JsonObject(records),
            }),
        }.ToJsonString());
        WriteText(Path.Combine(folder, $"{Variant}manifestMeta.json"), new JsonObject { ["version"] = number }.ToJsonString());
    }

    /// <summary>
    /// The same text leaves the file and its time alone; otherwise the loading bundle would be
    /// written again in each run.
    /// </summary>
    static void WriteText(string path, string text)
    {
        if (File.Exists(path) && File.ReadAllText(path) == text) return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    void CopyOthers(IEnumerable<string> files)
    {
        // The build's manifest is named here so that the deletion below spares it, even if no
        // packer makes it.
        HashSet<string> wanted = [.. files, "CloudBuildManifest.json"];
        foreach (var file in FilesIn(packed).Where(file => !file.StartsWith("AssetBundles/", StringComparison.Ordinal)))
            if (!wanted.Contains(file)) File.Delete(Path.Combine(packed, file));
        foreach (var file in wanted)
        {
            var (from, to) = (new FileInfo(Path.Combine(pieces, file)), new FileInfo(Path.Combine(packed, file)));
            // A wanted file that isn't among the pieces is skipped, so a copy that is already
            // packed stays. The comparison of times works because CopyTo hands on the time of the
            // source.
            if (!from.Exists || to.Exists && to.Length == from.Length && to.LastWriteTimeUtc == from.LastWriteTimeUtc) continue;
            to.Directory!.Create();
            from.CopyTo(to.FullName, true);
        }
    }
}
