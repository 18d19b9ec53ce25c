using System.Collections.Concurrent;
using TolmCommon.Core;

namespace HouseServer;

/// <summary>What computed players can say, by what they talk about, and by what the player has said to them.</summary>
public sealed class TalkBook
{
    const string English = "en-us";

    static readonly string[] KnownToAll = ["first"], InReplies = ["name"];
    static readonly ConcurrentDictionary<string, TalkBook> Packed = [];

    /// <param name="Line">How the talk begins.</param>
    /// <param name="Answers">What others add, in this order. Some are by whoever began.</param>
    public sealed record Talk(string Line, List<(bool IsByFirst, string Line)> Answers);

    /// <param name="Words">The words in what the player says that call for these replies.</param>
    public sealed record Reply(string About, string[] Words, List<Talk> Talks);

    public Dictionary<string, List<Talk>> Topics { get; } = [];

    /// <summary>The first ones are more important.</summary>
    public List<Reply> Replies { get; } = [];

    /// <summary>What they say in the player's language, or in English.</summary>
    public static TalkBook In(string language) => Packed.GetOrAdd(
        language, static wanted => PackedContent.Find($"talk/{wanted}.talk") is { } file ? Read(file.Text) : In(English));

    /// <exception cref="FormatException">Names the line that is wrong.</exception>
    public static TalkBook Read(string text)
    {
        var book = new TalkBook();
        List<Talk>? talks = null;
        string[] known = [];
        foreach (var (index, line) in text.Split('\n').Index())
        {
            if (line.Trim() is "" or ['#', ..]) continue;
            if (line.Split([' ', ':'], StringSplitOptions.RemoveEmptyEntries) is ["topic" or "reply", var about, .. var words])
            {
                talks = [];
                if (line[0] == 't') book.Topics.Add(about, talks);
                else book.Replies.Add(new(about, words, talks));
                known = line[0] == 't' ? [.. KnownToAll, .. words] : InReplies;
                continue;
            }
            if (NamesIn(line).FirstOrDefault(name => !known.Contains(name)) is { } unknown)
                throw new FormatException($"line {index + 1}: nobody knows {{{unknown}}} there");
            if (line.StartsWith("- ", StringComparison.Ordinal) && talks is not null) talks.Add(new(line[2..], []));
            else if (line.StartsWith("  ", StringComparison.Ordinal) && talks is [.., var last])
                last.Answers.Add(line[2..].StartsWith("= ", StringComparison.Ordinal) ? (true, line[4..]) : (false, line[2..]));
            else throw new FormatException($"line {index + 1}: it is neither a topic nor the beginning of a talk nor an answer");
        }
        return book;
    }

    static IEnumerable<string> NamesIn(string line) => line.Split('{').Skip(1).Select(piece => piece.Split('}')[0]);
}
