using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

[Flags]
public enum StationaryRenderingOptions
{
    None = 0,

    /// <summary>Mirrored while its owner is further right.</summary>
    DirectionScaleToOwner = 1,
    KeepRendererOnDeath = 2,
    NoHealthBar = 4,
    HasSpawnTimer = 8,
    NoDamageText = 16,
}

/// <summary>How objects in rooms look. The rows have the same indices as those of <see cref="StationaryCombatantSimDataFacade"/>.</summary>
public sealed class StationaryCombatantRenderingDataFacade
    : RulesDataFacade<StationaryCombatantRenderingDataFacade, StationaryCombatantRenderingDataFacade.MappedRows>
{
    /// <summary>Used for objects that aren't in a table.</summary>
    static readonly MappedRows Nothing = new()
    {
        rotationspeed = 360,
        rotationangle = 360,
        tiltspeed = 360,
        tiltangle = 360,
        healthbarscale = 1000,
    };

    readonly RowIndex<MappedRows, int> byId = new(row => row.combatantid);

    public string GetModel(int index) => Row(index).model;
    public string GetCombatantName(int index) => Row(index).combatantname;
    public int GetRotationSpeed(int index) => Row(index).rotationspeed;
    public int GetRotationAngle(int index) => Row(index).rotationangle;
    public string GetRotationBone(int index) => Row(index).rotationbone;
    public int GetTiltSpeed(int index) => Row(index).tiltspeed;
    public int GetTiltAngle(int index) => Row(index).tiltangle;
    public string GetTiltBone(int index) => Row(index).tiltbone;
    public string GetTargetNode(int index) => Row(index).targetnode;
    public int GetHeadStatusOffset(int index) => Row(index).headstatusoffset;
    public int GetHealthBarOffset(int index) => Row(index).healthbaroffset;
    public int GetHealthBarScale(int index) => Row(index).healthbarscale;
    public string GetDeathVFX(int index) => Row(index).deathvfx;
    public int GetModelHeightOffset(int index) => Row(index).modelHeight;
    public string GetTargetingVFX(int index) => Row(index).targetingVFX;

    public StationaryRenderingOptions Options(int index) => Rows[index].options;
    public int CombatantTypeFromDataSetIndex(int dataSetIndex) => Rows[dataSetIndex].combatantid;
    public int IndexFromCombatantType(int combatantType) => Find(byId, combatantType);

    public int GetVisualUpgradeLevelFrom(int index, int level) =>
        index < 0 || index >= Count ? -1 : VisualUpgrades.StepAt(level, Rows[index].visualUpgradeLvls);

    MappedRows Row(int index) => index == -1 ? Nothing : Rows[index];

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int combatantid;
        [Slot(1)] public string combatantname = "";
        [Slot(2)] public string model = "";
        [Slot(3)] public int rotationspeed;
        [Slot(4)] public int rotationangle;
        [Slot(5)] public string rotationbone = "";
        [Slot(6)] public int tiltspeed;
        [Slot(7)] public int tiltangle;
        [Slot(8)] public string tiltbone = "";
        [Slot(9)] public string targetnode = "";
        [Slot(10)] public int headstatusoffset;
        [Slot(11)] public int healthbaroffset;
        [Slot(12)] public int healthbarscale;
        [Slot(13), Refers<VFXDataFacade>] public string deathvfx = "";
        [Slot(14)] public int modelHeight;
        [Slot(15), Refers<VFXDataFacade>] public string targetingVFX = "";
        [Slot(16)] public StationaryRenderingOptions options;
        [Slot(17)] public int[] visualUpgradeLvls = [];
    }
}
