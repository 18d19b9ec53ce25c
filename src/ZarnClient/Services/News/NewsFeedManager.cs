using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.GameModes;

namespace ZarnClient;

/// <summary>
/// Asks for news whenever the player begins to play, keeps them until there is a moment to show them, and leads where they say.
/// </summary>
public sealed class NewsFeedManager : IGameComponent
{
    EngageImageMessage? latest;
    bool isNew;

    /// <summary>What a button of the news can do.</summary>
    public static IReadOnlyDictionary<string, Action> Actions { get; } = new Dictionary<string, Action>
    {
        ["TransitionToKingdoms"] = () => KingdomsHUDWidget.TransitionToKingdoms("NFM:TTK"),
        ["TransitionToKingdomsGames"] = () => KingdomsHUDWidget.TransitionToKingdoms("NFM:KG", KingdomLocation.KingdomGamesLeaderboard),
        ["TransitionToSeasons"] = () => SeasonsHUDWidget.EnterSeasonsScreen(),
        ["TransitionToStore"] = () => GameMenu.Instance!.GoToStore(FreeVaults.CategoryId),
        ["TransitionToDailyMissions"] = () => GameModeStateMachineContainer.SetNextState(typeof(GameModeMissionsState)),
        ["TransitionToGuild"] = () => GameModeStateMachineContainer.SetNextState(typeof(GameModeGuildState)),
        ["ShowZendeskFAQ"] = CustomerSupportService.ShowFaq,
    };

    public static NewsFeedManager? Instance { get; private set; }

    public bool HasNews => latest is not null;

    public void Create()
    {
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, Ask);
        Instance = this;
    }

    public void Destroy() => Instance = null;

    /// <returns>False if there are no news that the player hasn't seen.</returns>
    public bool ShowImage()
    {
        if (!isNew) return false;
        ShowLatest();
        return true;
    }

    /// <summary>Shows the latest news, again if need be.</summary>
    public void ShowLatest()
    {
        if (latest is not { } news) return;
        isNew = false;
        Menu.Open<NewsDialog>(dialog => dialog.SetData(news));
    }

    void Ask()
    {
        var request = new EngagementRequest("NewsfeedRequest");
        request.Parameters["userLevel"] = LocalPlayer.LocalProfile.Level;
        request.Parameters["userLeague"] = LocalPlayer.LocalProfile.LeagueLevel;
        EngageSendImageRequest.SendMessage(request, message => (latest, isNew) = (message, message is not null));
    }
}
