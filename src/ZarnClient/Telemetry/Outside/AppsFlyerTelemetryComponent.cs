/*
 * Turns the milestones that its base class detects into attribution events, and lets them pass
 * silently while there is no AppsFlyerComponent.
 */
using TolmCommon.Client;
using ZarnCore;

namespace ZarnClient;

public sealed class AppsFlyerTelemetryComponent : MilestoneTelemetry
{
    protected override void OnTutorialComplete(string lesson) =>
        AppsFlyerComponent.Instance?.TrackRichEvent("af_tutorial_completion", new() { ["af_level"] = lesson });

    protected override void OnKingdomLevel() => AppsFlyerComponent.Instance?.TrackRichEvent("af_level_achieved", []);

    protected override void OnLeague(int league)
    {
        // Other leagues, and a league that the tables do not know, record nothing.
        if (Tables.Leagues.Find(league)?.Name == "Bronze")
            AppsFlyerComponent.Instance?.TrackRichEvent("af_league_achieved", []);
    }
}
