/*
 * Prepares a player and the packed rule tables for the progression tests and offers short helpers
 * for cards, tuning values and time. Overrides of Start call the base first, since the tables and
 * the local player are ready only afterwards, and overrides of End call it last.
 */
using Core.Tests.Backend;
using TolmCommon.Client;
using TolmCommon.Core;
using TolmCommon.Core.RulesDataSets;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace Core.Tests.Progression;

/// <summary>A player with the real rules. A test may replace rows.</summary>
public abstract class ProgressionTest : BackendTest
{
    /// <summary>
    /// The same object becomes the local player's profile, so changes made in a test reach code
    /// that reads LocalPlayer.
    /// </summary>
    protected PlayerProfile Player { get; } = new() { PlayerId = "me", Level = 5 };

    /// <summary>
    /// With three dollar signs only triple braces insert a value; the rows are passed as JSON
    /// objects separated by commas.
    /// </summary>
    protected static string Rows(string rows) => $$$"""{"data":{"rows":[{{{rows}}}]}}""";

    protected static Card CardOf(CardType type, int targetId, int level = 1, int count = 1) =>
        new() { CardId = Tables.Cards[targetId, type].Id, Level = level, Count = count };

    protected static void Tune(IBasicTuningData table, string key, int value) => table.BasicTuningData.SetIntValue(key, value);

    protected static void TravelTo(DateTime moment) => Clock.StopAt(moment);

    protected override void Start()
    {
        base.Start();
        PackedAssets.Load();
        LocalPlayer.Instance!.Profile = Player;
    }

    protected override void End()
    {
        GameComponentFactory.Instance.DestroyComponent<BundleAssetRegister>();
        base.End();
    }
}
