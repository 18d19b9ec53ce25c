using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>When the attackers of a defence come: all at the start, by turns, or when the previous ones are dead.</summary>
public enum ChallengeSpawnType { Default, PerWave, WaveCompletion }

/// <summary>Defensive battles: the attackers of the player's own fortress, in groups and waves.</summary>
public sealed class ChallengeDataFacade : RulesDataFacade<ChallengeDataFacade, ChallengeDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.challengeId);

    public override bool Sim => true;

    public int GetIndexFromId(int id) => Find(byId, id);
    public int GetCurrentChallengeIndex(PlayerProfile profile) => GetIndexFromId(profile.ActiveChallenge);
    public int GetId(int index) => Rows[index].challengeId;
    public string GetTitle(int index) => Rows[index].title;
    public string GetDescription(int index) => Rows[index].description;
    public int GetLevel(int index) => Rows[index].level;
    public bool IsCampaignBattle(int index) => Rows[index].level < 0;
    public int GetTurnLimit(int index) => Rows[index].turnLimit;
    public string GetAvatar(int index) => Rows[index].avatar;
    public ChallengeSpawnType GetSpawnType(int index) => Rows[index].spawnType;
    public int GetNumberOfEntries(int index) => Rows[index].entries.Length;
    public ChallengeEntry GetEntry(int challengeIndex, int entryIndex) => Rows[challengeIndex].entries[entryIndex];
    public int GetNumberOfTroops(int index) => Rows[index].entries.Sum(entry => entry.Count);

    /// <summary>A challenge without wave times is one wave from the start.</summary>
    public int GetNumberOfWaves(int index) => Math.Max(1, Rows[index].waveStartTimes.Length);
    public int GetWaveStartTime(int index, int waveIndex) => Rows[index].waveStartTimes is { Length: > 0 } times ? times[waveIndex] : 0;

    public sealed record MappedRows
    {
        [Slot(0), Localize] public string title = "";
        [Slot(1), Localize] public string description = "";
        [Slot(2), RowKey] public int challengeId;
        [Slot(3)] public int level;
        [Slot(4)] public int turnLimit;
        [Slot(5)] public ChallengeEntry[] entries = [];
        [Slot(6)] public int[] waveStartTimes = [];
        [Slot(7)] public string avatar = "";
        [Slot(8)] public ChallengeSpawnType spawnType;
    }
}
