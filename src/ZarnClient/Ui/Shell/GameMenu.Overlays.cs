/*
 * Shows the short-lived things that lie over the screens: toasts, tooltips, cloud transitions, the
 * letterbox and the highlighter. Toasts pass through a queue. QueueToast adds a message,
 * ShowNextToast shows one at a time, and the end of its hiding calls ShowNextToast again until the
 * queue is empty and the widget is unloaded. LetSpeak holds the queue back during a dialogue, and
 * ClearToasts empties it when the top screen changes. The other widgets are fetched with
 * GetLayout, which loads them if needed, and shown through the Misc group.
 */
using System.Numerics;
using Engine.Graphics;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnClient.Kingdoms;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

public sealed partial class GameMenu
{
    const float TipSeconds = 2, TipFadeSeconds = 1;

    /// <summary>
    /// Rewards with a sentence of their own. TellPurchase builds the text for other types from the
    /// reward's name and count.
    /// </summary>
    static readonly Dictionary<RewardType, string> PurchaseToasts = new()
    {
        [RewardType.Crowns] = "$PURCHASE_TOAST_CROWNS", [RewardType.Gold] = "$PURCHASE_TOAST_GOLD",
        [RewardType.Crystals] = "$PURCHASE_TOAST_CRYSTALS", [RewardType.PEP] = "$PURCHASE_TOAST_PEP",
    };

    /// <summary>
    /// Holds only messages that still wait, since the one on display has already been dequeued.
    /// </summary>
    readonly Queue<string> toastQueue = [];
    /// <summary>
    /// While this is true, QueueToast still collects messages but ShowNextToast shows none.
    /// </summary>
    bool isSomebodySpeaking;

    FluidLayoutGroup Misc => GetGroup(GameMenuLayoutCollectionID.Misc);

    // short messages

    public void QueueToast(string? message, bool duplicatesAllowed)
    {
        if (string.IsNullOrEmpty(message)) return;
        // A duplicate is a text that waits in the queue or that the loaded toast widget holds.
        if (!duplicatesAllowed && (toastQueue.Contains(message) || TryGetLayout<ToastWidget>(out var shown) && shown.InputText == message))
            return;
        toastQueue.Enqueue(message);
        ShowNextToast();
    }

    /// <summary>Vaults open before the player's eyes, and all else is told.</summary>
    void TellPurchase(Product product, List<Reward> rewards)
    {
        var texts = StringTableComponent.Instance!;
        foreach (var reward in rewards.Where(reward => !RewardLooks.IsVault(reward)))
        {
            // A count of 12500 gold becomes "12,500" in an English culture and is put into the
            // gold sentence. A type without an entry gives its localized name, a space and its
            // count.
            QueueToast(
                PurchaseToasts.TryGetValue(reward.Type, out var text)
                    ? texts.LocalizeFormat(text, reward.Count.ToString("N0", StringTableComponent.CultureInfo))
                    : $"{texts.SafeLocalize(RewardLooks.NameOf(reward))} {RewardLooks.CountOf(reward)}",
                duplicatesAllowed: true);
        }
    }

    /// <summary>
    /// The raid must have an attacker. Unless the victor's id is the attacker's, the message
    /// reports a win for the defender.
    /// </summary>
    void TellRaid(BattleSummary raid) => QueueToast(
        KingdomLog.MessageOf(new()
        {
            EventType = KingdomEventType.self_DefenseBattleReportFortress,
            CreatedTs = raid.CompletedTs,
            AttackerName = raid.Attacker!.PlayerName,
            BattleResults = raid.Victor == raid.Attacker.PlayerId ? KingdomBattleResults.attackerWin : KingdomBattleResults.defenderWin,
        }),
        duplicatesAllowed: true);

    /// <summary>Nobody is interrupted: messages wait until he has said what he wants to say.</summary>
    void LetSpeak(bool begins)
    {
        isSomebodySpeaking = begins;
        if (begins && TryGetLayout<ToastWidget>(out var toast) && toast.IsReadable)
        {
            // The interrupted message goes to the back: if A is shown while B waits, B comes first
            // afterwards and then A. The flag is already set, so no call to ShowNextToast can
            // bring up the next message during the closing.
            toastQueue.Enqueue(toast.InputText);
            toast.ForceClose();
        }
        ShowNextToast();
    }

