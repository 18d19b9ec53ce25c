/*
 * Plays the game against a local web server, to see how it fetches, checks, caches and gives up
 * content. Start is empty here, because the address must be known before the game begins: a test
 * first publishes what it needs, then calls Begin, or sets an address and calls base.Start itself.
 * Spoil stands between server and game, counting requests in sent and ruining some first answers.
 * PublishNewer and its helpers build a website folder with a newer bundle and a manifest that
 * names it.
 */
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

    /// <summary>
    /// Requests by file name. PublishNewer sets a bundle's count to 1 beforehand, so in those tests
    /// a count of 2 means a single download.
    /// </summary>
    readonly Dictionary<string, int> sent = [];
    readonly List<string> failures = [];
    ContentHost? host;

    string Website => Path.Combine(DataFolder, "website");

    /// <summary>
    /// The folder may not exist before something has been stored, and GetFiles would throw then.
    /// </summary>
    string[] Cached => Directory.Exists(Path.Combine(DataFolder, "bundles")) ? Directory.GetFiles(Path.Combine(DataFolder, "bundles")) : [];

    /// <summary>
    /// Keeps the base class from starting the game before the test has chosen a server.
    /// </summary>
    protected override void Start() { }

    /// <summary>
    /// The game is shut down before its server. The host is null in a test that never called Begin,
    /// and the address is taken back so that the next test doesn't inherit it.
    /// </summary>
    protected override void End()
    {
        base.End();
        host?.Dispose();
        ContentAddress.UseServer(null, forAll: false);
    }

    /// <summary>
    /// The address is set before base.Start, and the listener is added before the first frame runs,
    /// so that early download failures are recorded too.
    /// </summary>
    void Begin(string folder, bool forAll)
    {
        host = new(folder) { Send = Spoil };
        ContentAddress.UseServer(host.Address, forAll);
        base.Start();
        EventManager.Instance.AddListener<OnLoadedAssetBundleError>(error => failures.Add(error.AssetBundleName));
    }

    /// <summary>The first answer for some bundles is cut off, has a wrong byte, or is missing.</summary>
    byte[]? Spoil(string name, byte[] content)
    {
        // The count is kept under a lock because the server may answer several requests at once.
        // From the second request on, a name gets its content untouched.
        lock (sent)
        {
            sent[name] = sent.GetValueOrDefault(name) + 1;
            if (sent[name] > 1) return content;
        }
        switch (name)
        {
            case "rules.hd": return content[..^100];
            // Flips one bit and leaves the length as it is, so a check of the size alone wouldn't
            // notice.
            case "tutorials.hd": content[50] ^= 1; return content;
            case "grids.hd": return null;
            default: return content;
        }
    }

    /// <summary>The clock runs as fast as the frames do, except while an answer is awaited.</summary>
    void PlayTo(Func<bool> reached, string what)
    {
        // The limit is 90 seconds of real time, not a number of frames, because a server's answer
        // takes real time. While one is awaited the game clock stands still; otherwise thousands
        // of quick frames could run out the game's own time limits during a short download.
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

    /// <summary>
    /// Waits for the reset count to rise before looking for the fortress. The game is still in the
    /// fortress state when the event is sent, so PlayHome alone would return at once.
    /// </summary>
    void StartAnew()
    {
        var before = AppResetStateController.Count;
        EventManager.Instance.SendEvent(new AppReset());
        PlayTo(() => AppResetStateController.Count > before, "The restart");
        PlayHome();
    }

    [Fact]
    public void EverythingCanComeFromAServerThatIsOftenWrongAndThenGone()
    {
        Begin(ContentHost.Packed, forAll: true);
        PlayHome();

        // The list would hold a name twice if a bundle had failed twice, so this also shows that
        // the second try succeeded.
        Assert.Equal(["grids.hd", "rules.hd", "tutorials.hd"], failures.Order());
        Assert.Equal(2, sent[Rules]);
        // A cached file's name ends in "-" and its hash. EndsWith takes the expected ending first:
        // the part after the last "-" must close the hash computed from the file's bytes.
        Assert.All(Cached, file => Assert.EndsWith(Path.GetFileName(file).Split('-')[^1], HashOf(File.ReadAllBytes(file))));

        // Only bundles are summed, since the manifest may be asked for again at a restart. An
        // unchanged sum means that the second start took the bundles from the cache.
        var bundles = sent.Where(file => file.Key.EndsWith(".hd", StringComparison.Ordinal)).Sum(file => file.Value);
        StartAnew();
        Assert.Equal(bundles, sent.Where(file => file.Key.EndsWith(".hd", StringComparison.Ordinal)).Sum(file => file.Value));

        ExpectError("1x Manifest Meta download request failed");
        ExpectError("Manifest Meta can't be fetched");
        // With the server gone, the restart has to manage with what is on disk. End disposes the
        // host once more, so Dispose must bear a second call.
        host!.Dispose();
        StartAnew();
    }

    [Fact]
    public void AServerThatIsAwayKeepsNobodyOut()
    {
        ExpectError("Manifest Meta");
        ExpectError("The content server has fallen silent");
        // Nothing is expected to listen at this port, so requests fail and the game has to start
        // with the content it was shipped with.
        ContentAddress.UseServer("http://localhost:1", forAll: true);
        base.Start();

        PlayHome();

        Assert.Empty(Cached);
    }

    [Fact]
    public void ANewTableIsThereAfterOneRestart()
    {
        PublishNewer(Rules, "rules/gameTuning_binary.bytes", old => WithTuning(old, "guildMaxMembers", 41));
        // Read before the game starts, because the restart that brings in the new table happens on
        // the way to the fortress. The count is static and may not be zero here.
        var before = AppResetStateController.Count;

        Begin(Website, forAll: false);
        PlayHome();

        Assert.Equal(before + 1, AppResetStateController.Count);
        Assert.Equal(41, Tuning.Game.GuildMaxMembers);
        // With forAll false only the bundle that differs from the shipped one is fetched, hence a
        // single cached file.
        Assert.Single(Cached);
        StartAnew();
        Assert.Equal(before + 2, AppResetStateController.Count);
        Assert.Equal(2, sent[Rules]);
    }

    /// <summary>
    /// Hash, checksum and size are computed from the broken content, so the download passes as
    /// correct and the trouble shows only on reading. The game must then fall back to the shipped
    /// manifest and not fetch the bundle again.
    /// </summary>
    [Theory]
    [InlineData(Rules, "rules/gameTuning_binary.bytes")]
    [InlineData("en-us.hd", "texts/en-us/StringTable.json")]
    public void NewerContentThatCantBeReadIsLeftAside(string bundle, string file)
    {
        ExpectError("Starting the game in GameModeLoadState");
        ExpectError("The newer content can't be read");
        PublishNewer(bundle, file, _ => "{\"oops\":1}"u8.ToArray());

        Begin(Website, forAll: false);
        PlayHome();

        Assert.Equal(2, sent[bundle]);
        Assert.True(AssetBundleLoader.Instance.Manifest.IsShipped);
    }

    /// <summary>
    /// The first 16 bytes of the SHA-256, written as 32 lower-case hex digits.
    /// </summary>
    static string HashOf(byte[] content) => Convert.ToHexStringLower(SHA256.HashData(content), 0, 16);

    /// <summary>Publishes a newer build of a bundle, in which one file is different, and another that is for later programs.</summary>
    void PublishNewer(string name, string file, Func<byte[], byte[]> change)
    {
        var packed = VersionsManifest.Parse(File.ReadAllText(Path.Combine(ContentHost.Packed, "manifest", "hdmanifest.json")));
        // If the packed version is 7, the changed bundle is published as 8 and a further entry as
        // 9. No file is written for 9 although the meta file names it as the newest, so the game
        // has to pick 8 by the program version.
        var (number, later) = (packed.version + 1, packed.version + 2);
        var content = With(Path.Combine(ContentHost.Packed, $"{packed.version}", "hd", name), file, change);
        var bundle = new BundleVersion(number, 0, Crc32.HashToUInt32(content), content.Length, "preload", HashOf(content));
        Publish($"{number}/hd/{name}", content);
        Publish("manifest/hdmanifest.json", JsonSerializer.SerializeToUtf8Bytes(new VersionsManifest(later,
        [
            .. packed.versions,
            new(number, new() { [name] = bundle }, "0.1.9"),
            new(later, new() { [name] = bundle with { buildcl = later, hash = new('0', 32) } }, "0.2.0"),
        ])));
        Publish("manifest/hdmanifestMeta.json", JsonSerializer.SerializeToUtf8Bytes(new { version = later }));
        // Counts as a first answer already given, so Spoil lets the real download through.
        sent[name] = 1;
    }

    void Publish(string name, byte[] content)
    {
        var file = Path.Combine(Website, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, content);
    }

    static byte[] With(string bundle, string file, Func<byte[], byte[]> change)
    {
        // The stream is created empty and then filled, because one built around a byte array can't
        // grow when the archive does.
        using var content = new MemoryStream();
        content.Write(File.ReadAllBytes(bundle));
        // An archive in update mode is written out when it is disposed, so the block must end
        // before ToArray. leaveOpen keeps the stream usable after that.
        using (var zip = new ZipArchive(content, ZipArchiveMode.Update, leaveOpen: true))
        {
            using var old = new MemoryStream();
            // The old entry is read to its end and closed before it is deleted. Without the
            // deletion the archive would hold two entries of the same name.
            using (var from = zip.GetEntry(file)!.Open()) from.CopyTo(old);
            zip.GetEntry(file)!.Delete();
            using var to = zip.CreateEntry(file).Open();
            to.Write(change(old.ToArray()));
        }
        return content.ToArray();
    }

    /// <summary>
    /// Reads the table into objects, changes one row and writes it back. An unknown key makes First
    /// throw, so a renamed setting shows up here.
    /// </summary>
    static byte[] WithTuning(byte[] table, string key, int value)
    {
        var root = FlatRecord.Read<BasicTuningData.MappedRoot>(table);
        root.data!.rows!.First(row => row.key == key).value = value;
        return FlatRecord.Write(root)!;
    }
}
