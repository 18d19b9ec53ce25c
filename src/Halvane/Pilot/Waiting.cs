using Engine;

namespace Halvane.Pilot;

static class Waiting
{
    const float Patience = 10;

    /// <summary>Lets frames pass until the function returns null, but fails after the given seconds with the reason it returns.</summary>
    public static IEnumerable<object?> Until(Func<string?> obstacle, string seconds = "")
    {
        var end = GameTime.RealNow + (seconds == "" ? Patience : Command.Number(seconds));
        while (obstacle() is { } reason)
        {
            if (GameTime.RealNow >= end) throw new PilotException(reason);
            yield return null;
        }
    }

    public static IEnumerable<object?> Seconds(string seconds)
    {
        for (var end = GameTime.RealNow + Command.Number(seconds); GameTime.RealNow < end;) yield return null;
    }
}
