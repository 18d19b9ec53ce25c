/*
 * Shows the parts of the tutorial: speech bubbles over the home screen, and the pointing hand with
 * its frame in each animation state. The builders only lay out the objects; the calls that bring
 * them to life sit in two components. Speaking makes its calls once, on start, and Pointing
 * repeats its calls on every update. Each component gets its targets through its constructor, so
 * the widgets must exist before it is made.
 */
using System.Numerics;
using Engine;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Gallery;

static class Lessons
{
    /// <summary>Speakers on the left are mirrored, but their text isn't; a long text makes the bubble grow.</summary>
    [Template]
    public static SceneObject GallerySpeech(Ui ui) => ui.Group(
        Home.GalleryHome(ui),
        ui.Cover("#0E1530C8"),
        ui.Group(
            Speech(ui, "marda", "$LESSON_RAID_GO", new(0.8f, 0.22f)),
            Speech(ui, "tobin", "$LESSON_RAID_KEG", new(0.2f, 0.8f)),
            Speech(
                ui,
                "isolde",
                "Donaudampfschifffahrtsgesellschaftskapitäne heuern wieder an, und zwar noch heute, "
                + "und wer mitkommt, bekommt einen Hut und eine Suppe.",
                new(0.8f, 0.52f))));

    /// <summary>The pointing hand in each of its animations, over the frame around the element it shows.</summary>
    [Template]
    public static SceneObject GalleryHands(Ui ui)
    {
        var all = ui.Group(ui.Cover("#0E1530"));
        foreach (var state in Enum.GetValues<TutorialPointer.AnimState>())
        {
            // A fresh copy for each state, because the hand and the frame are taken out of it for
            // good.
            var overlay = Templates.Copy(Templates.Find("TutorialOverlayWidget")!.Get<TutorialOverlayWidget>()!);
            var (hand, frame) = (overlay.screenPointer.SceneObject, overlay.dottedArea.SceneObject);
            // The enum's numeric value picks the column: 0 stands at 160, 3 at 820. The labels are
            // 220 wide, so neighbours just meet.
            var x = 160 + 220 * (int)state;
            // Both are detached before the overlay is destroyed, so that they no longer belong to
            // it and can move into the gallery group.
            hand.Transform.SetParent(null);
            frame.Transform.SetParent(null);
            Scene.Destroy(overlay.SceneObject);
            all.Add(frame.At(x - 60, 600, 120, 120), hand.At(x, 600), ui.Word(state.ToString(), 26).At(x - 110, 760, 220, 40));
            all.Add(new Pointing(hand.Get<TutorialPointer>()!, frame.Get<TutorialDottedArea>()!, state));
        }
        return all;
    }

    /// <summary>
    /// The place is a fraction of the screen, not a position in the drawing.
    /// </summary>
    static SceneObject Speech(Ui ui, string speaker, string line, Vector2 place)
    {
        var bubble = Screens.Lessons.DialogueBubble(ui);
        return bubble.With(new Speaking(bubble.Get<DialogueBubble>()!, speaker, line, place));
    }

    sealed class Speaking(DialogueBubble bubble, string speaker, string line, Vector2 place) : Component
    {
        protected override void OnStart()
        {
            bubble.Speaker = speaker;
            bubble.NormalizedScreenPosition = place;
            // Speaker and place are set before showing. The line is set in the callback, followed
            // at once by the skip, so that the whole text stands there instead of being typed out.
            bubble.SetShowing(true, true, true, () =>
            {
                bubble.Line = line;
                bubble.text.SkipTypewriterEffect();
            });
        }
    }

    sealed class Pointing(TutorialPointer hand, TutorialDottedArea frame, TutorialPointer.AnimState state) : Component
    {
        protected override void OnUpdate()
        {
            // The frame has no counterpart for each state of the hand: Hidden maps to Hidden, and
            // the rest map to Idle.
            hand.SetAnimState(state);
            frame.SetAnimState(
                state == TutorialPointer.AnimState.Hidden ? TutorialDottedArea.AnimState.Hidden : TutorialDottedArea.AnimState.Idle);
        }
    }
}
