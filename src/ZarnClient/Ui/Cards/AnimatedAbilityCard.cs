using TolmCommon.Client;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>An ability that a new hero brings: it turns up with a flourish, or lies there at once when the player has it already.</summary>
public sealed class AnimatedAbilityCard : FluidLayout
{
    public const string Unlocked = "Unlocked";

    public required DisplayCard displayCard;

    public void SetData(Card card)
    {
        displayCard.SetData(card);
        displayCard.ShowActionPoints = true;
        Animator!.Rebind();
        Animator.SetBool(Unlocked, LocalPlayer.LocalProfile.GetPlayerCard(card.CardId) is not null);
    }
}
