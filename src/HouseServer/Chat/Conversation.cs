using ZarnCore.Backend;

namespace HouseServer;

/// <summary>Something true that computed players can talk about at that time.</summary>
/// <param name="Topic">Where the words for it stand in the <see cref="TalkBook"/>.</param>
/// <param name="Key">What it is about, so that it is told only once.</param>
/// <param name="From">Since when it is true.</param>
/// <param name="Until">When it is no news any more.</param>
/// <param name="Names">What is put into the words.</param>
sealed record Fact(string Topic, string Key, long From, long Until, params (string Name, string Value)[] Names);

/// <summary>
/// Computed players talk with each other and with the player. Whatever one of them has said, nobody says again for a week.
/// </summary>
/// <param name="people">Who takes part.</param>
/// <param name="say">Writes down what somebody says at some time.</param>
sealed class Conversation(Visit visit, IReadOnlyList<Rival> people, Action<long, Rival, string> say)
{
    const long Second = 1000, Hour = 3600 * Second, Week = 7 * 24 * Hour;
    const string SmallTalk = "small", AboutThemselves = "real";

    readonly TalkBook book = TalkBook.In(visit.Notes.Language);

    /// <summary>Somebody begins a talk, mostly about something that has happened. Others answer within some minutes.</summary>
    public void Begin(long at, IEnumerable<Fact> facts, Dice dice)
    {
        var awake = Awake(at);
        // where few are awake, it is mostly quiet
        if (awake.Count == 0 || dice.Next(people.Count) >= 2 * awake.Count) return;
        visit.Database.Execute("DELETE FROM said WHERE at < ?1", visit.Now - 3 * Week);
        var said = SaidBefore(at);
        var news = facts
            .Where(fact => fact.From <= at && at < fact.Until && !said.Contains(fact.Key) && Unsaid(fact.Topic).Count > 0).ToList();
        var fact = news.Count > 0 && dice.Next(3) > 0 ? dice.Pick(news) : new(SmallTalk, "", 0, 0);
        if (Unsaid(fact.Topic) is not { Count: > 0 } talks) return;
        var talk = dice.Pick(talks);
        if (fact.Key.Length > 0) Remember(fact.Key, at);
        Remember(talk.Line, at);

        // nobody speaks of himself as of another
        var speakers = awake.FindAll(rival => !fact.Names.Any(name => name.Value == FirstNameOf(rival)));
        if (speakers.Count == 0) return;
        var first = dice.Pick(speakers);
        (string, string)[] names = [("first", FirstNameOf(first)), .. fact.Names];
        Say(at, first, talk.Line, names);
        var others = speakers.FindAll(rival => rival.Number != first.Number);
        foreach (var (isByFirst, line) in talk.Answers)
        {
            if (others.Count == 0) return;
            at += dice.Between(20, 180) * Second;
            Say(at, isByFirst ? first : dice.Pick(others), line, names);
        }

        List<TalkBook.Talk> Unsaid(string topic) => book.Topics[topic].FindAll(talk => !said.Contains(talk.Line));
    }

    /// <summary>Somebody answers the player: whom he has named, or anybody who is awake. Now and then nobody does.</summary>
    public void Answer(string text, Dice dice)
    {
        var words = text.ToLowerInvariant().Split([' ', ',', '.', '!', '?', '\''], StringSplitOptions.RemoveEmptyEntries);
        var reply = book.Replies.First(reply =>
            reply.Words.Length == 0 || reply.Words.Any(word => StandsAlone(word) ? words.Contains(word) : text.Contains(word)));
        var isAboutThem = reply.About == AboutThemselves;
        var named = people.Where(rival => words.Contains(FirstNameOf(rival).ToLowerInvariant())).ToList();
        var speakers = named.Count > 0 ? named : Awake(visit.Now);
        if (isAboutThem && speakers.Count == 0) speakers = [.. people];
        if (speakers.Count == 0 || named.Count == 0 && !isAboutThem && dice.Next(5) == 0) return;

        var said = SaidBefore(visit.Now);
        var fresh = reply.Talks.FindAll(talk => !said.Contains(talk.Line));
        // whoever asks what they are gets an answer each time
        if (fresh.Count == 0 && isAboutThem) fresh = reply.Talks;
        if (fresh.Count == 0) return;
        var line = dice.Pick(fresh).Line;
        Remember(line, visit.Now);
        var at = visit.Now + 8 * Second + line.Length * 60 + dice.Next(10) * Second;
        Say(at, dice.Pick(speakers), line, [("name", visit.Profile.PlayerName ?? "")]);
    }

    /// <summary>Marks and Chinese words have no blanks around them.</summary>
    static bool StandsAlone(string word) => char.IsLetter(word[0]) && word[0] < '\u2e80';

    public static string FirstNameOf(Visit visit, Rival rival) => visit.Rivals.NameOf(rival).Split(' ')[0];
    string FirstNameOf(Rival rival) => FirstNameOf(visit, rival);

    /// <summary>Each has his own hours, and some like the night.</summary>
    List<Rival> Awake(long at)
    {
        var hour = BackendManager.ServerTimestampToDateTime(at).AddHours(visit.Profile.UtcOffset).Hour;
        return [.. people.Where(rival =>
        {
            var habits = visit.Chance.For("waking hours", rival.Number);
            var rises = habits.Next(8) == 0 ? 14 : habits.Between(5, 9);
            return (hour - rises + 24) % 24 < habits.Between(13, 16);
        })];
    }

    void Say(long at, Rival speaker, string line, ReadOnlySpan<(string Name, string Value)> names)
    {
        var beginsWithName = line[0] == '{';
        foreach (var (name, value) in names) line = line.Replace($"{{{name}}}", value);
        // some never find the large letters, some don't care for the full stop
        var manner = visit.Chance.For("manner", speaker.Number).Next(5);
        if (manner < 2 && line is [.. var words, '.'] && !words.Contains('.')) line = words;
        if (manner == 0 && !beginsWithName && line[1] is not (' ' or '\'')) line = char.ToLowerInvariant(line[0]) + line[1..];
        say(at, speaker, line);
    }

    HashSet<string> SaidBefore(long at) =>
        [.. visit.Database.Rows("SELECT line FROM said WHERE at > ?1", row => row.GetString(0), at - Week)];

    void Remember(string line, long at) => visit.Database.Execute("INSERT OR REPLACE INTO said VALUES(?1, ?2)", line, at);
}
