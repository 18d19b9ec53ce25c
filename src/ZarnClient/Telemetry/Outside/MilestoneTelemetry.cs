using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient;

/// <summary>Tells the few moments in which a player has come further. What comes before the rules are loaded waits for them.</summary>
public abstract class MilestoneTelemetry : IGameComponent
{
    /// <summary>The stage that the last of the first lessons tells.</summary>
    public const string LastLesson = "BasicTutorialComplete";

    readonly List<(int Before, int Now)> levels = [], leagues = [];
    bool rulesAreLoaded;

    public virtual void Create()
    {
        TelemetrySendTutorialStageFinished.AddListener(this, (lesson, _, _) =>
        {
            if (lesson == LastLesson) OnTutorialComplete(lesson);
        });
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, OnPlayerProfileUpdated);
        EventManager.Instance.AddListener<RulesDataSetsLoaded>(this, () =>
        {
            rulesAreLoaded = true;
            SendWaiting();
        });
    }

    protected abstract void OnTutorialComplete(string lesson);

    /// <summary>The player has come to the level from which he may go to the kingdom map.</summary>
    protected abstract void OnKingdomLevel();

    protected virtual void OnLeague(int league) { }

    void OnPlayerProfileUpdated(PlayerProfileUpdated update)
    {
        if (update.Previous is not { } before) return;
        if (update.Current.Level > before.Level) levels.Add((before.Level, update.Current.Level));
        if (update.Current.LeagueLevel > before.LeagueLevel) leagues.Add((before.LeagueLevel, update.Current.LeagueLevel));
        if (rulesAreLoaded) SendWaiting();
    }

    void SendWaiting()
    {
        foreach (var (_, level) in levels)
            if (level == Tuning.Unlocks.KingdomMap) OnKingdomLevel();
        foreach (var (_, league) in leagues) OnLeague(league);
        levels.Clear();
        leagues.Clear();
    }
}
