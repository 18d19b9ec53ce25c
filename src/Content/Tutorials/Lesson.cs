using System.Numerics;
using Content.Sounds;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core.Records;
using ZarnClient.Audio;
using ZarnClient.FirstTimeUserExperience;
using ZarnClient.UI;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;
using static ZarnCore.FortressMap.GridSpaceConvertor;

namespace Content.Tutorials;

/// <summary>
/// Marks a method that writes a lesson. The lesson's name in the table of tutorials is the method's name in lower case with dashes.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class LessonAttribute : Attribute;

/// <summary>Where the speech bubble stands, so that it doesn't cover the element that is shown.</summary>
public enum Speech { Low, High, LowLeft, HighLeft, Corner }

/// <summary>Collects the steps of a lesson and writes them as the script that the game reads.</summary>
public sealed class Lesson(string name)
{
    /// <summary>How dark the screen gets while an element is shown, and how long that takes.</summary>
    const float Darkness = 0.5f, FadeSeconds = 0.25f;

    /// <summary>-128 as a byte.</summary>
    const int AnyLevelBelow = 0x80;

    readonly List<IFTUETutorialElementCommand> commands = [];
    readonly List<IFTUETutorialElementConfiguration> configurations = [];
    readonly List<IFTUETutorialElementTrigger> triggers = [];
    readonly List<IFTUETutorialElementConditional> conditions = [];
    readonly List<Set> needless = [];
    readonly List<(string Name, string Text)> conversations = [];
    readonly FTUETutorialElementMetadata metadata = new() { TelemetryKey = name };
    int urgency;

    sealed record Element(string Type, object Properties);
    sealed record Set(int Priority, Element[] Triggers, Element[] Conditionals);
    sealed record Script(
        int Version, FTUETutorialElementMetadata Metadata, Set TriggerSet, Set[] SkipTriggerSets, Element[] Configurations,
        Element[] Commands);

    /// <summary>The lesson's script and its texts, with their file names.</summary>
    public IEnumerable<(string Name, string Text)> Write() =>
    [
        (
            name,
            JsonRecord.Write(new Script(
                FTUESerializer.Version, metadata,
                new(urgency, Elements(triggers), Elements(conditions)),
                [.. needless],
                Elements(configurations),
                Elements(commands)))),
        .. conversations,
    ];

    // when the lesson begins

    /// <param name="order">When several lessons could begin, the one with the lowest number does.</param>
    public Lesson When(int order, params ReadOnlySpan<IFTUETutorialElementTrigger> all)
    {
        urgency = order;
        triggers.AddRange(all);
        return this;
    }

    public Lesson If(params ReadOnlySpan<IFTUETutorialElementConditional> all)
    {
        conditions.AddRange(all);
        return this;
    }

    /// <summary>Players of this level or above don't need the lesson; the ones after it may still come.</summary>
    public Lesson NotNeededFromLevel(int level)
    {
        Flags(FTUEMetadataFlags.SkipTriggersDoNotCascade);
        FTUEConditionalHasProfileState far = new()
        {
            PlayerLevel = new() { Condition = FTUEConditionalHasProfileState.Condition.GreaterThan, Reference = level - 1 },
        };
        needless.Add(new(0, Elements([new FTUETriggerOnProfileUpdate()]), Elements([far])));
        return this;
    }

    public Lesson With(IFTUETutorialElementConfiguration configuration)
    {
        configurations.Add(configuration);
        return this;
    }

    public Lesson Flags(FTUEMetadataFlags flags)
    {
        metadata.Flags |= (int)flags;
        return this;
    }

    /// <summary>Whoever skips this lesson skips those others, too.</summary>
    public Lesson SkipsWith(params string[] others)
    {
        metadata.AdditionalSkipTutorials = others;
        return this;
    }

    // what the lesson does

    public Lesson Do(params ReadOnlySpan<IFTUETutorialElementCommand> steps)
    {
        commands.AddRange(steps);
        return this;
    }

    /// <summary>
    /// From this step until <see cref="FreeHands"/> the player can only use the element that is shown, or skip the lesson. That can be done
    /// only once in a lesson.
    /// </summary>
    public Lesson TakeHands()
    {
        Do(new FTUECommandSetNonTutorialInputBlock { Enabled = true });
        metadata.SkipAvailabilityStart = commands.Count;
        return this;
    }

    public Lesson FreeHands()
    {
        metadata.SkipAvailabilityCount = commands.Count - metadata.SkipAvailabilityStart;
        return Do(new FTUECommandSetNonTutorialInputBlock());
    }

    /// <summary>Shows a text and waits until the player has tapped it away.</summary>
    public Lesson Tell(string speaker, string text, Speech place = Speech.Low) => Tell(speaker, place, text);

    Lesson Tell(string speaker, Speech place, params string[] texts) => Do(
        Begin(speaker, texts, place, leadsOn: true),
        new FTUECommandDialogue { Action = FTUECommandDialogue.ActionType.WaitForComplete },
        new FTUECommandDialogue { Action = FTUECommandDialogue.ActionType.Stop });

    public Lesson Say(string speaker, string text, Speech place = Speech.Low) =>
        Do(Begin(speaker, [text], place, leadsOn: false));

