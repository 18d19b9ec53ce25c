using Engine;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.GameModes;
using ZarnCore.Seasons;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.UI;

/// <summary>Shows the weekly tour: its topic, its prizes, and the leaderboards of the player's group, his league and the world.</summary>
public sealed class SeasonsScreen : GameScreen
{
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
    public required FluidViewPool<LeaderboardItem> leaderboard;

    // details of the season
    public FluidImage seasonPicture = null!, seasonAvatar = null!, titleIcon = null!, vaultPicture = null!;
    public FluidText seasonName = null!, timeLeft = null!, titleText = null!, titleBonus = null!;
    public FluidButton infoButton = null!, titleButton = null!, allRewardsButton = null!, openVaultButton = null!;
    public SceneObject timer = null!, vaultHeader = null!, rewards = null!;
    public SeasonRewardItem[] topRewards = [];

    /// <summary>The season's face is a prize. A press tells for whom.</summary>
    public FluidButton faceButton = null!;
    public SceneObject faceMark = null!;

    // the leaderboard
    public FluidScrollRect scroll = null!;
    public SceneObject moversLine = null!, emptyBoard = null!;
    public FluidText movers = null!, emptyText = null!;
    public FluidButton battleButton = null!;

    /// <summary>Shown below the list while the player's own row isn't visible.</summary>
    public LeaderboardItem ownRow = null!;

    /// <summary>Null if the player's rank is too low for the leaderboard.</summary>
    LeaderboardItem? ownItem;

    bool isPlaced;
    int shownSeason;
    string faceNote = "";
    Vault? cachedVault;
    float updateDelta;

    public LeaderboardType ActiveContent { get; private set; }

    /// <summary>The leaderboard with which the screen opens.</summary>
    public LeaderboardType DisplayTarget { get; set; }

    /// <summary>The row of the player's title in the rules.</summary>
    public static int GetRankIndex() => Math.Max(0, WeeklyTourDataFacade.Instance.GetIndex(Bracket.Title));

    static Season? Current => SeasonDataComponent.Instance?.GetSeasonFromPlacement(SeasonPlacement.Current, EventType.Tour);
    static FluidLayoutStack Screens => GameMenu.Instance!.GetStack(GameMenuLayoutCollectionID.Screen);
    static SeasonTourBracket Bracket => LocalPlayer.LocalProfile.SeasonTourBracket;

    public void ShowBoard(LeaderboardEntry? own, IReadOnlyList<LeaderboardEntry> entries, int players)
    {
        leaderboard.ReleaseAll();
        (ownItem, isPlaced) = (null, own is not null);
        var isBracket = ActiveContent == LeaderboardType.Bracket;
        var prizes = isBracket && Current is { } season ? TourRules.PrizesOf(season, own?.Title ?? 0) : [];
        foreach (var entry in entries)
        {
            var item = leaderboard.Acquire(scroll.Content!, item => Fill(item, entry));
            if (entry.PlayerId == own?.PlayerId) ownItem = item;
        }
        if (own is not null) Fill(ownRow, own);
        var (rise, _) = TourRules.MoversIn(players);
        moversLine.SetActive(
            isBracket && rise > 0 && entries.Count > rise && TourRules.CalculateBracketChange(1, Bracket.Title, players) != Bracket.Title);
        moversLine.Transform.SiblingIndex = Math.Min(rise, entries.Count);
        movers.Text = StringTableComponent.Instance!.LocalizeFormat("$TEXT_SEASON_RISE", rise);
        emptyBoard.SetActive(entries.Count == 0);
        scroll.VerticalNormalizedPosition = 1;

        void Fill(LeaderboardItem item, LeaderboardEntry entry)
        {
            var title = entry.Title ?? 0;
            var isOwn = entry.PlayerId == own?.PlayerId;
            item.SetData(entry, isOwn, prizes.Find(prize => entry.Rank <= prize.HighRank),
                isBracket ? TourRules.CalculateBracketChange(entry.Rank, title, players).CompareTo(title) : 0);
        }
    }

