using Engine;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.GameModes;

/// <summary>The data for the results screen, after the service has answered.</summary>
public interface ICombatResultsState
{
    bool HasReceivedRewards { get; }
    List<Reward>? Rewards { get; }
    List<CombatStat>? Stats { get; }
}

/// <summary>Tells everybody how an attack has ended, and what it has brought.</summary>
public sealed class GameModeAttackResultsState : ModeComponent, ICombatResultsState
{
    public bool HasReceivedRewards => Rewards is not null;
    public List<Reward>? Rewards { get; private set; }
    public List<CombatStat>? Stats { get; private set; }

    public override void Create()
    {
        base.Create();
        var results = ZarnCore.Accessors.CombatSim!.VictoryConditions.CombatResults;
        if (results.AttackerWon) BattleWon.SendMessage();
        foreach (var (boost, count) in results.PlayBoostUsage)
            TelemetryPlayBoostUsed.SendMessage(new() { BoostId = boost }, DefendingPlayer.Instance!.BattleId ?? "", count);
        if (CombatStateContainer.CategoryType != CombatStateContainer.Category.Attack) return;
        Receive(GameModeCombatBaseState.Instance!.ReportAttack());
    }

    /// <summary>The service may have answered long ago, but the results are shown only now.</summary>
    async void Receive(ReportedAttack attack)
    {
        await Wait.Frame;
        var answer = await attack.Answer;
        if (answer.BaseResponse.HasErrors) return;
        (Rewards, Stats) = (answer.Rewards, answer.Stats);
        CombatRewardsReceived.SendMessage(answer.Rewards, answer.Stats);
        attack.Announce(answer);
    }
}
