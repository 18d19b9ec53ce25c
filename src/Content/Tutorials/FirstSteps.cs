using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.FirstTimeUserExperience;
using ZarnClient.UI;
using ZarnCore.GameModes;

namespace Content.Tutorials;

/// <summary>What somebody is shown who was told nothing: a raid, a vault, a card that grows, a room.</summary>
static class FirstSteps
{
    const int GoldCellar = 101;

    /// <summary>Its place in the first hand.</summary>
    const int PowderKeg = 2;

    static FTUETriggerIsInState AtHome => new() { TargetStateNames = [typeof(GameModeYourFortressState).FullName!] };

    [Lesson] public static void FirstRaid(Lesson lesson) => lesson
        .When(1, AtHome).NotNeededFromLevel(2)
        .Flags(FTUEMetadataFlags.RequireCommandConfirmationToCompleteTutorial)
        .With(new FTUEConfigurationCombatConfigModifiers { DisablePreAttackTimers = true, SkipMulliganScreen = true, DefaultPortalIndex = 0 })
        .TakeHands()
        .CanBeSkipped()
        .WaitFor<YourFortressScreen>()
        .Tell("marda", "$LESSON_RAID_WELCOME")
        .Say("marda", "$LESSON_RAID_GO").Press<YourFortressScreen>("raid", Side.Above).Hush()
        .Press<BattleHUBScreen>("enter", Side.Above)
        .Press<CampaignMapScreen>("play", Side.Right)
        .Press<CampaignLevelInfoDialog>("begin", Side.Above)
        .GoesOn()
        .WaitFor<AttackPlanningScreen>()
        .Say("marda", "$LESSON_RAID_LOOK", Speech.High).Press<AttackPlanningScreen>("start", Side.Above).Hush()
        .WaitFor<AttackModeScreen>()
        .Do(new FTUECommandWaitForAttackerInRoom { RoomId = GoldCellar }, new FTUECommandWaitTurns { Count = 4 })
        .Say("tobin", "$LESSON_RAID_KEG", Speech.High).Play(PowderKeg, GoldCellar).Hush()
        .FreeHands()
        .Say("marda", "$LESSON_RAID_CARDS", Speech.High).Do(new FTUECommandWaitSeconds { Seconds = 5 }).Hush()
        .Do(new FTUECommandWaitForCombatComplete { ConfirmCompletion = FTUECommandWaitForCombatComplete.ConfirmCompletionMode.OnWin })
        .Press<CombatResultsScreen>("continue", dark: 0);
}
