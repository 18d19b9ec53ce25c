namespace TolmCommon.Core;

/// <summary>
/// Names of components and templates whose feature is still being built. Every other name that leads nowhere is an error.
/// Lint demands that a name is taken off when its feature is there.
/// </summary>
public static class AwaitedNames
{
    public static IReadOnlySet<string> All { get; } = new HashSet<string>
    {
        "ZarnClient.NotificationManager",
        "ZarnClient.LocalNotifications",
        "ZarnClient.Chat.ChatManager",
        "ZarnClient.SpecialOffers",
        "ZarnClient.NewsFeedManager",
        "ZarnClient.IronSourceManager",
        "ZarnClient.FortressMapRenderer",

        "map-hold",
        "UI_StoreItem_Vault",
        "UI_StoreItem_Currency",
        "UI_StoreItem_Card",
        "UI_StoreItem_Boost",
    };

    /// <summary>Logs a name that leads nowhere, unless its feature is still being built.</summary>
    public static void Miss(string kind, string name)
    {
        if (!All.Contains(name)) Log.Error($"There is no {kind} {name}");
    }
}
