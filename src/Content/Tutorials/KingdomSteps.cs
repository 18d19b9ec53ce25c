using ZarnClient.FirstTimeUserExperience;
using ZarnClient.UI;
using ZarnCore.Backend.Model;

namespace Content.Tutorials;

/// <summary>The first journey over the kingdom map, when it is opened to the player: from home to a raid on the nearest camp.</summary>
static class KingdomSteps
{
    /// <summary>The level that opens the map, and one that needs no lesson any more.</summary>
    const int Opened = 5, Experienced = 9;

    [Lesson]
    public static void FirstJourney(Lesson lesson) => lesson
        .When(5, new FTUETriggerWhenYourFortressIsIdle { TriggerType = FTUETriggerWhenYourFortressIsIdle.IdleTriggerType.FortressIdle })
        .If(new FTUEConditionalHasProfileState
        {
            PlayerLevel = new() { Condition = FTUEConditionalHasProfileState.Condition.GreaterThan, Reference = Opened - 1 },
        })
        .NotNeededFromLevel(Experienced)
        .TakeHands()
        .SkipsWith("lesson-first-flight", "lesson-first-landing")
        .WaitFor<YourFortressScreen>()
        .Say("hedda", "$LESSON_KINGDOM_GO", Speech.High).Press<YourFortressScreen>("kingdom").Hush()
        .WaitFor<KingdomMapScreen>()
        .Do(new FTUECommandWaitForActiveKingdomFort())
        .FreeHands();

    [Lesson]
    public static void FirstFlight(Lesson lesson) => lesson
        .When(6, new FTUETriggerWhenYourFortressIsIdle { TriggerType = FTUETriggerWhenYourFortressIsIdle.IdleTriggerType.KingdomIdle })
        .If(new FTUEConditionalHasNoRaidPartyOut(), new FTUEConditionalHasValidKingdomRaidDeck())
        .NotNeededFromLevel(Experienced)
        .TakeHands()
        .SkipsWith("lesson-first-landing")
        .WaitFor<KingdomMapScreen>()
        .Do(new FTUECommandLookAtOwnKingdomFort())
        .Tell("hedda", "$LESSON_KINGDOM_HOME")
        .Say("hedda", "$LESSON_KINGDOM_CAMP", Speech.High).Point(OutpostEncounter.camp, levelsAbove: 3).Hush()
        .Press<KingdomObjectQuery>("raid", Side.Left)
        .Press<BattleScreenGlobal>("send")
        .Do(new FTUECommandRaidPartySpeedUp())
        .FreeHands();

    /// <summary>The party waits at its target, also for a player who has closed the game after he sent it.</summary>
    [Lesson]
    public static void FirstLanding(Lesson lesson) => lesson
        .When(6, new FTUETriggerWhenRaidPartyWaits())
        .NotNeededFromLevel(Experienced)
        .TakeHands()
        .Do(new FTUECommandShowWaitingRaidParty())
        .Say("hedda", "$LESSON_KINGDOM_THERE", Speech.LowLeft).Press<KingdomObjectQuery>("start", Side.Left).Hush()
        .FreeHands();
}
