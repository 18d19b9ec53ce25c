/*
 * Loads a leaderboard and shows it with the season's details, the player's title and the remaining
 * time. OnPush picks the board and OnShowBegin calls Refresh; both Refresh and the tabs end in
 * ShowContent, which asks the service and fills list and podium. Boards of players go through
 * ShowBoard, while guilds are filled in directly. ActiveContent is the state they share: it can
 * change while a request is under way, so it is compared again once the answer is there.
 */
using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.Seasons;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>Shows the weekly tour: its topic, its prizes, and the leaderboards of the player's group, his league and the world.</summary>
public sealed class SeasonsScreen : GameScreen
{
    /// <summary>
    /// The order is tied to the tabs: tabs[i] shows Boards[i], and Refresh takes tabs[0] for the
    /// player's group. Bracket must therefore stay first, and there can't be more tabs than boards.
    /// </summary>
    public static readonly LeaderboardType[] Boards =
    [
        LeaderboardType.Bracket,
        LeaderboardType.League,
        LeaderboardType.Top,
        LeaderboardType.Guild,
    ];

    /// <summary>One for each leaderboard.</summary>
    public required FluidToggle[] tabs;

    public required FluidButton exitButton;
    public required FluidImage leagueIcon;
    public required FluidText leagueName;

    // details of the season
    public FluidImage seasonPicture = null!, emptyPicture = null!, seasonAvatar = null!, titleIcon = null!, vaultPicture = null!;
    public FluidText seasonName = null!, timeLeft = null!, titleText = null!, titleBonus = null!;
    public FluidButton infoButton = null!, titleButton = null!, allRewardsButton = null!, openVaultButton = null!;
    public SceneObject seasonView = null!, timer = null!, vaultHeader = null!, rewards = null!;
    public SeasonRewardItem[] topRewards = [];

    /// <summary>The season's face is a prize. A press tells for whom.</summary>
    public FluidButton faceButton = null!;
    public SceneObject faceMark = null!;

    // the leaderboard
    public LeaderboardController board = null!;
    public Podium podium = null!;
    public SceneObject moversLine = null!, emptyBoard = null!;
    public FluidText movers = null!, emptyText = null!;
    public FluidButton battleButton = null!;

    /// <summary>
    /// The season's id at the last Refresh, 0 if there was none. OnSeasonsUpdated compares it to
    /// avoid reloading the board for a season that is already shown.
    /// </summary>
    int shownSeason;
    string faceNote = "";
    Vault? cachedVault;
    /// <summary>
    /// Seconds since the last ShowTime, which resets it.
    /// </summary>
    float updateDelta;

    public LeaderboardType ActiveContent { get; private set; }

    /// <summary>The leaderboard with which the screen opens. While it is open, it keeps the one that the player has chosen.</summary>
    public LeaderboardType DisplayTarget { get; set; }

    /// <summary>The player's title.</summary>
    public static TitleRow Own => Tables.Titles.Find(Bracket.Title) ?? Tables.Titles.Rows[0];

