/*
 * Turns one entry into two rows with the same id: one in Sim with its fighting values, and one in
 * Rendering with its looks. Its abilities go through the shared AbilityRows, and the row keeps
 * only the ids that come back.
 */
using ZarnCore;

namespace Workbench.Packing.Rules;

/// <summary>Turns heroes, guards and summoned creatures into rows of the character tables.</summary>
sealed class CharacterRows(AbilityRows abilities)
{
    public static readonly string[] Kinds = ["hero", "guard", "summon", "walker"];

    public List<CharacterRow> Sim { get; } = [];
    public List<CharacterLookRow> Rendering { get; } = [];

    public void Add(Entry entry)
    {
        // Fetched ahead of the row because two fields depend on it: the id itself, and the
        // targeting, which is None when the id is 0.
        var second = abilities.AddChild(entry, "second", AbilityUse.Second);
        // Options join the flags written in the entry with the one its kind brings; summons and
        // walkers get none from their kind. A missing speed, health or sight counts as 0, but a
        // missing id is a mistake.
        var row = new CharacterRow
        {
            Id = entry.NeededId,
            Speed = (SpeedGear)entry.Number("speed"),
            FirstHealth = entry.Number("health"),
            Awareness = entry.Number("sight"),
            PrimaryAbilityId = abilities.AddChild(entry, "basic", AbilityUse.Basic),
            SecondaryAbilityId = second,
            DeathAbilityId = abilities.AddChild(entry, "death", AbilityUse.Death),
            PrimaryTargeting = Vocabulary.AimOf(entry, "aims", "NearestFoe"),
            SecondaryTargeting = second == 0 ? TargetingBehaviors.None : TargetingBehaviors.Enemy,
            Options = entry.Flags<CharacterOptions>()
                | entry.Kind switch
                {
                    "hero" => CharacterOptions.IsHero,
                    "guard" => CharacterOptions.ReplicatorTarget,
                    _ => CharacterOptions.None,
                },
            AbilityIds = [.. entry.Children.Where(child => child.Kind == "card")
                .Select(card => abilities.Add(card, AbilityUse.Card))],
            EyeHeight = 2,
        };
        Sim.Add(row);
        // Walkers still get a rendering row, but with an empty model and picture.
        var isSeen = entry.Kind != "walker";
        // The flying height comes from the finished options, so the word Flying in the entry is
        // enough to give 4 instead of 0. Looks puts a 0 before the levels: "looks 10 20" becomes
        // 0, 10, 20.
        Rendering.Add(new()
        {
            CharacterId = row.Id,
            Name = entry.Name,
            Model = isSeen ? entry.Slug : "",
            RotationSpeed = 540,
            TargetNode = "Chest",
            SummonedEffect = "Spawn_Puff",
            HealthBarNode = "Head",
            HealthBarOffset = 5,
            HealthBarScale = 1000,
            FlyingHeight = row.Options.HasFlag(CharacterOptions.Flying) ? 4 : 0,
            DeathAnimation = 1,
            ShrunkPercent = 60,
            GrownPercent = 130,
            DeathEffect = "Death_Puff",
            Picture = isSeen ? entry.Slug : "",
            HasShadow = true,
            ShadowScale = 1,
            LeaderPercent = 125,
            UpgradeLevels = entry.Looks(),
        });
    }
}
