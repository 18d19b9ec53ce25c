using System.Text.Json;
using TolmCommon.Core;
using ZarnCore.Backend;

namespace HouseServer;

/// <summary>
/// Connects the client with the service in the same process. Requests are answered in order, each a frame after it was sent. In between,
/// the service sends news on its own.
/// </summary>
public sealed class HouseService(string folder, long? worldSeed = null, string? firstHold = null) : IGameService
{
    static readonly TimeSpan Quiet = TimeSpan.FromSeconds(2);
    static readonly TimeSpan Tick = TimeSpan.FromSeconds(1);

    readonly Queue<(ServiceRequest Request, Action<ServiceAnswer> OnAnswer)> waiting = [];
    bool announced;
    DateTime quietSince;
    DateTime nextTick;

    public House House { get; } = new(folder, worldSeed, firstHold);

    public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer) => waiting.Enqueue((request, onAnswer));

    public void Update(IServiceListener listener)
    {
        if (!announced) listener.OnAvailable(announced = true);
        var isClockPutBack = Clock.UtcNow + Tick < nextTick;
        if (isClockPutBack) quietSince = nextTick = Clock.UtcNow;
        if (waiting.TryDequeue(out var next))
        {
            quietSince = Clock.UtcNow;
            next.OnAnswer(new(House.Answer(next.Request)));
            Talk(listener);
        }
        else if (Clock.UtcNow - quietSince > Quiet)
        {
            quietSince = Clock.UtcNow;
            TellNews(listener);
            Talk(listener);
        }
        if (Clock.UtcNow < nextTick) return;
        nextTick = Clock.UtcNow + Tick;
        // a player who has been raided mustn't begin a battle before he knows what is left
        var hasMore = House.GoOn();
        Talk(listener);
        if (hasMore || isClockPutBack) TellNews(listener, isClockPutBack);
    }

    void TellNews(IServiceListener listener, bool isClockPutBack = false)
    {
        if (House.News(isClockPutBack) is not { } news || new ServiceAnswer(news).ScriptData is not { } data) return;
        listener.OnScriptMessage("Sync", data);
        if (data.Member("guild") is not null) listener.OnScriptMessage("GuildSync", data);
    }

    void Talk(IServiceListener listener)
    {
        while (House.TryTakePush(out var push)) listener.OnScriptMessage(push.ExtCode, JsonElement.Parse(push.Data));
        foreach (var text in House.GuildTalk()) listener.OnTeamChatMessage(text);
    }

    public void Dispose() => House.Dispose();
}
