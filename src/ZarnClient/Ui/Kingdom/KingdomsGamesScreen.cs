/*
 * Shows the leaderboards of the kingdom games in tabs, with the season's prizes and the player's
 * own points beside them. Opening the screen selects the first tab and asks for the player's
 * record, the season and the entries of the panel, which may arrive in a different order. The
 * field currentPanel ties them together: Show sets it, ShowSeason picks the prize bands by it, and
 * late entries are checked against it. Rows take their prize from those bands, so ShowSeason runs
 * before the board is filled.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;

namespace ZarnClient.UI;

/// <summary>Who leads in the games on the kingdom map, what the player has won there, and the prizes of his league.</summary>
public sealed class KingdomsGamesScreen : KingdomWindow
{
    /// <summary>One for each of <see cref="KingdomGamesLeaderboardType"/>.</summary>
    public required FluidToggle[] tabs;

    public required LeaderboardController board;
    public required FluidImage backgroundImage;
    public required FluidText titleText, timerText;
    public required FluidButton infoButton;

    /// <summary>The player's points: for stars, gold, crystals, the way there, and held defences.</summary>
    public required FluidText[] pointTexts;

    public required SceneObject points, noEntry;
    public required SeasonRewardItem[] prizes;

    /// <summary>
    /// The panel chosen last; it decides between guild and player prizes, and entries that arrive
    /// for another panel are dropped.
    /// </summary>
    KingdomGamesLeaderboardType currentPanel;
    /// <summary>
    /// The prize bands of the player's league for the current panel; empty while no season is
    /// known, and then no rank has a prize.
    /// </summary>
    List<RankGroupRewardConfig> bands = [];

    static PlayerProfile Player => LocalPlayer.LocalProfile;
    static Season? Current => SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.KingdomGames);

    /// <summary>The games that take place, or else the last ones.</summary>
    static Season? Shown =>
        Current ?? SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Previous, EventType.KingdomGames);

    bool IsForGuilds => currentPanel is KingdomGamesLeaderboardType.Guild or KingdomGamesLeaderboardType.GuildTop;

    /// <summary>The first prize for a rank; -1 if it wins nothing.</summary>
    public static int GetPrizeDataIndex(List<RankGroupRewardConfig> prizes, int rank, bool isWithinGuild) => prizes.FindIndex(prize =>
        isWithinGuild
            ? rank >= prize.WithinGuildLowRank && rank <= prize.WithinGuildHighRank
            : rank >= prize.LowRank && rank <= prize.HighRank);

    protected override void InitViews()
    {
        base.InitViews();
        infoButton.Clicked.Add(() => InfoDialogue.DisplayInfoDialogue("$TEXT_KINGDOMS_LEADERBOARD", "$INFO_KINGDOMS_LEADERBOARD"));
        for (var i = 0; i < tabs.Length; i++)
        {
            // The position in the array is taken as the enum value, so the tabs must stand in the
            // order of the enum.
            var panel = (KingdomGamesLeaderboardType)i;
            tabs[i].Changed.Add(on =>
            {
                if (on) Show(panel);
            });
        }
    }

    protected override void OnShowBegin()
    {
        // Set quietly, since the call of Show below loads the panel and a change event would ask
        // for it a second time.
        for (var i = 0; i < tabs.Length; i++) tabs[i].SetQuietly(i == 0);
        points.SetActive(false);
        noEntry.SetActive(false);
        ShowOwnPoints();
        // the record of the season isn't among those that are asked for at the start
        SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.KingdomGames, true, _ => ShowSeason());
        Show(KingdomGamesLeaderboardType.Player);
    }

    async void ShowOwnPoints()
    {
        var answer = await House.Service.GetKingdomGamesPlayerRecord(-1);
        points.SetActive(answer.PlayerRecord is not null);
        // Without a record the hint appears only while games take place; between seasons both
        // groups stay hidden.
        noEntry.SetActive(answer.PlayerRecord is null && Current is not null);
        if (answer.PlayerRecord is not { } record) return;
        // The order must match that of pointTexts, which needs at least these five elements.
        int[] own = [record.StarPoints, record.GoldPoints, record.CrystalPoints, record.TravelPoints, record.Defenses];
        for (var i = 0; i < own.Length; i++) pointTexts[i].Text = $"{own[i]}";
    }

    /// <summary>
    /// Reads Current and not Shown, so the timer says that the games have ended while title and
    /// prizes still come from the previous season.
    /// </summary>
    protected override void OnUpdate() => timerText.Text = Current is { } season
        ? Utility.FormatTimerText(SeasonDataComponent.TimeToSeasonEnd(season), animating: true)
        : "$TEXT_TIMER_ENDED";

    async void Show(KingdomGamesLeaderboardType panel)
    {
        currentPanel = panel;
        board.Clear();
        ShowSeason();
        var answer = await House.Service.GetKingdomGamesLeaderboardEntries(panel);
        // During the wait the player may have closed the screen or changed tabs, and entries for
        // another panel would then fill the board.
        if (!IsRunning || panel != currentPanel) return;
        var isNear = panel is KingdomGamesLeaderboardType.Player or KingdomGamesLeaderboardType.Guild;
        board.Show(
            answer.Entries, answer.ThisPlayerEntry, isNear,
            IsForGuilds ? (one, other) => one.Hash == other.Hash : (one, other) => one.PlayerId == other.PlayerId,
            IsForGuilds ? FillGuild : FillPlayer);
    }

    void ShowSeason()
    {
        bands = [];
        if (Shown is { } season)
        {
            // Missing guild prizes count as none. Only the bands of the player's league are kept,
            // so ranks are never compared with those of another league.
            bands = (IsForGuilds ? season.GuildPrizeData ?? [] : season.PrizeData).FindAll(prize => prize.League == Player.LeagueLevel);
            titleText.Text = season.Name ?? "";
            backgroundImage.Sprite = Sprites.Find("parts/" + season.InfoTextureName) ?? backgroundImage.Sprite;
        }
        for (var i = 0; i < prizes.Length; i++)
        {
            // The parent is switched, so that whatever surrounds the prize goes with it. With 5
            // slots and 3 bands, slots 0 to 2 are filled and 3 and 4 are hidden.
            prizes[i].Transform.Parent!.SceneObject.SetActive(i < bands.Count);
            if (i < bands.Count) prizes[i].SetData(bands[i]);
        }
    }

    void FillPlayer(LeaderboardItem row, KingdomMapLeaderboardEntry entry, bool isOwn) => row.SetData(
        new LeaderboardEntry
        {
            Rank = entry.Rank,
            PlayerId = entry.PlayerId,
            PlayerName = entry.PlayerName,
            Avatar = entry.Avatar,
            GuildName = entry.GuildName,
            Medals = entry.VictoryPoints,
        },
        isOwn, PrizeOf(entry.Rank), 0, Shown);

    void FillGuild(LeaderboardItem row, KingdomMapLeaderboardEntry entry, bool isOwn) => row.SetData(
        new GuildLeaderboardEntry
        {
            Rank = entry.Rank, Hash = entry.Hash, GuildName = entry.GuildName, Banner = entry.GuildBanner, Medals = entry.VictoryPoints,
        },
        isOwn, PrizeOf(entry.Rank));

    /// <summary>
    /// A rank without a prize gives the index -1, for which ElementAtOrDefault returns null instead
    /// of throwing.
    /// </summary>
    RankGroupRewardConfig? PrizeOf(int rank) => bands.ElementAtOrDefault(GetPrizeDataIndex(bands, rank, isWithinGuild: false));
}
