/*
 * Turns an entry into a news item, once its way is known to NewsFeedManager and it has exactly two
 * texts.
 */
using HouseServer;
using ZarnClient;

namespace Workbench.Packing.Rules;

/// <summary>The first text in quotes is the news, the second stands on the button.</summary>
static class NewsRows
{
    public static NewsItem Of(Entry news)
    {
        // A missing "go" is looked up as an empty way, so it passes only if Ways has one.
        var action = news.Words("go") ?? "";
        if (!NewsFeedManager.Ways.ContainsKey(action))
            throw news.Mistake($"there is no way \"{action}\", but {string.Join(", ", NewsFeedManager.Ways.Keys)}");
        if (news.Texts.Count != 2) throw news.Mistake("news have a text, and one for the button");
        var item = new NewsItem
        {
            Name = news.Slug,
            Picture = "parts/" + news.Words("picture"),
            Title = TextKeys.Name(news),
            Text = TextKeys.Description(news),
            Button = TextKeys.Fiction(news),
            Action = action,
        };
        // Fills in the days and the occasion. Without "days", Every is 1.
        Occasions.SetTimes(item, news);
        return item;
    }
}
