namespace ZarnCore;

/// <summary>Keeps who comes, goes or changes sides until the turn is over, so that nobody sees the lists change under him.</summary>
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
        for (var i = 0; i < removal.Count; i++) CombatEvents.Remove(removal[i]);
        removal.Clear();
        for (var i = 0; i < creation.Count; i++)
            if (CombatEvents.CreateCombatant(creation[i]) is null) GiveUp(sim, creation[i]);
        creation.Clear();
    }

    public void Clear(SimBase sim)
    {
        for (var i = 0; i < creation.Count; i++) GiveUp(sim, creation[i]);
        creation.Clear();
        teamSwitch.Clear();
    }

    /// <summary>Frees what was kept for a newcomer who will not come: his place, his effects and his share of the spawn limit.</summary>
    static void GiveUp(SimBase sim, in CombatantInfo info)
    {
        sim.StatusEffectManager.ForgetPendingStatusEffects(info.Id);
        sim.AbilityManager.ForgetSpawn(info);
        if (!info.NodeAlreadyOccupied || info.Node is not { } node) return;
        if (info.Type == CombatantType.Character)
        {
            AStarInterface.SetCharacterPenalty(node, false, CharacterSimDataFacade.Instance.IsFlying(info.DataSetIndex));
            return;
        }
        var things = StationaryCombatantSimDataFacade.Instance;
        if (things.GetFootprint(info.DataSetIndex) is not [0, _, ..] and not [_, 0, ..])
            AStarInterface.SetObstaclePenalty(node, false, StationaryCombatant.GetPenaltyType(things.GetObstacleType(info.DataSetIndex)), false);
    }
}