    public void ShowGuilds(GuildLeaderboardEntry? own, IReadOnlyList<GuildLeaderboardEntry> entries)
    {
        leaderboard.ReleaseAll();
        (ownItem, isPlaced) = (null, own is not null);
        foreach (var entry in entries)
        {
            var item = leaderboard.Acquire(scroll.Content!, item => item.SetData(entry, entry.Hash == own?.Hash));
            if (entry.Hash == own?.Hash) ownItem = item;
        }
        if (own is not null) ownRow.SetData(own, isOwn: true);
        scroll.VerticalNormalizedPosition = 1;
    }

    protected override void InitViews()
    {
        exitButton.Clicked.Add(PopThisLayout);
        infoButton.Clicked.Add(ShowInfo);
        titleButton.Clicked.Add(ShowTitles);
        allRewardsButton.Clicked.Add(() => Screens.PushLayout(GameMenu.Instance!.GetLayout<SeasonRewardsModalWindow>(), callHide: false));
        battleButton.Clicked.Add(() => GameModeStateMachineContainer.SetNextState(typeof(GameModeBattleSetupState)));
        openVaultButton.Clicked.Add(OpenVault);
        faceButton.Clicked.Add(() => GameMenu.Instance!.ToolTip(faceButton.Transform.Position, faceNote));
        for (var i = 0; i < tabs.Length; i++)
        {
            var board = Boards[i];
            tabs[i].Changed.Add(on =>
            {
                if (on) ShowContent(board);
            });
        }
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
        cachedVault = LeaguesHelperComponent.GetSeasonVault(EventType.Tour);
        tabs[0].Interactable = Current is not null || cachedVault is not null;
        if (!tabs[0].Interactable && DisplayTarget == LeaderboardType.Bracket) DisplayTarget = LeaderboardType.Top;
        RefreshSeasonPanelData();
        for (var i = 0; i < tabs.Length; i++) tabs[i].SetQuietly(Boards[i] == DisplayTarget);
        ShowContent(DisplayTarget);
    }

    protected override void OnUpdate()
    {
        // the row's position is known only after the list was laid out
        ownRow.SceneObject.SetActive(isPlaced && !(ownItem is not null && IsInSight(ownItem.RectTransform)));
        if ((updateDelta += GameTime.Delta) >= 1) ShowTime();
    }

    protected override bool OnBackButtonPressed()
    {
        PopThisLayout();
        return true;
    }

    void RefreshSeasonPanelData()
    {
        ShowTime();
        ShowTitle();
        leagueIcon.Sprite = LeaguesHelperComponent.GetLeagueBadge(LocalPlayer.LocalProfile.LeagueLevel);
        vaultHeader.SetActive(cachedVault is not null);
        rewards.SetActive(cachedVault is null);
        if (cachedVault is not null) vaultPicture.Sprite = RewardLooks.VaultOf(cachedVault.Tier);
        if (Current is not { } season) return;
        seasonName.Text = season.Name ?? "";
        seasonPicture.Sprite = Sprites.Find("parts/" + season.InfoTextureName) ?? seasonPicture.Sprite;
        faceMark.SetActive(season.AvatarGrantBracketLimit > 0);
        if (season.InfoAvatarIds is [var avatar, ..] && AvatarDataFacade.Instance.GetIndex(avatar) is >= 0 and var row)
        {
            seasonAvatar.Sprite = CardLooks.Avatar(AvatarDataFacade.Instance.GetTextureName(row));
            faceNote = StringTableComponent.Instance!.LocalizeFormat("$TEXT_SEASON_FACE", AvatarDataFacade.Instance.GetDisplayName(row));
        }
        var prizes = TourRules.PrizesOf(season, Bracket.SeasonId == season.SeasonId ? Bracket.Title : 0);
        for (var i = 0; i < topRewards.Length; i++)
        {
            topRewards[i].SceneObject.SetActive(i < prizes.Count);
            if (i < prizes.Count) topRewards[i].SetData(prizes[i]);
        }
    }

