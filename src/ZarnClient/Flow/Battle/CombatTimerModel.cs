namespace ZarnClient.GameModes;

/// <summary>The time that is left of a battle, as minutes and seconds.</summary>
public sealed class CombatTimerModel
{
    const int TurnsPerSecond = 4, NearEnd = 30;

    readonly int turnLimit;
    int cachedTime = -1;

    public CombatTimerModel(int turnLimit)
    {
        this.turnLimit = turnLimit;
        UpdateTimeText(0);
    }

    public string TimerText { get; private set; } = "";
    public Action<string>? OnTimerTextUpdateEvent { get; set; }

    /// <summary>Called for each of the last thirty seconds.</summary>
    public Action? OnNearEndEvent { get; set; }

    public void UpdateTimeText(int currentTurn)
    {
        var turns = turnLimit - currentTurn;
        var seconds = turns / TurnsPerSecond;
        if (turns < 0 || seconds == cachedTime) return;
        cachedTime = seconds;
        TimerText = $"{seconds / 60}:{seconds % 60:00}";
        OnTimerTextUpdateEvent?.Invoke(TimerText);
        if (seconds <= NearEnd) OnNearEndEvent?.Invoke();
    }
}
