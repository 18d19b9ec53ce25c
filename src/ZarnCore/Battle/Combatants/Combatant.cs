/*
 * Carries the identity, state flags, node and stats of one battle participant, and takes the
 * object through its pooled life. AllocateMemory creates the cooldown list once; Init then
 * overwrites the state of the previous use, sets up stats, abilities and target in that order, and
 * occupies the node. Clearing IsActive only queues the combatant for removal, while Deinit
 * releases what it holds on others and on the map. Since objects are reused, a reference
 * identifies a combatant only together with its Id.
 */
using TolmCommon.Core;
using XnaGeometry;
using ZarnCore.FortressMap;

namespace ZarnCore;

/// <summary>
/// Everything that takes part in a battle. The objects are pooled: <see cref="Init"/> begins a new use and <see cref="Deinit"/> ends it.
/// Projectiles are of this class; all others have classes of their own.
/// </summary>
public partial class Combatant
{
    /// <summary>
    /// Each property needs a bit of its own. Init and Deinit overwrite the whole set, so no flag
    /// carries over into the next use.
    /// </summary>
    [Flags]
    public enum PropertiesMasks : uint
    {
        IsActive = 1 << 0,
        NoBehaviorOnFirstTurn = 1 << 1,
        IsObjective = 1 << 2,
        OccupiesNavigationNode = 1 << 3,
        IsFlying = 1 << 4,
        SpellShielded = 1 << 5,
        SimOnly = 1 << 6,
        IsObstacle = 1 << 7,
        NotTargetable = 1 << 8,
        UsedBasicThisTurn = 1 << 9,
        IsRoomHeart = 1 << 10,
        SkipRepath = 1 << 11,
        CountsTowardsStars = 1 << 12,
        IsHero = 1 << 13,
        FromSpell = 1 << 14,
        NoHealing = 1 << 15,
        NodeOccupationCleared = 1 << 16,
        IsPet = 1 << 17,
        PriorityTargeting = 1 << 18,
        FromBoss = 1 << 19,
        IsBoss = 1 << 29,
        CreatesStairs = 1 << 30,
    }

    const int AwarenessOfSummonedHeroes = 1000;

    /// <summary>
    /// The set that belongs to this object. AbilityTrackingData refers either to it or to a set
    /// received through CombatantInfo.
    /// </summary>
    HashSet<int> ownTracking = new(16);
    PropertiesMasks flags;
    GraphNode currentNode = null!;

    public CombatantType Type { get; private set; }
    public int Id { get; private set; }
    public int OwnerId { get; private set; }
    public int SpawnerId { get; private set; }
    public ICombatantRow Rules { get; private set; } = null!;
    public int TeamId { get; set; }
    public int Level { get; private set; }
    public int DisplayLevel { get; private set; }
    public Int2 RoomGridPosition { get; set; }
    public IBuildItem? OwningBuildItem { get; private set; }
    public CombatStats CombatStats { get; } = new();
    public DamageType DamageType { get; private set; }

    /// <summary>Ids that the combatant's abilities remember, for example of targets that were hit.</summary>
    public HashSet<int> AbilityTrackingData { get; private set; }

    /// <summary>How many enemies are fighting this combatant.</summary>
    public int EngagedTargetCount { get; internal set; }

    /// <summary>Setting it to false removes the combatant at the end of the turn.</summary>
    public bool IsActive
    {
        get => Has(PropertiesMasks.IsActive);
        set
        {
            // Lets a combatant be queued for removal only once per use. It also means that this
            // setter can't activate one; Init does that through the flags.
            if (!IsActive) return;
            Set(PropertiesMasks.IsActive, false);
            Accessors.Sim!.AddToPendingRemoval(this);
        }
    }