    /// <summary>What a title adds to the winnings of raids; the lowest one adds nothing.</summary>
    public static string BonusOf(int title) => WeeklyTourDataFacade.Instance.GetRaidsBoost(title) is > 0 and var share
        ? StringTableComponent.Instance!.LocalizeFormat("$TEXT_TOUR_TITLE_BONUS", share)
        : "";

    void ShowTitle()
    {
        var (row, titles) = (GetRankIndex(), WeeklyTourDataFacade.Instance);
        titleIcon.Sprite = Sprites.Find("icons/" + titles.GetImageName(row));
        titleText.Text = titles.GetTitleString(row);
        titleBonus.Text = BonusOf(row);
    }

    void ShowTime()
    {
        updateDelta = 0;
        SeasonDataComponent.Instance?.RenewTour();
        timer.SetActive(Current is not null);
        timeLeft.Text = Utility.FormatTimerText(SeasonDataComponent.TimeToSeasonEnd(Current), animating: true);
    }

    /// <summary>Ignores the answer if the player has switched to another leaderboard.</summary>
    void ShowContent(LeaderboardType board)
    {
        ActiveContent = board;
        if (board is LeaderboardType.Top or LeaderboardType.Guild) DisplayTarget = board;
        leaderboard.ReleaseAll();
        (ownItem, isPlaced) = (null, false);
        moversLine.SetActive(false);
        emptyBoard.SetActive(false);
        emptyText.Text = "$TEXT_START_BATTLE";
        if (BackendManager.Instance?.Communicator is not { } backend) return;
        BlockInputCountInc.SendMessage();
        if (board == LeaderboardType.Guild)
        {
            backend.GetGuildLeaderboardEntries(answer =>
        {
            BlockInputCountDec.SendMessage();
            if (IsRunning && board == ActiveContent && answer.BaseResponse is not { HasErrors: true })
                ShowGuilds(answer.ThisGuildEntry, answer.Entries);
        });
        }
        else backend.GetLeaderboardEntries(board, Current?.SeasonId ?? -1, Current?.Hash ?? "", answer =>
        {
            BlockInputCountDec.SendMessage();
            if (!IsRunning || answer.BaseResponse is { HasErrors: true }) return;
            NoteRank(board, answer);
            if (board == ActiveContent) ShowBoard(answer.ThisPlayerEntry, answer.Entries, answer.TotalEntriesCount);
        });
    }

    static void NoteRank(LeaderboardType board, LeaderboardEntriesResponse answer)
    {
        if (board != LeaderboardType.Bracket || Current is not { } season || answer.ThisPlayerEntry is not { } own) return;
        if (SeasonDataComponent.Instance!.GetPlayerRanking(season.SeasonId) == 0)
            SeasonDataComponent.Instance.AddPlayerRanking(season.SeasonId, own.Rank);
    }

    bool IsInSight(RectTransform row)
    {
        var (seen, wanted) = (scroll.Viewport.ScreenRect, row.ScreenRect);
        return wanted.Center.Y >= seen.Y && wanted.Center.Y <= seen.Max.Y;
    }

    void OpenVault() => SeasonsHUDWidget.OpenSeasonVault(cachedVault!);

    void ShowTitles()
    {
        TelemetryUIInteraction.SendMessage("Tap", "Season", "LeagueInfo", "Modal");
        WeeklyTourInfoDialog.Open(LeaderboardType.Bracket);
    }

    void ShowInfo()
    {
        if (ActiveContent == LeaderboardType.League) LeagueInfoModalWindow.Open(LocalPlayer.LocalProfile.LeagueLevel);
        else WeeklyTourInfoDialog.Open(ActiveContent);
    }
}
