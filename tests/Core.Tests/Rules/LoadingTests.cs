/*
 * Checks how rule sets get from registered assets into their tables, and the version report made
 * from them. The first test registers a few assets, records the events sent by the Loader in heard
 * and compares their order. The second skips the assets, maps a small document straight to the
 * tables and has the registry write and compare versions. The registry is a shared instance, while
 * the asset register is created for a test and destroyed in End.
 */
using System.Text.Json;
using TolmCommon.Client;
using TolmCommon.Client.AssetBundles;
using TolmCommon.Client.RulesDataSets;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore;

namespace Core.Tests.Rules;

public class LoadingTests : CoreTest
{
    static readonly ZarnRulesDataKeysRegistry Registry = ZarnRulesDataKeysRegistry.Instance;

    readonly BundleAssetRegister assets = GameComponentFactory.Instance.CreateComponent<BundleAssetRegister>();
    readonly List<string> heard = [];

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<BundleAssetRegister>();
        base.End();
    }

    /// <summary>
    /// The bytes are handed over as a function, so the asset can fetch them when it is read.
    /// </summary>
    void Register(string name, byte[] bytes) => assets[name] = new TextAsset(name, () => bytes);

    void Listen()
    {
        // Adds a listener for one event type and turns its events into short text, so that
        // different events can be compared in one list.
        void Hear<T>(Func<T, string> told) where T : GameEvent =>
            EventManager.Instance.AddListener<T>(sent => heard.Add(told(sent)));
        Hear<StartTimingEvent>(timing => "start " + timing.EventName);
        Hear<RulesDataSetLoaded>(set => set.Id);
        Hear<RulesDataSetsLoaded>(_ => "all");
        Hear<UnloadAssetBundle>(bundle => "drop " + bundle.BundleName);
        Hear<EndTimingEvent>(timing => "end " + timing.EventName);
    }

    [Fact]
    public void SetsAreBoundInTheirOrderAndFromTheBufferWhereThereIsOne()
    {
        Registry.Init();
        // Registered before gameTuning but expected after it below: the registry's keys set the
        // order. Keys without an asset are passed over and don't stop the final event.
        Register("avatarData", """{"data":{"rows":[{"avatarId":1}]}}"""u8.ToArray());
        Register("gameTuning", """{"data":{"rows":[{"key":"text"}]}}"""u8.ToArray());
        BasicTuningData.MappedRoot root = new() { data = new() { rows = [new() { key = "buffer", value = 3 }] } };
        // The JSON and the buffer hold different keys on purpose. Finding "buffer" afterwards
        // shows that the asset with the "_binary" suffix was preferred to the text.
        Register("gameTuning_binary", FlatRecord.Write(root)!);
        Listen();

        Loader.Instance.MapToFacades(Registry.KeysRegistry);

        Assert.Equal(["start RulesDataLoad", "gameTuning", "avatarData", "all", "drop rules", "end RulesDataLoad"], heard);
        Assert.Equal(3, GameTuningDataFacade.Instance.BasicTuningData.Row("buffer")?.value);
        Assert.True(Registry.LoadsCompleted);

        // Emptied so that the "all" of the first run can't be mistaken for one of the second.
        heard.Clear();
        Register("bannerData", "oops"u8.ToArray());
        // Unreadable content stops the load with an exception that names the set, before the
        // closing event goes out.
        Assert.Contains("bannerData", Assert.Throws<RecordException>(() => Loader.Instance.MapToFacades(Registry.KeysRegistry)).Message);
        Assert.DoesNotContain("all", heard);
        Registry.DeInit();
    }

    [Fact]
    public void TheVersionReportNamesTheTablesThatBattlesDependOn()
    {
        Registry.RegisterKeys();
        // The version contains a quote and a letter outside ASCII, so the report has to escape
        // both. The first key gets no document.
        foreach (var key in Registry.KeysRegistry.Skip(1)) Loader.MapToFacade(key, $$"""{"title":"{{key.Id}}","version":"1\"é"}""");

        var report = Registry.GenerateSimVersions();

        Assert.StartsWith("""{"rulesDataVersions":{"CombatSimVersion":"1.01","gameTuning":"1\"\u00E9","clientGameTuning":""", report);
        Assert.EndsWith($$""","layoutUnlockData":"1\"\u00E9"},"rulesDataVersionsHash":{{Registry.VersionsHash}}}""", report);
        // A fixed number, so the hash must come out the same in each process; string.GetHashCode
        // would not do, as .NET seeds it anew per process.
        Assert.Equal(1641913086, Registry.VersionsHash);

        // Reading the report back shows that it is valid JSON and that its own versions pass the
        // comparison.
        using var read = JsonDocument.Parse(report);
        var versions = read.RootElement.GetProperty("rulesDataVersions").EnumerateObject()
            .ToDictionary(entry => entry.Name, entry => (object?)entry.Value.GetString());
        Assert.Equal(34, versions.Count);
        Assert.True(Registry.CompareSimVersions(versions));
        // A different version, a missing entry and a null dictionary each count as a mismatch.
        versions["rooms"] = "2";
        Assert.False(Registry.CompareSimVersions(versions));
        versions.Remove("rooms");
        Assert.False(Registry.CompareSimVersions(versions));
        Assert.False(Registry.CompareSimVersions(null));
    }
}
