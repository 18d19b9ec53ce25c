using TolmCommon.Core;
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
public sealed class VFXDataFacade : RulesDataFacade<VFXDataFacade, VFXDataFacade.MappedRows>
{
    static readonly MappedRows Nothing = new();

    readonly RowIndex<MappedRows, string> byId = new(row => row.vfxid);

    public int GetIndex(string effectId) => Find(byId, effectId);
    public string GetId(int index) => Rows[index].vfxid;
    public string GetTemplate(int index) => Rows[index].template;
    public string GetTemplate(string effectId) => Row(effectId).template;
    public string GetBone(int index) => Rows[index].bone;
    public VFXOptions GetOptions(int index) => Rows[index].options;
    public VFXOptions GetOptions(string effectId) => Row(effectId).options;

    public string GetBone(string effectId)
    {
        var row = Row(effectId);
        if (ReferenceEquals(row, Nothing)) Log.Error($"no match for: {effectId}");
        return row.bone;
    }

    MappedRows Row(string effectId) => GetIndex(effectId) is >= 0 and var index ? Rows[index] : Nothing;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public string vfxid = "";
        [Slot(1)] public string template = "";
        [Slot(2)] public string bone = "";
        [Slot(3)] public VFXOptions options;
    }
}
