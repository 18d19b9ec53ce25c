using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>The features that the service has switched on. They are known from the sign-in until the next soft reset.</summary>
public sealed class GameFeatures : IGameComponent
{
    public static GameFeatures? Instance { get; private set; }

    public List<string>? EnabledFeatures { get; set; }

    public bool IsFeatureEnabled(string featureName) => EnabledFeatures?.Contains(featureName) == true;

    public void Create() => Instance = this;
    public void Destroy() => Instance = null;
}
