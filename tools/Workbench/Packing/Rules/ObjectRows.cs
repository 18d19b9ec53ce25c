/*
 * Turns one entry into a row in Sim for the fight and a row in Rendering for the looks, both with
 * the same id. Abilities are packed through the shared AbilityRows first, because the fighting row
 * takes their ids and also looks into their rows. The looks in turn depend on the options of the
 * finished fighting row.
 */
using ZarnCore;

namespace Workbench.Packing.Rules;

/// <summary>Turns objects in rooms into rows of the stationary combatant tables.</summary>
sealed class ObjectRows(AbilityRows abilities)
{
    public static readonly string[] Kinds = ["object", "heart", "boss"];

    public List<ObjectRow> Sim { get; } = [];
    public List<ObjectLookRow> Rendering { get; } = [];

    public void Add(Entry entry)
    {
        // Both have to be packed before the row is made, since Awareness searches abilities.Sim
        // for them.
        var basic = abilities.AddChild(entry, "basic", AbilityUse.Basic);
        var second = abilities.AddChild(entry, "second", AbilityUse.Second);
        // Awareness is the larger of the numbers that the two abilities keep in bits 16 to 23 of
        // Ranges: 0x000C0000 gives 12 and 0x00140000 gives 20, so the object gets 20. The id 0
        // stands for no ability and is passed over. With neither ability, DefaultIfEmpty supplies
        // 0, as Max would throw on an empty sequence.
        var row = new ObjectRow
        {
            Id = entry.NeededId,
            FirstHealth = entry.Number("health"),
            Awareness = abilities.Sim.Where(ability =>
                    ability.Id != 0 && (ability.Id == basic || ability.Id == second))
                .Select(ability => (int)(ability.Ranges >> 16 & 255)).DefaultIfEmpty().Max(),
            PrimaryAbilityId = basic,
            SecondaryAbilityId = second,
            DeathAbilityId = abilities.AddChild(entry, "death", AbilityUse.Death),
            Height = entry.Number("height"),
            ObstacleType = entry.Words("blocks") is { } way ? entry.Member<ObstacleType>("blocks", way) : ObstacleType.None,
            Footprint = entry.Numbers("feet"),
            EyeHeight = 2,
            PrimaryTargeting = Vocabulary.AimOf(entry, "aims"),
            SecondaryTargeting = Vocabulary.AimOf(entry, "aims2"),
            Options = entry.Flags<StationaryCombatantOptions>()
                | entry.Kind switch
                {
                    "heart" => StationaryCombatantOptions.RoomHeart | StationaryCombatantOptions.CountsTowardsStars,
                    "boss" =>
                        StationaryCombatantOptions.IsBoss | StationaryCombatantOptions.Objective | StationaryCombatantOptions.RoomHeart
                            | StationaryCombatantOptions.CountsTowardsStars | StationaryCombatantOptions.UseSpellShielding
                            | StationaryCombatantOptions.NoHealing | StationaryCombatantOptions.IgnoreHealthProgression,
                    _ => 0,
                },
        };
        Sim.Add(row);

        // Objects that turn get both bones, both speeds and the aiming effect together; the others
        // get zeros and empty names.
        var turns = entry.Has("turns");
        var isThing = !row.Options.HasFlag(StationaryCombatantOptions.NotTargetable);
        // The first case that fits decides the options. Something that can't be targeted loses its
        // health bar, even if it is a boss; a boss also keeps its renderer on death; and only then
        // does a basic ability that summons bring a spawn timer. Flags written in the entry are
        // added in each case.
        Rendering.Add(new()
        {
            ObjectId = row.Id,
            Name = entry.Name,
            Model = entry.Has("unseen") ? "Template_NoModel" : entry.Slug,
            RotationSpeed = turns ? 6 : 0,
            RotationBone = turns ? "Turn" : "",
            TiltSpeed = turns ? 6 : 0,
            TiltBone = turns ? "Tilt" : "",
            TargetNode = "Chest",
            HealthBarOffset = 11,
            HealthBarScale = 1000,
            DeathEffect = isThing ? "Death_Crash" : "Death_Puff",
            TargetingEffect = turns ? "Aim" : "",
            Options = entry.Flags<StationaryRenderingOptions>() | (!isThing ? StationaryRenderingOptions.NoHealthBar
                : entry.Kind == "boss" ? StationaryRenderingOptions.NoHealthBar | StationaryRenderingOptions.KeepRendererOnDeath
                : entry.Children.Exists(ability =>
                    ability.Kind == "basic" && ability.Has("summons")) ? StationaryRenderingOptions.HasSpawnTimer
                : 0),
            UpgradeLevels = entry.Looks(),
        });
    }
}
