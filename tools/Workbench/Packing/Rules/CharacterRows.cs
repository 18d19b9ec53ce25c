using ZarnCore;

namespace Workbench.Packing.Rules;

/// <summary>Turns heroes, guards and summoned creatures into rows of the character tables.</summary>
sealed class CharacterRows(AbilityRows abilities)
{
    public static readonly string[] Kinds = ["hero", "guard", "summon", "walker"];

    public List<CharacterSimDataFacade.MappedRows> Sim { get; } = [];
    public List<CharacterRenderingDataFacade.MappedRows> Rendering { get; } = [];

    public void Add(Entry entry)
    {
        var second = abilities.AddChild(entry, "second", AbilityUse.Second);
        var row = new CharacterSimDataFacade.MappedRows
        {
            characterid = entry.Id!.Value,
            speed = (SpeedGear)entry.Number("speed"),
            maxhealth = entry.Number("health"),
            awareness = entry.Number("sight"),
            primarybasicability = abilities.AddChild(entry, "basic", AbilityUse.Basic),
            secondarybasicability = second,
            deathability = abilities.AddChild(entry, "death", AbilityUse.Death),
            primaryTargeting = Vocabulary.AimOf(entry, "aims", "NearestFoe"),
            secondaryTargeting = second == 0 ? TargetingBehaviors.None : TargetingBehaviors.Enemy,
            options = entry.Flags<CharacterOptions>()
                | entry.Kind switch
                {
                    "hero" => CharacterOptions.IsHero,
                    "guard" => CharacterOptions.ReplicatorTarget,
                    _ => CharacterOptions.None,
                },
            triggeredAbilities = [.. entry.Children.Where(child => child.Kind == "card")
                .Select(card => abilities.Add(card, AbilityUse.Card))],
            eyeHeight = 2,
        };
        Sim.Add(row);
        var isSeen = entry.Kind != "walker";
        Rendering.Add(new()
        {
            characterid = row.characterid,
            internalname = entry.Name,
            template = isSeen ? entry.Slug : "",
            rotationspeed = 540,
            targetnode = "Chest",
            summonedvfx = "Spawn_Puff",
            healthbartracknode = "Head",
            healthbaroffset = 5,
            healthbarscale = 1000,
            flyingheight = row.options.HasFlag(CharacterOptions.Flying) ? 4 : 0,
            usedeathanim = 1,
            shrinkReductionPercent = 60,
            growthIncreasePercent = 130,
            deathvfx = "Death_Puff",
            troopSprite = isSeen ? entry.Slug : "",
            blobbyShadow = true,
            blobbyShadowScale = 1,
            leaderScaleMultiplier = 125,
            visualUpgradeLvls = entry.Looks(),
        });
    }
}
