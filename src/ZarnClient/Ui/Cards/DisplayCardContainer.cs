using Engine;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>Whatever shows one card.</summary>
public interface ICardHolder
{
    bool HasCardData { get; }
    Card? Card { get; }
}

/// <summary>A place in which a card is shown.</summary>
public class DisplayCardContainer : Component, ICardHolder
{
    public required DisplayCard displayCard;

    public DisplayCard DisplayCard => displayCard;
    public virtual Card? Card => displayCard.Card;
    public virtual bool HasCardData => displayCard.HasCardData;

    public virtual void SetData(Card? card) => displayCard.SetData(card);

    /// <summary>Covers another rectangle. The card keeps the size that it was drawn in and is scaled instead.</summary>
    public void Reposition(RectTransform over)
    {
        var rect = RectTransform;
        rect.AnchorMin = rect.AnchorMax = new(0.5f);
        (rect.Position, rect.Rotation, rect.LocalScale) = (over.Position, over.Rotation, over.LocalScale * (over.Size.X / rect.Size.X));
    }
}
