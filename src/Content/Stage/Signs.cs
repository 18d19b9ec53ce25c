/*
 * Builds the signs over fighters as templates and hands their parts to the components that drive
 * them. The three health bars share HealthBar, which layers a bar, a level badge and a timer, and
 * adds an Animator with four states. Wanted picks one state from the Animator's flags, and each
 * state has ways to the other three, so a changed flag leads straight to the right look. State's
 * clips find "bar" and "level" by name, so these names must stay the same in both places.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;
using static ZarnClient.UI.FloatingText;
using Timer = ZarnClient.UI.Timer;

namespace Content.Stage;

/// <summary>
/// What floats over fighters: health bars, timers and numbers. The player's side is orange, the other one teal, no matter which of them
/// attacks.
/// </summary>
static class Signs
{
    [Template("UI_FriendlyHeroHealthBar")] public static SceneObject HeroHealthBar(Ui ui) => HealthBar(ui, 82, 18, hero: true);
    [Template("UI_FriendlyHealthBar")] public static SceneObject FriendlyHealthBar(Ui ui) => HealthBar(ui, 62, 15);
    /// <summary>
    /// Built just like the friendly one. The template doesn't fix the side's colour: HealthBar
    /// hands both fills to its component.
    /// </summary>
    [Template("UI_EnemyHealthBar")] public static SceneObject EnemyHealthBar(Ui ui) => HealthBar(ui, 62, 15);

    [Template("UI_FloatingText")]
    public static SceneObject FloatingNumber(Ui ui)
    {
        var word = ui.Word("", 31).Sized(200, 44).Named("number");
        var shield = ui.Picture("status/shielded").Sized(30, 30).Centered();
        word.Add(shield);
        // The shield is a child of the word, so it moves, swells and fades along with it. Bonus
        // numbers swell to 1.6 instead of 1.25 and stay a little larger, at 1.1. Touches pass
        // through to what lies below.
        return word.With(new CanvasGroup { CatchesTouches = false }, new FloatingText
        {
            textMesh = word.Text,
            shieldSign = shield,
            colors = new Dictionary<ColorType, Color>
            {
                [ColorType.Enemy] = "#FFF6E5",
                [ColorType.Friendly] = "#FF8A66",
                [ColorType.Healing] = "#7BD65A",
                [ColorType.Poison] = "#C08BFF",
                [ColorType.Shielded] = "#8FD3FF",
            },
            normal = new(0.9f, Rise, Curve.Through((0, 0.6f), (0.08f, 1.25f), (0.2f, 1), (1, 1)), Curve.Through((0, 1), (0.7f, 1), (1, 0))),
            bonus = new(
                1.2f, Rise, Curve.Through((0, 0.6f), (0.08f, 1.6f), (0.2f, 1.1f), (1, 1.1f)), Curve.Through((0, 1), (0.75f, 1), (1, 0))),
        });
    }

    /// <summary>Up at once, and then at the same speed for all.</summary>
    static Curve Rise => Curve.Through((0, 0), (0.12f, 0.8f), (2, 5.5f));

    /// <summary>
    /// The face of a hero who is outside the picture, with an arrow towards him that turns around it. A press on it leads to the fight.
    /// </summary>
    [Template("UI_HeroPointer")]
    public static SceneObject HeroPointer(Ui ui)
    {
        var face = ui.Face("portraits/marda-quill", 76).Centered();
        // The tip sits 54 units from the middle of its parent, outside the face's half width of
        // 38. Turning the parent therefore carries the tip around the face, and only the parent is
        // given to the component.
        var tip = ui.Icon("arrow", 44).Centered(54);
        tip.Image.Color = "#FF8A66";
        var arrow = new SceneObject("arrow", new RectTransform()).Add(tip);
        var button = new FluidButton();
        return new SceneObject("pointer", new RectTransform()).Add(arrow.Centered(), face.With(button)).Sized(76, 76)
            .With(new HeroPointer { portrait = face.Find("picture")!.Image, arrow = arrow.Transform, button = button });
    }

    static SceneObject HealthBar(Ui ui, float width, float height, bool hero = false)
    {
        // The outer disc shows as a ring around the inner one, 3 units wide for heroes and 2 for
        // others.
        var (edge, inner) = hero ? (35, 29) : (30, 26);
        var bar = ui.Bar("red", 1).Sized(width, height);
        var second = ui.Bar("blue", 1).Sized(width, 9);
        var level = ui.Word("", 22).Sized(40, 30).Centered();
        var disc = ui.Picture("parts/disc").Sized(inner, inner).Centered();
        // The second bar is 9 high and centred 5 units past the first one's edge, which leaves a
        // gap of half a unit whatever the height. It starts hidden.
        var health = Group("bar", bar.Centered(), second.Centered(0, height / 2 + 5).Hidden());
        // What sticks out from behind the disc tells the kind of harm.
        var harm = ui.Icon("physical", edge * 1.45f).Centered();
        var badge = Group("level", harm, ui.Picture("parts/disc").Sized(edge, edge).Centered(), disc, level);
        // Child 1 is the outer disc, right after the icon of harm. Another order of children above
        // would colour the wrong one.
        badge.Transform.Children[1].SceneObject.Image.Color = hero ? "#FFD27A" : Ui.Ink;
        // Where the badge goes when the bar is shown: just past its left end, at -45 for heroes
        // and -35 for others. Without a bar it stays in the middle.
        var aside = -width / 2 - 4;
        var clock = ui.Picture("parts/disc").Sized(22, 22).Centered();
        (clock.Image.Color, clock.Image.Filling) = ("#FFD27A", Filling.Clock);
        var timer = Group("timer", ui.Picture("parts/disc").Sized(28, 28).Centered(), clock).Centered(width / 2 + 12)
            .With(new Timer { fill = clock.Image }).Hidden();
        timer.Part<FluidImage>().Color = Ui.Ink;
        return Group("health", health, badge, timer).Sized(width, height)
            .With(
                new Animator(
                    State("Hidden", 0, 0, 0),
                    State("Level", 0, 1, 0),
                    State("Shown", 1, 1, aside),
                    State("Critical", 1, 1, aside, pulses: true)),
                new Yielding(),
                new HealthBar
                {
                    levelText = level.Text,
                    typeIcon = harm.Image,
                    SpawnTimer = timer.Part<Timer>(),
                    levelBadge = disc.Image,
                    healthBar = Ui.FillOf(bar),
                    friendlyFill = Sprites.Find("parts/fill-red"),
                    enemyFill = Sprites.Find("parts/fill-teal"),
                    secondaryHealthRoot = second,
                    secondaryHealthBar = Ui.FillOf(second),
                });
    }

    static SceneObject Group(string name, params ReadOnlySpan<SceneObject> children) =>
        new SceneObject(name, new RectTransform()).With(new CanvasGroup { CatchesTouches = false }).Add(children);

    /// <summary>
    /// The numbers for bar and level are their opacity. A state that doesn't pulse is a clip of no
    /// length with constant curves, and so just a pose.
    /// </summary>
    static AnimatorState State(string name, float bar, float level, float levelAt, bool pulses = false)
    {
        var clip = new Clip(pulses ? 0.6f : 0) { Loops = pulses }
            .Fade("bar", Curve.Constant(bar))
            .Fade("level", Curve.Constant(level))
            .Move("level", Curve.Constant(levelAt));
        // The scale is written in calm states too, so that a bar leaving "Critical" in mid-pulse
        // comes back to its normal size.
        clip.Scale("bar", pulses ? Curve.Through((0, 1), (0.3f, 1.18f), (0.6f, 1)) : Curve.Constant(1));
        return new(name, clip)
        {
            Ways = [.. from other in (string[])["Hidden", "Level", "Shown", "Critical"] where other != name select Way(other)],
        };
    }

    /// <summary>
    /// Wanted gives a single name at a time, so no two ways out of a state are ever open together.
    /// </summary>
    static Transition Way(string to) => new(to) { If = animator => Wanted(animator) == to, Blend = 0.15f };

    /// <summary>
    /// "Show" comes first, and "Critical" counts only along with it: with "Show" off, "Critical"
    /// and "AlwaysShowLevel" on, the answer is "Level".
    /// </summary>
    static string Wanted(Animator animator) =>
        animator.GetBool("Show") ? animator.GetBool("Critical") ? "Critical" : "Shown"
            : animator.GetBool("AlwaysShowLevel") ? "Level"
            : "Hidden";
}
