/*
 * Runs the end of a battle as a chain of steps taken from animatorBindings. OnShowBegin reads the
 * results, fills both sides and enters the first step; after that, OnUpdate or a press moves on to
 * the step's NextState through StateTransition. Rewards arrive on their own path through
 * SetRewards, and the RevealResults step holds the chain until they are there. The animation calls
 * back into this class to show stars, play sounds and display rewards. The chain ends in
 * TriggerCombatEnd, which sends the message that finishes the battle.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Audio;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>
/// The names are also the names of the animator's states, so renaming one means renaming the other.
/// StateTransition never enters RevealResults or End: the first is replaced by ShowWin or ShowLoss,
/// the second ends the battle.
/// </summary>
public enum CombatResultsSequenceState
{
    BannersEnter, StarSummary, DeclareWinner, RevealResults, ShowLoss, ShowWin, Boss, End, Outpost, Challenge,
}

public enum StarResultsTransitionType
{
    /// <summary>Continues when the animation has ended.</summary>
    AutoAdvance,
    /// <summary>
    /// Stays until the player presses the proceed button or goes back.
    /// </summary>
    WaitForInput,
}

/// <summary>A step of the result sequence. The animator plays the state with the same name.</summary>
public sealed record CombatResultsStateBinding(
    CombatResultsSequenceState State, StarResultsTransitionType AutoAdvance, bool AllowSkip, CombatResultsSequenceState NextState)
{
    public string AnimatorStateName => State.ToString();
}

/// <summary>Shows the result of a battle: the stars of both sides one after another, then the winner and the rewards.</summary>
public sealed class CombatResultsScreen : FluidLayout
{
    /// <summary>
    /// The share of an animation that a skip jumps to. The last tenth still plays, and from there
    /// on IsUnderWay is false, so another skip does nothing.
    /// </summary>
    const float SkipTo = 0.9f;
    /// <summary>
    /// The key of the preference that counts the tips shown so far.
    /// </summary>
    const string TipsTold = "TipsAfterDefeat";

    /// <summary>The numbers of the tips that help after a battle that wasn't won, the most useful first.</summary>
    static readonly int[] TipsForRaiders = [5, 13, 4, 1, 12, 15, 6, 2, 3, 0], TipsForOwners = [9, 7, 10, 8, 11];

    public required CombatResultsStateBinding[] animatorBindings;
    public required Color friendlyColor, enemyColor;

    /// <summary>The player's own side stands left.</summary>
    public required PlayerInfoContainer own, other;
    public required RewardsContainer rewardScreen;
    public required VisitBoards visit;

    /// <summary>Takes the place of both players after a fight against a gatekeeper.</summary>
    public required BossGroup bossGroup;

    /// <summary>Covers the whole screen, so that a press anywhere shows the rest at once.</summary>
    public required FluidButton fsExitResultsButton;

    public required FluidButton proceed;
    public required FluidText outcome, reason, tipText;

    /// <summary>Below the way on, after a defeat.</summary>
    public required SceneObject tip;

    /// <summary>It is grey after a defeat.</summary>
    public required FluidImage ribbon;

    /// <summary>Medals that fly from a star to their tile.</summary>
    public required SceneObject medalTemplate;

    /// <summary>The light behind a victory.</summary>
    public required SceneObject glory;

    /// <summary>One for each star.</summary>
    public required ClipData[] starEarningClips;

    public required ClipData drumrollClip, winClip, loseClip;

    readonly List<string> heroNames = [], deadHeroes = [];
    readonly List<CombatSummaryItem> summary = [];
    /// <summary>
    /// Null means that the rewards haven't arrived yet, while an empty collection means that there
    /// are none. StateTransition relies on the difference.
    /// </summary>
    IReadOnlyCollection<Reward>? rewardsReceieved;
    CombatResults results = null!;
    CombatResultsStateBinding sequenceState = null!;
    bool rewardsDisplayed, showRewardsAsSoonAsAvailable;
    /// <summary>
    /// How many stars have been shown, which is also the index of the next one. SkipAnim uses it to
    /// show the rest.
    /// </summary>
    int starsShown;

    /// <summary>
    /// The player's own side stands left in each battle, so which container belongs to the attacker
    /// depends on who defended.
    /// </summary>
    PlayerInfoContainer Attacker => IsCombatDefensive ? other : own;
    PlayerInfoContainer Defender => IsCombatDefensive ? own : other;

    static CombatMetadataComponent Battle => CombatMetadataComponent.Instance!;
    static CombatOutcome Outcome => Accessors.CombatGameMode!.CombatOutcome;

    /// <summary>The campaign's map only counts the stars of victories.</summary>
    static bool KeepsStars => !Battle.IsCampaign || Outcome == CombatOutcome.Victory;

    static KingdomBattleInfo.KingdomAttackType? AttackType => KingdomBattleInfo.Current?.AttackType;

    /// <summary>Whether the player was the defender.</summary>
    public static bool IsCombatDefensive => CombatUtilities.GetCombatType() switch
    {
        CombatType.Challenge or CombatType.DefenseCampaign => true,
        CombatType.Replay => DefendingPlayer.Instance?.Profile?.PlayerId == LocalPlayer.LocalProfile.PlayerId,
        _ => false,
    };

    /// <summary>Called by the animation for each star.</summary>
    public void SetResultAnimation(int star)
    {
        // Stars count from 0, so after star 0 one has been shown.
        starsShown = star + 1;
        var attackerWon = star switch { 0 => results.AttackerStar1, 1 => results.AttackerStar2, _ => results.AttackerStar3 };
        // The defender wins a star for each fallen hero. As GatherHeroes puts the fallen first,
        // two fallen heroes give stars 0 and 1. A star without a hero at its index isn't won.
        var defenderWon = star < heroNames.Count && deadHeroes.Contains(heroNames[star]);
        // After a surrender the count no longer matters: each star goes to the side that isn't the
        // player's.
        if (results.CompleteCondition == CombatCompleteCondition.Surrender)
        {
            attackerWon = IsCombatDefensive;
            defenderWon = !IsCombatDefensive;
        }
        Attacker.SetResultAnimation(star, attackerWon);
        Defender.SetResultAnimation(star, defenderWon);
        if (attackerWon) AudioManager.Instance?.PlayUIAudio(starEarningClips[star]);
    }

    /// <summary>Called by the animation while nobody knows yet who has won. Whoever has left or given up knows.</summary>
    public void PlayDrumroll()
    {
        if (results.CompleteCondition is not (CombatCompleteCondition.Invalid or CombatCompleteCondition.Surrender))
            AudioManager.Instance?.PlayUIAudio(drumrollClip);
    }

    /// <summary>
    /// Called by the animation when the outcome is shown. A draw has no sound, and whoever leaves a gatekeeper standing hasn't lost.
    /// </summary>
    public void PlayWinLoseClip()
    {
        AudioManager.Instance?.StopUIAudio(drumrollClip);
        if (Outcome == CombatOutcome.Victory) AudioManager.Instance?.PlayUIAudio(winClip);
        else if (Outcome == CombatOutcome.Loss && sequenceState.State != CombatResultsSequenceState.Boss)
            AudioManager.Instance?.PlayUIAudio(loseClip);
    }

    /// <summary>Also called by the last steps of the animation.</summary>
    public void DisplayRewards()
    {
        // Several callers may ask for the rewards, but they are shown once for each battle. Fights
        // against a gatekeeper show their damage in bossGroup instead.
        if (rewardsDisplayed
            || AttackType is KingdomBattleInfo.KingdomAttackType.GateKeeper or KingdomBattleInfo.KingdomAttackType.GateKeeper2)
        {
            return;
        }
        // Leaves rewardsDisplayed false when there is nothing to show, so that a later call can
        // still succeed once SetRewards has filled the lists.
        if (rewardsReceieved is not { Count: > 0 } && summary.Count == 0 && !Battle.IsGoddessChallenge) return;
        EventManager.Instance.SendEvent(new CombatResultEvent(CombatResultEvent.Type.StarResultsEnd));
        rewardsDisplayed = true;
        rewardScreen.SceneObject.SetActive(true);
        rewardScreen.DisplayRewards(rewardsReceieved ?? [], summary);
        // The item's index in the summary is also used to find its tile. Lost medals have a
        // negative count, so nothing flies for them.
        if (summary.FindIndex(item => item is { Icon: "medals", Count: > 0 }) is >= 0 and var medals)
            own.EmitFromWonStars(medalTemplate, rewardScreen.PlaceOf(medals));
    }

    /// <summary>
    /// Skips the current animation. It never leaves: whoever was just throwing cards would never learn what he has won.
    /// </summary>
    public void SkipAnim()
    {
        if (!IsUnderWay) return;
        // The jump can pass the moments at which the animation would show the remaining stars, so
        // they are shown here first. Each call raises starsShown by one, which ends the loop: with
        // one of three shown, it runs for stars 1 and 2.
        if (sequenceState.State == CombatResultsSequenceState.StarSummary)
            while (starsShown < starEarningClips.Length) SetResultAnimation(starsShown);
        Animator!.Play(sequenceState.AnimatorStateName, 0, SkipTo);
    }

    /// <summary>
    /// Goes to the given step, after working out what RevealResults and End stand for.
    /// </summary>
    public void StateTransition(CombatResultsSequenceState target)
    {
        if (target == CombatResultsSequenceState.RevealResults)
        {
            // Without rewards the current step simply stays. An automatic step asks again in each
            // update once its animation has ended, so the sequence continues as soon as SetRewards
            // has run.
            if (rewardsReceieved is null) return;
            DisplayRewards();
            // A tie shares the step of a victory; the texts and the ribbon set in OnShowBegin tell
            // them apart.
            target = Outcome is CombatOutcome.Victory or CombatOutcome.Tie
                ? CombatResultsSequenceState.ShowWin
                : CombatResultsSequenceState.ShowLoss;
        }
        if (target == CombatResultsSequenceState.End) TriggerCombatEnd();
        else Enter(target);
    }

    public void TriggerCombatEnd()
    {
        // Empties the buttons before sending the message, so that a second press can't finish the
        // battle twice.
        fsExitResultsButton.Clicked.Clear();
        proceed.Clicked.Clear();
        CombatExitEventFinishBattle.SendMessage();
    }

    /// <summary>
    /// Prepares the screen for one battle. The order matters: results must be read before Reason,
    /// ShowSides and ShowBoss use it, and the rewards must be reset before SetRewards may fill them
    /// again.
    /// </summary>
    protected override void OnShowBegin()
    {
        bossGroup.Init();
        fsExitResultsButton.Clicked.Add(SkipAnim);
        proceed.Clicked.Add(Proceed);
        results = ZarnCore.Accessors.CombatSim!.VictoryConditions.CombatResults;
        if (Battle.IsGoddessChallenge) TelemetryCompleteGoddessChallenge.SendMessage(results);
        (rewardsDisplayed, rewardsReceieved, starsShown) = (false, null, 0);
        rewardScreen.SceneObject.SetActive(false);
        outcome.Text = Outcome switch
        {
            CombatOutcome.Victory => "$COMBAT_RESULT_WIN",
            CombatOutcome.Loss => "$COMBAT_RESULT_LOSE",
            _ => "$COMBAT_RESULT_TIE",
        };
        ribbon.Material = Outcome == CombatOutcome.Loss ? Ui.Greyed : null;
        reason.Text = Reason();
        glory.SetActive(Outcome == CombatOutcome.Victory);
        tip.SetActive(Outcome is CombatOutcome.Loss or CombatOutcome.Tie);
        if (tip.ActiveSelf) ShowNextTip();
        ShowSides();
        // Comes after the outcome's text is set, because a gatekeeper left standing replaces that
        // text with its name.
        ShowBoss(KingdomBattleInfo.Current is { IsGateKeeper: true });

        // True for an attack on a fortress, for an ordinary attack outside the kingdom battles,
        // and for the defence campaign. Other battles show only the players' names and start at a
        // step of their own.
        var decidedByStars = AttackType == KingdomBattleInfo.KingdomAttackType.Fortress
            || KingdomBattleInfo.Current is null && CombatStateContainer.CategoryType == CombatStateContainer.Category.Attack
            || CombatUtilities.GetCombatType() == CombatType.DefenseCampaign;
        // Must be set before SetRewards can run below, because that method reads it to decide
        // whether to show the rewards at once. Battles with stars wait for the sequence instead,
        // so that the rewards don't give the outcome away.
        showRewardsAsSoonAsAvailable = !decidedByStars;
        Attacker.ShowStarsAndRequirements(decidedByStars);
        Defender.ShowStarsAndRequirements(decidedByStars);
        visit.Clear();
        if (Battle.IsGoddessChallenge) visit.Show(Battle.Challenge!, results.RoomsDestroyed, Defender, Attacker);

        // Rewards can arrive before or after the screen opens. The listener catches the later
        // ones, and the check of the game mode's state below picks up those that are already
        // there.
        CombatRewardsReceived.AddListener(this, SetRewards);
        ICombatResultsState? state = GameComponentFactory.Instance.TryGetComponent<GameModeAttackResultsState>(out var attack) ? attack
            : GameComponentFactory.Instance.TryGetComponent<GameModeDefenseResultsState>(out var defense) ? defense : null;
        if (state is { HasReceivedRewards: true }) SetRewards(state.Rewards!, state.Stats);
        // A battle decided by stars starts at the first binding, so the order of animatorBindings
        // matters there. The others start at Challenge without a kingdom battle, at Boss against a
        // gatekeeper, and otherwise at Outpost.
        Enter(decidedByStars ? animatorBindings[0].State
            : KingdomBattleInfo.Current is null ? CombatResultsSequenceState.Challenge
            : KingdomBattleInfo.Current.IsGateKeeper ? CombatResultsSequenceState.Boss
            : CombatResultsSequenceState.Outpost);
    }

    /// <summary>
    /// Takes back what OnShowBegin connected and filled, so that the next battle doesn't add a
    /// second set of handlers to the buttons.
    /// </summary>
    protected override void OnHideEnd()
    {
        fsExitResultsButton.Clicked.Clear();
        proceed.Clicked.Clear();
        rewardScreen.Clear();
        visit.Clear();
        bossGroup.DeInit();
    }

    /// <summary>
    /// The first press skips a running animation, the next goes on if the step waits for input. The
    /// press counts as handled even when neither applies, so it never closes the screen by itself.
    /// </summary>
    protected override bool OnBackButtonPressed()
    {
        if (IsUnderWay) SkipAnim();
        else if (sequenceState.AutoAdvance == StarResultsTransitionType.WaitForInput) Proceed();
        return true;
    }

    protected override void OnUpdate()
    {
        // Checks the name of the playing state too, so that the finished time of the previous
        // animation can't end a step that has just been entered.
        if (sequenceState.AutoAdvance == StarResultsTransitionType.AutoAdvance
            && Animator!.IsIn(sequenceState.AnimatorStateName)
            && Animator.NormalizedTime >= 1)
        {
            StateTransition(sequenceState.NextState);
        }
    }

    /// <summary>
    /// False for a step that can't be skipped, even while its animation plays; the back button then
    /// goes on at once if the step waits for input.
    /// </summary>
    bool IsUnderWay => sequenceState.AllowSkip && Animator!.NormalizedTime < SkipTo;

    void Proceed() => StateTransition(sequenceState.NextState);

    void ShowNextTip()
    {
        // Both lists share one count, which keeps growing, and the remainder picks the tip: after
        // 12 tips a raider gets index 12 % 10 = 2, which is hint 4, and an owner index 12 % 5 = 2,
        // which is hint 10.
        var (tips, told) = (IsCombatDefensive ? TipsForOwners : TipsForRaiders, Preferences.GetInt(TipsTold));
        tipText.Text = $"$LOADING_HINT_{tips[told % tips.Length]}";
        Preferences.SetInt(TipsTold, told + 1);
    }

    /// <summary>
    /// Each state that is passed in needs its own entry in animatorBindings, since the result of
    /// the search is used without a check.
    /// </summary>
    void Enter(CombatResultsSequenceState state)
    {
        sequenceState = Array.Find(animatorBindings, binding => binding.State == state)!;
        Animator!.Play(sequenceState.AnimatorStateName);
    }

    /// <summary>
    /// Stores the rewards, which lets RevealResults go on, and builds the summary anew, so that a
    /// repeated call doesn't double its lines. The display comes last because it takes the finished
    /// summary.
    /// </summary>
    void SetRewards(List<Reward> rewards, List<CombatStat>? stats)
    {
        rewardsReceieved = rewards;
        summary.Clear();
        foreach (var stat in stats ?? []) Summarize(stat.Type, stat.Count);
        if (Battle.IsGoddessChallenge && Outcome == CombatOutcome.Victory)
        {
            var points = Tuning.Game.BonusPointsPerChallenge;
            summary.Add(new("vault", points, "$RESULT_BONUS_TIP"));
        }
        Summarize(CombatStatType.Mission, ProgressionToastFactory.Instance?.GetMissionPlusWithProgress().Count ?? 0);
        // Added directly, because Summarize drops a count of zero.
        if (IsVaultMissing(rewards)) summary.Add(new("vault", 0, "$RESULT_VAULTS_FULL_TIP", "$TEXT_VAULTS_FULL"));
        if (showRewardsAsSoonAsAvailable) DisplayRewards();
    }

    /// <summary>A victory over a neighbour brings a vault, if there is a place for it.</summary>
    static bool IsVaultMissing(List<Reward> rewards) =>
        Outcome == CombatOutcome.Victory && !IsCombatDefensive && !Battle.IsCampaign
        && AttackType is null or KingdomBattleInfo.KingdomAttackType.Fortress
        && !LocalPlayer.LocalProfile.HasRoomForVault && !rewards.Exists(RewardLooks.IsVault);

    /// <summary>The numbers are negative if the player lost medals or season points.</summary>
    void Summarize(CombatStatType type, int count)
    {
        if (count == 0) return;
        // Kinds of statistics that aren't listed get no line. Only damage is turned positive; the
        // others keep their sign.
        CombatSummaryItem? item = type switch
        {
            CombatStatType.Medals => new("medals", count, "$RESULT_MEDALS_TIP"),
            CombatStatType.VictoryPoints => new("season", count, "$RESULT_SEASON_TIP"),
            CombatStatType.Mission => new("missions", count, "$RESULT_ERRANDS_TIP"),
            CombatStatType.KingdomsDamage => new("attack", Math.Abs(count), "$RESULT_DAMAGE_TIP"),
            _ => null,
        };
        if (item is not null) summary.Add(item);
    }

    /// <summary>
    /// Joins the reason and a remark to "reason · remark". Without a string table or a remark, the
    /// reason's key is returned as it is.
    /// </summary>
    string Reason()
    {
        var reason = CombatRendererEndGame.ReasonOf(results.CompleteCondition);
        if (StringTableComponent.Instance is not { } texts || Besides(texts) is not { } more) return reason;
        return $"{texts.SafeLocalize(reason)} · {more}";
    }

    /// <summary>
    /// That the stars aren't kept, or count for more than the seat, how much gold the player has passed by, what was taken of a camp that
    /// still stands, or how many visitors were beaten.
    /// </summary>
    string? Besides(StringTableComponent texts)
    {
        // The first remark that fits wins, so the order of these checks is their priority.
        if (!KeepsStars && results.AttackerStars > 0) return texts.SafeLocalize("$TEXT_STARS_NEED_VICTORY");
        if (results.AttackerStar3 && results.AttackerStars <= results.DefenderStars) return texts.SafeLocalize("$TEXT_STARS_DECIDE");
        if (results.AttackerStar3 && !IsCombatDefensive && results.CurrencyRecovered.GetLeft(RewardType.Gold) is > 0 and var left)
            return texts.LocalizeFormat("$TEXT_GOLD_LEFT", left);
        // Whole percent, rounded down: 3 of 8 objectives give 300 / 8 = 37. The lower bound of 1
        // avoids a division by zero when there were no objectives.
        if (KingdomBattleInfo.IsAgainstOutpost && KingdomBattleInfo.Current is { IsGateKeeper: false } && Outcome != CombatOutcome.Victory)
            return texts.LocalizeFormat("$TEXT_PLUNDERED", results.ObjectivesDestroyed * 100 / Math.Max(1, results.ObjectivesPossible));
        if (Battle is not { IsGoddessChallenge: true, Challenge.TroopCount: var all }) return null;
        // The minimum keeps the number of beaten visitors from exceeding their total.
        return texts.LocalizeFormat("$TEXT_VISITORS_BEATEN", Math.Min(all, ZarnCore.Accessors.CombatSim!.VictoryConditions.Fallen), all);
    }

    void ShowSides()
    {
        own.StarsAreKept = KeepsStars;
        own.SetColors(friendlyColor);
        other.SetColors(enemyColor);
        // In the defence mode the attacker is described by the challenge instead of a player's
        // profile. Its level can carry a sign, which isn't shown.
        if (Battle is { IsDefenseMode: true, Challenge: { } challenge })
            Attacker.SetPlayerProfile(challenge.Title, Math.Abs(challenge.Level), challenge.Avatar);
        else if (GameModeCombatBaseState.Instance?.Attack is { } attack) Attacker.SetPlayerProfile(attack.Attacker);
        if (DefendingPlayer.Instance?.Profile is { } owner) Defender.SetPlayerProfile(owner);

        Attacker.SetStarRequirements(CombatVictoryConditionsHelper.StarRequirements(ZarnCore.Accessors.CombatSim!.VictoryConditions));
        // Must run before the defender's requirements are written, because they list one text for
        // each name in heroNames, at the index that SetResultAnimation later uses for the star.
        GatherHeroes();
        Defender.SetStarRequirements(
            [.. heroNames.Select(name => StringTableComponent.Instance?.LocalizeFormat(
                results.CompleteCondition == CombatCompleteCondition.Surrender
                    ? "$TEXT_DEFENDER_STAR_SURRENDERED"
                    : "$TEXT_DEFENDER_STAR_REQUIREMENT", name) ?? name)]);
    }

    /// <summary>
    /// Swaps the normal pieces for the gatekeeper's. It also has to run with false, to bring back
    /// the pieces that an earlier fight has hidden.
    /// </summary>
    void ShowBoss(bool fought)
    {
        foreach (var piece in (Component[])[Attacker, Defender, proceed, fsExitResultsButton]) piece.SceneObject.SetActive(!fought);
        bossGroup.SceneObject.SetActive(fought);
        if (!fought) return;
        if (Outcome != CombatOutcome.Victory) outcome.Text = KingdomsAttackUIInfo.BossNameKey;
        bossGroup.SetData(results.Damage, DefendingPlayer.Instance?.BattleId ?? "", results.CompleteCondition);
    }

    /// <summary>Collects the heroes' names: first the fallen ones in the order in which they fell, then the others.</summary>
    void GatherHeroes()
    {
        deadHeroes.Clear();
        deadHeroes.AddRange(results.HeroesKilled.Select(CardLooks.NameOf));
        heroNames.Clear();
        heroNames.AddRange(deadHeroes);
        // The raiding heroes come from the challenge in the defence mode, otherwise from the hero
        // cards of the attacker's current party.
        var party = Battle is { IsDefenseMode: true, Challenge: { } challenge }
            ? challenge.Heroes.Select(hero => hero.Id)
            : AttackingPlayer.Instance!.Profile!.CurrentRaidParty!.Cards.OfType<Card>()
                .Where(card => card.CardType == CardType.Hero)
                .Select(card => card.CardId);
        // Leaves out the fallen, who are already in the list: a party of A, B and C in which C
        // fell becomes C, A, B.
        heroNames.AddRange(party.Select(CardLooks.NameOf).Where(name => !deadHeroes.Contains(name)));
    }
}
