/*
 * Keeps marker flags for each card and derives from them the flags of the collection button and
 * its tabs. Profile events run Refresh, which works out Upgradable anew, while an unlocked card
 * gets its two new flags first. CardSeen, CardTouched and CardUpgraded change a card's flags as
 * the player deals with it. RefreshParents then sums up the cards, because a button's flags are
 * only a summary of theirs. Create has to run first, since it sets Instance and adds the
 * listeners.
 */
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnClient.UI.CTATypeCollection;

namespace ZarnClient.UI;

/// <summary>
/// Sets the markers for new cards and for cards that can be upgraded, and those of the tabs and the button that lead to them.
/// </summary>
public sealed class CTAHelperCards : IGameComponent
{
    static readonly CTACategory[] AllCards =
    [
        CTACategory.HeroCards, CTACategory.SpellCards, CTACategory.AbilityCards, CTACategory.RoomCards, CTACategory.KingdomCards,
    ];

    /// <summary>The categories of cards that each button leads to.</summary>
    static readonly (CTAKey Button, CTACategory[] Cards)[] Parents =
    [
        (new(CTACategory.CollectionsRootButton), AllCards),
        (Tab(CTAIdentifierCollectionsButton.HeroTab), [CTACategory.HeroCards, CTACategory.AbilityCards]),
        (Tab(CTAIdentifierCollectionsButton.SpellTab), [CTACategory.SpellCards]),
        (Tab(CTAIdentifierCollectionsButton.RoomTab), [CTACategory.RoomCards]),
        (Tab(CTAIdentifierCollectionsButton.KingdomTab), [CTACategory.KingdomCards]),
    ];

    public static CTAHelperCards? Instance { get; private set; }

    static CTAComponent Store => CTAComponent.Instance!;

    public void Create()
    {
        Instance = this;
        EventManager.Instance.AddListener<PlayerAuthenticationSuccess>(this, Refresh);
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, Refresh);
        CardUnlocked.AddListener(this, OnCardUnlocked);
    }

    public void Destroy() => Instance = null;

    /// <summary>
    /// Adds 9 to the type's number, so a type numbered 1 becomes 10, HeroCards. The two enums must
    /// keep the same order; anything outside the range becomes Invalid, which no button in Parents
    /// covers.
    /// </summary>
    public static CTACategory ToCategory(CardType type) =>
        type is >= CardType.Hero and <= CardType.Kingdom ? (CTACategory)((int)type + 9) : CTACategory.Invalid;
    public static CTAKey CreateKey(Card card) => new(ToCategory(card.CardType), card.CardId);
    public static bool HasThisCardsUpgradabilityBeenSeen(CTAKey key) => Store.CheckAny(key, (int)NewlyUpgradable);

    public void CardSeen(Card card) => CardSeen(CreateKey(card));

    public void CardSeen(CTAKey key)
    {
        var changed = Store.Clear(key, (int)NewUnseen);
        // On a card this flag means that the upgrade has been seen, so it is set only while
        // Upgradable is; the buttons then stop calling for this card.
        if (Store.CheckAny(key, (int)Upgradable)) changed |= Store.Set(key, (int)NewlyUpgradable, sessionOnly: false);
        if (changed) RefreshParents();
    }

    public void CardTouched(Card card)
    {
        if (Store.Clear(CreateKey(card), (int)NewUntouched)) RefreshParents();
    }

    /// <summary>The next upgrade gets a new marker. It counts as seen at once, because the player is looking at the card.</summary>
    public void CardUpgraded(Card card)
    {
        // Both flags must go before Refresh, and Refresh must come before CardSeen, which marks
        // the next upgrade as seen only if Refresh has found it possible and affordable.
        Store.Clear(CreateKey(card), (int)(Upgradable | NewlyUpgradable));
        Refresh();
        CardSeen(card);
    }

    void OnCardUnlocked(Card card)
    {
        Store.Set(CreateKey(card), (int)(NewUnseen | NewUntouched), sessionOnly: false);
        Refresh();
    }

    void Refresh()
    {
        if (LocalPlayer.Instance?.Profile is not { } player) return;
        foreach (var card in player.PlayerCards)
            if (card.CardStatus == CardStatus.Normal)
            {
                Store.Toggle(
                    CreateKey(card),
                    (int)Upgradable,
                    CardUtilities.CheckCanUpgrade(card, player) && CardUtilities.CheckCanAfford(card, player),
                    sessionOnly: true);
            }
        RefreshParents();
    }

    static void RefreshParents()
    {
        var player = LocalPlayer.Instance?.Profile;
        foreach (var (button, categories) in Parents)
        {
            // Without a profile the list is empty, so the toggles below switch each button's flags
            // off.
            var cards = player?.PlayerCards.Select(CreateKey).Where(card => categories.Contains(card.Category)).ToArray() ?? [];
            foreach (var flag in (CTATypeCollection[])[NewUnseen, NewUntouched, Upgradable])
                Store.Toggle(button, (int)flag, Array.Exists(cards, card => Store.CheckAny(card, (int)flag)), sessionOnly: true);
            // The flag is turned round here: of two upgradable cards with one seen, the other
            // still lights the button, and it goes out once both are seen.
            Store.Toggle(
                button, (int)NewlyUpgradable,
                Array.Exists(cards, card => Store.CheckAny(card, (int)Upgradable) && !HasThisCardsUpgradabilityBeenSeen(card)),
                sessionOnly: true);
        }
    }

    static CTAKey Tab(CTAIdentifierCollectionsButton tab) => new(CTACategory.CollectionsTabButton, (int)tab);
}
