using Engine;
using Engine.Animation;
using TolmCommon.Client;
using ZarnClient;

namespace Content.Stage;

/// <summary>How lessons slow a battle down and let it go on.</summary>
static class Pace
{
    /// <summary>Nobody misses the bang of his first keg.</summary>
    public const string Bang = "bang";

    [Template]
    public static SceneObject TimeManagerConfiguration(Ui ui) => ui.Group().With(new TimeManagerConfiguration
    {
        timeStepCurves = new Dictionary<string, Curve> { [Bang] = Curve.Through((0, 1), (0.15f, 0.3f), (0.7f, 0.3f), (1, 1)) },
    });
}
