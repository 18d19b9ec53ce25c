using TolmCommon.Core.Records;
using TolmCommon.Core.RulesDataSets;

namespace ZarnCore;

public sealed class AvatarDataFacade : RulesDataFacade<AvatarDataFacade, AvatarDataFacade.MappedRows>
{
    readonly RowIndex<MappedRows, int> byId = new(row => row.avatarId);
    readonly RowIndex<MappedRows, string> byTexture = new(row => row.textureName);

    public int GetIndex(int avatarId) => Find(byId, avatarId);
    public int GetIndex(string textureName) => Find(byTexture, textureName);
    public int GetAvatarId(int index) => Rows[index].avatarId;
    public string GetTextureName(int index) => Rows[index].textureName;

    /// <summary>Empty for an avatar that doesn't exist.</summary>
    public string TextureOf(int avatarId) => GetIndex(avatarId) is >= 0 and var row ? GetTextureName(row) : "";

    public string GetDisplayName(int index) => Rows[index].displayName;

    /// <summary>Whether every player has the avatar; others have to be unlocked.</summary>
    public bool IsGlobal(int index) => Rows[index].isGlobal != 0;

    public sealed record MappedRows
    {
        [Slot(0), RowKey] public int avatarId;
        [Slot(1)] public string textureName = "";
        [Slot(2)] public int isGlobal;
        [Slot(3), Localize] public string displayName = "";
    }
}