    static Season? Current => SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour);

    /// <summary>The face that only the season's best players win.</summary>
    public static AvatarRow? FaceOf(Season season) => season.InfoAvatarIds is [var avatar, ..] ? Tables.Avatars.Find(avatar) : null;

    static SeasonTourBracket Bracket => LocalPlayer.LocalProfile.SeasonTourBracket;

    /// <param name="stays">Whether the player goes on reading where he was.</param>
    public void ShowBoard(LeaderboardEntry? own, IReadOnlyList<LeaderboardEntry> entries, int players, bool stays = false)
    {
        var isBracket = ActiveContent == LeaderboardType.Bracket;
        // Only the group's board has prizes; on the others the list is empty and no row finds one.
        var prizes = isBracket && Current is { } season ? TourRules.PrizesOf(season, own?.Title ?? 0) : [];
        board.Show(entries, own, beginsAtOwn: false, (one, other) => one.PlayerId == other.PlayerId, (row, entry, isOwn) =>
        {
            var title = entry.Title ?? 0;
            // Takes the first group whose HighRank reaches the entry, which relies on the groups
            // being sorted by rank: with 1-1, 2-3 and 4-10, rank 3 gets 2-3. CompareTo turns the
            // new title into a direction: from 2 to 3 is positive, from 2 to 1 negative, and no
            // change gives 0, which hides the arrow.
            row.SetData(entry, isOwn, prizes.Find(prize => entry.Rank <= prize.HighRank),
                isBracket ? TourRules.CalculateBracketChange(entry.Rank, title, players).CompareTo(title) : 0, Current);
        }, stays);
        // the player's group shows prizes in its place
        podium.Show(isBracket ? [] : entries, static (place, entry) => place.SetData(entry));
        var (rise, _) = TourRules.MoversIn(players);
        movers.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_SEASON_RISE", rise);
        // The line needs somebody below it: if 10 rise, 10 entries get none and 11 do. It is also
        // left out if even rank 1 would keep its title.
        if (isBracket && rise > 0 && entries.Count > rise && TourRules.CalculateBracketChange(1, Bracket.Title, players) != Bracket.Title)
            board.rows.Divide(moversLine, rise);
        emptyBoard.SetActive(entries.Count == 0);
        // an empty board shows the same land, and larger
        seasonView.SetActive(entries.Count > 0);
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(Close);
        infoButton.Clicked.Add(ShowInfo);
        titleButton.Clicked.Add(ShowTitles);
        allRewardsButton.Clicked.Add(() => Menu.Open<SeasonRewardsModalWindow>());
        battleButton.Clicked.Add(LoadBattleHUBScreen.GoToRaids);
        openVaultButton.Clicked.Add(OpenVault);
        faceButton.Clicked.Add(() => GameMenu.Instance!.ToolTip(faceButton.Transform.Position, faceNote));
        for (var i = 0; i < tabs.Length; i++)
        {
            // Copied for each turn, because the handlers would otherwise share i, which has run
            // past the last tab by the time one is pressed.
            var content = Boards[i];
            tabs[i].Changed.Add(on =>
            {
                // A toggle also reports being switched off; only the one switched on loads a
                // board.
                if (on) ShowContent(content);
            });
        }
    }

    protected override void OnPush()
    {
        base.OnPush();
        ActiveContent = DisplayTarget;
        // Refresh later calls ShowContent with the board that is already active, which counts as
        // staying and clears nothing. The rows of the last visit must therefore go here.
        ClearBoard();
    }

    protected override void OnShowBegin()
    {
        base.OnShowBegin();
        SeasonsUpdated.AddListener(this, OnSeasonsUpdated);
        Refresh();
    }

    void OnSeasonsUpdated()
    {
        if (Current?.SeasonId != shownSeason) Refresh();
    }

    void Refresh()
    {
        shownSeason = Current?.SeasonId ?? 0;
        cachedVault = LeaguesHelperComponent.GetSeasonVault();
        // A vault keeps the group's tab open even between tours. With neither, the tab is locked,
        // and a screen that was to open with it falls back to the world's board.
        tabs[0].Interactable = Current is not null || cachedVault is not null;
        if (!tabs[0].Interactable && ActiveContent == LeaderboardType.Bracket) ActiveContent = LeaderboardType.Top;
        RefreshSeasonPanelData();
        for (var i = 0; i < tabs.Length; i++) tabs[i].SetQuietly(Boards[i] == ActiveContent);
        ShowContent(ActiveContent);
    }

    protected override void OnUpdate()
    {
        if ((updateDelta += GameTime.Delta) >= 1) ShowTime();
    }

    void RefreshSeasonPanelData()
    {
        ShowTime();
        ShowTitle();
        leagueIcon.Sprite = LeaguesHelperComponent.GetLeagueBadge(LocalPlayer.LocalProfile.LeagueLevel);
        leagueName.Text = $"$FULL_LEAGUE_{LocalPlayer.LocalProfile.LeagueLevel}";
        vaultHeader.SetActive(cachedVault is not null);
        rewards.SetActive(cachedVault is null);
        if (cachedVault is not null) vaultPicture.Sprite = RewardLooks.VaultOf(cachedVault.Tier);
        // What follows needs a season; without one the earlier texts and pictures stay as they
        // are.
        if (Current is not { } season) return;
        seasonName.Text = season.Name ?? "";
        // If the picture isn't found, both images take the one that seasonPicture already has.
        seasonPicture.Sprite = emptyPicture.Sprite = Sprites.Find("parts/" + season.InfoTextureName) ?? seasonPicture.Sprite;
        faceMark.SetActive(season.AvatarGrantBracketLimit > 0);
        if (FaceOf(season) is { } face)
        {
            seasonAvatar.Sprite = CardLooks.Avatar(face.Texture);
            var texts = StringTableComponent.Instance!;
            faceNote = texts.LocalizeFormat("$TEXT_SEASON_FACE", texts.Localize(face.Name));
        }
        var prizes = TourRules.PrizesOf(season, Bracket.Title);
        for (var i = 0; i < topRewards.Length; i++)
        {
            topRewards[i].SceneObject.SetActive(i < prizes.Count);
            // Places beyond the number of prizes are hidden, so two groups leave a third place
            // empty. No season is passed, so these items don't show the face.
            if (i < prizes.Count) topRewards[i].SetData(prizes[i]);
        }
    }

    /// <summary>What a title adds to the winnings of raids; the lowest one adds nothing.</summary>
    public static string BonusOf(TitleRow title) => title.RaidsBoost is > 0 and var share
        ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_TOUR_TITLE_BONUS", share)
        : "";

    void ShowTitle()
    {
        titleIcon.Sprite = Sprites.Find("icons/" + Own.Image);
        titleText.Text = Own.Name;
        titleBonus.Text = BonusOf(Own);
        titleBonus.SceneObject.SetActive(titleBonus.Text != "");
    }

    void ShowTime()
    {
        updateDelta = 0;
        // Comes before Current is read, so that the timer goes by the renewed data.
        SeasonDataComponent.Instance?.Renew();
        timer.SetActive(Current is not null);
        timeLeft.Text = Utility.FormatTimerText(SeasonDataComponent.TimeToSeasonEnd(Current), animating: true);
    }

    /// <summary>Ignores the answer if the player has switched to another leaderboard.</summary>
    async void ShowContent(LeaderboardType content)
    {
        // Must be worked out before ActiveContent is overwritten. Reloading the same board keeps
        // its rows and the player's position; another board is cleared at once, so old rows don't
        // stand under the new tab while the answer is awaited.
        var stays = content == ActiveContent;
        ActiveContent = content;
        // Only these two are remembered for the next OnPush. A look at the group or the league
        // leaves the target unchanged.
        if (content is LeaderboardType.Top or LeaderboardType.Guild) DisplayTarget = content;
        if (!stays) ClearBoard();
        emptyText.Text = "$TEXT_START_BATTLE";
        if (content == LeaderboardType.Guild)
        {
            var answer = await House.WhileHandsAreTied(service => service.GetGuildLeaderboardEntries());
            // During the wait the screen may have stopped or the tab changed. In those cases, and
            // on errors, the board is left untouched.
            if (!IsRunning || content != ActiveContent || answer.BaseResponse is { HasErrors: true }) return;
            // ShowBoard hides this view when a board of players is empty, so it has to be brought
            // back for the guilds.
            seasonView.SetActive(true);
            podium.Show(answer.Entries, static (place, guild) => place.SetData(guild));
            board.Show(answer.Entries, answer.ThisGuildEntry, beginsAtOwn: false, (one, other) => one.Hash == other.Hash,
                (row, guild, isOwn) => row.SetData(guild, isOwn), stays);
        }
        else
        {
            var answer = await House.WhileHandsAreTied(service =>
                service.GetLeaderboardEntries(content, Current?.SeasonId ?? -1, Current?.Hash ?? ""));
            // Unlike for guilds, the active board isn't checked yet: NoteRank can use the group's
            // answer even if the player has moved on. Only the display depends on the check below.
            if (!IsRunning || answer.BaseResponse is { HasErrors: true }) return;
            NoteRank(content, answer);
            if (content == ActiveContent) ShowBoard(answer.ThisPlayerEntry, answer.Entries, answer.TotalEntriesCount, stays);
        }
    }

    void ClearBoard()
    {
        board.Clear();
        podium.Hide();
        emptyBoard.SetActive(false);
    }

    static void NoteRank(LeaderboardType board, LeaderboardEntriesResponse answer)
    {
        if (board != LeaderboardType.Bracket || Current is not { } season || answer.ThisPlayerEntry is not { } own) return;
        // A ranking of 0 counts as not noted yet. Once a rank is stored, later answers don't
        // replace it here.
        if (SeasonDataComponent.Instance!.GetPlayerRanking(season.SeasonId) == 0)
            SeasonDataComponent.Instance.AddPlayerRanking(season.SeasonId, own.Rank);
    }

    /// <summary>
    /// Needs the vault found by the last Refresh; the header is shown only when there is one.
    /// </summary>
    void OpenVault() => SeasonsHUDWidget.OpenSeasonVault(cachedVault!);

    void ShowTitles()
    {
        TelemetryUIInteraction.SendMessage("Tap", "Season", "LeagueInfo", "Modal");
        WeeklyTourInfoDialog.Open(LeaderboardType.Bracket);
    }

    void ShowInfo()
    {
        // The league's board explains the player's league; the other boards share one dialog,
        // which is told the active board.
        if (ActiveContent == LeaderboardType.League) LeagueInfoModalWindow.Open(LocalPlayer.LocalProfile.LeagueLevel);
        else WeeklyTourInfoDialog.Open(ActiveContent);
    }
}
