/*
 * Plays a conversation step by step in speech bubbles. SetData stores it and DisplayNext moves on:
 * bubbles that the next step has no use for close, and each of its pieces goes to the bubble of
 * its speaker. Bubbles come from one pool per template and are kept by speaker between steps. A
 * touch finishes running animations first and continues only if there was nothing to finish. After
 * the last step the conversation is dropped and a message is sent, but the bubbles stay until the
 * layout hides.
 */
using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Client.FirstTimeUserExperience;
using ZarnClient.Audio;

namespace ZarnClient.UI;

/// <summary>Shows a conversation. If a speaker continues, his bubble stays. The player decides when to go on.</summary>
public sealed class DialogueWidget : FluidLayout
{
    public required string defaultDialogueBubble;
    public IReadOnlyList<ClipData> dialogueClips = [];

    /// <summary>
    /// Keyed by the image of the speaker, so one speaker has at most one active bubble. A bubble
    /// that closes for good is taken out before its animation has ended.
    /// </summary>
    readonly Dictionary<string, DialogueBubble> activeDialogueBubbles = [];
    readonly Dictionary<string, FluidViewPool<DialogueBubble>> bubblesByTemplate = [];
    Conversation? conversation;
    int currentIndex = -1;

    public bool Interactive =>
        conversation is { Sets: { } sets } && currentIndex >= 0 && currentIndex < sets.Length && sets[currentIndex].Interactive;

    /// <summary>Whether all current texts are completely visible.</summary>
    public bool IsFullyRead => !activeDialogueBubbles.Values.Any(bubble => bubble.IsTransitioning || bubble.IsTyping);

    public void SetData(Conversation told) => (conversation, currentIndex) = (told, -1);

    public void DisplayNext()
    {
        if (conversation is not { Sets: { } sets }) return;
        if (++currentIndex >= sets.Length)
        {
            // Set to null before the message goes out, so that a further call returns at the top
            // instead of completing the conversation twice.
            conversation = null;
            GameMenuEventDialogueCompleted.SendMessage();
            return;
        }
        var set = sets[currentIndex];
        // Closing comes first, so that Display finds only bubbles it may reuse and takes a new one
        // for a speaker whose template has changed.
        CloseUnneededBubbles(set);
        foreach (var piece in set.Pieces) Display(piece, set.Interactive);
        GameMenuEventDialogueStepped.SendMessage();
    }

    public void PlayAudio(string clipName)
    {
        if (dialogueClips.FirstOrDefault(clip => clip.Name == clipName) is { } clip) AudioManager.Instance?.PlayUIAudio(clip);
    }

    protected override void DeinitViews()
    {
        activeDialogueBubbles.Clear();
        foreach (var pool in bubblesByTemplate.Values) pool.Reset();
        bubblesByTemplate.Clear();
    }

    protected override bool OnBackButtonPressed() => true;

    protected override void OnShowBegin()
    {
        FinishShowLayout();
        Fingers.Down.Add(this, OnFingerDown);
    }

    protected override void OnHideBegin()
    {
        if (activeDialogueBubbles.Count == 0)
        {
            // Without bubbles there is no callback that could finish the hiding.
            FinishHideLayout();
            return;
        }
        foreach (var bubble in activeDialogueBubbles.Values.ToArray()) bubble.SetShowing(false, false, false, () =>
        {
            Release(bubble);
            FinishHideLayout();
        });
        activeDialogueBubbles.Clear();
    }

    protected override void OnHideEnd()
    {
        foreach (var pool in bubblesByTemplate.Values) pool.ReleaseAll();
        activeDialogueBubbles.Clear();
    }

    /// <summary>While the player drags something, nothing jumps out of its way.</summary>
    protected override void OnLateUpdate()
    {
        if (Fingers.List.Count > 0
            || !GameMenu.Instance!.TryGetLayout<TutorialOverlayWidget>(out var overlay)
            || overlay.Shown is not { } shown) return;
        foreach (var bubble in activeDialogueBubbles.Values) bubble.MakeWayFor(shown);
    }

    void CloseUnneededBubbles(DialogueSet next)
    {
        foreach (var (speaker, bubble) in activeDialogueBubbles.ToArray())
        {
            // The bubble stays only if the next step has a piece for this speaker and the pool of
            // that piece's template has handed it out.
            if (next.Pieces.Any(piece => piece.Image == speaker && PoolOf(piece).Allocated.Contains(bubble))) continue;
            activeDialogueBubbles.Remove(speaker);
            bubble.SetShowing(false, false, false, () => Release(bubble));
        }
    }

