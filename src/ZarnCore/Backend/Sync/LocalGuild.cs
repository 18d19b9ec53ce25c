using System.Text.Json;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>The local copy of the player's guild. It is replaced only by a copy that is newer by the service's clock.</summary>
public static class LocalGuild
{
    static PlayerProfile? Profile => LocalPlayer.Instance?.Profile;

    public static bool IsNewGuildVersion(long timestamp) => Profile?.Guild is not { } known || timestamp > known.DataGenerationTime;

    /// <summary>A text without a hash means that the player has no guild.</summary>
    public static Guild? UpdateLocalPlayerGuild(string? json, long timestamp)
    {
        var guild = string.IsNullOrEmpty(json) ? null : ModelJson.Read<Guild>(json);
        if (guild?.Hash is null) guild = null;
        else guild.DataGenerationTime = timestamp;
        if (Profile is { } profile) profile.Guild = guild;
        EventManager.Instance.SendEvent(new GuildUpdated());
        return guild;
    }

    /// <summary>Stores the guild of an answer if it is newer, and returns the current copy.</summary>
    public static Guild? UpdateLocalPlayerGuild(JsonElement scriptData)
    {
        var timestamp = scriptData.Member("playerProfile")?.Member("serverTime")?.GetInt64() ?? 0;
        return scriptData.Member("guild") is { } guild && IsNewGuildVersion(timestamp)
            ? UpdateLocalPlayerGuild(guild.GetRawText(), timestamp)
            : Profile?.Guild;
    }

    /// <summary>If the player's own guild doesn't exist any more, the local copy is removed without an error message.</summary>
    public static bool HandleCommonGuildErrors(BackendResponse.BaseResponseData state)
    {
        if (!state.HasErrors || state.ErrorContainer.ErrorCode != ErrorCode.GuildNotFound || !IsOwnGuild(state.ErrorContainer.Data))
            return false;
        UpdateLocalPlayerGuild(null, 0);
        return state.ErrorsHandled = true;
    }

    public static void HandleScriptMessageGuildSync(JsonElement data)
    {
        var timestamp = data.Member("dataGenerationTime")?.GetInt64() ?? 0;
        if (IsNewGuildVersion(timestamp)) UpdateLocalPlayerGuild(data.Member("guild")?.GetRawText(), timestamp);
    }

    static bool IsOwnGuild(JsonElement? data) =>
        data is { ValueKind: JsonValueKind.Null }
        || data?.Member("hash")?.GetString() is { } hash && hash == Profile?.Guild?.Hash && data?.Member("secondPlayerId") is null;
}
