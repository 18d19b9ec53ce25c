/*
 * Sends the outcome of an attack to the service as soon as it is constructed, and keeps the
 * pending answer together with the action that announces it. The constructor chooses between a
 * kingdom battle and other battles, and both build their report with Report.
 * GameModeCombatBaseState.ReportAttack holds the one instance, and GameModeAttackResultsState
 * awaits Answer and calls Announce only if it has no errors.
 */
using System.Globalization;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using static ZarnCore.Backend.BackendResponse;
using static ZarnCore.KingdomBattleInfo;

namespace ZarnClient.GameModes;

/// <summary>An attack that has ended, as it was reported to the game service.</summary>
public sealed class ReportedAttack
{
    /// <summary>
    /// These fields and Attacker are filled before the constructor body runs, so the report methods
    /// can use them. The battle's components must still exist at that moment.
    /// </summary>
    readonly PlayerProfile defender = DefendingPlayer.Instance!.Profile!;
    readonly CombatResults results = ZarnCore.Accessors.CombatSim!.VictoryConditions.CombatResults;
    readonly CombatMetadataComponent battle = CombatMetadataComponent.Instance!;

    /// <summary>
    /// A revenge is reported as an ordinary battle even inside the kingdoms, and so is one without
    /// a kingdom target.
    /// </summary>
    public ReportedAttack() =>
        (Answer, Announce) = KingdomsStateContainer.IsInKingdoms && battle is { RevengeBattleId: "", KingdomBattleInfo: { } target }
            ? ReportKingdomBattle(target)
            : ReportBattle();

    /// <summary>As he was in the fight. What he has won may have changed him since.</summary>
    public PlayerProfile Attacker { get; } = AttackingPlayer.Instance!.Profile!;

    public Task<CombatCompleteResponse> Answer { get; }

    /// <summary>Tells everybody of the battle, once the service has agreed.</summary>
    public Action<CombatCompleteResponse> Announce { get; }

    (Task<CombatCompleteResponse>, Action<CombatCompleteResponse>) ReportBattle()
    {
        var report = Report(withReplay: true);
        // Described before the request is sent, so that FlagRepeat and RaidVaultsFull show the
        // state before this battle's rewards. If the level were already among the results through
        // this victory, a first win would look like a repeat.
        var described = new BattleComplete.EventParams(report, Attacker, defender, new())
        {
            CampaignLevel = battle.CampaignLevel,
            EmojiCount = results.EmojiCount,
            Portal = PortalPlacementRegister.Instance.SelectedPortalIndex,
            RaidVaultsFull = !LocalPlayer.LocalProfile.HasRoomForVault,
            IsRevengeBattle = battle.RevengeBattleId != "",
            FlagRepeat = Attacker.CampaignInfo.Results.Exists(result => result.LevelId == battle.CampaignLevel?.Id),
        };
        // Only the response is added later, to a copy of the description.
        return (House.Service.CombatComplete(report), answer => BattleComplete.SendMessage(described with { Response = answer }));
    }

    (Task<CombatCompleteResponse>, Action<CombatCompleteResponse>) ReportKingdomBattle(KingdomBattleInfo target)
    {
        var isFortress = target.AttackType == KingdomAttackType.Fortress;
        // Ordinary outposts are reported without a recording.
        var report = Report(withReplay: target.IsGateKeeper || isFortress);
        // Goes out at once, without waiting for the answer, unlike the message in Tell.
        if (target.IsGateKeeper) KingdomGKBattleComplete.SendMessage(report, Attacker, target);
        var asked = isFortress
            ? Logged("AssaultFortressFinished", House.Service.AssaultFortressFinished(report))
            : Logged("AssaultOutpostFinished", House.Service.AssaultOutpostFinished(report));
        return (asked, Tell);

        void Tell(CombatCompleteResponse answer)
        {
            // Targets of this type get no KingdomBattleComplete, even when the service has agreed.
            if (target.AttackType != KingdomAttackType.GateKeeper)
                KingdomBattleComplete.SendMessage(new(report, Attacker, defender, target, answer));
        }
    }

    /// <summary>
    /// Only adds a log entry. The answer is passed on with its errors, so the caller still has to
    /// check them.
    /// </summary>
    static async Task<CombatCompleteResponse> Logged(string request, Task<CombatCompleteResponse> asked)
    {
        var answer = await asked;
        if (answer.BaseResponse.HasErrors) Log.Error($"{request} error {answer.BaseResponse.ErrorContainer.Message}");
        return answer;
    }

    /// <summary>
    /// The recording is null if it isn't wanted, if the replay was invalidated or if not even one
    /// turn was played. A battle that ends at turn 0 is therefore still reported, but without a
    /// replay.
    /// </summary>
    BattleReport Report(bool withReplay) => new(
        results, Attacker.PlayerId ?? "", defender.PlayerId ?? "", DefendingPlayer.Instance!.BattleId ?? "",
        withReplay && !results.ReplayInvalidated && results.TurnCount >= 1 ? Recording() : null);

    CombatReplayData Recording()
    {
        // The invariant culture keeps the time stamp the same whatever calendar the player's
        // system uses.
        var description = string.Create(
            CultureInfo.InvariantCulture, $"{Clock.Now:yyyyMMdd-HHmmss} {Attacker.PlayerName} vs {defender.PlayerName}");
        // Joins the recorded actions with the fortress layout, as a replay needs both. Base64 then
        // lets the bytes travel as text.
        var blob = CombatReplaySerialization.Wrap(CombatReplaySerialization.Serialize(), FortressJSONSerialization.Serialize(description));
        return new(description, Convert.ToBase64String(blob));
    }
}
