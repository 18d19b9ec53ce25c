/*
 * Shows one spell in its place in the party, or hides the place when there is none.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>A spell of the raid party with its description.</summary>
public sealed class SpellPlace : Component
{
    public required FluidButton button;
    public required DisplayCard card;
    public required FluidText spellName, description;

    public Card? Spell => card.Card;

    public void SetData(Card? spell)
    {
        SceneObject.SetActive(spell is not null);
        // An empty place is only hidden: the card isn't touched, so Spell still returns what the
        // card held before.
        if (spell is null) return;
        card.SetData(spell);
        (card.ShowActionPoints, card.ShowLevel) = (true, true);
        spellName.Text = card.DisplayName;
        description.Text = CardLooks.DescriptionOf(spell.CardId);
    }
}
