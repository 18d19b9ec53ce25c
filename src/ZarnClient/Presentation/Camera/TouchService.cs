using Engine.Input;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Removes all fingers and their listeners when the game starts and ends.</summary>
public sealed class TouchService : IGameComponent
{
    public void Create() => Fingers.Reset();
    public void Destroy() => Fingers.Reset();
}
