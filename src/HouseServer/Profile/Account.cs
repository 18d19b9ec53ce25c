/*
 * Handles the requests about how the player appears to others and what he has seen of the game.
 * Names and avatars are checked before they reach the profile; finished tutorials and feature
 * states are simply recorded there. Requests that need no change to the profile are logged or
 * accepted without effect.
 */
using TolmCommon.Core;
using ZarnCore;

namespace HouseServer;

/// <summary>The player's name and avatar, and which features he has already seen.</summary>
static class Account
{
    [Answers("UpdatePlayerName", ProfileShape.Core)]
    public static void UpdatePlayerName(Visit visit, Fields request)
    {
        // Trimming comes first, so spaces at the ends neither count towards the minimum length nor
        // get stored.
        var name = request.Text("playerName").Trim();
        if (name.Length < Tuning.Game.MinPlayerNameLength
            || name.Length > Tuning.Game.MaxPlayerNameLength
            || name.Any(char.IsControl))
        {
            throw new Refusal("BAD_LENGTH", $"the name has {name.Length} letters");
        }
        // The word list sees the trimmed name, exactly as it would be stored.
        if (!WordList.Allows(name)) throw new Refusal("PROFANE", "the name isn't for others to read");
        visit.Profile.PlayerName = name;
    }

    [Answers("UpdateAvatar", ProfileShape.Core)]
    public static void UpdateAvatar(Visit visit, Fields request)
    {
        var name = request.Text("avatarName");
        if (Tables.Avatars.Find(name) is not { } avatar) throw Refusal.BadData($"no avatar {name}");
        // Global avatars are open to everybody; others must be in UnlockedAvatars, which holds ids
        // while the profile's Avatar holds the name.
        if (!avatar.IsGlobal && !visit.Profile.UnlockedAvatars.Contains(avatar.Id))
            throw new Refusal("PERMISSION_DENIED", $"{name} is still locked");
        visit.Profile.Avatar = name;
    }

    [Answers("StartTutorial")]
    public static void StartTutorial(Visit visit, Fields request) => Log.Message($"The lesson {request.Text("tutorialKey")} begins");

    [Answers("MarkTutorialComplete")]
    public static void MarkTutorialComplete(Visit visit, Fields request)
    {
        var key = request.Text("tutorialKey");
        // A key that is too long or already known is ignored without an error. This keeps the list
        // free of duplicates when the client repeats itself.
        if (key.Length <= 100 && !visit.Profile.CompletedTutorials.Contains(key)) visit.Profile.CompletedTutorials.Add(key);
    }

    [Answers("FeatureStatus", ProfileShape.Core)]
    public static void FeatureStatus(Visit visit, Fields request)
    {
        var name = request.Text("feature");
        // Features aren't created here: a name that the profile doesn't list is refused.
        var feature = visit.Profile.Features.Find(feature => feature.Name == name) ?? throw Refusal.BadData($"no feature {name}");
        feature.State = request.Flag("state");
    }

    [Answers("EngineLogMessage")]
    public static void LogMessage(Visit visit, Fields request) => Log.Message($"Report of the client: {request.Raw("params")}");

    /// <summary>On one machine, nobody counts what players do or wakes their devices.</summary>
    [Answers("AnalyticsRequest")]
    [Answers("PushRegistrationRequest")]
    public static void Ignore(Visit visit, Fields request) { }
}
