using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.UI;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient;

/// <summary>The player is at home, and no more dialogs will open on their own.</summary>
public sealed class YourFortressScreenEnteredIdleState : StaticBaseEvent<YourFortressScreenEnteredIdleState>;

/// <summary>
/// Shows what is waiting when the player comes home, one after the other, unless a tutorial is running: the daily bonus, vaults that have
/// no place of their own, a new level or league, then what has happened meanwhile.
/// </summary>
public sealed class YourFortressScreenFlow : IGameComponent
{
    const int AllStars = 3;

    public enum State { NotInHomeScreen, Idle, ShowingNews }

    State currentState;
    int raidsWon;
    bool isProud, hasRead, hasMoved;

    public static YourFortressScreenFlow? Instance { get; private set; }

    /// <summary>Something will begin as soon as the player comes home.</summary>
    public static bool AwaitsPlayer =>
        FTUEComponent.Instance is { HasActiveTutorial: true } or { HasLessonForHome: true }
        || DailyLoginBonusDialog.ShouldShow || VaultToOpen is not null || LevelUpWidget.HasNext;

    public bool IsIdle => currentState == State.Idle;

    static Vault? VaultToOpen => LocalPlayer.LocalProfile.CheckForVaultToOpen ?? LocalPlayer.LocalProfile.ForgottenVault;

    public void Create()
    {
        GameLoopEventInvoker.Instance.AddListener(this, UpdateEvent.Update, Update);
        GameModes.BattleComplete.AddListener(this, ended =>
        {
            isProud = ended.CombatResults.AttackerStars == AllStars;
            if (ended.CombatResults.AttackerStars > ended.CombatResults.DefenderStars) raidsWon++;
        });
        EventManager.Instance.AddListener<GameModeStateEnteredEvent>(this, () => hasRead = false);
        EventManager.Instance.AddListener<KingdomMapKick>(this, () => hasMoved = true);
        GameModes.DefenseBattleComplete.AddListener(this, ended => isProud = ended.CombatResults.DefenderStars == AllStars);
        Instance = this;
    }

    public void Destroy() => Instance = null;

    /// <summary>
    /// News, an offer, or the question how he likes the game. Whoever has just had something to read finds them the next time.
    /// </summary>
    public static bool OpenLetters() =>
        Instance is { hasRead: false } flow
        && FTUEComponent.Instance is not ({ HasActiveTutorial: true } or { HasPendingTutorial: true })
        && flow.Reads(
            NewsFeedManager.Instance!.ShowImage() || SpecialOffers.Instance!.ShowPendingSpecialOffer() || flow.AskForRating());

    bool Reads(bool hasOpened)
    {
        hasRead |= hasOpened;
        return hasOpened;
    }

    /// <summary>After a battle that could not have gone better, or several raids that were won.</summary>
    bool AskForRating()
    {
        var isGoodMoment = isProud || raidsWon >= Tuning.Client.WinStreakForRateUs;
        if (!isGoodMoment || !RateUsDialog.CanShow) return false;
        (isProud, raidsWon) = (false, 0);
        return Open<RateUsDialog>();
    }

    void Update()
    {
        if (GameMenu.Instance is not { } menu
            || GameModeStateMachineContainer.Instance?.StateMachine.IsInState(typeof(ZarnCore.GameModes.GameModeYourFortressState)) != true)
        {
            currentState = State.NotInHomeScreen;
            return;
        }
        var isCovered = Menu.Screen is not YourFortressScreen { IsInShownState: true } || !menu.IsInView;
        if (isCovered || OpenNext() || OpenLetters())
        {
            currentState = State.ShowingNews;
            return;
        }
        OpenNewGround();
        if (currentState == State.Idle) return;
        currentState = State.Idle;
        YourFortressScreenEnteredIdleState.SendMessage();
    }

    /// <summary>A level that the player has reached at home, such as by an upgrade, can let him build on more ground.</summary>
    static void OpenNewGround()
    {
        if (Grid.Instance is not { IsDeserialized: true, PlayerUnlockLevels: { } levels } grid) return;
        var next = grid.FortressUnlockLevel + 1;
        if (next >= levels.Count || levels[next] > LocalPlayer.LocalProfile.Level) return;
        UpdateFortressProgression.SendMessage(next);
        PlayFortressUnlockAnimation.SendMessage(next);
    }

    /// <summary>The kingdom map shows the same.</summary>
    public static bool OpenNext() => Instance!.Reads(OpenWhatWaits());

    static bool OpenWhatWaits()
    {
        if (IsForLater) return false;
        if (Instance!.hasMoved)
        {
            Instance.TellOfMove();
            return true;
        }
        if (DailyLoginBonusDialog.ShouldShow) return Open<DailyLoginBonusDialog>();
        if (VaultToOpen is { } vault) return VaultRewardsScreen.BeginOpenVault(vault);
        return LevelUpWidget.ShowNext()
            || LeaguePromotionWidget.ShowChange()
            || GameComponentFactory.Instance.TryGetComponent<RecentActivityComponent>(out var activity)
                && activity.CheckIsWorthTelling()
                && Open<OfflineActivityWidget>();
    }

    /// <summary>The player's hold has lost its place on the kingdom map. At home he can get ready for the next raid at once.</summary>
    async void TellOfMove()
    {
        hasMoved = false;
        await Menu.Tell("$KINGDOM_MAPMOVE_TITLE", "$KINGDOM_MAPMOVE_DESC");
        if (!KingdomsStateContainer.IsInKingdoms) GameMenu.TransitionToBuildMode();
    }

    /// <summary>A lesson comes first, unless it says otherwise.</summary>
    static bool IsForLater => FTUEComponent.Instance is { } lessons
        && (lessons.HasPendingTutorial
            || lessons.HasActiveTutorial
            && !lessons.ActiveTutorialHasFlags((int)FTUEMetadataFlags.DoNotDisableOfflineActivityWidget)
            || lessons.AnyIncompleteTutorialHasFlags((int)FTUEMetadataFlags.DisableOfflineActivityWidgetIfThisTutorialIsUnfinished));

    static bool Open<T>() where T : FluidLayout
    {
        Menu.Open<T>();
        return true;
    }
}