    void Display(DialoguePiece piece, bool interactive)
    {
        if (!activeDialogueBubbles.TryGetValue(piece.Image, out var bubble))
            activeDialogueBubbles[piece.Image] = bubble = PoolOf(piece).Acquire(Transform);
        var position = PositionOf(piece, bubble);
        // A hidden bubble, or one that already stands in the right place, can show the piece
        // directly. Any other, also one in the middle of a transition, is hidden first, emptied
        // and shown again at the new position, so that it doesn't jump or bring the old text
        // along.
        if (!bubble.IsTransitioning && (!bubble.IsShowing || bubble.IsAt(position))) Show();
        else bubble.SetShowing(false, false, false, () =>
        {
            bubble.Line = "";
            Show();
        });

        void Show()
        {
            bubble.Speaker = piece.Image;
            bubble.NormalizedScreenPosition = position;
            // The text is set once the bubble is visible, and after the speed, so that typing
            // starts in view and at the speed of this piece.
            bubble.SetShowing(true, true, interactive, () =>
            {
                bubble.TypingSpeed = piece.TypingSpeed;
                bubble.Line = piece.Text;
            });
        }
    }

    /// <summary>
    /// Results are shares of the layout, with (0, 0) at the bottom left. Pixel positions are
    /// divided by its size. If the character can't be located or the type is unknown, the bubble
    /// stays where it is.
    /// </summary>
    Vector2 PositionOf(DialoguePiece piece, DialogueBubble bubble) => piece.PositionType switch
    {
        DialoguePositionType.TopLeft => new(0, 1),
        DialoguePositionType.TopRight => new(1, 1),
        DialoguePositionType.BottomLeft => new(0, 0),
        DialoguePositionType.BottomRight => new(1, 0),
        DialoguePositionType.PixelPosition => piece.Position / RectTransform.Size,
        DialoguePositionType.NormalizedPosition => WithRoomFor(bubble, piece.Position),
        DialoguePositionType.TutorialPointerOffset =>
            piece.Position / RectTransform.Size + GameMenu.Instance!.GetLayout<TutorialOverlayWidget>().NormalizedPointerPosition,
        DialoguePositionType.CharacterOffset => BesideCharacter(piece) ?? bubble.NormalizedScreenPosition,
        _ => bubble.NormalizedScreenPosition,
    };

    /// <summary>In a narrow window the speaker stands so near to the edge that all of his speech can be read.</summary>
    Vector2 WithRoomFor(DialogueBubble bubble, Vector2 position)
    {
        // Example: a bubble of 600 in a layout of 800 needs 0.75, so a position of 0.6 moves to
        // 0.75 and one of 0.4 to 0.25. In a layout of 3000 it needs 0.2, and both stay.
        var needed = Math.Min(1, bubble.Width / RectTransform.Size.X);
        return position with { X = position.X > 0.5f ? Math.Max(position.X, needed) : Math.Min(position.X, 1 - needed) };
    }

    static Vector2? BesideCharacter(DialoguePiece piece)
    {
        if (FTUEBattle.FindCharacter(piece.DefinitionId) is not { } character || World.Camera is not { } camera) return null;
        if (Accessors.CombatRenderer?.GetSpawnedObject(character.Id)?.RenderObject.Root.Transform.Position is not { } at) return null;
        // The offset is added before projecting, so it is in units of the world and not of the
        // screen.
        var seen = camera.ToPicture(at + new Vector3(piece.Position, 0));
        return new(seen.X, seen.Y);
    }

    FluidViewPool<DialogueBubble> PoolOf(DialoguePiece piece)
    {
        var template = piece.Template.Length == 0 ? defaultDialogueBubble : piece.Template;
        if (bubblesByTemplate.TryGetValue(template, out var pool)) return pool;
        return bubblesByTemplate[template] = new(Templates.Find(template)?.Get<DialogueBubble>());
    }

    void Release(DialogueBubble bubble)
    {
        foreach (var pool in bubblesByTemplate.Values) pool.Release(bubble);
    }

    /// <summary>The first touch shows the complete texts, the next one continues.</summary>
    void OnFingerDown(Finger finger)
    {
        if (finger.Index != 0 || FTUEComponent.Instance?.IsOverSkipButton(finger.Position.X, finger.Position.Y) == true) return;
        // The array records what was unfinished before the skipping, which changes the very
        // properties that the filter reads. Evaluated later, the query could come out empty, and
        // one touch would both finish the texts and continue.
        var unfinished = activeDialogueBubbles.Values.Where(bubble => bubble.IsTransitioning || bubble.IsTyping).ToArray();
        foreach (var bubble in unfinished) bubble.SkipAnimationAndTypewriterEffect();
        if (unfinished.Length == 0 && Interactive) DisplayNext();
    }
}
