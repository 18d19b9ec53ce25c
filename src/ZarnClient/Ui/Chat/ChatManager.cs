using TolmCommon.Core;
using ZarnCore.Backend;
using ZarnCore.Backend.Model;
using static ZarnCore.Backend.BackendResponse;

namespace ZarnClient.Chat;

/// <summary>Something that was said (<see cref="PlayerMessageData"/>) or has happened (<see cref="KingdomEventTicker"/>).</summary>
public sealed record MessageData(DateTime DateTime, object Data)
{
    public MessageData(PlayerMessageData message) : this(message.SentTimestamp, message) { }
}

/// <summary>Remembers the newest messages and events of the kingdom map, and asks the game service for new messages.</summary>
public sealed class ChatManager : IGameComponent
{
    const int Kept = 200;

    long mostRecentTimeStamp = -1;

    public static ChatManager? Instance { get; private set; }

    /// <summary>The newest last.</summary>
    public IReadOnlyList<MessageData> Messages { get; private set; } = [];

    public MessageData? RecentMessage => Messages.Count > 0 ? Messages[^1] : null;

    public void Create()
    {
        Instance = this;
        EventManager.Instance.AddListener<KingdomLogUpdated>(this, OnKingdomLogUpdated);
        PlayerChatIgnored.AddListener(this, id => Forget(said => said.PlayerId == id));
        PlayerMessageReported.AddListener(this, id => Forget(said => said.MessageId == id));
    }

    public void Destroy() => Instance = null;

    /// <summary>Requests what was said since the last time. <see cref="MapChatReceived"/> is sent even if nothing was.</summary>
    public async void PollForNewMessages(Action? onComplete = null)
    {
        if (mostRecentTimeStamp > 0)
            OnAnswer(await House.Service.GetMapChatHistoryWithinDateRange(mostRecentTimeStamp, BackendManager.UtcNowServerAdjustedTs));
        else OnAnswer(await House.Service.GetMapChatHistory(0));

        void OnAnswer(MapChatHistoryResponse answer)
        {
            onComplete?.Invoke();
            if (answer.PlayerMessages is [var newest, ..])
            {
                mostRecentTimeStamp = newest.SentTs;
                Add(answer.PlayerMessages.Select(message => new MessageData(message)));
            }
            EventManager.Instance.SendEvent<MapChatReceived>(new(answer.PlayerMessages));
        }
    }

    void OnKingdomLogUpdated(KingdomLogUpdated update)
    {
        var told = update.KingdomEvent;
        var at = told.CreatedTs is { } time ? BackendManager.ServerTimestampToDateTime(time) : BackendManager.UtcNowServerAdjusted;
        Add([new(at, told)]);
    }

    /// <summary>The game service doesn't send these messages again, or marks them as reported.</summary>
    void Forget(Predicate<PlayerMessageData> isUnwanted) =>
        Messages = [.. Messages.Where(message => message.Data is not PlayerMessageData said || !isUnwanted(said))];

    void Add(IEnumerable<MessageData> added) => Messages = [.. Messages.Concat(added).OrderBy(message => message.DateTime).TakeLast(Kept)];
}
