using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.GameModes;

/// <summary>The player may exchange cards of his first hand; the screen handles that.</summary>
public sealed class GameModeMulliganState : ModeComponent
{
    public static void BurnCards(IEnumerable<Card> cards)
    {
        foreach (var card in cards) CombatExternalActionMulliganBurnCard.SendMessage(card);
    }
}
