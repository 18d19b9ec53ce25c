/*
 * Stores the name of each season image under its Id; its rows have JSON keys but no slots.
 */
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public sealed class SeasonImagesDataFacade() : JsonRulesDataFacade<SeasonImagesDataFacade, int, SeasonImageRow>(new(image => image.Id))
{
    public override bool Sim => true;
}

public sealed record SeasonImageRow : RulesRow
{
    [Key("imageId"), RowKey] public int Id { get; init; }
    [Key("imageName")] public string Name { get; init; } = "";
}
