using System.Numerics;
using Engine;
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnClient.UI;

/// <summary>The cards that the player can build with.</summary>
public sealed class BuildModeDeck : Component
{
    const float SecondsToNextCards = 0.35f;

    public required FluidScrollList deckScrollList;

    /// <summary>Shown while there are more cards on the right.</summary>
    public required SceneObject more;

    /// <summary>Scrolls to them.</summary>
    public required FluidButton moreButton;

    CardType selectedTab = CardType.Room;
    bool isShowing;
    IBuildItem? buildItemToRefresh;

    IEnumerable<BuildModeCard> Views => deckScrollList.Items.Select(ViewOf);

    public void Init(CardType palette)
    {
        (selectedTab, isShowing) = (palette, false);
        PopulateDeck();
    }

    public void OnSelectRooms() => Select(CardType.Room);
    public void OnSelectSpells() => Select(CardType.Spell);

    /// <summary>Whether the item is of the kind that the player builds with now. Only those can be touched.</summary>
    public bool IsOfSelectedKind(IBuildItem item) => CardUtilities.GetCardType(item) == selectedTab;

    /// <summary>
    /// Updates the cards after something was built or removed. While the deck is hidden, the update is postponed until it is shown.
    /// </summary>
    public void Refresh(IBuildItem item)
    {
        if (!isShowing)
        {
            buildItemToRefresh = item;
            return;
        }
        var (cardId, left) = (CardUtilities.GetCardId(item), PlayerGamePointsCounter.PointsLeft(selectedTab));
        foreach (var view in Views)
        {
            if (view.Card?.CardId == cardId) view.SetCost(immediate: false);
            view.ShowAffordability(left);
        }
    }

    public RectTransform? GetCardRectTransform(int cardId) => Views.FirstOrDefault(view => view.Card?.CardId == cardId)?.RectTransform;

    /// <summary>Scrolls the deck until the card is visible.</summary>
    public void ShowCard(int cardId)
    {
        if (GetCardRectTransform(cardId) is { } card) deckScrollList.EnsureRectTransformInViewport(card);
    }

    protected override void OnEnable()
    {
        moreButton.Clicked.Add(this, ShowNextCards);
        new CardDrawing(deckScrollList, BeginPlacement).Begin(this);
        EditFortressScreenShown.AddListener(this, OnScreenShown);
        EventManager.Instance.AddListener<BuildModeDragEditingEvent>(this, OnDragEditing);
        EventManager.Instance.AddListener<RoomPlacingEvent>(this, OnPlacing);
        EventManager.Instance.AddListener<BuildModeFortressChangedEvent>(this, PopulateDeck);
        EventManager.Instance.AddListener<BuildModeFortressClearedEvent>(this, PopulateDeck);
    }

    protected override void OnDisable() => buildItemToRefresh = null;

    protected override void OnUpdate() =>
        more.SetActive(HiddenWidth > 1 && deckScrollList.HorizontalNormalizedPosition < 0.99f);

    float HiddenWidth => deckScrollList.Content!.Size.X - deckScrollList.Viewport.Size.X;

    void ShowNextCards() => deckScrollList.ScrollToPosition(FluidScrollRect.ScrollDirection.Horizontal,
        deckScrollList.HorizontalNormalizedPosition + deckScrollList.Viewport.Size.X / HiddenWidth, SecondsToNextCards);

    void Select(CardType palette)
    {
        if (selectedTab != palette)
        {
            RoomSelectionComponent.Instance?.RequestNewSelection(null, false);
            selectedTab = palette;
            PopulateDeck();
        }
        EventManager.Instance.SendEvent(new BuildModeDeckCategorySelected { Category = selectedTab });
    }

    /// <summary>Rooms that a fortress must have come first, then storage rooms, then all others by league.</summary>
    void PopulateDeck()
    {
        deckScrollList.RemoveAllListItems();
        var left = PlayerGamePointsCounter.PointsLeft(selectedTab);
        List<Card> cards = [.. OrganizedPlayerCards.Instance?.GetCards(selectedTab)?.Where(IsAvailable) ?? []];
        OrganizedPlayerCards.Sort(cards, CardSortingType.ByLeague);
        foreach (var card in cards.OrderBy(OrderOf))
        {
            var view = ViewOf(deckScrollList.InsertListItem(immediate: true));
            view.SetData(card);
            view.SceneObject.Name = "build-" + card.Look.Image;
            view.ShowAffordability(left);
        }
    }

    static int OrderOf(Card card) =>
        card.CardType != CardType.Room ? 0
            : IsUnique(card) ? 0
            : Tables.Storages.IsStorageRoom(card.TargetId) ? 1
            : 2;

    static bool IsUnique(Card card) => !Tables.Rooms[card.TargetId].IsRemovable;

    /// <summary>A room that can exist only once isn't in the deck while it is in the fortress.</summary>
    static bool IsAvailable(Card card) =>
        card.Level > 0 && (card.CardType != CardType.Room || !IsUnique(card) || CardUtilities.Count(card) == 0);

    static BuildModeCard ViewOf(FluidScrollListItem item) => item.SceneObject.Get<BuildModeCard>()!;

    static void BeginPlacement(BuildModeCard view, Vector2 at)
    {
        var card = view.Card!;
        var type = CardUtilities.GetBuildItemType(card.CardType, card.TargetId);
        if (BuildItemFactory.CreateBuildItem(type, card.TargetId, card.Level) is { } item)
            BuildItemPlacerComponent.Instance!.BeginPlacementFromDeck(item, at);
    }

    // reactions to other parts of the screen

    void OnScreenShown(bool shown)
    {
        isShowing = shown;
        if (!shown || buildItemToRefresh is not { } item) return;
        buildItemToRefresh = null;
        Refresh(item);
    }

    /// <summary>The item is now dragged in the fortress, so the deck ignores the rest of the drag.</summary>
    void OnDragEditing(BuildModeDragEditingEvent drag)
    {
        if (!drag.Dragging) return;
        deckScrollList.ClearDraggingListItem();
        deckScrollList.IgnoreScrollDrag = false;
    }

    void OnPlacing(RoomPlacingEvent change)
    {
        if (change is not { Placing: RoomPlacingEvent.State.End, BuildItem: IRoom room } || room.HasOptions(RoomOptions.Removable)) return;
        var cardId = CardUtilities.GetCardId(room);
        if (deckScrollList.Items.FirstOrDefault(item => ViewOf(item).Card?.CardId == cardId) is { } placed)
            deckScrollList.RemoveListItem(placed, immediate: false);
    }
}
