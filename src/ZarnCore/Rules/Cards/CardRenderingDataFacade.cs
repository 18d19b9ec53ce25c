using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>
/// How cards look. The rows have the same indices as those of <see cref="CardSimDataFacade"/>, which is also used to find them.
/// </summary>
public sealed class CardRenderingDataFacade : RulesDataFacade<CardRenderingDataFacade, CardRenderingDataFacade.MappedRows>
{
    public int GetCardID(int index) => Rows[index].cardid;
    public string GetDisplayNameStringToken(int index) => Rows[index].displayname;
    public string GetDescription(int index) => Rows[index].description;
    public string GetFiction(int index) => Rows[index].description.Replace("_DESC_", "_FIC_");
    public string GetImageName(int index) => Rows[index].imagename;
    public CardRangeType GetRangeType(int index) => Rows[index].rangetype;
    public CardCategoryType GetCategoryType(int index) => Rows[index].categorytype;
    public SpecialOfferLayoutAttribute? GetLayout(int index) => Rows[index].layout;

    /// <summary>-1 for a card without a list.</summary>
    public int NumberofStats(int index) => Rows[index].stats?.Length ?? -1;
    public StatDescription GetStatItem(int index, int statIndex) => Rows[index].stats![statIndex];

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int cardid;
        [Slot(1), Localize] public string displayname = "";
        [Slot(2), Localize] public string description = "";
        [Slot(3)] public string imagename = "";
        [Slot(4)] public CardRangeType rangetype;
        [Slot(5)] public CardCategoryType categorytype;
        [Slot(6)] public SpecialOfferLayoutAttribute? layout;
        [Slot(7)] public StatDescription[]? stats;
    }
}

/// <summary>The position of a card's full picture in a special offer.</summary>
public sealed class SpecialOfferLayoutAttribute
{
    [Slot(4)] public double[] anchorMin = [];
    [Slot(5)] public double[] anchorMax = [];
    [Slot(6)] public double[] rotation = [];
    [Slot(7)] public double[] scale = [];

    public SpecialOfferLayoutAttribute() => Reset();

    public void Reset()
    {
        anchorMin = [0, 0];
        anchorMax = [1, 1];
        rotation = [0, 0, 0];
        scale = [1, 1];
    }

    public float[] AnchorMinFloats() => Floats(anchorMin, 2);
    public float[] AnchorMaxFloats() => Floats(anchorMax, 2);
    public float[] ScaleFloats() => Floats(scale, 2);
    public float[] RotationFloats() => Floats(rotation, 3);

    static float[] Floats(double[] values, int count) => [.. values.Take(count).Select(value => (float)value)];
}
