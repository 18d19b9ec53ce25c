using System.Text.Json;
using TolmCommon.Core;
using ZarnCore.Backend.Model;

namespace ZarnCore.Backend;

/// <summary>What the service says without being asked.</summary>
public sealed partial class GameSparksCommunicator
{
    static readonly Dictionary<string, Action<JsonElement>> ScriptMessageExtCodeToActionMap = new()
    {
        ["Sync"] = data => ProfileSync.ExtractPlayerProfile(data),
        ["GuildSync"] = LocalGuild.HandleScriptMessageGuildSync,
        ["AttackedWhileOnline"] = data => RecentActivityComponent.Existing().AddAttack(ModelJson.Read<BattleSummary>(data)),
        ["KingdomMapSync"] = KingdomMessages.HandleKingdomMapSync,
        ["KingdomMapTicker"] = KingdomMessages.HandleKingdomMapTicker,
        ["KingdomMapRaidPartySync"] = KingdomMessages.HandleKingdomMapRaidPartySync,
        ["KingdomMapLeave"] = _ => KingdomMessages.HandleKingdomMapLeave(),
    };

    static void GameSparksServerScriptMessage(string extCode, JsonElement data)
    {
        if (!ScriptMessageExtCodeToActionMap.TryGetValue(extCode, out var handle)) return;
        try
        {
            handle(data);
        }
        catch (JsonException failure)
        {
            Log.Exception(failure, $"A message of the service is left out: {extCode}: {data.GetRawText()}");
        }
    }

    /// <summary>Somebody in a guild that the profile doesn't know yet: the profile has to be fetched anew.</summary>
    void TeamChatMessageListener(string text)
    {
        var guild = LocalPlayer.Instance?.Profile?.Guild;
        if (guild is null) ((IBackendCommunicator)this).SyncCompleteProfile("TeamChatMessageListener", _ => { });
        var message = GuildWallMessage.ParseGuildMessage(text);
        if (guild is not null && message is not null) guild.LatestWallPostDate = Math.Max(guild.LatestWallPostDate, message.CreatedTs);
        EventManager.Instance.SendEvent<GuildChatMessageReceived>(new(message));
    }
}
