/*
 * Fetches a news message at each PlayerAuthenticationSuccess and holds it together with a flag
 * that says whether it is still unseen. Ask sends the player's level, league and newest chapter,
 * and the answer replaces both fields. ShowImage opens the dialog only for unseen news, while
 * ShowLatest opens it as often as it is called. Ways maps the names of actions to what they do
 * and, for some, to the level that opens them.
 */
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

    /// <summary>Where a button of the news leads.</summary>
    /// <param name="OpensAt">The player's level from which he is let in there.</param>
    public sealed record Way(Action Go, Func<UnlocksTuning, int>? OpensAt = null);

    /// <summary>
    /// Keys are matched exactly, including upper and lower case. The lambdas run when a way is
    /// taken, so settings and the player's id are read at that moment and not when the dictionary
    /// is built.
    /// </summary>
    public static IReadOnlyDictionary<string, Way> Ways { get; } = new Dictionary<string, Way>
    {
        ["TransitionToCampaign"] = new(LoadBattleHUBScreen.GoToNewestChapter),
        ["TransitionToKingdoms"] = new(() => KingdomsHUDWidget.TransitionToKingdoms("NFM:TTK"), unlocks => unlocks.KingdomMap),
        ["TransitionToKingdomsGames"] = ToMap(KingdomLocation.KingdomGamesLeaderboard, unlocks => unlocks.WorldGames),
        ["TransitionToGatekeeper"] = ToMap(KingdomLocation.Gatekeeper, unlocks => unlocks.GateKeeper),
        ["TransitionToGatekeeper2"] = ToMap(KingdomLocation.Gatekeeper2, unlocks => unlocks.GateKeeper2),
        ["TransitionToSeasons"] = new(() => SeasonsHUDWidget.EnterSeasonsScreen(), unlocks => unlocks.WeeklyTour),
        ["TransitionToStore"] = new(() => GameMenu.Instance!.GoToStore(FreeVaults.CategoryId)),
        ["TransitionToDailyMissions"] = ToMode<GameModeMissionsState>(unlocks => unlocks.DailyMissions),
        ["TransitionToGuild"] = ToMode<GameModeGuildState>(unlocks => unlocks.Guilds),
        ["TransitionToAppStoreReview"] = new(() => Machine.Current.OpenAddress(Setting(RateUsDialog.RatingPage))),
        ["12traitsSurvey"] = new(() =>
            Machine.Current.OpenAddress($"{Setting("12traitsURL")}?playerid={Uri.EscapeDataString(LocalPlayer.LocalProfile.PlayerId!)}")),
        ["ShowZendeskFAQ"] = new(CustomerSupportService.ShowFaq),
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
        // Cleared here and not in ShowImage, so news that were opened directly through ShowLatest
        // count as seen too.
        isNew = false;
        Menu.Open<NewsDialog>(dialog => dialog.SetData(news));
    }

    /// <summary>
    /// The tag is built from the place, so Gatekeeper2 gives "NFM:Gatekeeper2".
    /// </summary>
    static Way ToMap(KingdomLocation place, Func<UnlocksTuning, int> opensAt) =>
        new(() => KingdomsHUDWidget.TransitionToKingdoms($"NFM:{place}", place), opensAt);

    static Way ToMode<TMode>(Func<UnlocksTuning, int> opensAt) where TMode : GameModeBaseState =>
        new(() => GameModeStateMachineContainer.SetNextState(typeof(TMode)), opensAt);

    static string Setting(string name) => ConfigIniDataFacade.Instance.GetStringValue(name);

    void Ask()
    {
        var request = new EngagementRequest("NewsfeedRequest");
        request.Parameters["userLevel"] = LocalPlayer.LocalProfile.Level;
        request.Parameters["userLeague"] = LocalPlayer.LocalProfile.LeagueLevel;
        request.Parameters["openChapter"] = CampaignUtilities.NewestChapter.Id;
        // A null message drops the older news as well, and HasNews turns false. Any other message
        // counts as new, even if the player saw the same one after an earlier sign-in.
        EngageSendImageRequest.SendMessage(request, message => (latest, isNew) = (message, message is not null));
    }
}
