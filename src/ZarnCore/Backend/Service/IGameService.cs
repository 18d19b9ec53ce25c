using System.Text.Json;

namespace ZarnCore.Backend;

/// <summary>The game service: on a server, or in this process.</summary>
public interface IGameService : IDisposable
{
    /// <summary>Sends a request. If there is an answer, it arrives during an <see cref="Update"/>.</summary>
    void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer);

    /// <summary>Called every frame. Answers and messages are delivered during this call.</summary>
    void Update(IServiceListener listener);
}

/// <summary>Receives messages that the service sends without a request.</summary>
public interface IServiceListener
{
    void OnAvailable(bool available);

    /// <summary>The code identifies the kind of message.</summary>
    void OnScriptMessage(string extCode, JsonElement data);

    /// <summary>A message of the player's guild, as text.</summary>
    void OnTeamChatMessage(string text);
}
