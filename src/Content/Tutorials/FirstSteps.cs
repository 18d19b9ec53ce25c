/*
 * Writes the lessons that lead a new player through his first levels. Lessons.All finds the
 * methods by their Lesson attribute and runs each on a fresh Lesson, which collects the steps in
 * the order of the calls. When, If and NotNeededFromLevel decide whether a lesson may begin, and
 * the number given to When decides between several that could. Between TakeHands and FreeHands the
 * player can use only what is shown, or skip, so a lesson that takes his hands must also free
 * them. SkipsWith names other lessons by their method names in lower case with dashes, so renaming
 * a method means changing those strings as well.
 */
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient;
using ZarnClient.Audio;
using ZarnClient.FirstTimeUserExperience;
using ZarnClient.UI;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;

namespace Content.Tutorials;

/// <summary>The lessons for new players: a raid, a vault, an upgrade, a room.</summary>
static class FirstSteps
{
    /// <summary>
    /// Three kinds of number stand here, and they are not interchangeable. GoldCellar is the id of
    /// a room: the first raid waits for an attacker in it and then has the keg played there. Marda,
    /// Guardroom and PoppySmoke are ids of cards, used in conditions and for the cards to be
    /// pressed or placed. WoodenVault is a tier, which the vault trigger and PressVault share.
    /// </summary>
    const int GoldCellar = 101, Marda = 71001, Guardroom = 70110, PoppySmoke = 76003, WoodenVault = 2;

    /// <summary>A free cell on top of the bolt loft in every new player's fortress.</summary>
    const int FreeColumn = 10, FreeRow = 10;

    /// <summary>The place of the powder keg in the first hand.</summary>
    const int PowderKeg = 2;

    /// <summary>
    /// Compares by the full name of the state's type, taken with typeof so that a renamed class
    /// can't leave an old string behind. FirstRaid begins on this state alone, while most later
    /// lessons wait for the idle trigger of AtRest. Each read makes a new trigger, so no two
    /// lessons would share one object.
    /// </summary>
    static FTUETriggerIsInState AtHome => new() { TargetStateNames = [typeof(GameModeYourFortressState).FullName!] };

    /// <summary>Whoever has more copies of Marda's card has won already, even if he left before the lesson ended.</summary>
    [Lesson]
    public static void FirstRaid(Lesson lesson) => lesson
        .When(1, AtHome).NotNeededFromLevel(2)
        .If(new FTUEConditionalHasCards
        {
            CardIds = [Marda],
            Counts = [2],
            Levels = [1],
            CountRequirementTypes = [FTUEConditionalHasCards.FTUEHasCardsRequirementType.LessThan],
            LevelRequirementTypes = [FTUEConditionalHasCards.FTUEHasCardsRequirementType.Equal],
        })
        .Flags(FTUEMetadataFlags.RequireCommandConfirmationToCompleteTutorial)
        .With(new FTUEConfigurationCombatConfigModifiers
        {
            DisablePreAttackTimers = true,
            SkipMulliganScreen = true,
            DefaultPortalIndex = 0,
        })
        .TakeHands()
        .SkipsWith(
            "lesson-first-growth", "lesson-pikemen", "lesson-first-room", "lesson-first-trap", "lesson-first-vault", "lesson-open-vault")
        .WaitFor<YourFortressScreen>()
        .Hear(FTUEAudioClip.IntroSting)
        .Music()
        .Tell("marda", "$LESSON_RAID_WELCOME")
        .Say("marda", "$LESSON_RAID_GO")
        .Press<YourFortressScreen>("raid", Side.Above)
        .Hush()
        .Press<BattleHUBScreen>("enter", Side.Above)
        .Press<CampaignMapScreen>("play", Side.Right)
        .Press<CampaignLevelInfoDialog>("begin", Side.Above)
        .WaitFor<AttackPlanningScreen>()
        .Say("marda", "$LESSON_RAID_LOOK")
        .Press<AttackPlanningScreen>("start", Side.Above)
        .Hush()
        .WaitFor<AttackModeScreen>()
        .Do(new FTUECommandWaitForAttackerInRoom { RoomId = GoldCellar }, new FTUECommandWaitTurns { Count = 4 })
        .Say("tobin", "$LESSON_RAID_KEG", Speech.High).Play(PowderKeg, GoldCellar)
        .Hush()
        .FreeHands()
        .Say("marda", "$LESSON_RAID_CARDS", Speech.High)
        .Do(
            new FTUECommandWaitSeconds { Seconds = 0.8f },
            new FTUECommandModifyTimeScale { Id = Stage.Pace.Bang, Time = 1.4f },
            new FTUECommandWaitSeconds { Seconds = 4 })
        .Hush()
        .Do(new FTUECommandWaitForCombatComplete { ConfirmCompletion = FTUECommandWaitForCombatComplete.ConfirmCompletionMode.OnWin });

