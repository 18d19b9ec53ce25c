/*
 * Sends and fetches messages of the map chat, and reports or ignores other players. A sent message
 * can be refused, and SendMapChatMessage turns that refusal into properties of its response before
 * the caller sees it. Both history requests share one response type, whose Complete converts the
 * stored messages to PlayerMessageData.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using TolmCommon.Core;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnCore.Backend;

public partial interface IBackendCommunicator
{
    async Task<SendMapChatMessageResponse> SendMapChatMessage(string message)
    {
        var answer = await Ask<SendMapChatMessageResponse>("SendMapChatMessage", new { data = new { message } });
        // Must run before the answer is returned, since the refusal properties have no other
        // source.
        answer.TakeRefusal();
        return answer;
    }

    Task<MapChatHistoryResponse> GetMapChatHistory(int page) =>
        Ask<MapChatHistoryResponse>("GetMapChatHistory", new { data = new { page } });

    Task<MapChatHistoryResponse> GetMapChatHistoryWithinDateRange(long startTs, long endTs) =>
        Ask<MapChatHistoryResponse>("GetMapChatHistoryWithinDateRange", new { data = new { startTs, endTs } });

    Task<BasicResponse> IgnorePlayer(string ignoredPlayerId) => Ask("GlobalChatIgnorePlayer", new { data = new { ignoredPlayerId } });

    Task<BasicResponse> ReportChatMessage(string messageId) => Ask("ReportGlobalChatMessage", new { data = new { messageId } });
}

/// <summary>Messages for the chat views, sent after each request for the history.</summary>
public sealed class MapChatReceived(List<PlayerMessageData> playerMessages) : GameEvent
{
    public List<PlayerMessageData> PlayerMessages => playerMessages;
}

public partial class BackendResponse
{
    public sealed class SendMapChatMessageResponse : BackendResponse
    {
        [JsonIgnore] public bool MessageTooLong { get; private set; }
        [JsonIgnore] public bool Banned { get; private set; }
        /// <summary>
        /// Null if the player isn't banned, or if the error data doesn't include the time.
        /// </summary>
        [JsonIgnore] public long? BannedUntil { get; private set; }

        /// <summary>The chat shows refusals itself.</summary>
        internal void TakeRefusal()
        {
            var error = BaseResponse.ErrorContainer;
            // A system error or timeout says nothing about the message, so it isn't marked as
            // handled here.
            if (!BaseResponse.HasErrors || error.ErrorCode is ErrorCode.SystemError or ErrorCode.ServerTimeout) return;
            MessageTooLong = error.Code == "GLOBAL_CHAT_MESSAGE_INVALID";
            Banned = error.Code == "GLOBAL_CHAT_CANNOT_CHAT_BANNED";
            // A missing member anywhere along this path gives null. A value that is present must
            // be a whole number, or GetInt64 throws.
            if (Banned) BannedUntil = error.Data?.Member("chatPlayerMetaInfo")?.Member("infractionInfo")?.Member("bannedUntil")?.GetInt64();
            // Applies to the remaining error codes too, even when neither MessageTooLong nor
            // Banned is set.
            BaseResponse.ErrorsHandled = true;
        }
    }

    public sealed class MapChatHistoryResponse : BackendResponse
    {
        [JsonIgnore] public List<PlayerMessageData> PlayerMessages { get; private set; } = [];

        protected internal override void Complete(JsonElement scriptData)
        {
            // Without this member the list stays empty. The messages are converted at once, so one
            // that fails to read makes ServiceAnswer.Read return an empty response: of three
            // messages with a broken second one, none arrive.
            if (scriptData.Member("kingdomMapChatMessages") is { } messages)
                PlayerMessages = [.. messages.EnumerateArray().Select(message => ModelJson.Read<StoredMapMessage>(message).ToMessage())];
        }
    }
}
