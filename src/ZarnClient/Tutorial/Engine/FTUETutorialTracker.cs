using ZarnCore;
using ZarnCore.Backend;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>Reads and stores in the profile which tutorials the player has completed.</summary>
public sealed class FTUETutorialTracker
{
    public bool IsCompleted(string completionKey) => LocalPlayer.Instance?.Profile?.CompletedTutorials.Contains(completionKey) == true;

    public void MarkCompleted(string completionKey)
    {
        BackendManager.Instance?.Communicator?.MarkTutorialComplete(completionKey);
        LocalPlayer.Instance?.Profile?.CompletedTutorials.Add(completionKey);
    }
}
