using ZarnCore;

namespace Workbench.Packing.Rules;

/// <summary>Turns objects in rooms into rows of the stationary combatant tables.</summary>
sealed class ObjectRows(AbilityRows abilities)
{
    public static readonly string[] Kinds = ["object", "heart", "boss"];

    public List<StationaryCombatantSimDataFacade.MappedRows> Sim { get; } = [];
    public List<StationaryCombatantRenderingDataFacade.MappedRows> Rendering { get; } = [];

    public void Add(Entry entry)
    {
        var basic = abilities.AddChild(entry, "basic", AbilityUse.Basic);
        var second = abilities.AddChild(entry, "second", AbilityUse.Second);
        var row = new StationaryCombatantSimDataFacade.MappedRows
        {
            combatantid = entry.Id!.Value,
            maxhealth = entry.Number("health"),
            awareness = abilities.Sim.Where(ability =>
                    ability.abilityid != 0 && (ability.abilityid == basic || ability.abilityid == second))
                .Select(ability => (int)(ability.ranges >> 16 & 255)).DefaultIfEmpty().Max(),
            basicability = basic,
            secondarybasicability = second,
            deathability = abilities.AddChild(entry, "death", AbilityUse.Death),
            height = entry.Number("height"),
            obstacleType = entry.Words("blocks") is { } way ? Enum.Parse<ObstacleType>(way) : ObstacleType.None,
            footprint = entry.Numbers("feet"),
            eyeHeight = 2,
            targeting = Vocabulary.AimOf(entry, "aims"),
            secondarytargeting = Vocabulary.AimOf(entry, "aims2"),
            options = entry.Flags<StationaryCombatantOptions>()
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

        var turns = entry.Has("turns");
        var isThing = !row.options.HasFlag(StationaryCombatantOptions.NotTargetable);
        Rendering.Add(new()
        {
            combatantid = row.combatantid,
            combatantname = entry.Name,
            model = entry.Has("unseen") ? "Template_NoModel" : entry.Slug,
            rotationspeed = turns ? 6 : 0,
            rotationbone = turns ? "Turn" : "",
            tiltspeed = turns ? 6 : 0,
            tiltbone = turns ? "Tilt" : "",
            targetnode = "Chest",
            healthbaroffset = 11,
            healthbarscale = 1000,
            deathvfx = isThing ? "Death_Crash" : "Death_Puff",
            targetingVFX = turns ? "Aim" : "",
            options = entry.Flags<StationaryRenderingOptions>() | (!isThing ? StationaryRenderingOptions.NoHealthBar
                : entry.Kind == "boss" ? StationaryRenderingOptions.NoHealthBar | StationaryRenderingOptions.KeepRendererOnDeath
                : entry.Children.Exists(ability =>
                    ability.Kind == "basic" && ability.Has("summons")) ? StationaryRenderingOptions.HasSpawnTimer
                : 0),
            visualUpgradeLvls = entry.Looks(),
        });
    }
}
