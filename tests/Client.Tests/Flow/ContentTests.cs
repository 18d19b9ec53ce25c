using System.Diagnostics;
using System.IO.Compression;
using System.IO.Hashing;
using System.Security.Cryptography;
using System.Text.Json;
using Engine;
using Halvane;
using TolmCommon.Client;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore;
using ZarnCore.GameModes;

namespace Client.Tests.Flow;

/// <summary>The whole game with content that comes from a web server.</summary>
public class ContentTests : GameTest
{
    const string Rules = "rules.hd";

    readonly Dictionary<string, int> sent = [];
    readonly List<string> failures = [];
    ContentHost? host;

    string Website => Path.Combine(DataFolder, "website");

    string[] Cached => Directory.Exists(Path.Combine(DataFolder, "bundles")) ? Directory.GetFiles(Path.Combine(DataFolder, "bundles")) : [];

    protected override void Start() { }

    protected override void End()
    {
        base.End();
        host?.Dispose();
        ContentAddress.UseDeployment();
    }

    void Begin(string folder, bool forAll)
    {
        host = new(folder) { Send = Spoil };
        ContentAddress.UseServer(host.Address, forAll);
        base.Start();
        EventManager.Instance.AddListener<OnLoadedAssetBundleError>((told, _) =>
            failures.Add(((OnLoadedAssetBundleError)told!).AssetBundleName));
    }

    /// <summary>The first answer for some bundles is cut off, has a wrong byte, or is missing.</summary>
    byte[]? Spoil(string name, byte[] content)
    {
        lock (sent)
        {
            sent[name] = sent.GetValueOrDefault(name) + 1;
            if (sent[name] > 1) return content;
        }
        switch (name)
        {
            case "rules.hd": return content[..^100];
            case "tutorials.hd": content[50] ^= 1; return content;
            case "grids.hd": return null;
            default: return content;
        }
    }

    /// <summary>The clock runs as fast as the frames do, except while an answer is awaited.</summary>
    void PlayTo(Func<bool> reached, string what)
    {
        for (var begun = Stopwatch.StartNew(); begun.Elapsed.TotalSeconds < 90;)
        {
            if (reached()) return;
            if (Outside.IsAwaited) Thread.Sleep(1);
            else Clock.MoveOn(TimeSpan.FromSeconds(1 / 30f));
            Host.Frame(1 / 30f);
        }
        Assert.Fail($"{what} was not reached. {string.Join('\n', Complaints)}\n{BreadcrumbStore.Instance.TakeLast(20)}");
    }

    void PlayHome() => PlayTo(IsIn<GameModeYourFortressState>, "The fortress");

    void StartAnew()
    {
        var before = AppResetStateController.Count;
        EventManager.Instance.SendEvent(new AppReset(null));
        PlayTo(() => AppResetStateController.Count > before, "The restart");
        PlayHome();
    }

    [Fact]
    public void EverythingCanComeFromAServerThatIsOftenWrongAndThenGone()
    {
        Begin(ContentHost.Packed, forAll: true);
        PlayHome();

        Assert.Equal(["grids.hd", "rules.hd", "tutorials.hd"], failures.Order());
        Assert.Equal(2, sent[Rules]);
        Assert.All(Cached, file => Assert.EndsWith(Path.GetFileName(file).Split('-')[^1], HashOf(File.ReadAllBytes(file))));

        var bundles = sent.Where(file => file.Key.EndsWith(".hd", StringComparison.Ordinal)).Sum(file => file.Value);
        StartAnew();
        Assert.Equal(bundles, sent.Where(file => file.Key.EndsWith(".hd", StringComparison.Ordinal)).Sum(file => file.Value));

        ExpectError("1x Manifest Meta download request failed");
        ExpectError("Manifest Meta can't be fetched");
        host!.Dispose();
        StartAnew();
    }

    [Fact]
    public void AServerThatIsAwayKeepsNobodyOut()
    {
        ExpectError("Manifest Meta");
        ExpectError("The content server has fallen silent");
        ContentAddress.UseServer("http://localhost:1", forAll: true);
        base.Start();

        PlayHome();

        Assert.Empty(Cached);
    }

    [Fact]
    public void ANewTableIsThereAfterOneRestart()
    {
        var packed = VersionsManifest.Parse(File.ReadAllText(Path.Combine(ContentHost.Packed, "manifest", "hdmanifest.json")));
        var (number, later) = (packed.version + 1, packed.version + 2);
        var content = WithTuning(Path.Combine(ContentHost.Packed, $"{packed.version}", "hd", Rules), "newest", 41);
        var bundle = new BundleVersion(number, 0, Crc32.HashToUInt32(content), content.Length, "preload", HashOf(content));
        Publish($"{number}/hd/{Rules}", content);
        Publish("manifest/hdmanifest.json", JsonSerializer.SerializeToUtf8Bytes(new VersionsManifest(later,
        [
            .. packed.versions,
            new(number, new() { [Rules] = bundle }, "0.1.9"),
            new(later, new() { [Rules] = bundle with { buildcl = later, hash = new('0', 32) } }, "0.2.0"),
        ])));
        Publish("manifest/hdmanifestMeta.json", JsonSerializer.SerializeToUtf8Bytes(new { version = later }));
        sent[Rules] = 1;
        var before = AppResetStateController.Count;

        Begin(Website, forAll: false);
        PlayHome();

        Assert.Equal(before + 1, AppResetStateController.Count);
        Assert.Equal(41, GameTuningDataFacade.Instance.GetIntValue("newest"));
        Assert.Single(Cached);
        StartAnew();
        Assert.Equal(before + 2, AppResetStateController.Count);
        Assert.Equal(2, sent[Rules]);
    }

    static string HashOf(byte[] content) => Convert.ToHexStringLower(SHA256.HashData(content), 0, 16);

    void Publish(string name, byte[] content)
    {
        var file = Path.Combine(Website, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
    }

    static byte[] WithTuning(string bundle, string key, int value)
    {
        const string table = "rules/gameTuning_binary.bytes";
        using var content = new MemoryStream();
        content.Write(File.ReadAllBytes(bundle));
        using (var zip = new ZipArchive(content, ZipArchiveMode.Update, leaveOpen: true))
        {
            using var old = new MemoryStream();
            using (var from = zip.GetEntry(table)!.Open()) from.CopyTo(old);
            zip.GetEntry(table)!.Delete();
            var root = FlatRecord.Read<BasicTuningData.MappedRoot>(old.ToArray());
            root.data!.rows = [.. root.data.rows!, new() { key = key, value = value }];
            using var to = zip.CreateEntry(table).Open();
            to.Write(FlatRecord.Write(root));
        }
        return content.ToArray();
    }
}
