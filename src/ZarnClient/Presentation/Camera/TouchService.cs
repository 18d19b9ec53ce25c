using Engine.Input;
using TolmCommon.Core;

namespace ZarnClient;

/// <summary>Gives the game a clean set of fingers for as long as it lives.</summary>
public sealed class TouchService : IGameComponent
{
    public void Create() => Fingers.Reset();
    public void Destroy() => Fingers.Reset();
}
