using Engine;
using Engine.Animation;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>What the player reads while he fights a gatekeeper.</summary>
static class Bosses
{
    /// <summary>The gatekeeper has risen, and leans over the raiders.</summary>
    const float NameSeconds = 3.3f;

    const float Stripe = 92;

    [Template] public static SceneObject BossIntro(Ui ui)
    {
        var name = ui.Word("", 104).At(Hang.B, 160, 822, 1600, 130).Named("name");
        name.With(new CanvasGroup { Alpha = 0, CatchesTouches = false });
        var skip = ui.Button("night", "$BTN_SKIP", size: 34).Named("skip").At(Hang.BR, 1690, 995, 206, 72);
        var show = new Clip()
            .Move("above", y: Motions.Out(Stripe, 0, 0.6f))
            .Move("below", y: Motions.Out(-Stripe, 0, 0.6f))
            .Fade("name", Curve.Resting((NameSeconds, 0), (NameSeconds + 0.25f, 1)))
            .Scale("name", Curve.Resting((NameSeconds, 1.7f), (NameSeconds + 0.35f, 1)));
        return ui.Group(Edge("above", Hang.T, 0), Edge("below", Hang.B, 1080 - Stripe), name, skip)
            .With(new Animator(new AnimatorState("Show", show)), new BossIntro { bossName = name.Text, skipButton = skip.Button });

        SceneObject Edge(string side, Hang hang, float y) =>
            ui.Cover("#060814").At(hang, -960, y, 3840, Stripe).Named(side);
    }
}
