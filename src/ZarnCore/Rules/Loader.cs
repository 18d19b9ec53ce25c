using TolmCommon.Client.AssetBundles;
using TolmCommon.Core;
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore;

namespace TolmCommon.Client.RulesDataSets;

/// <summary>Loads tables into their facades, one by one or all of the loaded content.</summary>
public sealed class Loader : Singleton<Loader>
{
    const string RulesBundle = "rules";
    const string LoadTiming = "RulesDataLoad";

    public static void MapToFacade(KeyBase key, string text) => Bind(key, () => Set<IRulesData>(key).OnLoadSet(text));
    public static void MapToFacade(KeyBase key, byte[] bytes) => Bind(key, () => Set<IBinaryRulesData>(key).OnLoadBinarySet(bytes));

    /// <summary>
    /// If a table exists in both forms, the buffer is used; if it exists in neither, it isn't changed. The end is announced only if all
    /// tables were loaded.
    /// </summary>
    public void MapToFacades(KeysRegistry keys)
    {
        EventManager.Instance.SendEvent(new StartTimingEvent(LoadTiming));
        foreach (var key in keys)
        {
            if (TextOf(key.Id + "_binary") is { } binary) MapToFacade(key, binary.Bytes);
            else if (TextOf(key.Id) is { } text) MapToFacade(key, text.Text);
        }
        EventManager.Instance.SendEvent(new RulesDataSetsLoaded());
        EventManager.Instance.SendEvent(new UnloadAssetBundle(RulesBundle));
        EventManager.Instance.SendEvent(new EndTimingEvent(LoadTiming));
    }

    static TextAsset? TextOf(string name) =>
        BundleAssetRegister.Instance is { } assets && assets.ContainsKey(name) ? (TextAsset)assets[name]! : null;

    static T Set<T>(KeyBase key) => (T)(key.Facade is IBasicTuningData tuning ? tuning.BasicTuningData : key.Facade);

    static void Bind(KeyBase key, Action bind)
    {
        try
        {
            bind();
        }
        catch (RecordException damage)
        {
            throw new RecordException($"The rules data set {key.Id} can't be bound: {damage.Message}", damage);
        }
        EventManager.Instance.SendEvent(new RulesDataSetLoaded(key.Id));
    }
}
