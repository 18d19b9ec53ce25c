using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using TolmCommon.Core;
using ZarnClient.GameModes;
using ZarnCore;
using ZarnCore.Backend;

namespace ZarnClient.UI;

public enum EmojiTypeEnum { Angry, FacePalm, Happy, Sad, Shock, ThumbsUp }

/// <summary>The emoji that the attacker chose for the result of a battle: its name, the stars of both sides, and the battle's id.</summary>
public sealed class ResultsEmoji : StaticBaseEvent<ResultsEmoji, string, int, int, string>;

/// <summary>
/// Lets the attacker show an emoji during a battle against another player, and one for the result. Emojis shown during the battle are
/// recorded and appear again in its replay.
/// </summary>
public sealed class EmojiWidget : FluidLayout
{
    const int None = -1;

    public required FluidButton openEmojiButton;
    public required SceneObject emojiGroupObject;

    /// <summary>One for each <see cref="EmojiTypeEnum"/>.</summary>
    public required FluidButton[] emojis;

    /// <summary>The speech bubble that contains the shown emoji.</summary>
    public required Animator emojiDisplay;

    public required FluidImage shownEmoji;
    public float displayTime = 3;

    int lastReceivedEmoji = None;
    float displayTimer;
    bool isDisabled;
    BattleComplete.EventParams? completed;

    bool IsShowing => displayTimer > 0;

    static bool EmojiEnabled => Preferences.GetInt(OptionsScreen.EmojiEnabled, 1) != 0;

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
        openEmojiButton.Clicked.Add(() => Open(true));
        for (var i = 0; i < emojis.Length; i++)
        {
            var emoji = (EmojiTypeEnum)i;
            emojis[i].Clicked.Add(() => Choose(emoji));
        }
    }

    protected override void OnShowBegin()
    {
        isDisabled = ShouldDisable;
        Open(false);
        Fingers.Tap.Add(this, OnTap);
    }

    protected override void OnHideEnd()
    {
        if (completed is { CombatResults: var results } && lastReceivedEmoji != None)
            ResultsEmoji.SendMessage($"{(EmojiTypeEnum)lastReceivedEmoji}", results.AttackerStars, results.DefenderStars, results.BattleId);
        (completed, lastReceivedEmoji, displayTimer) = (null, None, 0);
    }

    protected override void OnUpdate()
    {
        if (!IsShowing || (displayTimer -= GameTime.RealDelta) > 0) return;
        emojiDisplay.SetTrigger("Hide");
        Open(false);
    }

    static void Choose(EmojiTypeEnum emoji)
    {
        if (!GameModeStateMachineContainer.Instance.StateMachine.IsInState(typeof(ZarnCore.GameModes.GameModeAttackResultsState)))
        {
            CombatExternalActionEmoji.SendMessage((int)emoji);
            return;
        }
        CombatEventsCreateEmoji.SendMessage((int)emoji);
        BackendManager.Instance!.Communicator!.AddEmojiToBattleResults(DefendingPlayer.Instance!.BattleId!, (int)emoji, _ => { });
    }

    void Open(bool open)
    {
        emojiGroupObject.SetActive(open);
        openEmojiButton.SceneObject.SetActive(!open && !isDisabled && !IsShowing);
    }

    void OnTap(Finger finger)
    {
        if (emojiGroupObject.ActiveSelf && !emojiGroupObject.RectTransform.Contains(finger.Position)) Open(false);
    }

    void CreateEmoji(int emoji)
    {
        if (!EmojiEnabled || IsShowing || emoji < 0 || emoji >= emojis.Length) return;
        lastReceivedEmoji = emoji;
        displayTimer = displayTime;
        Open(false);
        shownEmoji.Sprite = emojis[emoji].SceneObject.Find("mood")!.Image.Sprite;
        emojiDisplay.SetTrigger("Show");
    }

    void ReceiveBattleComplete(BattleComplete.EventParams result) => completed = result;
}
