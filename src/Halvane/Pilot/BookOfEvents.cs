using System.Text.Json;
using TolmCommon.Core;

namespace Halvane.Pilot;

static class BookOfEvents
{
    /// <summary>Whether the book has an event of this name with these figures, each name followed by its value.</summary>
    public static bool Tells(string wanted)
    {
        EventBook.Upload();
        if (EventBook.IsUploading || !File.Exists(EventBook.FilePath)) return false;
        var words = wanted.Split(' ');
        var figures = words[1..].Chunk(2).ToArray();
        return File.ReadLines(EventBook.FilePath).Select(line => JsonElement.Parse(line)).Any(told =>
            told.GetProperty("event").ValueEquals(words[0])
            && told.GetProperty("parameters") is var parameters
            && figures.All(figure => parameters.TryGetProperty(figure[0], out var value) && value.ToString() == figure[1]));
    }
}
