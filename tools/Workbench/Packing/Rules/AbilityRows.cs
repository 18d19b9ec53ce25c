/*
 * Translates ability entries into packed simulation rows, together with their looks, groups and
 * projectiles. Add is the centre: it resolves references by name, works out direction, spawn data
 * and growth, packs the numbers into 32-bit words and then appends the rows. Child abilities go
 * through Add again, from SpawnOf for a follow-up and from AddGroup for stances and choices. The
 * lists and the known names build up over the calls, so an ability has to be added before an entry
 * without an id can refer to it. Input that doesn't fit is reported as a mistake of its entry.
 */
using ZarnCore;

namespace Workbench.Packing.Rules;

/// <summary>
/// Card is the use that sets Assignment by itself; otherwise the use matters to the looks. Part is
/// for abilities inside another one, which get no default animation and no preview.
/// </summary>
enum AbilityUse { Basic, Second, Death, Card, Spell, Part }

/// <summary>Turns abilities into rows of the ability, group and projectile tables.</summary>
sealed class AbilityRows(Dictionary<string, (AbilitySpawnType type, int id)> summons)
{
    /// <summary>By how many percent growing values rise with each level, unless something else is written. Health does the same.</summary>
    const int Growth = 8;
    /// <summary>
    /// Ability 120 fires projectile 10120 unless the entry gives another number with "flies".
    /// </summary>
    const int ProjectileOffset = 10000;

    /// <summary>
    /// The position in this array is the number stored in the row, so the order is part of the
    /// data: Defensive is 0, Offensive 1, Support 2.
    /// </summary>
    static readonly string[] Stances = ["Defensive", "Offensive", "Support"];

    /// <summary>What can grow: the four powers, the time and the numbers behind an effect, and whom it reaches.</summary>
    static readonly string[] Powers = ["power", "ally", "self", "creator"], Effects = ["time", "first", "second", "third"],
        Reach = ["limit", "area", "height"];

    /// <summary>
    /// Ids by name, for entries without an id. If two abilities share a name, the first one keeps
    /// it.
    /// </summary>
    readonly Dictionary<string, int> known = [];

    /// <summary>
    /// Add appends to Sim and Rendering together, while the two projectile lists grow together only
    /// for abilities that fly.
    /// </summary>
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

