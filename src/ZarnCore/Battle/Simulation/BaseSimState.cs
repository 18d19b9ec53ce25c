namespace ZarnCore;

/// <summary>
/// The combatants in the order in which they were created. Each phase of a turn goes through these lists from the first to the last.
/// </summary>
public class BaseSimState
{
    const int Capacity = 210;

    readonly Dictionary<int, Combatant> byId = new(Capacity);

    public List<Combatant> Combatants { get; } = new(Capacity);

    /// <summary>The attackers that can be targets.</summary>
    public List<Combatant> Attackers { get; } = new(Capacity);

    /// <summary>The defenders that can be targets.</summary>
    public List<Combatant> Defenders { get; } = new(Capacity);

    public int AttackerCount => Attackers.Count;

    public virtual void Init() { }
    public virtual void Deinit() { }

    public Combatant? FromId(int id) => byId.GetValueOrDefault(id);

    public void Add(Combatant combatant)
    {
        Combatants.Add(combatant);
        byId[combatant.Id] = combatant;
        if (combatant.IsTargetable) TeamOf(combatant)?.Add(combatant);
    }

    public void Remove(Combatant combatant)
    {
        Combatants.Remove(combatant);
        byId.Remove(combatant.Id);
        Attackers.Remove(combatant);
        Defenders.Remove(combatant);
    }

    /// <summary>The combatant keeps its position in the list of all.</summary>
    public void SwitchTeam(Combatant combatant)
    {
        TeamOf(combatant)?.Remove(combatant);
        combatant.TeamId = combatant.TeamId == Constants.AttackerTeamID ? Constants.DefenderTeamID : Constants.AttackerTeamID;
        TeamOf(combatant)?.Add(combatant);
    }

    public void DeinitAllCombatants(CombatantFactory factory)
    {
        foreach (var combatant in Combatants)
        {
            combatant.Deinit();
            factory.Release(combatant);
        }
        Combatants.Clear();
        Attackers.Clear();
        Defenders.Clear();
        byId.Clear();
    }

    List<Combatant>? TeamOf(Combatant combatant) => combatant.TeamId switch
    {
        Constants.AttackerTeamID => Attackers,
        Constants.DefenderTeamID => Defenders,
        _ => null,
    };
}