    public bool NoBehaviorOnFirstTurn
    {
        get => Has(PropertiesMasks.NoBehaviorOnFirstTurn);
        set => Set(PropertiesMasks.NoBehaviorOnFirstTurn, value);
    }
    public bool IsObjective { get => Has(PropertiesMasks.IsObjective); set => Set(PropertiesMasks.IsObjective, value); }
    public bool OccupiesNavigationNode
    {
        get => Has(PropertiesMasks.OccupiesNavigationNode);
        set => Set(PropertiesMasks.OccupiesNavigationNode, value);
    }
    public bool IsFlying { get => Has(PropertiesMasks.IsFlying); set => Set(PropertiesMasks.IsFlying, value); }
    public bool SpellShielded { get => Has(PropertiesMasks.SpellShielded); set => Set(PropertiesMasks.SpellShielded, value); }
    public bool SimOnly { get => Has(PropertiesMasks.SimOnly); set => Set(PropertiesMasks.SimOnly, value); }
    public bool IsObstacle { get => Has(PropertiesMasks.IsObstacle); set => Set(PropertiesMasks.IsObstacle, value); }
    public bool NotTargetable { get => Has(PropertiesMasks.NotTargetable); set => Set(PropertiesMasks.NotTargetable, value); }
    public bool UsedBasicThisTurn { get => Has(PropertiesMasks.UsedBasicThisTurn); set => Set(PropertiesMasks.UsedBasicThisTurn, value); }
    public bool IsRoomHeart { get => Has(PropertiesMasks.IsRoomHeart); set => Set(PropertiesMasks.IsRoomHeart, value); }
    public bool SkipRepath { get => Has(PropertiesMasks.SkipRepath); set => Set(PropertiesMasks.SkipRepath, value); }
    public bool CountsTowardsStars
    {
        get => Has(PropertiesMasks.CountsTowardsStars);
        set => Set(PropertiesMasks.CountsTowardsStars, value);
    }
    public bool IsHero { get => Has(PropertiesMasks.IsHero); set => Set(PropertiesMasks.IsHero, value); }
    public bool FromSpell { get => Has(PropertiesMasks.FromSpell); set => Set(PropertiesMasks.FromSpell, value); }
    public bool NoHealing { get => Has(PropertiesMasks.NoHealing); set => Set(PropertiesMasks.NoHealing, value); }
    public bool NodeOccupationCleared
    {
        get => Has(PropertiesMasks.NodeOccupationCleared);
        set => Set(PropertiesMasks.NodeOccupationCleared, value);
    }
    public bool IsPet { get => Has(PropertiesMasks.IsPet); set => Set(PropertiesMasks.IsPet, value); }
    public bool PriorityTargeting { get => Has(PropertiesMasks.PriorityTargeting); set => Set(PropertiesMasks.PriorityTargeting, value); }
    public bool FromBoss { get => Has(PropertiesMasks.FromBoss); set => Set(PropertiesMasks.FromBoss, value); }
    public bool IsBoss { get => Has(PropertiesMasks.IsBoss); set => Set(PropertiesMasks.IsBoss, value); }
    public bool CreatesStairs { get => Has(PropertiesMasks.CreatesStairs); set => Set(PropertiesMasks.CreatesStairs, value); }

    public bool Dead => CombatStats.Health == 0;
    /// <summary>
    /// Heroes act even in a turn in which the flag holds others back.
    /// </summary>
    public bool CanDoTurn => !NoBehaviorOnFirstTurn || IsHero;
    /// <summary>
    /// Both directions count: no enemy is engaged with this combatant, and it is not engaged
    /// itself.
    /// </summary>
    public bool OutOfCombat => EngagedTargetCount == 0 && TargetType != TargetType.Engaged;
    public bool IsTargetable => !NotTargetable && Type is not (CombatantType.Projectile or CombatantType.Spell);
    public BehaviorStatus BehaviorStatus => CombatStats.BehaviorStatus;

    public virtual short LoSEyeHeight => 0;
    public virtual short LoSTargetHeight => 0;

    public virtual GraphNode Node { get => currentNode; set => currentNode = value; }

    /// <summary>Setting it puts the combatant on the nearest node.</summary>
    public virtual Int3 Position
    {
        // Gives the position of the node, so reading can return another value than the one
        // assigned.
        get => currentNode.Position;
        set => Node = AStarInterface.GetClosestNavigableNode(value)!;
    }

    public virtual bool CanAct => CanDoTurn && CombatStats.CanAct;

    public Combatant() => AbilityTrackingData = ownTracking;

    /// <summary>Called once for each pooled object. Projectiles and spells have no cooldowns.</summary>
    public void AllocateMemory(CombatantType type)
    {
        // Without a list, ResetCooldown does nothing and every cooldown reads as 0. The list is
        // only cleared between uses, not allocated anew.
        if (type is CombatantType.Stationary or CombatantType.Character) cooldowns = new(4);
    }

