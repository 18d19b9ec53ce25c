using Engine;
using Engine.Graphics;
using Engine.Interface;

namespace TolmCommon.Client;

/// <summary>The shape of a card's frame: straight, arched, or with cut corners, so that the types differ not only in colour.</summary>
public enum CardShape { Hero, Ability, Spell }

/// <summary>The picture of a card in its frame, without cost, level and count.</summary>
public sealed class CardPicture : Component
{
    /// <summary>The frames' colours by rarity.</summary>
    public static readonly Color[] Tints = ["#ABBCCF", "#60AEFF", "#BF79F3", "#FFB93B"];

    static readonly string[] Jewels = ["", "parts/jewel-rare", "parts/jewel-epic", "parts/jewel-legendary"];

    public required Mask Window { get; init; }
    public required FluidImage Art { get; init; }
    public required FluidImage Inner { get; init; }
    public required FluidImage Outer { get; init; }

    /// <summary>Wide cards have none. Their frame is the same for all kinds, and only its colour tells the rarity.</summary>
    public FluidImage? Jewel { get; init; }

    /// <param name="art">The picture's name, such as "hero-marda-quill".</param>
    /// <param name="rarity">0 common, 1 rare, 2 epic, 3 legendary.</param>
    public void Show(string art, CardShape shape, int rarity)
    {
        Art.Sprite = Sprites.Find("art/" + art);
        Inner.Color = Tints[rarity];
        if (Jewel is null) return;
        var kind = shape.ToString().ToLowerInvariant();
        Window.Shape = Sprites.Find("parts/frame-window-" + kind);
        Inner.Sprite = Sprites.Find("parts/frame-inner-" + kind);
        Outer.Sprite = Sprites.Find("parts/frame-outer-" + kind);
        Jewel.SceneObject.SetActive(rarity > 0);
        if (rarity > 0) Jewel.Sprite = Sprites.Find(Jewels[rarity]);
    }

    /// <summary>Draws the card asleep, if the player doesn't have it, can't afford it, or its hero is dead.</summary>
    public bool Greyed
    {
        set
        {
            foreach (var part in (FluidImage?[])[Art, Inner, Outer, Jewel]) part?.Material = value ? Ui.Asleep : null;
        }
    }
}
