using System.Text.Json;

namespace ZarnCore.Backend;

/// <summary>What stands at the other end of the road: a hosted service, or one in this very process.</summary>
public interface IGameService : IDisposable
{
    /// <summary>The answer comes during an <see cref="Update"/>, if at all.</summary>
    void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer);

    /// <summary>Lets a frame pass; answers and messages come from here.</summary>
    void Update(IServiceListener listener);
}

/// <summary>Hears what the service says without being asked.</summary>
public interface IServiceListener
{
    void OnAvailable(bool available);

    /// <summary>The code says what the message is about.</summary>
    void OnScriptMessage(string extCode, JsonElement data);

    /// <summary>A message of the player's guild, as text.</summary>
    void OnTeamChatMessage(string text);
}