    /// <summary>The second house is the first with guards that don't wait for the player to be ready.</summary>
    [Lesson]
    public static void Pikemen(Lesson lesson) => lesson
        .When(9, new FTUETriggerHasCardsInHand { CardIds = [PoppySmoke] }).NotNeededFromLevel(3)
        .If(new FTUEConditionalIsCampaign { ChapterId = 1, LevelId = 2 })
        .Do(new FTUECommandWaitTurns { Count = 4 })
        .Say("isolde", "$LESSON_PIKEMEN", Speech.High)
        .Do(new FTUECommandWaitSeconds { Seconds = 8 })
        .Hush();

    /// <summary>The first victory brings copies of Marda's card.</summary>
    [Lesson]
    public static void FirstGrowth(Lesson lesson) => lesson
        .When(2, AtRest).NotNeededFromLevel(4)
        .If(Has(Marda, copies: 2, level: 1), new FTUEConditionalHasProfileState { GoldCount = MoreThan(49) })
        .TakeHands()
        .SkipsWith("lesson-first-room")
        .WaitFor<YourFortressScreen>()
        .Say("marda", "$LESSON_GROWTH_GO", Speech.High).Press<YourFortressScreen>("cards").Hush()
        .WaitFor<CollectionsScreen>()
        .PressCard<CollectionsScreen>(Marda)
        .WaitFor<CardDetailsScreen>()
        .Press<CardDetailsScreen>("upgrade-card")
        .Do(new FTUECommandWaitSeconds { Seconds = 3 })
        .Hear(FTUEAudioClip.FTUE_TutorialEndFireworksAndCheer)
        .Light("copies").Tell("marda", "$LESSON_GROWTH_DONE").Dim()
        .GoHome()
        .FreeHands();

    /// <summary>From the second level on the player may build. Then he has seen what the game is about.</summary>
    [Lesson]
    public static void FirstRoom(Lesson lesson) => lesson
        .When(3, AtRest).NotNeededFromLevel(5)
        .If(new FTUEConditionalHasProfileState { PlayerLevel = MoreThan(1) }, Has(Guardroom, copies: 0, level: 0))
        .TakeHands()
        .WaitFor<YourFortressScreen>()
        .Say("marda", "$LESSON_ROOM_GO").Press<YourFortressScreen>("build").Hush()
        .WaitFor<EditFortressScreen>()
        .Say("marda", "$LESSON_ROOM_DRAW", Speech.Corner).Place(Guardroom, FreeColumn, FreeRow).Hush()
        .Press<EditFortressScreen>("done", Side.Left)
        .Do(new FTUECommandSendTelemetry { TelemetryKey = MilestoneTelemetry.LastLesson })
        .FreeHands();

    /// <summary>From the third level on spells can lie in wait at home.</summary>
    [Lesson]
    public static void FirstTrap(Lesson lesson) => lesson
        .When(6, AtRest).NotNeededFromLevel(5)
        .If(new FTUEConditionalHasProfileState { PlayerLevel = MoreThan(2) }, Has(PoppySmoke, copies: 0, level: 0))
        .TakeHands()
        .WaitFor<YourFortressScreen>()
        .Say("tobin", "$LESSON_TRAP_GO").Press<YourFortressScreen>("build").Hush()
        .WaitFor<EditFortressScreen>()
        .Press<EditFortressScreen>("palette-traps")
        .Say("tobin", "$LESSON_TRAP_DROP", Speech.Corner).PlaceAnywhere(PoppySmoke).Hush()
        .Press<EditFortressScreen>("done", Side.Left)
        .FreeHands();

    /// <summary>The player has won a vault in a raid on a rival, and it is still locked.</summary>
    [Lesson]
    public static void FirstVault(Lesson lesson) => lesson
        .When(4, WithVault(VaultState.Locked)).NotNeededFromLevel(8)
        .TakeHands()
        .SkipsWith("lesson-open-vault")
        .WaitFor<YourFortressScreen>()
        .Hear(FTUEAudioClip.FTUE_VaultAwarded)
        .Say("isolde", "$LESSON_VAULT_GO").PressVault(WoodenVault, VaultState.Locked).Hush()
        .Say("isolde", "$LESSON_VAULT_WAIT", Speech.HighLeft).Press<VaultQueryWidget>("start-unlock", Side.Below).Hush()
        .FreeHands();

