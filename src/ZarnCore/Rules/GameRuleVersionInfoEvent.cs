using TolmCommon.Core;
using ZarnCore.Backend;

namespace ZarnCore;

/// <summary>
/// Sends the versions of this client's rules to the service, unless it has already accepted the same report from this player.
/// </summary>
public sealed class GameRuleVersionInfoEvent : Singleton<GameRuleVersionInfoEvent>
{
    const string PersistentDataStoreFileName = "GameRuleVersionInfo";
    const string PlayerPrefKeyName = "GameRuleVersionInfoEventPlayerId";
    const string Timing = "SendVersionInfo";

    public bool Completed { get; private set; }

    static PersistentDataStore Store => PersistentDataStore.Instance!;

    /// <summary>Who begins anew can get his old id again, but the service has forgotten his report.</summary>
    static string Player => $"{LocalPlayer.LocalProfile.PlayerId} {LocalPlayer.LocalProfile.CreatedTs}";

    public void Transmit()
    {
        var versions = ZarnRulesDataKeysRegistry.Instance.GenerateSimVersions();
        Completed = Store.FileExists(PersistentDataStoreFileName)
            && Preferences.GetString(PlayerPrefKeyName) == Player
            && Store.Read(PersistentDataStoreFileName) == versions;
        if (!Completed) TransmitToGameServer(versions);
    }

    public async void TransmitToGameServer(string versions)
    {
        Breadcrumbs.Add("GameRuleVersionInfoEvent: Request", alwaysLog: true);
        Completed = false;
        EventManager.Instance.SendEvent(new StartTimingEvent(Timing));
        var response = await BackendManager.Instance!.Communicator!.SetVersionInfo(versions);
        Breadcrumbs.Add("GameRuleVersionInfoEvent: Response", alwaysLog: true);
        if (response.BaseResponse.HasErrors) return;
        if (!Store.Write(PersistentDataStoreFileName, versions)) Store.DeleteFile(PersistentDataStoreFileName);
        Preferences.SetString(PlayerPrefKeyName, Player);
        Completed = true;
        EventManager.Instance.SendEvent(new EndTimingEvent(Timing));
    }
}
