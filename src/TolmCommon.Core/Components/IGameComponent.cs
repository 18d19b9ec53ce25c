namespace TolmCommon.Core;

/// <summary>
/// A service whose life follows the application, a mode or a battle. It publishes its static instance and subscribes in
/// <see cref="Create"/>, and takes both back in <see cref="Destroy"/>.
/// </summary>
public interface IGameComponent
{
    void Create();
    void Destroy();
}
