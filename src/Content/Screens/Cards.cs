/*
 * Builds cards as trees of scene objects and attaches to each the component through which it is
 * filled later. Face is the base: it makes a card with its signs and covers and stores references
 * to them in a DisplayCard. Copies makes the bar that both Face and Won embed. NewAbility wraps a
 * Face in an animated holder, while Won surrounds a plain card with effects and a
 * DisplayCardWorldSpace. No game data is read here, so names and numbers start blank or as 0/0.
 */
using Engine;
using Engine.Animation;
using Engine.Graphics;
using Engine.Interface;
using TolmCommon.Client;
using ZarnClient.UI;

namespace Content.Screens;

/// <summary>Cards as all screens show them.</summary>
static class Cards
{
    /// <summary>
    /// The level is 28 high on a card 200 wide and shrinks with the card. At 100 wide it would be
    /// 14, so Face scales it by 22 / 14, about 1.57; from about 157 wide upwards the factor stays
    /// 1.
    /// </summary>
    const float SmallestNumber = 22, LevelSize = 28;

    /// <summary>A card with everything that can lie on it, that wide and 1.4 times as high; the bar of copies hangs below.</summary>
    public static SceneObject Face(Ui ui, float width) => Face(ui, width, new DisplayCard());

    public static SceneObject Face(Ui ui, float width, DisplayCard look)
    {
        var (cost, level, name) = (ui.Cost(""), ui.Level(""), ui.Word("", 28).At(-20, 282, 240, 40));
        var (copies, closed) = (Copies(ui, 138, 27, 21).At(31, 298), ui.Icon("lock", 72).At(64, 96));
        var face = ui.Card(width, "room-guardroom", children: [cost, level, name.Hidden(), closed.Hidden(), copies.Hidden()]);
        // small cards keep their numbers legible
        level.Transform.LocalScale = new(Math.Max(1, SmallestNumber / (LevelSize * width / 200)));
        var (missing, line) = (ui.Cover("#1A22409E").Hidden(), ui.Cover("#FFD98AE6").Hidden());
        line.RectTransform.SizeDelta = new(0, 4);
        // Both covers lie over the window and must let touches through to the card.
        missing.Image.CatchesTouches = line.Image.CatchesTouches = false;
        face.Find("window")!.Add(missing, line);
        (look.picture, look.costBadge, look.levelBadge, look.cardName) = (face.Part<CardPicture>(), cost, level, name);
        (look.lockSign, look.copies, look.missing, look.risingLine) = (closed.Image, copies.Part<CopiesBar>(), missing.RectTransform, line.RectTransform);
        return face.With(look);
    }

    public static SceneObject Copies(Ui ui, float width, float height, float size)
    {
        // The arrow measures 1.53 bar heights and starts 0.53 to the left and 0.27 above, so it
        // reaches one bar height into the bar and sticks out about equally above and below.
        var (bar, arrow) = (ui.Bar("blue", 0, "0/0", size).Filling(), ui.Icon("upgrade", height * 1.53f).At(-height * 0.53f, -height * 0.27f));
        return Ui.New("copies").Sized(width, height).Add(bar, arrow).With(new CopiesBar { fill = Ui.FillOf(bar), text = bar.Part<FluidText>(), arrow = arrow.Image });
    }

    /// <summary>A card that comes out of a vault, shining by its rarity; its bar of copies fills before the player's eyes.</summary>
    public static SceneObject Won(Ui ui, float width)
    {
        var (card, scale) = (ui.Card(width, "room-guardroom"), width / 200);
        var (glow, level, banner) = (ui.Picture("parts/glow-hero").Named("glow").Sized(264 * scale, 344 * scale).Centered(), ui.Badge("", "blue").At(width / 2 - 60, width * 1.4f - 20), ui.Tag("$BTN_CARD_UPGRADE").At(width - 80, width * 1.4f - 40));
        var copies = Copies(ui, width * 0.72f, 36, 25).At(width * 0.14f, width * 1.4f + 28);
        var sparks = Ui.New("sparks").Centered().With(new ParticleSystem
        {
            Loops = true, Rate = 9, MaxCount = 40, Lifetime = (0.6f, 1.4f), Speed = (10, 60), Spread = 180, Size = (16, 46), Sprite = Sprites.Find("effects/spark"),
            Area = new(width * 1.5f, width * 1.9f, 0), SizeOverLife = Curve.Through((0, 0), (0.4f, 1), (1, 0)),
        }, new ParticleImage());
        return Ui.New("won").Sized(width, width * 1.4f).Add(glow, card.Centered(), level, copies, banner, sparks).With(new DisplayCardWorldSpace
        {
            picture = card.Part<CardPicture>(), glow = glow.Image, currentLevelText = level.Text, copies = copies.Part<CopiesBar>(), upgradeBanner = banner, sparks = sparks.Part<ParticleSystem>(),
        });
    }

    /// <summary>For the abilities that a new hero brings along.</summary>
    public static SceneObject NewAbility(Ui ui, float width)
    {
        var face = Face(ui, width);
        var arrival = new Clip().Scale("face", Curve.Through((0, 0), (0.3f, 0), (0.5f, 1.15f), (0.65f, 1)));
        // With Unlocked set, the card goes to Here, which has no clip and leaves it at full size.
        // Otherwise Arriving keeps it at zero until 0.3, overshoots to 1.15 and settles at 1. The
        // clip finds its target by the name of the wrapper, "face".
        var motion = new Animator(new AnimatorState("Waiting") { Ways = [new("Here") { If = animator => animator.GetBool(AnimatedAbilityCard.Unlocked) }, new("Arriving")] }, new("Here"), new("Arriving", arrival)) { InRealTime = true };
        return Ui.New("new-ability").Sized(width, width * 1.4f).Add(Ui.New("face").Filling().Add(face.Centered())).With(motion, new AnimatedAbilityCard { displayCard = face.Part<DisplayCard>() });
    }
}
