using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How the time of a flight is determined: by the angle of its arc, by its speed, or by the battle.</summary>
public enum ProjectileTiming { SetAngle, SetSpeed, SetTime }

/// <summary>How projectiles look and fly. The rows have the same indices as those of <see cref="ProjectileSimDataFacade"/>.</summary>
public sealed class ProjectileRenderingDataFacade : RulesDataFacade<ProjectileRenderingDataFacade, ProjectileRenderingDataFacade.MappedRows>
{
    /// <summary>Used for projectiles that aren't in a table.</summary>
    static readonly MappedRows Nothing = new() { speed = 50, firingAngle = 5, gravity = 10000 };

    readonly RowIndex<MappedRows, int> byId = new(row => row.combatantid);

    public string GetModel(int index) => Row(index).model;
    public string GetBone(int index) => Row(index).bone;
    public int GetSpeed(int index) => Row(index).speed;
    public int GetYOffset(int index) => Row(index).yoffset;
    public string GetImpactVFX(int index) => Row(index).impactvfx;
    public int GetFiringAngle(int index) => Row(index).firingAngle;
    public float GetGravity(int index) => Row(index).gravity / 1000f;
    public ProjectileTiming GetTimingType(int index) => Rows[index].timingType;
    public int CombatantTypeFromDataSetIndex(int dataSetIndex) => Rows[dataSetIndex].combatantid;
    public int IndexFromCombatantType(int combatantType) => Find(byId, combatantType);

    MappedRows Row(int index) => index == -1 ? Nothing : Rows[index];

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int combatantid;
        [Slot(1)] public string model = "";
        [Slot(2)] public string bone = "";
        [Slot(3)] public int speed;
        [Slot(4)] public int yoffset;
        [Slot(5), Refers<VFXDataFacade>] public string impactvfx = "";
        [Slot(6)] public int firingAngle;
        [Slot(7)] public int gravity;
        [Slot(8)] public ProjectileTiming timingType;
    }
}
