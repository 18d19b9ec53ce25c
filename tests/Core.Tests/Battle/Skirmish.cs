/*
 * Sets up a small battle for tests. The constructor loads table rows, builds a hall with its
 * navigation and starts a CombatSim, which it publishes through the static Accessors. Tests then
 * place fighters with Defender or Attacker, hand them effects with Give, move time with Turns and
 * read the result with StateOf and WoundsOf. Tables and Accessors are shared by the whole process,
 * so one Skirmish must be disposed before the next is made.
 */
using System.Text.Json;
using Core.Tests.Fortress;
using Core.Tests.Rules;
using XnaGeometry;
using ZarnCore;
using ZarnCore.FortressMap;

namespace Core.Tests.Battle;

/// <summary>
/// A battle on the ground floor of a small fortress, at first without fighters. Fighters hit every four turns for 10; targets do nothing.
/// </summary>
sealed class Skirmish : IDisposable
{
    public const int Fighter = 1, Archer = 2, Target = 3;

    /// <summary>An ability that fighters don't use on their own: a run of one turn, then a strike.</summary>
    public const int Run = 6;

    const int MarkerId = 8;
    /// <summary>
    /// WoundsOf subtracts from this, so it is only right for combatants whose maximum health is
    /// this number, as Character gives them.
    /// </summary>
    const int FullHealth = 1000;
    const int Middle = 100;
    const int Strike = 1, Shot = 2, WideStrike = 3, Stance = 5;
    const TargetingBehaviors NearestEnemy =
        TargetingBehaviors.MustBeValidForAbility | TargetingBehaviors.Enemy | TargetingBehaviors.Closest;

    /// <summary>
    /// WideStrike is reached only through the group loaded for Stance, and Strike also serves as
    /// the end of Run. Ability 0 is the primary one of a Target, which is why it does nothing.
    /// </summary>
    static readonly object[] Abilities =
    [
        Ability(0, AbilityBehaviorID.DebugDoNothing),
        Ability(Strike, AbilityBehaviorID.Targeted, range: 1, power: 10),
        Ability(Shot, AbilityBehaviorID.Projectile, range: 12, power: 10, projectile: 102),
        Ability(WideStrike, AbilityBehaviorID.Targeted, range: 3, power: 30),
        Ability(Stance, AbilityBehaviorID.SetStance, on: (int)NearestEnemy),
        Ability(Run, AbilityBehaviorID.AbilityChainMovement, range: 5, length: 1, then: Strike),
        Ability(Constants.TransferAbilityID, AbilityBehaviorID.Projectile, range: 255, power: 1, Constants.TransferProjectileID, on: 63),
    ];

    readonly FortressSite site = new();
    readonly IRoom hall;

    /// <summary>
    /// The order matters: the abilities are created from the table rows, so those must be loaded
    /// first, and the hall must stand before navigation is generated around it.
    /// </summary>
    public Skirmish()
    {
        // Abilities is an object array, so it is passed as the rows themselves and not as a single
        // row.
        Load(Tables.Abilities.OnLoadSet, Abilities);
        Load(Tables.AbilityGroups.OnLoadSet, new { abilitygroupid = Stance, abilityids = new[] { WideStrike, 0, 0 } });
        Load(Tables.Projectiles.OnLoadSet,
            new { combatantid = 102, basicability = Shot },
            new { combatantid = Constants.TransferProjectileID, basicability = Constants.TransferAbilityID });
        Load(Tables.Characters.OnLoadSet, Character(Fighter, Strike), Character(Archer, Shot), Character(Target, 0));
        Load(Tables.Cards.OnLoadSet, new { cardid = 1 });
        Load(Tables.Objects.OnLoadSet, new { combatantid = MarkerId, maxhealth = 1, options = StationaryCombatantOptions.NotTargetable });
        GameTuningDataFacade.Instance.LoadWith(("maxPoisonStacks", 2));
        // Each status gets a row that names only its id, so that Give can be used with any of
        // them.
        Load(Tables.Statuses.OnLoadSet, [.. Enum.GetValues<StatusBehaviorID>().Select(id => new { statusbehaviour = id })]);

        hall = FortressSite.Put(FortressSite.Hall, 2, 4);
        Grid.Instance.GenerateTerrainNavigationAndCreatePortals();
        NavCreationOperations.UpdateNavPlacement();
        StartAStarScanEvent.SendMessage();
        (Accessors.Sim, Accessors.CombatSim) = (Sim, Sim);
        Sim.Init(new() { ActionPointLimit = 1000, ActionPointCollectionRateBase = 10, ActionPointBonusTurnCount = 1000 });
        // Levels 0 and 1 are prepared; Place creates combatants at level 1, and tests ask for
        // ability keys of that level.
        foreach (var ability in Tables.Abilities.Rows)
            for (var level = 0; level < 2; level++) Sim.AbilityManager.CreateAbility(CombatAbilityManager.AbilityKey(ability, level));
    }

    public CombatSim Sim { get; } = new();

    /// <param name="node">The position along the floor, from the middle of the fortress.</param>
    public Combatant Defender(int node, int character = Fighter) =>
        Place(Tables.Characters[character], Constants.DefenderTeamID, node);
    public Combatant Attacker(int node, int character = Target) =>
        Place(Tables.Characters[character], Constants.AttackerTeamID, node);
    public Combatant Marker(int node) => Place(Tables.Objects[MarkerId], Constants.DefenderTeamID, node);

