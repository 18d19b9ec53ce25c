/*
 * Translates requests by players into numbered actions, and carries these out when the turn asks
 * for it. The listeners set up by Init test cards and boosts and pass them to Queue, while Add
 * puts recorded actions into the same list without these tests. ProcessPendingActions takes the
 * actions out one by one and gives them to Execute. Cards and boosts are tested again there,
 * because action points, hand and hero may have changed since the request, also through an earlier
 * action of the same turn.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.Backend.Model;

namespace ZarnCore;

/// <summary>All inputs into a running battle. They are collected here and carried out in the next turn, in their order.</summary>
public sealed class CombatExternalActions(CombatSim sim)
{
    /// <summary>
    /// Limits only what Queue adds; recorded actions can exceed it.
    /// </summary>
    const int MostActions = 20;

    readonly List<CombatExternalAction> pendingActions = [];

    public bool Empty => pendingActions.Count == 0;

    public void Init()
    {
        BossCombatantCreated.AddListener(sim, OnBossCreated);
        CombatExternalActionPlayCard.AddListener(sim, OnPlayCard);
        CombatExternalActionSpawnSquadAtPortal.AddListener(sim, OnSpawnSquad);
        CombatExternalActionMulliganBurnCard.AddListener(sim, OnBurnCard);
        CombatExternalActionBeginDefenseAtPortal.AddListener(sim, OnBeginDefense);
        CombatExternalActionEmoji.AddListener(sim, OnEmoji);
        CombatExternalActionPlayPlayBoost.AddListener(sim, OnPlayBoost);
    }

    /// <summary>Recorded actions.</summary>
    public void Add(IEnumerable<CombatExternalAction> actions) => pendingActions.AddRange(actions);

    /// <summary>Each input is tried once. One that fails is logged, and the turn goes on.</summary>
    public void ProcessPendingActions(bool record)
    {
        // Looks at the list anew each time, so an action that is added during the execution is
        // still carried out in this call.
        while (pendingActions is [var action, ..])
        {
            // Taken out before it is executed, so that an action that throws isn't tried again.
            pendingActions.RemoveAt(0);
            // Recorded before its result is known, so the recording also contains actions that
            // fail.
            if (record) CombatReplaySerialization.AddExternalAction(action, sim.Turn);
            try
            {
                Execute(action);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"Carrying out {action.Type}");
            }
        }
    }

    void Queue(CombatExternalActionType type, int userData0, int userData1 = 0, Int3 position = default)
    {
        // Further requests are dropped and only logged.
        if (pendingActions.Count < MostActions)
            pendingActions.Add(new() { Type = type, UserData0 = userData0, UserData1 = userData1, Position = position });
        else Log.Error("External Action Pool cannot create new action");
    }

    void OnBossCreated(int maximum, int starting) => Queue(CombatExternalActionType.SetBossHealth, maximum, starting);
    /// <summary>
    /// Whether the intro is used is stored as 1 or 0 in the action, so its execution depends on
    /// this number and no longer on the metadata.
    /// </summary>
    void OnSpawnSquad(int portal) =>
        Queue(CombatExternalActionType.SpawnSquadAtPortal, portal, CombatMetadataComponent.Instance is { UseIntro: true } ? 1 : 0);
    void OnBurnCard(Card card) => Queue(CombatExternalActionType.MulliganBurnCard, card.CardId);
    /// <summary>
    /// The challenge is stored as its index, with which Execute finds the row again.
    /// </summary>
    void OnBeginDefense(ChallengeRow challenge, int portal) =>
        Queue(CombatExternalActionType.StartDefenseAtPortal, portal, challenge.Index);
    void OnEmoji(EmojiTypeEnum emoji) => Queue(CombatExternalActionType.Emoji, (int)emoji);

    void OnPlayBoost(CombatPlayBoost boost, Int3 position)
    {
        if (boost.CanUse) Queue(CombatExternalActionType.ActivatePlayBoost, boost.Index, 0, position);
    }

    /// <summary>
    /// A request that fails these tests is dropped without a CastFailed message, which is sent only
    /// for actions that were queued.
    /// </summary>
    void OnPlayCard(Card card, Int3 position)
    {
        if (card.CardType == CardType.Spell && CanCastSpell(card.TargetId))
            Queue(CombatExternalActionType.ActivateSpellCard, card.TargetId, card.Level, position);
        // Spell cards also get here, and leave by the first condition.
        if (card.CardType != CardType.Ability || !IsPayableAndInHand(card.TargetId, card.CardId)) return;
        if (CombatUtilities.AttackingCombatantFromAbilityID(card.TargetId) is not { } hero) return;
        // The key joins ability and level in one number, as the other number is needed for the
        // hero's id.
        var key = CombatAbilityManager.AbilityKey(Tables.Abilities[card.TargetId], card.Level);
        Queue(CombatExternalActionType.ActivateAbilityCard, hero.Id, key, position);
    }

    void Execute(CombatExternalAction action)
    {
        // Stays true for types without a result of their own, and for those without a case, which
        // do nothing. Only a card or boost can set it to false.
        var done = true;
        switch (action.Type)
        {
            case CombatExternalActionType.ActivateAbilityCard: done = ActivateAbilityCard(action); break;
            case CombatExternalActionType.ActivateSpellCard: done = ActivateSpellCard(action); break;
            case CombatExternalActionType.ActivatePlayBoost: done = ActivatePlayBoost(action); break;
            // For a squad with intro. With 0 in UserData1 the next case applies.
            case CombatExternalActionType.SpawnSquadAtPortal when action.UserData1 >= 1:
                CombatEvents.CreateRaidPartyAtPortalIntroPositions(action.UserData0);
                break;
            case CombatExternalActionType.SpawnSquadAtPortal: CombatEvents.CreateRaidPartyAtPortal(action.UserData0); break;
            case CombatExternalActionType.MulliganBurnCard: CombatEvents.MulliganBurnCard(action.UserData0); break;
            case CombatExternalActionType.StartDefenseAtPortal:
                CombatEvents.CreateDefenseAttackersAtPortal(action.UserData0, Tables.Challenges.Rows[action.UserData1]);
                break;
            case CombatExternalActionType.Emoji: CombatEvents.CreateEmoji((EmojiTypeEnum)action.UserData0); break;
            case CombatExternalActionType.SetBossHealth: CombatEvents.SetBossHealth(action.UserData0, action.UserData1); break;
        }
        if (!done) CombatExternalActionCastFailed.SendMessage();
    }

    bool ActivateAbilityCard(CombatExternalAction action)
    {
        if (CombatAbilityManager.AbilityFromKey(action.UserData1) is not { } ability) return false;
        // The action contains no card id, so the card is found through its ability. Its id is then
        // looked for in the hand.
        if (Tables.Cards.Find(ability.Id, CardType.Ability) is not { } card || !CanUseAbility(ability.Id, card.Id)) return false;
        // The aim takes its z from the caster, whatever the request contained.
        if (CombatUtilities.GetCombatantFromId(action.UserData0) is { } caster)
            CombatEvents.ActivateAbilityCard(caster, action.UserData1, new(action.Position.x, action.Position.y, caster.Position.z));
        return true;
    }

    bool ActivateSpellCard(CombatExternalAction action)
    {
        if (!CanCastSpell(action.UserData0)) return false;
        CombatEvents.ActivateSpellCard(action.UserData0, action.UserData1, Constants.AttackerTeamID, action.Position);
        return true;
    }

    bool ActivatePlayBoost(CombatExternalAction action)
    {
        // Covers both a boost that doesn't exist and one that can't be used any more.
        if (sim.CombatState.PlayBoostManager.GetPlayBoost(action.UserData0) is not { CanUse: true } boost) return false;
        CombatEvents.ActivatePlayBoost(boost, Constants.AttackerTeamID, action.Position);
        return true;
    }

    /// <summary>
    /// The price is that of the spell's ability, while the hand is searched for the id of the
    /// spell's card.
    /// </summary>
    bool CanCastSpell(int spellId) =>
        Tables.Spells.Find(spellId) is { } spell
        && Tables.Cards.Find(spellId, CardType.Spell) is { } card
        && IsPayableAndInHand(spell.AbilityId, card.Id);

    /// <summary>
    /// Used only at the execution. OnPlayCard tests just the price, the hand and whether a hero is
    /// found.
    /// </summary>
    bool CanUseAbility(int abilityId, int cardId) =>
        IsPayableAndInHand(abilityId, cardId)
        && CombatUtilities.AttackingCombatantFromAbilityID(abilityId) is { Dead: false, CanActivateAbility: true };

    /// <summary>
    /// Points equal to the price are enough. The level of the card isn't compared, and nothing is
    /// paid here.
    /// </summary>
    bool IsPayableAndInHand(int abilityId, int cardId) =>
        Tables.Abilities.Find(abilityId) is { } ability
        && sim.ActionPointManager.ActionPoints >= ability.ActionPoints
        && sim.CombatDeckManager.PlayerHand.Exists(card => card.CardId == cardId);
}
