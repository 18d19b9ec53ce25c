/*
 * Loads the list on every push and again on each press of the search button, both through
 * SearchReplays. Its answer comes to a callback that fills the rows, and each row gets ComeBack,
 * which notes the words and sets the game state for returning here.
 */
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
    public required LongRows<ActivityLogItem> rows;

    /// <summary>Shown if no battle fits.</summary>
    public required FluidText nothing;

    /// <summary>What he had searched for before he left to watch a battle.</summary>
    string searched = "";

    protected override void InitViews()
    {
        close.Clicked.Add(Leave);
        searchButton.Clicked.Add(SearchReplays);
    }

    protected override void OnPush()
    {
        // The right side is read first, so the remembered words move into the input and are
        // forgotten: "Ann" is restored once, and the next push starts empty.
        base.OnPush();
        (searchInput.Text, searched) = (searched, "");
        nothing.SceneObject.SetActive(false);
        SearchReplays();
    }

    protected override void OnHideEnd() => rows.Clear();

    protected override bool OnBackButtonPressed()
    {
        Leave();
        return true;
    }

    void SearchReplays()
    {
        var words = searchInput.Text.Trim();
        ReplayManagerComponent.Existing.LoadReplayList(Show, words);

        void Show(IReadOnlyList<BattleSummary> battles)
        {
            // The answer may come after the screen was hidden, when the rows have already been
            // cleared.
            if (TransitionState is not (ViewState.Shown or ViewState.Showing)) return;
            var columns = ActivityLogItem.OffersOf(battles);
            rows.Show(battles, (row, battle) => row.SetData(battle, columns, ComeBack));
            nothing.Text = words.Length == 0 ? "$REPLAY_NONE" : "$REPLAY_SEARCH_NOTHING";
            nothing.SceneObject.SetActive(battles.Count == 0);
        }

        void ComeBack()
        {
            // These are the trimmed words that produced this list, not what was typed since.
            searched = words;
            GameModeStateMachineContainer.SetNextState(typeof(GameModeReplaySelectionState));
        }
    }

    static void Leave() => GameMenu.ExitToFortOrKingdoms();
}
