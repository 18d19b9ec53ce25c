/*
 * Builds the banner shown when a battle ends: a ribbon for the text and two showers of stars, a
 * large one for three stars and a small one for fewer. The EndOfBattleMoment component receives
 * these pieces, and touches pass through the whole group.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Stage;

static class Moments
{
    [Template]
    public static SceneObject EndOfBattleMoment(Ui ui)
    {
        // The ribbon starts without text, and its Text is handed to the component below. Its first
        // child must carry the image, since that is taken by position.
        var ribbon = ui.Ribbon("", 72).At(Hang.T, 490, 40, 940, 152).Named("window");
        var (all, some) = (Shower("all", 60, 1.4f), Shower("some", 20, 1));
        return ui.Group(all, some, ribbon).With(
            new CanvasGroup { CatchesTouches = false },
            Motions.Transitions(Motions.WindowIn, Motions.WindowOut),
            new EndOfBattleMoment
            {
                transitionType = FluidLayoutTransitionType.Animation,
                endOfBattleText = ribbon.Text,
                ribbon = ribbon.Transform.Children[0].SceneObject.Image,
                queenAngryClip = new("LadyScolds"),
                queenCheerClip = new("LadyCheers"),
                threeStarWinVFX = all,
                oneAndTwoStarWinVFX = some,
            });
    }

    /// <summary>
    /// Half the stars burst out at once and half set the rate, under a ceiling of twice the number:
    /// 60 gives 30, 30 and 120. An odd number would be rounded down when halved. The shower starts
    /// hidden.
    /// </summary>
    static SceneObject Shower(string name, int stars, float size) => new SceneObject(name, new RectTransform())
        .With(
            new ParticleSystem
            {
                Duration = 2,
                Burst = stars / 2,
                Rate = stars / 2,
                MaxCount = stars * 2,
                Lifetime = (1.4f, 2.4f),
                Speed = (500, 1100),
                Spread = 50,
                Gravity = 900,
                Keeps = 0.7f,
                Size = (26 * size, 52 * size),
                Spin = (-200, 200),
                Sprite = Sprites.Find("icons/star-full"),
                ColorOverLife = new((0.7f, Color.White), (1, new(1, 1, 1, 0))),
                SizeOverLife = Curve.Through((0, 0.4f), (0.1f, 1), (1, 0.8f)),
            },
            new ParticleImage())
        .At(Hang.T, 960, 170, 1, 1).Hidden();
}