    /// <summary>
    /// Before the player goes into a house of the campaign for the first time, somebody who knows it tells what is different there, and
    /// waits until he has read it or just goes in.
    /// </summary>
    public Lesson BeforeHouse(int chapter, int house, string speaker, params string[] lines)
    {
        When(20, new FTUETriggerIsInState { TargetStateNames = [typeof(GameModeAttackPlanningState).FullName!] });
        If(new FTUEConditionalIsCampaign { ChapterId = chapter, LevelId = house });
        return Tell(speaker, Speech.High, lines);
    }

    /// <summary>Opens a dialog that explains something, and waits until the player has closed it.</summary>
    public Lesson Explain(string dialog) => Do(
        new FTUECommandPushPopLayout { LayoutName = dialog, Action = FTUECommandPushPopLayout.ActionType.Push },
        new FTUECommandWaitForLayoutElementActive
        {
            ElementName = TolmCommon.Client.UI.Utility.CloneName(dialog), LayoutName = typeof(MultiOptionDialog).FullName!,
        });

    public Lesson Hear(FTUEAudioClip sound) =>
        Do(new FTUECommandAudio { FTUEOneShots = [new() { Clip = sound, Play = true }] });

    /// <summary>Plays the lessons' own music, a little softer than others, until another screen brings its own.</summary>
    public Lesson Music() => Do(new FTUECommandAudio
    {
        ApplyMusic = true, MusicType = MusicTypeID.FTUE, ApplySnapshot = true, Snapshot = AudioSnapshot.FTUE, TransitionTime = 1,
    });

    public Lesson GoHome() => Do(new FTUECommandSetState { StateName = typeof(GameModeYourFortressState).FullName! });

    public Lesson Hush() => Do(new FTUECommandDialogue { Action = FTUECommandDialogue.ActionType.Stop });

    public Lesson WaitFor<T>(GameMenuLayoutCollectionID where = GameMenuLayoutCollectionID.Screen) where T : FluidLayout =>
        Do(new FTUECommandWaitForLayout { LayoutNames = [typeof(T).FullName!], StackID = where, WaitForTransition = true });

    /// <summary>Lights what is spoken of next, until <see cref="Dim"/>.</summary>
    /// <param name="mark">Its <see cref="FTUEHighlightTarget"/>.</param>
    public Lesson Light(string mark) => Do(new FTUECommandUiHighlight
    {
        Mode = FTUECommandUiHighlight.TargetingMode.HighlightTarget,
        StringValue = mark,
        DottedAreaState = TutorialDottedArea.AnimState.Bounce,
        OverlayExponent = 10,
        OverlayFalloff = 6,
        CrossfadeValue = Darkness,
        CrossfadeTime = FadeSeconds,
    });

    public Lesson Dim() => Do(new FTUECommandUiHighlight { Mode = FTUECommandUiHighlight.TargetingMode.Hide });

    /// <summary>Points at a button and waits until the player has pressed it.</summary>
    /// <param name="from">The side of the button on which the hand is shown.</param>
    public Lesson Press<T>(string button, Side from = Side.Above) where T : FluidLayout => Do(Pointing(
        new()
        {
            Mode = FTUECommandUiHighlight.TargetingMode.RectTransform,
            Type = FTUECommandUiHighlight.TargetingType.ButtonParent,
            Wait = FTUECommandUiHighlight.WaitingMode.Click,
            WaitsForTarget = true,
            StringValue = button,
            LayoutName = typeof(T).FullName!,
            DisableScrollPassthrough = true,
            CrossfadeValue = Darkness,
        },
        from));

    public Lesson PressCard<T>(int card) where T : FluidLayout => Do(Pointing(
        new()
        {
            Mode = FTUECommandUiHighlight.TargetingMode.Card,
            Wait = FTUECommandUiHighlight.WaitingMode.Click,
            WaitsForTarget = true,
            IntValue = card,
            LayoutName = typeof(T).FullName!,
            CrossfadeValue = Darkness,
        },
        Side.Right));

    /// <summary>Points at a vault of that tier and state, in whichever place it lies, and waits until the player has pressed it.</summary>
    public Lesson PressVault(int tier, VaultState state) => Do(Pointing(
        new()
        {
            Mode = FTUECommandUiHighlight.TargetingMode.Vault,
            Wait = FTUECommandUiHighlight.WaitingMode.Click,
            LayoutName = typeof(YourFortressScreen).FullName!,
            IntValue = tier,
            Int2Value = (int)state,
            CrossfadeValue = Darkness,
        },
        Side.Left));

    /// <summary>Points at the nearest outpost of a kind on the kingdom map, and waits until the player has tapped it.</summary>
    public Lesson Point(OutpostEncounter outpost, int levelsAbove) => Do(Pointing(
        new()
        {
            Mode = FTUECommandUiHighlight.TargetingMode.KingdomOutpost,
            Wait = FTUECommandUiHighlight.WaitingMode.Click,
            Int2Value = (int)outpost,
            Int3Value = AnyLevelBelow | levelsAbove << 8,
            CrossfadeValue = Darkness,
        },
        Side.Below));

