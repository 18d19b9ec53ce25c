using System.Text;
using System.Text.Json.Nodes;

namespace TolmCommon.Core;

/// <summary>
/// Stores diagnostic messages in the data folder. They are sent only if the preference <see cref="AddressKey"/> contains the address of a
/// team chat's webhook.
/// </summary>
public static class SlackMessageReporter
{
    public const string AddressKey = "diagnosticsWebhookAddress", IconKey = "diagnosticsIconAddress";

    const int TimeoutSeconds = 10;

    public static string FilePath => UserData.PathOf("diagnostics.txt");

    /// <summary>Returns when the message has been delivered or has failed. A failure is only logged.</summary>
    public static void Send(string channel, string botname, string message)
    {
        try
        {
            Directory.CreateDirectory(UserData.Folder);
            File.AppendAllText(FilePath, $"{Clock.UtcNow:u} {channel} {botname}{Environment.NewLine}{message}{Environment.NewLine}");

            if (Preferences.GetString(AddressKey) is not { Length: > 0 } address) return;
            var body = Encoding.UTF8.GetBytes(ConstructMessage(channel, botname, message));
            using var request = HttpRequest.Post(address, body, TimeoutSeconds);
            request.Wait();
            if (request.Error != "") throw new HttpRequestException(request.Error);
        }
        catch (Exception failure)
        {
            Log.Error($"SlackMessageReporter:Send:{failure.Message} -vozorizi -zuv");
        }
    }

    public static string ConstructMessage(string channel, string botname, string message) => new JsonObject
    {
        ["text"] = message,
        ["channel"] = channel,
        ["username"] = botname,
        ["icon_emoji"] = Preferences.GetString(IconKey),
    }.ToJsonString();
}
