using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace ZarnClient.UI;

/// <summary>Finds past battles by the name of a player, to watch them again.</summary>
public sealed class ReplaySelectionScreen : GameScreen
{
    public required FluidButton close, searchButton;
    public required FluidInputField searchInput;
    public required FluidScrollRect buttonScrollRect;
    public required FluidViewPool<ActivityLogItem> replayPool;

    /// <summary>Shown if no battle fits.</summary>
    public required SceneObject nothing;

    protected override void InitViews()
    {
        close.Clicked.Add(Leave);
        searchButton.Clicked.Add(SearchReplays);
    }

    protected override void DeinitViews() => replayPool.Reset();

    protected override void OnPush()
    {
        base.OnPush();
        searchInput.Text = "";
        nothing.SetActive(false);
        SearchReplays();
    }

    protected override void OnHideEnd() => replayPool.ReleaseAll();

    protected override bool OnBackButtonPressed()
    {
        Leave();
        return true;
    }

    void SearchReplays()
    {
        var replays = ReplayManagerComponent.Instance ?? GameComponentFactory.Instance.CreateComponent<ReplayManagerComponent>();
        replays.LoadReplayList(PopulateReplayList, searchInput.Text);
    }

    void PopulateReplayList(IReadOnlyList<BattleSummary> battles)
    {
        if (TransitionState is not (ViewState.Shown or ViewState.Showing)) return;
        replayPool.ReleaseAll();
        foreach (var battle in battles) replayPool.Acquire(buttonScrollRect.Content!, row => row.SetData(battle));
        buttonScrollRect.VerticalNormalizedPosition = 1;
        nothing.SetActive(battles.Count == 0);
    }

    static void Leave() => GameModeStateMachineContainer.SetNextState(typeof(GameModeYourFortressState));
}
