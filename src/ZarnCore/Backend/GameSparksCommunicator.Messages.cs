/*
 * Turns messages that the service sends unasked into changes of the local profile or into events.
 * Create registers both listeners with GameSparksHostObject, which forwards the messages to them.
 * Script messages find their handler by code in a table, while chat texts are parsed and announced
 * here.
 */
using System.Text.Json;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>Handles messages that the service sends without a request.</summary>
public sealed partial class GameSparksCommunicator
{
    static readonly Dictionary<string, Action<JsonElement>> ScriptMessageExtCodeToActionMap = new()
    {
        ["Sync"] = data => ProfileSync.ExtractPlayerProfile(data),
        ["GuildSync"] = LocalGuild.HandleScriptMessageGuildSync,
        ["AttackedWhileOnline"] = data => HoldRaided.SendMessage(ModelJson.Read<BattleSummary>(data)),
        ["KingdomMapSync"] = KingdomMessages.HandleKingdomMapSync,
        ["KingdomMapTicker"] = KingdomMessages.HandleKingdomMapTicker,
        ["KingdomMapRaidPartySync"] = KingdomMessages.HandleKingdomMapRaidPartySync,
        ["KingdomMapLeave"] = _ => KingdomMessages.HandleKingdomMapLeave(),
    };

    static void GameSparksServerScriptMessage(string extCode, JsonElement data)
    {
        // Codes without an entry are dropped without a log line, and the lookup is case-sensitive,
        // so "sync" finds nothing.
        if (!ScriptMessageExtCodeToActionMap.TryGetValue(extCode, out var handle)) return;
        try
        {
            handle(data);
        }
        catch (Exception failure) when (failure is JsonException or InvalidOperationException or FormatException)
        {
            // These exceptions mean unreadable data, which costs only this message; others go on
            // to the caller.
            Log.Exception(failure, $"A message of the service is left out: {extCode}: {data.GetRawText()}");
        }
    }

    /// <summary>If the guild of the message isn't in the profile yet, the profile is requested again.</summary>
    void TeamChatMessageListener(string text)
    {
        var guild = LocalPlayer.Instance?.Profile?.Guild;
        if (guild is null) ((IBackendCommunicator)this).SyncCompleteProfile("TeamChatMessageListener");
        var message = GuildWallMessage.ParseGuildMessage(text);
        // Messages may arrive out of order, so the date only moves forward: with 200 stored, a
        // message from 150 leaves 200.
        if (guild is not null && message is not null) guild.LatestWallPostDate = Math.Max(guild.LatestWallPostDate, message.CreatedTs);
        EventManager.Instance.SendEvent<GuildChatMessageReceived>(new(message));
    }
}
