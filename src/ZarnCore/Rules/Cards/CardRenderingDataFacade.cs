/*
 * Supplies the texts, picture, categories and detail lines that present a card. CardRow.Look takes
 * its row from here by position and not by card id, so a row added, removed or moved in one table
 * needs the same change in the other.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

/// <summary>How cards look. A card has the same position here as in <see cref="CardSimDataFacade"/>.</summary>
public sealed class CardRenderingDataFacade() : RulesDataFacade<CardRenderingDataFacade, int, CardLookRow>(new(look => look.CardId));

public sealed record CardLookRow : RulesRow
{
    [Slot(0), Key("cardid"), RowKey] public int CardId { get; init; }
    [Slot(1), Key("displayname"), Localize] public string Name { get; init; } = "";
    [Slot(2), Localize] public string Description { get; init; } = "";
    [Slot(3), Key("imagename")] public string Image { get; init; } = "";
    [Slot(4), Key("rangetype")] public CardRangeType Range { get; init; }
    [Slot(5), Key("categorytype")] public CardCategoryType Category { get; init; }
    [Slot(6)] public OfferLayout? Layout { get; init; }
    [Slot(7)] public StatDescription[] Stats { get; init; } = [];

    /// <summary>
    /// Derived from the description by swapping the marker: "X_DESC_1" becomes "X_FIC_1". A text
    /// without the marker comes back unchanged.
    /// </summary>
    public string Fiction => Description.Replace("_DESC_", "_FIC_");
}

/// <summary>The position of a card's full picture in a special offer.</summary>
public sealed record OfferLayout : RulesRecord
{
    /// <summary>
    /// By default the anchors span 0 to 1 on both axes, with no rotation and a scale of 1.
    /// </summary>
    [Slot(4)] public double[] AnchorMin { get; init; } = [0, 0];
    [Slot(5)] public double[] AnchorMax { get; init; } = [1, 1];
    [Slot(6)] public double[] Rotation { get; init; } = [0, 0, 0];
    [Slot(7)] public double[] Scale { get; init; } = [1, 1];
}
