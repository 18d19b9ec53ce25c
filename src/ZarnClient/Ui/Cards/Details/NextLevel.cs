/*
 * Puts the present and the following display level side by side, and hides itself for a card that
 * isn't owned or can't grow.
 */
using Engine;
using TolmCommon.Client;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows the card's level and its next one.</summary>
public sealed class NextLevel : Component
{
    public required FluidImage nowSign, nextSign;
    public required FluidText now, next;

    public void Show(Card card)
    {
        var grows = card.Level > 0 && card.NextLevel is not null;
        SceneObject.SetActive(grows);
        if (!grows) return;
        // At display level 4 the texts read 4 and 5.
        nowSign.Sprite = nextSign.Sprite = CardLooks.SignOf(Utility.GetDamageType(card));
        (now.Text, next.Text) = ($"{card.DisplayLevel}", $"{card.DisplayLevel + 1}");
    }
}