    /// <summary>
    /// Returns the id under which the ability can be referred to, whether it was added just now or
    /// earlier.
    /// </summary>
    public int Add(Entry entry, AbilityUse use)
    {
        // An entry without an id adds no row. It only yields the id of an ability of that name
        // that was added before.
        if (entry.Id is not { } id)
        {
            return known.TryGetValue(entry.Name, out var elsewhere)
                ? elsewhere
                : throw entry.Mistake($"no ability above is called {entry.Name}");
        }
        // The name is registered before any child is added, so a child can refer back to its own
        // parent.
        known.TryAdd(entry.Name, id);
        if (Sim.Exists(other => other.Id == id)) throw entry.Mistake($"another ability has the number {id}");

        var (behavior, direction) = entry.OneOf<AbilityBehaviorID>()
            ?? throw entry.Mistake("an ability needs one of the behaviours, such as Targeted or Aura");
        // A stance has no powers and uses their fields for other things: turns in EnemyPower,
        // sight in AllyPower and the index of the stance in the half for self. Readers of the row
        // have to check the behaviour first.
        var isStance = behavior == AbilityBehaviorID.SetStance;
        var way = DirectionOf(entry, behavior, direction);
        var spawn = SpawnOf(entry, behavior, way);
        var power = isStance ? (entry.Number("turns"), 0) : Pair(entry, "power");
        var ally = isStance ? (entry.Number("sight"), 0) : Pair(entry, "ally");
        var self = isStance ? Array.IndexOf(Stances, entry.Words("stance")) : entry.Number("self");
        var creator = entry.Number("creator");
        // What the entry says about growth has to be read first, since the defaults below only
        // fill gaps.
        var growth = GrowthOf(entry);
        // Powers other than zero grow by 8 percent unless the entry is "fixed". TryAdd leaves
        // written values alone, so "growing power 5" stays at 5. Stances are skipped because their
        // fields hold no powers.
        if (!isStance && !entry.Has("fixed"))
            foreach (var (what, value) in Powers.Zip([power, ally, (self, 0), (creator, 0)]))
                if (value != (0, 0)) growth.TryAdd(what, Growth);
        var damage = entry.OneOf<DamageType>()?.member ?? DamageType.None;
        // These behaviours get a projectile id here and the two projectile rows further down.
        var flies = behavior is AbilityBehaviorID.Projectile or AbilityBehaviorID.DoubleProjectile or AbilityBehaviorID.RicochetProjectile
            or AbilityBehaviorID.AoEProjectile;
        // Arguments of Bytes and TenBits are listed from the lowest bits up, so their order is the
        // layout of the table. Spawning holds three numbers of ten bits, which leaves the top two
        // bits for the spawn type. The third spawn number has no room there and goes into the
        // upper half of Cost. Arrays such as Powers fix which byte of a progression belongs to
        // which value.
        var row = new AbilityRow
        {
            Id = id,
            Assignment = use == AbilityUse.Card || entry.Has("own") ? 1 : 0,
            Behaviors = Bytes(entry, (int)behavior, way, entry.Number("flight"), entry.Number("limit")),
            Cost = Halves(spawn.Third, entry.Number("cost")),
            DamageValidation = isStance
                ? (TargetValidations)Vocabulary.AimOf(entry, "aims")
                : Vocabulary.TargetsOf(entry, entry.Has("on") ? "on" : "reaching"),
            EnemyPower = Halves(power.Item1, power.Item2),
            AllyPower = Halves(ally.Item1, ally.Item2),
            SpecialPower = Halves(creator, self),
            Ranges = Bytes(entry, entry.Number("height", 2), entry.Number("area"), entry.Number("range"), entry.Number("nearest")),
            Timing = TenBits(entry, entry.Number("hit"), entry.Number("rest"), entry.Number("length")),
            Spawning = TenBits(entry, spawn.Time, spawn.Second, spawn.First) | (uint)spawn.Type << 30,
            SpawnId = spawn.Id,
            StatusValidation = Vocabulary.TargetsOf(entry, "to"),
            ProjectileId = behavior switch
            {
                _ when flies => ProjectileOf(entry),
                AbilityBehaviorID.DeathSummon when entry.Words("greater") is { } greater => Summoned(entry, greater).id,
                _ => 0,
            },
            Options = entry.Flags<AbilityOptions>() | (spawn.IsBonus ? AbilityOptions.UseSpawnDataAsDamageBonus : 0),
            Types = (uint)damage,
            PowerProgression = Bytes(entry, [.. Powers.Select(what => growth.GetValueOrDefault(what))]),
            SpawnProgression = Bytes(entry, [.. Effects.Select(what => growth.GetValueOrDefault(what))]),
            TargetProgression = Bytes(entry, [.. Reach.Select(what => growth.GetValueOrDefault(what))]),
        };
        // By now a follow-up from SpawnOf already has its row, whereas members of the group are
        // added after their owner.
        Sim.Add(row);
        // The spawn id is a status only for this spawn type. Elsewhere it is a summoned being or
        // another ability, and casting it would show a wrong status.
        Rendering.Add(AbilityLooks.Of(
            entry, row, use, spawn.Type == AbilitySpawnType.StatusEffect ? (StatusBehaviorID)spawn.Id : StatusBehaviorID.None));
        if (flies)
        {
            ProjectileSim.Add(new() { Id = row.ProjectileId, PrimaryAbilityId = id });
            ProjectileRendering.Add(AbilityLooks.OfProjectile(entry, row.ProjectileId));
        }
        AddGroup(entry, id, isStance);
        return id;
    }

    /// <summary>
    /// Public so that other code can get the same id without adding the ability.
    /// </summary>
    public static int ProjectileOf(Entry ability) => ability.Number("flies", ability.NeededId + ProjectileOffset);

    void AddGroup(Entry entry, int id, bool isStance)
    {
        // The three places of a stance are fixed, and a missing child leaves 0 in its place.
        // Choices simply follow the order in the entry.
        int[] members = isStance
            ? [
                AddChild(entry, "primary", AbilityUse.Part),
                AddChild(entry, "secondary", AbilityUse.Part),
                AddChild(entry, "onset", AbilityUse.Part),
            ]
            : [.. entry.Children.Where(child => child.Kind == "choice").Select(child => Add(child, AbilityUse.Part))];
        // A stance therefore has a group in any case, other abilities only if they offer a choice.
        if (members.Length > 0) Groups.Add(new() { Id = id, AbilityIds = members });
    }

    /// <summary>What an ability leaves behind. Without an effect, the numbers are those of its beam or of a damage bonus.</summary>
    readonly record struct Spawn(
        AbilitySpawnType Type, int Id, int Time = 0, int First = 0, int Second = 0, int Third = 0, bool IsBonus = false);

