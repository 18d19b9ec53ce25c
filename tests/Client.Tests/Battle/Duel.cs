/*
 * Prepares an emptied level1 fortress in which tests can place fighters, let them use abilities
 * and read the damage. The constructor lets the battle begin, clears it of everybody and starts to
 * listen for changes of health; Hero, Guard and Place then fill it, Cast and Turns move it on, and
 * Blows reads what was noted. The constructor closes the world again, so a test enters World
 * before it places anybody.
 */
using TolmCommon.Core;
using Workbench.Battles;
using XnaGeometry;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Client.Tests.Battle;

/// <summary>
/// A floor of a real fortress without its inhabitants, on which a test places fighters, counted in nodes from the middle. All abilities are
/// known.
/// </summary>
sealed class Duel
{
    const int Heroes = Constants.AttackerTeamID, Guards = Constants.DefenderTeamID;

    /// <summary>
    /// Abilities are created for levels 1 up to this one; a key with a higher level would find
    /// nothing prepared here.
    /// </summary>
    const int StrongestTroop = 12;

    readonly Match match;
    readonly Int3 middle;
    /// <summary>
    /// In the order in which they happened. Ability is an index into the rows of the table and not
    /// an id, so Blows looks up the row before it compares.
    /// </summary>
    readonly List<(Combatant Target, int Delta, int Ability)> hits = [];

    public Duel()
    {
        Arena.LoadRules();
        match = new(Arena.Attacker(1, "starter"), Arena.Defender(1, Arena.Hold("level1")), 1);
        using var inside = match.Battle.World.Enter();
        match.Battle.Enter();
        match.Battle.AdvanceTurn();
        // Has to come before everybody is removed, since a battle without fighters could otherwise
        // be taken as decided.
        Sim.VictoryConditions.EnforceVictoryConditions = false;
        foreach (var ability in Tables.Abilities.Rows)
            for (var level = 1; level <= StrongestTroop; level++)
                Sim.AbilityManager.CreateAbility(CombatAbilityManager.AbilityKey(ability, level));
        // The flag marks them, and the turn after it takes them out.
        foreach (var combatant in Sim.State.Combatants) combatant.IsActive = false;
        match.Battle.AdvanceTurn();
        var guardroom = RoomPlacementRegister.Instance.First(room => room.GridPos is { x: 7, y: 8 });
        // Eight nodes to the right of the room's root; places given by tests are counted from
        // here, negative ones to the left.
        middle = CombatLevelSetup.CalculateRootNavPositionOfRoom(guardroom) + new Int3(8 * AStarInterface.NodeDistance, 0, 0);
        CombatEventsCombatantHealthChanged.AddListener(Note);
    }

    public GameWorld World => match.Battle.World;
    public CombatSim Sim => match.Battle.Sim;

    public Combatant Hero(int id, int at = 0) => Place(Tables.Characters[id], Heroes, at);

    /// <summary>A defender who does nothing.</summary>
    public Combatant Guard(int at, int id = 1021)
    {
        var guard = Place(Tables.Characters[id], Guards, at);
        guard.CombatStats.Status.ApplyBehavior(BehaviorStatus.Stunned);
        return guard;
    }

    /// <summary>
    /// The fighter stands on the navigable node closest to the place asked for, so PlaceOf may
    /// differ from it where the floor has no node.
    /// </summary>
    public Combatant Place(ICombatantRow what, int team, int at)
    {
        var node = AStarInterface.GetClosestNavigableNode(At(at))!;
        return CombatEvents.CreateCombatant(new()
        {
            Rules = what, Id = Sim.CombatantFactory.NewId(), Level = 1, TeamId = team, Node = node,
            TargetPosition = node.Position, RoomGridPosition = GridSpaceConvertor.FromWorldSpace(node.Position),
        })!;
    }

    public Int3 At(int nodes) => middle + new Int3(nodes * AStarInterface.NodeDistance, 0, 0);

    /// <summary>Nodes from the middle.</summary>
    public int PlaceOf(Combatant combatant) => (combatant.Position.x - middle.x) / AStarInterface.NodeDistance;

    public void Cast(Combatant caster, int ability, int at) =>
        caster.SetAbility(CombatAbilityManager.AbilityKey(Tables.Abilities[ability], 1), At(at));

    public void Turns(int count)
    {
        for (var i = 0; i < count; i++) match.Battle.AdvanceTurn();
    }

    /// <summary>The damage of the ability to the target, hit by hit.</summary>
    public int[] Blows(Combatant target, int ability) =>
    [
        .. hits.Where(hit =>
                hit.Target == target && hit.Delta != 0 && Tables.Abilities.Rows[hit.Ability].Id == ability)
            .Select(hit => -hit.Delta),
    ];

    /// <summary>
    /// A change of -30 is kept as it is and comes out of Blows as 30; changes of 0 are dropped
    /// there.
    /// </summary>
    void Note(Combatant target, int delta, int abilityId, int ability, Combatant? source) => hits.Add((target, delta, ability));
}