    /// <summary>
    /// Can be called at any time, because it does nothing while somebody speaks or a toast is
    /// showing.
    /// </summary>
    void ShowNextToast()
    {
        if (isSomebodySpeaking) return;
        if (toastQueue.Count == 0)
        {
            if (TryGetLayout<ToastWidget>(out var idle) && !idle.IsShowing) UnloadLayout(idle);
            return;
        }
        if (!TryGetLayout<ToastWidget>(out var toast))
        {
            toast = LoadLayoutFromBundle<ToastWidget>();
            // Both listeners are added only when the widget is loaded; adding them for each
            // message would make them run several times. The first takes the toast away once it
            // has fully appeared, the second continues with the queue.
            toast.OnShowComplete.AddListener(() => Misc.RemoveLayoutFromGroup(toast));
            toast.OnHideComplete.AddListener(ShowNextToast);
        }
        if (toast.IsShowing) return;
        toast.SetData(toastQueue.Dequeue());
        Misc.AddLayoutToGroup(toast);
    }

    /// <summary>Removes waiting messages when the screen changes, because they belong to the old one.</summary>
    void ClearToasts(FluidLayoutStack screens, FluidLayout? previousTop)
    {
        // Emptied before the toast closes, so that its hide listener finds no old message to show.
        toastQueue.Clear();
        if (TryGetLayout<ToastWidget>(out var toast)) toast.ForceClose();
    }

    // tooltips

    public void ToolTip(Vector3 position, string text) => ToolTip(position, text, TipSeconds);

    /// <param name="position">The position in pixels from the lower left corner of the screen.</param>
    public void ToolTip(Vector3 position, string text, float autoHideTime, float fadeTime = TipFadeSeconds)
    {
        if (string.IsNullOrEmpty(text)) return;
        var tip = GetLayout<TooltipWidget>();
        // The same widget is used again, so the earlier callback must not run: it would unload the
        // tip that is about to appear.
        if (tip.Active) tip.CloseToolTip(skipOnComplete: true);
        Misc.AddLayoutToGroup(tip);
        tip.OnComplete(() => UnloadLayout(tip));
        tip.SetPosition(position);
        tip.Show(text, autoHideTime, fadeTime);
    }

    void OnButtonToolTip(float x, float y, float z, string text) => ToolTip(new(x, y, z), text);

    // transitions and bars over the whole screen

    public TransitionOverlayWidget OpenTransitionOverlayWidget(ScreenTransitionType transition, Texture? texture = null)
    {
        var overlay = GetLayout<TransitionOverlayWidget>();
        // The overlay joins the group only if StartTransition returns true. Closing treats
        // CloseTransition in the same way.
        if (overlay.StartTransition(transition, texture)) Misc.AddLayoutToGroup(overlay);
        return overlay;
    }

    public TransitionOverlayWidget CloseTransitionOverlayWidget(ScreenTransitionType transitions, Texture? texture = null)
    {
        var overlay = GetLayout<TransitionOverlayWidget>();
        if (overlay.CloseTransition(transitions, texture)) Misc.RemoveLayoutFromGroup(overlay);
        return overlay;
    }

    /// <param name="openOnScreenStack">True opens it as a screen over the others, false over everything.</param>
    public void OpenLetterboxWidget(bool openOnScreenStack)
    {
        // The letterbox may still be open in the other place, in the group or on top of the stack,
        // so it is taken away there first.
        CloseLetterboxWidget();
        var letterbox = GetLayout<LetterboxWidget>();
        if (!openOnScreenStack) Misc.AddLayoutToGroup(letterbox);
        else if (Screens.TopLayout != letterbox) Screens.PushLayout(letterbox);
    }

    public void CloseLetterboxWidget()
    {
        var letterbox = GetLayout<LetterboxWidget>();
        if (Screens.TopLayout == letterbox) Screens.PopLayout();
        else Misc.RemoveLayoutFromGroup(letterbox);
    }

    public RectTransformHighlighterWidget OpenHighlighterWidget() => OpenMiscWidget<RectTransformHighlighterWidget>();
    public RectTransformHighlighterWidget CloseHighlighterWidget() => CloseMiscWidget<RectTransformHighlighterWidget>();
}
