using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>
/// Edits the player's attack decks. It works on copies, which are replaced with each new profile, so changes have to be committed before.
/// Changes of the deck for the kingdom map are stored at once.
/// </summary>
public sealed partial class RaidDeckConfigComponent : IGameComponent
{
    static readonly Dictionary<ErrorCode, string> Explained = new() { [ErrorCode.BadData] = "$ERROR_MSG_PARTY_REFUSED" };

    readonly HashSet<int> edited = [];
    RaidPartyData[] raidPartiesData = [];
    int selected;
    bool pvePartyOverride;

    /// <summary>Whether cards were added automatically. The screen that tells the player resets it.</summary>
    public bool AutoFillTriggered { get; set; }

    /// <summary>Its type determines which places are being edited.</summary>
    public Card? CardSelectedForEdit { get; set; }

    public int SelectedRaidPartyDataIndex
    {
        get => selected;
        set
        {
            Select(value);
            SelectedRaidPartyDataDirty = true;
        }
    }

    public bool SelectedRaidPartyDataDirty
    {
        get => edited.Contains(selected);
        set => _ = value ? edited.Add(selected) : edited.Remove(selected);
    }

    public RaidPartyData SelectedRaidPartyData => GetSelectedRaidPartyData(KingdomsStateContainer.IsInKingdoms && !pvePartyOverride);

    public static bool HasPartialRaidParties => Profile.RaidParties.Exists(deck => deck.HeroesAndSpells.Count < HeroCount + SpellCount);

    static PlayerProfile Profile => LocalPlayer.LocalProfile;
    static IBackendCommunicator Backend => BackendManager.Instance!.Communicator!;
    static int HeroCount => Tuning.Game.HeroesPerParty;
    static int SpellCount => Tuning.Game.SpellsPerParty;

    public void Create()
    {
        selected = Profile.ActiveRaidPartyIndex;
        RefreshCaches();
        EventManager.Instance.AddListener<PlayerProfileUpdated>(this, RefreshCaches);
    }

    /// <summary>Discards changes that weren't committed.</summary>
    public void RefreshCaches()
    {
        edited.Clear();
        var decks = Profile.RaidParties;
        for (var i = 0; i < decks.Count; i++)
        {
            if (decks[i].Cards.Count > 0) continue;
            decks[i] = PlayerProfile.GenerateValidRaidParty(Profile.PlayerCards);
            edited.Add(i);
        }
        raidPartiesData = [.. decks.Select(deck => RaidPartyData.Of(deck.Cards, HeroCount, SpellCount))];
        Select(selected);
    }

    public RaidPartyData GetSelectedRaidPartyData(bool forKingdomRaid) =>
        forKingdomRaid ? kingdomsRaidPartyData : raidPartiesData[selected];

    /// <summary>The player's cards that the selected deck doesn't hold.</summary>
    [Offered] public List<Card> GetHeroAndSpellLibraries() => FreeCards(SelectedRaidPartyData);

    /// <summary>Lets two cards of the selected deck change places.</summary>
    [Offered]
    public void Swap(Card first, Card second)
    {
        SelectedRaidPartyDataDirty = true;
        var party = SelectedRaidPartyData;
        if (CardSelectedForEdit?.CardType == CardType.Hero) Exchange(party.HeroSummaries, summary => summary.Hero);
        else if (CardSelectedForEdit?.CardType == CardType.Spell) Exchange(party.Spells, spell => spell);

        void Exchange<T>(T[] places, Func<T, Card?> cardOf)
        {
            var (a, b) = (PlaceOf(first), PlaceOf(second));
            if (a >= 0 && b >= 0) (places[a], places[b]) = (places[b], places[a]);

            int PlaceOf(Card card) => Array.FindIndex(places, place => cardOf(place)?.CardId == card.CardId);
        }
    }

