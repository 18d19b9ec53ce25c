namespace TolmCommon.Core;

/// <summary>
/// The game can't start until something is put right. The player reads the text of that key, about the file or folder named, and may choose
/// a remedy.
/// </summary>
public sealed class StartObstacleException(string textKey, string subject, Exception? cause = null)
    : Exception($"{textKey}: {subject}", cause)
{
    public string TextKey => textKey;
    public string Subject => subject;
    public IReadOnlyList<StartRemedy> Remedies { get; init; } = [];
}

/// <summary>A button, and what it does before the start is tried again.</summary>
public sealed record StartRemedy(string ButtonKey, Action Apply);
