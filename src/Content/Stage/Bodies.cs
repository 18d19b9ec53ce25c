using Engine;
using Engine.Animation;
using ZarnClient;

namespace Content.Stage;

/// <summary>How figures react to blows, and how rooms behave while the player drags them.</summary>
static class Bodies
{
    [Template]
    public static SceneObject CombatRendererAssetReferences() => new SceneObject("").With(new CombatRendererAssetReferences
    {
        CharacterCombatantDefaultCurves = Shoved(1.3f, 0.7f, 0.8f),
        StationaryCombatantDefaultCurves = Shoved(0.35f, 0, 0.9f),
        DefaultCurves = Shoved(0, 0, 1),
    });

    /// <summary>Selected rooms grow a little, and shake where they can't be put.</summary>
    [Template("buildItemRoot")]
    public static SceneObject BuildItemRoot() => new SceneObject("").With(
        new Animator(
            new AnimatorState("Rest")
            {
                Ways =
                [
                    new("Held") { If = animator => animator.GetBool("Selected") },
                    new("Wrong") { If = animator => animator.GetBool("Invalid") },
                ],
            },
            new AnimatorState("Held", new Clip().Scale("", Curve.EaseInOut(0, 1, 0.2f, 1.05f)))
            {
                Ways = [new("Rest") { If = animator => !animator.GetBool("Selected"), Blend = 0.15f }],
            },
            new AnimatorState(
                "Wrong", new Clip(0.5f) { Loops = true }.Turn("", z: Curve.Through((0, 0), (0.125f, 1.2f), (0.375f, -1.2f), (0.5f, 0))))
            {
                Ways = [new("Rest") { If = animator => !animator.GetBool("Invalid"), Blend = 0.15f }],
            }));

    /// <summary>How far a hit figure is pushed aside and up, and to which share of its height it is squeezed.</summary>
    static KnockBack.Curves Shoved(float aside, float up, float squeezed) => new()
    {
        HorizontalHitOffsetX = Curve.Through((0, 0), (0.07f, aside), (0.3f, 0)),
        HorizontalHitOffsetY = Curve.Through((0, 0), (0.1f, up), (0.22f, 0)),
        VerticalHitOffsetY = Curve.Through((0, 0), (0.1f, up * 1.5f), (0.28f, 0)),
        VerticalHitScaleY = Curve.Through((0, 1), (0.06f, squeezed), (0.18f, 1.06f), (0.3f, 1)),
        MinMultiplier = 0.25f, MaxMultiplier = 0.6f,
    };
}
