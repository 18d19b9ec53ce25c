using ZarnCore;

namespace Workbench.Packing.Rules;

enum AbilityUse { Basic, Second, Death, Card, Spell, Part }

/// <summary>Turns abilities into rows of the ability, group and projectile tables.</summary>
sealed class AbilityRows(Dictionary<string, (AbilitySpawnType type, int id)> summons)
{
    /// <summary>By how many percent growing values rise with each level, the same as health.</summary>
    const int Growth = 8;
    const int ProjectileOffset = 10000;

    static readonly string[] Stances = ["Defensive", "Offensive", "Support"];

    readonly Dictionary<string, int> known = [];

    public List<AbilityRow> Sim { get; } = [];
    public List<AbilityLookRow> Rendering { get; } = [];
    public List<AbilityGroupRow> Groups { get; } = [];
    public List<ProjectileRow> ProjectileSim { get; } = [];
    public List<ProjectileLookRow> ProjectileRendering { get; } = [];

    /// <summary>
    /// The id of the child ability of this kind, or 0. A child without an id refers to an ability that is described elsewhere.
    /// </summary>
    public int AddChild(Entry owner, string kind, AbilityUse use) =>
        owner.Children.Find(child => child.Kind == kind) is { } ability ? Add(ability, use) : 0;

    public int Add(Entry entry, AbilityUse use)
    {
        if (entry.Id is not { } id)
        {
            return known.TryGetValue(entry.Name, out var elsewhere)
                ? elsewhere
                : throw entry.Mistake($"no ability above is called {entry.Name}");
        }
        known.TryAdd(entry.Name, id);

        var (behavior, direction) = entry.OneOf<AbilityBehaviorID>()
            ?? throw entry.Mistake("an ability needs one of the behaviours, such as Targeted or Aura");
        var isStance = behavior == AbilityBehaviorID.SetStance;
        var spawn = SpawnOf(entry, behavior, use);
        var power = isStance ? (entry.Number("turns"), 0) : Pair(entry, "power");
        var ally = isStance ? (entry.Number("sight"), 0) : Pair(entry, "ally");
        var self = isStance ? Array.IndexOf(Stances, entry.Words("stance")) : entry.Number("self");
        var creator = entry.Number("creator");
        var grows = !isStance && !entry.Has("fixed");
        var growing = entry.Numbers("growing");
        var damage = entry.OneOf<DamageType>()?.member ?? DamageType.None;
        var flies = behavior is AbilityBehaviorID.Projectile or AbilityBehaviorID.DoubleProjectile or AbilityBehaviorID.RicochetProjectile
            or AbilityBehaviorID.AoEProjectile;
        var row = new AbilityRow
        {
            Id = id,
            Assignment = use == AbilityUse.Card || entry.Has("own") ? 1 : 0,
            Behaviors = Bytes(entry, (int)behavior, DirectionOf(entry, behavior, direction), entry.Number("flight"), entry.Number("limit")),
            Cost = Halves(spawn.tuning3, entry.Number("cost")),
            DamageValidation = isStance
                ? (TargetValidations)Vocabulary.AimOf(entry, "aims")
                : Vocabulary.TargetsOf(entry, entry.Has("on") ? "on" : "reaching"),
            EnemyPower = Halves(power.Item1, power.Item2),
            AllyPower = Halves(ally.Item1, ally.Item2),
            SpecialPower = Halves(creator, self),
            Ranges = Bytes(entry, entry.Number("height", 2), entry.Number("area"), entry.Number("range"), entry.Number("nearest")),
            Timing = TenBits(entry, entry.Number("hit"), entry.Number("rest"), entry.Number("length")),
            Spawning = TenBits(entry, spawn.life, spawn.tuning2, spawn.tuning1) | (uint)spawn.type << 30,
            SpawnId = spawn.id,
            StatusValidation = Vocabulary.TargetsOf(entry, "to"),
            ProjectileId = behavior switch
            {
                _ when flies => entry.Number("flies", id + ProjectileOffset),
                AbilityBehaviorID.DeathSummon when entry.Words("greater") is { } greater => Summoned(entry, greater).id,
                _ => 0,
            },
            Options = entry.Flags<AbilityOptions>(),
            Types = (uint)damage,
            PowerProgression = grows
                ? Bytes(entry, power == (0, 0) ? 0 : Growth, ally == (0, 0) ? 0 : Growth, self == 0 ? 0 : Growth, creator == 0 ? 0 : Growth)
                : 0,
            SpawnProgression = Bytes(entry, [.. Enumerable.Range(0, 4).Select(value => growing.Contains(value) ? Growth : 0)]),
        };
        Sim.Add(row);
        Rendering.Add(AbilityLooks.Of(
            entry, row, use, spawn.type == AbilitySpawnType.StatusEffect ? (StatusBehaviorID)spawn.id : StatusBehaviorID.None));
        if (flies)
        {
            ProjectileSim.Add(new() { Id = row.ProjectileId, PrimaryAbilityId = id });
            ProjectileRendering.Add(AbilityLooks.OfProjectile(entry, row.ProjectileId));
        }
        AddGroup(entry, id, isStance);
        return id;
    }

