/*
 * Offers a choice of emojis and shows the chosen one in a bubble for a few seconds. Choose sends a
 * combat action during the fight; in the results state it sends the display event directly and
 * also stores the emoji with the battle results. The bubble itself appears only through
 * CreateEmoji, which starts displayTimer, and OnUpdate closes it when that runs out. When the
 * widget is hidden, the last emoji shown is published together with the battle's result.
 */
using Engine;
using Engine.Animation;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The emoji that the attacker chose for the result of a battle: its name, the stars of both sides, and the battle's id.</summary>
public sealed class ResultsEmoji : StaticBaseEvent<ResultsEmoji, string, int, int, string>;

/// <summary>
/// Lets the attacker show an emoji during a battle against another player, and one for the result. Emojis shown during the battle are
/// recorded and appear again in its replay.
/// </summary>
public sealed class EmojiWidget : FluidLayout
{
    public required FluidButton openEmojiButton;
    public required SceneObject emojiGroupObject;

    /// <summary>One for each <see cref="EmojiTypeEnum"/>.</summary>
    public required FluidButton[] emojis;

    /// <summary>The speech bubble that contains the shown emoji.</summary>
    public required Animator emojiDisplay;

    public required FluidImage shownEmoji;
    public float displayTime = 3;

    /// <summary>
    /// Outlives the bubble, because OnHideEnd still needs it for the result.
    /// </summary>
    EmojiTypeEnum? lastReceivedEmoji;
    float displayTimer;
    bool isDisabled;
    BattleComplete.EventParams? completed;

    bool IsShowing => displayTimer > 0;

    static bool EmojiEnabled => Preferences.GetInt(OptionsScreen.EmojiEnabled, 1) != 0;

    /// <summary>
    /// Any one of these reasons is enough. They only take away the button that opens the choice: in
    /// a replay, CreateEmoji still shows what it receives.
    /// </summary>
    static bool ShouldDisable =>
        !EmojiEnabled
        || CombatMetadataComponent.Instance is null or { IsCampaign: true } or { IsDefenseMode: true }
        || GameComponentFactory.Instance.ContainsComponent<GameModeReplayState>()
        || KingdomBattleInfo.Current is { AttackType: not KingdomBattleInfo.KingdomAttackType.Fortress }
        || FTUEComponent.Instance is { HasActiveTutorial: true };

    protected override void InitViews()
    {
        BattleComplete.AddListener(this, ReceiveBattleComplete);
        CombatEventsCreateEmoji.AddListener(this, CreateEmoji);
        openEmojiButton.TakesDoubleClickAsOne = true;
        openEmojiButton.Clicked.Add(() => Open(!emojiGroupObject.ActiveSelf));
        for (var i = 0; i < emojis.Length; i++)
        {
            // The position in the array is the enum value, so both must keep the same order. The
            // local copy gives each handler its own emoji; capturing i would give them all its
            // final value.
            var emoji = (EmojiTypeEnum)i;
            emojis[i].Clicked.Add(() => Choose(emoji));
        }
    }

    protected override void OnShowBegin()
    {
        // Has to be set before Open, which reads it to decide whether the button is visible.
        isDisabled = ShouldDisable;
        Open(false);
        Fingers.Tap.Add(this, OnTap);
    }

    protected override void OnHideEnd()
    {
        // Needs both a finished battle and a shown emoji. Both are then cleared, so that nothing
        // carries over to the next battle.
        if (completed is { CombatResults: var results } && lastReceivedEmoji is { } emoji)
            ResultsEmoji.SendMessage($"{emoji}", results.AttackerStars, results.DefenderStars, results.BattleId);
        (completed, lastReceivedEmoji, displayTimer) = (null, null, 0);
    }

    protected override void OnUpdate()
    {
        // The subtraction is part of the test: with 0.01 seconds left and a frame of 0.02, the
        // timer drops below zero and the bubble closes once. Later frames stop at IsShowing.
        if (!IsShowing || (displayTimer -= GameTime.RealDelta) > 0) return;
        emojiDisplay.SetTrigger("Hide");
        Open(false);
    }

    protected override bool OnBackButtonPressed()
    {
        // The button press is used up only if there was an open choice to close.
        if (!emojiGroupObject.ActiveSelf) return false;
        Open(false);
        return true;
    }

    static void Choose(EmojiTypeEnum emoji)
    {
        if (!GameModeStateMachineContainer.Instance.StateMachine.IsInState(typeof(ZarnCore.GameModes.GameModeAttackResultsState)))
        {
            CombatExternalActionEmoji.SendMessage(emoji);
            return;
        }
        CombatEventsCreateEmoji.SendMessage(emoji);
        House.Service.AddEmojiToBattleResults(DefendingPlayer.Instance!.BattleId!, emoji);
    }

    void Open(bool open)
    {
        emojiGroupObject.SetActive(open);
        // Worked out again on each call, so Open(false) also serves to refresh the button when a
        // bubble starts or ends.
        openEmojiButton.SceneObject.SetActive(!isDisabled && !IsShowing);
    }

    void OnTap(Finger finger)
    {
        if (emojiGroupObject.ActiveSelf && !emojiGroupObject.RectTransform.Contains(finger.Position)) Open(false);
    }

    void CreateEmoji(EmojiTypeEnum emoji)
    {
        // An emoji that arrives while another is showing is dropped, not queued. Undefined values
        // must be turned away because the value is used as an index below.
        if (!EmojiEnabled || IsShowing || !Enum.IsDefined(emoji)) return;
        lastReceivedEmoji = emoji;
        // Set before Open, so that the button disappears while the bubble is up.
        displayTimer = displayTime;
        Open(false);
        shownEmoji.Sprite = emojis[(int)emoji].SceneObject.Find("mood")!.Image.Sprite;
        emojiDisplay.SetTrigger("Show");
    }

    void ReceiveBattleComplete(BattleComplete.EventParams result) => completed = result;
}
