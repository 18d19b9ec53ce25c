namespace ZarnClient.UI;

/// <summary>Who leads in the games on the kingdom map.</summary>
public sealed class KingdomsGamesScreen : KingdomWindow;
