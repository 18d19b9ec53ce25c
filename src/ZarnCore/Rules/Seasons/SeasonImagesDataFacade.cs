using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public sealed class SeasonImagesDataFacade : JsonRulesDataFacade<SeasonImagesDataFacade, SeasonImagesDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.imageId);

    public override bool Sim => true;

    public int GetIndex(int imageId) => Find(byId, imageId);
    public int GetImageId(int index) => Rows[index].imageId;
    public string GetImageName(int index) => Rows[index].imageName;

    public sealed record MappedRows
    {
        [RowKey] public int imageId;
        public string imageName = "";
    }
}
