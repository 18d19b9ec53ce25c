/*
 * Derives the look of an ability or projectile from its entry and from the finished simulation
 * row. Of fills the row for an ability: words in the entry win, and otherwise effects, options and
 * preview follow from use, behaviour and status. PreviewOf and ReachOf choose among the packed
 * preview constants, and OfProjectile does the same job for what an ability fires. Nothing is kept
 * between calls.
 */
using ZarnCore;

namespace Workbench.Packing.Rules;

/// <summary>How abilities and their projectiles look when the designer doesn't say it.</summary>
static class AbilityLooks
{
    /// <summary>
    /// What the targeting preview draws, packed as shape, flags, kind of range and leash, with the shape in the lowest byte.
    /// </summary>
    const int AroundCaster = 0x00010102;
    /// <summary>
    /// Has the same shape byte, 2, as AroundCaster, but no flags and a leash of 1.
    /// </summary>
    const int AtSpot = 0x01010002;
    const int AlongFloor = 0x00020101;
    const int Everywhere = 0x00050002;
    /// <summary>
    /// Reads from the top as leash 3, kind of range 1, flags 0x0C and shape 2.
    /// </summary>
    const int PathToSpot = 0x03010C02;
    const int PathOfAll = 0x04000002;
    const int ReachOfCaster = 0x00000102;
    /// <summary>
    /// RoomsAround and RoomsBelow share shape 1 and range kind 4; they differ in the flags byte
    /// alone, 0x01 against 0x21.
    /// </summary>
    const int RoomsAround = 0x00040101;
    const int RoomsBelow = 0x00042101;

    /// <summary>
    /// The row must already hold its powers, damage type and behaviour, because they are read back
    /// from it here. The status is None unless the ability leaves a status effect behind.
    /// </summary>
    public static AbilityLookRow Of(
        Entry entry, AbilityRow sim, AbilityUse use, StatusBehaviorID status)
    {
        // EnemyPower packs the power against characters and against objects, so either one is
        // enough, but without a damage type there is no hit effect to name.
        var hurts = sim.EnemyPower != 0 && sim.DamageType != DamageType.None;
        // A card in slot 2 plays "Ability5" unless the entry names an animation. Deaths, spells
        // and parts get an empty name. Cards and spells preview where they aim, basic abilities
        // only how far they reach, and other uses show nothing. The target indicator depends on
        // the same PreviewOf result, so changing that choice also changes which cards get the
        // indicator.
        return new()
        {
            AbilityId = sim.Id,
            Name = entry.Name,
            Animation = entry.Words("animation")
                ?? use switch
                {
                    AbilityUse.Basic => "Ability1",
                    AbilityUse.Second => "Ability2",
                    AbilityUse.Card => $"Ability{3 + entry.Number("slot")}",
                    _ => "",
                },
            HitEffect = hurts ? $"Hit_{sim.DamageType}" : "",
            BonusHitEffect = hurts ? "Hit_Bonus" : "",
            TriggerEffect = entry.Words("effect") ?? "",
            CastEffect = use == AbilityUse.Card ? "Cast_Card" : "",
            StatusEffect = status == StatusBehaviorID.None ? "" : $"Status_{status}",
            StatusTickEffect = status switch
            {
                StatusBehaviorID.DamageOverTime or StatusBehaviorID.AddPoisonToBasic or StatusBehaviorID.DamagingVirus
                    or StatusBehaviorID.DamagingAura => "Tick_Harm",
                StatusBehaviorID.HealOverTime or StatusBehaviorID.HealingAura => "Tick_Heal",
                _ => "",
            },
            Color = entry.Colour("flash") ?? "",
            Options = entry.Flags<AbilityRenderingOptions>()
                | (entry.Has("flash") ? AbilityRenderingOptions.UseCustomHitFlashColor : 0)
                | (use == AbilityUse.Basic && entry.Has("summons") ? AbilityRenderingOptions.UseSummonPreview : 0)
                | (sim.BehaviorType == AbilityBehaviorID.Channeled ? AbilityRenderingOptions.RotateDuringAbility : 0)
                | (status is StatusBehaviorID.DamageOverTime or StatusBehaviorID.AddPoisonToBasic or StatusBehaviorID.DamagingVirus
                    ? AbilityRenderingOptions.UsePoisonTextColor
                    : 0)
                // without an area, nothing else would show what the shot aims at
                | (use == AbilityUse.Card && entry.Number("area") == 0 && PreviewOf(entry, sim, status) == AtSpot
                    ? AbilityRenderingOptions.UseTargetIndicator
                    : 0),
            PreviewData = use switch
            {
                AbilityUse.Card or AbilityUse.Spell => PreviewOf(entry, sim, status),
                AbilityUse.Basic => ReachOf(entry, sim),
                _ => 0,
            },
        };
    }

    /// <summary>How far someone or something reaches by itself.</summary>
    static int ReachOf(Entry entry, AbilityRow sim) => sim.BehaviorType switch
    {
        AbilityBehaviorID.VerticalRoomTeleport => RoomsBelow,
        AbilityBehaviorID.RoomTargeted => RoomsAround,
        _ => entry.Number("range") > 0 ? ReachOfCaster : 0,
    };

    /// <summary>
    /// The first arm that fits wins, so the order is part of the rule. Rally beats everything; an
    /// area of 60 or more beats the behaviour, so a channeled ability of that size shows
    /// Everywhere; and Channeled, Charge and WraithWalk are decided before a range of 0 is looked
    /// at.
    /// </summary>
    static int PreviewOf(Entry entry, AbilityRow sim, StatusBehaviorID status) => sim.BehaviorType switch
    {
        _ when status == StatusBehaviorID.Rally => PathOfAll,
        _ when entry.Number("area") >= 60 => Everywhere,
        AbilityBehaviorID.Channeled or AbilityBehaviorID.Charge => AlongFloor,
        AbilityBehaviorID.WraithWalk => PathToSpot,
        _ when entry.Number("range") == 0 => AroundCaster,
        _ => AtSpot,
    };

    /// <summary>
    /// The id has to be the one in the simulation's projectile row, which AbilityRows makes sure of
    /// by passing it on.
    /// </summary>
    public static ProjectileLookRow OfProjectile(Entry entry, int id)
    {
        // Decides both the impact effect and the default model. A written missile replaces only
        // the model: a magical ability with its own missile still ends in "Impact_Magical".
        var magical = entry.Has("Magical");
        return new()
        {
            ProjectileId = id,
            Model = "missile-" + (entry.Words("missile") ?? (magical ? "spark" : "stone")),
            Bone = "Muzzle",
            ImpactEffect = magical ? "Impact_Magical" : "Impact_Physical",
            Timing = ProjectileTiming.SetTime,
            FiringAngle = 5,
            Thousandths = entry.Words("Projectile") == "Target" || entry.Has("AoEProjectile") ? 60000 : 10000,
        };
    }
}