    /// <summary>Without an old card, the new one is put into the first empty place. Without a deck, the selected one is used.</summary>
    public void Replace(Card? oldCard, Card newCard, RaidPartyData? deck = null)
    {
        SelectedRaidPartyDataDirty = true;
        deck ??= SelectedRaidPartyData;
        if (CardSelectedForEdit?.CardType == newCard.CardType) Put(newCard, oldCard, deck);
        if (deck == kingdomsRaidPartyData) UpdateStoredRaidDeck();
    }

    /// <summary>Fills the empty places of all decks with cards that aren't used.</summary>
    public void AutoFillPartialRaidParties(bool pvePartyOverride)
    {
        this.pvePartyOverride = pvePartyOverride;
        for (var i = 0; i < raidPartiesData.Length; i++)
        {
            var free = FreeCards(raidPartiesData[i]);
            foreach (var type in (CardType[])[CardType.Hero, CardType.Spell])
            {
                while (free.Find(card => card.CardType == type) is { } card && Put(card, null, raidPartiesData[i]))
                {
                    free.Remove(card);
                    edited.Add(i);
                    CardSelectedForEdit = card;
                    AutoFillTriggered = true;
                }
            }
        }
        CommitChanges(isAutoFill: true);
    }

    /// <summary>Sends the decks that were edited, and the selected one if another was active before.</summary>
    public void CommitChanges(bool isAutoFill)
    {
        if (AppState.Instance.OnQuitting || AppResetStateController.IsDeinit) return;
        for (var i = 0; i < raidPartiesData.Length; i++)
        {
            var isSelected = i == selected;
            if (!edited.Remove(i) && (!isSelected || selected == Profile.ActiveRaidPartyIndex)) continue;
            var deck = Profile.RaidParties[i];
            var wasFull = CombatUtilities.FullRaidParty(deck);
            deck.Cards = [.. raidPartiesData[i].Cards];
            TakeBackIfRefused(Backend.UpdateRaidParty(i, deck, isSelected, isAutoFill ? null : DefendingPlayer.Instance?.BattleId));
            if (i == 0 && !wasFull && CombatUtilities.FullRaidParty(deck)) BeginOthersWith(deck);
        }
        Profile.ActiveRaidPartyIndex = selected;
    }

    /// <summary>A refused deck gives way to the one that the service still has.</summary>
    static async void TakeBackIfRefused(Task<BackendResponse.BasicResponse> stored)
    {
        var state = (await stored).BaseResponse;
        if (!state.HasErrors) return;
        state.ErrorsHandled = BackendManager.Instance!.ErrorHandler?.TryShowError(state.ErrorContainer.ErrorCode, Explained, null) == true;
        if (state.ErrorsHandled) _ = Backend.SyncCompleteProfile("refused deck");
    }

    /// <summary>When the player completes his first deck, his others begin as copies of it.</summary>
    void BeginOthersWith(RaidParty first)
    {
        for (var i = 1; i < raidPartiesData.Length; i++)
        {
            raidPartiesData[i] = RaidPartyData.Of(first.Cards, HeroCount, SpellCount);
            edited.Add(i);
        }
    }

    /// <summary>Returns false if the deck has no such place.</summary>
    static bool Put(Card card, Card? inPlaceOf, RaidPartyData deck)
    {
        if (card.CardType == CardType.Hero && deck.GetHeroSummary(inPlaceOf) is { } place) place.Hero = card;
        else if (card.CardType == CardType.Spell
            && Array.FindIndex(deck.Spells, spell => spell?.CardId == inPlaceOf?.CardId) is >= 0 and var index)
        {
            deck.Spells[index] = card;
        }
        else return false;
        return true;
    }

    static List<Card> FreeCards(RaidPartyData deck) => Profile.PlayerCards.FindAll(card => !deck.Contains(card));

    void Select(int index) => selected = Math.Clamp(index, 0, Math.Max(0, raidPartiesData.Length - 1));
}
