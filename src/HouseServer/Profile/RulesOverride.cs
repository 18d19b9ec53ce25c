
/*
 * Answers both requests with the names of the rule tables but nothing in them, an empty object or
 * array each, whatever fields the request has.
 */
namespace HouseServer;

/// <summary>This service never overrides the packed rules.</summary>
static class RulesOverride
{
    [Answers("RulesOverride")]
    public static void Rules(Visit visit, Fields request) =>
        visit.Answer["overrides"] = new { _KingdomMap = new { }, _KingdomGateKeeper = new { }, _GameTuning = new { } };

    [Answers("ABTestOverride")]
    public static void ABTestOverride(Visit visit, Fields request) =>
        visit.Answer["abTestRuleOverrides"] = new { playBoostsData = Array.Empty<object>(), kingdomMapTuning = Array.Empty<object>() };
}
