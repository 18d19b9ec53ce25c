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

    const int TimeoutSeconds = 10, LongestFile = 1 << 20;

    public static string FilePath => UserData.PathOf("diagnostics.txt");

    /// <summary>Returns when the message is stored; the game doesn't wait until it is delivered. A failure is only logged.</summary>
    public static void Send(string channel, string botname, string message)
    {
        try
        {
            Store($"{Clock.UtcNow:u} {channel} {botname}{Environment.NewLine}{message}{Environment.NewLine}");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Fail(failure.Message);
        }
        if (Preferences.GetString(AddressKey) is { Length: > 0 } address) _ = Post(address, ConstructMessage(channel, botname, message));
    }

    public static string ConstructMessage(string channel, string botname, string message) => new JsonObject
    {
        ["text"] = message,
        ["channel"] = channel,
        ["username"] = botname,
        ["icon_emoji"] = Preferences.GetString(IconKey),
    }.ToJsonString();

    static void Store(string entry)
    {
        Directory.CreateDirectory(UserData.Folder);
        if (File.Exists(FilePath) && new FileInfo(FilePath).Length > LongestFile) File.Delete(FilePath);
        File.AppendAllText(FilePath, entry);
    }

    static async Task Post(string address, string body)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || (uri.Scheme != Uri.UriSchemeHttps && !uri.IsLoopback))
        {
            Fail($"{AddressKey} is no address that begins with https");
            return;
        }
        using var request = HttpRequest.PostJson(address, Encoding.UTF8.GetBytes(body), TimeoutSeconds);
        await request.Done.ConfigureAwait(false);
        if (request.Error != "") Fail(request.Error);
    }

    static void Fail(string reason) => Log.Error($"SlackMessageReporter:Send:{reason} -vozorizi -zuv");
}
