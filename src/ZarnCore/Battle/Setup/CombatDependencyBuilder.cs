/*
 * Keeps one list for each type of needed thing and announces what was added since the last time.
 * The fortress is walked on its own, the raid's cards or the challenge's attackers in a further
 * step, and each of these steps ends in Announce. Refresh adds cards later without the closing
 * event. The lists grow until Clear, which a new fortress triggers. The deck is dealt by Deal once
 * both the cards and the simulation are there, whichever comes second.
 */
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>
/// Lists everything that a fortress or a battle needs: from its rooms, traps and cards to their abilities and all that these create. Also
/// deals the attacker's deck.
/// </summary>
public sealed partial class CombatDependencyBuilder : WorldComponent<CombatDependencyBuilder>
{
    readonly CombatDependencies spells = new(CombatDependencyType.Spell);
    readonly CombatDependencies characters = new(CombatDependencyType.Character);
    readonly CombatDependencies stationaryObjects = new(CombatDependencyType.Stationary);
    readonly CombatDependencies abilities = new(CombatDependencyType.Ability);
    readonly CombatDependencies rooms = new(CombatDependencyType.Room);
    /// <summary>
    /// While true, the Build events replace the Added ones and the Set event is held back.
    /// </summary>
    bool isOnlyShown;

    public bool HaveFortressDependenciesBeenSet { get; private set; }

    public int CharacterCount => characters.Count;
    public int StationaryCount => stationaryObjects.Count;
    public int AbilityCount => abilities.Count;

    public CharacterRow Character(int i) => Tables.Characters.Rows[characters[i].Index];
    public int CharacterLevel(int i) => characters[i].Level;
    public ObjectRow Stationary(int i) => Tables.Objects.Rows[stationaryObjects[i].Index];
    /// <summary>
    /// The index of an ability entry is the key made from ability and level, so it can't be used as
    /// a row position as in Character and Stationary.
    /// </summary>
    public int AbilityKey(int i) => abilities[i].Index;

    CombatDependencies[] All => [spells, characters, stationaryObjects, abilities, rooms];

    public override void Create()
    {
        EventManager.Instance.AddListener<FortressJSONPreDeserialize>(this, OnNewFortress);
        // Covers the case that the cards came before the simulation; in the other order
        // AddDependenciesAndSetDeck deals at once.
        SimInitializationComplete.AddListener(this, Deal);
        base.Create();
    }

    public override void Destroy()
    {
        base.Destroy();
        Clear();
    }

    /// <param name="isReplaced">Another fortress follows at once, so nobody is told.</param>
    public void Clear(bool isReplaced = false)
    {
        minCharacters = 0;
        // Without an attacker Deal does nothing, so the deck that stays in its field isn't dealt
        // to a later simulation.
        attacker = null;
        additionalCharacterLevels.Clear();
        foreach (var container in All) container.Clear();
        HaveFortressDependenciesBeenSet = false;
        if (!isReplaced) CombatDependenciesClearedEvent.SendMessage();
    }

    public void BuildAndMessageDependencies() => AddDependenciesFromFortress();

    /// <summary>For a fortress that is only shown.</summary>
    public void BuildDependenciesOnly()
    {
        // Things sent as shown count as announced, so BuildAndMessageDependencies sends them again
        // only after Clear.
        isOnlyShown = true;
        AddDependenciesFromFortress();
        isOnlyShown = false;
    }

    /// <summary>Adds the attacker's cards.</summary>
    public void AddDependenciesAndSetDeck(PlayerProfile profile, RaidParty raidParty)
    {
        attacker = profile;
        deck = DeckFor(profile, raidParty);
        // Heroes are walked apart because DeckFor leaves them out and puts in their abilities.
        AddFromCards(raidParty.Cards.OfType<Card>().Where(card => card.CardType == CardType.Hero));
        AddFromCards(deck);
        // Must follow the heroes and the deck, since the number drawn depends on the characters
        // already listed.
        AddRandomTroopIndexes();
        // Serves to find the boosts' cards; the simulation's own manager is set up in Deal.
        var boosts = new CombatPlayBoostManager();
        boosts.Init(profile);
        AddFromCards(Enumerable.Range(0, boosts.PlayBoostCount).Select(i => boosts.GetPlayBoost(i)!.Slot.Card!));
        Deal();
        Announce(CombatDependencySource.Raid);
    }

    /// <summary>Adds the attackers of a defence.</summary>
    public void AddAttackers(ChallengeRow challenge)
    {
        foreach (var entry in challenge.Entries) AddCharacter(entry.CombatantId, entry.Level);
        AddRandomTroopIndexes();
        Announce(CombatDependencySource.Raid);
    }

    /// <summary>Returns whether the cards need anything new.</summary>
    public bool Refresh(IEnumerable<Card> cards)
    {
        AddFromCards(cards);
        return UpdateCollections(CombatDependencySource.Update);
    }

    public static CardRarity CardRarityFor(int targetId, CardType type) => Tables.Cards.Find(targetId, type)?.Rarity ?? CardRarity.Common;

    void AddDependenciesFromFortress()
    {
        foreach (var room in RoomPlacementRegister.Instance)
            AddFromRoom(room.TypeId, room.Level, CardRarityFor(room.TypeId, CardType.Room));
        foreach (var hatch in HatchPlacementRegister.Instance)
            AddFromRoom(hatch.TypeId, hatch.Level, CardRarityFor(hatch.TypeId, CardType.Room));
        foreach (var spell in SpellPlacementRegister.Instance)
            AddSpell(spell.TypeId, spell.Level, CardRarityFor(spell.TypeId, CardType.Spell));
        // Lists the abilities of the preview character, but not the character itself.
        AddAbilitiesOf(Tables.Characters.Find(Constants.PathPreviewID), 1, CardRarity.Common);
        // Set before the events go out, so their listeners already read true.
        HaveFortressDependenciesBeenSet = true;
        Announce(CombatDependencySource.Fortress);
    }

    void Announce(CombatDependencySource source)
    {
        UpdateCollections(source);
        if (!isOnlyShown) CombatDependenciesSetEvent.SendMessage(source);
    }

    bool UpdateCollections(CombatDependencySource source)
    {
        var anyNew = false;
        // With |= Process runs even when anyNew is already true; with || the lists after the first
        // changed one would stay unannounced.
        foreach (var container in All) anyNew |= container.Process(source, isOnlyShown);
        return anyNew;
    }

    void OnNewFortress() => Clear();
}
