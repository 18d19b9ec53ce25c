using Engine;
using Engine.Interface;

namespace TolmCommon.Client;

public sealed partial class Ui
{
    /// <summary>
    /// A card, as wide as asked and 1.4 times as high. It is made at 200 x 280 and scaled; what is added to the object named "card" is
    /// placed at that size.
    /// </summary>
    public SceneObject Card(
        float width, string art, CardShape shape = CardShape.Hero, int rarity = 0, params ReadOnlySpan<SceneObject> children)
    {
        var picture = Picture("art/" + art).Named("art").Sized(180 * 1.14f, 230 * 1.14f).Centered(0, 12);
        var shade = Nightfall("#10182EB3").Named("shade");
        (shade.RectTransform.AnchorMin, shade.RectTransform.AnchorMax) = (new(0, 0.025f), new(1, 0.27f));
        var window = New("window").At(-8, -32, 216, 320).With(new Mask()).Add(picture, shade);
        var (inner, outer, jewel) = (Layer(catchesTouches: true), Layer(), Layer());
        var card = New("card").Sized(200, 280).Centered().Add(Shadow(), window, inner, outer, jewel).Add(children);
        card.Transform.LocalScale = new(width / 200, width / 200, 1);
        var look = new CardPicture
        {
            Window = window.Part<Mask>(),
            Art = picture.Image,
            Inner = inner.Image,
            Outer = outer.Image,
            Jewel = jewel.Image,
        };
        look.Show(art, shape, rarity);
        return New("card-" + art).Sized(width, width * 1.4f).With(look).Add(card);

        // every picture is 216 x 320, with the card at 8, 32
        static SceneObject Layer(bool catchesTouches = false) =>
            New("layer").At(-8, -32, 216, 320).With(new FluidImage { CatchesTouches = catchesTouches });
    }

    /// <summary>A card as a wide picture. What is added to the object named "card" is placed at its own size.</summary>
    public SceneObject WideCard(float width, float height, string art, params ReadOnlySpan<SceneObject> children)
    {
        const float pictureWide = 180, pictureHigh = 230, edge = 5;
        // what a picture is about stands a little below its middle
        var picture = Picture("art/" + art).Named("art").Sized(width, width / pictureWide * pictureHigh).Centered(0, -0.13f * width);
        var shade = Nightfall("#10182ED0").Named("shade").Filling(0, height * 0.5f, 0, 0);
        var window = New("window").Filling(edge, edge, edge, edge).With(new Mask()).Add(picture, shade);
        var (inner, outer) = (Part("tile-inner", 0, catchesTouches: true), Part("tile-outer"));
        var card = New("card").Filling().Add(Shadow(), window, inner, outer).Add(children);
        var look = new CardPicture { Window = window.Part<Mask>(), Art = picture.Image, Inner = inner.Image, Outer = outer.Image };
        return New("card-" + art).Sized(width, height).With(look).Add(card);
    }

    /// <summary>The price in a card's upper left corner. Its object is named "text".</summary>
    public SceneObject Cost(string points) => Picture("parts/cost").Add(Word(points, 38).Filling()).At(-18, -14);

    /// <summary>The level in the middle of a card's lower edge, on the sign of its type of damage.</summary>
    public SceneObject Level(string level, string harm = "physical") => Icon(harm, 72).Add(Word(level, 28).Filling()).At(64, 228);
}
