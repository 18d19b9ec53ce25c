using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How characters look. The rows have the same indices as those of <see cref="CharacterSimDataFacade"/>.</summary>
public sealed class CharacterRenderingDataFacade : RulesDataFacade<CharacterRenderingDataFacade, CharacterRenderingDataFacade.MappedRows>
{
    /// <summary>Used for characters that aren't in a table.</summary>
    static readonly MappedRows Nobody = new()
    {
        rotationspeed = 360,
        healthbarscale = 1000,
        shrinkReductionPercent = 50,
        growthIncreasePercent = 125,
        blobbyShadow = true,
        blobbyShadowScale = 1,
        leaderScaleMultiplier = 125,
    };

    readonly RowIndex<MappedRows, int> byId = new(row => row.characterid);
    readonly RowIndex<MappedRows, string> byName = new(row => row.internalname);

    public string GetModel(int index) => Row(index).template;
    public string GetInternalName(int index) => Row(index).internalname;
    public int GetRotationSpeed(int index) => Row(index).rotationspeed;
    public string GetTargetNode(int index) => Row(index).targetnode;
    public string GetSummonedVFX(int index) => Row(index).summonedvfx;
    public int GetHeadStatusOffset(int index) => Row(index).headstatusoffset;
    public int GetHealthBarOffset(int index) => Row(index).healthbaroffset;
    public string GetHealthBarNode(int index) => Row(index).healthbartracknode;
    public int GetHealthBarScale(int index) => Row(index).healthbarscale;
    public int GetFlyingHeight(int index) => Row(index).flyingheight;
    public int UseDeathAnim(int index) => Row(index).usedeathanim;
    public int GetShrinkPercentage(int index) => Row(index).shrinkReductionPercent;
    public int GetGrowthPercentage(int index) => Row(index).growthIncreasePercent;
    public string GetDeathVFX(int index) => Row(index).deathvfx;
    public string GetTroopSprite(int index) => Row(index).troopSprite;
    public bool GetBlobbyShadow(int index) => Row(index).blobbyShadow;
    public double GetBlobbyShadowScale(int index) => Row(index).blobbyShadowScale;
    public double GetBlobbyShadowOffset(int index) => Row(index).blobbyShadowOffset;
    public float GetLeaderScale(int index) => Row(index).leaderScaleMultiplier / 100f;

    public int GetVisualUpgradeLevelFrom(int index, int characterLevel) =>
        index < 0 || index >= Count ? -1 : VisualUpgrades.StepAt(characterLevel, Rows[index].visualUpgradeLvls);

    public int CharacterTypeFromDataSetIndex(int dataSetIndex) => Rows[dataSetIndex].characterid;
    public int IndexFromID(int definitionID) => Count == 0 ? -1 : Find(byId, definitionID);
    public int IndexFromCharacterType(int characterType) => IndexFromID(characterType);
    public int IndexFromInternalName(string name) => Find(byName, name);

    MappedRows Row(int index) => index == -1 ? Nobody : Rows[index];

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int characterid;
        [Slot(1)] public string internalname = "";
        [Slot(2)] public string template = "";
        [Slot(3)] public int rotationspeed;
        [Slot(4)] public string targetnode = "";
        [Slot(5), Refers<VFXDataFacade>] public string summonedvfx = "";
        [Slot(6)] public int headstatusoffset;
        [Slot(7)] public int healthbaroffset;
        [Slot(8)] public string healthbartracknode = "";
        [Slot(9)] public int healthbarscale;
        [Slot(10)] public int flyingheight;
        [Slot(11)] public int usedeathanim;
        [Slot(12)] public int shrinkReductionPercent;
        [Slot(13)] public int growthIncreasePercent;
        [Slot(14), Refers<VFXDataFacade>] public string deathvfx = "";
        [Slot(15)] public string troopSprite = "";
        [Slot(16)] public bool blobbyShadow;
        [Slot(17)] public double blobbyShadowScale;
        [Slot(18)] public double blobbyShadowOffset;
        [Slot(19)] public int leaderScaleMultiplier;
        [Slot(20)] public int[] visualUpgradeLvls = [];
    }
}
