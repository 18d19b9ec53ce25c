using System.Numerics;
using Engine.Input;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>A drag in the deck has begun (true) or is over.</summary>
public sealed class DraggingCardFromDeck : StaticBaseEvent<DraggingCardFromDeck, bool>;

/// <summary>
/// How a card is drawn from a row of cards. Drawn sideways the row scrolls; drawn upwards the card comes along, and outside of the row it
/// turns into what it stands for. A card that the player can't place again stays, and he reads why.
/// </summary>
/// <param name="onDrawn">The card has left the row there.</param>
public sealed class CardDrawing(FluidScrollList list, Action<BuildModeCard, Vector2> onDrawn)
{
    const float VerticalDragMultiplier = 2;

    float cardDragYOffset, viewportOriginalHeight;
    Vector3 cardOriginalPosition;
    bool isDraggingCard, isRefused;

    /// <summary>Follows the hand until the owner stops listening.</summary>
    public void Begin(object owner)
    {
        list.ListItemDragBegin.AddListener(owner, OnCardDragBegin);
        list.ListItemDragUpdate.AddListener(owner, OnCardDragUpdate);
        list.ListItemDragEnd.AddListener(owner, OnCardDragEnd);
    }

    void OnCardDragBegin(FluidScrollListItem item, PointerEvent pointer)
    {
        DraggingCardFromDeck.SendMessage(true);
        isRefused = false;
        if (VerticalDragMultiplier * MathF.Abs(pointer.Delta.Y) <= MathF.Abs(pointer.Delta.X)) return;
        isDraggingCard = true;
        cardOriginalPosition = item.Transform.Position;
        cardDragYOffset = pointer.PressPosition.Y - cardOriginalPosition.Y;
        viewportOriginalHeight = list.Viewport.Size.Y;
        Raise(viewportOriginalHeight);
        list.IgnoreScrollDrag = true;
    }

    void OnCardDragUpdate(FluidScrollListItem item, PointerEvent pointer)
    {
        var view = item.SceneObject.Get<BuildModeCard>()!;
        if (!view.CanTap) return;
        if (!CardUtilities.CanPlaceAnother(view.Card!))
        {
            if (isDraggingCard || pointer.Position.Y > list.Content!.ScreenRect.Max.Y) Refuse(view);
            return;
        }
        if (list.Content!.Contains(pointer.Position))
        {
            if (isDraggingCard) item.Transform.Position = item.Transform.Position with { Y = pointer.Position.Y - cardDragYOffset };
            return;
        }
        // a hand that sets out slantwise scrolls at first, but above the row it means the card
        var isAbove = pointer.Position.Y > list.Content.ScreenRect.Max.Y;
        if (!isDraggingCard && !isAbove) return;
        OnCardDragEnd(item, pointer);
        if (isAbove && pointer.Delta.Y > 0) onDrawn(view, pointer.Position);
    }

    void OnCardDragEnd(FluidScrollListItem item, PointerEvent pointer)
    {
        if (isDraggingCard)
        {
            item.Transform.Position = cardOriginalPosition;
            isDraggingCard = false;
            Raise(-viewportOriginalHeight);
        }
        list.IgnoreScrollDrag = false;
        DraggingCardFromDeck.SendMessage(false);
    }

    void Refuse(BuildModeCard view)
    {
        if (isRefused) return;
        isRefused = true;
        var (menu, texts, card) = (GameMenu.Instance!, StringTableComponent.Instance!, view.Card!);
        var (cost, left) = (CardUtilities.GetDynamicBuildModeCost(card), PlayerGamePointsCounter.PointsLeft(card.CardType));
        if (CardUtilities.IsComplete(card)) menu.QueueToast("$TEXT_BUILD_ONLY_ONE", duplicatesAllowed: false);
        else if (left < 0) BuildPointDisplay.TellThatPricesRose(view.Transform.Position, missing: -left);
        else menu.QueueToast(texts.LocalizeFormat("$TEXT_BUILD_TOO_DEAR", cost, left), duplicatesAllowed: false);
    }

    /// <summary>Makes room above the cards, where one that is lifted can still be seen.</summary>
    void Raise(float height)
    {
        list.Viewport.OffsetMax += new Vector2(0, height);
        list.Content!.OffsetMax -= new Vector2(0, height);
    }
}
