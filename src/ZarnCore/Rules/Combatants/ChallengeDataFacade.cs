using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>When the attackers of a defence come: all at the start, by turns, or when the previous ones are dead.</summary>
public enum ChallengeSpawnType { Default, PerWave, WaveCompletion }

/// <summary>Defensive battles: the attackers of the player's own fortress, in groups and waves.</summary>
public sealed class ChallengeDataFacade() : RulesDataFacade<ChallengeDataFacade, int, ChallengeRow>(new(challenge => challenge.Id))
{
    public override bool Sim => true;
}

public sealed record ChallengeRow : RulesRow
{
    [Slot(0), Localize] public string Title { get; init; } = "";
    [Slot(1), Localize] public string Description { get; init; } = "";
    [Slot(2), Key("challengeId"), RowKey] public int Id { get; init; }
    [Slot(3)] public int Level { get; init; }
    [Slot(4)] public int TurnLimit { get; init; }
    [Slot(5)] public ChallengeEntry[] Entries { get; init; } = [];
    [Slot(6)] public int[] WaveStartTimes { get; init; } = [];
    [Slot(7)] public string Avatar { get; init; } = "";
    [Slot(8)] public ChallengeSpawnType SpawnType { get; init; }

    public bool IsCampaignBattle => Level < 0;
    public int TroopCount => Entries.Sum(entry => entry.Count);

    /// <summary>Without wave times all come in one wave from the start.</summary>
    public int WaveCount => Math.Max(1, WaveStartTimes.Length);

    /// <summary>The heroes among the attackers.</summary>
    public IEnumerable<CardRow> Heroes =>
        from entry in Entries
        where Tables.Characters.Find(entry.CombatantId) is { IsHero: true }
        from one in Enumerable.Range(0, entry.Count)
        select Tables.Cards[entry.CombatantId, CardType.Hero];

    public int WaveStart(int wave) => WaveStartTimes is { Length: > 0 } times ? times[wave] : 0;

    /// <summary>The turn in which the next wave comes, or the one after the last.</summary>
    public int WaveEnd(int wave) => wave + 1 < WaveCount ? WaveStart(wave + 1) : TurnLimit + 1;
}
