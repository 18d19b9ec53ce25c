
/*
 * Supplies the sentences of computed members: Line draws a remark out of the blue, and Answer
 * chooses a reply by the words of a message. Both draw a template with the caller's dice and put a
 * name in place of {0}. A new sentence may use {0} or leave it out, but any other single brace
 * would make string.Format fail.
 */
namespace HouseServer;

/// <summary>The messages that computed members write.</summary>
static class GuildTalk
{
    /// <summary>{0} is the name of another member.</summary>
    static readonly string[] Lines =
    [
        "Anybody up? I've just lost a kitchen.",
        "Three stars before breakfast. I'm going back to bed.",
        "Does anyone have spare powder kegs?",
        "{0}, your new hall is a beauty.",
        "I put the oven behind the stairs. They never see it coming.",
        "Remember to give something to the chest this week.",
        "Who keeps raiding me at night? I only want to talk.",
        "{0} held off two raids in a row. Respect!",
        "My hound sleeps through everything. Everything.",
        "Tip: put your best room last, not first.",
        "Finally got my guardroom up a level.",
        "Lost to a level lower than mine. We don't speak of it.",
        "The tour ends on Sunday, push a little!",
        "{0}, how did you get past that tower?",
        "Good raiding today. Tea is on.",
        "I have too many bear traps and no regrets.",
        "Is the coast worth the trip?",
        "Crystals are low, going out again.",
        "Well fought, {0}.",
        "New here? Ask away, nobody bites. Except the hound.",
    ];

    static readonly string[] Greetings = ["Hello {0}!", "Good to see you, {0}.", "Ah, {0}! Come in, mind the trapdoor."];
    static readonly string[] Thanks = ["Any time.", "That's what we're here for.", "Don't mention it. Mention it a little."];
    static readonly string[] Advice =
    [
        "I'd wait for the next level, {0}.",
        "Ask the leader, I only carry the kegs.",
        "Yes. Probably. Don't quote me.",
        "Try it with one hero less in front.",
    ];
    static readonly string[] Nods = ["Ha! True.", "Same here.", "Well said, {0}.", "Count me in.", "I'll bring the ladders."];

    /// <summary>
    /// The order counts, since the first entry with a matching key wins: "hi, thanks" gets a
    /// greeting. Keys must be single words in lower case, because they are compared with the
    /// lower-cased, split text.
    /// </summary>
    static readonly (string[] Keys, string[] Answers)[] Replies =
    [
        (["hello", "hi", "hey", "morning", "evening"], Greetings),
        (["thank", "thanks", "thx"], Thanks),
    ];

    public static string Line(string another, Dice dice) => string.Format(null, dice.Pick(Lines), another);

    public static string Answer(string text, string author, Dice dice)
    {
        // Whole words are compared, so "this" doesn't count as "hi".
        var words = text.ToLowerInvariant().Split([' ', ',', '.', '!', '?'], StringSplitOptions.RemoveEmptyEntries);
        // If no entry fits, FirstOrDefault gives a tuple whose Answers is null, and the question
        // mark decides: "Which level?" draws from Advice, "Nice raid" from Nods.
        var fitting = Replies.FirstOrDefault(reply => reply.Keys.Any(words.Contains)).Answers ?? (text.Contains('?') ? Advice : Nods);
        return string.Format(null, dice.Pick(fitting), author);
    }
}