    /// <summary>
    /// The cases are tried in order and the first that fits decides, so an entry with both a status
    /// and "summons" leaves only the status. What the numbers mean depends on the case.
    /// </summary>
    Spawn SpawnOf(Entry entry, AbilityBehaviorID behavior, int way)
    {
        // The pattern doesn't match when OneOf finds no status.
        if (entry.OneOf<StatusBehaviorID>() is var (status, _))
        {
            // Numbers that aren't written become 0.
            var values = entry.Numbers(status.ToString());
            return new(
                AbilitySpawnType.StatusEffect, (int)status, entry.Number("for"),
                values.ElementAtOrDefault(0),
                values.ElementAtOrDefault(1),
                values.ElementAtOrDefault(2));
        }
        if (behavior == AbilityBehaviorID.RandomTroopSpawn) return SummonsOf(entry, AbilitySpawnType.Character, 0);
        // The id here is that of the follow-up ability, although the spawn type is None.
        if (behavior == AbilityBehaviorID.AbilityChainMovement)
            return new(AbilitySpawnType.None, AddChild(entry, "then", AbilityUse.Part));
        if (entry.Words("summons") is { } name)
        {
            var (type, id) = Summoned(entry, name);
            return SummonsOf(entry, type, id);
        }
        // The table holds no negative numbers, so the sign is kept apart: "perstep -15" becomes
        // First 15 and Third 1. A step of 0 falls through to the cases below.
        if (CombatResolution.UseDirectionalDamageBonus(behavior, way) && entry.Number("perstep") is not 0 and var step)
            return new(AbilitySpawnType.None, 0, 0, Math.Abs(step), Third: step < 0 ? 1 : 0, IsBonus: true);
        // A conditional bonus is read only for behaviours without a directional one, since both
        // would use the same fields.
        if (!CombatResolution.UseDirectionalDamageBonus(behavior, way) && entry.Words("bonus") is { } bonus) return BonusOf(entry, bonus);
        // A beam's duration, swelling and interval, or zeros for an ability without one.
        return new(AbilitySpawnType.None, 0, entry.Number("over"), entry.Number("swells"), entry.Number("every"));
    }

    /// <summary>
    /// Time, First, Second and Third take these four numbers in this order.
    /// </summary>
    static Spawn SummonsOf(Entry entry, AbilitySpawnType type, int id) =>
        new(type, id, entry.Number("for"), entry.Number("alive"), entry.Number("atonce"), entry.Number("levels"));

    /// <summary>Reads "bonus 60 TargetBelowPercent 30": so much more damage, when it applies, and the limit.</summary>
    static Spawn BonusOf(Entry entry, string words) =>
        words.Split(' ') is [var more, var when, var limit]
        && int.TryParse(more, out var damage)
        && int.TryParse(limit, out var threshold)
        && Enum.TryParse<DamageBonusTrigger>(when, out var trigger)
            ? new(AbilitySpawnType.None, 0, 0, threshold, damage, (int)trigger, IsBonus: true)
            : throw entry.Mistake($"a bonus is written like \"60 {DamageBonusTrigger.TargetBelowPercent} 30\"");

    /// <summary>Reads "growing time area 5": what rises with each level, and by how many percent if not by the usual ones.</summary>
    static Dictionary<string, int> GrowthOf(Entry entry)
    {
        var growth = new Dictionary<string, int>();
        // The last thing named, to which a following number applies.
        var what = "";
        foreach (var word in entry.Words("growing")?.Split(' ') ?? [])
        {
            // "growing time area 5" gives time the usual 8 and area 5. A number before any name is
            // a mistake, because there is nothing it could belong to.
            if (what != "" && int.TryParse(word, out var percent)) growth[what] = percent;
            else if (Powers.Contains(word) || Effects.Contains(word) || Reach.Contains(word)) growth[what = word] = Growth;
            else throw entry.Mistake($"what grows is one of {string.Join(", ", [.. Powers, .. Effects, .. Reach])}, not \"{word}\"");
        }
        return growth;
    }

    (AbilitySpawnType type, int id) Summoned(Entry entry, string name) =>
        summons.TryGetValue(name, out var summoned) ? summoned : throw entry.Mistake($"nobody is called {name}");

    static int DirectionOf(Entry entry, AbilityBehaviorID behavior, string name)
    {
        // A behaviour written without a direction counts as direction 0.
        if (name == "") return 0;
        // The same number means something else for another behaviour, so the name is looked up
        // only among the directions of its own.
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

    /// <summary>
    /// Keeps the lowest 16 bits of both numbers: Halves(3, 7) is 0x00030007. The cast to ushort
    /// stops a negative low number from filling the upper half with ones.
    /// </summary>
    static uint Halves(int high, int low) => (uint)(ushort)high << 16 | (ushort)low;

    /// <summary>
    /// One word has room for four of these, each from 0 to 255.
    /// </summary>
    static uint Bytes(Entry entry, params int[] lowestFirst) => Packed(entry, 8, lowestFirst);

    /// <summary>
    /// One word has room for three of these, each from 0 to 1023, with two bits left over.
    /// </summary>
    static uint TenBits(Entry entry, params int[] lowestFirst) => Packed(entry, 10, lowestFirst);

    /// <summary>
    /// Callers must not pass more values than fit into 32 bits, because a shift by 32 starts again
    /// at bit 0.
    /// </summary>
    static uint Packed(Entry entry, int bits, int[] lowestFirst)
    {
        var word = 0u;
        for (var i = 0; i < lowestFirst.Length; i++)
        {
            // A value outside its field would spill into its neighbours, so it is refused. With 8
            // bits, 255 passes and 256 doesn't.
            if (lowestFirst[i] < 0 || lowestFirst[i] >= 1 << bits) throw entry.Mistake($"{lowestFirst[i]} is more than the table holds");
            // The multiplication comes before the shift: 2, 5, 0 and 1 as bytes give 0x01000502.
            word |= (uint)lowestFirst[i] << bits * i;
        }
        return word;
    }
}
