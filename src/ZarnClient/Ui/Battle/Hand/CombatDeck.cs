using Engine;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Shows each move of the battle's cards from pile to pile.</summary>
public sealed class CombatDeck : Component
{
    public required CombatDeckPlayerHand playerHand;

    public void OnPush()
    {
        playerHand.OnPush();
        CombatEventsCombatDeckCardMoved.AddListener(OnCardMoved);
    }

    public void OnPop()
    {
        CombatEventsCombatDeckCardMoved.RemoveListener(OnCardMoved);
        playerHand.OnPop();
    }

    public void OnCardMoved(CombatDeckPile from, CombatDeckPile to, int index)
    {
        var card = ZarnCore.Accessors.CombatSim!.CombatState.CombatDeck.GetPile(to)[index];
        if ((from, to) == (CombatDeckPile.Draw, CombatDeckPile.Hand)) AddToPlayerHand(card);
        else if (from == CombatDeckPile.Hand) RemoveFromPlayerHand(card);
    }

    void AddToPlayerHand(Card card)
    {
        playerHand.AddToHand(card, playerHand.FindIndexOfEmptyCardSlot(), force: false);
        playerHand.ShowInHand(card);
    }

    void RemoveFromPlayerHand(Card card)
    {
        playerHand.CancelIfCasting(card);
        playerHand.HideInHand(card);
        playerHand.RemoveFromHand(card);
    }
}
