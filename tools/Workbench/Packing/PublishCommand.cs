/*
 * Serves the packed bundles from this machine, or adds them to the folder of a web server. Publish
 * compares the hashes of the packed bundles with those in the server's manifest and copies only
 * what differs. The bundles go first, then the manifest, then its number, so that whoever sees a
 * new number finds everything that belongs to it.
 */
using System.Text.Json;
using Halvane;
using TolmCommon.Client.AssetBundles;

namespace Workbench.Packing;

/// <summary>Brings packed content to players over any web server that hands out files.</summary>
static class PublishCommand
{
    const string List = "manifest/hdmanifest.json", Number = "manifest/hdmanifestMeta.json";

    [Command("serve", "serves the packed content on this machine, for ./play --content URL", "[--port N] [--rate KB]")]
    public static int Serve(Arguments arguments)
    {
        using var host = new ContentHost(ContentHost.Packed, arguments.Number("port", 8080), arguments.Number("rate", 0));
        Console.WriteLine($"./play --content {host.Address}");
        // Keeps the host from being disposed until the process is stopped.
        Thread.Sleep(Timeout.Infinite);
        return 0;
    }

    [Command("publish", "adds what is new in the packed content to the folder of a web server", "DIR")]
    public static int Publish(Arguments arguments) =>
        Publish(ContentHost.Packed, arguments.Word(0, "the folder of the web server"));

    public static int Publish(string packed, string folder)
    {
        var entry = Read(packed)!.versions[^1];
        // At the first publication there is no manifest, so every bundle counts as new.
        var before = Read(folder) ?? new(0, []);
        var known = new Dictionary<string, string>();
        // Later versions overwrite earlier ones, so the latest hash of each bundle remains. This
        // needs the versions in order, the oldest first.
        foreach (var (name, bundle) in before.versions.SelectMany(earlier => earlier.assetbundles)) known[name] = bundle.hash;
        var news = entry.assetbundles.Where(bundle => known.GetValueOrDefault(bundle.Key) != bundle.Value.hash).ToDictionary();
        if (news.Count == 0)
        {
            Console.WriteLine("there is nothing new");
            return 0;
        }
        // Checked only when there is news, so publishing the same content twice does no harm.
        if (entry.cl <= before.version)
            throw new UsageException($"players already have content of this commit or a later one ({before.version}): commit first");

        var build = Directory.CreateDirectory(Path.Combine(folder, $"{entry.cl}", "hd")).FullName;
        // The new folder gets only the changed bundles. Older folders must stay, because earlier
        // entries of the manifest still refer to them.
        foreach (var name in news.Keys) File.Copy(Path.Combine(packed, $"{entry.cl}", "hd", name), Path.Combine(build, name), true);
        Write(folder, List, new VersionsManifest(entry.cl, [.. before.versions, entry with { assetbundles = news }]));
        Write(folder, Number, new { version = entry.cl });
        Console.WriteLine($"{news.Count} bundles, {news.Values.Sum(bundle => (long)bundle.size) >> 10} KB");
        return 0;
    }

    static VersionsManifest? Read(string folder) =>
        Path.Combine(folder, List) is var file && File.Exists(file) ? VersionsManifest.Parse(File.ReadAllText(file)) : null;

    /// <summary>Players who ask meanwhile get either the old file or the new one.</summary>
    static void Write<T>(string folder, string name, T content)
    {
        var file = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file + ".new", JsonSerializer.Serialize(content));
        File.Move(file + ".new", file, true);
    }
}