    /// <summary>
    /// Puts an effect on a combatant directly, without an ability being used. The creator's team is
    /// recorded because some effects help when they come from a friend and harm when they come from
    /// a foe. Up to three values fill the UserData fields in order; missing ones become 0 and a
    /// fourth would be ignored.
    /// </summary>
    public static void Give(StatusBehaviorID id, Combatant to, Combatant from, int turns, params ReadOnlySpan<int> values)
    {
        var data = Accessors.Sim!.StatusEffectManager.NewDataObject()!;
        data.StatusType = id;
        (data.CreatorId, data.CreatorTeamId) = (from.Id, from.TeamId);
        data.InitialDuration = data.RemainingDuration = turns;
        // A stance effect has to point to the Stance ability, whose group holds the abilities that
        // go with it; for the other effects Strike will do.
        data.AbilityIndex = Tables.Abilities[id == StatusBehaviorID.Stance ? Stance : Strike].Index;
        data.UserData = values.Length > 0 ? values[0] : 0;
        data.UserData2 = values.Length > 1 ? values[1] : 0;
        data.UserData3 = values.Length > 2 ? values[2] : 0;
        CombatEvents.CreateStatusEffect(to, data);
    }

    public void Turns(int count)
    {
        for (var i = 0; i < count; i++) Sim.AdvanceTurn();
    }

    /// <summary>Everything about a combatant that effects may change, except health and position.</summary>
    public string StateOf(Combatant combatant)
    {
        var (stats, status) = (combatant.CombatStats, combatant.CombatStats.Status);
        // Count closes each enum, so a status added before it is compared without a change here.
        var counters = Enumerable.Range(0, (int)BodyStatus.Count).Select(body => status.StatusAmount((BodyStatus)body));
        var modifiers = Enumerable.Range(0, (int)TrackedStatus.Count).Select(tracked => status.StatusAmount((TrackedStatus)tracked));
        return $"""
            {stats.NumberOfStatusEffects} effects, {status.BehaviorStatus}, speed {stats.SpeedGear}, awareness {stats.Awareness}
            {string.Join(' ', counters)}, {string.Join(' ', modifiers)}
            team {combatant.TeamId}, pet {combatant.IsPet}, ability {combatant.PrimaryBasic.Rules.Index}
            stands {combatant.OccupiesNavigationNode}, points {Sim.ActionPointManager.CurrentAPBonus}
            """;
    }

    /// <summary>The reverse of <see cref="Place"/>.</summary>
    public static int NodeOf(Combatant combatant) => (combatant.Position.x - Middle) / AStarInterface.NodeDistance;

    public static int WoundsOf(Combatant combatant) => FullHealth - combatant.CombatStats.Health;

    /// <summary>
    /// IsWhole is asked after Deinit, so each test that uses a Skirmish also checks that the sim
    /// was left in order. Accessors are emptied afterwards, and a later Give then fails instead of
    /// reaching a finished battle.
    /// </summary>
    public void Dispose()
    {
        Sim.Deinit();
        Assert.True(Sim.IsWhole);
        (Accessors.Sim, Accessors.CombatSim) = (null, null);
        site.Dispose();
    }

    /// <summary>
    /// Only defenders belong to the hall; attackers have no build item. Node is the nearest
    /// navigable one, while TargetPosition is the exact place asked for.
    /// </summary>
    Combatant Place(ICombatantRow what, int team, int node) => CombatEvents.CreateCombatant(new()
    {
        Id = Sim.CombatantFactory.NewId(),
        Level = 1,
        TeamId = team,
        Rules = what,
        OwningBuildItem = team == Constants.DefenderTeamID ? hall : null,
        Node = AStarInterface.GetClosestNavigableNode(Floor(node)),
        TargetPosition = Floor(node),
    })!;

    /// <summary>
    /// Nodes count from the middle and may be negative: node -3 lies three node distances below x =
    /// 100. NodeOf undoes this.
    /// </summary>
    static Int3 Floor(int node) => new(Middle + node * AStarInterface.NodeDistance, 56, 0);

    /// <summary>
    /// Property names of the anonymous rows become the column names in the JSON, so they must be
    /// spelled as the table reads them. Enums are written as numbers.
    /// </summary>
    static void Load(Action<string> table, params object[] rows) => table(JsonSerializer.Serialize(new { data = new { rows } }));

    /// <summary>
    /// Without an ability the character stands still, notices nobody and has no targets. The others
    /// notice enemies 12 away, the same number as the range of Shot.
    /// </summary>
    static object Character(int id, int ability) => new
    {
        characterid = id,
        speed = ability == 0 ? SpeedGear.Stopped : SpeedGear.Normal,
        maxhealth = FullHealth,
        awareness = ability == 0 ? 0 : 12,
        primarybasicability = ability,
        primaryTargeting = ability == 0 ? TargetingBehaviors.None : NearestEnemy,
        options = CharacterOptions.IsHero | CharacterOptions.IgnoreHealthProgression,
    };

    /// <summary>
    /// Several columns pack more than one number into an int, and &lt;&lt; binds tighter than |.
    /// Power 10 becomes 10 &lt;&lt; 16 | 10 = 655370, with the same number in both halves. Range 1
    /// becomes 65536 + 255 = 65791. With the default length of 2, timing is 1 + 4096 + 2097152 =
    /// 2101249. A number too large for its bits would run into its neighbour.
    /// </summary>
    static object Ability(int id, AbilityBehaviorID behavior, int range = 0, int power = 0, int projectile = 0, int on = 15,
        int length = 2, int then = 0) => new
        {
            abilityid = id,
            characterassignment = then, // the run is played by a card, the others are basic
            behaviors = (int)behavior | (int)ProjectileDirection.Seek << 8 | 2 << 16,
            damageValidation = on,
            enemyPower = power << 16 | power,
            allyPower = power << 16 | power,
            ranges = range << 16 | 255,
            timing = 1 | 4 << 10 | length << 20,
            spawnID = then,
            projectileID = projectile,
        };
}
