/*
 * Looks up the gold and crystals of an outpost by its kind and level, along with a random
 * adjustment for each, which is only stored here.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>What outposts hold. Of several rows for a kind and level, the last one counts.</summary>
public sealed class KingdomOutpostRewardDataFacade()
    : RulesDataFacade<KingdomOutpostRewardDataFacade, (string, int), OutpostLootRow>(new(loot => (loot.Kind, loot.Level), lastCounts: true))
{
    public override bool Sim => true;

    /// <summary>
    /// Rows keep the kind as text, so the names of the enum members have to match the encounterType
    /// values exactly.
    /// </summary>
    public OutpostLootRow? Find(OutpostEncounter kind, int level) => Find(($"{kind}", level));
}

public sealed record OutpostLootRow : RulesRow
{
    [Slot(0), Key("encounterType"), RowKey] public string Kind { get; init; } = "";
    [Slot(1), RowKey] public int Level { get; init; }
    [Slot(2)] public int Gold { get; init; }
    [Slot(3)] public int GoldRandomAdjust { get; init; }
    [Slot(4), Key("crystal")] public int Crystals { get; init; }
    [Slot(5)] public int CrystalRandomAdjust { get; init; }
}
