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

/// <summary>How abilities look. The rows have the same indices as those of <see cref="AbilitySimDataFacade"/>.</summary>
public sealed class AbilityRenderingDataFacade : RulesDataFacade<AbilityRenderingDataFacade, AbilityRenderingDataFacade.MappedRows>
{
    /// <summary>Used for abilities that aren't in a table.</summary>
    static readonly MappedRows Nothing = new();

    readonly RowIndex<MappedRows, int> byId = new(row => row.abilityid);

    public int GetAbilityID(int index) => Rows[index].abilityid;
    public int IndexFromAbilityID(int abilityId) => Find(byId, abilityId);
    public string GetInternalName(int index) => Row(index).internalname;
    public string GetAnimation(int index) => Row(index).animation;
    public string GetHitVFX(int index, bool bonus) => bonus ? Row(index).bonusHitvfx : Row(index).hitvfx;
    public string GetTriggerVFX(int index) => Row(index).triggervfx;
    public string GetAbilityStatusVFX(int index) => Row(index).statusvfx;
    public string GetAbilityStatusTickVFX(int index) => Row(index).statusTickVFX;
    public string GetCastVFX(int index) => Row(index).castvfx;
    public string ColorHex(int index) => Row(index).colorHex;
    public AbilityRenderingOptions Options(int index) => Row(index).options;

    /// <summary>True if any of the given options is set.</summary>
    public bool HasOption(int index, AbilityRenderingOptions option) => (Row(index).options & option) != 0;
    public bool GetInstantDamage(int index) => HasOption(index, AbilityRenderingOptions.InstantDamage);

    /// <summary>
    /// The shape, flags, kind of range and leash of the targeting preview, one byte each with the shape in the lowest; 0 for no preview.
    /// </summary>
    public int GetAbilityPreviewData(int index) => Row(index).abilityPreviewData;
    public int GetAbilityPreviewOffset(int index) => Row(index).abilitypreviewoffset;

    MappedRows Row(int index) => index == -1 ? Nothing : Rows[index];

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int abilityid;
        [Slot(1)] public string internalname = "";
        [Slot(2)] public string animation = "";
        [Slot(3), Refers<VFXDataFacade>] public string hitvfx = "";
        [Slot(4), Refers<VFXDataFacade>] public string bonusHitvfx = "";
        [Slot(5), Refers<VFXDataFacade>] public string triggervfx = "";
        [Slot(6)] public int abilityPreviewData;
        [Slot(7)] public int abilitypreviewoffset;
        [Slot(8), Refers<VFXDataFacade>] public string statusvfx = "";
        [Slot(9), Refers<VFXDataFacade>] public string statusTickVFX = "";
        [Slot(10), Refers<VFXDataFacade>] public string castvfx = "";
        [Slot(11)] public AbilityRenderingOptions options;
        [Slot(12)] public string colorHex = "";
    }
}
