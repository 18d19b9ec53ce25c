/*
 * Carries out the moves of a battle that concern cards and action points, changing the state first
 * and then telling listeners through static events. Playing an ability card or a spell card goes
 * through SpendCard, which pays and draws the next card; a play boost skips that and is used up
 * instead. Spells from cards and from boosts both end in CastSpell, which creates a combatant for
 * the spell.
 */
using XnaGeometry;
using ZarnCore.Backend.Model;

namespace ZarnCore;

public static partial class CombatEvents
{
    public static void ModifyActionPoints(int delta)
    {
        Battle.CombatState.ModifyActionPoints(delta);
        CombatEventsActionPointCountChanged.SendMessage(Battle.CombatState.ActionPoints, Battle.ActionPointManager.ActionPointsMax);
    }

    public static void MoveCard(CombatDeckPile from, int index, CombatDeckPile to)
    {
        var deck = Battle.CombatState.CombatDeck;
        deck.MoveCard(from, index, to);
        // Counted after the move, so that the new card is included: three cards in the target pile
        // give place 2.
        CombatEventsCombatDeckCardMoved.SendMessage(from, to, deck.GetPile(to).Count - 1);
    }

    public static void SwapCards(CombatDeckPile pile, int a, int b)
    {
        Battle.CombatState.CombatDeck.SwapCards(pile, a, b);
        CombatEventsCombatDeckCardsSwapped.SendMessage(pile, a, b);
    }

    /// <summary>Pays for the card and draws the next one. The discard pile is shuffled back before the draw pile is empty.</summary>
    public static void SpendCard(int abilityId, int cardId)
    {
        var deck = Battle.CombatDeckManager;
        Battle.ActionPointManager.SpendPoints(Tables.Abilities[abilityId].ActionPoints);
        // The points are paid even if the card isn't in the hand. Discarding comes before the
        // reshuffle, so that the spent card can be among those returned.
        if (deck.PlayerHand.Find(card => card.CardId == cardId) is { } spent) deck.Discard(spent);
        if (deck.PeekAt(1) is null) deck.ReturnDiscardedToDrawPile();
        deck.Draw(false);
    }

    public static void ActivateAbilityCard(Combatant combatant, int abilityKey, Int3 target)
    {
        var ability = CombatAbilityManager.AbilityFromKey(abilityKey)!;
        SpendCard(ability.Id, CombatUtilities.CardOf(ability.Id, CardType.Ability));
        // If an active pet takes over, it is also the combatant named in the event, which is only
        // sent when SetAbility returns true.
        if (ability.Has(AbilityOptions.TriggerOnPet) && CombatUtilities.TeammateWithOwner(combatant) is { IsActive: true } pet)
            combatant = pet;
        if (combatant.SetAbility(abilityKey, target))
            CombatEventsAbilityTriggered.SendMessage(combatant, ability.Id, !ability.Has(AbilityOptions.DontFaceOnCast));
    }

    public static void ActivateSpellCard(int spellId, int level, int team, Int3 target)
    {
        var spell = Tables.Spells[spellId];
        var cardId = CombatUtilities.CardOf(spellId, CardType.Spell);
        // The price comes from the spell's ability, while the card was looked up by the id of the
        // spell itself.
        SpendCard(spell.AbilityId, cardId);
        CastSpell(spell, level, level + CardUtilities.GetLevelDisplayAdjustment(Tables.Cards[cardId].Rarity), team, target);
    }

    public static void ActivatePlayBoost(CombatPlayBoost boost, int team, Int3 target)
    {
        boost.Use();
        var card = boost.Slot.Card!;
        CastSpell(Tables.Spells[card.TargetId], card.Level, card.DisplayLevel, team, target);
    }

    public static void MulliganBurnCard(int cardId)
    {
        // FindIndex gives -1 for a card that isn't in the draw pile, and then nothing moves.
        if (Battle.CombatState.CombatDeck.GetPile(CombatDeckPile.Draw).FindIndex(card => card.CardId == cardId) is >= 0 and var index)
            MoveCard(CombatDeckPile.Draw, index, CombatDeckPile.Discard);
    }

    static void CastSpell(SpellRow spell, int level, int displayLevel, int team, Int3 target) => CreateCombatant(new()
    {
        Id = Sim.CombatantFactory.NewId(),
        Level = level,
        DisplayLevel = displayLevel,
        TeamId = team,
        Rules = spell,
        Node = CombatUtilities.SpellCastingNodeFromWorldPosition(target),
        TargetPosition = target,
    });
}
