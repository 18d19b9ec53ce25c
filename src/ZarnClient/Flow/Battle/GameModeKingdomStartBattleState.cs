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
    static readonly Dictionary<ErrorCode, string> ExplainedForFortress = new()
    {
        [ErrorCode.KingdommapHexAssaultedByAnotherPlayer] = "$ERROR_MSG_PLAYER_UNDER_ATTACK",
        [ErrorCode.KingdommapRaidpartyNotFound] = "$ERROR_MSG_RAID_PARTY_NOTFOUND",
        [ErrorCode.KingdommapCannotSendRaidparty] = "$ERROR_MSG_CANNOT_ATTACK_TARGET",
        [ErrorCode.KingdommapHexNotAttackable] = "$ERROR_MSG_HEX_NOT_ATTACKABLE",
        [ErrorCode.KingdommapShieldsUp] = "$ERROR_MSG_PLAYER_SHIELDED",
    };

    static readonly Dictionary<ErrorCode, string> ExplainedForOutpost = new()
    {
        [ErrorCode.KingdommapHexAssaultedByAnotherPlayer] = "$ERROR_MSG_OUTPOST_UNDER_ATTACK",
        [ErrorCode.KingdommapOutpostDestroyed] = "$ERROR_MSG_OUTPOST_DESTROYED",
        [ErrorCode.KingdommapRaidpartyNotFound] = "$ERROR_MSG_RAID_PARTY_NOTFOUND",
    };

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
        if (!IsIn<ZarnCore.GameModes.GameModeKingdomStartBattleState>()) return;
        if (answer.BaseResponse.HasErrors || answer.PlayerProfile is not { } defender)
        {
            GoBack(answer.BaseResponse);
            return;
        }
        if (!IsAgainstFortress)
        {
            var name = KingdomMapBuildingDataFacade.Instance.GetLocString($"{(OutpostEncounter)target.AttackType}");
            defender.PlayerName = StringTableComponent.Instance!.SafeLocalize(name);
            (defender.Level, defender.Avatar) = (target.OutpostLevel, target.OutpostAvatar);
        }
        GameModeFindOpponentState.LoadOpponent(
            answer,
            target.IsGateKeeper
                ? GoTo<ZarnCore.GameModes.GameModeAttackBossIntroState>
                : GoTo<ZarnCore.GameModes.GameModeAttackPlanningState>);
    }

    /// <summary>The party still waits, so the player can try again.</summary>
    void GoBack(BackendResponse.BaseResponseData state)
    {
        GameComponentFactory.Instance.GetComponent<CombatEntryExitComponent>().CancelKingdomBattle();
        state.ErrorsHandled = BackendManager.Instance!.ErrorHandler!.TryShowError(
            state.ErrorContainer.ErrorCode, IsAgainstFortress ? ExplainedForFortress : ExplainedForOutpost, null);
    }
}
