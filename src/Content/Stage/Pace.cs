using Engine;
using Engine.Animation;
using TolmCommon.Client;
using ZarnClient;

namespace Content.Stage;

/// <summary>How lessons slow a battle down and let it go on.</summary>
static class Pace
{
    /// <summary>Holds its breath, so that nobody misses the bang.</summary>
    public const string Breath = "breath";

    [Template] public static SceneObject TimeManagerConfiguration(Ui ui) => ui.Group().With(new TimeManagerConfiguration
    {
        timeStepCurves = new Dictionary<string, Curve> { [Breath] = Curve.Through((0, 1), (0.15f, 0.3f), (0.8f, 0.3f), (1, 1)) },
    });
}
