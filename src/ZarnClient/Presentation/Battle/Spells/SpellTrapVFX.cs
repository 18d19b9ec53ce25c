/*
 * Fills the card's picture and colours its frame by rarity; a card without an image gets no
 * sprite.
 */
using Engine;
using Engine.Graphics;
using Engine.Interface;
using ZarnCore;

namespace ZarnClient;

/// <summary>Shows which trap was triggered: its card rises over the place.</summary>
public sealed class SpellTrapVFX : Component
{
    static readonly Color[] Tints = ["#9FB3C8", "#4AA3FF", "#B667F1", "#FFB020"];

    public required Image CardSprite { get; init; }
    public required Image FrameSprite { get; init; }

    public void SetData(CardRow card)
    {
        CardSprite.Sprite = card.Look.Image is { Length: > 0 } image ? Sprites.Find("art/" + image) : null;
        // Rarity counts from 1: 1 takes the first tint, 4 the last.
        FrameSprite.Color = Tints[(int)card.Rarity - 1];
    }
}