    /// <summary>Shows how a card is dragged from the hand into a room. The battle is paused meanwhile.</summary>
    /// <param name="slot">The card's place in the hand, counted from 0 on the left.</param>
    public Lesson Play(int slot, int room, float width = 16) => Do(
        new FTUECommandSetPaused { Mode = FTUECommandSetPaused.PauseMode.Sim, Paused = true },
        new FTUECommandInstructPlayCard
        {
            HandIndex = slot, Id = room, TargetOffset = new(width / 2, 1.5f, 0), CastingAreaOffset = new(0, 1),
            CastingAreaHalfExtents = new(width / 2, 2.5f), SourceAreaExponent = 10, SourceAreaFalloff = 6, CastingAreaExponent = 10,
            CastingAreaFalloff = 6, CrossfadeValue = 0.6f, CrossfadeTime = FadeSeconds, AnimationTime = 1.6f, ShowDottedArea = true,
        },
        new FTUECommandSetPaused { Mode = FTUECommandSetPaused.PauseMode.Sim });

    /// <summary>Shows how a card of the deck is dragged to its place as a room of two cells; the column is that of the left cell.</summary>
    public Lesson Place(int card, int column, int row) => Do(new FTUECommandInstructPlaceCard
    {
        CardId = card, GridPos = new(column, row), GoalData = (int)(SubCellPositions.RightVertical | SubCellPositions.MiddleHoriz),
        SourceAreaExponent = 10, SourceAreaFalloff = 6, CrossfadeValue = 0.4f, CrossfadeTime = FadeSeconds, AnimationTime = 1.6f,
        ShowDottedArea = true,
    });

    /// <summary>Shows how a card of the deck is dragged upwards, and waits until the player has found a place for it.</summary>
    public Lesson PlaceAnywhere(int card) => Do(new FTUECommandInstructPlaceCard
    {
        Mode = FTUECommandInstructPlaceCard.TargetingMode.Anywhere, CardId = card, GridPos = new(330, 480), SourceAreaExponent = 10,
        SourceAreaFalloff = 6, CrossfadeValue = 0.4f, CrossfadeTime = FadeSeconds, AnimationTime = 1.6f,
    });

    static FTUECommandUiHighlight Pointing(FTUECommandUiHighlight highlight, Side from)
    {
        (highlight.PointerState, highlight.DottedAreaState) = (TutorialPointer.AnimState.Click, TutorialDottedArea.AnimState.Bounce);
        (highlight.OverlayExponent, highlight.OverlayFalloff, highlight.CrossfadeTime) = (10, 6, FadeSeconds);
        (highlight.PointerAnchor, highlight.PointerRotation, highlight.PointerOffset) = from switch
        {
            Side.Left => (3, 90, new Vector2(16, 0)),
            Side.Right => (5, -90, new Vector2(-16, 0)),
            Side.Below => (7, 180, new Vector2(0, 16)),
            _ => (1, 0f, new Vector2(0, -16)),
        };
        return highlight;
    }

    FTUECommandDialogue Begin(string speaker, string[] texts, Speech place, bool leadsOn) => new()
    {
        Action = FTUECommandDialogue.ActionType.Start,
        AudioClip = Voices.SayingOf(speaker, conversations.Count),
        DialogueKey = Write(speaker, texts, place, leadsOn),
    };

    string Write(string speaker, string[] texts, Speech place, bool leadsOn)
    {
        var key = $"{name}-speech-{conversations.Count + 1}";
        var sets = Array.ConvertAll(texts, text => new DialogueSet
        {
            Interactive = leadsOn,
            Pieces =
            [
                new()
                {
                    Image = speaker, Text = text, TypingSpeed = 0.012f, PositionType = DialoguePositionType.NormalizedPosition,
                    Position = place switch
                    {
                        Speech.Low => new(0.8f, 0.22f),
                        Speech.High => new(0.8f, 0.8f),
                        Speech.LowLeft => new(0.2f, 0.22f),
                        Speech.HighLeft => new(0.2f, 0.8f),
                        _ => new(0.985f, 0.12f),
                    },
                },
            ],
        });
        conversations.Add((key, JsonRecord.Write(new Conversation { Sets = sets })));
        return key;
    }

    static Element[] Elements<T>(IEnumerable<T> elements) where T : class =>
        [.. elements.Select(element => new Element(element.GetType().FullName!, element))];
}

public enum Side { Above, Below, Left, Right }

/// <summary>All lessons in this assembly.</summary>
public static class Lessons
{
    public static IEnumerable<Lesson> All =>
        from type in typeof(Lessons).Assembly.GetTypes()
        from method in type.GetMethods(
            System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic)
        where method.IsDefined(typeof(LessonAttribute), false)
        select Written(method);

    static Lesson Written(System.Reflection.MethodInfo method)
    {
        var lesson = new Lesson(
            "lesson"
            + string.Concat(method.Name.Select(letter => char.IsUpper(letter) ? "-" + char.ToLowerInvariant(letter) : letter.ToString())));
        method.CreateDelegate<Action<Lesson>>()(lesson);
        return lesson;
    }
}
