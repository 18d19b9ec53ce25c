using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace HouseServer;

/// <summary>A picture with a few words, and a button that leads to what they are about.</summary>
public sealed class NewsItem : Recurring
{
    public string Name { get; set; } = "";
    public string Picture { get; set; } = "";

    /// <summary>The keys of the texts.</summary>
    public string Title { get; set; } = "";
    public string Text { get; set; } = "";
    public string Button { get; set; } = "";

    /// <summary>What the game does when the button is pressed.</summary>
    public string Action { get; set; } = "";
}

/// <summary>The news as designers write them.</summary>
public static class NewsBook
{
    public const string FileName = "news";

    static readonly Lazy<List<NewsItem>> Packed = new(() => ModelJson.Read<List<NewsItem>>(PackedContent.ReadText(FileName)));

    public static IReadOnlyList<NewsItem> Items => Packed.Value;
}
