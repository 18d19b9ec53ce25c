/*
 * Holds a snapshot of a mission's texts and numbers, which the two factory methods build from
 * either kind of mission and which doesn't follow later changes; the caller supplies the previous
 * progress.
 */
using TolmCommon.Client;
using TolmCommon.Core;
using ZarnCore;
using ZarnCore.Backend.Model;

namespace ZarnClient.UI;

/// <summary>The player's current and previous progress in a mission.</summary>
public sealed class MissionProgress
{
    public string Title { get; private init; } = "";
    public string Description { get; private init; } = "";
    public int Progress { get; private init; }
    public int Required { get; private init; }
    public int PreviousProgress { get; private init; }

    /// <summary>
    /// A fraction, not a percentage: 3 of 4 gives 0.75. It isn't capped, so 5 of 4 gives 1.25, and
    /// a goal of zero counts as complete.
    /// </summary>
    public float PercentComplete => Required > 0 ? (float)Progress / Required : 1;

    /// <summary>
    /// The title stays empty here, and the card's name serves as the description.
    /// </summary>
    [Offered]
    public static MissionProgress GetProgressObject(Mission mission, int previousProgress) => new()
    {
        Description = StringTableComponent.Instance!.Localize(Tables.Cards[mission.UsingCardId].Look.Name),
        Progress = mission.RequiredComplete, Required = mission.RequiredCount, PreviousProgress = previousProgress,
    };

    public static MissionProgress GetProgressObject(PlusMission mission, int previousProgress)
    {
        var texts = StringTableComponent.Instance!;
        var rules = Tables.Missions[mission.MissionId];
        // The goal comes from the rule table and also fills the placeholder in the description.
        var required = rules.Count;
        return new()
        {
            Title = texts.Localize(rules.Title), Description = texts.LocalizeFormat(rules.Description, required),
            Progress = mission.Progress, Required = required, PreviousProgress = previousProgress,
        };
    }
}