    public virtual void Init(in CombatantInfo info)
    {
        Type = info.Type;
        Id = info.Id;
        OwnerId = info.OwnerId;
        // Without a spawner of its own the owner counts as one: spawner 0 and owner 7 give 7.
        SpawnerId = info.SpawnerId != 0 ? info.SpawnerId : info.OwnerId;
        OwningBuildItem = info.OwningBuildItem;
        Rules = info.Rules;
        TeamId = info.TeamId;
        Level = info.Level;
        DisplayLevel = info.DisplayLevel;
        // Set directly rather than through Node, so an overriding setter doesn't run while the
        // object is half initialized.
        currentNode = info.Node!;
        RoomGridPosition = info.RoomGridPosition;
        EngagedTargetCount = 0;
        // Replaces all flags of the previous use. It must come before the properties below, which
        // add to it.
        flags = PropertiesMasks.IsActive;
        // Combatants without an owner sit out their first turn. This is set before SetProperties,
        // so the rules have the last word.
        NoBehaviorOnFirstTurn = OwnerId == 0;
        Rules.SetProperties(this);

        // Only the object's own set is cleared. A received one keeps its ids, so a continued
        // ability still knows them.
        if (info.AbilityTracking is null) ownTracking.Clear();
        AbilityTrackingData = info.AbilityTracking ?? ownTracking;

        // Stats come before abilities, because an ability that starts on cooldown is already
        // shortened by the attack speed modifier.
        Rules.SetCombatStats(Level, CombatStats);
        CombatStats.Init();
        InitAbilities();
        // Needs the primary attack that InitAbilities has just chosen.
        DamageType = PrimaryBasic.TuningData.DamageType;
        ActionDelay = 0;

        InitTarget(info);
        // A target position of zero counts as not given, and the combatant's own position is used.
        AbilityLocation = triggeredLocation = info.TargetPosition == Int3.zero ? Position : info.TargetPosition;

        SimOnly = info.SimOnly;
        FromSpell = info.SpawnedFromSpell;
        FromBoss = info.SpawnedFromBoss;
        // A hero that was summoned loses hero status, and with it the exemption in CanDoTurn. This
        // has to follow InitAbilities, which overwrites PrimaryTargeting with the value from the
        // rules, and the assignment of FromSpell, which is tested here.
        if (IsHero && (FromSpell || OwnerId != 0))
        {
            IsHero = false;
            CombatStats.Awareness = AwarenessOfSummonedHeroes;
            PrimaryTargeting |= TargetingBehaviors.IgnoreLoS;
        }
        IsPet = info.IsPet;
        // Comes after the flags are set, because they decide whether a node is occupied and
        // whether as a flyer.
        OccupyNavigationNodes(true, info.NodeAlreadyOccupied);
    }

    public virtual void Deinit()
    {
        OwningBuildItem = null;
        // Takes this combatant out of its opponent's EngagedTargetCount. The interrupt can also
        // write a cooldown, so the list is cleared only afterwards.
        ResetTarget(true);
        CombatStats.Deinit(this);
        OccupyNavigationNodes(false, false);
        cooldowns?.Clear();
        // Must be last: releasing the node above still reads OccupiesNavigationNode and IsFlying.
        flags = 0;
    }

    /// <summary>
    /// Ends the wait after a move. ResetAbilityIfComplete calls it when an ability ends and the
    /// target is kept.
    /// </summary>
    public virtual void Reset() => ActionDelay = 0;

    /// <summary>Back to the beginning of the battle, at the same place.</summary>
    [Offered]
    public void ResetToInitialState()
    {
        ResetTarget(false);
        CombatStats.Reset(this);
        Reset();
        AbilityTrackingData.Clear();
        // Has to precede StartOnCooldown, or the starting cooldowns would be erased again.
        ResetAllCooldowns();
        NoBehaviorOnFirstTurn = OwnerId == 0;
        StartOnCooldown(PrimaryBasic);
        StartOnCooldown(SecondaryBasic);
        ResetAbility();
    }

    /// <summary>Passes its remembered ids to another combatant that continues the ability.</summary>
    public HashSet<int> HandOverTrackingData()
    {
        var given = AbilityTrackingData;
        // The receiver goes on using the given set, so this object needs a new one; otherwise its
        // next Init could clear the ids under the receiver. A set that was itself received is
        // simply passed on.
        if (given == ownTracking) ownTracking = new(16);
        AbilityTrackingData = ownTracking;
        return given;
    }

    /// <summary>By how much the health will be reduced; negative for healing. It is changed elsewhere.</summary>
    public virtual int ProcessDamageAmount(Combatant? source, int amount, int abilityId, int abilityType) =>
        CombatStats.ProcessDamageAmount(this, source, amount, abilityId, abilityType);

    public virtual void OccupyNavigationNodes(bool occupied, bool alreadyUpdated)
    {
        // When the caller has already updated the graph, alreadyUpdated prevents a second change.
        // Combatants that don't occupy nodes leave it untouched.
        if (OccupiesNavigationNode && !alreadyUpdated) AStarInterface.SetCharacterPenalty(Node, occupied, IsFlying);
    }

    bool Has(PropertiesMasks property) => (flags & property) != 0;
    /// <summary>
    /// Changes one bit and keeps the others: with IsActive and IsObjective set, flags is 5, and
    /// clearing IsObjective (4) leaves 1.
    /// </summary>
    void Set(PropertiesMasks property, bool value) => flags = value ? flags | property : flags & ~property;
}
