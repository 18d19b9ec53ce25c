using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>
/// Battles in which the player defends his own fortress: those of the campaign, and a daily challenge that can be won once at each portal.
/// The client reports only victories.
/// </summary>
static class DefensiveBattles
{
    const int Portals = 4;
    const int ToChooseFrom = 4;

    /// <summary>
    /// Chooses a new challenge each day, never the same one twice in a row. The first is easy, and easy ones stop coming when he has grown.
    /// </summary>
    public static void Challenge(Visit visit, long until)
    {
        var profile = visit.Profile;
        if (profile.Level < Tuning.Unlocks.Challenge) return;
        var fitting = Tables.Challenges.Rows
            .Where(one => !one.IsCampaignBattle && one.Level <= profile.Level && one.Id != profile.ActiveChallenge)
            .OrderBy(one => one.Level)
            .TakeLast(ToChooseFrom)
            .Take(profile.ActiveChallenge == 0 ? 1 : ToChooseFrom)
            .ToList();
        if (fitting.Count > 0) profile.ActiveChallenge = visit.Roll("challenge").Pick(fitting).Id;
        (profile.ChallengeRefreshTs, profile.CompletedChallengePortals) = (until, 0);
    }

    /// <summary>The challenge is part of the profile, which goes with the answer.</summary>
    [Answers("GetChallengeStatus", ProfileShape.Core)]
    [Answers("GenerateGoddessChallenge", ProfileShape.Core)]
    public static void ChallengeStatus(Visit visit, Fields request) { }

    [Answers("DefensiveCombatComplete", ProfileShape.Core)]
    public static void Complete(Visit visit, Fields request)
    {
        var type = request.Has("battleType") ? (DefensiveBattleTypes)request.Number("battleType") : DefensiveBattleTypes.GoddessChallenge;
        visit.Answer["rewards"] = type == DefensiveBattleTypes.Trials
            ? Campaign(visit, request)
            : ChallengeAt(visit, request.Number("portalIndex"));
    }

    static List<Reward> ChallengeAt(Visit visit, int portal)
    {
        var profile = visit.Profile;
        var isOpen = profile.ActiveChallenge != 0 && portal is >= 0 and < Portals && !profile.HasHeldPortal(portal);
        if (!isOpen) throw Refusal.TooLate($"no challenge at portal {portal}");
        profile.CompletedChallengePortals |= 1 << portal;

        var spirit = Tuning.Game.ChallengeReward + Tuning.Game.ChallengeRewardPerPlayerLevel * profile.Level;
        visit.Earn(CurrencyType.PEP, spirit, $"challenge {profile.ActiveChallenge}");
        visit.AddBonusPoints(BonusKind.Challenge, Tuning.Game.BonusPointsPerChallenge);
        visit.Count(MissionPlusRequirementType.FortressChallenge);
        return [new() { Type = RewardType.PEP, Count = spirit }];
    }

    static List<Reward> Campaign(Visit visit, Fields request)
    {
        var level = CampaignProgress.RequireOpen(visit.Profile, request, CampaignStructureLevelType.Defend);
        var won = CampaignProgress.Complete(visit, level, Math.Clamp(request.Number("defenderStars"), 1, 3));
        visit.Grant(won, $"campaign {level.Chapter.Id}.{level.Id}");
        visit.Count(MissionPlusRequirementType.DoBattle, category: MissionCategory.Campaign);
        return won;
    }
}
