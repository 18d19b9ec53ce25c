using System.Numerics;
using TolmCommon.Core;

namespace ZarnClient.UI;

/// <summary>An item that the player can drag from the hand onto the battlefield: a card or a boost.</summary>
public interface ICastItem : ICardHolder
{
    /// <summary>Whether the player has enough points and the hero is able to use it.</summary>
    bool CanCast { get; }

    /// <summary>In hundredths of a point.</summary>
    int ActionPointCost { get; }

    string DisplayName { get; }
    CastItemAnimator CastItemAnimator { get; }

    BaseEvent<ICastItem, Vector2> DragBegin { get; }
    BaseEvent<ICastItem, Vector2> DragUpdate { get; }
    BaseEvent<ICastItem, Vector2> DragEnd { get; }

    /// <summary>The item was pressed (true) or released (false).</summary>
    BaseEvent<ICastItem, bool> HoldEvent { get; }

    bool ShowsStats { get; }

    void ShowStats(bool show);

    /// <returns>Whether the request to use the item there was sent to the battle.</returns>
    bool Cast(Vector2 screenPosition);
}
