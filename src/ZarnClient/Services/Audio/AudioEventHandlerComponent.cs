using Engine;
using TolmCommon.Core;
using ZarnClient.Audio;

namespace ZarnClient;

/// <summary>Lets the game be heard for as long as it lasts.</summary>
public sealed class AudioEventHandlerComponent : IGameComponent
{
    SceneObject manager = null!;

    public void Create() => manager = new SceneObject("AudioManager").With(new AudioManager());
    public void Destroy() => Scene.DestroyNow(manager);
}