    void AddGroup(Entry entry, int id, bool isStance)
    {
        int[] members = isStance
            ? [
                AddChild(entry, "primary", AbilityUse.Part),
                AddChild(entry, "secondary", AbilityUse.Part),
                AddChild(entry, "onset", AbilityUse.Part),
            ]
            : [.. entry.Children.Where(child => child.Kind == "choice").Select(child => Add(child, AbilityUse.Part))];
        if (members.Length > 0) Groups.Add(new() { Id = id, AbilityIds = members });
    }

    (AbilitySpawnType type, int id, int life, int tuning1, int tuning2, int tuning3) SpawnOf(
        Entry entry, AbilityBehaviorID behavior, AbilityUse use)
    {
        var life = entry.Number("for");
        if (entry.OneOf<StatusBehaviorID>() is var (status, _))
        {
            var values = entry.Numbers(status.ToString());
            return (
                AbilitySpawnType.StatusEffect, (int)status, life,
                values.ElementAtOrDefault(0),
                values.ElementAtOrDefault(1),
                values.ElementAtOrDefault(2));
        }
        if (behavior == AbilityBehaviorID.RandomTroopSpawn) return (AbilitySpawnType.Character, 0, life, 0, entry.Number("atonce"), 0);
        if (behavior == AbilityBehaviorID.AbilityChainMovement)
            return (AbilitySpawnType.None, AddChild(entry, "then", AbilityUse.Part), 0, 0, 0, 0);
        if (entry.Words("summons") is { } name)
        {
            var summoned = Summoned(entry, name);
            return (summoned.type, summoned.id, life, entry.Number("alive"), entry.Number("atonce"), entry.Number("levels"));
        }
        return (AbilitySpawnType.None, 0, entry.Number("over"), entry.Number("swells", entry.Number("perstep")), entry.Number("every"), 0);
    }

    (AbilitySpawnType type, int id) Summoned(Entry entry, string name) =>
        summons.TryGetValue(name, out var summoned) ? summoned : throw entry.Mistake($"nobody is called {name}");

    static int DirectionOf(Entry entry, AbilityBehaviorID behavior, string name)
    {
        if (name == "") return 0;
        var directions = behavior switch
        {
            AbilityBehaviorID.Aura => typeof(AuraDirection),
            AbilityBehaviorID.Channeled => typeof(ChanneledDirection),
            AbilityBehaviorID.RoomTargeted => typeof(RoomTargetDirection),
            AbilityBehaviorID.VerticalRoomTeleport => typeof(VerticalRoomTeleportDirection),
            AbilityBehaviorID.SimpleMovement => typeof(MovementDirection),
            _ => typeof(ProjectileDirection),
        };
        return Enum.TryParse(directions, name, out var direction) ? (int)direction : throw entry.Mistake($"{behavior} knows no \"{name}\"");
    }

    /// <summary>A second number applies to objects. Without one the first applies to both.</summary>
    static (int characters, int objects) Pair(Entry entry, string field) =>
        entry.Numbers(field) is [var characters, .. var objects] ? (characters, objects is [var other] ? other : characters) : (0, 0);

    static uint Halves(int high, int low) => (uint)(ushort)high << 16 | (ushort)low;

    static uint Bytes(Entry entry, params int[] lowestFirst) => Packed(entry, 8, lowestFirst);

    static uint TenBits(Entry entry, params int[] lowestFirst) => Packed(entry, 10, lowestFirst);

    static uint Packed(Entry entry, int bits, int[] lowestFirst)
    {
        var word = 0u;
        for (var i = 0; i < lowestFirst.Length; i++)
        {
            if (lowestFirst[i] < 0 || lowestFirst[i] >= 1 << bits) throw entry.Mistake($"{lowestFirst[i]} is more than the table holds");
            word |= (uint)lowestFirst[i] << bits * i;
        }
        return word;
    }
}
