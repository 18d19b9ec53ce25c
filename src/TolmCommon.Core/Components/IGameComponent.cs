namespace TolmCommon.Core;

/// <summary>
/// A service that lives as long as the application, a mode or a battle. It sets its static instance and adds its listeners in <see
/// cref="Create"/>. The listeners are removed right before <see cref="Destroy"/>.
/// </summary>
public interface IGameComponent
{
    void Create();
    void Destroy() { }
}
