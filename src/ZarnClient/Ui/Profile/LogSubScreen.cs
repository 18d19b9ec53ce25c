using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore.GameModes;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>Lists the player's recent battles: raids on his fortress, and his own raids.</summary>
public sealed class LogSubScreen : Window
{
    public enum LogTab { Defense, Attack }

    /// <summary>In the order of <see cref="LogTab"/>.</summary>
    public required FluidToggle[] tabButtons;

    /// <summary>Leads to the search for battles.</summary>
    public required FluidButton searchButton;

    public required LongRows<ActivityLogItem> rows;

    /// <summary>Shown if the list is empty.</summary>
    public required FluidText nothing;

    /// <summary>What is seen in place of battles.</summary>
    public required SceneObject peace;

    /// <summary>Requested again each time the log is opened.</summary>
    GetActivityLogResponse? log;

    public void ShowAttacks() => tabButtons[(int)LogTab.Attack].IsOn = true;

    protected override void InitViews()
    {
        foreach (var tab in tabButtons) tab.Changed.Add(OnTabChanged);
        searchButton.Clicked.Add(() =>
        {
            PlayerProfileScreen.CloseWithPage();
            GameModeStateMachineContainer.SetNextState(typeof(GameModeReplaySelectionState));
        });
    }

    protected override async void OnShowBegin()
    {
        log = null;
        Fill();
        var answer = await House.Service.GetActivityLog();
        if (answer.BaseResponse.HasErrors || TransitionState is not (ViewState.Shown or ViewState.Showing)) return;
        log = answer;
        // a newcomer has raided before anybody came to him
        if (answer is { DefenseLog.Count: 0, AttackLog.Count: > 0 }) ShowAttacks();
        Fill();
    }

    protected override void OnHideBegin() => CTAComponent.Instance?.ClearAll(new(CTACategory.PlayerProfileWidgetButton));
    protected override void OnHideEnd() => rows.Clear();

    protected override bool OnBackButtonPressed()
    {
        PlayerProfileScreen.CloseWithPage();
        return true;
    }

    void OnTabChanged(bool on)
    {
        if (on) Fill();
    }

    void Fill()
    {
        var attacks = tabButtons[(int)LogTab.Attack].IsOn;
        var battles = (attacks ? log?.AttackLog : log?.DefenseLog) ?? [];
        var columns = ActivityLogItem.OffersOf(battles);
        rows.Show(battles, (row, battle) => row.SetData(battle, columns));
        peace.SetActive(log is not null && battles.Count == 0);
        nothing.Text = attacks ? "$TEXT_LOG_NO_ATTACKS" : "$TEXT_LOG_NO_DEFENSES";
    }
}
