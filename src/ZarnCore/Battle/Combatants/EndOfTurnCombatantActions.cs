namespace ZarnCore;

/// <summary>
/// Collects combatants that are to be created, removed or moved to the other team. That is done at the end of the turn, because the lists
/// must not change during it.
/// </summary>
sealed class EndOfTurnCombatantActions
{
    readonly List<Combatant> teamSwitch = [];
    readonly List<Combatant> removal = new(64);
    readonly List<CombatantInfo> creation = new(64);

    public void AddToTeamSwitch(Combatant combatant) => teamSwitch.Add(combatant);
    public void AddToRemoval(Combatant combatant) => removal.Add(combatant);
    public void AddToCreation(in CombatantInfo info) => creation.Add(info);

    public void FinishCombatantTurns(SimBase sim)
    {
        for (var i = 0; i < teamSwitch.Count; i++)
        {
            CombatEventSetPriorityTarget.SendMessage(teamSwitch[i].TeamId, teamSwitch[i].Id, false);
            sim.State.SwitchTeam(teamSwitch[i]);
        }
        teamSwitch.Clear();
        Remove();
        while (creation is [var next, ..])
        {
            creation.RemoveAt(0);
            if (CombatEvents.CreateCombatant(next) is null) GiveUp(sim, next);
        }
    }

    /// <summary>Removes combatants, but creates none of those that their deaths summon.</summary>
    public void RemoveForGood(SimBase sim)
    {
        Remove();
        Clear(sim);
    }

    public void Clear(SimBase sim)
    {
        for (var i = 0; i < creation.Count; i++) GiveUp(sim, creation[i]);
        creation.Clear();
        teamSwitch.Clear();
    }

    void Remove()
    {
        for (var i = 0; i < removal.Count; i++) CombatEvents.Remove(removal[i]);
        removal.Clear();
    }

    /// <summary>
    /// Frees what was reserved for a combatant that can't be created: its place, its effects and its share of the spawn limit.
    /// </summary>
    static void GiveUp(SimBase sim, in CombatantInfo info)
    {
        sim.StatusEffectManager.ForgetPendingStatusEffects(info.Id);
        sim.AbilityManager.ForgetSpawn(info);
        if (!info.NodeAlreadyOccupied || info.Node is not { } node) return;
        if (info.Rules is CharacterRow character) AStarInterface.SetCharacterPenalty(node, false, character.IsFlying);
        else if (info.Rules is ObjectRow { TakesPlace: true } thing)
            AStarInterface.SetObstaclePenalty(node, false, StationaryCombatant.GetPenaltyType(thing.ObstacleType), false);
    }
}
