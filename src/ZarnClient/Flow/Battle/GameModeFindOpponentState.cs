/*
 * Searches for an opponent by campaign level, by revenge or freely, and passes each kind of answer
 * to OnAnswer. A usable answer leads through LoadOpponent to the planning mode, anything else
 * through GoBack to where the player came from. LoadOpponent also serves
 * GameModeKingdomStartBattleState, so it leaves both outcomes to its callbacks.
 */
using System.Text;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.FortressMap;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.GameModes;

/// <summary>Requests an opponent from the game service and loads his fortress.</summary>
public sealed class GameModeFindOpponentState : ModeComponent
{
    /// <summary>
    /// Serves twice: its keys decide which errors count as handled in OnAnswer, and its texts are
    /// what GoBack shows.
    /// </summary>
    static readonly Dictionary<ErrorCode, string> Explained = new()
    {
        [ErrorCode.NoOpponentFound] = "$ERROR_MSG_NO_OPPONENT_FOUND",
        [ErrorCode.ActionHasNoEffect] = "$ERROR_MSG_NO_OPPONENT_FOUND",
        [ErrorCode.RevengeAttackAlreadyDone] = "$ERROR_MSG_REVENGE_ALREADY",
        [ErrorCode.CoreMatchmakerShieldsUp] = "$TEXT_REVENGE_SHIELDED_MESSAGE",
    };

    public override void Create()
    {
        base.Create();
        Search();
    }

    async void Search()
    {
        var battle = CombatMetadataComponent.Instance!;
        // The campaign level is checked first, so a revenge id matters only when there is none.
        if (battle.CampaignLevel is { } level) OnAnswer(await House.Service.FindCampaignOpponent(level.Chapter.Id, level.Id));
        else if (battle.RevengeBattleId == "") OnAnswer(await House.Service.FindOpponent());
        else OnAnswer(await House.Service.RevengeAttack(battle.RevengeBattleId));
    }

    /// <summary>Loads the opponent's fortress. Battles against it use the seed from the answer.</summary>
    /// <param name="refused">The layout can't be read.</param>
    internal static void LoadOpponent(FindOpponentResponse found, Action done, Action refused)
    {
        // Seed, profile and battle id are stored before the layout is read, so they are in place
        // when done starts the next mode. ReportedAttack later takes the defender and the battle
        // id from DefendingPlayer.
        CombatStateContainer.RandomSeed = found.Seed;
        var opponent = found.PlayerProfile!;
        // Changes the profile inside the answer, so whoever sets a name of his own must do it
        // before calling LoadOpponent.
        opponent.PlayerName = StringTableComponent.Instance?.SafeLocalize(opponent.PlayerName ?? "");
        DefendingPlayer.Instance!.Profile = opponent;
        DefendingPlayer.Instance.BattleId = found.BattleId;
        FortressJSONSerialization.Deserialize(Encoding.UTF8.GetBytes(opponent.Fortress!.RawData!), false, opponent, 0, announce =>
            OnDemandAssetLoadOp.Instance.LoadFortressDependencies(() =>
            {
                announce();
                done();
            }, opponent.LeagueLevel, opponent.Level), refused: _ => refused());
    }

    static void OnAnswer(FindOpponentResponse answer)
    {
        // An answer without a profile counts as a failure even if it reports no error.
        if (answer.BaseResponse is var state && (state.HasErrors || answer.PlayerProfile is null))
        {
            // NoOpponentFound, for example, is marked as handled because GoBack explains it; a
            // code outside the table is left unhandled.
            state.ErrorsHandled = Explained.ContainsKey(state.ErrorContainer.ErrorCode);
            GoBack(state.ErrorContainer.ErrorCode);
        }
        else if (IsIn<ZarnCore.GameModes.GameModeFindOpponentState>())
        {
            // Reached only while this mode is still active, so a late answer can't pull the player
            // into a battle.
            EventManager.Instance.SendEvent(new SceneLoaderEvent("", "", false, () =>
                LoadOpponent(answer, GoTo<ZarnCore.GameModes.GameModeAttackPlanningState>, () => GoBack(ErrorCode.NoOpponentFound))));
        }
    }

    /// <summary>The reason is shown after the return to the player's own fortress, or to the map if he came from there.</summary>
    static void GoBack(ErrorCode code)
    {
        // In the kingdoms CancelKingdomBattle takes care of the return, and no fortress has to be
        // loaded.
        if (KingdomsStateContainer.IsInKingdoms)
        {
            GameComponentFactory.Instance.GetComponent<CombatEntryExitComponent>().CancelKingdomBattle();
            Explain();
            return;
        }
        // The failed attempt's data goes first. The mode changes only when the assets for the
        // player's own levels are loaded.
        GameComponentFactory.Instance.DestroyComponent<CombatMetadataComponent>();
        var player = LocalPlayer.LocalProfile;
        OnDemandAssetLoadOp.Instance.CombatToFortressTransition(() =>
        {
            GoTo<ZarnCore.GameModes.GameModeYourFortressState>();
            Explain();
        }, player.LeagueLevel, player.Level);

        void Explain() => BackendManager.Instance!.ErrorHandler!.TryShowError(code, Explained, null);
    }
}
