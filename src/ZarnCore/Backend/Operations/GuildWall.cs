/*
 * Reads and posts the messages of a guild's wall and shares replays there. The requests go through
 * AskGuild, so the common guild errors are handled before the caller sees the answer.
 * GetGuildWallResponse parses the messages one by one from their raw JSON.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    Task<GetGuildWallResponse> GetGuildWallMessages(string guildHash, int count, int page) =>
        AskGuild<GetGuildWallResponse>("GetGuildWallMessages", new { data = new { guildHash, limit = count, page } });

    Task<BasicResponse> PostGuildWallMessage(string guildHash, string message, bool sticky) =>
        AskGuild("PostGuildWallMessage", new { data = new { guildHash, message, sticky } });

    /// <summary>
    /// This event expects the hash under the name guildId, unlike the two above.
    /// </summary>
    Task<BasicResponse> ShareReplayToGuild(string guildHash, string battleId, string message) =>
        AskGuild("ShareReplayToGuild", new { data = new { guildId = guildHash, battleId, message } });
}

public partial class BackendResponse
{
    public sealed class GetGuildWallResponse : BackendResponse
    {
        /// <summary>Null after an error.</summary>
        [JsonIgnore] public List<GuildWallMessage>? Messages { get; private set; }

        /// <summary>
        /// Messages that the parser returns as null are dropped by OfType and the others keep their
        /// order: three messages with one unreadable give a list of two. An answer without messages
        /// gives an empty list, not null.
        /// </summary>
        protected internal override void Complete(JsonElement scriptData) =>
            Messages = scriptData.Member("wallMessageInfo")?.Member("messages") is { } messages
                ? [.. messages.EnumerateArray()
                    .Select(message => GuildWallMessage.ParseGuildMessage(message.GetRawText()))
                    .OfType<GuildWallMessage>()]
                : [];
    }
}
