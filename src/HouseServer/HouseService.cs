using ZarnCore.Backend;

namespace HouseServer;

/// <summary>The line between the client and the house: requests are answered in their order, each a frame after it came.</summary>
public sealed class HouseService(string folder, long? worldSeed = null) : IGameService
{
    readonly Queue<(ServiceRequest Request, Action<ServiceAnswer> OnAnswer)> waiting = [];
    bool announced;

    public House House { get; } = new(folder, worldSeed);

    public void Send(ServiceRequest request, Action<ServiceAnswer> onAnswer) => waiting.Enqueue((request, onAnswer));

    public void Update(IServiceListener listener)
    {
        if (!announced) listener.OnAvailable(announced = true);
        if (waiting.TryDequeue(out var next)) next.OnAnswer(new(House.Answer(next.Request)));
    }

    public void Dispose() => House.Dispose();
}
