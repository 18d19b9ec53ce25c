/*
 * Finds avatars by Id through the base facade and by texture name through an index of its own.
 * Both ways lead to rows of the same table.
 */
using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public sealed class AvatarDataFacade() : RulesDataFacade<AvatarDataFacade, int, AvatarRow>(new(avatar => avatar.Id))
{
    readonly RowIndex<AvatarRow, string> byTexture = new(avatar => avatar.Texture);

    /// <summary>
    /// The result can be null, so callers have to check it before they read the row.
    /// </summary>
    public AvatarRow? Find(string texture) => Table.Find(byTexture, texture);
}

public sealed record AvatarRow : RulesRow
{
    [Slot(0), Key("avatarId"), RowKey] public int Id { get; init; }
    [Slot(1), Key("textureName")] public string Texture { get; init; } = "";
    [Slot(2), Key("isGlobal")] public int Global { get; init; }
    [Slot(3), Key("displayName"), Localize] public string Name { get; init; } = "";

    /// <summary>Whether every player has the avatar; others have to be unlocked.</summary>
    public bool IsGlobal => Global != 0;
}
