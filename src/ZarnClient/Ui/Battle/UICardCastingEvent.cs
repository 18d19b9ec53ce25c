using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>The player has started (true) or stopped (false) dragging a card or boost. The event also has its cost.</summary>
public sealed class UICardCastingEvent(bool isCasting, int castingCost) : GameEvent
{
    public bool IsCasting => isCasting;
    public int CastingCost => castingCost;
}
