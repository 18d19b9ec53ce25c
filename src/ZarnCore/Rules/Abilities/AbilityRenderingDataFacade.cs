using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

[Flags]
public enum AbilityRenderingOptions
{
    None = 0,
    InstantDamage = 1,
    UseSummonPreview = 2,
    HidePreviewInAttack = 4,
    RotateDuringAbility = 8,
    UseCustomHitFlashColor = 16,
    UsePoisonTextColor = 32,
    UseTargetIndicator = 64,
    UseSelfBuffIndicator = 128,
    UseDirectionalIndicator = 256,
    TriggerVFXForCasterStatus = 512,
    EnterAttackStateImmediately = 1024,
}

/// <summary>How abilities look. An ability has the same position here as in <see cref="AbilitySimDataFacade"/>.</summary>
public sealed class AbilityRenderingDataFacade()
    : RulesDataFacade<AbilityRenderingDataFacade, int, AbilityLookRow>(new(look => look.AbilityId))
{
    static readonly AbilityLookRow Nothing = new();

    /// <summary>For events, which name abilities by their position, and -1 for what no ability has done.</summary>
    public AbilityLookRow At(int index) => index == -1 ? Nothing : Rows[index];
}

public sealed record AbilityLookRow : RulesRow
{
    [Slot(0), Key("abilityid"), RowKey] public int AbilityId { get; init; }
    [Slot(1), Key("internalname")] public string Name { get; init; } = "";
    [Slot(2)] public string Animation { get; init; } = "";
    [Slot(3), Key("hitvfx"), Refers<VFXDataFacade>] public string HitEffect { get; init; } = "";
    [Slot(4), Key("bonusHitvfx"), Refers<VFXDataFacade>] public string BonusHitEffect { get; init; } = "";
    [Slot(5), Key("triggervfx"), Refers<VFXDataFacade>] public string TriggerEffect { get; init; } = "";

    /// <summary>
    /// The shape, flags, kind of range and leash of the targeting preview, one byte each with the shape in the lowest; 0 for no preview.
    /// </summary>
    [Slot(6), Key("abilityPreviewData")] public int PreviewData { get; init; }

    [Slot(7), Key("abilitypreviewoffset")] public int PreviewOffset { get; init; }
    [Slot(8), Key("statusvfx"), Refers<VFXDataFacade>] public string StatusEffect { get; init; } = "";
    [Slot(9), Key("statusTickVFX"), Refers<VFXDataFacade>] public string StatusTickEffect { get; init; } = "";
    [Slot(10), Key("castvfx"), Refers<VFXDataFacade>] public string CastEffect { get; init; } = "";
    [Slot(11)] public AbilityRenderingOptions Options { get; init; }
    [Slot(12), Key("colorHex")] public string Color { get; init; } = "";

    public bool IsInstant => Has(AbilityRenderingOptions.InstantDamage);

    /// <summary>True if any of the given options is set.</summary>
    public bool Has(AbilityRenderingOptions any) => (Options & any) != 0;
}
