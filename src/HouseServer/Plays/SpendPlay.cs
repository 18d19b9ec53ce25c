/*
 * Shortens a waiting time in return for a watched play, within an allowance for each kind of
 * action. Reward first lets CountPlays refill what has run out, then hurries a vault or the
 * healing of heroes, and finally takes one play off the allowance. An ExpirationTs of 0 marks a
 * full allowance whose period hasn't begun.
 */
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>Rewards players who have watched a play, so often a day.</summary>
static class SpendPlay
{
    const long Minute = 60_000, Hour = 60 * Minute;

    [Answers("SpendAdAction", ProfileShape.Core)]
    public static void Reward(Visit visit, Fields request)
    {
        visit.CountPlays();
        var (action, target) = (request.Text("adAction"), request.Text("targetId"));
        var allowance = visit.Profile.AdData.Find(known => known.AdAction == action) ?? throw Refusal.BadData($"no play for {action}");
        if (allowance.Remaining <= 0) throw Refusal.TooLate("no more plays today");
        // RewardValue counts hours for a vault and minutes for healing. Either call may refuse by
        // throwing, and then the play isn't used up.
        if (action == nameof(AdActions.vaultSpeedUp)) HurryVault(visit, target, allowance.RewardValue * Hour);
        else HealHeroes.Hurry(visit, request.NumberInText("targetId"), allowance.RewardValue * Minute);
        if (allowance.ExpirationTs == 0)
            allowance.ExpirationTs = visit.Now + Tables.Plays[action].PeriodMinutes * Minute;
        allowance.Remaining--;
        allowance.Count++;
        visit.Answer.Update(SyncElementType.adData, visit.Profile.AdData);
    }

    /// <summary>Gives the player new plays when his time is over. It begins with the first one that he watches.</summary>
    public static void CountPlays(this Visit visit)
    {
        var profile = visit.Profile;
        foreach (var action in Enum.GetNames<AdActions>())
        {
            var known = profile.AdData.Find(one => one.AdAction == action);
            // Two kinds are left alone: allowances not yet begun, and those still running. For an
            // unknown action the comparison with null is false, so it goes on and gets its first
            // allowance.
            if (known is { ExpirationTs: 0 } || visit.Now < known?.ExpirationTs) continue;
            if (known is null) profile.AdData.Add(known = new() { AdAction = action });
            var play = Tables.Plays[action];
            (known.Remaining, known.RewardValue, known.ExpirationTs) = (play.MaxCountPerPeriod, play.Reward, 0);
        }
    }

    static void HurryVault(Visit visit, string id, long time)
    {
        var vault = visit.Profile.Vaults.Find(vault => vault.Id == id);
        if (vault is not { State: VaultState.Unlocking, Type: VaultType.Raid or VaultType.Free, UnlockDuration: > 0 }
            || vault.ExpirationTimestamp <= visit.Now)
        {
            throw Refusal.TooLate($"vault {id} isn't being unlocked");
        }
        // The end is never set before now: with one hour left and two hours of reward, the vault
        // is due at once.
        vault.ExpirationTimestamp = Math.Max(visit.Now, vault.ExpirationTimestamp - time);
        visit.Answer.Update(SyncElementType.vaults, vault);
    }
}
