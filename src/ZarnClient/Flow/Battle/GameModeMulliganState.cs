using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.GameModes;

/// <summary>The player may change cards of the first hand; the screen does the rest.</summary>
public sealed class GameModeMulliganState : ModeComponent
{
    public static void BurnCards(IEnumerable<Card> cards)
    {
        foreach (var card in cards) CombatExternalActionMulliganBurnCard.SendMessage(card);
    }
}
