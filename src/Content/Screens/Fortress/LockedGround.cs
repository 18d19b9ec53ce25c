/*
 * Shows a fading sign over ground that is still locked. FortressProgressionUI holds the areas and
 * takes LockedArea as the template for their signs, found by name, so renaming that method breaks
 * the lookup. Each sign then follows the animator's "ShowInfo" flag.
 */
using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>The sign that appears when the player taps ground that he hasn't unlocked yet.</summary>
static class LockedGround
{
    [Template]
    public static SceneObject FortressProgressionUI() => new SceneObject("", new RectTransform().Stretch())
        .With(new FortressProgressionUI
        {
            template = Templates.Find("LockedArea")!.Get<FortressProgressionLockedArea>()!,
            areaInfos = [new(new(3, 7), new(5, 13), 1), new(new(1, 7), new(2, 13), 2)],
        });

    [Template]
    public static SceneObject LockedArea(Ui ui)
    {
        var words = ui.Word("", 30).Filling(14, 14, 14, 14);
        var sign = ui.Panel(360, 104, false, words).Filling().Named("sign").With(new CanvasGroup { CatchesTouches = false });
        // Shown needs no blend on the way in, since its own clip starts at opacity 0, where Hidden
        // rests, and swells from 0.8 past 1.05 to 1 within 0.2 s. The way back has no such clip,
        // so Blend does the fading. The hidden sign is transparent but still active.
        return new SceneObject("", new RectTransform().Stretch()).Add(sign).With(
            new Animator(
                new AnimatorState("Hidden", new Clip().Fade("sign", Curve.Constant(0)))
                {
                    Ways = [new("Shown") { If = animator => animator.GetBool("ShowInfo") }],
                },
                new AnimatorState(
                    "Shown",
                    new Clip(0.2f)
                        .Fade("sign", Curve.EaseInOut(0, 0, 0.2f, 1))
                        .Scale("sign", Curve.Through((0, 0.8f), (0.14f, 1.05f), (0.2f, 1))))
                {
                    Ways = [new("Hidden") { If = animator => !animator.GetBool("ShowInfo"), Blend = 0.15f }],
                }),
            new FortressProgressionLockedArea
            {
                root = sign.RectTransform, text = words.Text, textControlHeight = 76, desiredWidth = 64, desiredHeight = 20,
            });
    }
}
