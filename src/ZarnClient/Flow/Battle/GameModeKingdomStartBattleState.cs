/*
 * Starts a battle from the kingdom map with a party that is already at its target. Attack sends
 * the request for a fortress or an outpost, and OnAnswer fills in how an outpost is shown before
 * it hands the defender to GameModeFindOpponentState.LoadOpponent. A refused request or an
 * unreadable layout cancels the battle.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.GameModes;

/// <summary>Asks the game service for the battle of a party that waits at its target on the kingdom map, and loads the defender.</summary>
public sealed class GameModeKingdomStartBattleState : ModeComponent
{
    /// <summary>
    /// Taken once when the mode is constructed, so KingdomBattleInfo.Current must be set by then
    /// and later changes to it don't alter the target.
    /// </summary>
    readonly KingdomBattleInfo target = KingdomBattleInfo.Current!;

    bool IsAgainstFortress => target.AttackType == KingdomBattleInfo.KingdomAttackType.Fortress;

    public override void Create()
    {
        base.Create();
        Attack();
    }

    async void Attack()
    {
        if (IsAgainstFortress) OnAnswer(await House.Service.AssaultFortress(target.RaidPartyId!));
        else OnAnswer(await House.Service.AssaultOutpost(target.RaidPartyId!));
    }

    void OnAnswer(FindOpponentResponse answer)
    {
        // Drops late answers of both kinds, so that neither a battle nor a cancellation follows
        // after the mode was left.
        if (!IsIn<ZarnCore.GameModes.GameModeKingdomStartBattleState>()) return;
        if (answer.BaseResponse.HasErrors || answer.PlayerProfile is not { } defender)
        {
            GoBack();
            return;
        }
        if (!IsAgainstFortress)
        {
            // The cast goes by number, so the outpost values of both enums must agree or the wrong
            // place is looked up.
            var name = Tables.MapPlaces[$"{(OutpostEncounter)target.AttackType}"].Name;
            defender.PlayerName = StringTableComponent.Instance!.SafeLocalize(name);
            (defender.Level, defender.Avatar) = (target.OutpostLevel, target.OutpostAvatar);
        }
        // Against a gatekeeper the boss intro takes the place of planning.
        GameModeFindOpponentState.LoadOpponent(
            answer,
            target.IsGateKeeper
                ? GoTo<ZarnCore.GameModes.GameModeAttackBossIntroState>
                : GoTo<ZarnCore.GameModes.GameModeAttackPlanningState>,
            refused: () =>
            {
                GoBack();
                BackendManager.Instance!.ErrorHandler!.GenericHandleError(new() { ErrorCode = ErrorCode.KingdommapHexNotAttackable });
            });
    }

    /// <summary>The party still waits, so the player can try again.</summary>
    static void GoBack() => GameComponentFactory.Instance.GetComponent<CombatEntryExitComponent>().CancelKingdomBattle();
}