    /// <summary>
    /// No lesson here has a lower number than 0, so an unlocked vault goes before whatever else
    /// could begin at the same moment. The state stands twice, in the trigger and in PressVault,
    /// and both must agree: the hand has to point at the kind of vault that started the lesson,
    /// since the player's hands are taken until he presses it. Whoever skips FirstVault skips this
    /// lesson as well.
    /// </summary>
    [Lesson]
    public static void OpenVault(Lesson lesson) => lesson
        .When(0, WithVault(VaultState.Unlocked)).NotNeededFromLevel(8)
        .TakeHands()
        .WaitFor<YourFortressScreen>()
        .Say("isolde", "$LESSON_VAULT_OPEN").PressVault(WoodenVault, VaultState.Unlocked).Hush()
        .FreeHands();

    /// <summary>Raids on neighbours have begun, and with them the way through the leagues.</summary>
    [Lesson]
    public static void Leagues(Lesson lesson) => lesson
        .When(7, AtRest).NotNeededFromLevel(5)
        .If(new FTUEConditionalHasProfileState { MedalCount = MoreThan(0) })
        .Explain("LeagueCoreLoopDialog");

    /// <summary>
    /// Runs for levels 5 to 7: MoreThan(4) lets it begin at 5, and NotNeededFromLevel(8) drops it
    /// from 8 on. FirstBottle can begin at these levels too, but has number 9, so this one comes
    /// first. It doesn't take the player's hands, because Explain only opens the dialog and waits
    /// until it is closed; therefore it sets no range of steps for skipping either.
    /// </summary>
    [Lesson]
    public static void Visitors(Lesson lesson) => lesson
        .When(8, AtRest).NotNeededFromLevel(8)
        .If(new FTUEConditionalHasProfileState { PlayerLevel = MoreThan(4) })
        .Explain("FakeTrialsButtonDialog");

    /// <summary>The first place for a bottle is open.</summary>
    [Lesson]
    public static void FirstBottle(Lesson lesson) => lesson
        .When(9, AtRest).NotNeededFromLevel(9)
        .If(new FTUEConditionalHasProfileState { PlayerLevel = MoreThan(3) })
        .TakeHands()
        .WaitFor<YourFortressScreen>()
        .Say("tobin", "$LESSON_BOTTLE_GO").Press<YourFortressScreen>("raid").Hush()
        .Press<BattleHUBScreen>("bottle-1")
        .Say("tobin", "$LESSON_BOTTLE_TAKE").Press<PlayBoostScreen>("free-1").Hush()
        .Tell("tobin", "$LESSON_BOTTLE_DONE")
        .FreeHands();

    /// <summary>
    /// The trigger for lessons that begin at home and need nothing special there; what else they
    /// ask of the player, such as level, gold or cards, goes into If. The idle type matters: the
    /// same trigger class also serves the kingdom map, with KingdomIdle.
    /// </summary>
    static FTUETriggerWhenYourFortressIsIdle AtRest =>
        new() { TriggerType = FTUETriggerWhenYourFortressIsIdle.IdleTriggerType.FortressIdle };

    /// <summary>
    /// The tier is fixed, so both vault lessons speak of the same kind of vault that PressVault
    /// then points at. NoVaultsUnlocking is true only for Locked, because that lesson ends with the
    /// press on start-unlock and is meant for a player who has no other vault unlocking. For
    /// Unlocked it is false, as nothing has to be started there.
    /// </summary>
    static FTUETriggerInFortressViewWithVault WithVault(VaultState state) =>
        new() { Tier = WoodenVault, State = state, NoVaultsUnlocking = state == VaultState.Locked };

    /// <summary>
    /// The comparison is strict, so a least value is given as one less: MoreThan(49) holds from 50
    /// gold on, and MoreThan(0) from the first medal. NotNeededFromLevel subtracts the 1 itself, so
    /// the two are read differently. In FirstRoom, MoreThan(1) with NotNeededFromLevel(5) leaves
    /// levels 2 to 4. Has also subtracts by itself: copies: 2 becomes more than 1, and copies: 0
    /// becomes more than -1, which a count of zero passes.
    /// </summary>
    static FTUEConditionalHasProfileState.Conditional MoreThan(int amount) =>
        new() { Condition = FTUEConditionalHasProfileState.Condition.GreaterThan, Reference = amount };

    /// <param name="copies">The least number of copies.</param>
    /// <param name="level">The exact level, or 0 for any.</param>
    static FTUEConditionalHasCards Has(int card, int copies, int level) => new()
    {
        CardIds = [card],
        Counts = [copies - 1],
        Levels = [level],
        CountRequirementTypes = [FTUEConditionalHasCards.FTUEHasCardsRequirementType.GreaterThan],
        LevelRequirementTypes = [level == 0
            ? FTUEConditionalHasCards.FTUEHasCardsRequirementType.NotRequired
            : FTUEConditionalHasCards.FTUEHasCardsRequirementType.Equal],
    };
}
