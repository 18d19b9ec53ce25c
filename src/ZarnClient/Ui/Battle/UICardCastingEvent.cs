using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>The player has picked up a card or boost and looks for its target (with its cost), or has let go of it.</summary>
public sealed class UICardCastingEvent(bool isCasting, int castingCost) : GameEvent
{
    public bool IsCasting => isCasting;
    public int CastingCost => castingCost;
}
