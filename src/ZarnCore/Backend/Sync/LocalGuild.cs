using System.Text.Json;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>Keeps the player's copy of his own guild. Copies have the age of the service's clock, and only a newer one takes over.</summary>
public static class LocalGuild
{
    static PlayerProfile? Profile => LocalPlayer.Instance?.Profile;

    public static bool IsNewGuildVersion(long timestamp) => Profile?.Guild is not { } known || timestamp > known.DataGenerationTime;

    /// <summary>A text without a hash stands for no guild.</summary>
    public static Guild? UpdateLocalPlayerGuild(string? json, long timestamp)
    {
        var guild = string.IsNullOrEmpty(json) ? null : ModelJson.Read<Guild>(json);
        if (guild?.Hash is null) guild = null;
        else guild.DataGenerationTime = timestamp;
        if (Profile is { } profile) profile.Guild = guild;
        EventManager.Instance.SendEvent<GuildUpdated>(null);
        return guild;
    }

    /// <summary>Takes the guild of an answer if it is newer; answers the copy that now holds.</summary>
    public static Guild? UpdateLocalPlayerGuild(JsonElement scriptData)
    {
        var timestamp = scriptData.Member("playerProfile")?.Member("serverTime")?.GetInt64() ?? 0;
        return scriptData.Member("guild") is { } guild && IsNewGuildVersion(timestamp)
            ? UpdateLocalPlayerGuild(guild.GetRawText(), timestamp)
            : Profile?.Guild;
    }

    /// <summary>The player's own guild is gone: nothing to tell him, the copy just has to go too.</summary>
    public static bool HandleCommonGuildErrors(BackendResponse.BaseResponseData state)
    {
        if (!state.HasErrors || state.ErrorContainer.ErrorCode != ErrorCode.GuildNotFound || !IsOwnGuild(state.ErrorContainer.Data)) return false;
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
