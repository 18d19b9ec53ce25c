using System.Numerics;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Something that the player drags out of the hand onto the battlefield: a card or a bottle.</summary>
public interface ICastItem
{
    Card? Card { get; }
    bool HasCardData { get; }

    /// <summary>It can be paid, and whoever has to carry it out can.</summary>
    bool CanCast { get; }

    /// <summary>In hundredths of a point.</summary>
    int ActionPointCost { get; }

    string DisplayName { get; }
    CastItemAnimator CastItemAnimator { get; }

    BaseEvent<ICastItem, Vector2> DragBegin { get; }
    BaseEvent<ICastItem, Vector2> DragUpdate { get; }
    BaseEvent<ICastItem, Vector2> DragEnd { get; }

    /// <summary>Pressed (true) and let go.</summary>
    BaseEvent<ICastItem, bool> HoldEvent { get; }

    void ShowStats(bool show);

    /// <returns>Whether the battle has been asked to play it there.</returns>
    bool Cast(Vector2 screenPosition);
}
