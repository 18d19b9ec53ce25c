using System.Globalization;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;
using static ZarnCore.Backend.BackendResponse;
using static ZarnCore.KingdomBattleInfo;

namespace ZarnClient.GameModes;

/// <summary>The data for the results screen, after the service has answered.</summary>
public interface ICombatResultsState
{
    bool HasReceivedRewards { get; }
    List<Reward>? Rewards { get; }
    List<CombatStat>? Stats { get; }
}

/// <summary>Reports a finished attack with its recording, and receives the rewards.</summary>
public sealed class GameModeAttackResultsState : ModeComponent, ICombatResultsState
{
    readonly PlayerProfile attacker = AttackingPlayer.Instance!.Profile!;
    readonly PlayerProfile defender = DefendingPlayer.Instance!.Profile!;
    readonly CombatResults results = ZarnCore.Accessors.CombatSim!.VictoryConditions.CombatResults;
    readonly CombatMetadataComponent battle = CombatMetadataComponent.Instance!;

    public bool HasReceivedRewards => Rewards is not null;
    public List<Reward>? Rewards { get; private set; }
    public List<CombatStat>? Stats { get; private set; }

    public override void Create()
    {
        base.Create();
        if (results.AttackerWon) BattleWon.SendMessage();
        foreach (var (boost, count) in results.PlayBoostUsage)
            TelemetryPlayBoostUsed.SendMessage(new() { BoostId = boost }, DefendingPlayer.Instance!.BattleId ?? "", count);
        if (CombatStateContainer.CategoryType != CombatStateContainer.Category.Attack) return;
        if (KingdomsStateContainer.IsInKingdoms && battle is { RevengeBattleId: "", KingdomBattleInfo: { } target })
            ReportKingdomBattle(target);
        else ReportBattle();
    }

    async void ReportBattle()
    {
        var report = Report(withReplay: true);
        var described = new BattleComplete.EventParams(report, attacker, defender, new())
        {
            CampaignLevel = battle.CampaignLevel,
            EmojiCount = results.EmojiCount,
            Portal = PortalPlacementRegister.Instance.SelectedPortalIndex,
            RaidVaultsFull = !LocalPlayer.LocalProfile.HasRoomForVault,
            IsRevengeBattle = battle.RevengeBattleId != "",
            FlagRepeat = attacker.CampaignInfo.Results.Exists(result => result.LevelId == battle.CampaignLevel?.Id),
        };
        var answer = await House.Service.CombatComplete(report);
        if (answer.BaseResponse.HasErrors) return;
        Receive(answer);
        BattleComplete.SendMessage(described with { Response = answer });
    }

    async void ReportKingdomBattle(KingdomBattleInfo target)
    {
        var report = Report(withReplay: target.IsGateKeeper || target.AttackType == KingdomAttackType.Fortress);
        if (target.IsGateKeeper) KingdomGKBattleComplete.SendMessage(report, attacker, target);
        if (target.AttackType == KingdomAttackType.Fortress)
            OnAnswer("AssaultFortressFinished", await House.Service.AssaultFortressFinished(report));
        else OnAnswer("AssaultOutpostFinished", await House.Service.AssaultOutpostFinished(report));

        void OnAnswer(string request, CombatCompleteResponse answer)
        {
            if (answer.BaseResponse.HasErrors)
            {
                Log.Error($"{request} error {answer.BaseResponse.ErrorContainer.Message}");
                return;
            }
            Receive(answer);
            if (target.AttackType != KingdomAttackType.GateKeeper)
                KingdomBattleComplete.SendMessage(new(report, attacker, defender, target, answer));
        }
    }

    void Receive(CombatCompleteResponse answer)
    {
        (Rewards, Stats) = (answer.Rewards, answer.Stats);
        CombatRewardsReceived.SendMessage(answer.Rewards, answer.Stats);
    }

    BattleReport Report(bool withReplay) => new(
        results, attacker.PlayerId ?? "", defender.PlayerId ?? "", DefendingPlayer.Instance!.BattleId ?? "",
        withReplay && !results.ReplayInvalidated && results.TurnCount >= 1 ? Recording() : null);

    CombatReplayData Recording()
    {
        var description = string.Create(
            CultureInfo.InvariantCulture, $"{Clock.Now:yyyyMMdd-HHmmss} {attacker.PlayerName} vs {defender.PlayerName}");
        var blob = CombatReplaySerialization.Wrap(CombatReplaySerialization.Serialize(), FortressJSONSerialization.Serialize(description));
        return new(description, Convert.ToBase64String(blob));
    }
}
