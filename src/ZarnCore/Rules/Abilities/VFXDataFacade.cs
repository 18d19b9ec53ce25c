using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

[Flags]
public enum VFXOptions
{
    None = 0,
    Track = 1,
    HideOnCharacters = 2,
    HideOnProjectiles = 4,
    HideOnStationary = 8,
    IsBeamFX = 16,
    AbilityDuration = 32,
    UseRootRotation = 64,
    IgnoreAllRotation = 128,
    DirectionAsScale = 256,
}

/// <summary>The effects that other tables refer to, with their template and the bone to which they are attached.</summary>
public sealed class VFXDataFacade() : RulesDataFacade<VFXDataFacade, string, EffectRow>(new(effect => effect.Id));

public sealed record EffectRow : RulesRow
{
    [Slot(0), Key("vfxid"), RowKey] public string Id { get; init; } = "";
    [Slot(1)] public string Template { get; init; } = "";
    [Slot(2)] public string Bone { get; init; } = "";
    [Slot(3)] public VFXOptions Options { get; init; }
}
